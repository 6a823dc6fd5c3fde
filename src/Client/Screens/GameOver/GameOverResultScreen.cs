using System.Numerics;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Session;
using Game.Texts;

namespace Client.Screens.GameOver;

/// <summary>The end of a game: the world as it has become, the player's story in figures, and the way to the main menu.</summary>
public sealed partial class GameOverResultScreen : GameScreen
{
    /// <summary>Units of the screen that stay free at both sides.</summary>
    private const float Side = 120;

    /// <summary>
    /// The width of the leader's picture, in units of the screen. A wider one would cover South America in a narrow window.
    /// </summary>
    private const float FaceWidth = 340;

    /// <summary>The largest width of the portrait, as a share of the screen.</summary>
    private const float MostOfWidth = 0.18f;

    /// <summary>Real seconds until the light has reached the last country.</summary>
    private const double LightSeconds = 5;

    private static readonly ControlLook ExitLook = ButtonLook.Primary with
    {
        Text = Text.Thing, Height = 72, Padding = new Edges(44, 8),
    };

    private static readonly BoxStyle FlagFrame = new() { Fill = Theme.Bright, EdgeWidth = 0, Radius = 6, Shadow = Shadow.Card };

    private static readonly TextStyle Settled = Text.Figure with { Size = 32, Spacing = -0.01f };

    /// <summary>Digits of equal width, so that running numbers don't shake.</summary>
    private static readonly TextStyle Counting = Settled with { EvenFigures = true };

    private readonly LastViewOfMap _map = new();
    private readonly List<(Label Text, StoryFigure Figure)> _figures = [];
    private readonly EndShade _shade = new();
    private readonly Column _words;
    private readonly Row _headline;
    private readonly RunningLight _light;

    /// <summary>The flag of the conqueror over the lost capital.</summary>
    private readonly Box _fallenCapital;

    [Service] private WorldSources _world;
    [Service] private GameStory _story;
    [Service] private IGameScenesManager _scenes;
    [Service] private Tweens _tweens;
    private Tween _telling;
    private bool _isWinState;
    private bool _isHurried;

    public GameOverResultScreen()
    {
        _light = new RunningLight { OnScreen = _map.ToScreen };
        _words = new Column { Gap = 5, Padding = new Edges(0, 0, 0, 22), Children = [TitleText, StoryText] };
        _headline = new Row
        {
            Anchors = Anchors.BottomLeft,
            Offset = new Vector2(Side, 156),
            Gap = 36,
            Across = Alignment.End,
            Children = [Face, _words],
        };
        _fallenCapital = new Box
        {
            Style = FlagFrame,
            Padding = 4,
            Anchors = Anchors.BottomLeft,
            Pivot = new Vector2(0.5f),
            Children = [VictorFlag],
        };
    }

    /// <summary>The player's leader, glad or beaten.</summary>
    public FadedPortrait Face { get; } = new();

    public Flag VictorFlag { get; } = new() { Width = 52, Height = 39 };

    public Label TitleText { get; } = new() { Style = Text.Logo with { Size = 70, Spacing = -0.022f, LineHeight = 1.1f } };

    public Label StoryText { get; } = new() { Style = Text.Body with { Size = 22, Colour = Theme.Pale } };

    public Row FiguresRow { get; } = new() { Grow = 1, Gap = 26 };

    public Button MainMenuButton { get; } = new() { Term = Terms.MainMenu, Look = ExitLook, Margin = new Edges(Theme.BigGap, 0, 0, 0) };

    /// <summary>What belongs to a won game only.</summary>
    public IReadOnlyList<SceneObject> WinStateObjects => [_light];

    /// <summary>What belongs to a lost one.</summary>
    public IReadOnlyList<SceneObject> LoseStateObjects => [_fallenCapital];

    protected override bool HoldsTime => true;

    public void Init(bool isWin)
    {
        (_isWinState, _isHurried) = (isWin, false);
        foreach (var part in WinStateObjects)
            part.Active = isWin;

        foreach (var part in LoseStateObjects)
            part.Active = !isWin;

        _shade.IsWin = isWin;
        TitleText.Text = _world.Say(isWin ? Terms.OneWorld : Terms.HasFallen, _map.CapitalName);
        StoryText.Text = isWin ? TellLastAlly() : TellLoss();
        StoryText.Active = StoryText.Text.Length > 0;

        ShowFigures();
        Face.Picture = PlayerFacts.Leader.Read(_world, _world.Me) is { } leader
            ? (isWin ? ContentFacts.GladLeader : ContentFacts.BeatenLeader).Read(_world, leader)
            : null;
        if (isWin)
            _light.Begin(_map.Countries, _map.Home);

        // Escape can't close this screen. It only skips to the final figures.
        Owner.Get<InFront>()!.OnEscape = ShowAll;
    }

    public override void Open()
    {
        (_shade.Fallen, _fallenCapital.Alpha, Face.Alpha, _words.Alpha, FiguresRow.Alpha, MainMenuButton.Alpha) = (0, 0, 0, 0, 0, 0);
        MainMenuButton.Interactable = false;
        base.Open();
        _tweens.Sequence()
            .Append(_tweens.To(_shade, static shade => shade.Fallen, static (shade, fallen) => shade.Fallen = fallen, 1f, 0.8))
            .Join(_tweens.Fade(_fallenCapital, 1, 0.8))
            .InRealTime()
            .Link(this);
        Play().Forget();
    }

    public override void Close()
    {
        _telling.Kill();
        base.Close();
    }

    protected override Widget Compose()
    {
        _shade.OnClick += ShowAll;
        return new Widget
        {
            Children =
            [
                _shade,
                _light,
                _fallenCapital,
                _headline,
                new Row
                {
                    Anchors = Anchors.BottomEdge,
                    Margin = new Edges(Side, 0, Side, 70),
                    Height = 72,
                    Across = Alignment.Centre,
                    Children = [FiguresRow, MainMenuButton],
                },
            ],
            Components = [_map],
        };
    }

    protected override void WhenCreated()
    {
        MainMenuButton.OnClick += OnClickMainMenuButton;
        _map.OnMoved += FollowMap;
        _light.OnLit += _map.Light;
    }

    private void OnClickMainMenuButton() => _scenes.LoadSceneAsync(SceneType.MainMenu, isUseLoadingScene: true).Forget();

    private string TellLastAlly() => _story.LastAlly is { } ally
        ? WorldSources.Capitalise(_world.Say(Terms.LastToJoin, CountryFacts.NameInText.Of(PlayerFacts.Home).Read(_world, ally)))
        : "";

    private string TellLoss()
    {
        if (_story.Victor is not { } victor)
        {
            _fallenCapital.Active = false;
            return _world.Say(Terms.TakenByCreditors, Today());
        }

        VictorFlag.Picture = CountryFacts.Flag.Of(PlayerFacts.Home).Read(_world, victor);
        return _world.Say(Terms.TakenBy, CountryFacts.NameInText.Of(PlayerFacts.Home).Read(_world, victor), Today());
    }

    private string Today() => _world.Texts.GetShortDate(_world.World!.GameTime);

    private void ShowFigures()
    {
        _figures.Clear();
        while (FiguresRow.Children is [var old, ..])
            old.Destroy();

        foreach (var figure in _story.Tell(_isWinState))
            FiguresRow.Add(Show(figure));
    }

    private Row Show(StoryFigure figure)
    {
        var number = new Label { Style = Counting, Text = figure.Write(figure.Value) };
        var key = new Box
        {
            Width = 14,
            Height = 14,
            Style = BoxStyles.None with { Fill = figure.Key ?? Colour.Clear, Radius = 4 },
            Active = figure.Key != null,
        };
        var note = new Row { Gap = 8, Across = Alignment.Centre, Children = [key, new Label { Text = figure.Note, Style = Text.Muted }] };

        // While a number counts up, it has its final width, so that nothing beside it moves.
        number.MinSize = number.Measure(new Vector2(float.MaxValue));
        number.Style = Settled;
        var isFirst = _figures.Count == 0;
        _figures.Add((number, figure));
        return new Row
        {
            Grow = 1,
            Gap = 26,
            Children =
            [
                new Divider { Colour = Colour.White.WithOpacity(0.14f), Height = 62, Active = !isFirst },
                new Column { Gap = 6, Children = [number, note] },
            ],
        };
    }

    private async Task Play()
    {
        await _map.Show(_isWinState);
        if (!IsOpen)
            return;

        _telling.Kill();
        _telling = _isWinState ? TellSlowly() : TellAtOnce();
        if (_isHurried)
            _telling.Complete();
    }

    private Tween TellSlowly() => _tweens.Sequence()
        .Append(_tweens.To(_light, static light => light.Share, static (light, share) => light.Share = share, 1f, LightSeconds))
        .Join(_tweens.Fade(Face, 1, 1))
        .Append(_tweens.Fade(_words, 1, 0.4))
        .Append(_tweens.Fade(FiguresRow, 1, 0.3))
        .Join(_tweens.To(this, static _ => 0f, static (screen, share) => screen.Count(share), 1f, 1))
        .AppendCall(() => MainMenuButton.Interactable = true)
        .Append(_tweens.Fade(MainMenuButton, 1, 0.3))
        .InRealTime()
        .Link(this);

    private Tween TellAtOnce()
    {
        MainMenuButton.Interactable = true;
        return _tweens.Sequence()
            .Append(_tweens.Fade(Face, 1, 0.4))
            .Join(_tweens.Fade(_words, 1, 0.4))
            .Join(_tweens.Fade(FiguresRow, 1, 0.4))
            .Join(_tweens.Fade(MainMenuButton, 1, 0.4))
            .InRealTime()
            .Link(this);
    }

    private void Count(float share)
    {
        foreach (var (text, figure) in _figures)
            (text.Style, text.Text) = (share < 1 ? Counting : Settled, figure.Write(figure.Value * share));
    }

    private void ShowAll()
    {
        if (_isHurried)
            return;

        _isHurried = true;
        _map.Arrive();
        _telling.Complete();
    }

    private void FollowMap()
    {
        _fallenCapital.Offset = _map.Capital;
        Face.Width = Math.Min(FaceWidth, MostOfWidth * _shade.Size.X);
        Face.Height = Face.Width * 1.25f;
        _light.Redraw();
    }
}

/// <summary>Opens the last screen when a game is won or lost, in place of all that was open.</summary>
public sealed partial class GameOverOpener : Component
{
    [Service] private IGameManager _game;
    [Service] private IGameplayScreensManager _screens;
    [Service] private IGameplayPopUpsManager _popUps;
    [Service] private OpeningQueue _queue;
    [Service] private MainThreadDispatcher _dispatcher;

    protected override void WhenCreated()
    {
        _game.OnWonGame += ShowWin;
        _game.OnLostGame += ShowLoss;
    }

    protected override void WhenDestroyed()
    {
        _game.OnWonGame -= ShowWin;
        _game.OnLostGame -= ShowLoss;
    }

    private void ShowWin() => Show(isWin: true).Forget();

    private void ShowLoss() => Show(isWin: false).Forget();

    private async Task Show(bool isWin)
    {
        // The game is lost before the countries have their new owners. The figures need those, so the screen waits.
        await Frames.Next(Owner.WhileAlive);
        await Frames.Until(() => !_dispatcher.HasWork, Owner.WhileAlive);
        _popUps.CloseAllPopUps();
        _screens.CloseAllScreens();
        _queue.LetSee();
        _screens.ShowGameOverScreen(isWin);
    }
}
