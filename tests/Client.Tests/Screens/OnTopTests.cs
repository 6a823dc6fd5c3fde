using System.Numerics;
using Client.Shell;
using Client.Tests.Audio;
using Client.Widgets;
using Driver;
using Engine.Display;
using Engine.Input;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Texts;
using Foundation.Time;
using Game.Military.War;
using Game.Progress.Tutorial;
using Game.Session;
using Game.World.Players;
using Game.World.Records;
using Worlds;

namespace Client.Tests.Screens;

/// <summary>Which of screens, pop-ups and the map lies on top.</summary>
public sealed class OnTopTests : IDisposable
{
    private static readonly Question Leave = new(Terms.ErrorTitle, Terms.ErrorText, Terms.Back, Terms.Continue);

    private readonly Player _player = new();
    private readonly ITutorialService _tutorial = StandIn.For<ITutorialService>();
    private readonly GameTimeManager _time = new();
    private readonly MapVisibilityController _map = new();
    private readonly Button _behind = new() { Caption = "Behind", Anchors = Anchors.BottomLeft };
    private readonly HeardSounds _sounds = new();
    private readonly GameplayScreensManager _screens;
    private readonly GameplayPopUpsManager _popUps;
    private readonly GameKeyboardManager _keyboard;

    public OnTopTests()
    {
        var (services, players) = (_player.Program.Services, StandIn.For<IWorldPlayersManager>());
        StandIn.Answer(players, nameof(players.GetMyPlayerData), _ => new PlayerData());
        services.Add(_tutorial).As<ITutorialService>();
        services.Add(StandIn.For<IWorldWarManager>()).As<IWorldWarManager>();
        services.Add(players).As<IWorldPlayersManager>();
        services.Add(new TermTables(ContentFolder.File("texts"))).AsAll();
        services.Add(_time).AsAll();
        services.Add(_sounds).As<IWidgetSounds>();
        services.Add(_map).AsAll();
        StandIn.Answer(_tutorial, "get_" + nameof(_tutorial.ScreenRules), _ => new TutorialScreenRules());
        StandIn.Answer(_tutorial, "get_" + nameof(_tutorial.PopupRules), _ => new TutorialPopupRules());
        var canvases = BareShell.Compose(services);
        _player.Show([new Canvas { Children = [_behind] }, .. canvases]);
        _screens = services.Get<GameplayScreensManager>();
        _popUps = services.Get<GameplayPopUpsManager>();
        _keyboard = services.Get<GameKeyboardManager>();
    }

    [Fact]
    public void A_screen_is_heard_when_it_comes_and_goes_but_not_when_it_gives_way_to_another()
    {
        _screens.Show<First>();
        _player.Frame();
        Assert.Equal([WidgetSound.Open], _sounds.Heard);

        _screens.CloseScreen<First>();
        _screens.Show<Second>();
        _player.Frame();
        Assert.Equal([WidgetSound.Open], _sounds.Heard);

        _screens.CloseScreen<Second>();
        _player.Frame();
        Assert.Equal([WidgetSound.Open, WidgetSound.Close], _sounds.Heard);
    }

    [Fact]
    public void Escape_goes_to_the_selected_unit_then_to_the_question_on_top_then_to_the_sheets_and_last_to_small_cards()
    {
        var unit = new Unit();
        _player.Program.Scenes.Active!.Add(new Widget { Components = [unit] });
        _screens.Show<First>();
        _screens.Show<Second>();
        _popUps.Ask(Leave);
        _popUps.Show<Done>(container: _popUps.Cards);
        _keyboard.AddEscAction(unit.Deselect, removeAutomatically: true);

        var left = new List<string>();
        for (var press = 0; press < 5; press++)
        {
            _player.Press(Key.Escape);
            left.Add($"{unit.Deselected} {_screens.AllOpenedScreens.Count} {_popUps.AllOpenedPopUps.Count}");
        }

        Assert.Equal(["1 2 2", "1 2 1", "1 1 1", "1 0 1", "1 0 0"], left);
    }

    [Fact]
    public void A_unit_that_is_gone_takes_no_more_presses_of_escape()
    {
        var unit = new Unit();
        var owner = _player.Program.Scenes.Active!.Add(new Widget { Components = [unit] });
        _keyboard.AddEscAction(unit.Deselect, removeAutomatically: false);
        _screens.Show<First>();
        owner.Destroy();

        _player.Press(Key.Escape);

        Assert.Equal((0, 0), (unit.Deselected, _screens.AllOpenedScreens.Count));
    }

    [Fact]
    public void What_lies_on_top_takes_the_keys_and_gives_them_back()
    {
        var clicks = 0;
        _behind.OnClick += () => clicks++;
        _player.Press(Key.Tab);
        _player.Press(Key.Enter);
        Assert.Equal(1, clicks);

        _screens.Show<First>();
        _popUps.Ask(Leave);
        _player.Press(Key.Enter);
        _screens.CloseAllScreens();
        _player.Press(Key.Enter);
        Assert.Equal(1, clicks);

        _popUps.CloseAllPopUps();
        _player.Press(Key.Enter);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_sheet_hides_the_map_and_lets_it_come_back()
    {
        var camera = new Camera();
        _map.Init(camera);
        _screens.Show<First>();
        _screens.Show<Second>();
        _player.Press(Key.Escape);
        Assert.False(camera.Active);

        _player.Click(_player.Find<Sheet>()!.CloseButton);
        Assert.True(camera.Active);
    }

    [Fact]
    public void Every_question_gets_an_answer_however_it_is_closed()
    {
        var answers = new List<bool>();
        Note(_popUps.Ask(Leave)).Forget();
        _player.Wait(0.3);
        Assert.True(_time.IsPaused());
        _player.Press(Key.Escape);

        Note(_popUps.Ask(Leave)).Forget();
        _player.Wait(0.3);
        _player.Click("Continue");

        StandIn.Answer(_tutorial, "get_" + nameof(_tutorial.IsAnyTutorialActive), _ => true);
        Note(_popUps.Show<News>().GetResult()).Forget();
        _player.Frame();

        Assert.Equal([false, true, false], answers);
        Assert.False(_time.IsPaused());
        Assert.Empty(_popUps.AllOpenedPopUps);

        async Task Note(Task<bool> answer) => answers.Add(await answer);
    }

    [Fact]
    public void Small_cards_come_one_after_the_other_and_let_the_game_go_on()
    {
        for (var i = 0; i < 2; i++)
            _popUps.Show<Done>(isSingle: false, container: _popUps.Cards);

        _player.Wait(0.3);
        var cards = _popUps.AllOpenedPopUps.Select(popUp => (Widget)popUp.Owner).ToList();
        var place = cards[0].ToScreen(Vector2.Zero);
        Assert.False(_time.IsPaused());
        Assert.NotInRange(cards[1].ToScreen(Vector2.Zero).X, 0, _popUps.Cards.Size.X);

        _popUps.ClosePopUp(_popUps.AllOpenedPopUps[0]);
        _player.Frame();
        Assert.Equal(place, cards[1].ToScreen(Vector2.Zero));
    }

    [Fact]
    public void News_that_come_together_are_read_one_after_the_other()
    {
        var queue = _player.Program.Services.Get<OpeningQueue>();
        _screens.Show<First>();
        Tell().Forget();
        Tell().Forget();
        _player.Wait(0.3);
        Assert.Empty(_popUps.AllOpenedPopUps);

        // After closing a screen, the player has two seconds for his next click.
        _screens.CloseAllScreens();
        _player.Wait(1.8);
        Assert.Empty(_popUps.AllOpenedPopUps);
        _player.Wait(0.3);
        Assert.Single(_popUps.AllOpenedPopUps).Hide();

        // The first one came by itself, so the next one waits.
        _player.Wait(3.5);
        Assert.Empty(_popUps.AllOpenedPopUps);
        _player.Wait(1);
        Assert.Single(_popUps.AllOpenedPopUps);

        async Task Tell()
        {
            await queue.WaitUntilMapSeen();
            _popUps.Show<News>(isSingle: false);
        }
    }

    [Fact]
    public void News_that_have_waited_for_long_come_before_a_busy_player_opens_his_next_screen()
    {
        _screens.Show<First>();
        Tell().Forget();
        _player.Wait(25);
        Assert.Empty(_popUps.AllOpenedPopUps);

        _player.Click(_player.Find<Sheet>()!.CloseButton);
        _player.Wait(0.9);
        Assert.Single(_popUps.AllOpenedPopUps);

        async Task Tell()
        {
            await _player.Program.Services.Get<OpeningQueue>().WaitUntilMapSeen();
            _popUps.Show<News>();
        }
    }

    [Fact]
    public void A_late_day_of_the_calendar_comes_first_even_right_after_the_result_of_a_battle()
    {
        var queue = _player.Program.Services.Get<OpeningQueue>();
        _screens.Show<First>();
        queue.LetSee();
        Tell<Done>(queue.WaitForPeace(CancellationToken.None)).Forget();
        Tell<News>(queue.WaitForPeace(CancellationToken.None, hasDate: true)).Forget();
        _player.Wait(25);

        _player.Click(_player.Find<Sheet>()!.CloseButton);
        _player.Wait(0.9);
        Assert.IsType<News>(Assert.Single(_popUps.AllOpenedPopUps));

        async Task Tell<T>(Task turn)
            where T : BasePopUp, new()
        {
            await turn;
            _popUps.Show<T>();
        }
    }

    [Fact]
    public void A_card_that_the_player_leaves_open_over_the_map_holds_back_no_news()
    {
        _popUps.Show<Done>(container: _popUps.Cards);
        Tell().Forget();
        _player.Wait(0.5);
        Assert.Contains(_popUps.AllOpenedPopUps, popUp => popUp is News);

        async Task Tell()
        {
            await _player.Program.Services.Get<OpeningQueue>().WaitUntilMapSeen();
            _popUps.Show<News>();
        }
    }

    [Fact]
    public void What_opens_by_itself_takes_no_click_that_was_meant_for_something_else()
    {
        var clicks = 0;
        _behind.OnClick += () => clicks++;
        _player.Frame();
        _player.MoveTo(_behind);
        _player.Frame(listen: () => _player.Stage.Pointer.Press(PointerButton.Left, _player.Stage.Keyboard));
        Tell().Forget();
        _player.Wait(0.3);
        _player.Frame(listen: () => _player.Stage.Pointer.Release(PointerButton.Left));
        _player.Frame();
        Assert.Equal(1, clicks);

        // After a click, another may follow soon.
        _player.Wait(1);
        Assert.Empty(_popUps.AllOpenedPopUps);
        _player.Wait(0.25);
        var news = Assert.IsType<News>(Assert.Single(_popUps.AllOpenedPopUps));
        _player.MoveTo(news.AnswerButton);
        _player.Click();
        Assert.True(news.IsOpen);

        // A click after 1.2 seconds doesn't close it either, since reading takes longer.
        _player.Wait(1.2);
        _player.Click();
        Assert.True(news.IsOpen);

        _player.Click(news.AnswerButton);
        Assert.False(news.IsOpen);

        async Task Tell()
        {
            await _player.Program.Services.Get<OpeningQueue>().WaitUntilMapSeen();
            _popUps.Show<News>();
        }
    }

    [Fact]
    public void A_small_card_lets_the_click_through_that_was_meant_for_what_lay_there_before()
    {
        var (behind, card) = (0, 0);
        _behind.OnClick += () => behind++;
        var notice = new NoticeCard { Anchors = Anchors.BottomLeft };
        notice.OnClick += () => card++;
        _player.Frame();
        _player.MoveTo(_behind);
        _behind.Parent!.Add(notice);
        _player.Frame();

        ClickWhereItIs();
        Assert.Equal((1, 0), (behind, card));

        _player.Wait(0.6);
        ClickWhereItIs();
        Assert.Equal((1, 1), (behind, card));

        void ClickWhereItIs()
        {
            _player.Frame(listen: () => _player.Stage.Pointer.Press(PointerButton.Left, _player.Stage.Keyboard));
            _player.Frame(listen: () => _player.Stage.Pointer.Release(PointerButton.Left));
        }
    }

    [Fact]
    public void During_a_lesson_only_its_own_screens_open()
    {
        var rules = new TutorialScreenRules();
        rules.AllowScreen<Second>();
        StandIn.Answer(_tutorial, "get_" + nameof(_tutorial.ScreenRules), _ => rules);
        StandIn.Answer(_tutorial, "get_" + nameof(_tutorial.IsAnyTutorialActive), _ => true);

        _screens.Show<First>();
        _screens.Show<Second>();
        Assert.IsType<Second>(Assert.Single(_screens.AllOpenedScreens));

        // The way out is the usual one.
        _player.Press(Key.Escape);
        Assert.Empty(_screens.AllOpenedScreens);
    }

    public void Dispose() => _player.Dispose();

    private sealed class Unit : Engine.Objects.Component
    {
        public int Deselected { get; private set; }

        public void Deselect() => Deselected++;
    }

    private class First : GameScreen, IInputCanClosedUI
    {
        protected override Widget Compose() => new Sheet { Title = Terms.Production };
    }

    private sealed class Second : First;

    private sealed class Done : BasePopUp, IInputCanClosedUI
    {
        protected override bool IsInFront => false;

        protected override Widget Compose() => new Panel { Width = 380, Height = 120 };
    }

    private sealed class News : AsyncSingleButtonPopUp
    {
        protected override bool HoldsTime => true;

        protected override Widget Compose() => new PopUpCard { Answers = [AnswerButton] };
    }
}
