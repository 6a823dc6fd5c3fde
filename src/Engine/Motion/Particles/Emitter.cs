using System.Numerics;
using Foundation.Values;

namespace Engine.Motion.Particles;

/// <summary>One kind of particles in an effect: their number, direction, lifetime and look.</summary>
public sealed record Emitter
{
    public ParticleShape Shape { get; init; }

    /// <summary>Is drawn instead of the shape.</summary>
    public Picture? Picture { get; init; }

    /// <summary>How many come at once at the start.</summary>
    public int Burst { get; init; }

    /// <summary>How many come each second after that.</summary>
    public float Rate { get; init; }

    /// <summary>Seconds for which it goes on giving particles.</summary>
    public float Duration { get; init; }

    public float Delay { get; init; }

    public bool Loops { get; init; }

    /// <summary>Seconds that a particle lives.</summary>
    public Range2 Life { get; init; } = new(0.5f, 1);

    /// <summary>Units a second.</summary>
    public Range2 Speed { get; init; }

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public float Direction { get; init; } = 90;

    /// <summary>How many degrees lie between the outermost ways; 360 is all around.</summary>
    public float Spread { get; init; } = 360;

    /// <summary>How far from the middle a particle may begin.</summary>
    public float Radius { get; init; }

    /// <summary>Units in each second, added in each second: for falling leaves and rising smoke.</summary>
    public Vector2 Pull { get; init; }

    /// <summary>How much of its speed the air takes each second.</summary>
    public float Drag { get; init; }

    public Range2 Size { get; init; } = new(10, 10);

    /// <summary>How many times its first size it has at its end.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>Degrees a second.</summary>
    public Range2 Spin { get; init; }

    public Colour Start { get; init; } = Colour.White;

    public Colour End { get; init; } = Colour.White;

    /// <summary>The share of its life in which it appears, and that in which it fades.</summary>
    public float FadeIn { get; init; } = 0.05f;

    public float FadeOut { get; init; } = 0.5f;

    /// <summary>Adds light to what lies behind instead of covering it.</summary>
    public bool IsLight { get; init; }

    /// <summary>Seconds until the last particle is gone.</summary>
    internal float Length => Delay + Duration + Life.Max;
}

/// <summary>What a particle looks like that has no picture of its own.</summary>
public enum ParticleShape
{
    /// <summary>A soft point of light.</summary>
    Glow,

    /// <summary>A round grain with an edge.</summary>
    Dot,
}
