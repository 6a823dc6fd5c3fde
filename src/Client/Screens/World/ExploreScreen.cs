using Client.Shell;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Exploration;
using Game.World.Countries;

namespace Client.Screens.World;

/// <summary>The world as far as the player knows it, and the way to know more of it.</summary>
public sealed class ExploreScreen : GameScreen, IInputCanClosedUI
{
    private readonly PlayerView _me = new();
    private WorldSources _world = null!;
    private IWorldExploringCountriesManager _explorations = null!;
    private IGameplayScreensManager _screens = null!;

    public ExploreScreen() => Table = new ExploredCountriesChartTableView(columns: 3, Explore, Visit);

    public ExploredCountriesChartTableView Table { get; }

    public void Construct(WorldSources world, IWorldExploringCountriesManager explorations, IGameplayScreensManager screens) =>
        (_world, _explorations, _screens) = (world, explorations, screens);

    public void Init() => Table.Init(_world);

    public override void Open()
    {
        base.Open();
        Table.ShowHome();
    }

    protected override Widget Compose()
    {
        var sheet = new Sheet { Title = Terms.Explorations, Icon = new Picture("icons/compass"), Body = Table };
        _me.Show(PlayerFacts.KnowledgeOfWorld, sheet.AboutText);
        sheet.Add(_me);
        return sheet;
    }

    private void Explore(IGameCountryData country) => _explorations.StartPlayerExploringCountry(country.Key);

    private void Visit(IGameCountryData country)
    {
        Close();
        _screens.ShowCountryMenuScreen(country);
    }
}
