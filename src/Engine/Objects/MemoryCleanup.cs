using System.Numerics;
using System.Runtime;
using System.Runtime.CompilerServices;
using Engine.Display;
using Engine.Widgets.Pictures;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Objects;

/// <summary>
/// Collects garbage at moments when a pause of some frames isn't noticed: after a change of scene, once the player touches nothing and
/// nothing moves. In a long game it is collected on another thread instead.
/// </summary>
public sealed partial class MemoryCleanup : IInitializable, ITickable
{
    /// <summary>Real seconds after a change of scene: by then all is loaded, and the camera has arrived.</summary>
    private const double SecondsAfterScene = 4;

    /// <summary>Real seconds without input. Shorter breaks belong to a movement of the hand.</summary>
    private const double SecondsWithoutInput = 1;

    /// <summary>Frames without a change on the screen. A pause can't be seen then.</summary>
    private const int UnchangedFrames = 4;

    /// <summary>Real seconds without input after which a collection may also stop a moving picture.</summary>
    private const double SecondsToForce = 30;

    /// <summary>Real seconds that a collection on another thread may take. Reserving memory would have to wait for it.</summary>
    private const double SecondsOfCollection = 1;

    /// <summary>Real seconds after the start without any collection: loading matters more.</summary>
    private const double SecondsOfStart = 0.5;

    /// <summary>
    /// Bytes of new objects, times the seconds for which they have gathered: 33 MB are collected after a minute, 100 MB after twenty
    /// seconds.
    /// </summary>
    private const double WorthCollecting = 2e9;

    /// <summary>Bytes of new objects after which the newest generation is collected while the player rests.</summary>
    private const long BytesAtRest = 8_000_000;

    /// <summary>
    /// Bytes of new objects after which it is collected at any time. Must stay below <see cref="LeastRoom"/>, or the runtime collects by
    /// itself.
    /// </summary>
    private const long BytesAtAnyTime = 32_000_000;

    /// <summary>
    /// Bytes for what a scene keeps and what is new. These can be filled without a collection: most of them in the menu, since a new world
    /// needs them at once, and half of them late in a game.
    /// </summary>
    private const long BytesOfScene = 136_000_000;

    /// <summary>There is always more room than <see cref="BytesAtAnyTime"/>.</summary>
    private const long LeastRoom = 48_000_000;

    /// <summary>One part of so many is reserved for objects of more than 85 KB.</summary>
    private const int ShareOfLarge = 4;

    [Service] private Scenes _scenes;
    [Service] private Stage _stage;
    [Service] private Clock _clock;
    private Vector2 _place;

    // Until the first scene stands, nothing counts as rest.
    private double _restsFrom = SecondsAfterScene;
    private bool _isResting;
    private bool _hasSceneEnded;
    private double _last;
    private double _roomFrom;
    private long _kept;
    private long _allocated;
    private int _wholeCollections;

    /// <summary>
    /// The player has touched nothing for <see cref="SecondsWithoutInput"/> seconds. Caches that only speed up his next step can be freed.
    /// </summary>
    public event Action? OnResting;

    /// <summary>Garbage is about to be collected. Whatever isn't seen can be let go of.</summary>
    public event Action? OnCleaning;

    /// <summary>Whether garbage is collected. Switched on with a window. Tests that run in parallel would stop each other.</summary>
    public bool IsThorough { get; set; }

    /// <summary>Whether work can be done now that would delay the game later. Never in tests.</summary>
    public bool HasTimeToSpare => _isResting && IsThorough;

    private bool IsWorthIt => IsThorough && (GC.GetTotalMemory(false) - _kept) * (_clock.RealTime - _last) > WorthCollecting;

    // It lives as long as the scenes do.
    public void Initialize() => _scenes.OnEnded += () =>
    {
        _hasSceneEnded = true;
        WaitFor(SecondsAfterScene);
    };

    /// <summary>
    /// Lets a program start without a collection, which would stop all loading threads and find no garbage. Call it before they start.
    /// </summary>
    public static void MakeFirstRoom()
    {
        GC.TryStartNoGCRegion(LeastRoom, LeastRoom / ShareOfLarge, disallowFullBlockingGC: true);

        // Allocated for its address, after which the next objects follow.
        var first = new object();
        NativeHeap.UseLargePages(Unsafe.As<object, nint>(ref first), (nuint)LeastRoom);
    }

    public void Tick()
    {
        var (pointer, keyboard) = (_stage.Pointer, _stage.Keyboard);
        if (pointer.Pixels != _place || pointer.IsPressing || pointer.Wheel != 0 || keyboard.IsPressing)
            WaitFor(SecondsWithoutInput);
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

        var (isStill, isAway) = (_stage.StillFrames >= UnchangedFrames, _clock.RealTime >= _restsFrom + SecondsToForce);
        if (_hasSceneEnded ? isStill || isAway : isStill && isAway && IsWorthIt)
        {
            OnCleaning?.Invoke();
            if (IsThorough)
            {
                PictureLibrary.ForgetUnpacked();
                _stage.Surface.ForgetLastCopy();
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            }

            (_hasSceneEnded, _last, _kept) = (false, _clock.RealTime, GC.GetTotalMemory(false));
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
    /// Collects new objects while the player rests. The runtime would do so at any moment, mostly while a sheet opens, since that creates
    /// most objects. So it is told not to, as long as there is memory in reserve.
    /// </summary>
    private void SweepUp()
    {
        if (_clock.RealTime < SecondsOfStart)
            return;

        if (GC.GetTotalAllocatedBytes() is var allocated && allocated - _allocated > (_isResting ? BytesAtRest : BytesAtAnyTime))
        {
            GC.Collect(0);
            _allocated = allocated;
        }

        if (GC.CollectionCount(GC.MaxGeneration) is var whole && whole != _wholeCollections)
            (_wholeCollections, _roomFrom) = (whole, _clock.RealTime + SecondsOfCollection);

        // Each collection ends the region without collections.
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion || _clock.RealTime < _roomFrom)
            return;

        var room = Math.Max(BytesOfScene - _kept, LeastRoom);
        GC.TryStartNoGCRegion(room, room / ShareOfLarge, disallowFullBlockingGC: true);
        _wholeCollections = GC.CollectionCount(GC.MaxGeneration);
    }
}
