using System.Numerics;
using Engine.Display;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Motion.Particles;

/// <summary>
/// An explosion, a rain of coins, smoke: many small things that fly and disappear. It can stand in the world or on the screen like any
/// widget.
/// </summary>
public sealed partial class ParticleSystem : Widget, ITinted
{
    [ThreadStatic]
    private static SKPaint? _paint;

    private readonly RandomSource _chance = new(0);
    [Service] private Clock _clock;
    [Service] private Colliders? _colliders;
    private Swarm[] _swarms = [];
    private Matrix3x2? _before;

    public ParticleSystem() => Add(new Heartbeat());

    /// <summary>A particle has reached an object with an area of its own. Only checked while the event has listeners.</summary>
    public event Action<SceneObject>? OnHit;

    public IReadOnlyList<Emitter> Emitters
    {
        get;
        set
        {
            field = value;
            _swarms = [.. value.Select(emitter => new Swarm(emitter))];
        }
    } = [];

    /// <summary>Gives all particles a colour of their own, for a country or a rarity.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Plays whenever it is switched on.</summary>
    public bool PlaysWhenEnabled { get; init; }

    /// <summary>Goes on in a pause and ignores the speed of the game.</summary>
    public bool UnscaleTime { get; set; }

    /// <summary>Particles stay where they were emitted, so that something in flight leaves a trail.</summary>
    public bool LeavesTrail { get; init; }

    /// <summary>Whether particles are still to be seen, or to come.</summary>
    public bool IsPlaying => Array.Exists(_swarms, static swarm => swarm.IsAlive);

    /// <summary>Seconds from the start until the last particle is gone.</summary>
    public float Length => Emitters.Count == 0 ? 0 : Emitters.Max(emitter => emitter.Length);

    public override SKRect PaintBounds
    {
        get
        {
            var all = SKRect.Empty;
            foreach (var swarm in _swarms)
            {
                if (!swarm.Bounds.IsEmpty)
                    all = all.IsEmpty ? swarm.Bounds : SKRect.Union(all, swarm.Bounds);
            }

            var middle = Middle;
            return all.IsEmpty ? all : new SKRect(middle.X + all.Left, middle.Y - all.Bottom, middle.X + all.Right, middle.Y - all.Top);
        }
    }

    private SKPoint Middle => new(Size.X / 2, Size.Y / 2);

    /// <summary>Starts again; particles in flight continue.</summary>
    public void Play()
    {
        // The same place gives the same explosion, also in a replayed game.
        _chance.Seed = (int)(Position.X * 64) * 31 + (int)(Position.Y * 64);
        _before = null;
        foreach (var swarm in _swarms)
            swarm.Start();
    }

    protected internal override void Paint(Painter painter)
    {
        _paint ??= new SKPaint();
        foreach (var swarm in _swarms)
            swarm.Paint(painter.Canvas, Middle, Tint, _paint);
    }

    private void Clear()
    {
        foreach (var swarm in _swarms)
            swarm.Clear();
    }

    private void Move()
    {
        // Before the first layout its place isn't known, and the particles would begin somewhere else.
        if (!IsPlaying || !HasSize)
            return;

        var seconds = UnscaleTime ? _clock.UnscaledDeltaTime : _clock.DeltaTime;
        var now = Matrix;
        var before = _before ?? now;
        var hasMoved = Matrix3x2.Invert(now, out var back) && now != before;
        foreach (var swarm in _swarms)
        {
            if (LeavesTrail && hasMoved)
                swarm.StayBehind(before * back);

            swarm.Move(seconds, _chance);
        }

        if (OnHit is not null)
            FindHits();

        _before = now;
        if (seconds > 0 || hasMoved)
            Redraw();
    }

    private void FindHits()
    {
        // A hit may switch areas on or off.
        foreach (var collider in _colliders?.Active.ToArray() ?? [])
        {
            if (collider.Owner != this && Array.Exists(_swarms, swarm => swarm.Reaches(collider, this)))
                OnHit?.Invoke(collider.Owner);
        }
    }

    /// <summary>Lets the system take part in the frames of its scene.</summary>
    private sealed class Heartbeat : Component
    {
        private ParticleSystem System => (ParticleSystem)Owner;

        protected override void WhenEnabled()
        {
            if (System.PlaysWhenEnabled)
                System.Play();
        }

        protected override void EachFrame() => System.Move();

        protected override void WhenDisabled() => System.Clear();
    }
}
