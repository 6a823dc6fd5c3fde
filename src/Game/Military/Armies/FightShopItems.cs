using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
using Game.Events.Story;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>More soldiers, drones or tanks: as many as it takes to win their fight in another country, and room for them.</summary>
/// <param name="Superiority">How many times as strong as those whom they meet they shall be.</param>
public sealed record MoreUnitsShopItemData(string CountryKey, string TargetKey, string ArmyKey, float Superiority = DefenceShopItemHandler.Reserve) : CountryShopItemData(CountryKey);

/// <summary>Better soldiers, drones or tanks instead of more of them: as good as it takes to win their fight in another country.</summary>
/// <inheritdoc cref="MoreUnitsShopItemData"/>
public sealed record BetterUnitsShopItemData(string CountryKey, string TargetKey, string ArmyKey, float Superiority = DefenceShopItemHandler.Reserve) : CountryShopItemData(CountryKey);

/// <summary>Hires the cheapest ones. Where it pays, their army makes room for them or learns to lead stronger kinds first.</summary>
public sealed class MoreUnitsShopItemHandler : BaseRecruiter<MoreUnitsShopItemData>
{
    /// <summary>Nobody learns so much for a single war.</summary>
    private const int MostRanks = 3;

    private IWorldCountriesManager _countries = null!;
    private IWorldWarManager _wars = null!;
    private IWorldMilitaryManager _military = null!;
    private IArmiesDataManager _catalogue = null!;
    private WatchedCountries _watched = null!;
    private IStorylineService _story = null!;
    private Wages _wages = null!;

    public void Construct(
        IWorldCountriesManager countries,
        IWorldWarManager wars,
        IWorldMilitaryManager military,
        IArmiesDataManager catalogue,
        WatchedCountries watched,
        IStorylineService story,
        Wages wages) =>
        (_countries, _wars, _military, _catalogue, _watched, _story, _wages) = (countries, wars, military, catalogue, watched, story, wages);

    public override IReadOnlyList<Recruits>? FindRecruits(MoreUnitsShopItemData item) => FindPlan(item, [])?.Recruits;

    protected override Offer Look(MoreUnitsShopItemData item, IReadOnlyList<CountryShopItemData> before) => FindPlan(item, before)?.Offer ?? Offer.Highest;

    protected override void ApplyShopItem(MoreUnitsShopItemData item)
    {
        if (FindPlan(item, []) is not { } plan)
            return;

        for (var i = 0; i < plan.Ranks; i++)
            _military.UpgradeCountryMilitary(item.CountryKey, UpgradeKeys.Military);

        for (var i = 0; i < plan.Rooms; i++)
            Armies.UpgradePlayerCountryArmy(Buyer, item.CountryKey, item.ArmyKey, FindRoom(item)!.Key);

        foreach (var (unit, count) in plan.Recruits)
            Armies.HireArmyUnits(Buyer, item.CountryKey, item.ArmyKey, unit.Key, count);
    }

    private Plan? FindPlan(MoreUnitsShopItemData item, IReadOnlyList<CountryShopItemData> before)
    {
        if (FindRoom(item) is not { } room
            || _military.GetCountryMilitaryData(item.CountryKey)?.GetUpgrade(UpgradeKeys.Military)?.CurrentUpgradeLevel is not { } rank
            || _wars.CalculateSimplifiedCountriesBattleResult(_countries.GetCountryOwner(item.CountryKey)?.Key ?? "", item.TargetKey)?.FindFight(item.ArmyKey) is not var (mine, theirs))
            return null;

        // Whoever saves for them pays what he has read, whatever year it is and however much he earns by now.
        var oldPrice = _story.GetOldPriceOfWars(_watched.GetSecondsSinceRead(item.TargetKey));
        var oldIncome = _watched.GetIncomeWhenRead(item.TargetKey);
        Plan? best = null;
        var learning = Offer.Free;
        for (var ranks = 0; ranks <= MostRanks; ranks++)
        {
            if (ranks > 0)
            {
                if (_military.GetCountryMilitaryUpgradeLevelData(UpgradeKeys.Military, rank + ranks) is not { } next)
                    break;

                learning += OfferFor(item.CountryKey, next.Price, PriceTable.RuleOfTrack(UpgradeKeys.Military));
            }

            var kinds = mine.CountryArmy.BaseArmy.Units.Where(unit => RankFor(unit) <= rank + ranks).ToList();
            var (building, places) = (learning, 0f);
            for (var rooms = 0; ; rooms++)
            {
                if (DefenceShopItemHandler.FindRecruits(mine, theirs, kinds, (int)places, item.Superiority) is { } recruits)
                {
                    // Nobody has to come for a fight that is won by now.
                    var offer = recruits.Count == 0 ? building
                        : _wages.AsOf(oldIncome, () => OfferFor(item.CountryKey, recruits, before)) is var hired && oldPrice < 1 ? building + Offer.For(oldPrice * hired.Price)
                        : building + hired;
                    if (best is null || offer.Price < best.Offer.Price)
                        best = new Plan(recruits, ranks, rooms, offer);

                    break;
                }

                if (LevelOf(rooms + 1) is not { } next)
                    break;

                building += OfferFor(item.CountryKey, next.Price, PriceRule.ArmyLevel);
                places = next.Value - (LevelOf(0)?.Value ?? 0);
            }
        }

        return best;

        IUpgradeLeveData? LevelOf(int steps) => Armies.GetArmyUpgradeLevelData(item.ArmyKey, room.Key, room.CurrentUpgradeLevel + steps);
    }

    private int RankFor(IGameArmyUnitData unit) =>
        _catalogue.GetArmyUnitInfo(unit.Key)?.ConditionsForUnlocking?.Conditions.OfType<TargetMilitaryUpgradeLevelConditionInfo>().FirstOrDefault()?.TargetLevel ?? 0;

    private PlayerUpgradeData? FindRoom(MoreUnitsShopItemData item) => Armies.GetPlayerCountryArmyData(item.CountryKey, item.ArmyKey)?.Upgrades
        .Find(track => track.Key.EndsWith(UpgradeKeys.ArmyCapacitySuffix, StringComparison.Ordinal));

    /// <param name="Ranks">Levels of the military that come first.</param>
    /// <param name="Rooms">Levels of room that come first.</param>
    private sealed record Plan(List<Recruits> Recruits, int Ranks, int Rooms, Offer Offer);
}

/// <summary>Teaches first what gains the most for the money. It stays for all wars to come, and counts in all countries.</summary>
public sealed class BetterUnitsShopItemHandler : BaseArmyShopItemHandler<BetterUnitsShopItemData>
{
    private IWorldCountriesManager _countries = null!;
    private IWorldWarManager _wars = null!;
    private IArmiesDataManager _catalogue = null!;

    public void Construct(IWorldCountriesManager countries, IWorldWarManager wars, IArmiesDataManager catalogue) =>
        (_countries, _wars, _catalogue) = (countries, wars, catalogue);

    protected override Offer Look(BetterUnitsShopItemData item) => FindLevels(item) is { } levels
        ? levels.Aggregate(Offer.Free, (sum, level) => sum + level.Offer)
        : Offer.Highest;

    protected override void ApplyShopItem(BetterUnitsShopItemData item)
    {
        foreach (var level in FindLevels(item) ?? [])
            if (level.Unit is null)
                Armies.UpgradePlayerCountryArmy(Buyer, item.CountryKey, item.ArmyKey, level.Key);
            else
                Armies.UpgradePlayerCountryArmyUnit(Buyer, item.CountryKey, item.ArmyKey, level.Key);
    }

    /// <returns>Null where not even the best ones would win.</returns>
    private List<Level>? FindLevels(BetterUnitsShopItemData item)
    {
        if (_countries.GetCountryData(item.CountryKey) is not { } country
            || country.Armies.GetCountryArmy(item.ArmyKey) is not { } army
            || _wars.CalculateSimplifiedCountriesBattleResult(country.CurrentOwnerPlayerKey ?? "", item.TargetKey)?.FindFight(item.ArmyKey) is not var (mine, theirs))
            return null;

        var missing = theirs.GetFightingPower() * item.Superiority - mine.GetFightingPower();
        var units = mine.CountryArmy.BaseArmy.GetUnlockedUnits();
        var next = units.Select(unit => Find(unit, unit.UpgradeLevel + 1))
            .Concat(army.Upgrades.Where(track => !track.Key.EndsWith(UpgradeKeys.ArmyCapacitySuffix, StringComparison.Ordinal)).Select(track => FindTraining(track.Key, track.CurrentUpgradeLevel + 1)))
            .OfType<Level>()
            .ToList();
        var levels = new List<Level>();
        while (missing > 0)
        {
            if (next.MaxBy(level => level.Power / level.Offer.Price) is not { Power: > 0 } best)
                return null;

            missing -= best.Power;
            levels.Add(best);
            next.Remove(best);
            if ((best.Unit is { } unit ? Find(unit, best.Number + 1) : FindTraining(best.Key, best.Number + 1)) is { } higher)
                next.Add(higher);
        }

        return levels;

        Level? Find(IGameArmyUnitData unit, int number) => Armies.GetArmyUnitUpgradeLevelData(unit.Key, number) is { } level
            ? new Level(unit.Key, unit, number, OfferFor(item.CountryKey, level.Price, PriceRule.UnitLevel), (PowerAt(unit, number) - PowerAt(unit, number - 1)) * unit.AvailableCount)
            : null;

        Level? FindTraining(string track, int number) => Armies.GetArmyUpgradeLevelData(item.ArmyKey, track, number) is { } level
            ? new Level(track, null, number, OfferFor(item.CountryKey, level.Price, PriceTable.RuleOfTrack(track)), GainOf(level) * units.Sum(unit => unit.PowerPerUnit.InitialValue * unit.AvailableCount))
            : null;

        float PowerAt(IGameArmyUnitData unit, int number)
        {
            var better = army.GetCountryArmyUnit(unit.Key)!.Copy();
            better.UpgradeLevel = number;
            return Armies.GetArmyUnitPowerPerUnit(country, army, better, _catalogue.GetArmyUnitInfo(unit.Key)!).Value;
        }
    }

    private static float GainOf(IUpgradeLeveData level) => level.Effects.OfType<ModificatorsEffectData>().Sum(effect => effect.Modificators.Sum(modificator => modificator.Value));

    /// <param name="Key">Of the kind of unit, or of the track that trains the whole army.</param>
    /// <param name="Power">What the army gains by it.</param>
    private sealed record Level(string Key, IGameArmyUnitData? Unit, int Number, Offer Offer, float Power);
}
