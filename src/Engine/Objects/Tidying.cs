using System.Numerics;
using Engine.Input;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Objects;

/// <summary>
/// Gives back memory that nobody needs any more, such as that of scenes that have ended. That takes longer than a frame, and whoever moves the
/// map would feel it. So it waits until the player has settled in the new scene, and rests his hands.
/// </summary>
public sealed class Tidying : IInitializable, ITickable
{
    /// <summary>Real seconds until nobody waits for anything, and nothing flies.</summary>
    private const double Settling = 4;

    /// <summary>Real seconds without a touch. Shorter breaks belong to a movement.</summary>
    private const double Rest = 1;

    /// <summary>Bytes of new objects, times the seconds for which they have gathered: 33 MB wait for a minute, and 100 MB for twenty seconds.</summary>
    private const double WorthIt = 2e9;

    /// <summary>
    /// Bytes of new objects, of which most are garbage by now. The runtime would let three times as many gather and then stop the game at any
    /// moment, mostly while a sheet opens, since that is what makes them.
    /// </summary>
    private const long ManyNew = 16_000_000;

    private Scenes _scenes = null!;
    private Pointer _pointer = null!;
    private Keyboard _keyboard = null!;
    private Clock _clock = null!;
    private Vector2 _place;
    private double _restsFrom;
    private bool _isResting;
    private bool _hasSceneEnded;
    private double _last;
    private long _kept;
    private int _collections;
    private long _allocated;

    /// <summary>The player has taken his hands away. Whoever keeps things only for a quick return lets them go.</summary>
    public event Action? OnResting;

    public event Action? OnTidied;

    /// <summary>Whether garbage is worth a tidying as well, and not only an ended scene. So it is wherever the game has a real window.</summary>
    public bool IsThorough { get; set; }

    /// <summary>Whether this is a moment for work that somebody would wait for later. Only a real window has them: nobody plays in tests.</summary>
    public bool HasTimeToSpare => _isResting && IsThorough;

    private bool IsDue =>
        _hasSceneEnded || (IsThorough && (GC.GetTotalMemory(false) - _kept) * (_clock.RealTime - _last) > WorthIt);

    public void Construct(Scenes scenes, Pointer pointer, Keyboard keyboard, Clock clock) =>
        (_scenes, _pointer, _keyboard, _clock) = (scenes, pointer, keyboard, clock);

    // It lives as long as the scenes do.
    public void Initialize() => _scenes.OnEnded += () =>
    {
        _hasSceneEnded = true;
        WaitFor(Settling);
    };

    public void Tick()
    {
        if (_pointer.Pixels != _place || _pointer.IsPressing || _pointer.Wheel != 0 || _keyboard.IsPressing)
            WaitFor(Rest);
        else if (_clock.RealTime >= _restsFrom && (!_isResting || IsDue))
            Tidy();
        else if (HasTimeToSpare)
            SweepUp();
    }

    /// <summary>A few milliseconds, which nobody feels now.</summary>
    private void SweepUp()
    {
        var allocated = GC.GetTotalAllocatedBytes();
        if (_collections == GC.CollectionCount(0) && allocated - _allocated < ManyNew)
            return;

        if (_collections == GC.CollectionCount(0))
            GC.Collect(0);

        (_collections, _allocated) = (GC.CollectionCount(0), allocated);
    }

    private void WaitFor(double seconds)
    {
        _restsFrom = Math.Max(_restsFrom, _clock.RealTime + seconds);
        _place = _pointer.Pixels;
        _isResting = false;
    }

    private void Tidy()
    {
        if (!_isResting)
            OnResting.Tell();

        _isResting = true;
        if (IsDue)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            (_hasSceneEnded, _last, _kept) = (false, _clock.RealTime, GC.GetTotalMemory(false));
            OnTidied?.Invoke();
        }

        if (IsThorough)
            NativeHeap.Trim();
    }
}
