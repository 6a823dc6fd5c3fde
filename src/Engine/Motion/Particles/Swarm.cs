using System.Numerics;
using Engine.Input;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Motion.Particles;

/// <summary>The living particles of one emitter.</summary>
internal sealed class Swarm(Emitter emitter)
{
    // On soft shapes the difference can't be seen, and copying pixels without smoothing takes half the time.
    private readonly SKFilterMode _filter =
        emitter is { Picture: null, Shape: not ParticleShape.Dot } ? SKFilterMode.Nearest : SKFilterMode.Linear;

    private Particle[] _particles = new Particle[16];

    // One entry for each particle, since the whole swarm is drawn in one go. Unused ones have a size of 0.
    private SKRotationScaleMatrix[] _places = [];
    private SKColor[] _colours = [];
    private SKRect[] _cuts = [];
    private int _count;
    private float _time;
    private float _due;
    private bool _hasBurst;

    public bool IsEmitting { get; private set; }

    public bool IsAlive => IsEmitting || _count > 0;

    /// <summary>Where the particles are, seen from the middle of the widget, y upwards.</summary>
    public SKRect Bounds { get; private set; }

    public void Start()
    {
        _time = _due = 0;
        _hasBurst = false;
        IsEmitting = true;
    }

    public void Clear()
    {
        _count = 0;
        IsEmitting = false;
        Bounds = default;
    }

    public void Move(float seconds, IRandomSource chance)
    {
        var slowing = MathF.Exp(-emitter.Drag * seconds);
        for (var i = _count - 1; i >= 0; i--)
        {
            ref var particle = ref _particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = _particles[--_count];
                continue;
            }

            particle.Speed = particle.Speed * slowing + emitter.Pull * seconds;
            particle.Place += particle.Speed * seconds;
            particle.Angle += particle.Spin * seconds;
        }

        if (IsEmitting)
            Emit(seconds, chance);

        FindBounds();
    }

    /// <summary>The widget has moved, and its particles stay where they are.</summary>
    public void StayBehind(in Matrix3x2 way)
    {
        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            particle.Place = Vector2.Transform(particle.Place, way);
            particle.Speed = Vector2.TransformNormal(particle.Speed, way);
        }
    }

    /// <summary>Whether one of the particles touches an area.</summary>
    public bool Reaches(Collider2D area, ParticleSystem system)
    {
        var middle = (new Vector2(0.5f) - system.Pivot) * system.Size;
        for (var i = 0; i < _count; i++)
        {
            if (area.Contains(system.ToWorld(middle + _particles[i].Place)))
                return true;
        }

        return false;
    }

    /// <param name="middle">Of the widget, in its picture space.</param>
    public void Paint(SKCanvas canvas, SKPoint middle, Colour tint, SKPaint paint)
    {
        if (_count == 0 || ParticlePictures.Of(emitter) is not { } picture)
            return;

        if (_places.Length < _particles.Length)
        {
            _places = new SKRotationScaleMatrix[_particles.Length];
            _colours = new SKColor[_particles.Length];
            _cuts = new SKRect[_particles.Length];
            Array.Fill(_cuts, SKRect.Create(ParticlePictures.Size, ParticlePictures.Size));
        }

        for (var i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            var share = particle.Age / particle.Life;
            var size = SizeOf(particle) / ParticlePictures.Size;
            _places[i] = SKRotationScaleMatrix.Create(
                size,
                -float.DegreesToRadians(particle.Angle),
                middle.X + particle.Place.X,
                middle.Y - particle.Place.Y,
                ParticlePictures.Size / 2f,
                ParticlePictures.Size / 2f);
            _colours[i] = ColourAt(share, tint);
        }

        Array.Clear(_places, _count, _places.Length - _count);
        paint.BlendMode = emitter.IsLight ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        canvas.DrawAtlas(picture, _cuts, _places, _colours, SKBlendMode.Modulate, new SKSamplingOptions(_filter), paint);
    }

    private SKColor ColourAt(float share, Colour tint)
    {
        var strength = 1f;
        if (share < emitter.FadeIn)
            strength = share / emitter.FadeIn;
        else if (share > 1 - emitter.FadeOut)
            strength = (1 - share) / emitter.FadeOut;

        var colour = emitter.Start.Towards(emitter.End, share).Times(tint);
        return new SKColor(colour.Red, colour.Green, colour.Blue, (byte)(colour.Alpha * strength));
    }

    private float SizeOf(in Particle particle) => particle.Size * float.Lerp(1, emitter.Growth, particle.Age / particle.Life);

    private void Emit(float seconds, IRandomSource chance)
    {
        _time += seconds;
        var time = _time - emitter.Delay;
        if (time < 0)
            return;

        if (!_hasBurst)
        {
            _hasBurst = true;
            for (var i = 0; i < emitter.Burst; i++)
                Add(chance);
        }

        _due += emitter.Rate * Math.Min(seconds, time);
        for (; _due >= 1; _due--)
            Add(chance);

        if (time < emitter.Duration)
            return;

        if (emitter.Loops)
        {
            _time -= emitter.Duration;
            _hasBurst = false;
        }
        else
        {
            IsEmitting = false;
        }
    }

    private void Add(IRandomSource chance)
    {
        if (_count == _particles.Length)
            Array.Resize(ref _particles, _count * 2);

        var angle = float.DegreesToRadians(emitter.Direction + (chance.Float(0, 1) - 0.5f) * emitter.Spread);
        _particles[_count++] = new Particle
        {
            Place = chance.PointInCircle(emitter.Radius),
            Speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * emitter.Speed.RandomRange(chance),
            Angle = emitter.Spin == default ? 0 : chance.Float(0, 360),
            Spin = emitter.Spin.RandomRange(chance),
            Size = emitter.Size.RandomRange(chance),
            Life = Math.Max(emitter.Life.RandomRange(chance), 0.01f),
        };
    }

    private void FindBounds()
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var i = 0; i < _count; i++)
        {
            // A square that turns reaches out by its diagonal.
            var reach = new Vector2(SizeOf(_particles[i]) * 0.71f);
            min = Vector2.Min(min, _particles[i].Place - reach);
            max = Vector2.Max(max, _particles[i].Place + reach);
        }

        Bounds = _count == 0 ? default : new SKRect(min.X, min.Y, max.X, max.Y);
    }
}

internal struct Particle
{
    public Vector2 Place;
    public Vector2 Speed;
    public float Angle;
    public float Spin;
    public float Size;
    public float Age;
    public float Life;
}
