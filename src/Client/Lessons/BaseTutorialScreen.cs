using System.Numerics;
using Client.Hud;
using Client.Map;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Display;
using Engine.Input;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using Game.Analytics;
using Game.Session;
using Geography;

namespace Client.Lessons;

/// <summary>
/// Plays a lesson: it leads the player from step to step and lights what he needs next. A step that can't be done is skipped, so every
/// lesson ends.
/// </summary>
public sealed partial class BaseTutorialScreen : BaseScreen
{
    /// <summary>Real seconds between two checks of the step.</summary>
    private const double SecondsBetweenLooks = 0.1;

    /// <summary>Real seconds until a screen over the next thing to touch is closed.</summary>
    private const double SecondsToClear = 1.5;

    /// <summary>Real seconds without anything lit after which the veil clears. Longer, the game seems to have stopped.</summary>
    private const double SecondsInTheDark = 1;

    /// <summary>Real seconds after which a step gets a button to skip it.</summary>
    private const double SecondsToSkip = 25;

    /// <summary>Real seconds that something must be lit before a click on it counts: earlier ones were meant for the step before.</summary>
    private const double SecondsToSee = 1;

    /// <summary>Units of the screen between the way out of the lesson and the news.</summary>
    private const float GapToNews = 16;

    /// <summary>
    /// Units of the screen: two lines of small letters, and how far they reach into the gaps around the line that usually stands there.
    /// </summary>
    private const float PlaceHeight = 46;
    private const float PlaceRoomAbove = 11;

    /// <summary>Units of the screen by which the pin covers what it points at.</summary>
    private const float PinDepth = 4;

    // Shows a country among its neighbours, with room for the card beside it.
    private const float CountryZoom = 0.1f;

    /// <summary>Visible part of the map, as a multiple of the framed country.</summary>
    private const float RoomAround = 1.8f;

    /// <summary>A country that fills the screen only from nearer than this is a dot from farther away.</summary>
    private const float TinyZoom = 0.01f;

    /// <summary>The zoom at which all marks on the map are visible.</summary>
    private const float PlaceZoom = 0.14f;

    /// <summary>Half of the pin in units of the screen: the card stands beside it in a country that fills the screen.</summary>
    private const float PinRoom = 32;

    /// <summary>At the bottom the button that ends the lesson needs room.</summary>
    private static readonly Edges EdgesOfSheet = new(24, 24, 24, 96);

    /// <summary>The card of a lesson may cover the darkened frame around the map, except for the menu button.</summary>
    private static readonly Edges EdgesOfMap = new(12, 124, 12, 96);

    private static readonly Anchors Middle = new(new Vector2(0, 0.5f), new Vector2(1, 0.5f));

    private readonly LessonVeil _veil;
    private readonly LessonPin _pin = new();
    private readonly PointingCard _card = new() { Width = 408, Padding = new Edges(26, 24) };
    private readonly Label _sentence = new()
    {
        Style = Text.Heading with { Size = 27, LineHeight = 1.35f, Weight = FontWeight.SemiBold },
        Lines = 0,
    };

    /// <summary>Why a click was ignored. It replaces the name and the progress of the lesson, so that the buttons don't move.</summary>
    private readonly Label _reason = new()
    {
        Term = Terms.LessonOnlyLight, Style = Text.Small with { Colour = Theme.Gold }, Lines = 2, Anchors = Middle, Active = false,
    };

    private readonly Row _progress = new() { Gap = 5 };
    private readonly Row _whereabouts = new() { Anchors = Middle };

    private readonly Label _name = new() { Style = Text.Small, Grow = 1 };

    [Service] private Container _services;
    [Service] private Clock _clock;
    [Service] private Stage _window;
    [Service] private IGameTimeManager _time;
    [Service] private WorldSources _world;
    [Service] private GameMap _map;
    [Service] private LessonTargets _signs;
    [Service] private AnalyticsManager _events;
    [Service] private Keyboard _keyboard;
    [Service] private Foreground _foreground;
    [Service] private NotificationManager _notifications;
    private IReadOnlyList<TutorialStage> _stages = [];
    private int _first;
    private int _current = -1;
    private Sight _sight;
    private MapCountry? _flownTo;
    private bool _wasInView;
    private Vector2? _place;

    /// <summary>The player reads or watches something else: nothing is lit meanwhile.</summary>
    private bool _isAside;
    private bool _isPointing;
    private double _nextLook;

    /// <summary>When the light came to where it is.</summary>
    private double _litAt;

    /// <summary>Real time when the step last had something to touch.</summary>
    private double _touchableAt;

    /// <summary>When something was last lit.</summary>
    private double _seenAt;

    /// <summary>Real time at which a step without anything to touch is skipped. Opening and closing screens doesn't move it.</summary>
    private double _skipAt;
    private double _patience;

    public BaseTutorialScreen(LessonVeil veil) => _veil = veil;

    /// <summary>Tells the number of a step that begins.</summary>
    public event Action<int>? OnStageBegun;

    /// <summary>The last step is over.</summary>
    public event Action? OnTutorialCompleted;

    /// <summary>Leads to the next step, where the lesson asks for nothing.</summary>
    public Button NextButton { get; } = new() { Term = Terms.LessonNext, Look = ButtonLook.Primary };

    /// <summary>Ends the lesson at any time. It stands in a corner that no card covers, so that quick clicks don't hit it.</summary>
    public Button LeaveButton { get; } = new()
    {
        Term = Terms.LeaveLesson,
        Look = ButtonLook.Secondary,
        Anchors = Anchors.BottomLeft,
        Pivot = Vector2.Zero,
        Offset = new Vector2(24, 20),
    };

    public Button SkipButton { get; } = new() { Term = Terms.LessonSkip, Look = ButtonLook.Plain };

    /// <summary>The step that the player is at, or none.</summary>
    public TutorialStage? Current => _current >= 0 && _current < _stages.Count ? _stages[_current] : null;

    /// <summary>Whether the player has done the whole lesson without leaving it early.</summary>
    public bool IsLearned { get; private set; }

    /// <summary>What is lit now.</summary>
    public Sight Sight => _isAside ? default : _sight;

    /// <summary>Keeps the world around the lit part bright, for players who know their way.</summary>
    public bool StaysBright { get; set; }

    /// <param name="name">The name of the text that says which lesson it is.</param>
    /// <param name="first">The number of the step at which the player has left it.</param>
    public void Init(string name, IReadOnlyList<TutorialStage> stages, int first = 0)
    {
        (_name.Term, _stages, _current, _first) = (name, stages, -1, Math.Clamp(first, 0, stages.Count - 1));
        while (_first > 0 && stages[_first].NeedsStepBefore)
            _first--;

        foreach (var stage in stages)
            _services.Inject(stage);

        foreach (var old in _progress.Children.ToArray())
            old.Destroy();

        foreach (var _ in stages)
            _progress.Add(new Box { Width = 10, Height = 5 });
    }

    public override void Open()
    {
        base.Open();
        _seenAt = double.NegativeInfinity;
        GoTo(_first);
    }

    public override void Close()
    {
        if (!IsOpen)
            return;

        Leave();
        _current = -1;
        _signs.Frame?.TakenCorner = 0;
        base.Close();
    }

    /// <summary>Goes on, or ends the lesson.</summary>
    public void NextStage() => GoTo(_current + 1);

    /// <summary>Ends the lesson as if the player had learned all of it.</summary>
    public void Finish()
    {
        if (IsOpen)
            GoTo(_stages.Count);
    }

    protected override void WhenCreated()
    {
        _card.Add(new MapCover());
        _card.Add(new Column
        {
            Gap = 20,
            Children =
            [
                _sentence,
                new Widget { Height = PlaceHeight, Margin = new Edges(0, -PlaceRoomAbove), Children = [_whereabouts, _reason] },
                NextButton,
                SkipButton,
            ],
        });
        foreach (var part in (ReadOnlySpan<Widget>)[_name, _progress])
            _whereabouts.Add(part);

        foreach (var part in (ReadOnlySpan<Widget>)[_veil, _pin, _card, LeaveButton])
            Owner.Add(part);

        // Both stand beside the lit part, so they are hidden until there is one.
        (_pin.Active, _card.Active) = (false, false);
        _veil.Pin = _pin;
        NextButton.OnClick += NextStage;
        SkipButton.OnClick += NextStage;
        _veil.OnRefused += Explain;
        _veil.OnSeen += GoOn;
        LeaveButton.OnClick += Finish;
    }

    protected override void EachFrame()
    {
        if (Current is not { } stage)
            return;

        if (_clock.RealTime >= _nextLook)
        {
            _nextLook = _clock.RealTime + SecondsBetweenLooks;
            try
            {
                Look(stage);
            }
            catch (Exception failure)
            {
                // A step that fails teaches nothing.
                LoggingSystem.LogException(failure, LogChannel.Tutorial);
                NextStage();
            }
        }

        if (Current is not null)
            Follow();
    }

    /// <summary>
    /// A click on what is only shown continues with the next step. Clicks in the first <see cref="SecondsToSee"/> seconds were meant for
    /// the step before.
    /// </summary>
    private void GoOn()
    {
        if (!NextButton.ActiveInHierarchy)
            Explain();
        else if (_clock.RealTime > _litAt + SecondsToSee)
            NextStage();
    }

    private void Explain()
    {
        // A step that is only watched ignores clicks: a line says so.
        if (_isAside)
            _notifications.ShowNotification(Terms.LessonJustWatch, isHiddenAfterwards: true);
        else
            Explain(true);
    }

    private void Explain(bool isWanted) => (_reason.Active, _whereabouts.Active) = (isWanted, !isWanted);

    private void GoTo(int index)
    {
        Leave();
        IsLearned = index == _current + 1;
        _current = index;
        if (Current is not { } stage)
        {
            Close();
            OnTutorialCompleted?.Invoke();
            return;
        }

        OnStageBegun?.Invoke(index);
        (_litAt, _touchableAt, _nextLook, _patience) = (_clock.RealTime, _clock.RealTime, 0, 0);
        (_sight, _isPointing, _flownTo, _place) = (default, false, null, null);
        NextButton.Active = !stage.HasSpecificSkipLogic;
        SkipButton.Active = false;
        Explain(false);
        var step = 0;
        foreach (var mark in _progress.Children.OfType<Box>())
        {
            mark.Style = BoxStyles.None with { Radius = 3, Fill = step < index ? Theme.Pale : step == index ? Theme.Gold : Theme.Edge };
            step++;
        }

        try
        {
            stage.Show();
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure, LogChannel.Tutorial);
        }
    }

    /// <summary>The step is done, or has had nothing to touch for too long.</summary>
    private void EndStage(TutorialStage stage)
    {
        _events.CustomEvent("TutorialStageCompleted", ("stage", stage.GetType().Name));
        NextStage();
    }

    private void Leave()
    {
        try
        {
            Current?.Hide();
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure, LogChannel.Tutorial);
        }
    }

    private void Look(TutorialStage stage)
    {
        if (_signs.IsElsewhere)
        {
            // A question or the menu is open. The lesson waits, since its next step might close it.
            (_isAside, _touchableAt, _litAt) = (true, _clock.RealTime, _clock.RealTime);
            _skipAt += SecondsBetweenLooks;
            return;
        }

        if (stage.IsDone)
        {
            EndStage(stage);
            return;
        }

        _isAside = stage.IsWatching;
        _veil.IsThin = StaysBright || stage.ShowsMap;

        // In a pause, explorers and soldiers would never arrive, and their steps would never end.
        if (_time.GetCurrentGameTimeScale() == 0 && !_time.IsPaused())
            _time.SetGameTimeScale(_time.DefaultNormalTime, isSetCurrentNormalTime: true);

        var now = _clock.RealTime;
        var before = _sight;
        _sight = _isAside ? default : Find(stage);
        if (_sight != before)
        {
            (_litAt, _touchableAt, _isPointing) = (now, now, false);
            Explain(false);
        }

        var canTouch = _isAside || _sight is { IsQuiet: false, IsNone: false };
        if (canTouch || stage.Patience != _patience)
            (_patience, _skipAt) = (stage.Patience, now + stage.Patience);

        if (canTouch)
            _touchableAt = now;
        else if (now > _skipAt && stage.HasSpecificSkipLogic)
            EndStage(stage);
        else if (now - _touchableAt > SecondsToClear && _sight.IsNone && !_map.Camera.IsFlying)
            _signs.ClearMap();

        // A country that is wider than the screen may have its middle outside, and the card waits until the map stands still.
        if (_sight.Country is { } country
            && !_map.Camera.IsFlying
            && (country != _flownTo || (_wasInView && !IsInView(_map.Camera.ToScreen(country.Center)))))
        {
            (_flownTo, _wasInView) = (country, false);
            var zoom = _map.Camera.ZoomExtentsOf(country) * RoomAround;
            _map.Camera.FlyTo(
                country, MapCamera.CountryFlight, Math.Max(zoom, zoom < TinyZoom ? MapCamera.NearestToCountry : CountryZoom)).Forget();
        }
        else if (_sight.Country is { } seen && !_map.Camera.IsFlying)
            _wasInView = IsInView(_map.Camera.ToScreen(seen.Center));

        SkipButton.Active = stage.HasSpecificSkipLogic && now - _litAt > SecondsToSkip;
        _sentence.Text = _world.Say(stage.Term, stage.Subject is { } subject ? CountryFacts.NameInText.Read(_world, subject) : stage.Gap);
        _veil.Exit = _signs.Exit is { } exit && _veil.CanTouch(exit, exit.ScreenMiddle()) ? exit : null;
        _veil.LookAround();
        LoseKeysInTheDark();
    }

    /// <summary>In a lesson all is free. A held Enter must not buy on when the step has ended.</summary>
    private void LoseKeysInTheDark()
    {
        if (_keyboard.Focus is Control { HasKeys: true } control && !_window.CanTouch(control, control.ScreenMiddle()))
            _keyboard.Focus = _foreground.Top;
    }

    private Sight Find(TutorialStage stage)
    {
        foreach (var sight in stage.Sights)
        {
            // At the edge it would be half hidden by the frame around the map.
            if (sight.Place is { } place && place != _place && !IsInView(_map.Camera.ToScreen(place)))
            {
                if (!_map.Camera.IsFlying)
                {
                    _place = place;
                    _map.Camera.FlyTo(place, MapCamera.CountryFlight, PlaceZoom).Forget();
                }

                continue;
            }

            if (sight.Country is not null || (sight.Widget is { ActiveInHierarchy: true } widget && (sight.IsQuiet || IsInReach(widget))))
                return sight;
        }

        return default;
    }

    /// <summary>Whether a point of the screen lies where the frame around the map leaves room.</summary>
    private bool IsInView(Vector2 point)
    {
        var screen = _window.Size;
        return point.X > screen.X * 0.2f && point.X < screen.X * 0.75f && point.Y > screen.Y * 0.15f && point.Y < screen.Y * 0.85f;
    }

    private bool IsInReach(Widget widget) =>
        widget.IsInteractable && (_veil.CanTouch(widget, widget.ScreenMiddle()) || (_card.Active && CanTouchBelowCard(widget)));

    /// <summary>The card of the lesson moves away from what is lit next.</summary>
    private bool CanTouchBelowCard(Widget widget)
    {
        _card.IsPassedThrough = true;
        var canTouch = _veil.CanTouch(widget, widget.ScreenMiddle());
        _card.IsPassedThrough = false;
        return canTouch;
    }

    /// <summary>Keeps light, pin and card at the lit thing while the map or the window changes.</summary>
    private void Follow()
    {
        LeaveButton.Active = !_signs.IsElsewhere;
        _signs.Frame?.TakenCorner = LeaveButton.Size.X + GapToNews;
        _veil.Active = !_isAside || (_signs.IsMapFree && !_signs.IsElsewhere);
        _veil.Foretaste = Current?.Foretaste;
        var isSeen = !_isAside
            && !_sight.IsNone
            && _sight.Widget?.IsAlive != false
            && !(_sight.Country is not null && _map.Camera.IsFlying);
        if (isSeen)
            _seenAt = _clock.RealTime;

        // In a lesson all is free. During a step that is only watched, the veil blocks the shops.
        _veil.IsClear = _isAside || _clock.RealTime > _seenAt + SecondsInTheDark;
        _pin.Active = isSeen && !_sight.IsQuiet;
        if (_isAside)
        {
            _card.Active = false;
            return;
        }

        _veil.Show(isSeen ? _sight : default);
        _card.Active = isSeen;
        if (!isSeen)
            return;

        var (min, max) = _veil.Light;
        var middle = _sight.Widget?.ScreenMiddle() ?? _map.Camera.ToScreen(_sight.Country!.Center);
        var toEdge = new Vector2(0, _sight.Widget?.Size.Y / 2 - PinDepth ?? 0);
        var place = middle + toEdge;
        var below = middle - toEdge;

        // What the card around a button tells usually stands above it.
        var isLow = _sight.Around is not null && below.Y - min.Y < max.Y - place.Y;
        var isBelowName = _sight.Country is { } named && named.LabelPlace.Position.Y > named.Center.Y;
        _pin.Stand(place, _clock.RealTime, below, isLow || isBelowName);
        (_card.PlaceRoom, _card.Clear, _card.Hangs) =
            (_sight.Widget?.Size.X / 2 ?? PinRoom, _signs.IsMapFree ? EdgesOfMap : EdgesOfSheet, isLow);

        // The country that a button is about, or else the player's own, should stay visible too.
        _card.Avoided = _signs.Land((_sight.Country is null ? Current?.Subject : null) ?? _signs.Home, isQuiet: true).Country is { } land
            ? _map.Camera.ToScreen(land.Center)
            : null;
        if (_isPointing)
            _card.Follow(min, max, place);
        else
            _card.PointAt(min, max, place);

        _isPointing = true;
    }
}
