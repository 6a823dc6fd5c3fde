using System.Numerics;
using Client.Map;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Display;
using Engine.Input;
using Engine.Screens;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Time;
using Geography;

namespace Client.Lessons;

/// <summary>
/// Finds what the player needs for a step and lights it: the rest is dark, a pin points at it, and a card beside it says what to do.
/// </summary>
public sealed partial class LessonLight : Widget
{
    /// <summary>Real seconds without anything lit after which the veil clears. Longer, the game seems to have stopped.</summary>
    private const double SecondsInTheDark = 1;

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

    /// <summary>Keeps the buttons at the upper and the left edge of the map free. The card may cover the darkened notices.</summary>
    private static readonly Edges EdgesOfMap = PointingCard.Frame with { Right = 12 };

    private readonly GameMap _map;
    private readonly LessonVeil _veil;
    private readonly LessonPin _pin = new() { Active = false };
    private readonly Label _sentence = new()
    {
        Style = Text.Heading with { Size = 27, LineHeight = 1.35f, Weight = FontWeight.SemiBold },
        Lines = 0,
    };

    /// <summary>It stands beside the lit part, so it is hidden until there is one.</summary>
    private readonly PointingCard _card = new() { Width = 408, Padding = new Edges(26, 24), Active = false };

    [Service] private Clock _clock;
    [Service] private Stage _window;
    [Service] private Keyboard _keyboard;
    [Service] private Foreground _foreground;
    [Service] private WorldSources _world;
    [Service] private LessonTargets _signs;
    private TutorialStage? _stage;
    private Sight _sight;
    private MapCountry? _flownTo;
    private bool _wasInView;
    private Vector2? _place;

    /// <summary>The player reads or watches something else: nothing is lit meanwhile.</summary>
    private bool _isAside;
    private bool _isPointing;

    /// <summary>When something was last lit.</summary>
    private double _seenAt;

    /// <param name="answers">What stands on the card, below its sentence.</param>
    public LessonLight(GameMap map, IReadOnlyList<Widget> answers)
    {
        (_map, _veil) = (map, new LessonVeil(map) { Pin = _pin });
        _card.Add(new MapCover());
        _card.Add(new Column { Gap = 20, Children = [_sentence, .. answers] });
        foreach (var part in (ReadOnlySpan<Widget>)[_veil, _pin, _card])
            Add(part);

        _veil.OnRefused += () => OnRefused?.Invoke();
        _veil.OnSeen += () => OnSeen?.Invoke();
    }

    /// <inheritdoc cref="LessonVeil.OnRefused"/>
    public event Action? OnRefused;

    /// <inheritdoc cref="LessonVeil.OnSeen"/>
    public event Action? OnSeen;

    /// <summary>What is lit now.</summary>
    public Sight Sight => _isAside ? default : _sight;

    /// <summary>Real time at which the light came to where it is.</summary>
    public double LitAt { get; private set; }

    /// <summary>Keeps the world around the lit part bright, for players who know their way.</summary>
    public bool StaysBright { get; set; }

    /// <summary>Nothing is dark until something is lit.</summary>
    public void PutOut() => _seenAt = double.NegativeInfinity;

    /// <summary>Leaves what was lit for the step before.</summary>
    public void Turn(TutorialStage stage)
    {
        (_stage, _sight, LitAt) = (stage, default, _clock.RealTime);
        (_isPointing, _flownTo, _place) = (false, null, null);
    }

    /// <summary>The player is busy with something that the lesson doesn't cover.</summary>
    public void Wait() => (_isAside, LitAt) = (true, _clock.RealTime);

    /// <summary>Lights what the player needs next, and brings it into view.</summary>
    /// <returns>Whether that is something else than before.</returns>
    public bool Seek(TutorialStage stage)
    {
        _isAside = stage.IsWatching;
        _veil.IsThin = StaysBright || stage.ShowsMap;
        var before = _sight;
        _sight = _isAside ? default : Find(stage);
        if (_sight != before)
            (LitAt, _isPointing) = (_clock.RealTime, false);

        if (_sight.Country is { } country && !_map.Camera.IsFlying)
            KeepInView(country);

        _sentence.Text = _world.Say(stage.Term, stage.Subject is { } subject ? CountryFacts.NameInText.Read(_world, subject) : stage.Gap);
        _veil.Exit = _signs.Exit is { } exit && _veil.CanTouch(exit, exit.ScreenMiddle()) ? exit : null;
        _veil.LookAround();
        LoseKeysInTheDark();
        return _sight != before;
    }

    /// <summary>Keeps light, pin and card at the lit thing while the map or the window changes.</summary>
    public void Follow()
    {
        _veil.Active = !_isAside || (_signs.IsMapFree && !_signs.IsElsewhere);
        _veil.Foretaste = _stage?.Foretaste;
        var isSeen = !_isAside
            && !_sight.IsNone
            && _sight.Widget?.IsAlive != false
            && !(_sight.Country is not null && _map.Camera.IsFlying);
        if (isSeen)
            _seenAt = _clock.RealTime;

        // In a lesson all is free. During a step that is only watched, the veil blocks the shops.
        _veil.IsClear = _isAside || _clock.RealTime > _seenAt + SecondsInTheDark;
        _pin.Active = isSeen && !_sight.IsQuiet;
        _card.Active = isSeen;
        if (_isAside)
            return;

        _veil.Show(isSeen ? _sight : default);
        if (isSeen)
            Point();
    }

    /// <summary>Above a sheet stand its tabs, which stay free too.</summary>
    private Edges EdgesOfCard => _signs.IsMapFree ? EdgesOfMap
        : _signs.OpenSheet?.Panel is { } panel
            ? EdgesOfSheet with { Top = _window.Size.Y - panel.ScreenMiddle().Y - panel.Size.Y / 2 }
        : EdgesOfSheet;

    private void Point()
    {
        var (min, max) = _veil.Light;
        var middle = _sight.Widget?.ScreenMiddle() ?? _map.Camera.ToScreen(_sight.Country!.Center);
        var toEdge = new Vector2(0, _sight.Widget?.Size.Y / 2 - PinDepth ?? 0);
        var place = middle + toEdge;
        var below = middle - toEdge;

        // What the card around a button tells usually stands above it.
        var isLow = _sight.Around is not null && below.Y - min.Y < max.Y - place.Y;
        var isBelowName = _sight.Country is { } named && named.LabelPlace.Position.Y > named.Center.Y;
        _pin.Stand(place, _clock.RealTime, below, isLow || isBelowName);
        (_card.PlaceRoom, _card.Clear, _card.Hangs) = (_sight.Widget?.Size.X / 2 ?? PinRoom, EdgesOfCard, isLow);
        _card.RoomBelow = _pin is { Active: true, Hangs: true } ? _pin.Size.Y : 0;

        // The country that a button is about, or else the player's own, should stay visible too.
        _card.Avoided = _signs.Land((_sight.Country is null ? _stage?.Subject : null) ?? _signs.Home, isQuiet: true).Country is { } land
            ? _map.Camera.ToScreen(land.Center)
            : null;
        if (_isPointing)
            _card.Follow(min, max, place);
        else
            _card.PointAt(min, max, place);

        _isPointing = true;
    }

    /// <summary>
    /// A country that is wider than the screen may have its middle outside, and the card waits until the map stands still.
    /// </summary>
    private void KeepInView(MapCountry country)
    {
        var isInView = IsInView(_map.Camera.ToScreen(country.Center));
        if (country == _flownTo && (isInView || !_wasInView))
        {
            _wasInView = isInView;
            return;
        }

        (_flownTo, _wasInView) = (country, false);
        var zoom = _map.Camera.ZoomExtentsOf(country) * RoomAround;
        _map.Camera.FlyTo(country, MapCamera.CountryFlight, Math.Max(zoom, zoom < TinyZoom ? MapCamera.NearestToCountry : CountryZoom))
            .Forget();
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
            // At the edge it would be half hidden by the frame around the map, and from far away its mark may have no room.
            if (sight.Place is { } place && place != _place
                && (!IsInView(_map.Camera.ToScreen(place)) || sight.Widget is { ActiveInHierarchy: false }))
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
}
