using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>
/// The hour in which a country is painted: the sky from its top down to the horizon, water from far to near, the dark plants in front,
/// and how the light changes the colours of all that stands in it.
/// </summary>
public sealed record Light(SKColor Top, SKColor Sky, SKColor Low, SKColor Horizon, SKColor Sun, SKColor Frame, SKColor WaterFar,
    SKColor WaterMid, SKColor WaterNear, SKColor Tint, int Stars)
{
    public static readonly IReadOnlyDictionary<string, Light> All = new Dictionary<string, Light>
    {
        ["gold"] = Of("#17304B #47788A #E3B277 #F8D795 #FFF1C9 #1D2A2C #E0BB85 #4F8A8C #12384C #FFF3E0"),
        ["night"] = Of("#0B1830 #1B4361 #5F94A0 #D8DFC4 #F7F3D6 #0B1A26 #CFDCC6 #5F9A9E #10304A #B9CBD6", 60),
        ["rose"] = Of("#28375F #7A7AA8 #EAB3AB #FBDCBC #FFF0DC #1E2A3C #F3CDBC #9597BA #3B4A78 #F8EAF0"),
        ["sea"] = Of("#0F3350 #2A8594 #F2B57A #FDDCA4 #FFF2CC #0C2B2A #F0CB9A #4FA3A0 #0F4A60 #FFF8EA"),
        ["dusk"] = Of("#1E244C #5C5B90 #E59C88 #FCD3A4 #FFF0CF #171A33 #DFA596 #6B6590 #1F2850 #EBDCE6", 40),
        ["red"] = Of("#2B2748 #A2504C #F09A55 #FFD47F #FFF0BD #2C1B24 #F8BE7C #A8645E #3C2746 #FFDFC2"),
        ["clear"] = Of("#123A5E #4B8FB0 #BFDCCF #F8EEC6 #FFF8DC #1D3A2C #DDE9D4 #6DB0BA #1B5470 #FFFFFF"),
        ["noon"] = Of("#0E2857 #2F6CAB #A9CDE4 #FDE6D2 #FFFAF0 #16263F #E3E8EC #6EA5CF #174A86 #F8FCFF"),
    };

    /// <summary>The edges of a picture darken in the tone of its own sky, never in grey.</summary>
    public SKColor Edge => Mix(Top, SKColors.Black, 0.55f);

    public SKColor Haze => Mix(Low, Horizon, 0.6f);

    public static SKColor Mix(SKColor from, SKColor to, float share) => new(
        (byte)(from.Red + (to.Red - from.Red) * share),
        (byte)(from.Green + (to.Green - from.Green) * share),
        (byte)(from.Blue + (to.Blue - from.Blue) * share),
        (byte)(from.Alpha + (to.Alpha - from.Alpha) * share));

    /// <returns>How a thing of this colour looks in the light.</returns>
    public SKColor On(SKColor colour) => new(
        (byte)(colour.Red * Tint.Red / 255), (byte)(colour.Green * Tint.Green / 255), (byte)(colour.Blue * Tint.Blue / 255), colour.Alpha);

    /// <summary>
    /// Ground of a colour, from the horizon (0), where it melts into the air, to the viewer's feet (1), where it lies in shade.
    /// </summary>
    public SKColor Ground(string colour, float nearness)
    {
        var lit = On(SKColor.Parse(colour));
        return nearness < 0.4f ? Mix(lit, Haze, 0.5f - nearness * 1.25f) : Mix(lit, Frame, (nearness - 0.4f) * 0.95f);
    }

    private static Light Of(string colours, int stars = 0)
    {
        var c = colours.Split(' ').Select(SKColor.Parse).ToArray();
        return new Light(c[0], c[1], c[2], c[3], c[4], c[5], c[6], c[7], c[8], c[9], stars);
    }
}
