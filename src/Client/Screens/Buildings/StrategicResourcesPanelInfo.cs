using System.Numerics;
using Client.Screens.Country;
using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.World.Records;

namespace Client.Screens.Buildings;

/// <summary>
/// Where each resource of the player comes from: all of his countries that have it, with the units that each makes in a round. Where the
/// factory isn't built yet, the country is pale.
/// </summary>
public sealed class StrategicResourcesPanelInfo : Column
{
    /// <summary>Units of the screen. All twelve resources are seen at once.</summary>
    private const float MostHeight = 370;
    private const float HeadHeight = 62;
    private const float Spacing = 12;
    private const float RowHeight = 44;

    /// <summary>Room for the bar that scrolls the countries.</summary>
    private static readonly Edges BesideBar = new(0, 0, 10, 0);

    private static readonly Fact<IGameStrategicResourceData, IReadOnlyList<IGameProductionBuildingData>?> Makers = new(
        (world, resource) =>
        [
            .. PlayerFacts.AllCountries.Read(world, world.Me)!.Countries
                .SelectMany(country => CountryFacts.AllFactories.Read(world, country) ?? [])
                .Where(factory => factory.ResourceKey == resource.Key),
        ],
        News.Owners | News.Production);

    /// <summary>All cards are as high as the longest list needs.</summary>
    private static readonly Figure<PlayerData> MostMakers = new(
        (world, me) => CountryFacts.WholeStock.Of(PlayerFacts.Home).Read(world, me)?.Max(resource => Makers.Read(world, resource)!.Count),
        Figures.Whole,
        Makers.OldAfter);

    private static readonly Figure<IGameProductionBuildingData> Units = new(
        (world, factory) => world.Stores.GetTotalResourceIncomePerTick(factory.ResourceKey, factory.CountryOwnerKey),
        units => $"x{units}",
        News.Production | News.Resources);

    private static readonly Figure<IGameStrategicResourceData> AllUnits = new(
        (world, resource) => Makers.Read(world, resource)!.Sum(factory => Units.Read(world, factory)),
        Units.Write,
        Makers.OldAfter | Units.OldAfter);

    private static readonly Fact<IGameProductionBuildingData, Colour?> Paleness = new(
        (_, factory) => factory.IsBuilded ? Theme.Bright : Theme.Faint, News.Production);

    private static readonly Fact<IGameProductionBuildingData, string?> WhyPale = new(
        (world, factory) => factory.IsBuilded ? null : world.Say(Terms.NotBuiltYet), News.Production);

    private static readonly Fact<IGameStrategicResourceData, Colour?> PalenessOfAll = new(
        (world, resource) => world.Stores.GetResourceIncomePerTick(resource.Key) > 0 ? Theme.Gold : Theme.Faint, AllUnits.OldAfter);

    private readonly PlayerView _me = new();

    public StrategicResourcesPanelInfo()
    {
        var cards = new Grid { Columns = 6, Gap = new Vector2(Spacing, Spacing) };
        _me.Follow(
            MostMakers, most => cards.Cell = new Vector2(0, Math.Min(HeadHeight + (float)(most ?? 0) * RowHeight, MostHeight)));
        Gap = Theme.BigGap;
        Children = [_me.ShowEach(CountryFacts.WholeStock.Of(PlayerFacts.Home), cards, ComposeResource), CountryScenery.OfHome()];
        Add(_me);
    }

    private static Box ComposeResource(FactsView<IGameStrategicResourceData> resource)
    {
        var makers = resource.ShowEach(Makers, ComposeMaker);
        (makers.Grow, makers.RowHeight) = (1, RowHeight);
        return new Box
        {
            Style = BoxStyles.Row,
            Padding = new Edges(14, 10, 10, 10),
            Children =
            [
                new Column
                {
                    Gap = 6,
                    Children =
                    [
                        resource.Explain(ResourceFacts.Store, new Row
                        {
                            Gap = 10,
                            Padding = BesideBar,
                            Children =
                            [
                                resource.Show(ResourceFacts.Icon, new Image { Width = 26, Height = 26 }),
                                resource.Show(ResourceFacts.Name, new Label { Style = Text.Strong, Grow = 1 }),
                                resource.Tint(PalenessOfAll, resource.Show(AllUnits, new Label { Style = Text.Strong })),
                            ],
                        }),
                        new Divider(),
                        makers,
                    ],
                },
            ],
        };
    }

    private static Row ComposeMaker(FactsView<IGameProductionBuildingData> factory) => factory.Explain(WhyPale, new Row
    {
        Gap = 10,
        Padding = BesideBar,
        Children =
        [
            factory.Show(CountryFacts.Flag.Of(FactoryFacts.Country), new Flag { Width = 28, Height = 21 }),
            factory.Tint(
                Paleness,
                factory.Show(CountryFacts.Name.Of(FactoryFacts.Country), new Label
                {
                    Style = Text.Small with { LineHeight = 1.05f },
                    Lines = 2,
                    Grow = 1,
                })),
            factory.Tint(Paleness, factory.Show(Units, new Label { Style = Text.Strong })),
        ],
    });
}
