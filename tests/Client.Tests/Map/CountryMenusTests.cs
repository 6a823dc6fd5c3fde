using Client.Map.Input;
using Client.Map.Marks;
using Client.Map.Units;
using Client.Shell;
using Engine.Input;
using Game.Exploration;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Worlds;

namespace Client.Tests.Map;

public sealed class CountryMenusTests : IDisposable
{
    private const string Home = PaperGame.Home;

    private readonly IWorldMapCountryMouseInputHandler _clicks = StandIn.For<IWorldMapCountryMouseInputHandler>();
    private readonly IWorldMapCountriesCapitalsView _capitals = StandIn.For<IWorldMapCountriesCapitalsView>();
    private readonly IWorldUnitsAttackManager _units = StandIn.For<IWorldUnitsAttackManager>();
    private readonly IWarZoneManager _warZone = StandIn.For<IWarZoneManager>();
    private readonly IWorldExploringCountriesManager _explorations = StandIn.For<IWorldExploringCountriesManager>();
    private readonly List<string> _opened = [];
    private readonly List<string> _refused = [];
    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly CountryMenus _menus = new();

    public CountryMenusTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        var screens = StandIn.For<IGameplayScreensManager>();
        foreach (var operation in typeof(IGameplayScreensManager).GetMethods().Where(operation => operation.Name.StartsWith("Show")))
        {
            StandIn.Answer(screens, operation.Name, asked =>
            {
                _opened.Add(string.Join(
                    ' ', asked.Select(argument => (argument as IGameCountryData)?.Key ?? argument!.ToString()).Prepend(operation.Name)));
                return null;
            });
        }

        var mouse = StandIn.For<IWorldMouseManager>();
        StandIn.Answer(mouse, nameof(mouse.GetWorldMapCountryMouseInputHandler), _ => _clicks);
        StandIn.Answer(_warZone, nameof(_warZone.CanInteractWith), _ => true);
        var validator = new CountryMapInteractionValidator();
        _menus.Construct(
            World.Map,
            mouse,
            _capitals,
            screens,
            _world.Get<IWorldCountriesManager>(),
            _world.Get<IWorldPlayersManager>(),
            _explorations,
            _warZone,
            _units,
            validator);
        _menus.Initialize();
        _menus.OnRefused += (country, reason) => _refused.Add($"{country.Key} {reason}");
    }

    public void Dispose()
    {
        _menus.Dispose();
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_click_shows_what_the_country_is_to_the_player()
    {
        var countries = _world.Get<IWorldCountriesManager>();
        var me = _world.Get<IWorldPlayersManager>().GetMyPlayerData().Key;
        countries.ExploreCountry(me, "italy_country");
        countries.ExploreCountry(me, "portugal_country");
        countries.ColonizeCountry(me, "portugal_country");

        foreach (var country in new[] { Home, "portugal_country", "italy_country", "france_country" })
            Click(country);

        Click("france_country", isDouble: true);
        countries.ColonizeCountry("france_country_ai_player", Home);
        Click(Home);

        Assert.Equal(
            [
                $"ShowCountryVisitPanel {Home} MyCountry",
                "ShowCountryVisitPanel portugal_country MyCountry",
                "ShowCountryVisitPanel italy_country Explored",
                "ShowCountryVisitPanel france_country Unexplored",
                "ShowCountry france_country",
                $"ShowCountry {Home}",
            ],
            _opened);
    }

    [Fact]
    public void Nothing_opens_where_something_else_is_going_on_and_the_player_hears_why()
    {
        StandIn.Answer(_units, "get_" + nameof(_units.IsWorldUnitStartAttack), _ => true);
        Click(Home);
        Click(Home, isDouble: true);

        StandIn.Answer(_units, "get_" + nameof(_units.IsWorldUnitStartAttack), _ => false);
        Click(Home, button: PointerButton.Right);
        Click(Home, isDouble: true, PointerButton.Middle);
        StandIn.Answer(_warZone, nameof(_warZone.CanInteractWith), country => ((IGameCountryData)country[0]!).Key != "italy_country");
        StandIn.Answer(
            _explorations, nameof(_explorations.IsPlayerExploringCountryInProcessing), country => country[0] is "france_country");
        Click("italy_country");
        Click("italy_country", isDouble: true);
        Click("france_country", isDouble: true);

        Assert.Equal(
            [
                "italy_country COUNTRY_CARD/battle_there",
                "italy_country COUNTRY_CARD/battle_there",
                "france_country COUNTRY_CARD/explorers_there",
            ],
            _refused);
        Assert.Empty(_opened);
    }

    [Theory]
    [InlineData(CircleScreen.None, "france_country", false, null)]
    [InlineData(CircleScreen.Influence, "france_country", false, "ShowCountryInfluenceScreen france_country Religion")]
    [InlineData(CircleScreen.Production, "france_country", false, "ShowCountryBuildingsScreen france_country Production")]
    [InlineData(CircleScreen.Trading, Home, true, $"ShowCountryBuildingsScreen {Home} Transportation")]
    [InlineData(CircleScreen.ColonizeOrArmy, Home, true, $"ShowCountryUpgradeArmyScreen {Home}")]
    [InlineData(CircleScreen.ColonizeOrArmy, "france_country", false, $"ShowCountryPreWarScreen {Home} france_country")]
    public void The_menu_around_a_capital_leads_to_its_screens(CircleScreen choice, string country, bool isMine, string? opened)
    {
        var owner = isMine ? _world.Get<IWorldPlayersManager>().GetMyPlayerData().Key : "france_country_ai_player";
        StandIn.Raise(_capitals, nameof(_capitals.OnCapitalOptionSelected), new CircleMenuClickData(choice, country, owner));

        Assert.Equal(opened, _opened.SingleOrDefault());
    }

    private void Click(string country, bool isDouble = false, PointerButton button = PointerButton.Left) =>
        StandIn.Raise(
            _clicks,
            isDouble ? nameof(_clicks.OnCountryDoubleClick) : nameof(_clicks.OnCountryClick),
            World.Map.FindByKey(country)!.Index,
            0,
            (int)button);
}
