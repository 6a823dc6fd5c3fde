/*
 * Records a picture of 600 by 750 of one person, built around the middle line at x = 300. The
 * constructor fixes kind, skin, hair, cloth and the width of the face; Paint then lays the parts
 * over each other from the wall to the dark at the feet. The head is drawn in its own coordinates
 * and moved down by HeadDown, while shoulders and clothing use those of the picture, so Paint
 * shifts the canvas back and forth. Colours and variants come from one Sheet made from the key,
 * and small helpers at the end fill the shapes.
 */
using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>Paints a leader from the waist up, lit from the left: a business leader, a general or a preacher.</summary>
public sealed class Portrait
{
    private const int Width = 600;
    private const int Height = 750;

    /// <summary>How far the head is set into the shoulders.</summary>
    private const int HeadDown = 46;

    /// <summary>
    /// Looks refers to these tones and to the hair colours by index, and the constructor treats
    /// skins from 3 on differently, so the order must be kept.
    /// </summary>
    private static readonly string[] Skins = ["#F0CDB0", "#E3B28C", "#C98F66", "#A66E48", "#7C4E33", "#573422"];
    private static readonly string[] Hairs = ["#17130F", "#2A1D15", "#4A3020", "#7A5230", "#B98A4E", "#8A8F96", "#C9CCD0"];
    private static readonly string[] Cloths = ["#1F3A5F", "#5B2E3F", "#2E5A50", "#6A4A2A", "#3B3B56", "#7A3B2E", "#27495A", "#4C5A2E"];

    private readonly Sheet _sheet;
    private readonly SKCanvas _canvas;
    /// <summary>
    /// 0 wears a suit and 1 a uniform; any other value is given a robe.
    /// </summary>
    private readonly int _kind;
    private readonly bool _isWoman;
    private readonly SKColor _skin;
    private readonly SKColor _hair;
    private readonly SKColor _cloth;
    /// <summary>
    /// Scales distances from the middle line but not heights: between 0.93 and 1.06, and 0.95 of
    /// that for women. The value 104 times this is half the width of the head throughout.
    /// </summary>
    private readonly float _face;

    private Portrait(SKCanvas canvas, string key, int kind, bool isWoman, string region)
    {
        _canvas = canvas;
        _sheet = new Sheet(canvas, key);
        _kind = kind;
        _isWoman = isWoman;
        // An index that stands several times in a list fills more of its places: for Northern
        // Europe tone 0 has three of six.
        var (skins, hairs) = Looks(region);
        var skin = _sheet.Pick(skins);
        _skin = SKColor.Parse(Skins[skin]);
        // Three steps: by chance one of the last two hair colours whatever the region; otherwise
        // the first colour for skins from 3 on; only then the region's own list.
        _hair = SKColor.Parse(Hairs[_sheet.Chance(4) ? _sheet.Pick(5, 6) : skin >= 3 ? 0 : _sheet.Pick(hairs)]);
        // Uniforms have their own muted cloths; the other kinds share the general list.
        _cloth = kind == 1 ? SKColor.Parse(_sheet.Pick("#3A4A3A", "#2C3A52", "#4A4636", "#3B4048")) : SKColor.Parse(_sheet.Pick(Cloths));
        _face = _sheet.Between(0.93f, 1.06f) * (isWoman ? 0.95f : 1);
    }

    public static SKPicture Paint(string key, int kind, bool isWoman, string region)
    {
        using var recorder = new SKPictureRecorder();
        // The canvas lives only as long as the recording, so the Portrait is used for this one
        // call. The finished picture passes to the caller, who disposes of it.
        new Portrait(recorder.BeginRecording(new SKRect(0, 0, Width, Height)), key, kind, isWoman, region).Paint();
        return recorder.EndRecording();
    }

    /// <summary>Which tones of skin and hair are common where somebody lives; every region has several.</summary>
    private static (int[] Skins, int[] Hairs) Looks(string region) => region switch
    {
        "Northern Europe" or "Western Europe" => ([0, 0, 0, 1, 2, 4], [1, 2, 3, 4, 4]),
        "Eastern Europe" => ([0, 0, 1], [1, 2, 3, 4]),
        "Southern Europe" or "Western Asia" or "Central Asia" => ([0, 1, 1, 2], [0, 1, 1, 2]),
        "Eastern Asia" => ([0, 1, 1], [0, 0, 1]),
        "Northern Africa" => ([1, 2, 2, 3], [0, 0, 1]),
        "South-Eastern Asia" or "Southern Asia" => ([1, 2, 3, 3], [0, 0, 1]),
        "Middle Africa" or "Western Africa" or "Eastern Africa" or "Southern Africa" or "Melanesia" => ([4, 5, 5, 4], [0, 0, 0]),
        "Caribbean" => ([3, 4, 5, 4], [0, 0, 1]),
        "Northern America" or "Australia and New Zealand" => ([0, 1, 2, 3, 4], [0, 1, 2, 3, 4]),
        _ => ([1, 2, 2, 3], [0, 0, 1]),
    };

    /// <summary>
    /// The order is what makes the parts fit: hair behind the head first, then neck, shoulders and
    /// head, and last whatever lies on the face. Each shift by HeadDown has to be undone, since the
    /// shoulders and the closing shade expect the picture's own coordinates.
    /// </summary>
    private void Paint()
    {
        PaintBackground();
        var hood = _kind == 2 && _isWoman && _sheet.Chance(5);
        // The cast cuts off the fraction, so women get 0 to 4 and men 0 to 3; staying just under
        // the next whole number keeps out a style that does not exist.
        var style = (int)_sheet.Between(0, _isWoman ? 4.99f : 3.99f);

        // From here a y of 456, a woman's chin, lands at 502 in the picture.
        _canvas.Translate(0, HeadDown);
        if (hood)
            Oval(300, 330, 158 * _face, 200, Darker(_cloth, 0.15f));
        else if (_isWoman)
            PaintHairBehind(style);

        PaintNeck();
        _canvas.Translate(0, -HeadDown);
        // Comes after the neck, whose lower end the clothing covers, and before the head, so that
        // the chin stands in front of the collar.
        PaintShoulders();
        _canvas.Translate(0, HeadDown);
        PaintHead();

        if (_kind == 1 && _sheet.Chance(2))
        {
            // The hair goes on before the cap, which covers its top and leaves the sides showing.
            PaintHairline(style);
            PaintCap();
        }
        else if (hood)
            PaintHood();
        else
            PaintHairline(style);

        if (!_isWoman)
            PaintBeard();
        // A hood rules out glasses and earrings; the chance is not even tried then.
        if (!hood && _sheet.Chance(4))
            PaintGlasses();
        if (_isWoman && !hood)
            PaintEarrings();

        _canvas.Translate(0, -HeadDown);
        PaintLight();
    }

    private void PaintBackground()
    {
        var tone = _kind switch { 0 => "#2B4668", 1 => "#4A3A36", _ => "#35505A" };
        var colour = SKColor.Parse(tone);
        using var wall = Sheet.Fade(new(0, 0), new(0, Height), [Mood.Mix(colour, SKColors.Black, 0.35f), colour, Mood.Mix(colour, SKColors.Black, 0.6f)], [0, 0.45f, 1]);
        _canvas.DrawRect(0, 0, Width, Height, wall);
        // The glow sits left of the middle, on the side from which the face is lit.
        using var glow = Sheet.Glow(new(250, 270), 330, [SKColor.Parse("#F2C27A").WithAlpha(90), SKColor.Parse("#F2C27A").WithAlpha(0)], [0, 1]);
        _canvas.DrawRect(0, 0, Width, Height, glow);
    }

    private void PaintShoulders()
    {
        // Half the width at the lower edge. The neck opening from 232 to 368 is fixed, so a
        // broader person gets broader shoulders but the same collar.
        var half = (_isWoman ? 205 : 238) * _face;
        var body = new SKPath();
        body.MoveTo(300 - half, Height);
        body.CubicTo(300 - half, 590, 300 - half * 0.72f, 568, 232, 540);
        body.LineTo(368, 540);
        body.CubicTo(300 + half * 0.72f, 568, 300 + half, 590, 300 + half, Height);
        Draw(body, _cloth);

        switch (_kind)
        {
            case 0:
                PaintSuit();
                break;
            case 1:
                PaintUniform(half);
                break;
            default:
                PaintRobe();
                break;
        }
    }

    private void PaintSuit()
    {
        var shirt = SKColor.Parse("#EDE9E0");
        Fill(shirt, new(248, 530), new(352, 530), new(300, 700));
        // The lapels lie over the shirt and leave a wedge of it open. The right one is darker
        // because it is turned away from the light.
        Fill(Darker(_cloth, 0.18f), new(240, 534), new(300, 712), new(262, 740), new(206, 560));
        Fill(Darker(_cloth, 0.28f), new(360, 534), new(300, 712), new(338, 740), new(394, 560));

        if (_isWoman)
        {
            using var chain = Sheet.Line(SKColor.Parse("#E2B25A"), 4);
            // From 20 degrees on through 140, which is the lower part of the oval; it reaches down
            // to 608, where the pendant hangs.
            _canvas.DrawArc(new SKRect(250, 478, 350, 608), 20, 140, false, chain);
            Dot(300, 609, 8, SKColor.Parse("#E2B25A"));
            return;
        }

        var tie = SKColor.Parse(_sheet.Pick("#B5433A", "#C58B2E", "#3C6E8F", "#5E7F4A"));
        Fill(tie, new(288, 556), new(312, 556), new(306, 580), new(294, 580));
        // Starts at the lower edge of the knot, so the two pieces join; the blade is slightly
        // darker to set the knot off.
        Fill(Darker(tie, 0.1f), new(294, 580), new(306, 580), new(318, 672), new(300, 700), new(282, 672));
    }

    private void PaintUniform(float half)
    {
        var gold = SKColor.Parse("#D9A441");
        Fill(Darker(_cloth, 0.22f), new(242, 532), new(358, 532), new(374, 568), new(300, 596), new(226, 568));
        using var seam = Sheet.Line(Darker(_cloth, 0.3f), 4);
        _canvas.DrawLine(300, 596, 300, Height, seam);

        for (var i = 0; i < 3; i++)
            Dot(316, 628 + i * 44, 7, gold);

        foreach (var side in new[] { -1, 1 })
        {
            var x = 300 + side * half * 0.74f;
            // The sign of side mirrors the slant, so both outer ends lie at 587 and both inner
            // ends at 593. The place follows half and so the width of the shoulders.
            Fill(gold, new(x - 40, 590 + side * 3), new(x + 40, 590 - side * 3), new(x + 44, 608), new(x - 44, 608));
        }

        var ribbons = new[] { "#B5433A", "#3C6E8F", "#5E7F4A", "#D9A441", "#EDE9E0", "#6A4A7A" };
        for (var i = 0; i < 6; i++)
        {
            using var ribbon = Sheet.Fill(SKColor.Parse(_sheet.Pick(ribbons)));
            // Two rows of three: the remainder gives the column and the whole division the row, so
            // i = 4 lands at 377, 665.
            _canvas.DrawRect(352 + i % 3 * 25, 650 + i / 3 * 15, 23, 12, ribbon);
        }
    }

    private void PaintRobe()
    {
        var trim = Mood.Mix(_cloth, SKColor.Parse("#F0D9A8"), 0.62f);
        using var fold = Sheet.Line(Darker(_cloth, 0.25f), 7);
        for (var i = 0; i < 4; i++)
        {
            var x = 150 + i * 100;
            // Each fold starts 0.28 of the way towards the middle and so fans out downwards: the
            // first runs from 192 to 150.
            _canvas.DrawLine(x + (300 - x) * 0.28f, 600, x, Height, fold);
        }

        var stole = new SKPath();
        stole.MoveTo(226, 540);
        stole.QuadTo(238, 640, 252, Height);
        stole.LineTo(206, Height);
        stole.QuadTo(192, 640, 196, 556);
        Draw(stole, trim);
        // Flips the path itself around x = 300, so 226 becomes 374. The left band must therefore
        // be drawn before this line.
        stole.Transform(SKMatrix.CreateScale(-1, 1, 300, 0));
        Draw(stole, Darker(trim, 0.12f));

        for (var i = 0; i < 7; i++)
            Dot(262 + i * 12.6f, 566 + MathF.Sin(i / 6f * MathF.PI) * 40, 7, SKColor.Parse("#8A5A33"));
    }

    private void PaintNeck()
    {
        // The neck is darker than the face, so the chin stands out against it.
        var half = (_isWoman ? 41 : 54) * _face;
        Fill(Darker(_skin, 0.2f), new(300 - half, 420), new(300 + half, 420), new(300 + half + 8, 548), new(300, 578), new(300 - half - 8, 548));
    }

    private void PaintHead()
    {
        var w = 104 * _face;
        // The ears come before the head, which covers their inner halves; the right one is darker,
        // away from the light.
        foreach (var side in new[] { -1, 1 })
            Oval(300 + side * w, 322, 17, 31, Darker(_skin, side > 0 ? 0.2f : 0.06f));

        using var fill = Sheet.Fill(_skin);
        var head = HeadShape();
        _canvas.DrawPath(head, fill);

        // The side away from the light.
        _canvas.Save();
        // The shade runs out to x = 460, well past the cheek, and is cut to the head here. Restore
        // must come before the features, which are not meant to be clipped.
        _canvas.ClipPath(head, antialias: true);
        var shade = new SKPath();
        shade.MoveTo(352, 160);
        shade.CubicTo(372, 250, 346, 320, 322, 372);
        shade.CubicTo(324, 410, 330, 440, 300, 476);
        shade.LineTo(460, 500);
        shade.LineTo(460, 140);
        Draw(shade, Darker(_skin, 0.5f).WithAlpha(52));

        // Opacity follows the red of the skin, from 30 on the lightest tone to 10 on the darkest.
        var blush = SKColor.Parse("#D8604A").WithAlpha((byte)(_skin.Red / 8));
        Oval(300 - w * 0.56f, 368, 30, 21, blush);
        Oval(300 + w * 0.56f, 368, 30, 21, blush);
        _canvas.Restore();

        PaintFeatures();
    }

    /// <summary>
    /// Gives both the filled face and the clip for its shade, so the two agree. The head is widest
    /// near the ears at 324, and women get a narrower jaw and a chin 10 higher.
    /// </summary>
    private SKPath HeadShape()
    {
        var w = 104 * _face;
        var chin = _isWoman ? 456 : 466;
        var jaw = w * (_isWoman ? 0.72f : 0.84f);
        var head = new SKPath();
        head.MoveTo(300, 176);
        head.CubicTo(300 + w * 0.9f, 176, 300 + w * 1.05f, 250, 300 + w, 324);
        head.CubicTo(300 + w * 0.97f, 384, 300 + jaw, 420, 300 + 42, chin - 8);
        // The control point at chin + 10 pulls the curve only to chin + 1, so chin is very nearly
        // the lowest point.
        head.QuadTo(300, chin + 10, 300 - 42, chin - 8);
        head.CubicTo(300 - jaw, 420, 300 - w * 0.97f, 384, 300 - w, 324);
        head.CubicTo(300 - w * 1.05f, 250, 300 - w * 0.9f, 176, 300, 176);
        return head;
    }

    private void PaintFeatures()
    {
        var brow = Mood.Mix(_hair, SKColors.Black, 0.25f);
        // PaintGlasses works out the same distance; a change here must be made there too, or the
        // lenses leave the eyes.
        var apart = 45 * _face;
        // Taken once before the loop, so that both eyes agree on having a line beneath them.
        var age = _sheet.Between(0, 1);

        foreach (var side in new[] { -1, 1 })
        {
            var x = 300 + side * apart;
            var eye = new SKPath();
            eye.MoveTo(x - 21, 318);
            eye.QuadTo(x, 300, x + 21, 318);
            eye.QuadTo(x, 331, x - 21, 318);
            Draw(eye, SKColor.Parse("#F4EEE6"));
            _canvas.Save();
            // The iris reaches from 305 to 327 but the eye is open only from 309 to about 324, so
            // the lids cut it above and below.
            _canvas.ClipPath(eye, antialias: true);
            Dot(x, 316, 11, SKColor.Parse(_skin.Red > 200 ? "#4A5B55" : "#33231A"));
            Dot(x, 316, 5.5f, SKColors.Black);
            // Not mirrored: both highlights sit to the upper left, towards the light.
            Dot(x - 4, 312, 2.6f, SKColors.White);
            _canvas.Restore();

            using var lid = Sheet.Line(Darker(_skin, 0.62f), _isWoman ? 4.6f : 3.4f);
            var line = new SKPath();
            line.MoveTo(x - 22, 318);
            line.QuadTo(x, 299, x + 22, 317);
            _canvas.DrawPath(line, lid);

            using var hair = Sheet.Line(brow, _isWoman ? 5.5f : 9);
            var arch = new SKPath();
            // Multiplying by side mirrors the brow, with its inner end towards the nose and the
            // outer one reaching a little farther.
            arch.MoveTo(x - side * 26, 289);
            arch.QuadTo(x + side * 4, 273, x + side * 29, 286);
            _canvas.DrawPath(arch, hair);

            if (age > 0.6f)
            {
                using var wrinkle = Sheet.Line(Darker(_skin, 0.3f).WithAlpha(130), 2.4f);
                _canvas.DrawLine(x - 14, 339, x + 14, 339, wrinkle);
            }
        }

        using var nose = Sheet.Line(Darker(_skin, 0.34f), 4.5f);
        var bridge = new SKPath();
        bridge.MoveTo(307, 318);
        bridge.QuadTo(315, 352, 320, 370);
        bridge.QuadTo(312, 382, 290, 379);
        _canvas.DrawPath(bridge, nose);

        // One number bends the whole mouth: at 9 the corners rise to about 410 and the lower lip
        // drops, at -3 the corners sink to about 415. The line between the lips uses the same
        // corners.
        var smile = _sheet.Between(-3, 9);
        var lip = Mood.Mix(_skin, SKColor.Parse(_isWoman ? "#A8323A" : "#8E4A40"), _isWoman ? 0.62f : 0.42f);
        var mouth = new SKPath();
        mouth.MoveTo(266, 414 - smile * 0.4f);
        mouth.QuadTo(288, 403, 300, 408);
        mouth.QuadTo(312, 403, 334, 414 - smile * 0.4f);
        mouth.QuadTo(300, (_isWoman ? 436 : 428) + smile, 266, 414 - smile * 0.4f);
        Draw(mouth, lip);
        using var parting = Sheet.Line(Darker(lip, 0.4f), 3);
        var between = new SKPath();
        between.MoveTo(266, 414 - smile * 0.4f);
        between.QuadTo(300, 415 + smile, 334, 414 - smile * 0.4f);
        _canvas.DrawPath(between, parting);
    }

    /// <summary>
    /// Only what shows around the head matters here, since neck, shoulders and head are painted
    /// over it. Style also sets the side of the parting in PaintHairline.
    /// </summary>
    private void PaintHairBehind(int style)
    {
        var w = 104 * _face;
        switch (style)
        {
            case 0: // long
                var fall = new SKPath();
                fall.MoveTo(300, 138);
                fall.CubicTo(300 + w * 1.6f, 140, 300 + w * 1.5f, 360, 300 + w * 1.5f, 590);
                fall.LineTo(300 - w * 1.5f, 590);
                fall.CubicTo(300 - w * 1.5f, 360, 300 - w * 1.6f, 140, 300, 138);
                Draw(fall, Darker(_hair, 0.2f));
                break;
            case 1: // to the chin
                Oval(300, 316, w * 1.4f, 172, Darker(_hair, 0.2f));
                break;
            case 2: // a knot
                Dot(300, 140, 48, _hair);
                break;
            case 3: // curls
                for (var i = 0; i < 22; i++)
                {
                    // Runs from 0.86 to 2.14 of a half turn, which on a canvas with y downwards
                    // goes from beside the left cheek over the top to the right one.
                    var angle = MathF.PI * (0.86f + i / 21f * 1.28f);
                    Dot(300 + MathF.Cos(angle) * w * 1.26f, 290 + MathF.Sin(angle) * 138, _sheet.Between(34, 48), Darker(_hair, _sheet.Between(0, 0.2f)));
                }

                break;
            default: // a plait over the shoulder
                for (var i = 0; i < 8; i++)
                    Oval(300 - w * 1.15f + i * 3, 380 + i * 30, 25 - i, 20, Darker(_hair, i % 2 * 0.15f));
                break;
        }
    }

    private void PaintHairline(int style)
    {
        var w = 104 * _face;
        var hair = new SKPath();

        if (!_isWoman && style == 3)
        {
            // Bald, with what is left at the sides.
            foreach (var side in new[] { -1, 1 })
                Oval(300 + side * w * 1.01f, 282, 8, 40, _hair);
            return;
        }

        // Even styles are parted on the left and odd ones on the right, 14 to 46 from the middle.
        var part = 300 + (style % 2 == 0 ? -1 : 1) * _sheet.Between(14, 46);
        // A smaller number means taller hair, as y grows downwards.
        var top = _isWoman ? 146 : style == 1 ? 138 : 152;
        hair.MoveTo(300 - w * 1.08f, 306);
        hair.CubicTo(300 - w * 1.22f, 190, 300 - w * 0.8f, top, 300, top);
        hair.CubicTo(300 + w * 0.8f, top, 300 + w * 1.22f, 190, 300 + w * 1.08f, 306);
        // The outline turns back here along the forehead and dips to the parting, so only the band
        // between the two edges is filled and the face stays free.
        hair.CubicTo(300 + w * 0.98f, 262, 300 + w * 0.8f, 238, part + 10, 218);
        hair.CubicTo(300 - w * 0.6f, 236, 300 - w * 0.98f, 258, 300 - w * 1.08f, 306);
        Draw(hair, _hair);

        using var strand = Sheet.Line(Mood.Mix(_hair, SKColors.White, 0.16f), 3);
        for (var i = 0; i < 4; i++)
        {
            var line = new SKPath();
            line.MoveTo(part, 214 - i * 12);
            line.QuadTo(300 - w * (0.4f + i * 0.05f), 200 - i * 10, 300 - w * 0.98f + i * 8, 262 - i * 18);
            _canvas.DrawPath(line, strand);
        }
    }

    private void PaintHood()
    {
        var w = 104 * _face;
        // With the even-odd rule the oval inside the cloth counts as a hole, so the face painted
        // earlier shows through. The hem is drawn on the same oval, centred at 343, and has to
        // move with it.
        var cloth = new SKPath { FillType = SKPathFillType.EvenOdd };
        cloth.MoveTo(300, 118);
        cloth.CubicTo(300 + w * 1.7f, 124, 300 + w * 1.6f, 380, 300 + w * 1.5f, 580);
        cloth.QuadTo(300, 640, 300 - w * 1.5f, 580);
        cloth.CubicTo(300 - w * 1.6f, 380, 300 - w * 1.7f, 124, 300, 118);
        cloth.AddOval(new SKRect(300 - w * 0.93f, 200, 300 + w * 0.93f, 486));
        Draw(cloth, _cloth);
        using var hem = Sheet.Line(Mood.Mix(_cloth, SKColor.Parse("#F0D9A8"), 0.5f), 7);
        _canvas.DrawOval(300, 343, w * 0.93f, 143, hem);
        using var fold = Sheet.Line(Darker(_cloth, 0.25f), 5);
        _canvas.DrawArc(new SKRect(300 - w * 1.3f, 160, 300 + w * 1.3f, 620), 10, 60, false, fold);
    }

    private void PaintCap()
    {
        var w = 104 * _face;
        var gold = SKColor.Parse("#D9A441");

        // Either a beret, which hangs over to the right and ends the method, or a peaked cap built
        // from crown, band, peak, badge and cord in that order.
        if (_sheet.Chance(2))
        {
            var beret = new SKPath();
            beret.MoveTo(300 - w * 1.12f, 236);
            beret.CubicTo(300 - w * 1.3f, 130, 300 + w, 90, 300 + w * 1.62f, 196);
            beret.CubicTo(300 + w * 1.6f, 244, 300 + w, 232, 300 + w * 1.02f, 226);
            beret.QuadTo(300, 200, 300 - w * 1.12f, 236);
            Draw(beret, Darker(_cloth, 0.1f));
            Dot(300 - w * 0.5f, 192, 13, gold);
            return;
        }

        Fill(_cloth, new(300 - w * 1.36f, 152), new(300 - w * 0.5f, 108), new(300 + w * 0.5f, 108), new(300 + w * 1.36f, 152), new(300 + w * 1.06f, 200), new(300 - w * 1.06f, 200));
        Fill(Darker(_cloth, 0.35f), new(300 - w * 1.06f, 198), new(300 + w * 1.06f, 198), new(300 + w * 1.06f, 226), new(300 - w * 1.06f, 226));
        var peak = new SKPath();
        peak.MoveTo(300 - w * 1.05f, 224);
        peak.QuadTo(300, 200, 300 + w * 1.05f, 224);
        peak.QuadTo(300, 288, 300 - w * 1.05f, 224);
        Draw(peak, SKColor.Parse("#14171C"));
        Dot(300, 172, 16, gold);
        using var cord = Sheet.Line(gold, 5);
        _canvas.DrawLine(300 - w, 212, 300 + w, 212, cord);
    }

    private void PaintBeard()
    {
        // 0 is clean shaven and stands twice in the list, 1 is a moustache, 2 a moustache with a
        // beard, and 3 a beard alone.
        var kind = _sheet.Pick(0, 0, 1, 2, 3);

        if (kind is 1 or 2)
        {
            var moustache = new SKPath();
            moustache.MoveTo(300, 390);
            moustache.CubicTo(320, 382, 342, 392, 350, 412);
            moustache.QuadTo(322, 408, 300, 404);
            moustache.QuadTo(278, 408, 250, 412);
            moustache.CubicTo(258, 392, 280, 382, 300, 390);
            Draw(moustache, _hair);
        }

        if (kind < 2)
            return;

        var w = 104 * _face;
        // Only a preacher with kind 3 gets the long beard, which ends at 570 instead of 494.
        var length = kind == 3 && _kind == 2 ? 90 : 14;
        var beard = new SKPath { FillType = SKPathFillType.EvenOdd };
        beard.MoveTo(300 - w * 0.98f, 348);
        beard.CubicTo(300 - w * 0.9f, 430, 300 - w * 0.6f, 470 + length, 300, 480 + length);
        beard.CubicTo(300 + w * 0.6f, 470 + length, 300 + w * 0.9f, 430, 300 + w * 0.98f, 348);
        beard.CubicTo(300 + w * 0.72f, 392, 352, 386, 300, 388);
        beard.CubicTo(248, 386, 300 - w * 0.72f, 392, 300 - w * 0.98f, 348);
        // The oval is left open by the even-odd rule, so the mouth, painted before with the head,
        // is not covered.
        beard.AddOval(new SKRect(262, 401, 338, 432));
        Draw(beard, _hair);
    }

    private void PaintGlasses()
    {
        using var frame = Sheet.Line(SKColor.Parse(_sheet.Pick("#1B1B1F", "#8A5A2E", "#C9A25A")), 5);
        var apart = 45 * _face;
        foreach (var side in new[] { -1, 1 })
        {
            _canvas.DrawRoundRect(300 + side * apart - 33, 296, 66, 48, 20, 20, frame);
            // The arm runs from the outer edge of the lens to the side of the head, so it
            // lengthens or shortens with the face.
            _canvas.DrawLine(300 + side * (apart + 33), 314, 300 + side * 104 * _face, 308, frame);
        }

        _canvas.DrawLine(300 - apart + 33, 314, 300 + apart - 33, 314, frame);
    }

    private void PaintEarrings()
    {
        foreach (var side in new[] { -1, 1 })
            Dot(300 + side * 107 * _face, 364, 7, SKColor.Parse("#E2B25A"));
    }

    /// <summary>Lets the feet of the picture sink into the dark of the screens around it.</summary>
    private void PaintLight()
    {
        // Runs from 540 to the lower edge and covers clothing as well as wall, so it has to be
        // painted last.
        using var shade = Sheet.Fade(new(0, Height * 0.72f), new(0, Height), [new SKColor(10, 16, 26, 0), new SKColor(10, 16, 26, 190)], [0, 1]);
        _canvas.DrawRect(0, 0, Width, Height, shade);
    }

    /// <summary>
    /// The dark tone takes over the colour's own alpha, so only the hue changes and a see-through
    /// colour stays as see-through as it was.
    /// </summary>
    private static SKColor Darker(SKColor colour, float share) => Mood.Mix(colour, new SKColor(20, 12, 24, colour.Alpha), share);

    private void Draw(SKPath path, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        _canvas.DrawPath(path, fill);
    }

    private void Fill(SKColor colour, params SKPoint[] points) => Draw(Sheet.Shape(points), colour);

    private void Dot(float x, float y, float radius, SKColor colour) => Oval(x, y, radius, radius, colour);

    private void Oval(float x, float y, float halfWidth, float halfHeight, SKColor colour)
    {
        using var fill = Sheet.Fill(colour);
        _canvas.DrawOval(x, y, halfWidth, halfHeight, fill);
    }
}
