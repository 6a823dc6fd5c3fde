using System.Globalization;
using System.Runtime.CompilerServices;
using Client.Views.Economy;
using Engine.Widgets;
using Foundation.Values;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Upgrades;
using Game.World.Buildings;
using Game.World.Countries;
using Figure = Client.Views.Facts.Figure<Game.Economy.Productions.IGameProductionBuildingData>;

namespace Client.Views.Facts;

/// <summary>What can be known about a factory, whether it stands yet or not.</summary>
public static class FactoryFacts
{
    /// <summary>Steps of the bar: enough for an even movement, and few enough to save drawing.</summary>
    private const double StepsOfCycle = 300;

    /// <summary>For what has to know which factory it belongs to.</summary>
    public static readonly Fact<IGameProductionBuildingData, IGameProductionBuildingData?> Itself = new((_, factory) => factory);

    public static readonly Fact<IGameProductionBuildingData, bool> Works = new((_, factory) => factory.IsBuilded, News.Production);

    public static readonly Fact<IGameProductionBuildingData, string?> Name = new(
        (world, factory) => world.Texts.GetProductionName(factory.Name) ?? factory.Name);
    public static readonly Fact<IGameProductionBuildingData, Picture?> Icon = new((_, factory) => factory.Icon);

    public static readonly Fact<IGameProductionBuildingData, string?> Description = new(
        (world, factory) => world.Texts.GetProductionDescription(factory.Key) ?? factory.Description);

    /// <summary>The way to <see cref="CountryFacts"/>.</summary>
    public static readonly Fact<IGameProductionBuildingData, IGameCountryData?> Country = new(
        (world, factory) => world.Countries.GetCountryGameData(factory.CountryOwnerKey));

    /// <summary>What it makes: the way to <see cref="ResourceFacts"/>.</summary>
    public static readonly Fact<IGameProductionBuildingData, IGameStrategicResourceData?> Resource = new(
        (world, factory) => Country.Read(world, factory)?.StrategicResources
            .FirstOrDefault(resource => resource.Key == factory.ResourceKey));

    /// <summary>What it earns, or would earn if it stood.</summary>
    public static readonly Figure Income = new(
        (world, factory) => world.Earnings.OfFactory(factory),
        Money.PerSecond,
        News.Production | News.Incomes);

    /// <summary>10$ every 6.0 s</summary>
    public static readonly Fact<IGameProductionBuildingData, string?> EachCycle = new(
        (world, factory) => TellCycle(world, Terms.EachCycle, OfCycle(world, factory), factory.CycleTime),
        News.Production | News.Incomes);

    /// <summary>How much of its resource it brings per minute, or would bring.</summary>
    public static readonly Figure ResourceIncome = new(
        (world, factory) => world.Stores.GetResourceProductionCooldown(factory.ResourceKey) is > 0 and var seconds
            ? 60.0 * world.Stores.GetTotalResourceIncomePerTick(factory.ResourceKey, factory.CountryOwnerKey) / seconds
            : 0,
        perMinute => perMinute > 0 ? Figures.Signed(perMinute, decimals: 1) : "",
        News.Production | News.Resources);

    /// <summary>How far the running cycle has come.</summary>
    public static readonly Figure Cycle = new(
        (_, factory) => factory.IsBuilded ? Math.Floor(factory.CycleProgress * StepsOfCycle) / StepsOfCycle : null,
        Figures.Percent,
        News.Money);

    public static readonly FactoryTrack Capacity = new(
        Terms.Capacity,
        factory => factory.CapacityIncomeUpgrade,
        (limits, factory) => limits.GetCapacityUpgradeLimit(factory.CountryOwnerKey, factory.Key));
    public static readonly FactoryTrack Speed = new(
        Terms.Speed,
        factory => factory.SpeedIncomeUpgrade,
        (limits, factory) => limits.GetSpeedUpgradeLimit(factory.CountryOwnerKey, factory.Key));

    /// <summary>Both ways to a better factory.</summary>
    public static readonly IReadOnlyList<FactoryTrack> Tracks = [Capacity, Speed];

    public static readonly Fact<IGameProductionBuildingData, bool> HasAllLevels = new(
        (world, factory) => factory.IsBuilded && Tracks.All(track => track.Level.Read(world, factory) >= track.Most.Read(world, factory)),
        News.Production);

    /// <returns>Factories bring 62.3$ a batch, every 5.6 s on average. Null without factories.</returns>
    public static string? TellCycles(WorldSources world, IReadOnlyList<IGameCountryData> countries)
    {
        var lengths = countries.Select(country => world.Productions.GetCountryProductionsAvarageIncomeCapacityTime(country.Key))
            .Where(seconds => seconds > 0)
            .ToList();
        var factories = countries.SelectMany(country => country.Productions?.Buildings ?? []).Where(factory => factory.IsBuilded);
        return lengths.Count == 0
            ? null
            : TellCycle(world, Terms.Cycles, factories.Sum(factory => OfCycle(world, factory)), lengths.Average());
    }

    private static double OfCycle(WorldSources world, IGameProductionBuildingData factory) =>
        (Income.Read(world, factory) ?? 0) * factory.CycleTime;

    private static string TellCycle(WorldSources world, string term, double money, float seconds) => world.Say(
        term, Money.Write(Math.Round(money, 1)), seconds.ToString("0.0", CultureInfo.InvariantCulture) + " s");
}

/// <summary>One of the upgrades of a factory, and what can be known about it.</summary>
public sealed class FactoryTrack
{
    private readonly Func<IGameProductionBuildingData, IGameUpgradeData> _track;

    /// <param name="term">What it is called.</param>
    /// <param name="limit">How far it may be raised in the country of the factory.</param>
    public FactoryTrack(
        string term,
        Func<IGameProductionBuildingData, IGameUpgradeData> track,
        Func<IUpgradeLimitsDataManager, IGameProductionBuildingData, int> limit)
    {
        (Term, _track) = (term, track);
        Description = UpgradeFacts.Description.Of(new Fact<IGameProductionBuildingData, IGameUpgradeData?>((_, factory) => track(factory)));
        Level = new((_, factory) => track(factory).CurrentUpgradeLevel, Figures.Whole, News.Production, name: nameof(Level));
        Most = new(
            (world, factory) => Math.Min(
                track(factory).UpgradesLevels.Max(level => level.Level), limit(world.Get<IUpgradeLimitsDataManager>(), factory)),
            Figures.Whole,
            News.Production,
            name: nameof(Most));
        Gain = new(
            (world, factory) => Level.Read(world, factory) < Most.Read(world, factory)
                ? world.Earnings.GetGain(factory.CountryOwnerKey, factory.GetGainOfNextLevel(track(factory)))
                : null,
            Money.PerSecond,
            News.Production | News.Incomes,
            name: nameof(Gain));
    }

    public string Term { get; }

    public Fact<IGameProductionBuildingData, string?> Description { get; }

    public Figure Level { get; }

    public Figure Most { get; }

    /// <summary>What the next level adds to the income. Null at the last level.</summary>
    public Figure Gain { get; }

    /// <summary>The next level, for sale.</summary>
    public CountryProductionUpgradeShopItemData ItemFor(IGameProductionBuildingData factory) =>
        new CountryProductionUpgradeShopItemData(factory.CountryOwnerKey, factory.Key, _track(factory).Key);
}

/// <summary>What a country earns, and by which factories.</summary>
public static partial class CountryFacts
{
    /// <summary>Money per second. Smaller amounts are rounding errors of large sums.</summary>
    private const double LeastIncome = 0.05;

    public static readonly Figure<IGameCountryData> Income = new((world, country) => world.Earnings.Of(country.Key), Money.Write, Earnings);

    /// <summary>The income of an own country. For others it is null: there, <see cref="WouldBring"/> counts.</summary>
    public static readonly Figure<IGameCountryData> OwnIncome = new(
        (world, country) => IsMine.Read(world, country) ? Income.Read(world, country) : null, Money.Write, Earnings);

    /// <summary>What the player would earn more if he took the country.</summary>
    public static readonly Figure<IGameCountryData> WouldBring = new(
        (world, country) => IsMine.Read(world, country) ? null : world.Earnings.OfConquest(country.Key), Money.Write, Earnings);

    /// <summary>per second, 26.4$ with factories</summary>
    public static readonly Fact<IGameCountryData, string?> WouldBringAbout = new(
        (world, country) => IsMine.Read(world, country) ? null : world.Say(Terms.WithFactories, TellWithFactories(world, country.Key)),
        Earnings);

    public static readonly Fact<IGameCountryData, Colour?> IncomeColour = new(
        (world, country) => Income.Read(world, country) < 0 ? Theme.Bad : Theme.Good, Income.OldAfter);

    /// <summary>The parts of an own country's income, and the cycles of its factories. Null for others.</summary>
    public static readonly Fact<IGameCountryData, string?> IncomeParts = new(
        (world, country) =>
        {
            if (!IsMine.Read(world, country))
                return null;

            var parts = world.Earnings.PartsOf(country.Key);
            (string Term, double Income)[] lines =
            [
                (Terms.Factories, parts.Factories),
                (Terms.IncomeOfPeople, parts.People),
                (Terms.IncomeOfLoans, parts.Loans),
                (Terms.IncomeOfOvertime, parts.Overtime),
                (Terms.IncomeOfOthers, parts.Others),
            ];
            var known = lines.Where(line => Math.Abs(line.Income) >= LeastIncome).ToList();
            var told = known.Count < 2 ? [] : known.Append((Terms.IncomeTogether, world.Earnings.Of(country.Key)))
                .Select(line => $"{world.Say(line.Item1)}  {Money.PerSecond(line.Item2)}");
            return string.Join('\n', [.. told, .. FactoryFacts.TellCycles(world, [country]) is { } cycles ? [cycles] : (string[])[]]);
        },
        Earnings);

    /// <summary>What foreign countries would bring together, once the player has built all of their factories.</summary>
    private static string TellWithFactories(WorldSources world, params IEnumerable<string> countries) => Money.WriteRoughly(
        countries.Sum(country => world.Earnings.OfConquest(country) + world.Earnings.OfFactoriesAfterConquest(country)));

    /// <summary>+7.7 / s from taxes: explains the income of a country without factories.</summary>
    private static (double Income, string? Sources) TellIncome(WorldSources world, IGameCountryData country) =>
        (
            world.Earnings.Of(country.Key),
            world.Earnings.PartsOf(country.Key) is { Factories: < LeastIncome, People: >= LeastIncome } parts
                && Math.Abs(parts.Loans) + Math.Abs(parts.Overtime) + Math.Abs(parts.Others) < LeastIncome
                ? world.Say(Terms.FromTaxes)
                : null);

    public static readonly Figure<IGameCountryData> Factories = Production(
        (all, key) => all.GetCountCountryProductionsBuildedBuildings(key), Figures.Whole);
    public static readonly Figure<IGameCountryData> RoomForFactories = Production(
        (all, key) => all.GetTotalCountCountryProductionsBuildings(key), Figures.Whole);

    /// <summary>2/4</summary>
    public static readonly Fact<IGameCountryData, string?> FactoriesOfAll = Factories.OutOf(RoomForFactories);

    /// <summary>2/4 factories work</summary>
    public static readonly Fact<IGameCountryData, string?> FactoriesWork = new(
        (world, country) => FactoriesOfAll.Read(world, country) is { } count ? world.Say(Terms.FactoriesWork, count) : null,
        News.Production);

    public static readonly Figure<IGameCountryData> FactoriesIncome = new(
        (world, country) => world.Earnings.OfFactories(country.Key),
        Money.PerSecond,
        News.Production | News.Incomes);

    public static readonly Fact<IGameCountryData, IReadOnlyList<IGameProductionBuildingData>?> AllFactories = new(
        (_, country) => country.Productions?.Buildings, News.Production);

    private static Figure<IGameCountryData> Production(
        Func<IWorldProductionsManager, string, double> number, Func<double, string> write, [CallerMemberName] string name = "") =>
        new((world, country) => number(world.Productions, country.Key), write, News.Production, name: name);
}
