using SkiaSharp;

namespace PictureBuilder.Portraits;

/// <summary>The one manager who is no human being.</summary>
public static class Robot
{
    private static readonly Ink Tin = "#B9C4C6";
    private static readonly Ink Enamel = "#C4573E";
    private static readonly Ink Brass = "#D9A441";
    private static readonly Ink Lamp = "#FFE7A0";

    public static SKPicture Paint()
    {
        using var recorder = new SKPictureRecorder();
        var easel = new Easel(recorder.BeginRecording(SKRect.Create(Portrait.Size)));
        Ink wall = "#3C5560";
        Ink glow = "#F2C27A";
        Ink night = "#0A101A";
        easel.Wall(
            SKRect.Create(Portrait.Size),
            new SKPoint(216, 310),
            510,
            [wall.Mix(glow, 0.36f), wall.Mix(glow, 0.16f), wall, wall.Mix(night, 0.64f)],
            [0, 0.34f, 0.58f, 1]);
        PaintBody(easel);
        easel.At(300, 352, -4, 1.1f, () => PaintHead(easel));
        easel.Foot(new SKRect(0, 585, Portrait.Size.Width, Portrait.Size.Height), night.Sheer(0.7f));
        return recorder.EndRecording();
    }

    private static void PaintBody(Easel e)
    {
        e.Form("M70 800L92 640Q104 588 170 580H430Q496 588 508 640L530 800Z", Enamel, 0.16f);
        e.Ball(108, 640, 46, 46, Tin);
        e.Ball(492, 640, 46, 46, Tin);
        for (var i = 0; i < 4; i++)
            e.Box(252 - i * 3, 500 + i * 22, 96 + i * 6, 20, Tin.Dark(0.16f + i % 2 * 0.14f), 9);
        e.Box(196, 622, 208, 110, Tin, 14, 0.12f);
        e.Ball(244, 674, 25, 25, "#F0E6D2", 0.16f);
        e.Line("M244 674L258 658", Enamel.Dark(0.2f), 5);
        foreach (var (i, light) in ((Ink[])["#7CC4A2", Brass, Enamel]).Index())
            e.Ball(302 + i * 34, 674, 11, 11, light);
    }

    private static void PaintHead(Easel e)
    {
        e.Line("M0 -150V-208", Tin.Dark(0.3f), 9);
        e.Glow(0, -222, 60, Lamp.Sheer(0.5f));
        e.Ball(0, -222, 19, 19, Enamel);
        foreach (var side in new[] { -1, 1 })
        {
            e.Box(side * 142 - 22, -52, 44, 78, Brass, 12);
            e.Ball(side * 166, -13, 13, 20, Enamel);
        }

        e.Box(-136, -150, 272, 288, Tin, 46, 0.12f);
        e.Shape("M-92 -136H30L-40 -104H-118Q-114 -130 -92 -136Z", Tin.Lit(0.5f).Sheer(0.7f));
        foreach (var (x, y) in new[] { (-112, -112), (112, -112), (-112, 106), (112, 106) })
            e.Ball(x, y, 7, 7, Tin.Dark(0.3f));

        foreach (var side in new[] { -1, 1 })
        {
            e.Ball(side * 58, -28, 46, 46, Tin.Dark(0.42f));
            e.Oval(side * 58, -28, 35, 35, "#1C2A30");
            e.Glow(side * 58, -28, 40, Lamp.Sheer(0.9f));
            e.Oval(side * 58 + 5, -26, 16, 16, Lamp);
            e.Oval(side * 58 - 2, -33, 5, 5, "#FFFFFF");
        }

        // One brow higher than the other, as a human touch.
        e.Line("M-98 -92L-24 -88M24 -98L98 -112", Enamel.Dark(0.1f), 12);
        e.Box(-64, 54, 128, 44, "#26343A", 20, 0.1f);
        for (var i = 0; i < 5; i++)
            e.Flat(-50 + i * 21, 62, 15, 28 - Math.Abs(i - 2) * 3, i % 2 == 0 ? Brass : Brass.Lit(0.2f), 5);
    }
}
