using Foundation.Values;

namespace Engine.Widgets;

/// <summary>What lifts a box off the ground.</summary>
/// <param name="Blur">How softly it ends, in units.</param>
/// <param name="Drop">How far it falls below the box.</param>
public readonly record struct Shadow(float Blur, float Drop, Colour Colour)
{
    public static Shadow Panel => new(22, 10, Colour.Black.WithOpacity(0.42f));

    public static Shadow Card => new(12, 4, Colour.Black.WithOpacity(0.32f));

    /// <summary>Light around what the player should look at.</summary>
    public static Shadow Glow => new(16, 0, Theme.Gold.WithOpacity(0.45f));

    internal float Reach => Blur * 2 + MathF.Abs(Drop);

    internal Shadow Towards(Shadow other, float share) =>
        new(float.Lerp(Blur, other.Blur, share), float.Lerp(Drop, other.Drop, share), Colour.Towards(other.Colour, share));
}
