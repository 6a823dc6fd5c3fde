using System.Numerics;
using System.Runtime;
using System.Runtime.CompilerServices;
using Engine.Display;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Objects;

/// <summary>
/// Gives back memory that nobody needs any more, such as that of scenes that have ended. That takes longer than a frame, and whoever moves
/// the map or watches a battle would feel it. So it waits until the player has settled in the new scene, rests his hands, and nothing
/// moves. What a long game leaves behind is collected on another thread, while the game goes on.
/// </summary>
public sealed class MemoryCleanup : IInitializable, ITickable
{
    /// <summary>Real seconds until nobody waits for anything, and nothing flies.</summary>
    private const double Settling = 4;

    /// <summary>Real seconds without a touch. Shorter breaks belong to a movement.</summary>
    private const double Rest = 1;

    /// <summary>Frames without a change on the screen. A stop can't be seen then.</summary>
    private const int Still = 4;

    /// <summary>
    /// Real seconds of rest, until a moving picture has to put up with a stop. Whoever is away for so long doesn't notice others, either.
    /// </summary>
    private const double Patience = 30;

    /// <summary>Real seconds that another thread may need to collect. New room would have to wait for it.</summary>
    private const double Collecting = 1;

    /// <summary>Real seconds in which a program that has just started has other cares.</summary>
    private const double Starting = 0.5;

    /// <summary>
    /// Bytes of new objects, times the seconds for which they have gathered: 33 MB wait for a minute, and 100 MB for twenty seconds.
    /// </summary>
    private const double WorthIt = 2e9;

    /// <summary>Bytes of new objects, of which most are garbage by now.</summary>
    private const long ManyNew = 8_000_000;

    /// <summary>So many that they are swept up even under moving hands, before there is no more room for others.</summary>
    private const long TooManyNew = 32_000_000;

    /// <summary>
    /// Bytes for what a scene keeps and what is new. These can be filled without a collection: most of them in the menu, since a new world
    /// needs them at once, and half of them late in a game.
    /// </summary>
    private const long Whole = 136_000_000;

    /// <summary>There is always more room than <see cref="TooManyNew"/>.</summary>
    private const long LeastRoom = 48_000_000;

    /// <summary>Of the room, the share for objects of more than 85 KB.</summary>
    private const int ShareOfLarge = 4;

    private Scenes _scenes = null!;
    private Stage _stage = null!;
    private Clock _clock = null!;
    private Vector2 _place;

    // Nobody has rested before he has come into the first scene, and until that stands, each millisecond counts.
    private double _restsFrom = Settling;
    private bool _isResting;
    private bool _hasSceneEnded;
    private double _last;
    private double _roomFrom;
    private long _kept;
    private long _allocated;
    private int _wholeCollections;

    /// <summary>The player has taken his hands away. Whoever keeps things only for a quick return lets them go.</summary>
    public event Action? OnResting;

    public event Action? OnCleaned;

    /// <summary>
    /// Whether garbage is worth a tidying as well, and not only an ended scene. So it is wherever the game has a real window.
    /// </summary>
    public bool IsThorough { get; set; }

    /// <summary>
    /// Whether this is a moment for work that somebody would wait for later. Only a real window has them: nobody plays in tests.
    /// </summary>
    public bool HasTimeToSpare => _isResting && IsThorough;

    private bool IsWorthIt => IsThorough && (GC.GetTotalMemory(false) - _kept) * (_clock.RealTime - _last) > WorthIt;

    public void Construct(Scenes scenes, Stage stage, Clock clock) =>
        (_scenes, _stage, _clock) = (scenes, stage, clock);

    // It lives as long as the scenes do.
    public void Initialize() => _scenes.OnEnded += () =>
    {
        _hasSceneEnded = true;
        WaitFor(Settling);
    };

    /// <summary>
    /// Lets a program come up without a collection. Each would stop all threads that load something, and find no garbage. It has to be
    /// called before they begin.
    /// </summary>
    public static void MakeFirstRoom()
    {
        GC.TryStartNoGCRegion(LeastRoom, LeastRoom / ShareOfLarge, disallowFullBlockingGC: true);

        // The next objects lie behind this one.
        var first = new object();
        NativeHeap.UseLargePages(Unsafe.As<object, nint>(ref first), (nuint)LeastRoom);
    }

    public void Tick()
    {
        var (pointer, keyboard) = (_stage.Pointer, _stage.Keyboard);
        if (pointer.Pixels != _place || pointer.IsPressing || pointer.Wheel != 0 || keyboard.IsPressing)
            WaitFor(Rest);
        else if (_clock.RealTime >= _restsFrom)
            TakeRest();

        if (IsThorough)
            SweepUp();
    }

    private void WaitFor(double seconds)
    {
        _restsFrom = Math.Max(_restsFrom, _clock.RealTime + seconds);
        _place = _stage.Pointer.Pixels;
        _isResting = false;
    }

    private void TakeRest()
    {
        var isNew = !_isResting;
        _isResting = true;
        if (isNew)
            OnResting.Tell();

        var (isStill, isAway) = (_stage.StillFrames >= Still, _clock.RealTime >= _restsFrom + Patience);
        if (_hasSceneEnded ? isStill || isAway : isStill && isAway && IsWorthIt)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            (_hasSceneEnded, _last, _kept) = (false, _clock.RealTime, GC.GetTotalMemory(false));
            OnCleaned?.Invoke();
        }
        else if (!_hasSceneEnded && !isAway && IsWorthIt)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
            _last = _clock.RealTime;
        }
        else if (!isNew)
        {
            return;
        }

        if (!IsThorough)
            return;

        _stage.Surface.Rest();
        NativeHeap.Trim();
    }

    /// <summary>
    /// Collects what is new while nobody feels the few milliseconds. The runtime would do so at any moment, mostly while a sheet opens,
    /// since that is what makes most objects. So it is told to leave it, as long as there is room.
    /// </summary>
    private void SweepUp()
    {
        if (_clock.RealTime < Starting)
            return;

        if (GC.GetTotalAllocatedBytes() is var allocated && allocated - _allocated > (_isResting ? ManyNew : TooManyNew))
        {
            GC.Collect(0);
            _allocated = allocated;
        }

        if (GC.CollectionCount(GC.MaxGeneration) is var whole && whole != _wholeCollections)
            (_wholeCollections, _roomFrom) = (whole, _clock.RealTime + Collecting);

        // Each collection ends it.
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion || _clock.RealTime < _roomFrom)
            return;

        var room = Math.Max(Whole - _kept, LeastRoom);
        GC.TryStartNoGCRegion(room, room / ShareOfLarge, disallowFullBlockingGC: true);
        _wholeCollections = GC.CollectionCount(GC.MaxGeneration);
    }
}
