using Foundation.Values;

namespace Engine.Motion.Particles;

/// <summary>The effects that the game's views share, in units of the screen. On the map the scale of their object makes them fit.</summary>
public static class ParticleEffects
{
    private static readonly Colour Flame = Colour.Parse("#FFB347");
    private static readonly Colour Ember = Colour.Parse("#E2522B");
    private static readonly Colour Dust = Colour.Parse("#6B4A3C");
    private static readonly Colour GlowingSmoke = Colour.Parse("#F0BE86");
    private static readonly Colour Ash = Colour.Parse("#4A4B52");
    private static readonly Colour Gold = Colour.Parse("#F5C451");

    /// <summary>Something hits the ground.</summary>
    public static IReadOnlyList<Emitter> Explosion { get; } =
    [
        new Emitter { Burst = 1, Life = new(0.18f, 0.18f), Size = new(190, 190), Growth = 1.3f, Start = Colour.White, End = Flame, FadeOut = 0.8f, IsLight = true },
        new Emitter
        {
            Shape = ParticleShape.Smoke, Burst = 12, Life = new(0.8f, 1.6f), Speed = new(30, 130), Drag = 2.6f, Pull = new(0, 26),
            Size = new(46, 84), Growth = 2, Spin = new(-50, 50), Start = Ash, End = Colour.Parse("#26272C"), FadeOut = 0.8f, Radius = 10,
        },
        new Emitter
        {
            Burst = 13, Life = new(0.3f, 0.7f), Speed = new(50, 240), Drag = 4, Size = new(34, 74), Growth = 0.4f, Start = Flame, End = Ember,
            FadeOut = 0.7f, IsLight = true,
        },
        new Emitter
        {
            Shape = ParticleShape.Spark, Burst = 22, Life = new(0.35f, 0.9f), Speed = new(180, 460), Drag = 1.6f, Pull = new(0, -420),
            Size = new(16, 34), Growth = 0.3f, Start = Colour.White, End = Flame, IsLight = true,
        },
    ];

    /// <summary>A missile is caught in the air.</summary>
    public static IReadOnlyList<Emitter> AirExplosion { get; } =
    [
        new Emitter { Burst = 1, Life = new(0.16f, 0.16f), Size = new(120, 120), Growth = 1.4f, End = Gold, FadeOut = 0.8f, IsLight = true },
        new Emitter { Shape = ParticleShape.Ring, Burst = 1, Life = new(0.45f, 0.45f), Size = new(40, 40), Growth = 4.5f, FadeOut = 1, IsLight = true },
        new Emitter
        {
            Shape = ParticleShape.Spark, Burst = 30, Life = new(0.25f, 0.7f), Speed = new(120, 380), Drag = 2.4f, Size = new(14, 30), Growth = 0.2f,
            Start = Colour.White, End = Gold, IsLight = true,
        },
        new Emitter
        {
            Shape = ParticleShape.Smoke, Burst = 6, Life = new(0.6f, 1.1f), Speed = new(15, 60), Drag = 2, Size = new(34, 54), Growth = 1.9f,
            Spin = new(-40, 40), Start = Ash, End = Ash, FadeOut = 0.9f,
        },
    ];

    /// <summary>A flash, a wave over the land, and a cloud like a mushroom that stays for a while.</summary>
    public static IReadOnlyList<Emitter> NuclearExplosion { get; } =
    [
        new Emitter
        {
            // Dust that runs over the ground.
            Shape = ParticleShape.Smoke, Burst = 30, Life = new(2.4f, 3.8f), Speed = new(160, 420), Drag = 3, Size = new(60, 100), Growth = 1.6f,
            Spin = new(-30, 30), Start = Dust, End = Ash, FadeOut = 0.6f,
        },
        new Emitter
        {
            // The stem.
            Shape = ParticleShape.Smoke, Burst = 14, Rate = 30, Duration = 0.8f, Life = new(2.8f, 4), Speed = new(60, 640), Spread = 7, Drag = 2.6f,
            Size = new(56, 80), Growth = 1.5f, Spin = new(-30, 30), Start = GlowingSmoke, End = Dust, FadeOut = 0.4f, Radius = 8,
        },
        new Emitter
        {
            // The cap: all fly equally far, so they end in an arch.
            Shape = ParticleShape.Smoke, Burst = 54, Delay = 0.1f, Life = new(3, 4.2f), Speed = new(600, 760), Spread = 62, Drag = 2.6f, Pull = new(0, 10),
            Size = new(80, 130), Growth = 1.7f, Spin = new(-40, 40), Start = GlowingSmoke, End = Dust, FadeOut = 0.4f, Radius = 16,
        },
        new Emitter
        {
            Burst = 22, Delay = 0.1f, Life = new(1, 2.2f), Speed = new(480, 700), Spread = 44, Drag = 2.6f, Size = new(70, 130),
            Start = Flame, End = Ember, FadeIn = 0.2f, FadeOut = 0.8f, Radius = 20, IsLight = true,
        },
        new Emitter { Burst = 1, Life = new(0.9f, 0.9f), Size = new(560, 560), Growth = 1.5f, End = Flame, FadeOut = 0.9f, IsLight = true },
        new Emitter { Shape = ParticleShape.Ring, Burst = 2, Life = new(1.1f, 1.5f), Size = new(70, 90), Growth = 9, Start = Colour.White, End = Flame, FadeOut = 1, IsLight = true },
    ];

    /// <summary>The fire behind a missile. Let it leave its trail.</summary>
    public static IReadOnlyList<Emitter> EngineFire { get; } =
    [
        new Emitter
        {
            Shape = ParticleShape.Smoke, Rate = 40, Duration = 1, Loops = true, Life = new(0.7f, 1.3f), Speed = new(0, 12), Size = new(12, 18),
            Growth = 2.6f, Spin = new(-60, 60), Start = Colour.Parse("#B9BCC6"), End = Ash, FadeOut = 0.9f,
        },
        new Emitter { Rate = 50, Duration = 1, Loops = true, Life = new(0.12f, 0.3f), Size = new(16, 26), Growth = 0.3f, Start = Colour.White, End = Ember, IsLight = true },
    ];

    /// <summary>Something is bought: a few sparks, since it happens all the time and the price has to stay readable.</summary>
    public static IReadOnlyList<Emitter> Purchase { get; } =
    [
        new Emitter
        {
            Shape = ParticleShape.Dot, Burst = 12, Life = new(0.4f, 0.75f), Speed = new(110, 250), Spread = 130, Pull = new(0, -480), Size = new(4, 8),
            Growth = 0.5f, Start = Gold, End = Colour.Parse("#C98A2B"), FadeOut = 0.6f,
        },
    ];

    /// <summary>A card is turned over.</summary>
    public static IReadOnlyList<Emitter> Reveal { get; } =
    [
        new Emitter { Burst = 1, Life = new(0.6f, 0.6f), Size = new(320, 320), Growth = 1.4f, End = Gold, FadeOut = 0.9f, IsLight = true },
        new Emitter
        {
            Burst = 34, Life = new(0.6f, 1.5f), Speed = new(60, 300), Drag = 2.2f, Pull = new(0, -50), Size = new(8, 26), Growth = 0.2f,
            Start = Colour.White, End = Gold, Radius = 30, IsLight = true,
        },
    ];

    /// <summary>Paper that rains over a won game.</summary>
    public static IReadOnlyList<Emitter> Confetti { get; } =
    [
        .. new[] { "#F5C451", "#5FB3A1", "#E2725B", "#EDE6D6" }.Select(colour => new Emitter
        {
            Shape = ParticleShape.Paper, Burst = 16, Rate = 14, Duration = 2, Life = new(2.2f, 3.6f), Speed = new(160, 980), Spread = 150, Drag = 1.8f,
            Pull = new(0, -190), Size = new(12, 20), Spin = new(-420, 420), Start = Colour.Parse(colour), End = Colour.Parse(colour), FadeOut = 0.2f,
        }),
    ];

    /// <summary>Small lights that rise from something precious.</summary>
    public static IReadOnlyList<Emitter> Sparkles { get; } =
    [
        new Emitter
        {
            Rate = 9, Duration = 1, Loops = true, FillsWidget = true, Life = new(0.8f, 1.8f), Speed = new(8, 34), Spread = 40, Size = new(10, 26),
            Growth = 0.3f, Start = Colour.White, End = Gold, FadeIn = 0.3f, FadeOut = 0.6f, IsLight = true,
        },
    ];
}
