using System.Numerics;
using Geography;
using SkiaSharp;

namespace Client.Shell;

/// <summary>The part of the world that a backdrop shows.</summary>
/// <param name="Center">The point of the map in the middle of the screen.</param>
/// <param name="Width">How many units of the map the screen is wide.</param>
public readonly record struct BackdropView(Vector2 Center, float Width)
{
    private const float FramingRoom = 1.35f;
    private const float ScreenShape = 16 / 9f;

    public static BackdropView World { get; } = new(new Vector2(17.25f, 18.4f), 345);

    public static BackdropView Of(MapCountry country)
    {
        var bounds = country.MainRegion.Bounds;
        return new BackdropView(bounds.Center, FramingRoom * Math.Max(bounds.Width, bounds.Height * ScreenShape));
    }

    /// <summary>Lines are as thick on the screen from near as from far.</summary>
    /// <param name="width">In units of the map, where the whole world is seen.</param>
    public float Line(float width) => width * Width / World.Width;

    /// <summary>Lets what follows be drawn in units of the map.</summary>
    /// <returns>How large a unit becomes.</returns>
    public float Apply(SKCanvas canvas, float width, float height)
    {
        var scale = width / Width;
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(scale, -scale);
        canvas.Translate(-Center.X, -Center.Y);
        return scale;
    }
}
