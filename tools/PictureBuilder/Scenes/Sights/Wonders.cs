/*
 * Paints landscapes and rocks from flat shapes, through two tables of drawing actions found by
 * key. Actions in Words also receive a block, from which some take their position or kind of
 * ground, and they hand over to the private methods below, which work in the coordinates of the
 * whole picture. Actions in Things paint around an origin at their own foot, so the caller must
 * move it there with At, as the glacier does for its icebergs. Depth comes from the order of the
 * calls alone: far shapes first, then faces in shade, then plants, water and haze over the feet.
 * Colours of mist, foam and ground are mostly mixed from the light of the scene, so they change
 * with it.
 */
using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Scenes.Sights;

/// <summary>Mountains, waters and rocks that exist only once.</summary>
internal static class Wonders
{
    /// <summary>
    /// Entries that ignore the block always stand at the same place. The others pass on numbers
    /// read from it, such as the middle and the foot of a mountain, and the cliffs use "meadow"
    /// when the block has no kind.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene, Block>> Words = new()
    {
        ["sugarloaf"] = (s, _) => Sugarloaf(s),
        ["table-mountain"] = (s, _) => TableMountain(s),
        ["great-waterfall"] = (s, _) => GreatWaterfall(s),
        ["glacier"] = (s, b) => Glacier(s, b[0, 392]),
        ["horned-peak"] = (s, b) => HornedPeak(s, b[0, 660], b[1, 372]),
        ["highest-peak"] = (s, _) => HighestPeak(s),
        ["white-summit"] = (s, b) => WhiteSummit(s, b[0, 690], b[1, 362]),
        ["rock-cones"] = (s, b) => RockCones(s, b[0, 400]),
        ["sea-cliffs"] = (s, b) => SeaCliffs(s, b.Kind ?? "meadow"),
        ["flat-summit"] = (s, _) => FlatSummit(s),
        ["granite-towers"] = (s, _) => GraniteTowers(s),
        ["plateau-fall"] = (s, _) => PlateauFall(s),
        ["blue-hole"] = (s, b) => BlueHole(s, b[0, 640], b[1, 440]),
    };

    /// <summary>
    /// Here y = 0 is the ground or the waterline and negative y is height, unlike in the methods
    /// further down, where y counts from the top of the picture until At has moved the origin.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["geyser"] = s =>
        {
            var steam = Light.Mix(s.Light.Horizon, SKColors.White, 0.55f);
            s.Oval(steam, 0, 4, 90, 12, 0.4f);
            s.Oval("#8FC4CC", 0, 4, 54, 7);
            // The ovals are gathered in one path and filled once, so their overlaps do not become
            // denser, as they would if each oval were painted by itself. Each core oval is smaller
            // and sits slightly to the right: for r = 58 the cloud is 116 by 92.8 and the core
            // 75.4 by 58. Both paths are disposed at the end of the block.
            using (SKPath cloud = new(), core = new())
            {
                foreach (var (x, y, r) in new[] { (60f, -250f, 58f), (124, -282, 48), (184, -300, 34), (14, -236, 50), (40, -190, 44), (90,
                    -226, 46), (-24, -200, 34), (30, -130, 34), (-10, -150, 34), (16, -80, 26) })
                {
                    cloud.AddOval(SKRect.Create(x - r, y - r * 0.8f, r * 2, r * 1.6f));
                    core.AddOval(SKRect.Create(x - r * 0.56f, y - r * 0.5f, r * 1.3f, r));
                }

                s.Fill(steam, cloud, 0.26f);
                s.Fill(steam, core, 0.22f);
            }

            // The column is nearly opaque and covers the lower part of the cloud. The narrower
            // white jet after it keeps an edge of steam colour visible on both sides.
            s.Poly(steam.WithAlpha(200), -13, 0, -18, -70, -34, -130, -26, -128, -44, -190, -26, -170, -30, -222, -12, -190, -6, -250, 6,
                -196, 20, -236, 22, -180, 42, -200, 30, -150, 42, -140, 22, -80, 14, 0);
            s.Poly(SKColors.White, -8, 0, -10, -90, -20, -150, -8, -140, -8, -206, 3, -160, 12, -190, 14, -130, 18, -110, 9, -60, 8, 0);
            foreach (var (x, y) in new[]
            {
                (-52f, -120f),
                (-38, -176),
                (58, -130),
                (44, -190),
                (-30, -60),
                (34, -70),
                (74, -90),
                (-66, -84),
            })
                s.Oval(SKColors.White, x, y, 2.4f, 4.6f, 0.8f);
        },
        ["lion-rock"] = s =>
        {
            s.Soft("#5F8F5C", -230, 6, -170, -26, -60, -44, 60, -44, 180, -24, 236, 6);
            s.Poly("#D0966A", -150, -20, -138, -62, -144, -96, -120, -128, -116, -160, -70, -172, 20, -176, 92, -168, 128, -158, 126, -120,
                142, -84, 134, -50, 152, -20);
            s.Poly("#96644E", -150, -20, -138, -62, -144, -96, -120, -128, -116, -160, -70, -172, -76, -130, -50, -96, -72, -60, -58, -20);
            s.Poly("#B57A5A", 20, -176, 40, -140, 26, -100, 44, -60, 30, -20, 66, -20, 74, -70, 58, -110, 70, -150, 62, -171);
            s.Line("#E9B888", 3, "M-40,-150L-34,-90M-14,-156L-18,-110M100,-146L96,-90M116,-100L112,-50", 0.6f);
            s.Soft("#6F9F5C", -118, -158, -70, -180, 10, -188, 90, -182, 130, -157, 40, -168, -40, -170);
            s.Line("#F0D8B0", 2.6f, "M-8,-24L12,-50L-8,-72L14,-98L-4,-122L10,-146L2,-168");
            // The bushes come last, because they hide the straight foot of the rock at y = -20:
            // their centres lie between -26 and -4. Even and odd numbers give the two greens.
            for (var i = 0; i < 20; i++)
                s.Oval(i % 2 == 0 ? "#4F7F52" : "#6F9F5C", s.Between(-200, 200), s.Between(-26, -4), s.Between(14, 26), s.Between(9, 15));
        },
        ["balancing-rocks"] = s =>
        {
            // The stones are painted from the bottom up, each with its shade directly after it.
            // Every stone begins slightly below the top of the one under it, the second at -42 on
            // a base that reaches -46, so no sky shows in between.
            s.Soft("#8F7A72", -92, 4, -80, -34, -30, -46, 40, -44, 84, -28, 96, 4);
            s.Soft("#C9AC92", -40, -42, -46, -70, -20, -92, 24, -90, 40, -66, 30, -42);
            s.Soft("#8F7468", -40, -42, -46, -70, -20, -92, -8, -88, -16, -60, -8, -42);
            s.Soft("#D9BCA0", -58, -88, -50, -112, 0, -124, 46, -112, 52, -92, 10, -84);
            s.Soft("#9A7E70", -58, -88, -50, -112, -18, -120, -22, -100, -10, -86);
            s.Soft("#C9AC92", -18, -122, -12, -146, 16, -150, 30, -130, 20, -118);
        },
        ["black-stones"] = s =>
        {
            // The order of the list is the depth, not the place from left to right: the small
            // stones at 60 and -84 come after the big one and stand in front of it.
            foreach (var (x, w, h) in new[] { (-130f, 62f, 84f), (110, 70, 96), (-20, 92, 150), (60, 46, 70), (-84, 40, 58) })
            {
                s.Soft("#5F5A5E", x - w, 2, x - w, 2, x - w * 0.94f, -h * 0.5f, x - w * 0.6f, -h * 0.9f, x, -h, x + w * 0.56f, -h * 0.84f,
                    x + w * 0.9f, -h * 0.4f, x + w, 2, x + w, 2);
                s.Soft("#3F3C46", x - w, 2, x - w, 2, x - w * 0.94f, -h * 0.5f, x - w * 0.6f, -h * 0.9f, x - w * 0.1f, -h, x - w * 0.3f,
                    -h * 0.5f, x - w * 0.16f, 2, x - w * 0.16f, 2);
                // Both cracks are placed by the size of the stone. For the big one, with x = -20,
                // w = 92 and h = 150, the first runs at x = -1.6 from -120 down to -45.
                s.Line("#8A8480", 2, $"M{x + w * 0.2f},{-h * 0.8f}V{-h * 0.3f}M{x + w * 0.5f},{-h * 0.7f}V{-h * 0.24f}", 0.6f);
            }
        },
        ["rock-arch"] = s =>
        {
            // The opening belongs to the outline, which turns back at x = 92 and runs over the
            // inner curve to x = -70. Nothing is painted there, so whatever lies behind stays
            // visible through the arch.
            s.Fill(
                "#D98F5C",
                "M-170,6L-150,-60L-120,-130L-40,-166L60,-160L120,-120L146,-40L160,6H92C96,-50 70,-100 10,-104C-50,-104 -76,-50 -70,6Z");
            s.Fill("#98573F", "M-170,6L-150,-60L-120,-130L-40,-166L-20,-140L-70,-104C-100,-70 -96,-30 -90,6ZM92,6C96,-50 70,-100 10,-104" +
                "C60,-92 78,-50 74,6Z");
            s.Line("#F0B482", 2.6f, "M-130,-104Q0,-150 118,-108M-20,-136Q60,-140 112,-104", 0.6f);
        },
        ["fire-crater"] = s =>
        {
            var fire = SKColor.Parse("#FFB04A");
            // The glow ends in the same colour with no opacity, so it fades out without a visible
            // rim.
            s.Glow(0, 0, 380, [0, 0.4f, 1], fire.WithAlpha(120), fire.WithAlpha(46), fire.WithAlpha(0));
            // Each oval is smaller than the one before and lies lower. The upper edges are
            // therefore far apart, at -40, -30, -16 and -5, and the lower ones close together, at
            // 40, 38, 36 and 33. This makes the far wall look high and the near lip thin.
            s.Oval("#8A5F48", 0, 0, 178, 40);
            s.Oval("#4A2A28", 0, 4, 160, 34);
            s.Oval(SKColor.Parse("#C9502A"), 0, 10, 146, 26);
            s.Oval(SKColor.Parse("#F08A34"), 0, 14, 120, 19);
            for (var i = 0; i < 34; i++)
            {
                // The scatter in depth shrinks towards the sides, where the oval of embers is
                // narrow: at x = 0 a flame may stand between y = 0 and 28, at x = 130 only between
                // 10.4 and about 14.1. The divisor 150 is larger than the greatest x, so the
                // factor stays above zero.
                float x = s.Between(-130, 130), y = 12 + s.Between(-12, 16) * (1 - MathF.Abs(x) / 150), h = s.Between(12, 34);
                s.Fill(i % 3 == 0 ? SKColor.Parse("#FFE08A") : SKColor.Parse("#FFB04A"),
                    $"M{x - 5},{y}C{x - 8},{y - h * 0.4f} {x},{y - h * 0.6f} {x + 1},{y - h}" +
                    $"C{x + 4},{y - h * 0.6f} {x + 9},{y - h * 0.4f} {x + 5},{y}Z", 0.9f);
            }
        },
        ["sea-stack"] = s =>
        {
            s.Poly("#EFE4D0", -44, 2, -34, -50, -20, -66, -8, -96, 14, -104, 26, -70, 40, -46, 52, 2);
            s.Poly("#A99A94", -44, 2, -34, -50, -20, -66, -8, -96, -2, -60, -14, -30, -8, 2);
            s.Poly("#EFE4D0", 58, 2, 66, -24, 82, -30, 96, 2);
            s.Poly("#A99A94", 58, 2, 66, -24, 72, -12, 70, 2);
            // The strip of foam lies over the feet of both rocks, which end at y = 2, and hides
            // their straight lower edges.
            s.Rect("#FFFFFF", -56, 0, 160, 3, 0.6f);
        },
        ["salt-heap"] = s =>
        {
            s.Poly("#FBF6F0", -40, 0, -6, -34, 6, -35, 42, 0);
            s.Poly("#CFC4CC", -40, 0, -6, -34, -2, -20, -12, 0);
        },
        ["iceberg"] = s =>
        {
            s.Poly("#F4FBFC", -60, 0, -44, -34, -20, -40, -6, -62, 22, -48, 40, -20, 62, 0);
            s.Poly("#A9D0DE", -60, 0, -44, -34, -20, -40, -6, -62, -10, -30, -24, 0);
            // A pale strip just below the waterline, for the light that the ice throws on the
            // water. It belongs to the berg and so is scaled with it.
            s.Rect("#F4FBFC", -50, 4, 100, 6, 0.3f);
        },
        ["mud-houses"] = s =>
        {
            // Towers of clay with wooden pegs, as in the towns along the great river
            Dye wall = "#D9A068", shade = "#9A6644";
            s.Rect(wall, -190, -60, 380, 60);
            s.Rect(shade, -190, -60, 50, 60);
            foreach (var (x, h, w) in new[] { (-168f, 92f, 19f), (-90, 112, 20), (0, 158, 26), (90, 118, 20), (168, 96, 19) })
            {
                s.Poly(wall, x - w, 0, x - w * 0.66f, -h, x, -h - 20, x + w * 0.66f, -h, x + w, 0);
                s.Poly(shade, x - w, 0, x - w * 0.66f, -h, x, -h - 20, x - w * 0.24f, 0);
                // The rows of pegs depend on the height: h = 92 gives four, at 24, 44, 64 and 84,
                // and h = 158 gives seven. The outer pegs keep their x while the wall leans
                // inwards, so they stick out further the higher they are.
                for (var y = 24; y < h - 4; y += 20)
                    s.Line(
                        "#6A4434", 2.4f, $"M{x - w - 2},{-y}H{x - w + 6}M{x + w * 0.1f},{-y}h5M{x + w * 0.5f},{-y}h5M{x + w - 8},{-y}h9");
            }

            s.Boxes("#5F3F34", -50, -32, 16, 32, 36, -32, 16, 32, -128, -26, 12, 26, 120, -26, 12, 26);
        },
    };

    /// <summary>
    /// The rock ends in a straight line at y = 372, and the green hills painted after it cover that
    /// edge. The cable, its two stations and the cabin belong together: the hanger at x = 768
    /// starts at 211, close to the sagging cable, and ends in the roof of the cabin at 221. Whoever
    /// moves the cable has to move them all.
    /// </summary>
    private static void Sugarloaf(Scene s)
    {
        s.Fill("#A8A194", "M532,372C552,322 566,226 612,158Q640,118 684,130Q716,142 736,196C760,262 768,320 796,372Z");
        s.Fill("#687E82", "M668,127Q716,136 736,196C760,262 768,320 796,372L690,372C712,300 706,200 668,127Z");
        s.Line("#CCC0AA", 3, "M588,262Q602,206 628,168M614,300Q616,226 648,156M644,306Q650,232 664,176M728,236Q738,270 744,306", 0.6f);
        s.Fill("#2F705C", "M520,374Q560,330 600,340Q650,316 700,344Q760,326 800,374Z");
        s.Fill("#3F8066", "M770,376C800,340 820,290 872,276Q930,270 960,320L1010,376Z");
        s.Fill("#2C6456", "M872,276Q930,270 960,320L1010,376L900,376Q920,320 872,276Z");
        s.Line("#22343C", 1.6f, "M676,126Q778,232 876,276M768,211V222");
        s.Boxes("#F8EAD0", 664, 120, 22, 9, 866, 269, 22, 8);
        s.Rect("#E2584A", 750, 221, 30, 15, 1, 5);
        s.Rect("#FFE9B8", 754, 224, 22, 6, 1, 2);
        // The row of houses comes nearer as it goes to the right: from the first to the last the
        // foot sinks from 394 to 414.3 and 14.5 is added to the height. The lowest possible house,
        // 18 high, still gets one window, as y = 6 is below h - 6 = 12.
        for (var i = 0; i < 30; i++)
        {
            float x = 800 + i * 10 + s.Between(-3, 3), h = s.Between(18, 52) + i * 0.5f, w = s.Between(11, 17), foot = 394 + i * 0.7f;
            s.Rect(s.Pick("#F9E8CF", "#F0D4B4", "#DCCABC"), x, foot - h, w, h);
            s.Rect("#B8A39C", x, foot - h, w * 0.38f, h);
            for (var y = 6; y < h - 6; y += 8)
                s.Rect("#5A7482", x + w * 0.5f, foot - h + y, w * 0.26f, 3, 0.8f);
        }
    }

    private static void TableMountain(Scene s)
    {
        // The flat one in the middle, a pointed one and a small cone on its sides
        s.Fill("#8F9AA0", "M330,372C380,340 420,300 452,240L476,196L490,180L838,174L858,196C874,250 900,300 950,330L1010,360V372Z");
        // One path with three separate outlines, for the gullies on the left, in the middle and on
        // the right. They share the colour and the single call.
        s.Fill("#5F7080", "M330,372C380,340 420,300 452,240L476,196L490,180L560,180L548,230L580,270L540,320L580,372ZM640,178L660,230" +
            "L640,270L670,300L650,340H690L700,280L684,230L690,178ZM770,176L780,220L764,262L790,300L780,350H830L826,270L812,220L818,176Z");
        s.Line("#C9CCC4", 2, "M500,196H830M494,214H842", 0.5f);
        s.Fill("#7F8F98", "M880,372C920,340 940,300 966,250Q980,222 996,226L1010,260C1030,310 1060,340 1088,352V372Z");
        s.Fill("#56687A", "M880,372C920,340 940,300 966,250Q980,222 988,224L976,300L990,372Z");
        // The cloud lies over the edge of the flat top, between about 160 and 200, so it has to
        // follow both mountains. The ground after it covers their feet at 372 in the same way.
        s.Soft(Light.Mix(s.Light.Horizon, SKColors.White, 0.6f).WithAlpha(225), 470, 190, 500, 172, 580, 164, 680, 160, 790, 164, 850, 172,
            866, 200, 838, 186, 800, 196, 740, 184, 690, 198, 630, 184, 570, 200, 530, 186);
        s.Soft(Land.Ground(s, "deep", 0.3f), 330, 376, 440, 350, 560, 344, 700, 352, 840, 340, 960, 352, 1088, 346, 1088, 392, 330, 392);
        for (var i = 0; i < 46; i++)
        {
            // Houses between x = 620 and 800 may be up to 26 taller, which gives the town a
            // centre. All of them stand on y = 386, and the window is 2 below the roof, so it fits
            // even a house only 8 high.
            float x = s.Between(400, 1060), h = s.Between(8, 20) + (x is > 620 and < 800 ? s.Between(0, 26) : 0);
            s.Rect(s.Pick("#FBF4E6", "#EBDCC8", "#D9CFC8"), x, 386 - h, s.Between(9, 16), h);
            s.Rect("#6F7F8C", x + 3, 388 - h, 3, 3);
        }
    }

    /// <summary>A whole river that falls into a crack in the ground.</summary>
    private static void GreatWaterfall(Scene s)
    {
        var foam = Light.Mix(s.Light.Horizon, SKColors.White, 0.7f);
        s.Fade(0, 350, Scene.Width, 60, [0, 1], s.Light.WaterFar, s.Light.WaterMid);
        foreach (var (x, w) in new[] { (470f, 60f), (640, 44), (820, 70), (980, 50) })
        {
            s.Soft(Land.Ground(s, "jungle", 0.3f), x - w, 392, x - w * 0.5f, 376, x + w * 0.4f, 372, x + w, 390, x, 396);
            for (var i = 0; i < 5; i++)
                s.Oval(Land.Ground(s, "jungle", 0.4f), x - w * 0.7f + i * w * 0.34f, 378, 14, 10);
        }

        s.Fill("#5F4A42", "M300,394Q420,400 560,394T820,396T1088,392V612H300Z");
        // Each strip of water has its own lip, which sways between 391 and 397, and its own foot
        // between 530 and 600. The dark cliff painted before stays visible wherever strips are
        // missing.
        for (var i = 0; i < 88; i++)
        {
            float x = 306
                + i * 9
                + s.Between(-3, 3), w = s.Between(9, 18), lip = 394 + 3 * MathF.Sin(i * 0.4f), foot = 560 + s.Between(-30, 40);
            // Leaves out the pairs 22 and 23, 39 and 40, 56 and 57, 73 and 74, so that bare rock
            // divides the fall. The second condition keeps strips 5 and 6, near the left end.
            if (i % 17 is 5 or 6 && i > 10)
                continue;
            // The test for five comes first, so a strip such as 15, which divides by both, takes
            // the tint of the water and not white.
            var colour = i % 5 == 0 ? Light.Mix(foam, s.Light.WaterMid, 0.34f) : i % 3 == 0 ? SKColors.White : foam;
            s.Fill(colour, $"M{x},{lip}Q{x + w / 2},{lip - 4} {x + w},{lip}" +
                $"C{x + w + 3},{lip + 30} {x + w * 0.8f},{lip + 90} {x + w + 2},{foot}H{x - 2}" +
                $"C{x + 2},{lip + 90} {x - 3},{lip + 40} {x},{lip}Z", 0.92f);
        }

        // The mist thickens downwards and reaches most of its strength at about y = 560, in the
        // middle of the uneven feet of the strips, which it has to veil. It must therefore come
        // after them.
        s.Fade(280, 440, 808, 172, [0, 0.7f, 1], foam.WithAlpha(0), foam.WithAlpha(190), foam.WithAlpha(215));
        for (var i = 0; i < 18; i++)
            s.Oval(foam, 330 + i * 44 + s.Between(-16, 16), 590 + s.Between(-26, 14), s.Between(40, 74), s.Between(18, 34), 0.35f);
        foreach (var (i, colour) in new[] { "#E2705A", "#F0A04E", "#F4DE7A", "#8FCB8A", "#6FA8D0", "#9A86C0" }.Index())
            using (var arc = new SKPath())
            {
                // SKRect takes left, top, right and bottom. The first three move in by 5 for each
                // colour, and the line is 5.4 wide, so neighbouring bows touch without a gap. The
                // arc starts at 190 degrees, a little above the left end, and sweeps 130 degrees
                // over the top.
                arc.AddArc(new SKRect(470 + i * 5, 350 + i * 5, 1010 - i * 5, 850), 190, 130);
                s.Line(SKColor.Parse(colour), 5.4f, arc, 0.36f);
            }

        // The near bank is painted last, because it stands in front of the river, the fall and the
        // mist.
        s.Fill(s.Light.Ground("#4F7F58", 0.76f), "M0,400Q150,392 262,410Q330,440 320,500L350,612H0Z");
        s.Fill(s.Light.Ground("#7FAF72", 0.6f), "M0,400Q150,392 262,410Q330,440 320,500L312,520Q300,450 240,428Q120,408 0,416Z");
    }

    /// <summary>
    /// The waterline is y, and wall, sea and icebergs are all measured from it. The wall has to be
    /// finished before the sea is painted, because its blocks reach 3 below the line, and the bergs
    /// must follow the sea in order to float on it.
    /// </summary>
    private static void Glacier(Scene s, float y)
    {
        Dye shade = "#9CC8DC", deep = "#5F9CC0";
        s.Soft(Light.Mix(SKColor.Parse("#F4FAFC"), s.Light.Haze, 0.2f), 420, y - 60, 520, y - 110, 640, y - 150, 760, y - 190, 860, y - 230,
            960, y - 196, 1100, y - 180, 1100, y, 420, y);
        // The step is the width of the block just painted, added at the end of the body. As it is
        // at least 12, the loop ends. Each block reaches at least 4 past its width, and the next
        // one covers the overlap.
        for (var x = 330f; x < Scene.Width;)
        {
            // The wall rises from left to right by 0.2 per unit until the increase reaches 44 at x
            // = 550. From there on it is about 102 high, give or take 16.
            float w = s.Between(12, 46), h = 58 + MathF.Min(44, (x - 330) * 0.2f) + s.Between(-16, 16), lean = s.Between(-7, 7);
            s.Poly(s.Pick("#F4FBFC", "#E2F2F8", "#D2EAF4"), x, y + 3, x + lean, y - h, x + w * 0.3f + lean, y - h - s.Between(4, 20),
                x + w * 0.7f + lean, y - h + s.Between(-8, 8), x + w + lean + 4, y - h + 6, x + w + 4, y + 3);
            s.Poly(s.Chance(3) ? deep : shade, x, y + 3, x + lean, y - h, x + w * 0.16f + lean, y - h + 8, x + w * s.Between(0.1f, 0.3f),
                y - h * 0.4f, x + w * 0.2f, y + 3);
            if (w > 30)
                s.Line(shade, 2, $"M{x + w * 0.6f + lean},{y - h + 14}l{-4},{h * 0.3f}l6,{h * 0.2f}", 0.8f);
            x += w;
        }

        Waters.Sea(s, y);
        s.Fade(330, y, 758, 60, [0, 1], SKColor.Parse("#EAF6FA").WithAlpha(90), SKColor.Parse("#EAF6FA").WithAlpha(0));
        // A berg further down the picture is nearer and so larger. The key is looked up only when
        // the glacier is painted, so a renamed "iceberg" entry would fail here at run time and not
        // when compiling.
        foreach (var (x, down, k) in new[] { (470f, 34f, 0.5f), (620, 54, 0.7f), (990, 70, 0.9f) })
            using (s.At(x, y + down, k))
                Things["iceberg"](s);
    }

    /// <summary>A crooked horn of rock that leans over its own shoulder.</summary>
    private static void HornedPeak(Scene s, float x, float foot)
    {
        using (s.At(x, foot))
        {
            Dye white = "#FBFBF8", cool = "#AEBFD4", rock = "#7F90A8", dark = "#56688A";
            s.Poly(cool, -290, 0, -200, -56, -130, -96, -84, -160, -44, -236, -14, -296, 10, -312, 34, -300, 44, -276, 66, -214, 110, -140,
                170, -84, 250, -40, 310, 0);
            s.Poly(white, 10, -312, 34, -300, 44, -276, 66, -214, 110, -140, 170, -84, 250, -40, 310, 0, 60, 0, 34, -70, 52, -140, 22, -210,
                20, -270);
            s.Poly(rock, -14, -296, 10, -312, 20, -270, 22, -210, 52, -140, 34, -70, 4, -110, 8, -170, -14, -210);
            s.Poly(dark, -84, -160, -44, -236, -14, -296, -14, -210, -40, -170, -34, -120, -70, -90);
            s.Poly(rock, 66, -214, 110, -140, 100, -110, 74, -150, 56, -180);
            s.Poly(rock, 120, -60, 170, -84, 250, -40, 200, -30, 160, -44);
            s.Poly(dark, -200, -56, -130, -96, -110, -60, -150, -30, -210, -20);
        }

        Land.Haze(s, foot + 2, 90, 0.6f);
    }

    /// <summary>A dark three-sided summit behind a white wall, higher than all around it.</summary>
    private static void HighestPeak(Scene s)
    {
        using (s.At(690, 372))
        {
            Dye white = "#FDFCF8", cool = "#A9BCD6", rock = "#6F7F9E", dark = "#4A5A80";
            s.Poly(rock, -330, 0, -250, -90, -170, -150, -96, -226, -30, -300, 6, -322, 40, -296, 100, -230, 180, -170, 250, -110, 340, 0);
            s.Poly(dark, -330, 0, -250, -90, -170, -150, -96, -226, -30, -300, 6, -322, -10, -250, 20, -180, -16, -110, 0, 0);
            s.Poly(white, 6, -322, 40, -296, 100, -230, 84, -220, 60, -236, 44, -210, 22, -240, 4, -216, -10, -250);
            s.Poly(white, 40, -200, 92, -180, 150, -186, 116, -170, 84, -164);
            s.Poly(white, -96, -226, -60, -262, -44, -220, -70, -196, -120, -186);
            s.Poly(white, 160, -186, 210, -146, 250, -110, 210, -126, 176, -150);
            // This front ridge reaches from -340 to 350, further than the summit behind it on both
            // sides, and hides its foot. The cool faces after it use the corners of the ridge, so
            // they have to change with it.
            s.Poly(
                white,
                -340,
                0,
                -270,
                -70,
                -200,
                -96,
                -140,
                -128,
                -80,
                -92,
                -20,
                -116,
                40,
                -84,
                110,
                -124,
                170,
                -92,
                240,
                -110,
                300,
                -50,
                350,
                0);
            s.Poly(cool, -340, 0, -270, -70, -200, -96, -140, -128, -130, -70, -160, 0);
            s.Poly(cool, -20, -116, 40, -84, 20, -40, 40, 0, -60, 0, -30, -50);
            s.Poly(cool, 110, -124, 170, -92, 150, -40, 170, 0, 90, 0, 120, -60);
            // A thin veil drifting from the summit to the right. It starts at the highest point,
            // (6, -322), and would have to move with it.
            s.Soft(SKColors.White.WithAlpha(120), 10, -320, 60, -330, 130, -322, 190, -334, 150, -312, 70, -312);
        }

        Land.Haze(s, 376, 80, 0.5f);
    }

    /// <summary>A single mountain as wide as a country, white only on its broad top.</summary>
    private static void WhiteSummit(Scene s, float x, float foot)
    {
        // The colour of the slope is drawn towards the haze, so that the mountain looks far away.
        // The shaded side is mixed from this result and so follows every change of it.
        var slope = Light.Mix(s.Light.On(SKColor.Parse("#7F86A8")), s.Light.Haze, 0.3f);
        using (s.At(x, foot))
        {
            s.Soft(slope, -460, 0, -460, 0, -330, -34, -220, -92, -140, -168, -92, -210, -40, -222, 40, -224, 96, -206, 150, -158, 250, -82,
                350, -36, 470, 0, 470, 0);
            s.Soft(Light.Mix(slope, s.Light.Top, 0.24f), -460, 0, -460, 0, -330, -34, -220, -92, -140, -168, -92, -210, -40, -222, -60,
                -150, -20, -90, -50, 0, -50, 0);
            // The upper edge repeats points of the slope, from (-92, -210) to (96, -206), so the
            // snow follows the outline of the mountain. The zigzag below is its melting edge.
            s.Poly("#FFFBF4", -124, -180, -92, -210, -40, -222, 40, -224, 96, -206, 130, -176, 106, -180, 92, -160, 66, -186, 44, -152, 18,
                -190, -6, -158, -30, -190, -54, -164, -80, -186, -100, -168);
            s.Poly("#C6C2D4", -124, -180, -92, -210, -40, -222, -30, -190, -54, -164, -80, -186, -100, -168);
        }

        Land.Haze(s, foot + 2, 110, 0.7f);
    }

    private static void RockCones(Scene s, float y)
    {
        // Each entry holds the place, the shift against y, the height and the amount of air in
        // front. The list starts with the pale cones at the back, and the three without air come
        // at the end and cover the others, so a new cone belongs where its distance puts it.
        foreach (var (x, down, h, air) in new[]
        {
            (470f, -20f, 70f, 0.4f), (560, -24, 86, 0.36f), (1010, -22, 96, 0.36f), (650, -16, 100, 0.26f), (930, -14, 112, 0.24f), (520, 4,
                104, 0.14f), (1060, 8, 130, 0.1f), (600, 14, 136, 0.06f), (800, 0, 128, 0.16f), (880, 24, 164, 0), (700, 30, 184, 0), (760,
                44, 112, 0),
        })
            using (s.Behind(air))
            using (s.At(x, y + down))
            {
                // Everything on a cone is measured by h and w. With h = 184 the half width is
                // 55.2, the body ends at about -166 and the dark cap reaches -195. The cap is
                // wider than the neck below it and overhangs.
                float w = h * 0.3f;
                s.Soft("#EFCDA2", -w, 4, -w, 4, -w * 0.7f, -h * 0.4f, -w * 0.3f, -h * 0.84f, -w * 0.1f, -h * 0.9f, w * 0.14f, -h * 0.9f,
                    w * 0.34f, -h * 0.8f, w * 0.74f, -h * 0.36f, w * 1.05f, 4, w * 1.05f, 4);
                s.Soft("#B98A6E", -w, 4, -w, 4, -w * 0.7f, -h * 0.4f, -w * 0.3f, -h * 0.84f, -w * 0.1f, -h * 0.9f, -w * 0.08f, -h * 0.5f,
                    -w * 0.24f, 4, -w * 0.24f, 4);
                s.Soft("#8A6254", -w * 0.36f, -h * 0.82f, -w * 0.24f, -h * 0.97f, w * 0.06f, -h * 1.06f, w * 0.34f, -h * 0.94f, w * 0.4f,
                    -h * 0.8f, 0, -h * 0.77f);
                // Small cones stay without openings; one of exactly 100 still counts as small. The
                // openings keep their width on every cone, and only their height and place follow
                // h.
                if (h > 100)
                {
                    s.Fill("#6A4640", $"M{w * 0.06f},{-h * 0.3f}v{-h * 0.06f}q5,-7 10,0v{h * 0.06f}zM{w * 0.3f},{-h * 0.14f}v{-h * 0.07f}" +
                        $"q5,-8 11,0v{h * 0.07f}z");
                    s.Fill(Dye.Lamp, $"M{-w * 0.02f},{-h * 0.5f}v{-h * 0.05f}q4,-5 8,0v{h * 0.05f}z");
                }
            }
    }

    /// <summary>
    /// Three cliffs from far to near: each begins further to the right, has its foot lower in the
    /// picture and has less air before it. The last one therefore covers the right part of the
    /// others.
    /// </summary>
    private static void SeaCliffs(Scene s, string kind)
    {
        Cliff(0.3f, 420, 700, 262, 360);
        Cliff(0.16f, 560, 860, 226, 376);
        Cliff(0, 740, 1110, 178, 404);

        void Cliff(float air, float from, float to, float top, float foot)
        {
            using (s.Behind(air))
            {
                s.Poly(
                    "#8A8480",
                    from,
                    foot,
                    from + 14,
                    top + 50,
                    from + 40,
                    top + 18,
                    from + 90,
                    top,
                    Scene.Width,
                    top - 30,
                    Scene.Width,
                    foot);
                // Twelve dark clefts spread evenly from the left edge of the cliff to the right
                // side of the picture, so on a cliff that begins further right they stand closer
                // together.
                for (var i = 0; i < 12; i++)
                {
                    float x = from + 10 + i * (Scene.Width - from) / 12;
                    s.Poly(i % 2 == 0 ? "#5F5E68" : "#736F70", x, foot, x + 6, top + 34, x + 24, top + 22, x + 20, foot);
                }

                s.Line("#B5ACA0", 2.4f, $"M{from + 8},{foot - 40}L{Scene.Width},{foot - 60}M{from + 14},{foot - 84}" +
                    $"L{Scene.Width},{foot - 110}", 0.5f);
                // The number for the ground falls with the air: 0.3 for the nearest cliff, 0.22
                // for the middle one and 0.15 for the farthest. The right end lies 30 outside the
                // picture, so the rounded end of the shape is not seen.
                s.Soft(Land.Ground(s, kind, 0.3f - air * 0.5f), from + 14, top + 46, from + 44, top + 12, from + 100, top - 8,
                    (from + Scene.Width) / 2, top - 30, Scene.Width + 30, top - 60, Scene.Width + 30, top + 10, (from + Scene.Width) / 2,
                    top + 12, from + 90, top + 24);
                s.Line(
                    SKColors.White,
                    4,
                    $"M{from - 6},{foot + 2}Q{from + 60},{foot - 3} {from + 140},{foot + 3}T{Scene.Width},{foot + 1}",
                    0.7f);
            }
        }
    }

    /// <summary>A mountain like a table above the forest, from which the highest waterfall falls.</summary>
    private static void FlatSummit(Scene s)
    {
        s.Poly(
            "#9A8290",
            420,
            372,
            470,
            210,
            486,
            160,
            520,
            150,
            600,
            152,
            640,
            142,
            760,
            146,
            820,
            138,
            930,
            146,
            944,
            176,
            980,
            300,
            1010,
            372);
        s.Poly("#66587A", 420, 372, 470, 210, 486, 160, 520, 150, 560, 152, 548, 220, 570, 300, 540, 372);
        foreach (var x in new[] { 610f, 760, 840, 900 })
            s.Poly("#7A6880", x, 150, x + 20, 150, x + 30, 230, x + 16, 320, x + 4, 320, x + 10, 230);
        s.Line("#C9AFB0", 2.4f, "M500,190H940M490,214H950", 0.45f);
        // The green edge covers the top of the rock and its clefts. The waterfall must come after
        // it, as it starts at y = 144 within the green and has to cut through it.
        s.Soft(Land.Ground(s, "jungle", 0.3f), 484, 162, 520, 142, 640, 134, 820, 130, 934, 140, 944, 156, 820, 148, 640, 152, 520, 160);
        s.Fill(SKColors.White, "M690,144H702Q706,240 710,300L722,352H680L688,300Q692,220 690,144Z", 0.9f);
        Land.Haze(s, 376, 100, 0.6f);
    }

    private static void GraniteTowers(Scene s)
    {
        using (s.At(700, 372))
        {
            Dye lit = "#D9A894", shade = "#8A7488", white = "#FBF8F2";
            s.Poly("#9A8A98", -280, 0, -200, -70, -130, -120, 130, -130, 210, -80, 300, 0);
            // For the middle tower, x = -6, h = 270 and w = 42 give a left foot at -48, a shoulder
            // at (-35.4, -189) and the tip at (-6, -270). The shaded face repeats the left edge up
            // to the tip, so both shapes must be changed alike.
            foreach (var (x, h, w) in new[] { (-92f, 226f, 38f), (-6, 270, 42), (84, 240, 40) })
            {
                s.Poly(lit, x - w, -90, x - w * 0.7f, -h * 0.7f, x - w * 0.3f, -h * 0.96f, x, -h, x + w * 0.4f, -h * 0.9f, x + w * 0.74f,
                    -h * 0.6f, x + w, -90);
                s.Poly(
                    shade,
                    x - w,
                    -90,
                    x - w * 0.7f,
                    -h * 0.7f,
                    x - w * 0.3f,
                    -h * 0.96f,
                    x,
                    -h,
                    x - w * 0.08f,
                    -h * 0.6f,
                    x - w * 0.2f,
                    -90);
                s.Line("#F0C9B4", 2, $"M{x + w * 0.2f},{-h * 0.84f}V-110M{x + w * 0.5f},{-h * 0.7f}V-110", 0.5f);
            }

            // The snow comes last and lies over the feet of the towers, which end in a straight
            // line at -90.
            s.Poly(white, -230, -44, -130, -122, -90, -96, -40, -116, 10, -92, 60, -118, 130, -132, 220, -70, 150, -84, 90, -50, 30, -76,
                -40, -46, -110, -78);
        }

        Land.Haze(s, 376, 80, 0.55f);
    }

    /// <summary>A broad river that drops from the edge of the forest in one piece.</summary>
    private static void PlateauFall(Scene s)
    {
        s.Fill(Land.Ground(s, "jungle", 0.16f), "M380,250Q520,226 700,232T1088,220V420H380Z");
        s.Poly("#A9806A", 400, 262, 1088, 244, 1088, 470, 420, 470);
        // The upper edge of the cliff climbs from 262 to 244 towards the right, and the strips
        // follow it by 1 each. The small rest, about 2.5 at the last strip, disappears under the
        // green fringe painted next.
        for (var i = 0; i < 16; i++)
        {
            float x = 410 + i * 44;
            s.Poly(i % 2 == 0 ? "#7F5E5A" : "#96705F", x, 262 - i, x + 16, 262 - i, x + 24, 470, x + 2, 470);
        }

        s.Soft(Land.Ground(s, "jungle", 0.34f), 380, 268, 420, 244, 520, 238, 600, 250, 640, 256, 800, 250, 860, 236, 960, 234, 1110, 222,
            1110, 256, 960, 260, 840, 262, 780, 268, 640, 270, 560, 264);
        var foam = Light.Mix(s.Light.Horizon, SKColors.White, 0.7f);
        s.Fill(foam, "M640,258Q710,250 780,256C790,330 776,400 800,490H620C646,400 630,330 640,258Z");
        // The threads fan out on their way down: the first goes from x = 648 to 634, the last from
        // 772.8 to 785.2. Every third one takes the tint of the water. Their ends differ between
        // 430 and 480, and the mist and spray after them soften these.
        for (var i = 0; i < 13; i++)
            s.Line(i % 3 == 0 ? Light.Mix(foam, s.Light.WaterMid, 0.4f) : SKColors.White, s.Between(2, 6),
                $"M{648 + i * 10.4f},262Q{644 + i * 11},360 {634 + i * 12.6f},{s.Between(430, 480)}", 0.7f);
        s.Fade(380, 380, 708, 110, [0, 1], foam.WithAlpha(0), foam.WithAlpha(170));
        for (var i = 0; i < 12; i++)
            s.Oval(foam, 610 + i * 18, 478 + s.Between(-18, 10), s.Between(30, 54), s.Between(14, 24), 0.36f);
    }

    /// <summary>A round dark blue well in a ring of shallow reef.</summary>
    private static void BlueHole(Scene s, float x, float y)
    {
        s.Oval(SKColor.Parse("#7FDCCB"), x, y, 300, 54, 0.35f);
        s.Oval(SKColor.Parse("#9FE8D2"), x, y, 218, 38, 0.7f);
        s.Oval(SKColor.Parse("#E2F2CC"), x, y, 190, 32, 0.55f);
        s.Oval(SKColor.Parse("#0F3F78"), x, y + 1, 166, 27);
        s.Oval(SKColor.Parse("#0A2C5C"), x, y + 5, 146, 20);
    }
}
