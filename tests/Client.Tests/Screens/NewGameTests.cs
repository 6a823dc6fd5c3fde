using Client.Hud;
using Client.Screens.MainMenu;
using Client.Screens.NewGame;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.NewGame;
using Game.NewGame.CustomGames;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Tests.Screens;

public sealed class NewGameTests : IDisposable
{
    private readonly Player _player = new();

    public NewGameTests()
    {
        _player.StartGame();
        _player.Until(() => _player.Texts().Contains("New game"));
        _player.Click("New game");
        _player.Wait(0.3);
    }

    private SelectCountriesListView Countries => _player.Find<SelectCountriesListView>()!;

    private SelectColorsListView Colours => _player.Find<SelectColorsListView>()!;

    private PreStartGameWorldSettingsData Chosen =>
        _player.Program.Services.Get<IPreStartGameWorldSettingsManager>().GetCurrentPreStartGameWorldSettingsData()!;

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_world_begins_with_the_leader_and_the_colour_that_were_chosen()
    {
        Find("Portugal");
        _player.Click("Continue");
        _player.Wait(0.3);
        var leader = LeaderNames()[1];
        _player.Click(leader);
        _player.Click((Widget)Colours.Children[4]);
        var colour = Chosen.MainPlayerColor!.Hex;
        Assert.Equal(Colour.Parse(colour), _player.Find<CountryMap>()!.Colour);

        // Going back keeps both.
        _player.Click("Back");
        _player.Wait(0.3);
        Assert.Equal("Portugal", _player.Find<ChooseCountryScreen>()!.NameText.Text);
        _player.Click("Continue");
        _player.Wait(0.3);
        Assert.Equal(4, Colours.SelectedIndex);
        Assert.Equal(DifficultyKeys.Normal, Chosen.WorldDifficulty!.Key);
        _player.Click("Hard");

        // The second click comes too late to begin a second world.
        _player.Click("Begin");
        _player.Click();
        _player.Until(() => _player.Find<TimePanel>() != null);
        var player = _player.Program.Scenes.Active!.Container.Get<IWorldPlayersManager>().GetMyPlayerData();
        Assert.Equal(("portugal_country", "portugal_leader_1_leader"), (player.BaseCountryKey, player.Leader!.Key));
        Assert.Equal(colour, player.Color!.Hex);
        Assert.Equal(
            DifficultyKeys.Hard,
            _player.Program.Scenes.Active!.Container.Get<IWorldDifficultiesManager>().GetCurrentWorldDifficulty()!.DifficultyKey);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_double_click_or_second_enter_does_not_skip_the_choice_of_a_leader(bool isClick)
    {
        _player.Wait(0.5);
        _player.MoveTo(_player.WithText("Continue"));
        for (var i = 0; i < 2; i++)
        {
            if (isClick)
                _player.Click();
            else
                PressEnter();

            _player.Wait(0.1);
        }

        Assert.True(_player.Find<ChooseLeaderScreen>() is { IsOpen: true, ContinueButton.IsInteractable: true });

        void PressEnter()
        {
            _player.Frame(listen: () => _player.Stage.Keyboard.Press(Key.Enter));
            _player.Stage.Keyboard.Release(Key.Enter);
        }
    }

    [Fact]
    public void The_skill_of_a_leader_is_named_where_he_is_chosen_and_no_card_is_full_to_the_edge()
    {
        _player.Click("Continue");
        _player.Wait(0.3);
        var list = _player.Find<SelectLeadersListView>()!;
        var leaders = _player.Program.Services.Get<ILeadersDataManager>();
        foreach (var country in _player.Program.Services.Get<ICountriesDataManager>().GetAllCountriesSettingsData())
        {
            var offered = leaders.GetLeadersOf(country);
            list.Init(offered, offered[0]);
            _player.Frame();
            Assert.All(list.Children.OfType<Button>(), card =>
            {
                var texts = card.AllBelow<Label>().ToList();
                Assert.DoesNotContain(texts, text => text.IsCut);
                Assert.InRange(((Widget)texts[0].Parent!).Size.Y, 50, card.Size.Y - 24);
            });
        }

        list.Init(leaders.GetLeadersOf(Chosen.MainPlayerCountry!), leaders.GetLeaderInfo("argentina_leader_1_leader")!);
        _player.Wait(0.1);
        Assert.Contains("Quartermaster", _player.Texts());
    }

    [Fact]
    public void Another_country_has_another_leader_but_the_same_colour()
    {
        Find("Portugal");
        _player.Click("Continue");
        _player.Wait(0.3);
        _player.Click(LeaderNames()[2]);
        _player.Click((Widget)Colours.Children[7]);
        _player.Press(Key.Escape);
        _player.Wait(0.3);

        Find("Spain");
        _player.Click("Continue");
        _player.Wait(0.3);

        Assert.Equal("spain_leader_0_leader", Chosen.MainPlayerLeader!.Key);
        Assert.Equal(7, Colours.SelectedIndex);
    }

    [Fact]
    public void Stars_lead_to_good_beginnings_and_a_typed_name_to_any_country()
    {
        var (all, first) = (Countries.List.Count, _player.Find<ChooseCountryScreen>()!.NameText.Text);
        _player.Click(Countries.StarredToggle);
        Assert.InRange(Countries.List.Count, 5, all / 3);

        _player.Click(Countries.Search);
        _player.Type("TUVA");
        Assert.Equal(0, Countries.List.Count);
        Assert.Equal(first, _player.Find<ChooseCountryScreen>()!.NameText.Text);
        Countries.Search.Text = "VATI";
        Assert.Equal(1, Countries.List.Count);
        Assert.Equal("Vatican City", _player.Find<ChooseCountryScreen>()!.NameText.Text);
        Countries.Search.Text = "holland";
        Assert.Equal("Netherlands", _player.Find<ChooseCountryScreen>()!.NameText.Text);
        Countries.Search.Text = "p";
        Assert.StartsWith("P", _player.Find<ChooseCountryScreen>()!.NameText.Text);
        Countries.Search.Text = "";
        Assert.Equal(all, Countries.List.Count);
        Assert.False(Countries.StarredToggle.IsOn);
        Assert.Equal(first, _player.Find<ChooseCountryScreen>()!.NameText.Text);
    }

    [Fact]
    public void A_letter_leads_to_the_first_country_with_it_and_follows_the_list()
    {
        _player.Click("P");
        _player.Frame();
        Assert.Contains("Pakistan", _player.Texts());

        _player.Click("X");
        _player.Frame();
        Assert.Equal('X', Countries.Letters.Selected);
        Assert.Contains("Pakistan", _player.Texts());

        Countries.List.Scrolled = default;
        Assert.Equal('A', Countries.Letters.Selected);
    }

    [Fact]
    public void The_random_choice_runs_through_the_countries_and_takes_no_clicks_meanwhile()
    {
        var seen = new List<string>();
        Countries.OnSelectedCountry += country => seen.Add(country.Key);

        _player.Click("Surprise me");
        _player.Wait(2);
        _player.Press(Key.Enter);
        Assert.False(_player.Find<ChooseCountryScreen>()!.ContinueButton.IsInteractable);
        _player.Wait(2.2);

        Assert.True(seen.Count > 10, $"{seen.Count}");
        Assert.All(seen.Zip(seen.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.Equal(seen[^1], Chosen.MainPlayerCountry!.Key);
        Assert.True(_player.Find<ChooseCountryScreen>()!.ContinueButton.IsInteractable);

        // A game that was left in the middle comes back unchanged.
        _player.Click("Surprise me");
        _player.Wait(1);
        _player.Press(Key.Escape);
        _player.Wait(0.3);
        _player.Click("New game");
        _player.Wait(0.3);
        _player.Click("Continue");
        _player.Wait(0.3);
        Assert.Contains("Your leader", _player.Texts());
    }

    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "0")]
    public void Chance_needs_no_time_where_there_is_nothing_to_choose(int count, string chosen)
    {
        var seen = new List<int>();

        Assert.True(Countries.RandomEffect.StartSelectRandom(count, current: 0, seen.Add).IsCompletedSuccessfully);

        Assert.Equal(chosen, string.Join(' ', seen));
    }

    [Fact]
    public void A_new_game_is_no_custom_game_though_the_last_one_was()
    {
        var custom = _player.Program.Services.Get<ICustomDataService>();
        _player.Press(Key.Escape);
        _player.Until(() => _player.Find<MainMenuScreen>() is { IsOpen: true });
        custom.SetCustomMode(true);

        _player.Click("New game");

        Assert.False(custom.IsCustomMode());
    }

    private void Find(string country)
    {
        Countries.Search.Text = country;
        _player.Frame();
        _player.Click(_player.FindAll<CountryRow>().First());
        _player.Frame();
    }

    private List<string> LeaderNames() =>
        [.. _player.Find<SelectLeadersListView>()!.Children.Select(leader => leader.AllBelow<Label>().First().Text)];
}
