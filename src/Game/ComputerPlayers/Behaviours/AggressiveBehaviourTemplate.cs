using Foundation.Randoms;
using Foundation.Time;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.NewGame;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Game.ComputerPlayers.Behaviours;

/// <summary>
/// Makes war on the neighbours, in two moves: the first chooses a victim and announces the attack, the second makes it if it still makes
/// sense. The home of the player at this computer is safe.
/// </summary>
public sealed class AggressiveBehaviourTemplate : BaseBehaviourTemplate
{
    /// <summary>Nobody loses a larger part of the soldiers who guard his home for another country. Else the largest ones would be gifts.</summary>
    private const float MostLosses = 0.4f;

    /// <summary>Great powers have reserves, or the world would come to rest as soon as their weakest neighbours have fallen.</summary>
    private const float MostLossesOfGreat = 0.75f;

    /// <summary>
    /// For a colony of the player they risk nearly all. So small neighbours are a danger, too, to whoever only builds, and those who fail are weak
    /// for a while.
    /// </summary>
    private const float MostLossesToPlayer = 0.9f;

    /// <summary>Kilometres from home to home. An empire ends somewhere, however many neighbours its last colony has.</summary>
    private const double LongestMarch = 5500;

    /// <summary>So many of the countries nearest to the home of whoever sails.</summary>
    private const int Overseas = 16;

    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private Marches _marches = null!;
    private IWorldMapManager _map = null!;
    private GreatPowers _greatPowers = null!;
    private Hotheads _hotheads = null!;
    private Avengers _avengers = null!;
    private IRandomSource _random = null!;

    /// <summary>How far a country may be wrong about its losses.</summary>
    public float ErrorFactorInLossesCalculation { get; set; } = 0.25f;

    /// <summary>How often it attacks anybody, whatever may come of it.</summary>
    public float RandomOpponentPickChance { get; set; } = 0.1f;

    public void Construct(
        IAIAttackDelayProvider attacks, AttackRules rules, Marches marches, IWorldMapManager map, GreatPowers greatPowers, Hotheads hotheads, Avengers avengers, IRandomSource random) =>
        (_attacks, _rules, _marches, _map, _greatPowers, _hotheads, _avengers, _random) = (attacks, rules, marches, map, greatPowers, hotheads, avengers, random);

    public override AIBehaviourTemplate GetAIBehaviourTemplateType() => AIBehaviourTemplate.Aggressive;

    public override async Task MakeMove(string countryKey, float points)
    {
        if (_attacks.IsNeedNewTarget(countryKey))
            await (_avengers.IsWaiting(countryKey) ? Task.CompletedTask : PlanAttack(countryKey));
        else if (_attacks.GetReadyTarget(countryKey, out var targetKey) && targetKey != null)
            await Attack(countryKey, targetKey);
    }

    private async Task PlanAttack(string countryKey)
    {
        // Choosing takes several frames, in which the target may have changed hands.
        if (await SelectOptimalTargetToAttackAsync(countryKey) is not var (targetKey, reason) || !_rules.CanBeTarget(targetKey, countryKey, isFinalCheck: false))
            return;

        _attacks.SelectAndSetTarget(targetKey, countryKey, reason: reason);
        await _marches.Announce(countryKey, targetKey);
    }

    private async Task Attack(string countryKey, string targetKey)
    {
        var isSensible = _rules.CanBeTarget(targetKey, countryKey, isFinalCheck: true) && !WouldBleed(countryKey, targetKey);

        // As many march as the plan says, so it ends later than the battle begins.
        var battle = isSensible ? Wars.AttackCountry(Countries.GetCountryData(countryKey), Countries.GetCountryData(targetKey)) : null;
        _attacks.CompleteAttack(countryKey, targetKey);
        if (battle is not null)
            await battle.Ended;
    }

    /// <summary>
    /// Small countries may fail, and lose all that they have. If the large ones did, they would fall to anybody who happens to be there. The
    /// countries of the player and of his friends are worth the risk: he has been warned, and has armed. His rival always does what he has written, and now
    /// and then pride blinds a great power.
    /// </summary>
    private bool WouldBleed(string countryKey, string targetKey) =>
        ArmyWealth.IsLarge(Countries.GetCountryData(countryKey)!.CurrentPopulation)
        && !_attacks.IsComingForPlayer(countryKey)
        && !_hotheads.IsBlind(countryKey)
        && CalculateBattleLosses(Countries.GetCountryOwner(countryKey)!, targetKey) == null;

    /// <summary>Usually the one that costs the fewest soldiers.</summary>
    private async Task<(string Key, AttackReason Reason)?> SelectOptimalTargetToAttackAsync(string countryKey)
    {
        var owner = Countries.GetCountryOwner(countryKey)!;
        var home = _map.WorldMap.FindByKey(countryKey)!.Center;
        var inReach = _map.WorldMap.Countries
            .Select(place => (Place: place, Way: MapProjection.KilometresBetween(home, place.Center)))
            .Where(place => place.Way <= LongestMarch && Countries.GetCountryOwner(place.Place.Key) is { } other && other != owner)
            .OrderBy(place => place.Way)
            .Select(place => place.Place)
            .ToList();
        return await SelectOptimalTargetToAttackAsync(owner, inReach.Where(place => place.Neighbours.Any(neighbour => owner.IsPlayerCountry(neighbour.Key))))
            ?? (SailsToOthers(owner) ? await SelectOptimalTargetToAttackAsync(owner, inReach.Where(place => !Players.GetMyPlayerData().IsPlayerCountry(place.Key)).Take(Overseas)) : null);
    }

    private async Task<(string Key, AttackReason Reason)?> SelectOptimalTargetToAttackAsync(PlayerData owner, IEnumerable<MapCountry> places)
    {
        var countryKey = owner.BaseCountryKey;
        var candidates = places.Select(place => place.Key).Where(placeKey => _rules.CanBeTarget(placeKey, countryKey, isFinalCheck: false)).ToList();

        if (candidates.Count > 0 && _random.Double() < RandomOpponentPickChance)
            return _random.GetWinRandomsObject(candidates.ConvertAll(candidate => new CandidateRandomObject<string>(candidate, FearOf(candidate)))) is { } drawn
                && CanBeAnswered(drawn, countryKey) ? (drawn, AttackReason.Envy) : null;

        var (best, leastLosses) = ((string?)null, float.PositiveInfinity);
        foreach (var candidate in candidates)
        {
            if (CalculateBattleLosses(owner, candidate) is { } losses && Misjudge(losses) is var estimate && estimate < leastLosses && CanBeAnswered(candidate, countryKey))
                (best, leastLosses) = (candidate, estimate);

            // An empire has dozens of neighbours, and to weigh a war takes time that the picture needs.
            await Frames.Next(WorldEnds);
        }

        return best == null ? null : (best, AttackReason.Weakness);
    }

    /// <summary>
    /// Great powers, and whoever was chosen as an opponent, march and sail to others when nobody next door can be won. Else they might sit between two of their
    /// kind, or within the player's empire, all their life.
    /// </summary>
    private bool SailsToOthers(PlayerData owner) => _greatPowers.Contains(owner);

    /// <summary>Whoever has conquered others is attacked more often: so nobody leads the world in peace.</summary>
    private float FearOf(string countryKey) => 1 + Countries.GetCountryOwner(countryKey)!.ColonizedCountriesKeys.Count;

    /// <returns>None when the attack would fail, or cost too much.</returns>
    private int? CalculateBattleLosses(PlayerData attacker, string targetKey) =>
        Wars.CalculateSimplifiedCountriesBattleResult(attacker.Key, targetKey)?.AttackCountryBattleResult is { IsWin: true } side
        && side.GetTotalArmiesLosses() is var losses
        && losses <= (Countries.GetCountryOwner(targetKey) == Players.GetMyPlayerData() ? MostLossesToPlayer : _greatPowers.Contains(attacker) ? MostLossesOfGreat : MostLosses) * SoldiersAtHomeOf(attacker)
            ? losses
            : null;

    private int SoldiersAtHomeOf(PlayerData player) =>
        Countries.GetCountryData(player.BaseCountryKey)?.Armies.CountSoldiers() ?? 0;

    private float Misjudge(int losses) => losses * (1 + _random.RandomMinus() * ErrorFactorInLossesCalculation * (float)_random.Double());

    /// <summary>Whoever comes for the player, or for his partners, is a danger to them, and one that he can live with.</summary>
    private bool CanBeAnswered(string targetKey, string attackerKey) =>
        Countries.GetCountryOwner(targetKey) == Players.GetMyPlayerData()
            ? AttackRules.WouldBeMissed(_rules.PartOfIncome(targetKey)) && _rules.CanPlayerAnswer(targetKey, attackerKey) && _rules.IsWorthFear(targetKey, attackerKey)
            : !_attacks.IsPartner(targetKey) || (!_attacks.IsFriendInDanger && _rules.IsWorthFear(targetKey, attackerKey));
}
