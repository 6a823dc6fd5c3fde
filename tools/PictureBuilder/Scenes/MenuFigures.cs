/*
 * Records the menu's figures as Skia drawings and writes each to its own .skp file in a "menu"
 * folder. Paint is the way in: it hands painters to its local function Keep with the size of one
 * frame, and a moving figure is one painter called with a different number per frame. Painters
 * keep no state and draw in units of their frame, y growing downward, so a size changed in Paint
 * must still fit the painter's coordinates. Corner and lids share the eye centres; the still
 * rocket and its flight share one drawing.
 */
using PictureBuilder.Portraits;
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>
/// Draws what lives in the landscape of the main menu: an owl on her post, a box with a button, the rocket beside it, and birds far away.
/// Pictures that move stand beside each other in one file.
/// </summary>
public static class MenuFigures
{
    /// <summary>
    /// Rocket frames come first in the firework strip, so this number also sets where the burst
    /// begins: after 10 frames spaced 1040 apart, at x 10400.
    /// </summary>
    private const int RocketFrames = 10;
    private const int BurstFrames = 18;

    private static readonly Ink Bank = "#14202A";
    private static readonly Ink Feathers = "#7A6258";
    private static readonly Ink Cream = "#E2C9A4";
    private static readonly Ink Red = "#D9483A";
    private static readonly Ink Gold = "#F2C14E";
    private static readonly Ink Night = "#16131C";
    /// <summary>
    /// Must stay below Gold, since static fields are set in the order they are written. The order
    /// of the entries counts too: the rocket's trail uses only the first two.
    /// </summary>
    private static readonly Ink[] Sparks = [Gold, "#FBF0D2", "#F08A6C", "#7FD0C4"];

    /// <summary>All positions are those of the corner: its width and height in units of the screen.</summary>
    private static readonly SKSize Corner = new(620, 420);

    private static readonly (float X, float Y, float Size)[] Flock =
        [(150, 30, 1), (118, 20, 0.85f), (124, 48, 0.9f), (84, 14, 0.75f), (92, 62, 0.8f), (48, 12, 0.7f)];

    /// <summary>
    /// In units of the corner. PaintLids moves the same points into its own frame, so owl and lids
    /// stay matched when an eye moves a little.
    /// </summary>
    private static readonly SKPoint[] Eyes = [new(452, 97), new(488, 97)];

    public static void Paint(string pictures)
    {
        // An existing folder is kept, and files of the same name in it are overwritten.
        var folder = Directory.CreateDirectory(Path.Combine(pictures, "menu")).FullName;
        Keep("corner", Corner, PaintCorner);
        Keep("pupil", new SKSize(16, 16), PaintPupil);
        Keep("lids", new SKSize(80, 40), e => PaintLids(e, 0.5f), e => PaintLids(e, 1));
        Keep("button", new SKSize(100, 80), e => PaintButton(e, 0), e => PaintButton(e, 1));
        Keep("rocket", new SKSize(40, 130), PaintRocket);
        // From frame to frame the wing tips go from raised (-9) through -3 to lowered (5), then
        // level (0).
        Keep("birds", new SKSize(180, 80), [.. new[] { -9f, -3, 5, 0 }.Select(wing => (Action<Easel>)(e => PaintBirds(e, wing)))]);
        // Counting from 1 makes each part end at exactly 1 and never show 0: the flight runs 0.1
        // to 1, the burst 1/18 to 1.
        Keep("firework", new SKSize(520, 864), [
            .. Enumerable.Range(1, RocketFrames).Select(frame => (Action<Easel>)(e => PaintFlight(e, frame / (float)RocketFrames))),
            .. Enumerable.Range(1, BurstFrames).Select(frame => (Action<Easel>)(e => PaintBurst(e, frame / (float)BurstFrames))),
        ]);

        void Keep(string name, SKSize size, params Action<Easel>[] frames)
        {
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(SKRect.Create(size));
            foreach (var frame in frames)
            {
                frame(new Easel(canvas));
                // The shifts add up, so frame n starts at 2 * n * width. The empty width between
                // frames leaves room for strokes that spill over an edge.
                canvas.Translate(2 * size.Width, 0);
            }

            using var picture = recorder.EndRecording();
            using var steps = picture.Serialize();
            File.WriteAllBytes(Path.Combine(folder, name + ".skp"), steps.ToArray());
        }
    }

    private static void PaintCorner(Easel e)
    {
        // The dark bank with which every landscape ends, grown into a hill.
        PaintOwl(e);
        // Blades of grass follow the slope from x 224 to 612.5. The remainders vary lean (-8 to 8)
        // and height (8 to 20 above y) without chance, so every run draws the same. Their roots,
        // 30 below, vanish under the bank, which is drawn afterwards along with the owl's post.
        for (var i = 0; i < 22; i++)
        {
            var x = 224 + i * 18.5f;
            var y = 306 - (x - 224) * 0.1f;
            e.Line($"M{x} {y + 30}Q{x + 2} {y + 4} {x + i % 5 * 4 - 8} {y - 8 - i * 7 % 13}", Bank, 3);
        }

        e.Shape("M0 420C90 414 130 326 250 306C370 286 500 280 620 268V420Z", Bank);
        e.Shape("M60 420C150 410 180 350 290 332C400 314 520 318 620 304V420Z", Bank.Dark(0.4f));
        PaintBox(e);
    }

    private static void PaintBox(Easel e)
    {
        Ink wood = "#8E6544";
        // Drawn before the box, whose right side at x 334 hides the start of the wire.
        e.Line("M330 292C346 312 356 306 371 296", Night, 3);
        e.Box(256, 256, 78, 50, wood, 4, 0.14f);
        e.Flat(256, 272, 78, 2.5f, wood.Dark(0.4f));
        e.Flat(256, 288, 78, 2.5f, wood.Dark(0.4f));
        e.Flat(272, 249, 46, 9, "#B9C1C9", 3);
    }

    private static void PaintOwl(Easel e)
    {
        Ink wood = "#5C4A40";
        e.Box(450, 172, 40, 126, wood, 4, 0.3f);
        e.Line("M462 190V230M476 206V262M466 250V282", wood.Dark(0.35f), 2.5f);

        e.Form("M430 92L425 50L456 68Z", Feathers);
        e.Form("M510 92L515 50L484 68Z", Feathers.Dark(0.2f));
        e.Form("M470 60C508 60 522 92 520 128C518 160 498 180 470 180C442 180 422 160 420 128C418 92 432 60 470 60Z", Feathers, 0.16f);
        e.Shape("M470 118C492 118 500 134 498 150C496 166 486 174 470 174C454 174 444 166 442 150C440 134 448 118 470 118Z", Cream);
        // Rows of 4, 3 and 2 feathers, each shifted by half the spacing of 12, so all stay centred
        // on x 470.
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < 4 - row; i++)
                e.Line($"M{452 + i * 12 + row * 6 - 4} {134 + row * 12}q4 5 8 0", Feathers, 2.5f);

        e.Form("M421 116C412 140 420 164 440 174C436 154 434 134 434 116Z", Feathers.Dark(0.28f));
        e.Form("M519 116C528 140 520 164 500 174C504 154 506 134 506 116Z", Feathers.Dark(0.38f));
        foreach (var eye in Eyes)
            e.Oval(eye.X, eye.Y, 20, 21, Cream);

        foreach (var eye in Eyes)
        {
            e.Oval(eye.X, eye.Y, 15, 15, Feathers.Dark(0.5f));
            e.Oval(eye.X, eye.Y, 13.5f, 13.5f, Gold);
        }

        e.Form("M470 102L462 110L470 124L478 110Z", "#E8853A");
        e.Line("M456 180V174M463 181V174M477 181V174M484 180V174", "#E8853A", 5);
    }

    private static void PaintPupil(Easel e)
    {
        e.Oval(8, 8, 7.5f, 7.5f, Night);
        e.Oval(5.5f, 5.5f, 2, 2, "#FFFFFF");
    }

    /// <param name="share">How far the eyes are closed.</param>
    private static void PaintLids(Easel e, float share)
    {
        foreach (var eye in Eyes)
        {
            // Takes the frame's origin as (430, 77) of the corner, which puts the eyes at (22, 20)
            // and (58, 20).
            var (x, y) = (eye.X - 430, eye.Y - 77);
            // The lid is the part of the eye's circle inside a box growing from the top: at 0.5 it
            // ends at the centre, at 1 it covers the whole circle. Its radius of 15.5 just exceeds
            // the eye's 15.
            var lid = Easel.Common(Easel.OvalPath(x, y, 15.5f, 15.5f), Easel.BoxPath(x - 16, y - 16, 32, 32 * share, 0));
            e.Shape(lid, Feathers.Dark(0.1f));
            var edge = y - 20 + 30 * share;
            e.Line($"M{x - 13} {edge}Q{x} {edge + 6 + 2 * share} {x + 13} {edge}", Feathers.Dark(0.55f), 2.5f);
        }
    }

    /// <param name="light">1 where it shines.</param>
    private static void PaintButton(Easel e, float light)
    {
        if (light > 0)
            e.Glow(50, 42, 38, Red.Lit(0.3f).Sheer(0.6f));

        e.Form("M33 54C33 38 40 32 50 32C60 32 67 38 67 54Z", Red.Lit(light * 0.35f), 0.2f);
        e.Line("M40 42Q42 37 48 36", "#FFD8CC", 3);
    }

    private static void PaintRocket(Easel e)
    {
        e.Line("M20 60V126", "#B98A5A", 4);
        e.Box(11, 26, 18, 48, Red, 2, 0.3f);
        e.Flat(11, 38, 18, 6, Cream);
        e.Flat(11, 54, 18, 6, Cream);
        e.Form("M6 28L20 3L34 28Z", Gold);
    }

    /// <param name="wing">How high the tips of the wings are.</param>
    private static void PaintBirds(Easel e, float wing)
    {
        Ink far = "#1C2836";
        // Only tips and curves follow the wing; the body stays between -2 and 3. Smaller numbers
        // lift the tips, as y grows downward.
        var (upper, lower) = (wing * 0.8f - 4, wing * 0.5f + 1);
        var bird = $"M-18 {wing}Q-8 {upper} 0 -2Q8 {upper} 18 {wing}Q8 {lower} 2 3L-2 3Q-8 {lower} -18 {wing}Z";
        foreach (var (x, y, size) in Flock)
            e.At(x, y, 0, size, () => e.Shape(bird, far.Sheer(0.85f)));
    }

    private static void PaintFlight(Easel e, float way)
    {
        // Climbs fast and slows towards the top: y is 655 in the first frame, 375 halfway and 250
        // at the end, near the burst's centre at 262.
        var y = 750 - 500 * (1 - (1 - way) * (1 - way));
        e.Glow(260, y + 100, 50, Gold.Sheer(0.7f));
        // Sparks shrink and fade down the trail while swaying wider. Much beyond nine, the radii
        // would turn negative.
        for (var i = 0; i < 9; i++)
        {
            var x = 260 + MathF.Sin(i * 2.4f + way * 30) * (3 + i);
            e.Oval(x, y + 92 + i * 13, 6 - i * 0.55f, 8 - i * 0.7f, Sparks[i % 2].Sheer(1 - i * 0.1f));
        }

        // The rocket is drawn around x 20, so this sets its axis on 260.
        e.At(260 - 20, y, 0, 1, () => PaintRocket(e));
    }

    private static void PaintBurst(Easel e, float way)
    {
        // Reach rushes out early while light holds until late: halfway both are 0.875. At the end
        // light is 0.
        var (reach, light) = (1 - MathF.Pow(1 - way, 3), 1 - way * way * way);
        // The glow's strength reaches 0 at 0.4, so the limit keeps it from going negative.
        if (way < 0.4f)
            e.Glow(260, 262, 240 * reach + 40, Cream.Sheer(0.8f - way * 2));

        for (var ring = 0; ring < 3; ring++)
        {
            var rays = 10 + ring * 4;
            for (var i = 0; i < rays; i++)
            {
                // Rings have 10, 14 and 18 rays; the middle one is turned by half a step.
                var (sin, cos) = MathF.SinCos((i + ring * 0.5f) * MathF.Tau / rays);
                var far = reach * (90 + ring * 72);
                // Sparks sink by up to 50, ever faster, as if falling.
                var (x, y) = (260 + cos * far, 262 + sin * far + 50 * way * way);
                var colour = Sparks[(ring + i % 2 * 2) % Sparks.Length].Sheer(light);
                e.Line($"M{x - cos * 34 * light} {y - sin * 34 * light - 8 * way}L{x} {y}", colour.Sheer(light * 0.5f), 3.5f);
                e.Oval(x, y, 6.5f * light + 1, 6.5f * light + 1, colour);
            }
        }
    }
}
