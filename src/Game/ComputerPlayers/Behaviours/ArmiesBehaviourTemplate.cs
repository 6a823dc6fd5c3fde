/*
 * Spends a computer country's turn on its armies, and foretells how much an army will grow before
 * an announced attack. MakeMove first updates the country's stored Momentum from its power beside
 * the player's, then hands a Purchase with momentum and damped points to one way of buying after
 * another until one succeeds. The gifts object carries out each purchase. ForecastGrowth estimates
 * unit purchases from the same settings without buying or touching Momentum, so changes to
 * TryBuyUnits must be matched there.
 */
using Foundation.Randoms;
using Foundation.Services;
using Game.Military.Armies;
using Game.World.Records;

namespace Game.ComputerPlayers.Behaviours;

/// <summary>
/// Builds up the armies at home or in a colony. The weaker a country is beside the player, the faster it arms; far stronger ones nearly
/// stop. So the world stays a match for him.
/// </summary>
public sealed partial class ArmiesBehaviourTemplate : BaseBehaviourTemplate
{
    /// <summary>Deviations above the mean. With so many, about one attacker in ten arms more than was foretold.</summary>
    private const float Caution = 2.6f;

    [Service] private IGameTurnsDataManager _data;
    [Service] private IGameTurnsManager _turns;
    [Service] private IAIAttackDelayProvider _attacks;
    [Service] private ComputerPlayerGifts _gifts;
    [Service] private IWorldArmyManager _armies;
    [Service] private IRandomSource _random;

    private ArmamentSettingsData Settings => _data.GetSettingsData().Armament;

    public override AIBehaviourTemplate GetAIBehaviourTemplateType() => AIBehaviourTemplate.Armies;

    public override Task MakeMove(string countryKey, float points)
    {
        // Comes before the checks, so momentum follows the balance of power even in turns that buy
        // nothing.
        var momentum = UpdateAndGetMomentum(countryKey, points);
        if (Countries.GetCountryOwner(countryKey) is not { } owner || !Countries.IsCountryCapital(owner.BaseCountryKey))
            return Task.CompletedTask;

        var places = new List<string> { owner.BaseCountryKey };
        if (owner.ColonizedCountriesKeys.Count > 0)
            places.Add(_random.RandomItem(owner.ColonizedCountriesKeys));

        // The second place gets its turn only when nothing could be bought in the first. Both use
        // the momentum of the acting country.
        foreach (var place in _random.Shuffle(places))
            if (Countries.GetCountryData(place) is { } country
                && TryBuyArmyInCountry(new Purchase(country, momentum, ApplyScalingDivision(points))))
                break;

        return Task.CompletedTask;
    }

    /// <summary>How much faster or slower than usual the country arms now.</summary>
    public float UpdateAndGetMomentum(string countryKey, float points)
    {
        // With tiers at 1 and 5, 2 points give 0.25: the target lies a quarter of the way from
        // MinTargetRatio to MaxTargetRatio.
        var wish = Math.Clamp((points - Settings.MinTierPoints) / (Settings.MaxTierPoints - Settings.MinTierPoints), 0, 1);
        var target = float.Lerp(Settings.MinTargetRatio, Settings.MaxTargetRatio, wish);
        var ratio = PowerOf(countryKey) / Math.Max(1, PowerOf(Players.GetMyPlayerData().BaseCountryKey));

        var country = Countries.GetCountryData(countryKey)!;
        // Below the target, momentum grows by a fixed step; from there up to HardStop it changes
        // by a factor, and beyond that it falls to its floor at once.
        var momentum = ratio < target ? country.Momentum + Settings.AccelerationPerTurn
            : ratio > Settings.HardStop ? Settings.HardStopMultiplier
            : country.Momentum * Settings.CoolDownFactor;
        return country.Momentum = Math.Clamp(momentum, Settings.HardStopMultiplier, Settings.MaxMomentumMultiplier);
    }

    /// <summary>How much stronger one of a country's armies may get until the attack comes that the country has announced.</summary>
    public float ForecastGrowth(PlayerCountryData country, IGameArmyData army)
    {
        if (_data.GetSettingsData().CountryAIData.Find(known => known.CountryKey == country.Key) is not { } habits
            || ShareOf(AIBehaviourTemplate.Aggressive) is not (> 0 and var attacking))
            return 0;

        // It attacks with its first warlike turn after the countdown.
        var wait = _attacks.FindPlan(country.Key) is { } plan ? _attacks.SecondsUntil(plan) : 0;
        // Something with chance p per turn takes 1 / p turns on average: a share of 0.25 adds 4
        // turns.
        var turns = _turns.ForecastTurns(habits, wait) + 1 / attacking;

        // What it hires in one turn usually comes to a single army.
        var purchases = turns * ShareOf(AIBehaviourTemplate.Armies)
            * Settings.ChanceBuyAbstractArmy
            / (Settings.ChanceBuyAbstractArmy + Settings.ChanceBuyWorldMapArmy + Settings.ChanceToUpgradeArmyUnit)
            / country.Armies.GetAllAbstractArmies().Count;
        var purchase = new Purchase(country, country.Momentum, ApplyScalingDivision(habits.ActionPointsPerTurn));
        var (min, max) = purchase.Scale(Settings.AbstractArmyUnits);
        // Kinds reached times units of each, as means of what TryBuyUnits and TryBuyUnit draw. A
        // scaled range of 2 to 4, 2 points and five kinds give 3 * (2 + 8) / 2 = 15. An army
        // without units makes Clamp throw.
        var units = Math.Clamp((min + max) / 2f, 1, army.Units.Count) * Math.Max((min + purchase.Points * max) / 2, 1);

        // Few of the strongest kind make more than many of the weakest, so the mean of the squares counts.
        var power = MathF.Sqrt(army.Units.Average(unit => unit.PowerPerUnit.Value * unit.PowerPerUnit.Value));
        // The spread of rare, independent purchases is about the root of their mean: 4 expected
        // ones count as 4 + 2.6 * 2 = 9.2.
        return (purchases + Caution * MathF.Sqrt(purchases)) * units * power;

        float ShareOf(AIBehaviourTemplate move) =>
            habits.AIBehaviorData.Where(choice => choice.AIBehaviorTemplate == move).Sum(choice => choice.AIBehaviorTemplateChance)
            / habits.AIBehaviorData.Sum(choice => choice.AIBehaviorTemplateChance);
    }

    /// <summary>
    /// Measures both sides of the ratio alike: by the country's own base armies, or by the total
    /// power of its ruler. Whoever can't be found counts as 0.
    /// </summary>
    private float PowerOf(string homeKey) =>
        !Settings.UsePlayerArmies
            ? Countries.GetCountryGameData(homeKey)?.Armies.BaseArmies.Sum(army => (int)army.GetCurrentTotalPower()) ?? 0
        : Players.GetPlayerData(Countries.GetCountryData(homeKey)?.BaseOwnerPlayerKey) is { } ruler ? _armies.GetPlayerTotalPower(ruler)
        : 0;

    private bool TryBuyArmyInCountry(Purchase purchase)
    {
        List<CandidateRandomObject<Func<Purchase, bool>>> actions =
        [
            new(TryBuyUnits, Settings.ChanceBuyAbstractArmy),
            new(TryBuyWorldMapArmies, Settings.ChanceBuyWorldMapArmy),
            new(TryUpgradeUnits, Settings.ChanceToUpgradeArmyUnit),
        ];
        // A way that buys nothing leaves the turn to the next draw. The loop ends only when the
        // draw returns null.
        while (_random.GetWinRandomsObject(actions) is { } action)
            if (action(purchase))
                return true;

        return false;
    }

    private bool TryBuyUnits(Purchase purchase)
    {
        var range = purchase.Scale(Settings.AbstractArmyUnits);
        // All armies share unitsLeft, and failed tries use it up, too: with 2 armies and 3 units,
        // a first army of two kinds leaves one try for the second. Even a draw of 0 allows one
        // try.
        var (armiesLeft, unitsLeft) = (Draw(purchase.Scale(Settings.AbstractArmies)), Draw(range));
        var hasBought = false;
        foreach (var army in _random.Shuffle(purchase.Country.Armies.GetAllAbstractArmies()))
        {
            foreach (var unit in _random.Shuffle(army.Units.ToList()))
            {
                hasBought |= TryBuyUnit(purchase, army, unit, range);
                if (--unitsLeft <= 0)
                    break;
            }

            if (--armiesLeft < 1 || unitsLeft < 1)
                break;
        }

        return hasBought;
    }

    private bool TryBuyUnit(Purchase purchase, PlayerArmyData army, PlayerArmyUnitData unit, (int Min, int Max) range)
    {
        // Each kind may fill the army by itself: the first armies of strong countries are larger than its room, and would never grow.
        var room = (_armies.GetGameArmyData(purchase.Country, army)?.GetMaxCountUnits() ?? 0) - unit.TotalCount;
        // Points move only the upper end: 2 to 4 with 2.5 points becomes 2 to 10, and a draw of 9
        // with room for 5 buys 5. Without game data there is no room.
        var count = Math.Min(Draw((range.Min, (int)(purchase.Points * range.Max))), room);
        if (count <= 0)
            return false;

        _gifts.AddUnits(purchase.Country, army, unit, count);
        return true;
    }

    /// <summary>Submarines stay with the player.</summary>
    private bool TryBuyWorldMapArmies(Purchase purchase)
    {
        // Not scaled by momentum. Unlike in TryBuyUnits, only successful purchases count against
        // it.
        var left = Draw((Settings.WorldMapArmies.Min, Settings.WorldMapArmies.Max));
        var hasBought = false;
        foreach (var army in _random.Shuffle(purchase.Country.Armies.Armies.OfType<PlayerWorldMapArmyData>()))
        {
            if (_armies.GetGameArmyData(purchase.Country, army) is not { } known || known.ArmyType == ArmyType.Submarine)
                continue;

            // An empty army gets launchers only; its missiles have to wait for a later purchase.
            if (!(army.CurrentCount < 1
                ? TryBuyLaunchers(purchase, army)
                : army.Units is [var missile, ..] && TryBuyUnit(purchase, army, missile, purchase.Scale(Settings.WorldMapArmyUnits))))
                continue;

            hasBought = true;
            if (--left < 1)
                break;
        }

        return hasBought;
    }

    private bool TryBuyLaunchers(Purchase purchase, PlayerWorldMapArmyData army)
    {
        var count = Math.Min(Draw(purchase.Scale(Settings.Launchers)), army.MaxCount);
        if (count <= 0)
            return false;

        _gifts.AddWorldMapArmies(purchase.Country, army, count);
        return true;
    }

    private bool TryUpgradeUnits(Purchase purchase)
    {
        // Momentum has no say here. Each unit rises by at most one level per call, and a draw of 0
        // still allows one upgrade.
        var left = Draw((Settings.Upgrades.Min, Settings.Upgrades.Max));
        var hasUpgraded = false;
        foreach (var army in _random.Shuffle(purchase.Country.Armies.Armies.ToList()))
        {
            foreach (var unit in _random.Shuffle(army.Units.ToList()))
            {
                if (_armies.GetArmyUnitUpgradeLevelData(unit.Key, unit.UpgradeLevel + 1) == null)
                    continue;

                _gifts.UpgradeUnit(purchase.Country, army, unit);
                hasUpgraded = true;
                if (--left <= 0)
                    return true;
            }
        }

        return hasUpgraded;
    }

    /// <summary>
    /// Both ends can come up. Points below 1 may push the upper end under the lower one, which is
    /// then the result.
    /// </summary>
    private int Draw((int Min, int Max) range) => _random.IntInclusive(range.Min, Math.Max(range.Min, range.Max));

    private sealed record Purchase(PlayerCountryData Country, float Momentum, float Points)
    {
        public (int Min, int Max) Scale(CountRange range)
        {
            // Halves round to the even number: momentum 0.5 turns 1 to 5 into 0 to 2, so a slow
            // country may draw nothing.
            var min = Math.Max((int)MathF.Round(Momentum * range.Min), 0);
            return (min, Math.Max((int)MathF.Round(Momentum * range.Max), min));
        }
    }
}
