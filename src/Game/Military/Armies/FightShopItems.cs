using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Economy.Upgrades;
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

    public void Construct(
        IWorldCountriesManager countries,
        IWorldWarManager wars,
        IWorldMilitaryManager military,
        IArmiesDataManager catalogue) =>
        (_countries, _wars, _military, _catalogue) = (countries, wars, military, catalogue);

    public override IReadOnlyList<Recruits>? FindRecruits(MoreUnitsShopItemData item) => FindPlan(item)?.Recruits;

    /// <summary>What so many of them would cost, without room and knowledge.</summary>
    internal double PriceOf(MoreUnitsShopItemData item, IReadOnlyList<Recruits> recruits) => OfferFor(item.CountryKey, recruits).Price;

    protected override Offer Look(MoreUnitsShopItemData item) => FindPlan(item)?.Offer ?? Offer.Highest;

    protected override void ApplyShopItem(MoreUnitsShopItemData item)
    {
        if (FindPlan(item) is not { } plan)
            return;

        for (var i = 0; i < plan.Ranks; i++)
            _military.UpgradeCountryMilitary(item.CountryKey, UpgradeKeys.Military);

        for (var i = 0; i < plan.Rooms; i++)
            Armies.UpgradePlayerCountryArmy(Buyer, item.CountryKey, item.ArmyKey, FindRoom(item)!.Key);

        foreach (var (unit, count) in plan.Recruits)
            Armies.AddArmyUnitsToPlayerCountryArmy(Buyer, item.CountryKey, item.ArmyKey, unit.Key, count);
    }

    private Plan? FindPlan(MoreUnitsShopItemData item)
    {
        if (FindRoom(item) is not { } room
            || _military.GetCountryMilitaryData(item.CountryKey)?.GetUpgrade(UpgradeKeys.Military)?.CurrentUpgradeLevel is not { } rank
            || _wars.CalculateSimplifiedCountriesBattleResult(_countries.GetCountryOwner(item.CountryKey)?.Key ?? "", item.TargetKey)?.FindFight(item.ArmyKey) is not var (mine, theirs))
            return null;

        Plan? best = null;
        var learning = Offer.Free;
        for (var ranks = 0; ranks <= MostRanks; ranks++)
        {
            if (ranks > 0)
            {
                if (_military.GetCountryMilitaryUpgradeLevelData(UpgradeKeys.Military, rank + ranks) is not { } next)
                    break;

                learning += OfferFor(item.CountryKey, next.Price, PriceRule.ArmyLevel);
            }

            var kinds = mine.CountryArmy.BaseArmy.Units.Where(unit => RankFor(unit) <= rank + ranks).ToList();
            var (building, places) = (learning, 0f);
            for (var rooms = 0; ; rooms++)
            {
                if (DefenceShopItemHandler.FindRecruits(mine, theirs, kinds, (int)places, item.Superiority) is { } recruits)
                {
                    // Nobody has to come for a fight that is won by now.
                    var offer = recruits.Count == 0 ? building : building + OfferFor(item.CountryKey, recruits);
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

/// <summary>Makes the soldiers, drones or tanks of the player better for good, level by level. All his countries learn it.</summary>
public abstract class BaseTeacher<T> : BaseArmyShopItemHandler<T> where T : CountryShopItemData
{
    private IWorldCountriesManager _countries = null!;
    private IArmiesDataManager _catalogue = null!;

    public void Construct(IWorldCountriesManager countries, IArmiesDataManager catalogue) => (_countries, _catalogue) = (countries, catalogue);

    /// <summary>All levels that an army can still reach, one after the other: first what gains the most for the money.</summary>
    /// <param name="recruits">Who will join it.</param>
    protected IEnumerable<Lesson> FindLessons(string countryKey, IGameArmyData army, IReadOnlyList<Recruits> recruits)
    {
        if (_countries.GetCountryData(countryKey) is not { } country || country.Armies.GetCountryArmy(army.Key) is not { } saved)
            yield break;

        var units = army.Units.Where(unit => unit.IsUnlocked || JoiningAs(unit) > 0).ToList();
        var next = units.Select(unit => Find(unit, unit.UpgradeLevel + 1))
            .Concat(saved.Upgrades.Where(track => !track.Key.EndsWith(UpgradeKeys.ArmyCapacitySuffix, StringComparison.Ordinal)).Select(track => FindTraining(track.Key, track.CurrentUpgradeLevel + 1)))
            .OfType<Lesson>()
            .ToList();
        while (next.MaxBy(lesson => (lesson.Power + lesson.PowerOfRecruits) / lesson.Offer.Price) is { } best && best.Power + best.PowerOfRecruits > 0)
        {
            yield return best;
            next.Remove(best);
            if ((best.Unit is { } unit ? Find(unit, best.Number + 1) : FindTraining(best.Key, best.Number + 1)) is { } higher)
                next.Add(higher);
        }

        int JoiningAs(IGameArmyUnitData unit) => recruits.Where(kind => kind.Unit.Key == unit.Key).Sum(kind => kind.Count);

        Lesson? Find(IGameArmyUnitData unit, int number)
        {
            if (Armies.GetArmyUnitUpgradeLevelData(unit.Key, number) is not { } level)
                return null;

            var gain = PowerAt(unit, number) - PowerAt(unit, number - 1);
            return new Lesson(army.Key, unit.Key, unit, number, OfferFor(countryKey, level.Price, PriceRule.UnitLevel), gain * unit.AvailableCount, gain * JoiningAs(unit));
        }

        Lesson? FindTraining(string track, int number)
        {
            if (Armies.GetArmyUpgradeLevelData(army.Key, track, number) is not { } level)
                return null;

            var gain = level.Effects.OfType<ModificatorsEffectData>().Sum(effect => effect.Modificators.Sum(modificator => modificator.Value));
            return new Lesson(
                army.Key,
                track,
                null,
                number,
                OfferFor(countryKey, level.Price, PriceRule.ArmyLevel),
                gain * units.Sum(unit => unit.PowerPerUnit.InitialValue * unit.AvailableCount),
                gain * units.Sum(unit => unit.PowerPerUnit.InitialValue * JoiningAs(unit)));
        }

        float PowerAt(IGameArmyUnitData unit, int number)
        {
            var better = saved.GetCountryArmyUnit(unit.Key)!.Copy();
            better.UpgradeLevel = number;
            return Armies.GetArmyUnitPowerPerUnit(country, saved, better, _catalogue.GetArmyUnitInfo(unit.Key)!).Value;
        }
    }

    protected void Teach(string countryKey, IEnumerable<Lesson> lessons)
    {
        foreach (var lesson in lessons)
            if (lesson.Unit is null)
                Armies.UpgradePlayerCountryArmy(Buyer, countryKey, lesson.ArmyKey, lesson.Key);
            else
                Armies.UpgradePlayerCountryArmyUnit(Buyer, countryKey, lesson.ArmyKey, lesson.Key);
    }

    /// <param name="Key">Of the kind of unit, or of the track that trains the whole army.</param>
    /// <param name="Power">What the army gains by it.</param>
    /// <param name="PowerOfRecruits">The same of those who will join it.</param>
    protected sealed record Lesson(string ArmyKey, string Key, IGameArmyUnitData? Unit, int Number, Offer Offer, float Power, float PowerOfRecruits);
}

/// <summary>As many lessons as it takes to win a fight without a single recruit. They stay for all wars to come.</summary>
public sealed class BetterUnitsShopItemHandler : BaseTeacher<BetterUnitsShopItemData>
{
    private IWorldCountriesManager _countries = null!;
    private IWorldWarManager _wars = null!;

    public void Construct(IWorldCountriesManager countries, IWorldWarManager wars) => (_countries, _wars) = (countries, wars);

    protected override Offer Look(BetterUnitsShopItemData item) => FindEnough(item) is { } lessons
        ? lessons.Aggregate(Offer.Free, (sum, lesson) => sum + lesson.Offer)
        : Offer.Highest;

    protected override void ApplyShopItem(BetterUnitsShopItemData item) => Teach(item.CountryKey, FindEnough(item) ?? []);

    /// <returns>Null where not even the best ones would win.</returns>
    private List<Lesson>? FindEnough(BetterUnitsShopItemData item)
    {
        if (_wars.CalculateSimplifiedCountriesBattleResult(_countries.GetCountryOwner(item.CountryKey)?.Key ?? "", item.TargetKey)?.FindFight(item.ArmyKey) is not var (mine, theirs))
            return null;

        var missing = theirs.GetFightingPower() * item.Superiority - mine.GetFightingPower();
        var enough = new List<Lesson>();
        if (missing <= 0)
            return enough;

        foreach (var lesson in FindLessons(item.CountryKey, mine.CountryArmy.BaseArmy, []))
        {
            enough.Add(lesson);
            missing -= lesson.Power;
            if (missing <= 0)
                return enough;
        }

        return null;
    }
}

/// <summary>
/// Lessons that save more in a war than they cost: of better soldiers, fewer are missing. Nobody hires them yet. For the two fights that are won for the least
/// money.
/// </summary>
public sealed record WarLessonsShopItemData(string CountryKey, string TargetKey) : CountryShopItemData(CountryKey);

/// <inheritdoc cref="WarLessonsShopItemData"/>
public sealed class WarLessonsShopItemHandler : BaseTeacher<WarLessonsShopItemData>
{
    /// <summary>Of the price of the war. For less, nobody would think about it.</summary>
    public const double LeastSaved = 0.1;

    private Bargains _bargains = null!;
    private MoreUnitsShopItemHandler _recruits = null!;

    public void Construct(Bargains bargains, MoreUnitsShopItemHandler recruits) => (_bargains, _recruits) = (bargains, recruits);

    /// <returns>What they cost, and by how much the war is cheaper with them, once they are paid.</returns>
    public (Offer Offer, double Saved) Weigh(WarLessonsShopItemData item)
    {
        var best = FindBest(item);
        return best.Exists(army => army.Lessons.Count > 0)
            ? (best.SelectMany(army => army.Lessons).Aggregate(Offer.Free, (sum, lesson) => sum + lesson.Offer), best.Sum(army => army.Saved))
            : (Offer.Highest, 0);
    }

    protected override Offer Look(WarLessonsShopItemData item) => Weigh(item).Offer;

    protected override void ApplyShopItem(WarLessonsShopItemData item) => Teach(item.CountryKey, FindBest(item).SelectMany(army => army.Lessons));

    private List<(List<Lesson> Lessons, double Saved)> FindBest(WarLessonsShopItemData item) =>
    [
        .. _bargains.FindReinforcements(item.TargetKey).Select(army => army.Item).OfType<MoreUnitsShopItemData>().Select(FindBest),
    ];

    private (List<Lesson> Lessons, double Saved) FindBest(MoreUnitsShopItemData soldiers)
    {
        if (_recruits.FindRecruits(soldiers) is not [{ Unit.OwnerArmy: { } army }, ..] recruits)
            return ([], 0);

        var (all, count, saved) = (new List<Lesson>(), 0, 0.0);
        var (needed, trained, spent, price) = (recruits.Sum(kind => kind.Power), recruits.Sum(kind => kind.Power), 0.0, _recruits.PriceOf(soldiers, recruits));
        foreach (var lesson in FindLessons(soldiers.CountryKey, army, recruits))
        {
            all.Add(lesson);
            (needed, trained, spent) = (needed - lesson.Power, trained + lesson.PowerOfRecruits, spent + lesson.Offer.Price);
            var part = Math.Max(needed / trained, 0);
            if (price - spent - _recruits.PriceOf(soldiers, [.. recruits.Select(kind => kind with { Count = (int)Math.Ceiling(part * kind.Count) })]) is var gain && gain > saved)
                (count, saved) = (all.Count, gain);

            if (spent > price)
                break;
        }

        return (all[..count], saved);
    }
}
