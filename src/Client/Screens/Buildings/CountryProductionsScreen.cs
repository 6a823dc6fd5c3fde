using Client.Shell;
using Client.Widgets;
using Engine.Widgets;
using Game.World.Countries;

namespace Client.Screens.Buildings;

/// <summary>What a country of the player makes, and all that he can build there.</summary>
[FillsTab(CountryTab.Production)]
public sealed class CountryProductionsScreen : BaseCountryScreen, IInputCanClosedUI
{
    private CountryShopCounter _counter = null!;
    private ProductionBuildingsShop _factories = null!;
    private PublicBuildingsShop _publicBuildings = null!;

    public void Construct(CountryShopCounter counter) => _counter = counter;

    public override void Init(IGameCountryData country, CountryTab tab)
    {
        base.Init(country, tab);
        _factories.Show(country);
        _publicBuildings.Show(country);
    }

    protected override Widget ComposeTab()
    {
        _factories = new ProductionBuildingsShop(_counter);
        _publicBuildings = new PublicBuildingsShop(_counter) { Width = 430 };
        return new Row { Gap = 24, Across = Alignment.Fill, Children = [new ScrollArea { Grow = 1, Content = _factories }, _publicBuildings] };
    }
}
