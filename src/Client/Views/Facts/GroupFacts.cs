using System.Runtime.CompilerServices;
using Client.Views.Economy;
using Engine.Widgets;
using Game.World.Countries;
using Figure = Client.Views.Facts.Figure<Client.Views.Facts.CountryGroup>;
using TextFact = Client.Views.Facts.Fact<Client.Views.Facts.CountryGroup, string?>;

namespace Client.Views.Facts;

/// <summary>Countries that are counted together: those of a continent, or those whose armies fight side by side.</summary>
/// <param name="Name">The name of a continent, or of another text.</param>
public sealed record CountryGroup(string Name, IReadOnlyList<IGameCountryData> Countries);

/// <summary>What can be known about several countries at once.</summary>
public static class GroupFacts
{
    public static readonly TextFact Name = new((world, group) => world.Say(group.Name));
    public static readonly Figure Count = new((_, group) => group.Countries.Count, Figures.Whole);

    /// <summary>How many of them are explored, his home included.</summary>
    public static readonly Figure Explored = new(
        (world, group) => group.Countries.Count(country => country.Key == world.Me.BaseCountryKey
            || world.Me.IsCountryExplored(country.Key)),
        Figures.Whole,
        News.Explored);

    /// <summary>12/40</summary>
    public static readonly TextFact ExploredOfAll = Explored.OutOf(Count);

    public static readonly Figure Income = Sum(CountryFacts.Income, Money.PerSecond);
    public static readonly TextFact Cycles = new((world, group) => FactoryFacts.TellCycles(world, group.Countries));
    public static readonly TextFact FactoriesOfAll = Sum(CountryFacts.Factories).OutOf(Sum(CountryFacts.RoomForFactories));

    private static readonly Figure FactoriesIncome = Sum(CountryFacts.FactoriesIncome);

    /// <summary>2/4 factories work · +126.4 / s</summary>
    public static readonly TextFact FactoriesWork = FactoriesAnd(FactoriesIncome);

    /// <summary>The same with all that the countries earn, as it stands beside each of them.</summary>
    public static readonly TextFact FactoriesAndIncome = FactoriesAnd(Income);

    public static readonly Figure ArmyPower = Sum(CountryFacts.UnitsPower);

    /// <summary>For a row for each country.</summary>
    public static readonly Fact<CountryGroup, IReadOnlyList<IGameCountryData>?> Countries = new((_, group) => group.Countries);

    private static TextFact FactoriesAnd(Figure income, [CallerMemberName] string name = "") => new(
        (world, group) => FactoriesOfAll.Read(world, group) is { } count
            ? world.Say(Terms.FactoriesWork, count) + Text.Dot + Money.PerSecondInColour(income.Read(world, group) ?? 0)
            : null,
        News.Production | News.Incomes,
        name);

    private static Figure Sum(
        Figure<IGameCountryData> figure, Func<double, string>? write = null, [CallerMemberName] string name = "") => new((world, group) =>
    {
        double? sum = group.Countries.Count == 0 ? 0 : null;
        foreach (var country in group.Countries)
            if (figure.Read(world, country) is { } number)
                sum = (sum ?? 0) + number;

        return sum;
    }, write ?? figure.Write, figure.OldAfter, name: name);
}
