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

    /// <summary>
    /// For a colony of the player they risk nearly all. So small neighbours are a danger, too, to whoever only builds, and those who fail are weak
    /// for a while.
    /// </summary>
    private const float MostLossesToPlayer = 0.9f;

    /// <summary>So many of the countries nearest to his home.</summary>
    private const int ReachOfOpponents = 16;

    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private Marches _marches = null!;
    private IWorldMapManager _map = null!;
    private IRivals _rivals = null!;
    private Hotheads _hotheads = null!;
    private IRandomSource _random = null!;

    /// <summary>How far a country may be wrong about its losses.</summary>
    public float ErrorFactorInLossesCalculation { get; set; } = 0.25f;

    /// <summary>How often it attacks anybody, whatever may come of it.</summary>
    public float RandomOpponentPickChance { get; set; } = 0.1f;

    public void Construct(IAIAttackDelayProvider attacks, AttackRules rules, Marches marches, IWorldMapManager map, IRivals rivals, Hotheads hotheads, IRandomSource random) =>
        (_attacks, _rules, _marches, _map, _rivals, _hotheads, _random) = (attacks, rules, marches, map, rivals, hotheads, random);

    public override AIBehaviourTemplate GetAIBehaviourTemplateType() => AIBehaviourTemplate.Aggressive;

    public override async Task MakeMove(string countryKey, float points)
    {
        if (_attacks.IsNeedNewTarget(countryKey))
            await PlanAttack(countryKey);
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
        && !_rivals.IsArchRival(Countries.GetCountryOwner(countryKey)!)
        && !_hotheads.IsBlind(countryKey)
        && CalculateBattleLosses(Countries.GetCountryOwner(countryKey)!, targetKey) == null;

    /// <summary>Usually the one that costs the fewest soldiers.</summary>
    private async Task<(string Key, AttackReason Reason)?> SelectOptimalTargetToAttackAsync(string countryKey)
    {
        var owner = Countries.GetCountryOwner(countryKey)!;
        var candidates = FindPlacesInReach(owner)
            .Select(neighbour => neighbour.Key)
            .Distinct()
            .Where(neighbourKey => _rules.CanBeTarget(neighbourKey, countryKey, isFinalCheck: false))
            .ToList();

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
    /// Those next door. Whoever was chosen as an opponent also marches and sails to the nearest others, or he might sit between two great powers all
    /// his life.
    /// </summary>
    private IEnumerable<MapCountry> FindPlacesInReach(PlayerData owner)
    {
        var nextDoor = Countries.GetAllPlayerCountriesData(owner.Key).SelectMany(owned => _map.WorldMap.FindByKey(owned.Key)?.Neighbours ?? []);
        if (!_rivals.IsOpponent(owner))
            return nextDoor;

        var home = _map.WorldMap.FindByKey(owner.BaseCountryKey)!.Center;
        return nextDoor.Concat(_map.WorldMap.Countries.OrderBy(place => _map.GetDistanceBetweenMap2DPoins(home, place.Center)).Take(ReachOfOpponents));
    }

    /// <summary>Whoever has conquered others is attacked more often: so nobody leads the world in peace.</summary>
    private float FearOf(string countryKey) => 1 + Countries.GetCountryOwner(countryKey)!.ColonizedCountriesKeys.Count;

    /// <returns>None when the attack would fail, or cost too much.</returns>
    private int? CalculateBattleLosses(PlayerData attacker, string targetKey) =>
        Wars.CalculateSimplifiedCountriesBattleResult(attacker.Key, targetKey)?.AttackCountryBattleResult is { IsWin: true } side
        && side.GetTotalArmiesLosses() is var losses
        && losses <= (Countries.GetCountryOwner(targetKey) == Players.GetMyPlayerData() ? MostLossesToPlayer : MostLosses) * SoldiersAtHomeOf(attacker)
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
