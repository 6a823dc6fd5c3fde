using System.Numerics;
using Client.Map;
using Client.Map.Input;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Events.News;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Runs the news of the world through a line at the foot of the map, one after the other. Without news only the way to all of them is left.
/// </summary>
public sealed class BottomBreakinNewsPanel : BaseManagerWithEvents
{
    /// <summary>The line drops the oldest news beyond this number. The list of all news still has them.</summary>
    private const int MostWaiting = 3;

    /// <summary>Game time after which nobody wants to hear of it any more.</summary>
    private const double SecondsFresh = 30;

    private const float SecondsBetween = 1;

    // What concerns the player, or a country that he knows, stops where he reads it at a glance.
    private const float SecondsIn = 2;
    private const float SecondsStill = 5;
    private const float SecondsStillInHaste = 2;
    private const float SecondsOut = 1;

    /// <summary>Units in a second, as fast as one reads along.</summary>
    private const float Pace = 150;

    private readonly List<Heard> _waiting = [];
    private readonly List<Heard> _urgent = [];
    private readonly BrakingNewsViewItem _item = new();
    private readonly Button _shown;
    private readonly Widget _line;
    private IWorldNewsManager _news = null!;
    private IWorldMapViewsManager _map = null!;
    private WorldSources _world = null!;
    private Clock _clock = null!;
    private float _sinceLast;
    private float _time;
    private bool _stops;
    private bool _isLeaving;
    private Heard _current;

    private BottomBreakinNewsPanel()
    {
        _shown = new Button
        {
            Anchors = Anchors.Left,
            Look = ButtonLook.Plain with { Height = 42 },
            Padding = new Edges(10, 0),
            Active = false,
            Children = [_item],
            Components = [new ComesUnasked()],
        };
        _shown.OnClick += ShowPlace;
        _line = new Widget { Grow = 1, Height = 42, Clips = true, Active = false, Children = [_shown] };
    }

    public Button NewsButton { get; } = new() { Term = Terms.BreakingNews, Look = ButtonLook.Plain with { Text = Text.Caption, Ink = Theme.Gold, Height = 42, Padding = new Edges(12, 0) } };

    public void Construct(
        IWorldNewsManager news, IWorldMapViewsManager map, IGameplayScreensManager screens, WorldSources world, Clock clock)
    {
        (_news, _map, _world, _clock) = (news, map, world, clock);
        NewsButton.OnClick += screens.ShowNewsScreen;
    }

    public static Widget Compose()
    {
        var panel = new BottomBreakinNewsPanel();
        return new Panel
        {
            Height = 56,
            Padding = new Edges(7, 0),
            Children = [new Row { Gap = 10, Children = [panel.NewsButton, panel._line] }],
            Components = [panel],
        };
    }

    /// <summary>Goes on to the next news once there is time for it.</summary>
    /// <param name="seconds">Of game time: nothing new comes in a pause.</param>
    public void UpdateNewsView(float seconds)
    {
        if (_shown.Active)
            return;

        _sinceLast += seconds;
        if (_sinceLast < SecondsBetween || seconds <= 0)
            return;

        _urgent.RemoveAll(IsOld);
        _waiting.RemoveAll(IsOld);
        if (_urgent.Count > 0)
        {
            var next = _urgent[0];
            _urgent.RemoveAt(0);
            Show(next);
        }
        else if (_waiting.Count > 0)
        {
            var next = _waiting.MaxBy(WeightOf);
            _waiting.Remove(next);
            Show(next);
        }
        else
        {
            Open(false);
        }
    }

    protected override void SubscribeToEvents() => _news.OnAddedNewNews += Keep;

    protected override void UnsubscribeFromEvents() => _news.OnAddedNewNews -= Keep;

    protected override void EachFrame()
    {
        if (_shown.Active)
            Move(_clock.UnscaledDeltaTime);
        else
            UpdateNewsView(_clock.DeltaTime);
    }

    private void Keep(BreakingNewsData news)
    {
        var attack = news is WarningBreakingNewsData ? _world.Get<IAIAttackDelayProvider>().FindPlan(news.OwnerNewsCountryKey) : null;
        var heard = new Heard(news, _clock.Time, NewsFacts.Target.Read(_world, news)?.CurrentOwnerKey, attack);
        if (news is { IsPlayer: true } and (WarningBreakingNewsData or ColonizedCountryBreakingNewsData))
        {
            _urgent.Add(heard);
            return;
        }

        _waiting.Add(heard);
        if (_waiting.Count > MostWaiting)
            _waiting.Remove(_waiting.MinBy(WeightOf));
    }

    /// <summary>An attack is no longer to come once its battle has begun, and a conquest is no news when the country has yet another owner.</summary>
    private bool IsOld(Heard heard)
    {
        var (actor, owner) = (NewsFacts.Owner.Read(_world, heard.News)?.CurrentOwnerKey, NewsFacts.Target.Read(_world, heard.News)?.CurrentOwnerKey);
        return _clock.Time - heard.At > SecondsFresh || heard.News switch
        {
            WarningBreakingNewsData => actor == owner || IsOver(heard),
            ColonizedCountryBreakingNewsData => owner != actor && owner != heard.OwnerKey,
            _ => false,
        };
    }

    private bool IsOver(Heard heard) => heard.Attack is { } attack && !_world.World!.PlannedAttacks.Contains(attack);

    private int WeightOf(Heard heard) => WeightOf(heard.News);

    private int WeightOf(BreakingNewsData news) => NewsFacts.WeightOf(_world, news);

    private void Show(Heard heard)
    {
        var news = heard.News;
        (_current, _isLeaving, _sinceLast, _time, _stops) = (heard, false, 0, 0, WeightOf(news) > 1);
        Open(true);
        _shown.Active = true;
        _item.News.Init(news);
        _line.LayoutNow();
        Move(0);
    }

    private void Move(float seconds)
    {
        _time += seconds;
        var (start, end) = (_line.Size.X, -_shown.Size.X);
        if (_stops)
        {
            // Nobody should hear of a battle when he has long seen its end on the map.
            var still = _urgent.Count > 0 ? SecondsStillInHaste : SecondsStill;
            if (!_isLeaving && _time > SecondsIn && (_time > SecondsIn + still || IsOver(_current)))
                (_time, _isLeaving) = (SecondsIn + still, true);

            var (arriving, leaving) = (Math.Min(_time / SecondsIn, 1), Math.Max((_time - SecondsIn - still) / SecondsOut, 0));
            MoveTo(start * (1 - arriving) * (1 - arriving) + end * leaving * leaving, leaving >= 1);
        }
        else
        {
            var way = start - _time * Pace;
            MoveTo(way, way <= end || _urgent.Count > 0);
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

    /// <param name="At">Game time.</param>
    /// <param name="OwnerKey">Who held the country then that it is about.</param>
    /// <param name="Attack">The one that it announces.</param>
    private readonly record struct Heard(BreakingNewsData News, double At, string? OwnerKey, PlannedAttackData? Attack);
}
