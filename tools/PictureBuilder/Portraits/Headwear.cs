/*
 * Draws what is worn on or held by the head: hats, glasses, earrings, a pencil and a pipe.
 * PaintBehind must run before the head is painted and PaintHat after it, because a brim or hood is
 * split into a far and a near half that meet at the sides. Hat shapes are written in fixed units
 * for a head with temples of 98, and Fitted stretches and lifts them to the actual head; the
 * headscarf and the single blossom take the head's measures themselves. Height reports the room a
 * hat needs and rises by the same Lift that moves it.
 */
using SkiaSharp;

namespace PictureBuilder.Portraits;

/// <summary>Draws hats, glasses and earrings.</summary>
public sealed class Headwear(Easel easel, Look look, Face face)
{
    private static readonly Ink Gold = "#D9A441";

    /// <summary>
    /// The common colour for hats without a material of their own, blended from the bright colour
    /// and the clothes so that it suits both. Fixed when the object is built.
    /// </summary>
    private readonly Ink _colour = look.Bright.Mix(look.Cloth, 0.35f);

    /// <summary>How far hat or knot rise above the line of the eyes.</summary>
    public float Height => look.Hat switch
    {
        Hat.Wrap => 238 + Lift,
        Hat.Baker => 222 + Lift,
        Hat.WoolCap => 206 + Lift,
        Hat.TopHat => 246 + Lift,
        Hat.Headscarf => look.Head.Forehead + 36,
        Hat.None or Hat.Band or Hat.Blossom or Hat.Wreath => look.Head.Forehead + (look.Hair == HairStyle.TopKnot ? 80 : 36),
        _ => 190 + Lift,
    };

    /// <summary>High foreheads carry their hats higher.</summary>
    private float Lift => (look.Head.Forehead - 122) * 0.55f;

    /// <summary>What lies behind the head: the far side of a brim.</summary>
    public void PaintBehind()
    {
        // The oval has the same middle line and half width, -74 and 196, as the tips of the near
        // brim in PaintStraw. Sun pairs -66 and 206 with PaintSunHat in the same way. Change both
        // halves together, or the brim breaks at the sides.
        if (look.Hat == Hat.Straw)
            Fitted(() => easel.Oval(0, -74, 196, 50, ((Ink)"#C79A55").Dark(0.3f)));
        else if (look.Hat == Hat.Sun)
            Fitted(() => easel.Oval(0, -66, 206, 62, _colour.Dark(0.34f)));
        else if (look.Hat == Hat.Hood)
            Fitted(() => easel.Form(
                "M0 -186C96 -184 146 -104 146 0C146 90 168 150 186 210H-186C-168 150 -146 90 -146 0C-146 -104 -96 -184 0 -186Z",
                look.Cloth.Dark(0.4f)));
    }

    /// <summary>A pencil behind the ear, ready for use.</summary>
    public void PaintPencil()
    {
        // Sits on the side away from the turn, and on the right when Turn is zero. The tilt and
        // the horizontal scale change sign together, so both sides are mirror images.
        if (look.Habit == Habit.Pencil)
            easel.At(look.Turn > 0 ? -100 : 100, -32, look.Turn > 0 ? 24 : -24, look.Turn > 0 ? 0.95f : -0.95f, 0.95f, () =>
            {
                easel.Flat(-44, -6, 112, 12, Gold);
                easel.Flat(-44, 1, 112, 5, Gold.Dark(0.26f));
                easel.Shape("M-44 -6L-64 0L-44 6Z", "#EAD3AE");
                easel.Shape("M-57 -2L-64 0L-57 2Z", "#2B2430");
                easel.Flat(62, -6, 14, 12, "#B4574A", 3);
            });
    }

    /// <summary>
    /// Draws the pipe with its mouthpiece at the origin, so the transform only has to find the
    /// corner of the mouth.
    /// </summary>
    public void PaintPipe()
    {
        if (look.Habit != Habit.Pipe)
            return;
        var side = look.IsThingOnLeft ? 1 : -1;
        // The anchor lies 8 short of the mouth's width, which tucks the stem between the lips: a
        // width of 30 gives 22 from the middle. Turn, nod and lift carry it along with the mouth,
        // and the sign of side mirrors the whole pipe.
        easel.At(
            face.Middle + look.Turn * 4 + side * (look.MouthWidth - 8),
            look.MouthDown + look.Nod - look.MouthLift * 0.4f,
            0,
            side * 0.9f,
            0.9f,
            () =>
            {
                // Dark with a light back, so that it is seen on pale skin and on a black beard.
                easel.Shape("M-6 -6Q40 1 66 27L56 42Q32 19 -8 9Z", "#2B1A16");
                easel.Line("M-2 -1Q38 7 58 30", "#C08A4E", 7);
                easel.Shape("M50 23Q74 31 82 9L116 13Q118 63 82 63Q56 61 50 23Z", "#7A4028");
                easel.Shape("M100 12L116 13Q118 63 82 63Q104 51 100 12Z", "#4F2719");
                easel.Oval(99, 11, 17, 5, "#23130F");
                easel.Shape(
                    "M98 5C82 -25 120 -39 104 -69C94 -91 120 -105 116 -129C134 -103 116 -87 124 -67C136 -39 106 -25 110 5Z",
                    ((Ink)"#D9DEE6").Sheer(0.22f));
            });
    }

    /// <summary>
    /// The hats passed to Fitted can use fixed numbers. Headscarf and Blossom are called directly
    /// because they scale themselves, and Hat.None matches no case and draws nothing.
    /// </summary>
    public void PaintHat()
    {
        switch (look.Hat)
        {
            case Hat.FlatCap:
                Fitted(PaintFlatCap);
                break;
            case Hat.WoolCap:
                Fitted(PaintWoolCap);
                break;
            case Hat.Straw:
                Fitted(PaintStraw);
                break;
            case Hat.Sun:
                Fitted(PaintSunHat);
                break;
            case Hat.Bowler:
                Fitted(PaintBowler);
                break;
            case Hat.TopHat:
                Fitted(PaintTopHat);
                break;
            case Hat.Hood:
                Fitted(PaintHood);
                break;
            case Hat.Officer:
                Fitted(PaintOfficerCap);
                break;
            case Hat.Beret:
                Fitted(PaintBeret);
                break;
            case Hat.Wrap:
                Fitted(PaintWrap);
                break;
            case Hat.Headscarf:
                PaintHeadscarf();
                break;
            case Hat.Band:
                Fitted(PaintBand);
                break;
            case Hat.Helmet:
                Fitted(PaintHelmet);
                break;
            case Hat.Fur:
                Fitted(PaintFurHat);
                break;
            case Hat.Baker:
                Fitted(PaintBakerHat);
                break;
            case Hat.Wreath:
                Fitted(PaintWreath);
                break;
            case Hat.Blossom:
                Flower(-look.Head.Temple * 0.9f, -38, 34, look.Bright);
                break;
        }
    }

    /// <summary>
    /// Lenses follow the middle of the face, while the arms end at the temples of the head. When
    /// the face turns, one arm therefore becomes longer and the other shorter.
    /// </summary>
    public void PaintGlasses()
    {
        if (look.Glasses == Glasses.None)
            return;

        var x = face.Middle;
        var temple = look.Head.Temple;
        var nod = look.Nod;
        easel.At(0, nod, 0, 1, () =>
        {
            switch (look.Glasses)
            {
                case Glasses.Round:
                    var wire = (Ink)"#E6C36C";
                    // With centres 42 from the middle and a radius of 28, the lenses reach from 14
                    // to 70. The bridge and arms on the next line start at exactly these numbers.
                    foreach (var side in new[] { -1, 1 })
                        easel.Line(Easel.OvalPath(x + side * 42, 2, 28, 28), wire, 5);
                    easel.Line($"M{x - 14} -2Q{x} -10 {x + 14} -2M{x - 70} -2L{-temple - 2} -8M{x + 70} -2L{temple + 2} -8", wire, 5);
                    break;
                case Glasses.Square:
                    Frames(x, 32, 12, -22, 46, "#2B2430", 7);
                    break;
                case Glasses.Rounded:
                    Frames(x, 31, 22, -22, 50, look.Bright.Dark(0.12f), 6);
                    break;
                // Any other kind gets half-moon lenses: closed shapes with a curve below and a
                // nearly straight upper edge.
                default:
                    var gold = (Ink)"#D9B25E";
                    easel.Line(
                        $"M{x - 64} 8Q{x - 66} 40 {x - 42} 40Q{x - 16} 40 {x - 14} 10ZM{x + 14} 10Q{x + 16} 40 {x + 42} 40Q{x + 64} 40 "
                            + $"{x + 62} 8ZM{x - 14} 14Q{x} 8 {x + 14} 14M{x + 62} 12L{temple - 4} 2M{x - 64} 12L{-temple + 4} 2",
                        gold,
                        4.5f);
                    break;
            }
        });
    }

    public void PaintEarrings()
    {
        // The wrap hides the ears only together with the long head shape; the headscarf does so on
        // every head.
        if (!look.HasEarrings || look.Hat == Hat.Headscarf || look.Hat == Hat.Wrap && look.Head == HeadShape.Long)
            return;
        // Leaves out the earring on the far side once the head turns enough. At a Turn of 0.6 the
        // right one gives 0.6 and is skipped, while the left one gives -0.6 and stays.
        foreach (var side in new[] { -1, 1 })
            if (side * look.Turn <= 0.45f)
                easel.Ball(
                    side * (look.Head.Cheek + 4) - look.Turn * 5,
                    52,
                    7.5f,
                    look.Age > 0.5f ? 7.5f : 15,
                    look.Bright.Brightness > 0.45f ? look.Bright : Gold);
    }

    /// <summary>A hat follows the size of the head.</summary>
    private void Fitted(Action draw)
    {
        // Only the width is scaled: temples of 98 give 102 / 102 = 1, and temples of 108 give
        // about 1.1. Height is not stretched but moved up by Lift, which is negative for foreheads
        // under 122 and then lowers the hat.
        easel.At(look.Turn * 4, -Lift, 0, (look.Head.Temple + 4) / 102, 1, draw);
    }

    /// <summary>
    /// Draws angular glasses from half the width of a lens. The outer edge is 42 + half from the
    /// middle, so 32 gives 74, and the arms start there.
    /// </summary>
    private void Frames(float x, float half, float round, float top, float height, Ink colour, float width)
    {
        foreach (var side in new[] { -1, 1 })
            easel.Line(Easel.BoxPath(x + side * 42 - half, top, half * 2, height, round), colour, width);
        easel.Line(
            $"M{x - 10} -5Q{x} -9 {x + 10} -5M{x - 42 - half} -7L{-look.Head.Temple - 2} -13M{x + 42 + half} -7L{look.Head.Temple + 2} -13",
            colour,
            width);
    }

    private void PaintFlatCap()
    {
        // Pulls the bright hat colour towards a dull brown; the seams, band and peak are darker
        // tones of the result.
        var cap = _colour.Mix("#5A5340", 0.55f);
        easel.Form(
            Easel.Path("M-116 -52C-136 -96 -112 -140 -60 -164C-20 -182 40 -184 82 -162C122 -142 142 -98 118 -50Q0 -92 -116 -52Z"),
            cap,
            0.2f);
        easel.Line("M4 -174Q-10 -120 -14 -78M4 -174Q60 -130 76 -74M4 -174Q-70 -140 -92 -70", cap.Dark(0.28f), 3);
        easel.Shape("M-116 -54Q0 -98 118 -52Q128 -46 122 -36Q10 -66 -112 -36Q-124 -44 -116 -54Z", cap.Dark(0.3f));
        easel.Shape("M-52 -60Q40 -86 124 -46Q150 -28 138 -16Q40 -54 -46 -40Q-60 -48 -52 -60Z", cap.Dark(0.14f));
        easel.Oval(4, -175, 9, 5, cap.Dark(0.2f));
    }

    private void PaintWoolCap()
    {
        easel.Form("M-108 -42C-120 -110 -84 -172 0 -176C84 -172 120 -110 108 -42Z", _colour);
        // The ribs fan out: the outermost goes from 44 at the top to 74 at the bottom. They end at
        // -74, inside the turned-up edge that starts at -84 and is painted over them.
        foreach (var i in new[] { -2, -1, 0, 1, 2 })
            easel.Line($"M{i * 22} -168Q{i * 36} -120 {i * 37} -74", _colour.Dark(0.28f), 4);
        easel.Box(-116, -84, 232, 46, _colour.Lit(0.14f), 16, 0.5f);
        for (var i = -4; i <= 4; i++)
            easel.Line($"M{i * 24} -74V-48", _colour.Dark(0.14f), 4);
        // Only the younger half of the ages gets a bobble on top.
        if (look.Age < 0.5f)
            easel.Ball(0, -182, 25, 25, _colour.Lit(0.3f));
    }

    private void PaintStraw()
    {
        var straw = (Ink)"#D9B26A";
        easel.Form("M-98 -64C-104 -130 -84 -176 -40 -178Q0 -166 40 -178C84 -176 104 -130 98 -64Z", straw);
        easel.Line("M-92 -136Q0 -116 92 -136M-88 -156Q0 -136 88 -156", straw.Dark(0.2f), 3);
        easel.Shape("M-100 -90Q0 -66 100 -90L101 -58Q0 -30 -101 -58Z", look.Bright);
        easel.Shape("M52 -78Q80 -82 100 -90L101 -58Q80 -48 54 -44Z", look.Bright.Dark(0.3f));
        // The near half of the brim, painted over crown and ribbon. Its tips at 196 and -74 touch
        // the far half from PaintBehind.
        easel.Form("M-196 -74Q-100 -30 0 -30Q100 -30 196 -74Q170 -14 0 -12Q-170 -14 -196 -74Z", straw.Lit(0.12f), 0.4f, 0.2f);
    }

    private void PaintSunHat()
    {
        easel.Form("M-100 -64C-112 -140 -72 -176 0 -176C72 -176 112 -140 100 -64Z", _colour);
        easel.Shape("M-102 -84Q0 -60 102 -84L103 -58Q0 -32 -103 -58Z", _colour.Lit(0.5f));
        // The near half of the brim; its tips must stay at 206 and -66 to meet the oval from
        // PaintBehind.
        easel.Form(
            "M-206 -66C-150 -44 -90 -42 0 -42C90 -42 150 -44 206 -66C190 2 110 -20 0 -20C-110 -20 -190 2 -206 -66Z",
            _colour.Lit(0.08f),
            0.35f);
    }

    private void PaintBowler()
    {
        var felt = _colour.Mix("#2E2A33", 0.6f);
        easel.Form("M-96 -62C-104 -150 -64 -184 0 -184C64 -184 104 -150 96 -62Z", felt);
        easel.Shape("M-98 -88Q0 -66 98 -88L99 -58Q0 -34 -99 -58Z", look.Bright);
        // Darkens the right end of the ribbon, as on the other hats with one, which keeps the
        // light coming from the left.
        easel.Shape("M50 -76Q80 -80 98 -88L99 -58Q80 -50 52 -46Z", look.Bright.Dark(0.3f));
        easel.Form(
            "M-140 -72Q-132 -56 -100 -56Q0 -34 100 -56Q132 -56 140 -72Q146 -34 100 -30Q0 -12 -100 -30Q-146 -34 -140 -72Z",
            felt.Lit(0.07f),
            0.4f);
    }

    private void PaintTopHat()
    {
        var silk = (Ink)"#2A2632";
        // The upper edge curves halfway to its control point, from -228 to -241. Height allows 246
        // for this hat, so a taller crown needs a larger number there.
        easel.Form("M-90 -62Q-84 -150 -100 -228Q0 -254 100 -228Q84 -150 90 -62Z", silk, 0.2f, 0.4f);
        easel.Shape("M-100 -228Q0 -254 100 -228Q0 -206 -100 -228Z", silk.Lit(0.2f));
        easel.Line("M-66 -208Q-58 -150 -62 -104", ((Ink)"#7C7890").Sheer(0.6f), 10);
        easel.Shape("M-92 -100Q0 -76 92 -100L91 -62Q0 -38 -91 -62Z", look.Bright);
        easel.Shape("M46 -86Q74 -92 92 -100L91 -62Q74 -54 48 -50Z", look.Bright.Dark(0.3f));
        easel.Form(
            "M-142 -76Q-130 -58 -98 -58Q0 -36 98 -58Q130 -58 142 -76Q150 -36 100 -32Q0 -14 -100 -32Q-150 -36 -142 -76Z",
            silk.Lit(0.08f),
            0.4f);
    }

    /// <summary>It hides hair and ears, and keeps the upper half of the face in the dark.</summary>
    private void PaintHood()
    {
        // A half transparent shadow over the face. It comes before the hood, whose cloth then
        // covers the shadow's outer edge.
        easel.Shape("M-96 -40Q-88 -128 0 -140Q88 -128 96 -40L112 56Q60 26 0 40Q-60 26 -112 56Z", ((Ink)"#0E1118").Sheer(0.5f));
        // Both edges run from the lower left over the top to the lower right, so the band stays
        // open beneath the chin.
        var hood = Easel.Band(
            [(-168, 190), (-142, 96), (-148, -20), (-122, -128), (0, -196), (122, -128), (148, -20), (142, 96), (168, 190)],
            [(-66, 190), (-92, 96), (-98, 0), (-78, -84), (0, -126), (78, -84), (98, 0), (92, 96), (66, 190)]);
        easel.Form(hood, look.Cloth.Lit(0.12f), 0.1f, 0.34f);
        easel.Line("M-88 96Q-94 50 -96 0Q-94 -56 -76 -82Q-40 -122 0 -124Q40 -122 76 -82", look.Cloth.Lit(0.34f), 5);
    }

    private void PaintOfficerCap()
    {
        // Uses the colour of the clothes and not the hat colour, so that cap and uniform match.
        var cloth = look.Cloth;
        easel.Form("M-104 -84C-130 -104 -158 -128 -144 -144Q-70 -184 0 -188Q70 -184 144 -144C158 -128 130 -104 104 -84Z", cloth, 0.3f);
        easel.Shape("M-104 -92Q0 -124 104 -92L102 -52Q0 -84 -102 -52Z", cloth.Dark(0.45f));
        easel.Shape("M-102 -54Q0 -88 102 -54Q74 -22 0 -22Q-74 -22 -102 -54Z", "#14171C");
        easel.Line("M-70 -46Q-40 -60 0 -62", ((Ink)"#5A6472").Sheer(0.7f), 4);
        easel.Line("M-98 -62Q0 -94 98 -62", Gold, 5);
        easel.Form("M0 -158L15 -139L0 -120L-15 -139Z", Gold, 0.4f);
    }

    private void PaintBeret()
    {
        var felt = _colour;
        easel.Form("M-104 -62C-150 -92 -136 -150 -70 -168C10 -188 122 -172 140 -124C148 -92 128 -70 104 -62Q0 -100 -104 -62Z", felt, 0.24f);
        easel.Shape("M-106 -64Q0 -104 106 -64L104 -46Q0 -82 -104 -46Z", felt.Dark(0.34f));
        easel.Line("M8 -176l4 -14", felt.Dark(0.1f), 7);
        // A badge appears only when the clothes are military, which lets the same beret serve
        // civilians.
        if (look.Clothes is Clothes.Uniform or Clothes.FieldJacket)
            easel.Form("M-62 -118L-50 -102L-62 -84L-74 -102Z", Gold, 0.4f);
    }

    /// <summary>A cloth wound around the head, as people wear it against sun, wind and dust all over the world.</summary>
    private void PaintWrap()
    {
        var cloth = look.Bright;
        var wound = Easel.Band(
            [(-106, -8), (-126, -84), (-104, -164), (-30, -208), (56, -204), (118, -152), (128, -78), (106, -8)],
            [(-99, -8), (-94, -44), (-62, -74), (0, -86), (62, -74), (94, -44), (99, -8)]);
        easel.Form(wound, cloth, 0.16f);
        // The light fold is drawn larger than needed and cut to the wound cloth, so it cannot
        // spill onto the face or the background.
        easel.Shape(Easel.Common(wound, Easel.Path("M-110 -20Q-60 -150 130 -150V-108Q0 -120 -80 -20Z")), cloth.Lit(0.24f));
        easel.Line("M-116 -100Q-70 -176 40 -200M-100 -44Q-50 -136 122 -130M-74 -50Q0 -110 118 -70", cloth.Dark(0.26f), 4);
        easel.Form(
            Easel.Smooth([(-44, -186), (-74, -236), (-30, -236), (-12, -200), (18, -240), (58, -224), (14, -184)]), cloth.Lit(0.1f), 0.3f);
        // Hides the place where the two loose ends of the cloth meet.
        easel.Ball(-14, -194, 22, 18, cloth.Dark(0.1f));
    }

    /// <summary>It lies around the face, is laid once under the chin, and falls over the shoulders.</summary>
    private void PaintHeadscarf()
    {
        var cloth = _colour;
        var (temple, forehead, cheek, jaw, chin) =
            (look.Head.Temple, look.Head.Forehead, look.Head.Cheek, look.Head.Jaw, look.Head.ChinDown);
        // The cloth closes a little below the jaw; the outer edge and the last turn under the chin
        // both use this level.
        var throat = look.Head.JawDown + 12;

        // The face looks out from the forehead to the chin; hair and ears are covered.
        var opening = face.Points(-2);
        // The points go clockwise from the top of the forehead: 1 and 2 lie on the right, 6 at the
        // chin, 10 and 11 on the left. Only the upper ones are replaced, to bring the cloth down
        // over the hairline, while the cheeks keep the outline of the face.
        foreach (var (i, x, y) in new[] { (1, 0.54f, -0.62f), (2, 0.93f, -0.22f), (10, -0.93f, -0.22f), (11, -0.54f, -0.62f) })
            opening[i] = (x * temple, y * forehead);
        opening[0] = (0, -0.72f * forehead);
        // Moves the lowest point just below the chin, so the cloth does not cut into it.
        opening[6].Y = chin + 3;

        (float X, float Y)[] half =
        [
            (0.7f * temple, -1.03f * forehead), (MathF.Max(1.13f * temple, cheek + 6), -0.46f * forehead), (cheek + 24, 14),
            (jaw + 36, throat), (jaw + 62, chin + 44), (126, chin + 112), (64, chin + 152),
        ];
        // One closed outline: top, right half downwards, bottom, then the same half reversed with
        // x negated. The reversal matters, since the left side must be walked upwards for the
        // curve not to cross itself.
        var whole = Easel.Smooth(
            [(0, -1.17f * forehead), .. half, (0, chin + 164), .. half.Reverse().Select(point => (-point.X, point.Y))]);
        // Cuts the opening out of the cloth, so the face painted earlier stays visible.
        easel.Form(whole.Op(Easel.Smooth(opening), SKPathOp.Difference), cloth, 0.1f);
        easel.Line(
            $"M{-jaw - 20} {chin + 60}Q-60 {chin + 110} -50 {chin + 146}M{jaw + 30} {chin + 66}Q70 {chin + 110} 56 {chin + 140}",
            cloth.Dark(0.24f),
            4);

        // The last turn of the cloth, from one ear under the chin to the other shoulder.
        var turn = Easel.Band(
            [(-cheek - 16, 34), (-jaw - 8, throat), (-0.4f * jaw, chin + 8), (0.4f * jaw, chin + 12), (jaw + 26, throat + 8)],
            [(-cheek - 22, 34), (-jaw - 38, throat + 14), (-0.4f * jaw, chin + 68), (0.5f * jaw, chin + 92), (jaw + 64, chin + 50)]);
        // Keeps the extra layer within the scarf's outline. It starts at chin + 8, below the
        // opening that ends at chin + 3, and so leaves the face free.
        easel.Form(Easel.Common(turn, whole), cloth.Lit(0.12f), 0.16f);
        easel.Line(
            Easel.Smooth(
                [(-jaw - 20, throat + 12), (-0.4f * jaw, chin + 38), (0.45f * jaw, chin + 52), (jaw + 40, chin + 26)], closed: false),
            cloth.Dark(0.18f),
            4);
        // A light edge along the forehead. That stretch crosses the start of the array, so the
        // points from index 10 on are put before the first three to run from left to right.
        easel.Line(Easel.Smooth([.. opening[10..], .. opening[..3]], closed: false), cloth.Lit(0.34f), 5);
    }

    private void PaintBand()
    {
        // A curved strip around the head. The hair stays visible on both sides of it, because Hair
        // does not count this hat as a cover.
        easel.Shape("M-104 -58Q0 -126 104 -58L101 -88Q0 -156 -101 -88Z", look.Bright);
        easel.Shape("M56 -92Q84 -78 104 -58L101 -88Q84 -104 60 -118Z", look.Bright.Dark(0.3f));
    }

    private void PaintHelmet()
    {
        var shell = look.Bright;
        easel.Form("M-112 -54C-116 -140 -70 -182 0 -182C70 -182 116 -140 112 -54Z", shell);
        easel.Form("M-18 -190Q0 -198 18 -190L24 -60H-24Z", shell.Lit(0.2f), 0.3f);
        easel.Form("M-128 -58Q0 -88 128 -58Q136 -40 126 -34Q0 -62 -126 -34Q-136 -40 -128 -58Z", shell.Dark(0.12f), 0.3f);
        // The lamp: a grey housing, then a smaller pale disc on the same centre that leaves a rim
        // of 8.
        easel.Ball(0, -96, 24, 24, "#5D6673");
        easel.Ball(0, -96, 16, 16, "#F6E7B4");
    }

    private void PaintFurHat()
    {
        // Fur takes the opposite brightness of the hair, dark for light hair and light for dark
        // hair, so the two do not merge.
        var fur = look.HairColour.Brightness > 0.4f ? (Ink)"#6B5242" : "#A58A6C";
        easel.Form("M-96 -80C-100 -150 -60 -180 0 -180C60 -180 100 -150 96 -80Z", _colour);
        var tufts = new (float, float)[26];
        for (var i = 0; i < tufts.Length; i++)
        {
            var angle = MathF.Tau * i / tufts.Length;
            // Every second point is pulled in to 0.9, for example from 128 to 115.2 sideways,
            // which gives the rim its shaggy edge. The number of points must be even, or two long
            // ones would meet where the ring closes.
            var reach = i % 2 == 0 ? 1 : 0.9f;
            tufts[i] = (MathF.Cos(angle) * 128 * reach, -72 + MathF.Sin(angle) * 42 * reach);
        }

        easel.Form(Easel.Smooth(tufts), fur, 0.34f);
        // Ear flaps, drawn for the right and mirrored by the sign of x. They come after the rim
        // and overlap its ends.
        foreach (var side in new[] { -1, 1 })
            easel.Form(Easel.Smooth([(side * 96, -64), (side * 124, -58), (side * 128, 10), (side * 112, 52), (side * 96, 20)]), fur, 0.3f);
    }

    private void PaintBakerHat()
    {
        var linen = (Ink)"#EDE6DA";
        // The puffed top reaches -222, the number Height uses for this hat.
        easel.Form(
            Easel.Smooth([(-96, -90), (-150, -130), (-128, -190), (-66, -196), (0, -222), (66, -196), (128, -190), (150, -130), (96, -90)]),
            linen,
            0.18f,
            0.2f);
        easel.Line("M-60 -100Q-76 -140 -66 -170M0 -106V-176M60 -100Q76 -140 66 -170", linen.Dark(0.2f), 4);
        easel.Form("M-104 -110Q0 -134 104 -110L103 -52Q0 -84 -103 -52Z", linen.Lit(0.2f), 0.2f, 0.18f);
    }

    private void PaintWreath()
    {
        // Pairs of leaves on an arc from 1.06 to 1.94 times pi: from just above the left end, over
        // the top, to the same height on the right. The two greens overlap so that the wreath
        // looks dense.
        for (var i = 0; i < 9; i++)
        {
            var angle = MathF.PI * (1.06f + 0.88f * i / 8);
            var (x, y) = (MathF.Cos(angle) * 108, -34 + MathF.Sin(angle) * 84);
            easel.Oval(x - 12, y + 6, 17, 9, "#4F7A4A");
            easel.Oval(x + 13, y - 4, 17, 9, "#3C6240");
        }

        // Flowers go on after the leaves and keep to a shorter arc, 1.12 to 1.88 times pi, so
        // leaves show at both ends. Large bright ones alternate with small pale ones.
        for (var i = 0; i < 5; i++)
        {
            var angle = MathF.PI * (1.12f + 0.76f * i / 4);
            Flower(MathF.Cos(angle) * 108, -36 + MathF.Sin(angle) * 84, i % 2 == 0 ? 24 : 19, i % 2 == 0 ? look.Bright : "#F0DFC0");
        }
    }

    /// <summary>
    /// Size is close to the outer radius: petals sit 0.58 of it from the centre and are 0.5 wide
    /// each way, so the flower reaches 1.08 times size, or about 37 for a size of 34.
    /// </summary>
    private void Flower(float x, float y, float size, Ink colour)
    {
        for (var i = 0; i < 5; i++)
        {
            // Petals are 72 degrees apart; subtracting a quarter turn points the first one
            // straight up. Petals 1 and 2 then lie on the right and lower right, and are the ones
            // shaded.
            var angle = MathF.Tau * i / 5 - 1.57f;
            easel.Oval(
                x + MathF.Cos(angle) * size * 0.58f,
                y + MathF.Sin(angle) * size * 0.58f,
                size * 0.5f,
                size * 0.5f,
                i is 1 or 2 ? colour.Dark(0.2f) : colour);
        }

        // Painted last to cover the inner ends of the petals.
        easel.Oval(x, y, size * 0.32f, size * 0.32f, "#E9C15A");
    }
}
