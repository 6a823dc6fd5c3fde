using System.Numerics;
using Client.Map;
using Client.Map.Units;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Events.News;
using Game.Session;
using Game.World.Records;
using SkiaSharp;

namespace Client.Hud;

/// <summary>
/// Runs the news of the world through a line at the foot of the map, one after the other. Without news, only the button for the list of all
/// news is left.
/// </summary>
public sealed partial class BottomBreakinNewsPanel : BaseManagerWithEvents
{
    /// <summary>Seconds of game time.</summary>
    private const float SecondsBetween = 1;

    // Real seconds. News about the player stop in the middle, all others only pass, so slowly that they can be read.
    private const float SecondsToPass = 6;
    private const float SecondsIn = 2;

    /// <summary>Game time in which a line of news stands still.</summary>
    private const float SecondsStill = 5;
    private const float SecondsOut = 1;

    /// <summary>With more news waiting, those that only pass do so twice as fast.</summary>
    private const int MostWaiting = 2;

    /// <summary>
    /// Days of the calendar after which a temple is no news any more. Late in the game, and in fast years, there are more of them than the
    /// line can tell, and it would fall years behind; the list of all news still has them.
    /// </summary>
    private const int MostDaysOfTemple = 30;

    private readonly Queue<Heard> _waiting = [];

    /// <summary>Attacks on the player, which come first.</summary>
    private readonly Queue<Heard> _urgent = [];
    private readonly BrakingNewsViewItem _item = new();
    private readonly Button _shown;
    private readonly Widget _line;
    [Service] private IWorldNewsManager _news;
    [Service] private IWorldMapViewsManager _map;
    [Service] private IGameplayScreensManager _screens;
    [Service] private IAIAttackDelayProvider _attacks;
    [Service] private IWorldUnitsAttackManager _aim;
    [Service] private IGameDateService _date;
    [Service] private IGameManager _game;
    [Service] private WorldSources _world;
    [Service] private Clock _clock;
    private float _sinceLast;
    private float _time;
    private float _pace;
    private bool _stops;

    private BottomBreakinNewsPanel()
    {
        _shown = new Button
        {
            Anchors = Anchors.Left,
            Look = ButtonLook.Plain with { Height = 42 },
            Padding = new Edges(10, 0),
            Active = false,
            Children = [_item],
            Components = [new ClickGuard { IsUnasked = true }],
        };
        _shown.OnClick += ShowPlace;
        NewsButton.OnClick += () => _screens.ShowNewsScreen();
        _line = new Widget
        {
            Grow = 1,
            Height = 42,
            Clips = true,
            Active = false,
            Children = [_shown, new NewsEdge(Anchors.Left), new NewsEdge(Anchors.Right)],
        };
    }

    public Button NewsButton { get; } = new()
    {
        Term = Terms.BreakingNews,
        Look = ButtonLook.Plain with { Text = Text.Caption, Ink = Theme.Gold, Height = 42, Padding = new Edges(12, 0) },
    };

    public static Widget Compose()
    {
        var panel = new BottomBreakinNewsPanel();
        return new Panel
        {
            // The map would shine through, but not where the news fade.
            Style = BoxStyles.Panel with { Fill = Theme.Ground },
            Height = 56,
            Padding = new Edges(7, 0),
            Children = [new Row { Gap = 10, Children = [panel.NewsButton, panel._line] }],
            Components = [panel],
        };
    }

    /// <summary>Shows the next news when the last one has run long enough.</summary>
    /// <param name="seconds">Of game time.</param>
    public void UpdateNewsView(float seconds)
    {
        if (_shown.Active)
            return;

        // Nothing new comes in a pause, and an empty line would only cover the map.
        if (seconds <= 0)
        {
            Open(false);
            return;
        }

        _sinceLast += seconds;
        if (_sinceLast < SecondsBetween)
            return;

        while (_urgent.TryDequeue(out var next) || _waiting.TryDequeue(out next))
            if (IsTrue(next))
            {
                Show(next.News);
                return;
            }

        Open(false);
    }

    protected override void SubscribeToEvents()
    {
        _news.OnAddedNewNews += Keep;

        // Behind a sheet the news run on. If they waited there, the player would hear of his conquests many minutes later.
        _game.GameTimer.OnUpdated += RunOn;
    }

    protected override void UnsubscribeFromEvents()
    {
        _news.OnAddedNewNews -= Keep;
        _game.GameTimer.OnUpdated -= RunOn;
    }

    private void RunOn()
    {
        // The line would cover targets at the foot of the map, and the marks of the aim.
        if (_aim.IsWorldUnitStartAttack)
            Open(false);
        else if (_shown.Active)
            Move(_clock.UnscaledDeltaTime);
        else
            UpdateNewsView(_clock.DeltaTime);
    }

    private void Keep(BreakingNewsData news)
    {
        var attack = news is WarningBreakingNewsData ? _attacks.FindPlan(news.OwnerNewsCountryKey) : null;
        (news is WarningBreakingNewsData { IsPlayer: true }
            ? _urgent
            : _waiting).Enqueue(new Heard(news, NewsFacts.Target.Read(_world, news)?.CurrentOwnerKey, attack));
    }

    /// <summary>
    /// False for an announced attack whose battle has begun, for a conquest when the country has changed its owner again, and for a temple
    /// that is no longer new.
    /// </summary>
    private bool IsTrue(Heard heard)
    {
        var (actor, owner) =
            (NewsFacts.Owner.Read(_world, heard.News)?.CurrentOwnerKey, NewsFacts.Target.Read(_world, heard.News)?.CurrentOwnerKey);
        return heard.News switch
        {
            WarningBreakingNewsData => actor != owner && (heard.Attack is not { } attack || _world.World!.PlannedAttacks.Contains(attack)),
            ColonizedCountryBreakingNewsData => owner == actor || owner == heard.OwnerKey,
            _ => (_date.GetCurrentDate() - heard.News.Date).TotalDays <= MostDaysOfTemple,
        };
    }

    private void Show(BreakingNewsData news)
    {
        (_sinceLast, _time, _stops) = (0, 0, news.IsPlayer);
        _pace = !_stops && _waiting.Count > MostWaiting ? 2 : 1;
        Open(true);
        _shown.Active = true;
        _item.News.Init(news);
        _line.LayoutNow();
        Move(0);
    }

    private void Move(float seconds)
    {
        Open(true);
        _time += seconds * _pace;
        var (start, end) = (_line.Size.X, -_shown.Size.X);
        if (_stops)
        {
            var (arriving, leaving) = (Math.Min(_time / SecondsIn, 1), Math.Max((_time - SecondsIn - SecondsStill) / SecondsOut, 0));
            var still = NewsEdge.Reach;
            MoveTo(
                still + (start - still) * (1 - arriving) * (1 - arriving) + (end - still) * leaving * leaving,
                leaving >= 1);
        }
        else
        {
            var share = _time / SecondsToPass;
            MoveTo(start + (end - start) * share, share >= 1);
        }
    }

    private void MoveTo(float way, bool hasLeft)
    {
        _shown.Offset = new Vector2(way, 0);
        _shown.Active = !hasLeft;
    }

    private void Open(bool isOpen) => (_line.Active, ((Widget)Owner).Grow) = (isOpen, isOpen ? 1 : 0);

    private void ShowPlace()
    {
        if (_item.News.Data is { } news && NewsFacts.Place.Read(_world, news) is { } country)
            _map.FlyToCountry(country.Name);
    }

    /// <summary>Words come out of the dark and go into it, so that none of them is seen cut.</summary>
    private sealed class NewsEdge : Widget
    {
        public const float Reach = 48;

        private readonly SKPaint _paint = new();

        public NewsEdge(Anchors side)
        {
            (Anchors, Width, Height, IsPassedThrough) = (side, Reach, 42, true);
            var (dark, clear) = (new SKPoint(side == Anchors.Left ? 0 : Reach, 0), new SKPoint(side == Anchors.Left ? Reach : 0, 0));
            var ground = new SKColor(Theme.Ground.Red, Theme.Ground.Green, Theme.Ground.Blue);
            _paint.Shader = SKShader.CreateLinearGradient(dark, clear, [ground, ground.WithAlpha(0)], SKShaderTileMode.Clamp);
            AtEnd(_paint.Dispose);
        }

        protected override void Paint(Painter painter) => painter.Canvas.DrawRect(0, 0, Reach, Size.Y, _paint);
    }

    /// <param name="OwnerKey">The owner of the country at the time of the news.</param>
    /// <param name="Attack">The one that it announces.</param>
    private readonly record struct Heard(BreakingNewsData News, string? OwnerKey, PlannedAttackData? Attack);
}
