using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Game.ComputerPlayers.Behaviours;

/// <summary>
/// Makes war on the neighbours, in two moves: the first chooses a victim and announces the attack, the second makes it if it is still
/// allowed. The home of the player at this computer is safe.
/// </summary>
public sealed partial class AggressiveBehaviourTemplate : BaseBehaviourTemplate
{
    [Service] private IGameTurnsDataManager _data;
    [Service] private IAIAttackDelayProvider _attacks;
    [Service] private IDiplomaticRelationsBenefitsService _relations;
    [Service] private IWorldMapManager _map;
    [Service] private IRandomSource _random;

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
        // Choosing takes several frames, in which others may have acted, or the country itself in another turn.
        if (await SelectOptimalTargetToAttackAsync(countryKey) is not { } targetKey
            || !_attacks.IsNeedNewTarget(countryKey)
            || !IsCountryValid(targetKey, countryKey, isFinalCheck: false))
            return;

        _attacks.SelectAndSetTarget(targetKey, countryKey);
        _attacks.PrepareAttack(countryKey, targetKey);
    }

    private async Task Attack(string countryKey, string targetKey)
    {
        var isValid = IsCountryValid(targetKey, countryKey, isFinalCheck: true);
        _attacks.CompleteAttack(countryKey, targetKey);
        if (isValid && Wars.AttackCountry(Countries.GetCountryData(countryKey), Countries.GetCountryData(targetKey)) is { } battle)
            await battle.Ended;
    }

    /// <summary>Usually the neighbour that costs the fewest soldiers.</summary>
    private async Task<string?> SelectOptimalTargetToAttackAsync(string countryKey)
    {
        var owner = Countries.GetCountryOwner(countryKey)!;
        var candidates = Countries.GetAllPlayerCountriesData(owner.Key)
            .SelectMany(owned => _map.WorldMap.FindByKey(owned.Key)?.Neighbours ?? [])
            .Select(neighbour => neighbour.Key)
            .Distinct()
            .Where(neighbourKey => IsCountryValid(neighbourKey, countryKey, isFinalCheck: false))
            .ToList();

        var settings = _data.GetSettingsData().Attacks;
        if (candidates.Count > 0 && _random.Double() < settings.RandomOpponentPickChance)
            return _random.RandomItem(candidates);

        var (best, leastLosses) = ((string?)null, float.PositiveInfinity);
        foreach (var candidate in candidates)
        {
            if (CalculateBattleLosses(owner, candidate) is { } losses
                && losses * (1 + _random.RandomMinus() * settings.ErrorFactorInLossesCalculation * (float)_random.Double()) is var estimate
                && estimate < leastLosses)
                (best, leastLosses) = (candidate, estimate);

            // An empire has dozens of neighbours, and each forecast of a war takes time: one for each frame.
            await Frames.Next(WorldEnds);
        }

        return best;
    }

    /// <returns>None when the attack would fail.</returns>
    private int? CalculateBattleLosses(PlayerData attacker, string targetKey) =>
        Wars.CalculateSimplifiedCountriesBattleResult(attacker.Key, targetKey)?.AttackCountryBattleResult is { IsWin: true } side
            ? side.GetTotalArmiesLosses()
            : null;

    /// <param name="isFinalCheck">Whether the country has chosen the target before, and now checks it for the last time.</param>
    private bool IsCountryValid(string targetKey, string countryKey, bool isFinalCheck) =>
        _attacks.CanAttackCountry(countryKey, targetKey)
        && targetKey != Players.GetMyPlayerData().BaseCountryKey
        && !_data.GetSettingsData().NonAttackCountries.Contains(targetKey)
        && (isFinalCheck || _attacks.IsCountryScheduledForAttack(targetKey))
        && !Countries.IsCountryColonized(countryKey)
        && Countries.GetCountryOwner(targetKey) is { } target
        && Countries.GetCountryOwner(countryKey) is { } attacker
        && target != attacker
        && (target == Players.GetMyPlayerData() || !RecentRealWars.LieBetween(countryKey, targetKey))
        && !_relations.HasBenefit(attacker.Key, target.Key, RelationBenefitType.NonAggression);
}
