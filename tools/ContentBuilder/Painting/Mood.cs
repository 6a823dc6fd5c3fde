using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>The light in which a country is painted: sky from top to horizon, the sun, and the land from far to near.</summary>
public sealed record Mood(SKColor Zenith, SKColor Sky, SKColor Horizon, SKColor Sun, SKColor Far, SKColor Near, SKColor Water)
{
    public static readonly Mood Frost = Of("#16263D", "#4A6C8C", "#D9DCE0", "#FFF6E6", "#9DB0C2", "#1C2C3C", "#6F8CA3");
    public static readonly Mood Desert = Of("#2B2440", "#A8553F", "#F2B45E", "#FFE9B0", "#C98150", "#4A2420", "#B97B55");
    public static readonly Mood Tropics = Of("#0E2E3F", "#2F7F7B", "#F3C98B", "#FFF0C4", "#5E9A86", "#0F2A28", "#3E8C8C");
    public static readonly Mood Sea = Of("#12243F", "#3D6C97", "#F2B58A", "#FFE7C2", "#7D8FA8", "#16243A", "#4D7FA0");
    public static readonly Mood Meadow = Of("#1A2B44", "#56809A", "#F0CF94", "#FFF3CF", "#86A08A", "#1E3228", "#6E96A5");
    public static readonly Mood Evening = Of("#1B1B3A", "#63466F", "#EE9A6B", "#FFDCA6", "#7A5F7E", "#1D1B30", "#7B6584");
    public static readonly Mood City = Of("#101A33", "#3A4F7C", "#E7A77B", "#FFDDB0", "#5B6688", "#121A2C", "#4A638B");

    private static Mood Of(params string[] colours)
    {
        var parsed = colours.Select(SKColor.Parse).ToArray();
        return new Mood(parsed[0], parsed[1], parsed[2], parsed[3], parsed[4], parsed[5], parsed[6]);
    }

    /// <summary>The colour of land that lies between the horizon (0) and the viewer's feet (1).</summary>
    public SKColor Land(float nearness) => Mix(Far, Near, nearness);

    public static SKColor Mix(SKColor from, SKColor to, float share) => new(
        (byte)(from.Red + (to.Red - from.Red) * share),
        (byte)(from.Green + (to.Green - from.Green) * share),
        (byte)(from.Blue + (to.Blue - from.Blue) * share),
        (byte)(from.Alpha + (to.Alpha - from.Alpha) * share));
}
