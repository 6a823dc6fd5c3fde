/*
 * Paints a head and its features through an Easel, taking every measure and colour from a Look and
 * its HeadShape. Face builds the outline once when it is created, and PaintHead fills it and clips
 * skin shading against it. The calm features and the expression go on top in two separate calls,
 * so PaintHead has to come first or its skin would cover them. Turn runs through nearly all the
 * geometry: a positive value moves the face to the right and narrows that side as the far one. Y
 * grows downward, so heights above the eyes are negative.
 */
using SkiaSharp;

namespace PictureBuilder.Portraits;

/// <summary>
/// The outline of a head: half its width at the temples, cheeks, jaw and chin, and how far forehead, jaw and chin lie from the line of the
/// eyes.
/// </summary>
public sealed record HeadShape(float Forehead, float Temple, float Cheek, float Jaw, float JawDown, float Chin, float ChinDown)
{
    /// <summary>
    /// The order is forehead, temple, cheek, jaw, jaw down, chin, chin down. Here the top point
    /// lies 132 above the eyes and the chin 140 below, 272 in all, and the cheek points are 2 * 98
    /// = 196 apart.
    /// </summary>
    public static readonly HeadShape Oval = new(132, 98, 98, 78, 88, 34, 140);
    public static readonly HeadShape Round = new(118, 104, 114, 100, 78, 48, 120);
    public static readonly HeadShape Long = new(142, 86, 88, 74, 102, 32, 164);
    public static readonly HeadShape Square = new(124, 102, 104, 101, 96, 62, 136);
    public static readonly HeadShape Heart = new(134, 106, 102, 70, 84, 24, 136);
    public static readonly HeadShape Pear = new(120, 88, 105, 108, 82, 54, 134);
    public static readonly HeadShape Lean = new(138, 94, 97, 64, 80, 30, 154);
}

public enum Lid
{
    /// <summary>
    /// Adds a thin line above the lashes.
    /// </summary>
    Crease,
    /// <summary>
    /// Adds nothing, as PaintEye has no branch for it.
    /// </summary>
    Smooth,
    /// <summary>
    /// Adds a fold of skin that is painted over the outer part of the lashes.
    /// </summary>
    Hooded,
}

/// <summary>Draws a head with its features. The line of the eyes lies at zero, so that all that sits on the head follows it.</summary>
public sealed class Face
{
    private static readonly Ink Blush = "#D2483C";

    private readonly Easel _easel;
    private readonly Look _look;
    private readonly HeadShape _head;
    private readonly Ink _skin;

    public Face(Easel easel, Look look)
    {
        _easel = easel;
        _look = look;
        _head = look.Head;
        _skin = look.Skin;
        // Points reads _head and _look, so both must be set before this. The outline keeps the
        // turn that the look has at this moment.
        Outline = Easel.Smooth(Points(0));
    }

    public SKPath Outline { get; }

    /// <summary>The middle of the face, which moves when the head is turned.</summary>
    public float Middle => Across(0);

    private float Turn => _look.Turn;

    /// <summary>
    /// Squeezes by 8 % and shifts by 20 at a full turn. With Turn 0.5 the eyes at -42 and 42 land
    /// at -30.32 and 50.32.
    /// </summary>
    public float Across(float x) => x * (1 - 0.08f * MathF.Abs(Turn)) + Turn * 20;

    /// <summary>The outline from the top over the right side to the left, somewhat outside of the head if wanted.</summary>
    public (float X, float Y)[] Points(float outside)
    {
        (float X, float Y)[] half =
        [
            (0.62f * _head.Temple, -_head.Forehead * 0.9f), (_head.Temple, -_head.Forehead * 0.42f), (_head.Cheek, 22),
            (_head.Jaw, _head.JawDown), (_head.Chin, _head.ChinDown - 5),
        ];
        // How much of the turn's shift each height takes: none at the temples, all of it at the
        // chin, so the skull stays put while the lower face swings.
        float[] share = [0, 0, 0.3f, 0.8f, 1];
        // Point 0 is the top and 6 the chin. Points 1 to 5 run down the right side and 11 to 7
        // down the left, which keeps the ring in one direction for Easel.Smooth.
        var points = new (float, float)[12];
        points[0] = (0, -_head.Forehead - outside);
        // Shifts as far as the chin's two side points, whose share is 1, so the chin stays
        // symmetrical.
        points[6] = (Turn * 10, _head.ChinDown + outside);

        for (var i = 0; i < 5; i++)
        {
            // The far side of a turned face is narrower from the cheek down.
            var far = i > 1 ? 1 - 0.05f * MathF.Abs(Turn) : 1;
            var shift = Turn * 10 * share[i];
            // Oval with Turn 0.5 has its right jaw at 78 * 0.975 + 4 = 80.05 and its left jaw at
            // -78 + 4 = -74. The extra width moves side points only sideways; top and chin move up
            // and down.
            points[i + 1] = (half[i].X * (Turn > 0 ? far : 1) + outside + shift, half[i].Y);
            points[11 - i] = (-half[i].X * (Turn < 0 ? far : 1) - outside + shift, half[i].Y);
        }

        return points;
    }

    public void PaintHead()
    {
        // The ears come before the outline, so that the face covers their inner halves.
        foreach (var side in new[] { -1, 1 })
        {
            // The ear on the side the head turns to is hidden once the turn passes 0.45.
            if (side * Turn > 0.45f)
                continue;
            var x = side * (_head.Cheek + 3) - Turn * 5;
            _easel.Oval(x, 12, 14, 26, _skin.Dark(side < 0 ? 0.1f : 0.3f));
            _easel.Oval(x + side, 12, 7, 16, _skin.Dark(side < 0 ? 0.28f : 0.42f));
        }

        _easel.Shape(Outline, _skin);
        var c = Turn * 16;
        // The open curve is the edge of the shadow, and it moves with the turn. The two far
        // corners after it close the area to the right, and only the part inside the outline is
        // kept.
        var shade = Easel.Smooth(
            [
                (34 + c, -190),
                (58 + c, -90),
                (66 + c, -46),
                (50 + c, -12),
                (72 + c, 26),
                (56 + c, 62),
                (36 + c, 96),
                (30 + c, 126),
                (8 + c, 190),
            ],
            closed: false);
        shade.LineTo(220, 220);
        shade.LineTo(220, -200);
        _easel.Shape(Easel.Common(shade, Outline), _skin.Mix("#4A1A2C", 0.62f).Sheer(0.27f));

        var plane = Easel.Smooth(
            [
                (-_head.Cheek - 10, -_head.Forehead),
                (-20 + c, -_head.Forehead - 10),
                (-46 + c, -60),
                (-70 + c, -20),
                (-64 + c, 30),
                (-_head.Cheek - 20, 70),
            ]);
        _easel.Shape(Easel.Common(plane, Outline), _skin.Lit(0.6f).Sheer(0.22f));

        foreach (var side in new[] { -1, 1 })
            _easel.Glow(Across(side * 60), 44, 38, Blush.Sheer(_look.Blush), Outline);

        // Cool light from behind, thin along the right cheek.
        var inner = new SKPath(Outline);
        // Taking the shifted copy away leaves a strip at most about 4.5 wide along the right and
        // lower edge. The box below then keeps only its part right of 60, between -60 and 110.
        inner.Transform(SKMatrix.CreateTranslation(-4.5f, -1));
        var rim = Outline.Op(inner, SKPathOp.Difference);
        _easel.Shape(Easel.Common(rim, Easel.Path("M60 -60H200V110H60Z")), _look.Rim.Sheer(0.38f));

        // Scattered by chance, but in the same places on every face: only their number differs.
        var dice = new Dice("freckles");
        // Sides alternate, starting on the left. Each freckle takes two throws, first across and
        // then down, so a higher number adds freckles without moving the earlier ones.
        for (var i = 0; i < _look.Freckles; i++)
            _easel.Oval(Across((i % 2 * 2 - 1) * dice.Between(24, 72)), dice.Between(24, 50), 1.8f, 1.6f, _skin.Dark(0.4f).Sheer(0.55f));
    }

    /// <summary>The features that no mood moves.</summary>
    public void PaintCalmFeatures() => _easel.At(0, _look.Nod, 0, 1, () =>
    {
        PaintForehead();
        PaintNose();
    });

    public void PaintExpression() => _easel.At(0, _look.Nod, 0, 1, () =>
    {
        PaintMouth();
        PaintEyes();
    });

    private void PaintForehead()
    {
        // No lines below 0.55, two below 0.8, three from there on. Each lies 14 higher than the
        // last and is 9 shorter.
        if (_look.Age < 0.55f)
            return;
        for (var i = 0; i < (_look.Age < 0.8f ? 2 : 3); i++)
            _easel.Line(
                $"M{Middle - 36 + i * 4} {-58 - i * 14}Q{Middle - 6} {-64 - i * 14} {Middle + 34 - i * 5} {-57 - i * 14}",
                _skin.Dark(0.36f).Sheer(0.45f),
                2.2f);
    }

    private void PaintNose()
    {
        var (length, w, hook) = (_look.NoseLength, _look.NoseWidth, _look.NoseBridge);
        var b = Middle;
        // The tip moves further than the bridge at b: with Turn 0.5 the bridge is at 10 and the
        // tip at 14.5, which makes the nose point sideways.
        var x = b + Turn * 9;

        _easel.Shape(
            $"M{b + 5} -14C{b + 6 + hook} 4 {x + 5 + hook} {length * 0.45f} {x + 6} {length - 14}Q{x + 9} {length - 4} {x + 3} "
                + $"{length + 3}L{x + w * 0.7f} {length + 2}"
            + $"Q{x + w * 1.3f} {length - 3} {x + w} {length - 12}Q{x + w * 0.7f} {length - 20} {x + 11 + hook} {length * 0.4f}Q{b + 9} "
            + $"2 {b + 15} -18Z",
            _skin.Dark(0.5f).Sheer(0.42f));
        _easel.Shape(
            $"M{x - w} {length - 3}Q{x - w * 0.55f} {length - 3} {x - w * 0.3f} {length + 1}Q{x} {length + 5} {x + w * 0.3f} "
                + $"{length + 1}Q{x + w * 0.55f} {length - 3} {x + w} {length - 3}"
            + $"Q{x + w * 0.7f} {length + 6} {x + w * 0.3f} {length + 6}Q{x} {length + 10} {x - w * 0.3f} {length + 6}Q{x - w * 0.7f} "
            + $"{length + 6} {x - w} {length - 3}Z",
            _skin.Dark(0.52f).Sheer(0.8f));
        if (_look.Blush > 0.28f)
            _easel.Glow(x + 1, length - 8, w * 1.2f, Blush.Sheer(0.22f));
        _easel.Line(
            $"M{x - w * 0.86f} {length - 14}Q{x - w * 1.22f} {length - 7} {x - w * 0.95f} {length - 2}",
            _skin.Dark(0.4f).Sheer(0.7f),
            2.4f);
        _easel.Oval(x - 3, length - 10, 4.5f, 6, _skin.Lit(0.75f).Sheer(0.38f));
    }

    private void PaintMouth()
    {
        var x = Middle + Turn * 4;
        var (w, lift, teeth) = (_look.MouthWidth, _look.MouthLift, _look.Teeth);
        var (upper, lower) = (_look.UpperLip, _look.LowerLip);
        var y = _look.MouthDown;
        var lip = _look.Lips;
        var (leftX, leftY) = (x - w, y - lift);
        var (rightX, rightY) = (x + w * (1 - 0.1f * MathF.Abs(Turn)), y - lift - _look.Smirk);
        // A smile raises the corners and lowers the middle: a lift of 10 puts the corners 10 above
        // MouthDown and the middle 8 below it. A negative lift does the reverse.
        var c = y + lift * 0.8f;

        if (upper > 0)
            _easel.Shape(
                $"M{leftX} {leftY}Q{x - w * 0.42f} {c - upper * 1.5f} {x - 5} {c - upper * 1.15f}Q{x} {c - upper * 0.7f} {x + 5} "
                    + $"{c - upper * 1.15f}"
                + $"Q{x + w * 0.42f} {c - upper * 1.5f} {rightX} {rightY}Q{x} {c + lift * 0.9f + 2} {leftX} {leftY}Z",
                lip.Dark(0.16f));

        // Bared teeth and a smile push the lower lip down, which makes room for the teeth painted
        // over it next.
        var bottom = c + lower + teeth * 1.5f + lift * 0.4f;
        _easel.Shape(
            $"M{leftX + 3} {leftY + 1}Q{x} {c + lift * 0.9f} {rightX - 3} {rightY + 1}Q{x + w * 0.45f} {bottom} {x} "
                + $"{bottom}Q{x - w * 0.45f} {bottom} {leftX + 3} {leftY + 1}Z",
            lip.Lit(0.08f));

        // Painted after both lips, since it covers the seam between them. A closed mouth gets a
        // dark line there instead.
        if (teeth > 0)
            _easel.Shape(
                $"M{leftX + 4} {leftY + 1}Q{x} {c + lift * 0.7f - 1} {rightX - 4} {rightY + 1}Q{x} {c + lift * 0.9f + teeth * 2} "
                    + $"{leftX + 4} {leftY + 1}Z",
                "#EFE6DA");
        else
            _easel.Line($"M{leftX} {leftY}Q{x} {c + lift * 0.9f + 1} {rightX} {rightY}", lip.Dark(0.6f), 2.8f);

        _easel.Line($"M{leftX - 1} {leftY - 2}q-3 1 -3 4M{rightX + 1} {rightY - 2}q3 1 3 4", _skin.Dark(0.5f).Sheer(0.6f), 2.2f);

        var under = y + lower + lift + 7 + teeth * 2;
        _easel.Shape(
            $"M{x - w * 0.45f} {under}Q{x} {under + 6} {x + w * 0.45f} {under}Q{x} {under + 2} {x - w * 0.45f} {under}Z",
            _skin.Dark(0.45f).Sheer(0.5f));

        // Young faces get the folds beside the mouth only when they smile clearly. Whatever is
        // added after this return is missing on the others.
        if (_look.Age <= 0.35f && lift <= 5)
            return;
        // Opacity grows with age: a man of 0.5 gets 0.16 + 0.21 = 0.37, a woman of 0.3 gets 0.06 +
        // 0.09 = 0.15.
        var fold = _skin.Dark(0.42f).Sheer((_look.Age < 0.45f ? 0.06f : 0.16f) + (_look.IsWoman ? 0.3f : 0.42f) * _look.Age);
        foreach (var side in new[] { -1, 1 })
            _easel.Line(
                $"M{x + side * (_look.NoseWidth + 6)} {_look.NoseLength - 4}Q{x + side * (w + 9)} {_look.NoseLength + 12} "
                    + $"{x + side * (w + 10)} {y - 6}",
                fold,
                2.6f);
    }

    private void PaintEyes()
    {
        foreach (var side in new[] { -1, 1 })
            PaintEye(side);
    }

    /// <summary>
    /// Here k is -1 for the left eye and 1 for the right. Multiplying by it mirrors the shapes, so
    /// x - k * w is the inner corner and x + k * w the outer one.
    /// </summary>
    private void PaintEye(int k)
    {
        // With no turn neither eye is far. At Turn 0.5 the right eye shrinks to 0.92 of its width.
        var isFar = k * Turn > 0;
        var far = isFar ? 1 - 0.16f * MathF.Abs(Turn) : 1;
        var x = Across(k * 42);
        var w = _look.EyeWidth * far;
        var open = _look.EyeOpen;
        var slant = _look.EyeSlant;

        // Shut eyes leave early, without iris, lid or age lines, so this branch has to paint the
        // brow itself.
        if (_look.HasShutEyes)
        {
            _easel.Shape(
                Easel.Smooth([(x - w * 1.25f, 0), (x, -open - 8), (x + w * 1.25f, 0), (x, open + 2)]), _skin.Dark(0.4f).Sheer(0.2f));
            _easel.Line(
                $"M{x - k * w} 4Q{x} {-open * 1.5f - 5} {x + k * w} 3",
                _skin.Dark(0.86f).Mix("#160E12", 0.4f),
                _look.IsWoman ? 5.5f : 4.5f);
            _easel.Line($"M{x - k * w * 0.7f} 12Q{x} 16 {x + k * w * 0.8f} 10", _skin.Dark(0.42f).Sheer(0.5f), 2.4f);
            PaintBrow(k, x, far);
            return;
        }

        // The upper edge from the inner to the outer corner, without its start. The white and the
        // lashes both begin at the inner corner and reuse it, so no gap opens between them. A
        // positive slant raises the outer corner.
        var upper = $"C{x - k * w * 0.45f} {-open * 1.25f} {x + k * w * 0.55f} {-open * 1.25f - slant * 0.6f} {x + k * w} {-slant}";
        var white = Easel.Path($"M{x - k * w} 2{upper}C{x + k * w * 0.5f} {open * 0.95f} {x - k * w * 0.4f} {open * 0.95f} {x - k * w} 2Z");
        _easel.Shape(
            Easel.Smooth([(x - w * 1.25f, -2), (x, -open - 9), (x + w * 1.25f, -4), (x, open + 4)]), _skin.Dark(0.4f).Sheer(0.22f));
        _easel.Shape(white, ((Ink)"#F3ECE2").Mix(_skin, 0.16f));

        // The lids always cover a part of the iris. A face with a whole iris seems to stare.
        var iris = x + _look.Glance * w * 0.38f;
        _easel.Shape(Easel.Common(Easel.OvalPath(iris, -1, 9.6f, 9.6f), white), _look.Iris);
        _easel.Shape(Easel.Common(Easel.OvalPath(iris, 1.5f, 6.9f, 5.8f), white), _look.Iris.Lit(0.3f).Sheer(0.7f));
        _easel.Shape(Easel.Common(Easel.OvalPath(iris, -1, 4.6f, 4.6f), white), "#120C10");
        _easel.Shape(Easel.Common(Easel.OvalPath(iris - 3.5f, -4.5f, 2.2f, 2.2f), white), "#FFFFFF");

        var thick = _look.IsWoman ? 4.2f : 3.2f;
        // The lashes run 5 out and 3 up past the corner for a woman, 1.5 out and 1 down otherwise.
        var (wingX, wingY) = (x + k * w + k * (_look.IsWoman ? 5 : 1.5f), -slant - (_look.IsWoman ? 3 : -1));
        _easel.Shape(
            $"M{x - k * w} 2{upper}L{wingX} {wingY}C{x + k * w * 0.6f} {-open * 1.25f - thick * 1.6f - slant * 0.6f} {x - k * w * 0.5f} "
                + $"{-open * 1.25f - thick} {x - k * w} 2Z",
            _skin.Dark(0.86f).Mix("#160E12", 0.4f));

        if (_look.Lid == Lid.Crease)
            _easel.Line(
                $"M{x - k * w * 0.8f} {-open * 0.9f - 3}C{x - k * w * 0.3f} {-open * 1.25f - 8} {x + k * w * 0.6f} {-open * 1.25f - 8} "
                    + $"{x + k * w * 1.1f} {-slant - 5}",
                _skin.Dark(0.45f).Sheer(0.7f), 2);
        else if (_look.Lid == Lid.Hooded)
            _easel.Shape(
                $"M{x - k * w * 0.9f} {-open - 4}C{x - k * w * 0.2f} {-open * 1.25f - 10} {x + k * w * 0.8f} {-open - 10} "
                    + $"{x + k * w * 1.3f} 2"
                + $"C{x + k * w * 0.8f} {-open * 0.6f - 2} {x} {-open * 1.05f} {x - k * w * 0.9f} {-open - 4}Z",
                _skin.Dark(0.17f));

        if (_look.Age > 0.45f)
            _easel.Line(
                $"M{x - k * w * 0.8f} {open + 5}Q{x + k * 2} {open + 12} {x + k * w * 0.9f} {open + 3}",
                _skin.Dark(0.42f).Sheer(0.3f + 0.35f * _look.Age),
                2.4f);
        // Wrinkles at the outer corner are left out on the far side of a turned face.
        if (_look.Age > 0.6f && !isFar)
            _easel.Line(
                $"M{x + k * (w + 9)} -5l{k * 9} -6M{x + k * (w + 9)} 0l{k * 9} -1M{x + k * (w + 9)} 5l{k * 9} 4",
                _skin.Dark(0.42f).Sheer(0.5f),
                1.8f);

        PaintBrow(k, x, far);
    }

    private void PaintBrow(int k, float x, float far)
    {
        // Only the brow whose side equals RaisedSide moves; a value other than -1 or 1 raises
        // neither.
        var raise = k == _look.RaisedSide ? _look.BrowRaise : 0;
        var (w, thick, slope) = (26 * far, _look.BrowThickness, _look.BrowSlope);
        var y = -29 - raise;
        var inner = x - k * w * 0.86f;
        // The peak rises more than the ends: a raise of 10 lifts the ends by 10 and this by 13.
        var top = y - _look.BrowArch - raise * 0.3f;
        // A positive slope lowers the inner end and lifts the outer one by half as much, as in a
        // frown. With 6 they lie at y + 6 and y + 1.
        _easel.Shape(
            $"M{inner} {y + slope + thick * 0.5f}Q{x + k * w * 0.25f} {top + thick * 0.35f} {x + k * w * 1.08f} {y + 4 - slope * 0.5f}"
            + $"Q{x + k * w * 0.3f} {top - thick * 0.95f} {inner} {y + slope - thick * 0.5f}Q{inner - k * 3} {y + slope} {inner} "
            + $"{y + slope + thick * 0.5f}Z",
            _look.BrowColour);
    }
}
