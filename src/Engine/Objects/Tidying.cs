using System.Numerics;
using Engine.Input;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Objects;

/// <summary>
/// Gives back the memory of scenes that have ended. That takes longer than a frame, and whoever moves the map would feel it. So it waits until
/// the player has settled in the new scene, and rests his hands.
/// </summary>
public sealed class Tidying : IInitializable, ITickable
{
    /// <summary>Real seconds until nobody waits for anything, and nothing flies.</summary>
    private const double Settling = 4;

    /// <summary>Real seconds without a touch. Shorter breaks belong to a movement.</summary>
    private const double Rest = 1;

    private Scenes _scenes = null!;
    private Pointer _pointer = null!;
    private Keyboard _keyboard = null!;
    private Clock _clock = null!;
    private Vector2 _place;
    private double? _due;

    public event Action? OnTidied;

    public void Construct(Scenes scenes, Pointer pointer, Keyboard keyboard, Clock clock) =>
        (_scenes, _pointer, _keyboard, _clock) = (scenes, pointer, keyboard, clock);

    // It lives as long as the scenes do.
    public void Initialize() => _scenes.OnEnded += () => WaitFor(Settling);

    public void Tick()
    {
        if (_due is not { } due)
            return;

        if (_pointer.Pixels != _place || _pointer.IsPressing || _pointer.Wheel != 0 || _keyboard.IsPressing)
            WaitFor(Rest);
        else if (_clock.RealTime >= due)
            Tidy();
    }

    private void WaitFor(double seconds)
    {
        _due = Math.Max(_due ?? 0, _clock.RealTime + seconds);
        _place = _pointer.Pixels;
    }

    private void Tidy()
    {
        _due = null;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        OnTidied?.Invoke();
    }
}
