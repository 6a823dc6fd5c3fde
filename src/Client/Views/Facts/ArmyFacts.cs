using System.Runtime.CompilerServices;
using Engine.Widgets;
using Foundation.Values;
using Game.Military.Armies;
using Game.World.Countries;

namespace Client.Views.Facts;

/// <summary>What can be known about an army, also one made of the same army of several countries.</summary>
public static class ArmyFacts
{
    public static readonly Fact<IGameArmyData, IGameArmyData?> Itself = new((_, army) => army);
    public static readonly Fact<IGameArmyData, string?> Name = new((world, army) => world.Texts.GetArmyName(army.Key) ?? army.Name);
    public static readonly Fact<IGameArmyData, Picture?> Icon = new((_, army) => army.Icon);

    /// <summary>Where it stands in its country.</summary>
    public static readonly Fact<IGameArmyData, Picture?> Base = new((world, army) =>
    {
        var country = world.Catalogue.GetCountrySettingsDataByKey(army.OwnerCountryKey);
        var picture = army.ArmyType switch
        {
            ArmyType.RocketSystem => country?.RocketSystemBaseFullImage,
            ArmyType.AirDeffense => country?.AirDefenceBaseFullImage,
            ArmyType.Submarine => country?.SubmarinesBaseFullImage,
            _ => country?.MilitaryBaseFullImage,
        };

        // Units stand in the lower half.
        return picture is null ? null : picture with { Middle = 0.73f };
    });

    public static readonly Figure<IGameArmyData> Power = new((_, army) => army.GetCurrentTotalPower(), Figures.Power, News.Armies);
    public static readonly Figure<IGameArmyData> Units = new((_, army) => army.GetCurrentTotalCountUnits(), Figures.Whole, News.Armies);
    public static readonly Figure<IGameArmyData> MostUnits = new((_, army) => army.GetMaxCountUnits(), Figures.Whole, News.Armies);

    /// <summary>544/800</summary>
    public static readonly Fact<IGameArmyData, string?> UnitsOfMost = Units.OutOf(MostUnits);

    /// <summary>The same, but 2648 where an army abroad is larger than its room.</summary>
    public static readonly Fact<IGameArmyData, string?> UnitsInRoom = new(
        (world, army) => Units.Read(world, army) is { } units && units > MostUnits.Read(world, army)
            ? Units.Write(units)
            : UnitsOfMost.Read(world, army),
        News.Armies);

    /// <summary>How many of its objects stand on the map.</summary>
    public static readonly Figure<IGameArmyData> Objects = new(
        (_, army) => (army as IGameWorldMapArmyData)?.CurrentCount, Figures.Whole, News.Armies);

    /// <summary>1/3</summary>
    public static readonly Fact<IGameArmyData, string?> ObjectsOfMost = Objects.OutOf(
        new Figure<IGameArmyData>((_, army) => army.MaxCount, Figures.Whole));

    /// <summary>How full it is, from 0 to 1: for bars. On the map, its objects count and not their missiles.</summary>
    public static readonly Figure<IGameArmyData> Fullness = new(
        (_, army) => army is IGameWorldMapArmyData onMap
            ? Share(onMap.CurrentCount, onMap.MaxCount)
            : Share(army.GetCurrentTotalCountUnits(), army.GetMaxCountUnits()),
        Figures.Percent,
        News.Armies);

    /// <summary>3.1k power, or 1/3 · 12 missiles</summary>
    public static readonly Fact<IGameArmyData, string?> Summary = new(
        (world, army) => army is not IGameWorldMapArmyData onMap ? world.Say(Terms.CountOfPower, Power.Write(Power.Read(world, army) ?? 0))
            : onMap.CurrentCount == 0 && army.GetCurrentTotalCountUnits() == 0 ? world.Say(Terms.NoneYet)
            : $"{ObjectsOfMost.Read(world, army)} · {Missiles(world, army.ArmyType, army.GetCurrentTotalCountUnits())}",
        News.Armies);

    /// <summary>256 free places</summary>
    public static readonly Fact<IGameArmyData, string?> FreePlaces = new(
        (world, army) => world.Say(Terms.FreePlaces, Figures.Whole(army.GetFreePlaces())),
        News.Armies);

    public static readonly Fact<IGameArmyData, string?> Description = new(
        (world, army) => world.Texts.GetArmyUnitDescription(army.Key) ?? army.Description);

    public static readonly Fact<IGameArmyData, string?> Hiring = new(
        (world, army) => world.Say(army is IGameAbstractArmyData ? Terms.Hire : Terms.BuyMissiles));

    /// <summary>1/3 on the map</summary>
    public static readonly Fact<IGameArmyData, string?> OnMap = new(
        (world, army) => ObjectsOfMost.Read(world, army) is { } count ? world.Say(Terms.CountOnMap, count) : null,
        News.Armies);

    /// <summary>12 missiles, or 18 interceptors</summary>
    public static string Missiles(WorldSources world, ArmyType army, int count) =>
        world.Say(army == ArmyType.AirDeffense ? Terms.CountOfInterceptors : Terms.CountOfMissiles, Figures.Whole(count));

    /// <summary>A colony only lists units that it can have: the home also shows the next ones.</summary>
    public static readonly Fact<IGameArmyData, IReadOnlyList<IGameArmyUnitData>?> Kinds = new(
        (world, army) => army.OwnerCountryKey == world.Me.BaseCountryKey ? army.Units : [.. army.GetUnlockedUnits()],
        News.Armies);

    /// <summary>Null for armies that have only one kind.</summary>
    public static readonly Fact<IGameArmyData, OpenKinds?> OpenKinds = new(
        (_, army) => army.GetUnlockedUnitsCount() is > 1 and var count ? new OpenKinds(army, count) : null, News.Armies);

    private static double Share(int count, int most) => most > 0 ? (double)count / most : 0;
}

/// <summary>An army, and how many kinds of units can be hired for it.</summary>
public sealed record OpenKinds(IGameArmyData Army, int Count);

/// <summary>What can be known about the units of one kind in an army.</summary>
public static class UnitFacts
{
    public static readonly Fact<IGameArmyUnitData, string?> Name = new((world, unit) => world.Texts.GetArmyUnitName(unit.Key) ?? unit.Name);
    public static readonly Fact<IGameArmyUnitData, Picture?> Icon = new((_, unit) => unit.Icon);
    public static readonly Figure<IGameArmyUnitData> Count = new((_, unit) => unit.CurrentCount, Figures.Whole, News.Armies);

    public static readonly Fact<IGameArmyUnitData, IGameArmyUnitData?> Itself = new((_, unit) => unit);

    public static readonly Fact<IGameArmyUnitData, string?> Description = new(
        (world, unit) => world.Texts.GetArmyUnitDescription(unit.Key) ?? unit.Description);

    /// <summary>
    /// 2.5 power each; 2.8 power +12%, if training or anything else makes them stronger or weaker. Nothing for interceptors.
    /// </summary>
    public static readonly Fact<IGameArmyUnitData, string?> PowerOfOne = new(
        (world, unit) =>
        {
            var power = Figures.Exact(Math.Round(unit.PowerPerUnit.Value, 1));
            var bonus = unit.PowerPerUnit.InitialValue > 0
                ? Math.Round((unit.PowerPerUnit.Value / unit.PowerPerUnit.InitialValue - 1) * 100)
                : 0;
            var (one, more) = unit.OwnerArmy is IGameWorldMapArmyData
                ? (Terms.HitsWith, Terms.HitsWith)
                : (Terms.PowerEach, Terms.CountOfPower);
            return unit.OwnerArmy?.ArmyType == ArmyType.AirDeffense ? null
                : bonus == 0 ? world.Say(one, power)
                : $"{world.Say(more, power)}  <color={(bonus > 0 ? Theme.Good : Theme.Bad)}>{Figures.Signed(bonus)}%</color>";
        },
        News.Armies);

    public static readonly Figure<IGameArmyUnitData> Level = new((_, unit) => unit.UpgradeLevel, Figures.Whole, News.Armies);

    /// <summary>Null for units without levels.</summary>
    public static readonly Figure<IGameArmyUnitData> MostLevels = new(
        (world, unit) => world.Units.GetArmyUnitInfo(unit.Key)?.UpgradeLevels.Max(level => level.Level) is > 0 and var most ? most : null,
        Figures.Whole);

    /// <summary>What the next level adds to what a raw recruit can do: +6% power</summary>
    public static readonly Fact<IGameArmyUnitData, string?> Gain = new(
        (world, unit) => world.Armies.GetArmyUnitUpgradeLevelData(unit.Key, unit.UpgradeLevel + 1) is { } next
            && unit.PowerPerUnit.InitialValue > 0
            ? world.Say(Terms.MorePower, Figures.Whole(Math.Round(100 * next.AddPower / unit.PowerPerUnit.InitialValue)))
            : null,
        News.Armies);

    /// <summary>What the country still needs for them. Null where nothing is missing.</summary>
    public static readonly Fact<IGameArmyUnitData, string?> Lock = new(
        (world, unit) => unit.ConditionsForUnlockingResult?.ConditionsResults.Find(condition => !condition.Result) is { } missing
            ? world.Say(missing.Condition.Info.Description)
            : null,
        News.Armies);

    public static readonly Fact<IGameArmyUnitData, bool> IsOpen = new((world, unit) => Lock.Read(world, unit) == null, News.Armies);
}

/// <summary>How strong a country is.</summary>
public static partial class CountryFacts
{
    /// <summary>
    /// Of the armies that fight a war, and that a strike can destroy: the same number wherever a country's army is told. Rockets and air
    /// defence stand on the map by themselves. Armies are cut to whole numbers one by one, so that the sum fits the numbers beside it.
    /// </summary>
    public static readonly Figure<IGameCountryData> UnitsPower = Sum(
        (_, army) => army is IGameAbstractArmyData ? (int)army.GetCurrentTotalPower() : 0, Figures.Short);

    /// <summary>All kinds of an army share its room, so only the strongest of those that can be hired counts.</summary>
    private static readonly Figure<IGameCountryData> MostPower = SumOfUnits(
        army => army.GetMaxCountUnits() * army.GetUnlockedUnits().Select(unit => unit.PowerPerUnit.Value).DefaultIfEmpty().Max());

    /// <summary>18,345 of 240,120 possible, with the best units in every place</summary>
    public static readonly Fact<IGameCountryData, string?> PowerOfMost = new(
        (world, country) =>
        {
            var (power, most) = (UnitsPower.Read(world, country) ?? 0, MostPower.Read(world, country) ?? 0);
            return world.Say(Terms.PowerOfMost, Figures.Whole(power), Figures.Whole(Math.Max(power, most)));
        },
        News.Armies);

    public static readonly Figure<IGameCountryData> Units = SumOfUnits(army => army.GetCurrentAvailableCountUnits());

    /// <summary>How many they are: 544/800</summary>
    public static readonly Fact<IGameCountryData, string?> UnitsOfMost = Units
        .OutOf(SumOfUnits(army => army.GetMaxCountUnits()).As(most => $"<color={Theme.Faint}>{Figures.Whole(most)}</color>"));

    /// <summary>For a row for each army, composed of <see cref="ArmyFacts"/>.</summary>
    public static readonly Fact<IGameCountryData, IReadOnlyList<IGameArmyData>?> Armies = new(
        (_, country) => country.Armies.BaseArmies, News.Armies);

    /// <summary>The same without armies that stand on the map.</summary>
    public static readonly Fact<IGameCountryData, IReadOnlyList<IGameArmyData>?> AbstractArmies = new(
        (_, country) => country.Armies.GetAllAbstractArmies(), News.Armies);

    public static Fact<IGameCountryData, IGameArmyData?> Army(string armyKey) => new(
        (_, country) => country.Armies.GetArmy(armyKey), News.Armies);

    private static Figure<IGameCountryData> Sum(
        Func<IGameCountryData, IGameArmyData, double> number, Func<double, string> write, [CallerMemberName] string name = "") => new(
        (_, country) => country.Armies.BaseArmies.Sum(army => number(country, army)), write, News.Armies, name: name);

    private static Figure<IGameCountryData> SumOfUnits(Func<IGameArmyData, double> number, [CallerMemberName] string name = "") =>
        Sum((_, army) => army is IGameAbstractArmyData ? number(army) : 0, Figures.Whole, name);
}
