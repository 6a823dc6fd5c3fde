using Client.Shell;
using Engine.Widgets;
using Game.World.Countries;

namespace Client.Screens.Buildings;

/// <summary>What a country of the player makes, and all that he can build there.</summary>
[FillsTab(CountryTab.Production)]
public sealed class CountryProductionsScreen : BaseCountryScreen, IInputCanClosedUI
{
    private readonly ProductionBuildingsShop _factories = new();
    private readonly PublicBuildingsShop _publicBuildings = new() { Width = 430 };

    public override void Init(IGameCountryData country, CountryTab tab)
    {
        base.Init(country, tab);
        _factories.Show(country);
        _publicBuildings.Show(country);
    }

    protected override Widget ComposeTab() => new Row
    {
        Gap = 24,
        Across = Alignment.Fill,
        Children = [new ScrollArea { Grow = 1, Content = _factories }, _publicBuildings],
    };
}
