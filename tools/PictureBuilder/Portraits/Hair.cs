/*
 * Draws the hair, beard and moustache of one portrait on a shared easel, choosing shapes by look
 * and fitting them to the head. Order matters because later shapes cover earlier ones: PaintBehind
 * lays the mass behind the head, Paint the hair on the skull, and PaintPlait the braid over the
 * clothes. Hair shapes are lists of ratios that ToHead turns into easel units, with y growing
 * downwards from the line of the eyes; beards and moustaches use plain units set off from mouth,
 * nose and chin. The hat decides first how much hair is drawn.
 */
using SkiaSharp;

namespace PictureBuilder.Portraits;

/// <summary>Draws hair and beard. Hair is the band between its outline and the hairline; curls are discs.</summary>
public sealed class Hair(Easel easel, Look look, Face face)
{
    // In half widths of the temples and heights of the forehead, from the left to the right.
    private static readonly (float, float)[] CapOutline =
    [
        (-1.03f, 0.1f),
        (-1.12f, -0.45f),
        (-0.78f, -1),
        (0, -1.13f),
        (0.78f, -1),
        (1.12f, -0.45f),
        (1.03f, 0.1f),
    ];
    /// <summary>
    /// Runs left to right like CapOutline, since PaintBand measures both edges from their first
    /// point. In the middle the two lie 1.13 - 0.68 = 0.45 forehead heights apart, which is how
    /// deep the hair reaches there.
    /// </summary>
    private static readonly (float, float)[] CapHairline =
    [
        (-0.98f, 0.1f),
        (-0.94f, -0.35f),
        (-0.68f, -0.62f),
        (0, -0.68f),
        (0.68f, -0.62f),
        (0.94f, -0.35f),
        (0.98f, 0.1f),
    ];

    /// <summary>
    /// Taken from look once, when the object is built. The lit, dark and sheer hair tones are
    /// derived from it at the moment of drawing.
    /// </summary>
    private readonly Ink _colour = look.HairColour;

    /// <summary>The hat hides the top of the head, and with it most of the hair.</summary>
    private bool IsCovered => look.Hat is not (Hat.None or Hat.Band or Hat.Wreath or Hat.Blossom);

    /// <summary>
    /// Both hats also count as IsCovered, so Paint has to test this first; otherwise hair would be
    /// drawn at the sides of a cloth that hides it.
    /// </summary>
    private bool IsWrapped => look.Hat is Hat.Wrap or Hat.Headscarf;

    /// <summary>
    /// Also serves as a horizontal scale: 1 keeps the plait at the right of the picture, -1 mirrors
    /// it to the left. PaintBehind and PaintPlait share it so that the root and the hanging braid
    /// stay on the same side.
    /// </summary>
    private int PlaitSide => look.IsThingOnLeft ? 1 : -1;

    /// <summary>
    /// Must run before the head is painted, which then covers the middle of these shapes and leaves
    /// their rim visible. Styles without a case have nothing behind the head, and a case whose
    /// guard fails draws nothing either.
    /// </summary>
    public void PaintBehind()
    {
        if (IsWrapped)
            return;

        // Hair behind the head is darker than the hair Paint lays in front, which separates the
        // two layers.
        var dark = _colour.Dark(0.2f);
        switch (look.Hair)
        {
            // A closed outline, clockwise from the upper left. It ends at 1.9 forehead heights
            // below the eyes, a little lower than the 1.7 of the front strands in Paint, so the
            // back shows beneath them.
            case HairStyle.Long:
                easel.Shape(
                    Scaled(
                        (-1.1f, -0.5f),
                        (-0.8f, -1.05f),
                        (0, -1.18f),
                        (0.8f, -1.05f),
                        (1.1f, -0.5f),
                        (1.34f, 0.3f),
                        (1.5f, 1),
                        (1.42f, 1.75f),
                        (0.9f, 1.9f),
                        (-0.9f, 1.9f),
                        (-1.42f, 1.75f),
                        (-1.5f, 1),
                        (-1.34f, 0.3f)),
                    dark);
                break;
            case HairStyle.Bob:
                easel.Shape(
                    Scaled(
                        (-1.1f, -0.5f),
                        (-0.8f, -1.05f),
                        (0, -1.18f),
                        (0.8f, -1.05f),
                        (1.1f, -0.5f),
                        (1.3f, 0.2f),
                        (1.42f, 0.8f),
                        (1.25f, 1.2f),
                        (0.8f, 1.3f),
                        (-0.8f, 1.3f),
                        (-1.25f, 1.2f),
                        (-1.42f, 0.8f),
                        (-1.3f, 0.2f)),
                    dark);
                break;
            // Drawn only when no hat covers the crown. Its highest point is 34 + 46 = 80 above the
            // forehead, the same 80 that Headwear.Height adds for this style; change both
            // together.
            case HairStyle.TopKnot when !IsCovered:
                var top = -look.Head.Forehead;
                easel.Ball(6, top - 34, 56, 46, _colour);
                easel.Line(
                    $"M-40 {top - 38}Q6 {top - 78} 50 {top - 42}M-32 {top - 20}Q6 {top - 56} 44 {top - 24}",
                    _colour.Lit(0.16f).Sheer(0.7f),
                    4);
                break;
            case HairStyle.LowKnot:
                // The knot sits on the side away from the turn: a positive Turn moves the features
                // right, so the knot goes left. A Turn of zero puts it on the right.
                easel.Ball(look.Turn > 0 ? -96 : 96, 60, 40, 44, dark);
                break;
            case HairStyle.BigCurls:
                // Spans the angles 0.8 to 2.2 times pi, so the discs start below eye level on the
                // left, pass over the top and end equally low on the right.
                PaintCurls(30, 0.8f, 1.4f, 1.42f, 1.02f, 30, 46);
                break;
            case HairStyle.Afro:
                PaintCurls(26, 0.94f, 1.12f, 1.2f, 1.0f, 30, 40);
                break;
            case HairStyle.Plait:
                // Only the root of the plait, beside the neck. PaintPlait adds the hanging part
                // later, once the clothes are there.
                var shoulder = PlaitSide;
                easel.Shape(
                    Scaled(
                        (shoulder * 0.4f, -0.3f),
                        (shoulder * 1.08f, -0.1f),
                        (shoulder * 1.22f, 0.5f),
                        (shoulder * 1.24f, 0.98f),
                        (shoulder * 0.8f, 1.02f),
                        (shoulder * 0.4f, 0.5f)),
                    dark);
                break;
            case HairStyle.Ponytail when !IsCovered:
                // The tail hangs on the side away from the turn, and on the right when Turn is
                // zero.
                var side = look.Turn > 0 ? -1 : 1;
                // The tail is described once, for the right side, from its root at the origin.
                // Passing side as the horizontal scale mirrors it for the left.
                easel.At(side * 84, -look.Head.Forehead * 0.7f, 0, side, 1, () =>
                {
                    easel.Form(
                        Easel.Smooth([
                            (-10, -22),
                            (40, -44),
                            (84, -4),
                            (92, 80),
                            (70, 170),
                            (50, 206),
                            (44, 150),
                            (46, 70),
                            (24, 24),
                            (-6, 18),
                        ]),
                        dark);
                    // Painted after the tail so that it covers the root, where the curve begins.
                    easel.Ball(4, -2, 15, 20, look.Bright);
                });
                break;
        }
    }

    /// <summary>
    /// Hats come before styles. A wrapped head gets no hair here, another covering hat leaves only
    /// the sides, and just the remaining cases reach the switch and the grey additions after it.
    /// </summary>
    public void Paint()
    {
        if (IsWrapped)
            return;
        if (IsCovered)
        {
            // PaintSides deals with grey temples itself, because this return skips the grey steps
            // at the end.
            PaintSides();
            return;
        }

        switch (look.Hair)
        {
            case HairStyle.Bald:
                PaintFringe();
                break;
            // The hairline climbs to -0.84 in the middle under an outline at -1.1. That leaves a
            // band 0.26 forehead heights deep, against 0.45 for the common cap.
            case HairStyle.Receding:
                PaintBand(
                    [(-1.04f, 0.12f), (-1.13f, -0.45f), (-0.8f, -0.98f), (0, -1.1f), (0.8f, -0.98f), (1.13f, -0.45f), (1.04f, 0.12f)],
                    [(-0.98f, 0.12f), (-0.95f, -0.4f), (-0.72f, -0.86f), (0, -0.84f), (0.72f, -0.88f), (0.95f, -0.4f), (0.98f, 0.12f)], 1);
                break;
            // For Afro this close cap fills the space between the face and the ring of discs from
            // PaintBehind. Neither gets strands.
            case HairStyle.Cropped or HairStyle.Afro:
                PaintBand(
                    [(-1, 0), (-1.06f, -0.5f), (-0.8f, -1.02f), (0, -1.14f), (0.8f, -1.02f), (1.06f, -0.5f), (1, 0)],
                    [(-0.97f, 0), (-0.95f, -0.4f), (-0.76f, -0.68f), (0, -0.75f), (0.76f, -0.68f), (0.95f, -0.4f), (0.97f, 0)], 0);
                break;
            // The hairline peaks at x -0.4, which puts the parting left of the middle, with the
            // hair sweeping lower towards the right.
            case HairStyle.Parted:
                PaintBand(
                    [
                        (-1.05f, 0.12f),
                        (-1.16f, -0.4f),
                        (-1, -0.92f),
                        (-0.46f, -1.2f),
                        (0.2f, -1.2f),
                        (0.86f, -1.04f),
                        (1.15f, -0.5f),
                        (1.04f, 0.12f),
                    ],
                    [
                        (-0.98f, 0.12f),
                        (-0.95f, -0.32f),
                        (-0.74f, -0.74f),
                        (-0.4f, -0.88f),
                        (0.1f, -0.7f),
                        (0.62f, -0.62f),
                        (0.94f, -0.36f),
                        (0.98f, 0.12f),
                    ],
                    3);
                break;
            // The outline has 12 points and the hairline 9. That is allowed because PlaceOn works
            // with a share of each list, not with matching indexes.
            case HairStyle.Wavy:
                PaintBand(
                    [
                        (-1.05f, 0.15f),
                        (-1.2f, -0.2f),
                        (-1.16f, -0.55f),
                        (-1.12f, -0.9f),
                        (-0.72f, -1.14f),
                        (-0.3f, -1.36f),
                        (0.15f, -1.24f),
                        (0.55f, -1.3f),
                        (0.98f, -1.02f),
                        (1.2f, -0.62f),
                        (1.14f, -0.25f),
                        (1.04f, 0.15f),
                    ],
                    [
                        (-0.98f, 0.15f),
                        (-0.94f, -0.35f),
                        (-0.78f, -0.6f),
                        (-0.5f, -0.78f),
                        (-0.22f, -0.6f),
                        (0.1f, -0.8f),
                        (0.5f, -0.7f),
                        (0.93f, -0.4f),
                        (0.98f, 0.15f),
                    ],
                    3);
                break;
            case HairStyle.Slick:
                PaintBand(
                    [(-1.04f, 0.1f), (-1.14f, -0.45f), (-0.82f, -1.04f), (0, -1.2f), (0.82f, -1.04f), (1.14f, -0.45f), (1.04f, 0.1f)],
                    [(-0.98f, 0.1f), (-0.95f, -0.36f), (-0.76f, -0.78f), (0, -0.74f), (0.76f, -0.8f), (0.95f, -0.36f), (0.98f, 0.1f)], 3);
                break;
            // The cap goes first as a base, so that no skin shows between the 17 discs laid along
            // its edge.
            case HairStyle.Curly:
                PaintBand(CapOutline, CapHairline, 0);
                PaintCurls(17, 1.0f, 1.0f, 0.98f, 0.93f, 21, 30);
                break;
            // The hairline is lopsided on purpose: at -0.4 it hangs low on the left, and it rises
            // to -0.84 on the right, which reads as a fringe swept sideways.
            case HairStyle.Pixie:
                PaintBand(
                    [(-1.06f, 0.3f), (-1.18f, -0.35f), (-0.86f, -1), (-0.2f, -1.22f), (0.7f, -1.08f), (1.16f, -0.5f), (1.06f, 0.24f)],
                    [(-0.98f, 0.3f), (-0.9f, -0.08f), (-0.74f, -0.4f), (-0.1f, -0.6f), (0.5f, -0.84f), (0.92f, -0.4f), (0.97f, 0.24f)], 3);
                break;
            // Both edges run down to about 1.7, so one band forms the crown and the strands beside
            // the face. The hairline peaks in the middle at -0.96, giving a centre parting.
            case HairStyle.Long:
                PaintBand(
                    [
                        (-1.28f, 1.7f),
                        (-1.45f, 1.1f),
                        (-1.4f, 0.4f),
                        (-1.22f, -0.3f),
                        (-0.86f, -1.06f),
                        (0, -1.24f),
                        (0.86f, -1.06f),
                        (1.22f, -0.3f),
                        (1.4f, 0.4f),
                        (1.45f, 1.1f),
                        (1.28f, 1.7f),
                    ],
                    [
                        (-1.26f, 1.72f),
                        (-1.2f, 1.2f),
                        (-1.08f, 0.6f),
                        (-0.99f, 0.04f),
                        (-0.7f, -0.56f),
                        (0, -0.96f),
                        (0.7f, -0.56f),
                        (0.99f, 0.04f),
                        (1.08f, 0.6f),
                        (1.2f, 1.2f),
                        (1.26f, 1.72f),
                    ],
                    3);
                break;
            case HairStyle.Bob:
                PaintBand(
                    [
                        (-1.3f, 0.96f),
                        (-1.38f, 0.5f),
                        (-1.26f, -0.2f),
                        (-0.9f, -1.08f),
                        (0.2f, -1.25f),
                        (1, -1),
                        (1.28f, -0.2f),
                        (1.38f, 0.5f),
                        (1.3f, 0.96f),
                    ],
                    [
                        (-1.12f, 1),
                        (-1.08f, 0.5f),
                        (-1, 0),
                        (-0.84f, -0.44f),
                        (-0.3f, -0.9f),
                        (0.5f, -0.64f),
                        (1, -0.1f),
                        (1.08f, 0.45f),
                        (1.12f, 1),
                    ],
                    3);
                break;
            // No band here: nine discs between 1.18 and 1.82 times pi cover the top of the
            // forehead, in front of the larger ring from PaintBehind.
            case HairStyle.BigCurls:
                PaintCurls(9, 1.18f, 0.64f, 0.92f, 0.94f, 22, 29);
                break;
            // Reached by TopKnot, LowKnot, Ponytail and Plait, whose distinctive part is painted
            // elsewhere. The peak of the hairline shifts with the turn, to the left when Turn is
            // positive.
            default:
                // Combed back and tied behind the head.
                PaintBand(
                    [(-1.06f, 0.28f), (-1.17f, -0.4f), (-0.8f, -1), (0, -1.14f), (0.8f, -1), (1.17f, -0.4f), (1.06f, 0.28f)],
                    [
                        (-0.98f, 0.28f),
                        (-0.96f, -0.2f),
                        (-0.62f, -0.62f),
                        (look.Turn > 0 ? -0.2f : 0.2f, -0.84f),
                        (0.62f, -0.62f),
                        (0.96f, -0.2f),
                        (0.98f, 0.28f),
                    ],
                    3);
                break;
        }

        // The streak follows the left edge of a plain cap, so styles without a band, or with curls
        // or waves along the edge, are left out. Passing a colour also switches off the shading in
        // PaintBand.
        if (look.HasGreyStreak
            && look.Hat != Hat.Band
            && look.Hair is not (HairStyle.Bald or HairStyle.Curly or HairStyle.BigCurls or HairStyle.Afro or HairStyle.Wavy))
            PaintBand(
                [(-1.08f, 0.1f), (-1.13f, -0.35f), (-0.86f, -0.88f), (-0.3f, -1.1f)],
                [(-1, 0.1f), (-1.02f, -0.3f), (-0.76f, -0.72f), (-0.2f, -0.94f)], 0, "#B9B4AC");
        // Comes last so that it lies over the hair. Multiplying x by side gives the mirrored patch
        // on the other temple.
        if (look.HasGreyTemples)
            foreach (var side in new[] { -1, 1 })
                easel.Shape(
                    Scaled(
                        (side * 1.005f, -0.3f),
                        (side * 1.07f, -0.22f),
                        (side * 1.05f, 0.12f),
                        (side * 0.97f, 0.16f),
                        (side * 0.95f, -0.12f)),
                    "#8D8782");
    }

    /// <summary>Hair that falls over the shoulder, in front of the clothes.</summary>
    public void PaintPlait()
    {
        // Other covering hats do not stop this, because the braid hangs below them.
        if (look.Hair != HairStyle.Plait || IsWrapped)
            return;
        // These are coordinates of the whole picture and not of the head: the braid starts at x
        // 416 or 184, on either side of 300. Call it outside any transform that centres on the
        // head.
        easel.At(300 + PlaitSide * 116, 446, 0, PlaitSide, 1, () =>
        {
            // Each link sits 32 lower and 3 further outwards than the last. A link is 48 high,
            // from -22 to 26, so neighbours overlap by 16 and leave no gap; alternating tones keep
            // them apart.
            for (var i = 0; i < 7; i++)
                easel.Shape(
                    Easel.Smooth([(-24 + i * 3, i * 32 - 8), (4 + i * 3, i * 32 - 22), (30 + i * 3, i * 32), (6 + i * 3, i * 32 + 26)]),
                    i % 2 == 0 ? _colour.Lit(0.14f) : _colour);
            // Covers the tip of the last link, whose lowest point is 6 * 32 + 26 = 218.
            easel.Flat(4, 214, 36, 14, look.Bright, 6);
        });
    }

    /// <summary>
    /// Moustache and Handlebar have no case here, and PaintMoustache ignores the beards below, so
    /// at most one of the two methods draws for a given look.
    /// </summary>
    public void PaintBeard()
    {
        var x = look.Turn * 12;
        var mouth = look.MouthDown;
        switch (look.Beard)
        {
            // The shape is deliberately wider than the face and then cut to its outline. The thin
            // tone lets the skin show through.
            case Beard.Stubble:
                easel.Shape(
                    Easel.Common(
                        face.Outline,
                        Easel.Path(
                            $"M-130 14Q{-84 + x} {mouth - 16} {-40 + x} {mouth - 18}Q{x} {mouth - 30} {44 + x} {mouth - 18}Q{88 + x} "
                                + $"{mouth - 16} 130 14V200H-130Z")),
                    _colour.Sheer(0.24f));
                break;
            case Beard.Goatee:
                // Only the upper edge follows the nod of the mouth. The lower edge is tied to
                // ChinDown and ends 12 beneath it.
                var y = mouth + look.Nod;
                var chin = look.Head.ChinDown;
                easel.Form(
                    Easel.Smooth([
                        (x - 42, y + 6),
                        (x - 38, y - 14),
                        (x - 20, y - 19),
                        (x, y - 15),
                        (x + 20, y - 19),
                        (x + 38, y - 14),
                        (x + 42, y + 6),
                        (x + 38, chin - 14),
                        (x + 16, chin + 12),
                        (x - 16, chin + 12),
                        (x - 38, chin - 14),
                    ]),
                    _colour,
                    0.2f,
                    0.22f);
                break;
            // The three whisker styles differ in their upper edge and in how far the chin part
            // hangs: 6, 28 or 76 units.
            case Beard.Short:
                PaintWhiskers(
                    [
                        (-90, 40),
                        (-66, mouth - 4),
                        (-42, mouth - 11),
                        (-20, mouth - 19),
                        (0, mouth - 16),
                        (20, mouth - 19),
                        (42, mouth - 11),
                        (66, mouth - 4),
                        (90, 40),
                    ],
                    6);
                break;
            case Beard.Full:
                PaintWhiskers(
                    [(-86, 44), (-60, mouth - 18), (-26, mouth - 23), (0, mouth - 20), (26, mouth - 23), (60, mouth - 18), (86, 44)], 28);
                break;
            case Beard.Long:
                PaintWhiskers(
                    [(-86, 40), (-62, mouth - 16), (-26, mouth - 23), (0, mouth - 20), (26, mouth - 23), (62, mouth - 16), (86, 40)], 76);
                break;
        }
    }

    public void PaintMoustache()
    {
        var x = face.Middle + look.Turn * 6;
        // Halfway between nose and mouth, then 3 lower. A nose of 40 and a mouth at 60 give 53
        // before the nod is added.
        var y = (look.NoseLength + look.MouthDown) / 2 + 3 + look.Nod;
        if (look.Beard == Beard.Moustache)
            easel.Form(
                Easel.Smooth([
                    (x - 56, y + 16),
                    (x - 34, y - 5),
                    (x - 8, y - 9),
                    (x, y - 4),
                    (x + 8, y - 9),
                    (x + 34, y - 5),
                    (x + 56, y + 16),
                    (x + 40, y + 19),
                    (x + 20, y + 10),
                    (x, y + 6),
                    (x - 20, y + 10),
                    (x - 40, y + 19),
                ]),
                _colour);
        else if (look.Beard == Beard.Handlebar)
            easel.Form(
                Easel.Smooth([
                    (x - 66, y - 6),
                    (x - 56, y + 8),
                    (x - 34, y - 4),
                    (x - 8, y - 9),
                    (x, y - 4),
                    (x + 8, y - 9),
                    (x + 34, y - 4),
                    (x + 56, y + 8),
                    (x + 66, y - 6),
                    (x + 60, y + 17),
                    (x + 34, y + 17),
                    (x, y + 6),
                    (x - 34, y + 17),
                    (x - 60, y + 17),
                ]),
                _colour);
    }

    /// <summary>
    /// Takes ratios, not units. A point (1, -1) lands at the temple's width and the forehead's full
    /// height.
    /// </summary>
    private SKPath Scaled(params (float X, float Y)[] points) => Easel.Smooth(ToHead(points));

    private (float, float)[] ToHead((float X, float Y)[] points) =>
        [.. points.Select(point => (point.X * look.Head.Temple, point.Y * look.Head.Forehead))];

    /// <summary>
    /// Fills the area between two edges, shades its right side and draws strands along it. Both
    /// edges must start at the same end of the head.
    /// </summary>
    private void PaintBand((float X, float Y)[] outline, (float X, float Y)[] hairline, int strands, Ink? colour = null)
    {
        var (outer, inner) = (ToHead(outline), ToHead(hairline));
        var band = Easel.Band(outer, inner);
        easel.Shape(band, colour ?? _colour);
        // Shadow for light from the left: the band is intersected with a region that begins around
        // x 56 to 90. A band with its own colour, such as the grey streak, stays flat.
        if (colour == null)
            easel.Shape(Easel.Common(band, Easel.Path("M56 -220L70 -100L86 -40L90 300H260V-220Z")), _colour.Dark(0.3f));

        for (var i = 0; i < strands; i++)
        {
            // Spreads the strands evenly between the edges without touching them: three strands
            // lie at 0.25, 0.5 and 0.75 of the way inwards.
            var share = (i + 1f) / (strands + 1);
            var strand = new (float, float)[5];
            for (var j = 0; j < strand.Length; j++)
            {
                // Each strand covers 4 * 0.085 = 0.34 of the band's run, and starts 0.05 after the
                // one before. With three strands the furthest place is 0.58, so they stay mostly
                // on the left, lit side.
                var along = 0.14f + i * 0.05f + j * 0.085f;
                var (from, to) = (PlaceOn(outer, along), PlaceOn(inner, along));
                strand[j] = (from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share);
            }

            // Strands must contrast with the hair: darker on bright hair, lighter on the rest. An
            // open curve keeps the last point from joining the first.
            easel.Line(Easel.Smooth(strand, closed: false), _colour.Brightness > 0.6f ? _colour.Dark(0.16f) : _colour.Lit(0.14f), 3.2f);
        }
    }

    /// <summary>
    /// Finds a point by its share of the segments, not of the length. With seven points, 0.14 means
    /// place 0.84: 84 percent of the way from the first point to the second. Needs at least two
    /// points.
    /// </summary>
    private static (float X, float Y) PlaceOn((float X, float Y)[] line, float along)
    {
        var place = along * (line.Length - 1);
        // Without the limit, a share of 1 would select the last point as a start and read past the
        // end of the list.
        var i = Math.Min((int)place, line.Length - 2);
        return (line[i].X + (line[i + 1].X - line[i].X) * (place - i), line[i].Y + (line[i + 1].Y - line[i].Y) * (place - i));
    }

    /// <summary>Discs around the head, over an arc that begins left and goes over the top.</summary>
    private void PaintCurls(int count, float from, float over, float wide, float high, float least, float most)
    {
        // Needs a count of at least two, since the arc is divided by count - 1 to place the last
        // disc exactly at its end.
        for (var i = 0; i < count; i++)
        {
            // With y growing downwards, pi is the left, 1.5 pi the top and 2 pi the right.
            var angle = MathF.PI * (from + over * i / (count - 1));
            // Uneven but repeatable sizes: i * 7 % 10 runs 0, 7, 4, 1, 8, 5, 2, 9, 6, 3 and starts
            // again, so sizes jump between least and most without a random source.
            var size = least + (most - least) * (i * 7 % 10 / 9f);
            easel.Oval(
                MathF.Cos(angle) * look.Head.Temple * wide,
                -14 + MathF.Sin(angle) * look.Head.Forehead * high,
                size,
                size,
                i % 3 == 0 ? _colour : _colour.Lit(i % 3 == 1 ? 0.07f : 0.12f));
        }
    }

    /// <summary>What is left around a bald head.</summary>
    private void PaintFringe()
    {
        // The patches stay between -0.5 and 0.24 forehead heights, leaving the crown bare.
        foreach (var side in new[] { -1, 1 })
            easel.Form(
                Scaled(
                    (side * 0.97f, -0.5f),
                    (side * 1.12f, -0.42f),
                    (side * 1.2f, -0.02f),
                    (side * 1.09f, 0.24f),
                    (side * 1.0f, 0.04f),
                    (side * 1.0f, -0.2f)),
                _colour);
    }

    /// <summary>What looks out from under a hat.</summary>
    private void PaintSides()
    {
        // Long styles get strands reaching down to 0.9 beside the face; other styles get short
        // sideburns, and a bald head gets nothing. Grey temples colour only the sideburns.
        var isLong = look.Hair is HairStyle.Long or HairStyle.Bob;
        foreach (var side in new[] { -1, 1 })
            if (isLong)
                easel.Form(
                    Scaled(
                        (side * 0.9f, -0.62f),
                        (side * 1.16f, -0.5f),
                        (side * 1.32f, 0.2f),
                        (side * 1.36f, 0.8f),
                        (side * 1.14f, 0.9f),
                        (side * 1.04f, 0.3f),
                        (side * 0.95f, -0.1f)),
                    _colour);
            else if (look.Hair != HairStyle.Bald)
                easel.Shape(
                    Scaled(
                        (side * 0.9f, -0.6f), (side * 1.1f, -0.46f), (side * 1.08f, 0.06f), (side * 0.99f, 0.16f), (side * 0.94f, -0.2f)),
                    look.HasGreyTemples ? "#8D8782" : _colour);
    }

    /// <summary>A beard grows from the head's own outline.</summary>
    private void PaintWhiskers((float X, float Y)[] upper, float drop)
    {
        // Marks where the beard starts to hang. Points above it stay on the cheeks, while those
        // below are lowered by drop, so only the chin part grows longer.
        var jaw = look.Head.JawDown + 5;
        var outer = face.Points(4).Where(point => point.Y > 10).Select(point => (point.X, point.Y + (point.Y > jaw ? drop : 0))).ToArray();
        // The face's points run from right to left below the eyes. Reversing them makes this edge
        // run left to right like the upper one, as the bands of hair do.
        Array.Reverse(outer);
        // The upper edge moves with the turn and nod of the face, whereas the outer edge stays
        // with the head's outline.
        var inner = upper.Select(point => (point.X + look.Turn * 12, point.Y + look.Nod)).ToArray();
        var beard = Easel.Band(outer, inner);
        easel.Shape(beard, _colour);
        var c = look.Turn * 16;
        easel.Shape(Easel.Common(beard, Easel.Path($"M{40 + c} 0L{30 + c} 260H260V0Z")), _colour.Dark(0.22f));
    }
}
