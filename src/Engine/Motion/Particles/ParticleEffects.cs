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
}
