/*
 * Draws three balls that rest on a palm, built upwards from about y 0 into negative y. All links a
 * name to a Way.OnPalm Thing and its drawing method. Markings that would overrun the football or
 * rugby ball are cut to its outline with Easel.Common, and a sheer shadow goes on last.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>The balls of the games that whole nations play.</summary>
public static class Balls
{
    public static readonly Dictionary<string, Thing> All = new()
    {
        ["ball"] = new(Way.OnPalm, Football),
        ["rugby-ball"] = new(Way.OnPalm, RugbyBall),
        ["baseball"] = new(Way.OnPalm, (easel, _) => Baseball(easel)),
    };

    private static void Football(Easel e, Ink bright)
    {
        var ball = Easel.OvalPath(0, -72, 72, 72);
        e.Shape(ball, "#EFE8DA");
        foreach (var (x, y) in new[] { (0f, -72f), (-58f, -104f), (58f, -104f), (-42f, -14f), (42f, -14f), (0f, -146f) })
        {
            // Five corners lie 21 units from the patch centre. Starting at -1.57, a quarter turn
            // back, puts the first corner on top: the middle patch peaks at y -93, where the
            // upward seam begins.
            var patch = Easel.Corners(Enumerable.Range(0, 5)
                .Select(i => MathF.Tau * i / 5 - 1.57f)
                .Select(angle => (x + MathF.Cos(angle) * 21, y + MathF.Sin(angle) * 21)));
            // The top patch is centred at y -146, above the ball's edge at -144, so without this
            // cut it would stick out.
            e.Shape(Easel.Common(patch, ball), bright.Dark(0.2f));
        }

        e.Line("M0 -92V-126M-20 -78L-40 -94M20 -78L40 -94M-13 -54L-30 -32M13 -54L30 -32", ((Ink)"#8F8578").Sheer(0.8f), 4);
        e.Shape(Easel.Common(ball, Easel.Path("M26 -160Q70 -70 10 10H120V-160Z")), ((Ink)"#1A0E20").Sheer(0.22f));
    }

    private static void RugbyBall(Easel e, Ink bright) => e.At(0, -66, -24, 1, () =>
    {
        var ball = Easel.Path("M-98 0C-84 -44 -44 -62 0 -62C44 -62 84 -44 98 0C84 44 44 62 0 62C-44 62 -84 44 -98 0Z");
        e.Shape(ball, "#EFE8DA");
        var wave = Easel.Path("M-110 -8C-60 -30 -30 -10 0 14C34 40 70 34 110 4V40C64 66 20 60 -12 36C-44 12 -70 16 -110 30Z");
        e.Shape(Easel.Common(ball, wave), bright);
        e.Line("M-94 -4C-50 -32 50 -32 94 -4", "#A89E8E", 3.5f);
        e.Shape(Easel.Common(ball, Easel.Path("M-70 70Q50 56 104 -30H130V80H-70Z")), ((Ink)"#1A0E20").Sheer(0.22f));
    });

    private static void Baseball(Easel e)
    {
        e.Ball(0, -58, 56, 56, "#F1EBDF", 0.16f);
        foreach (var side in new[] { -1, 1 })
        {
            e.Line($"M{side * 40} -96Q{side * 8} -58 {side * 40} -20", "#C4443A", 4);
            for (var i = 0; i < 5; i++)
            {
                var y = -86 + i * 14;
                // Follows the seam curve above by a parabola: x is 25 at y -58 and about 33 at y
                // -86 or -30. Reshaping the seam means refitting these numbers, or the stitches
                // drift off it.
                var x = 25 + (y + 58) * (y + 58) * 0.0105f;
                e.Line($"M{side * (x - 7)} {y + 4}L{side * (x + 7)} {y - 4}", "#C4443A", 3.5f);
            }
        }
    }
}
