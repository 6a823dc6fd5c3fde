using Engine.Input;
using Foundation.Services;
using Foundation.Time;
using Geography;
using SkiaSharp;

namespace Client.Map.Input;

/// <summary>Tells what the mouse does with countries.</summary>
public interface IWorldMapCountryMouseInputHandler
{
    event OnCountryClickEvent? OnCountryClick;

    /// <summary>Comes after <see cref="OnCountryClick"/> on the second click, and on every further quick one.</summary>
    event OnCountryClickEvent? OnCountryDoubleClick;

    event OnCountryEvent? OnCountryEnter;

    event OnCountryEvent? OnCountryExit;
}

/// <param name="buttonIndex">0 is the left mouse button.</param>
public delegate void OnCountryClickEvent(int countryIndex, int regionIndex, int buttonIndex);

public delegate void OnCountryEvent(int countryIndex, int regionIndex);

/// <inheritdoc cref="IWorldMapCountryMouseInputHandler"/>
public sealed partial class WorldMapCountryMouseInputHandler : BaseWorldMouseHandler, IWorldMapCountryMouseInputHandler
{
    /// <summary>The cursor with the highest priority is shown.</summary>
    private const int CursorPriority = 1;

    [Service] private GameMap _worldMap;
    [Service] private Clock _clock;
    [Service] private IMouseCursorManager? _cursors;
    private (int Country, PointerButton Button) _lastClick;
    private double _lastCountryClickTime = double.NegativeInfinity;

    public event OnCountryClickEvent? OnCountryClick;

    public event OnCountryClickEvent? OnCountryDoubleClick;

    public event OnCountryEvent? OnCountryEnter;

    public event OnCountryEvent? OnCountryExit;

    /// <summary>In seconds of real time.</summary>
    public float MaxDoubleClickTime { get; init; } = 0.3f;

    /// <summary>The cursor over a country, if it is different there.</summary>
    public SKImage? OnCursorOnCountryTexture { get; init; }

    protected override void WhenCreated()
    {
        _worldMap.Pointer.OnCountryClick += Click;
        _worldMap.Pointer.OnCountryEnter += Enter;
        _worldMap.Pointer.OnCountryExit += Exit;
    }

    protected override void WhenDestroyed()
    {
        _worldMap.Pointer.OnCountryClick -= Click;
        _worldMap.Pointer.OnCountryEnter -= Enter;
        _worldMap.Pointer.OnCountryExit -= Exit;
    }

    private void Click(MapRegion region, PointerButton button)
    {
        var (country, now) = (region.Country.Index, _clock.RealTime);
        var isSecond = (country, button) == _lastClick && now - _lastCountryClickTime <= MaxDoubleClickTime;
        (_lastClick, _lastCountryClickTime) = ((country, button), now);
        OnCountryClick?.Invoke(country, region.Index, (int)button);
        if (isSecond)
            OnCountryDoubleClick?.Invoke(country, region.Index, (int)button);
    }

    private void Enter(MapRegion region)
    {
        if (OnCursorOnCountryTexture is { } cursor)
            _cursors?.SetMouseCursorTexture(this, cursor, CursorPriority);

        OnCountryEnter?.Invoke(region.Country.Index, region.Index);
    }

    private void Exit(MapRegion region)
    {
        _cursors?.ResetMouseCursorTexture(this);
        OnCountryExit?.Invoke(region.Country.Index, region.Index);
    }
}
