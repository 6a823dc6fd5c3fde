using System.Numerics;
using Client.Map;
using Client.Shell;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Time;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Screens;

public sealed class CountrySheetTests
{
    [Fact]
    public void The_sheet_of_a_country_names_it_and_closes_when_it_changes_hands()
    {
        using var player = new Player();
        player.StartWorld("france");
        var services = player.Program.Scenes.Active!.Container;
        var countries = services.Get<IWorldCountriesManager>();
        var screens = services.Get<GameplayScreensManager>();
        screens.Show<Barracks>(screen => screen.Init(countries.GetMyCountryGameData()!));
        player.Wait(0.3);
        Assert.Contains(player.Texts(), text => text.StartsWith("Your home country · +", StringComparison.Ordinal));

        screens.Show<Barracks>(screen => screen.Init(countries.GetCountryGameData("spain_country")!));
        player.Wait(0.3);
        Assert.Contains(player.Texts(), text => text.StartsWith("Independent · 49 M people · would bring you ", StringComparison.Ordinal));

        countries.ColonizeCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData(), "italy_country");
        player.Wait(0.3);
        Assert.True(screens.IsScreenOpened<Barracks>());

        // Whoever reads a sheet that closes, reads why.
        var neighbour = countries.GetCountryOwner("portugal_country")!;
        Lose("Spain has just fallen to Portugal", () => countries.ColonizeCountry(neighbour, "spain_country"));
        Lose("Spain rules itself again.", () => countries.FreeCountry("spain_country", null));
        Lose(null, () => countries.ColonizeCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData(), "spain_country"));

        void Lose(string? line, Action change)
        {
            screens.Show<Barracks>(screen => screen.Init(countries.GetCountryGameData("spain_country")!));
            player.Wait(0.3);
            change();
            player.Wait(0.3);
            Assert.False(screens.IsScreenOpened<Barracks>());
            Assert.Equal(line is not null, player.Texts().Any(text => text == line));
        }
    }

    [Fact]
    public void A_sheet_says_that_the_world_waits_but_not_while_the_game_is_saved()
    {
        using var player = new Player();
        player.StartWorld("france");
        var services = player.Program.Scenes.Active!.Container;
        var (countries, time) = (services.Get<IWorldCountriesManager>(), services.Get<IGameTimeManager>());
        countries.ExploreCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData().Key, "bosnia_and_herzegovina_country");
        countries.ColonizeCountry(countries.GetCountryOwner("central_african_republic_country")!.Key, "bosnia_and_herzegovina_country");
        player.Wait(0.3);
        time.PauseGameTime(this);
        services.Get<GameplayScreensManager>().Show<Barracks>(
            screen => screen.Init(countries.GetCountryGameData("bosnia_and_herzegovina_country")!));
        player.Wait(0.3);
        var about = player.Stage.ReadScreen().Single(text => text.Text.StartsWith("Held by the Central", StringComparison.Ordinal));
        Assert.EndsWith(" · the world waits meanwhile", about.Text, StringComparison.Ordinal);
        Assert.False(about.IsCut);

        time.ResumeGameTime(this, isHardResume: false);
        player.Wait(0.1);
        Assert.False(IsWaiting());

        time.PauseGameTime(this);
        player.Wait(0.5);
        Assert.False(IsWaiting());
        player.Wait(1);
        Assert.True(IsWaiting());

        bool IsWaiting() => player.Texts().Any(text => text.EndsWith("the world waits meanwhile", StringComparison.Ordinal));
    }

    [Fact]
    public void What_the_people_at_home_are_good_at_is_told_there_and_in_the_table_of_the_players_countries()
    {
        using var player = new Player();
        player.StartWorld("albania");
        var services = player.Program.Scenes.Active!.Container;
        var (countries, screens) = (services.Get<IWorldCountriesManager>(), services.Get<IGameplayScreensManager>());
        countries.ColonizeCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData(), "japan_country");
        player.Wait(0.5);
        Assert.Equal((true, false), (Tells("albania_country", "Great Stories"), Tells("japan_country", "New Ideas")));

        screens.CloseAllScreens();
        screens.ShowCountryDashboardPanel();
        player.Wait(0.5);
        Assert.Contains("Great Stories", player.Texts());

        bool Tells(string country, string skill)
        {
            screens.ShowCountryTab(countries.GetCountryGameData(country)!, CountryTab.Overview);
            player.Wait(0.5);
            return player.Texts().Contains(skill);
        }
    }

    [Theory]
    [InlineData("Show on the map", "japan_country")]
    [InlineData("Owner: France", "france_country")]
    public void A_sheet_says_what_a_country_is_known_for_and_leads_to_it_and_to_its_owner(string button, string shown)
    {
        using var player = new Player();
        player.StartWorld("france");
        var services = player.Program.Scenes.Active!.Container;
        var countries = services.Get<IWorldCountriesManager>();
        countries.ColonizeCountry(services.Get<IWorldPlayersManager>().GetMyPlayerData(), "japan_country");
        player.Wait(0.5);
        services.Get<IGameplayScreensManager>().ShowCountryTab(countries.GetCountryGameData("japan_country")!, CountryTab.Overview);
        player.Wait(1);
        var labels =
            services.Get<ICountriesLabelsDataManager>()
                .GetLabelsData(services.Get<ICountriesDataManager>().GetCountrySettingsDataByKey("japan_country")!.Labels);
        Assert.Equal(4, labels.Count);
        Assert.Superset(labels.Select(label => label.Name).ToHashSet(), player.Texts().ToHashSet());

        player.Click(button);
        player.Wait(5);

        Assert.False(services.Get<IGameplayScreensManager>().IsOpenedCanClosedInputScreens());
        var map = services.Get<GameMap>();
        Assert.InRange(Vector2.Distance(map.Camera.Centre, map.World.FindByKey(shown)!.Center), 0, 10);
    }

    [Fact]
    public void The_keys_of_the_map_do_nothing_behind_a_question()
    {
        using var player = new Player();
        player.StartWorld();
        player.MoveTo(player.Stage.Size / 2);
        player.Wait(2);
        var services = player.Program.Scenes.Active!.Container;
        var camera = services.Get<GameMap>().Camera.Camera;
        services.Get<IPopUpsManager>().Ask(new Question(Terms.ErrorTitle, Terms.ErrorText, Terms.Back, Terms.Continue)).Forget();
        var before = camera.Position;

        player.Frame(listen: () => player.Stage.Keyboard.Press(Key.D));
        player.Wait(0.5);
        Assert.Equal(before, camera.Position);

        player.Click("Back");
        player.Wait(0.5);
        Assert.NotEqual(before, camera.Position);
    }

    [FillsTab(CountryTab.Army)]
    private sealed class Barracks : BaseCountryScreen, IInputCanClosedUI
    {
        protected override Widget ComposeTab() => new Label { Text = "Soldiers" };
    }
}
