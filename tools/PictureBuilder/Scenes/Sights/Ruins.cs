/*
 * Paints ancient monuments on a Scene through two tables of actions keyed by word. The actions in
 * Words also take a Block and place their shapes directly in picture coordinates, while those in
 * Things draw around a local middle at x 0 with the ground near y 0 and up negative. Larger
 * drawings live in private methods that the tables call, and repeated parts such as towers,
 * columns and rings are local functions that use the enclosing scene and colours. Painting order
 * is depth order throughout: far shapes, then shade, openings and near shapes. Offsets and clips
 * are opened with using, so each ends before the next independent part is drawn.
 */
using ContentBuilder.Sources;
namespace PictureBuilder.Scenes.Sights;

/// <summary>What people of long ago have left standing.</summary>
internal static class Ruins
{
    /// <summary>
    /// These actions set their own positions in the picture. Of the entries here, only the steep
    /// pyramids read the Block.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene, Block>> Words = new()
    {
        ["pyramids"] = (s, _) =>
        {
            // The middle pyramid covers the right flank of the first, and the third covers the
            // right flank of the middle one, because of the order of these calls. The haze comes
            // last so that it veils the feet of them all.
            Pyramid(s, 350, 348, 250, 150, 0.24f);
            Pyramid(s, 560, 362, 380, 232, 0);
            Pyramid(s, 838, 360, 230, 134, 0.12f);
            Land.Haze(s, 372, 70, 0.5f);
        },
        ["steep-pyramids"] = (s, b) =>
        {
            float y = b[0, 372];
            // Sorted from far to near: air falls from 0.3 to 0 as the foot drops from 8.4 to 12
            // units below y. Reordering the tuples would let distant pyramids cover near ones.
            foreach (var (x, h, air) in new[] { (430f, 74f, 0.3f), (960, 90, 0.26f), (560, 110, 0.16f), (860, 130, 0.1f), (700, 172, 0f) })
                using (s.Behind(air))
                using (s.At(x, y + (1 - air) * 12))
                {
                    // Here w is half the foot's width and cut is the height taken off the tip. The
                    // flat top's half width is cut * 0.44, the same ratio as w to h, so the sides
                    // keep one slope. For h = 172, w is about 75.7 and the top is about 15 wide.
                    float w = h * 0.44f, cut = h * 0.1f;
                    s.Poly("#DDA060", -w, 0, -cut * 0.44f, -h + cut, cut * 0.44f, -h + cut, w, 0);
                    s.Poly("#9A5F44", -w, 0, -cut * 0.44f, -h + cut, -cut * 0.1f, -h + cut, -w * 0.3f, 2);
                    // The course lines widen in proportion to their distance from the missing tip.
                    // They start on the edge between the shaded and lit sides, and the loop stops
                    // at 8 because 9 would lie on the ground.
                    for (var i = 2; i < 9; i++)
                        s.Line("#9A5F44", 1, $"M{-w * 0.3f * i / 9},{-h + h * i / 9}H{w * i / 9}", 0.35f);
                    s.Rect("#DDA060", w * 0.1f, -h * 0.2f, w * 0.5f, h * 0.2f);
                    s.Rect("#5F3A34", w * 0.26f, -h * 0.13f, w * 0.15f, h * 0.13f);
                }
        },
        ["rock-front"] = (s, _) => RockFront(s),
        ["ridge-city"] = (s, _) => RidgeCity(s),
    };

    /// <summary>
    /// These actions take only a Scene and draw around the origin, so placing and sizing the
    /// monument is left to the caller.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["arena"] = Arena,
        ["marble-columns"] = s =>
        {
            Dye stone = "#F6E6C8", shade = "#BBA08E";
            s.Poly("#E5D2B2", -186, 0, -178, -9, 178, -9, 186, 0);
            s.Poly("#F6E6C8", -176, -9, -168, -18, 168, -18, 176, -9);
            // The far row of columns stands 6 units to the right of the near row. It has to be
            // painted before the half-clear veil that dims it, and the near row after that veil.
            for (var i = 0; i < 8; i++)
            {
                var x = -148 + i * 42.3f;
                s.Poly("#A48A80", x - 1, -18, x + 1, -122, x + 9, -122, x + 11, -18);
            }

            s.Rect("#8F7A78", -120, -112, 240, 94, 0.45f);
            for (var i = 0; i < 8; i++)
            {
                var x = -154 + i * 42.3f;
                s.Poly(stone, x - 2, -18, x + 1, -122, x + 15, -122, x + 18, -18);
                s.Poly(shade, x - 2, -18, x + 1, -122, x + 5, -122, x + 4, -18);
                s.Line("#E0CCAC", 1.2f, $"M{x + 8},-118V-20M{x + 12},-118V-20");
                s.Rect(stone, x - 3, -128, 22, 7);
            }

            s.Poly(stone, -166, -128, -166, -150, 138, -150, 146, -140, 166, -142, 166, -128);
            s.Rect(shade, -166, -131, 332, 3);
            for (var i = 0; i < 15; i++)
                s.Rect("#D9C2A2", -160 + i * 21, -147, 8, 13);
            // The gable's broken outline ends at x 60, short of the beam's right end, so the ruin
            // looks more fallen on that side.
            s.Poly(stone, -170, -150, -170, -156, -96, -180, -70, -188, -52, -178, -30, -184, -22, -162, 20, -160, 26, -152, 60, -150);
            s.Poly(shade, -150, -153, -96, -171, -60, -176, -40, -156);
        },
        ["broken-columns"] = s =>
        {
            Dye stone = "#F0D8B0", shade = "#AF8E78";
            s.Poly("#DDC29A", -190, 4, -180, -8, 180, -8, 190, 4);
            // Height also decides the state of a column. Those of 112 count as whole and pass the
            // h > 110 test for a capital, while 58, 34 and 80 remain as stumps.
            foreach (var (x, h) in new[] { (-166f, 112f), (-130, 112), (-94, 112), (-58, 58), (-20, 112), (16, 112), (60, 34), (104, 112),
                (142, 80) })
            {
                s.Poly(stone, x - 8, -8, x - 6, -h, x + 6, -h, x + 8, -8);
                s.Poly(shade, x - 8, -8, x - 6, -h, x - 2, -h, x - 3, -8);
                if (h > 110)
                    s.Poly(stone, x - 8, -h, x - 12, -h - 10, x + 12, -h - 10, x + 8, -h);
            }

            // The beams start at -122, which is a whole column's 112 plus its capital's 10. The
            // first rests on the three columns at the left and the second on those at -20 and 16,
            // so changing these heights would leave the beams floating.
            s.Poly(stone, -180, -122, -180, -140, -80, -140, -82, -122);
            s.Poly(stone, -34, -122, -34, -138, 20, -138, 32, -122);
            s.Rect(shade, -180, -125, 98, 3);
            s.Poly(stone, 60, -2, 74, -14, 96, -12, 100, 0);
            s.Poly(stone, -52, 8, -40, -6, -20, -6, -14, 8);
        },
        ["stepped-pyramid"] = s =>
        {
            Dye stone = "#E2C79A", shade = "#A4866F", edge = "#F4DFB6";
            for (var i = 0; i < 9; i++)
            {
                // Each tier loses 17.4 of half width but leans in only 5, which leaves a ledge of
                // 12.4. The ninth tier ends at 9 * 17.2 = 154.8, the height that the stair and the
                // temple rely on.
                float w = 190 - i * 17.4f, y = -i * 17.2f, next = y - 17.2f;
                s.Poly(stone, -w, y, -w + 5, next, w - 5, next, w, y);
                s.Poly(shade, -w, y, -w + 5, next, -w * 0.3f, next, -w * 0.3f, y);
                s.Line(edge, 1.8f, $"M{-w + 5},{next}H{w - 5}");
                // The panels span 0.24 to 0.91 of the half width, so they keep to the lit side and
                // shrink with the tier.
                for (var panel = 0; panel < 5; panel++)
                    s.Rect(shade, w * (0.24f + panel * 0.15f), y - 12, w * 0.07f, 6, 0.4f);
            }

            s.Poly(edge, -36, 0, -24, -155, 24, -155, 36, 0);
            s.Poly(shade, -36, 0, -24, -155, -18, -155, -29, 0);
            // Treads rise 5 at a time to 150. The inset of 0.34 a step keeps their left ends close
            // to the slanting edge of the stair's shaded side.
            for (var i = 1; i < 31; i++)
                s.Line("#B99A78", 1.2f, $"M{-29 + i * 0.34f},{-i * 5}H{29 - i * 0.34f}");
            s.Rect(stone, -32, -188, 64, 34);
            s.Rect(shade, -32, -188, 20, 34);
            s.Rect(edge, -36, -192, 72, 6);
            s.Boxes("#5F463C", -6, -176, 14, 22, 14, -176, 9, 22);
        },
        ["jungle-pyramid"] = s =>
        {
            Dye stone = "#D9CCB0", shade = "#94887E", edge = "#EFE4CA";
            for (var i = 0; i < 9; i++)
            {
                // The half width shrinks by 8 a tier while the sides lean in by 4, so the ledges
                // are only 4 wide and the pyramid looks steep. Nine tiers of 19 reach 171, where
                // the stair ends.
                float w = 96 - i * 8, y = -i * 19, next = y - 19;
                s.Poly(stone, -w, y, -w + 4, next, w - 4, next, w, y);
                s.Poly(shade, -w, y, -w + 4, next, -w * 0.26f, next, -w * 0.26f, y);
                s.Line(edge, 1.6f, $"M{-w + 4},{next}H{w - 4}");
            }

            s.Poly(edge, -19, 0, -13, -171, 13, -171, 19, 0);
            for (var i = 1; i < 34; i++)
                s.Line("#A99A84", 1, $"M-16,{-i * 5}H16");
            s.Rect(stone, -26, -196, 52, 26);
            s.Rect(shade, -26, -196, 17, 26);
            s.Rect("#4F463E", -5, -190, 11, 20);
            // The tall roof comb starts at -196, exactly at the top of the temple, and narrows
            // from 40 to 30 units.
            s.Poly(stone, -20, -196, -15, -238, 15, -238, 20, -196);
            s.Poly(shade, -20, -196, -15, -238, -5, -238, -7, -196);
            s.Line(edge, 1.6f, "M-14,-226H14M-16,-212H16");
        },
        ["brick-ziggurat"] = s =>
        {
            Dye brick = "#D9A468", shade = "#9A6A4C", edge = "#EDC48C";
            // Each tuple is half width, foot and height. A foot must equal the previous foot less
            // the previous height: 0 - 66 = -66, then -66 - 40 = -106. Changing one height means
            // moving every tier above it.
            foreach (var (w, y, h) in new[] { (210f, 0f, 66f), (140, -66, 40), (76, -106, 34) })
            {
                s.Poly(brick, -w, y, -w + h * 0.3f, y - h, w - h * 0.3f, y - h, w, y);
                s.Poly(shade, -w, y, -w + h * 0.3f, y - h, -w * 0.4f, y - h, -w * 0.42f, y);
                // The limits keep the upright ribs within the sloping sides. On the top tier, with
                // w = 76, they stand at -52, -30, -8, 14, 36 and 58.
                for (var x = -w + 24; x < w - 14; x += 22)
                    s.Line(shade, 2.6f, $"M{x},{y - 3}V{y - h + 5}", 0.45f);
                s.Line(edge, 3, $"M{-w + h * 0.3f},{y - h}H{w - h * 0.3f}");
            }

            // The main stair climbs past the second tier's top at -106. The two side ramps below
            // mirror each other and meet it near -62, level with the first terrace.
            s.Poly(edge, -30, 4, -14, -108, 14, -108, 34, 4);
            s.Poly(shade, -30, 4, -14, -108, -8, -108, -20, 4);
            for (var i = 1; i < 19; i++)
                s.Line("#B9855A", 1.4f, $"M{-20 + i * 0.7f},{-i * 5.8f}H{27 - i * 0.9f}");
            s.Poly(edge, 60, 4, 74, 4, 22, -62, 16, -62);
            s.Poly(shade, -60, 4, -74, 4, -22, -62, -16, -62);
        },
        ["lotus-towers"] = s =>
        {
            Dye stone = "#C4AC92", shade = "#7F6A6C";
            s.Rect(stone, -250, -30, 500, 30);
            s.Rect(shade, -250, -30, 500, 5);
            for (var i = 0; i < 32; i++)
                s.Rect(shade, -244 + i * 15.4f, -22, 6, 20);
            s.Rect(stone, -130, -62, 260, 34);
            s.Rect(shade, -130, -62, 260, 4);
            for (var i = 0; i < 17; i++)
                s.Rect(shade, -124 + i * 15, -54, 6, 24);
            // The outer towers come first and the tall middle one last, so that it stands in
            // front. Their feet lie 2 units below the gallery tops at -30 and -62, which hides the
            // joint.
            Tower(-206, -28, 0.6f);
            Tower(206, -28, 0.6f);
            Tower(-104, -60, 0.84f);
            Tower(104, -60, 0.84f);
            Tower(0, -60, 1.25f);
            s.Rect(stone, -240, 8, 480, 46, 0.16f);

            // The origin is the middle of the foot, so k changes a tower's size without lifting
            // it. The tip is 106 up, which gives 63.6 at the smallest scale and 132.5 for the
            // middle tower.
            void Tower(float x, float y, float k)
            {
                using (s.At(x, y, k))
                {
                    s.Soft(stone, -27, 0, -27, 0, -30, -22, -27, -52, -17, -82, 0, -106, 17, -82, 27, -52, 30, -22, 27, 0, 27, 0);
                    s.Soft(shade, -27, 0, -27, 0, -30, -22, -27, -52, -17, -82, 0, -106, -7, -60, -8, 0, -8, 0);
                    s.Line("#EBD8BC", 1.6f, "M-28,-20H28M-27,-36H28M-25,-50H26M-21,-64H22M-17,-78H18M-10,-90H11", 0.55f);
                }
            }
        },
        ["obelisk"] = s =>
        {
            s.Oval("#1C2622", 0, 1, 40, 4, 0.3f);
            s.Rect("#EBD9BC", -18, -14, 36, 14);
            s.Rect("#EBD9BC", -12, -26, 24, 12);
            s.Poly("#D9B894", -8, -26, -5, -128, 0, -138, 5, -128, 8, -26);
            // The shaded face shares the shaft's left edge and tip, then returns to the foot just
            // left of the middle, so the pillar reads as having two sides.
            s.Poly("#9A7C6C", -8, -26, -5, -128, 0, -138, -1.4f, -26);
        },
        ["stelae"] = s =>
        {
            // Here w is half the width at the foot. The sides narrow to 0.72 of it at the
            // shoulder, 12 below h, and the rounded top rises 2 beyond h.
            foreach (var (x, h, w) in new[] { (-92f, 96f, 11f), (-44, 150, 13), (18, 226, 17), (84, 120, 12), (126, 70, 9) })
            {
                s.Fill("#C9BBAA", $"M{x - w},0L{x - w * 0.72f},{-h + 12}Q{x - w * 0.7f},{-h} {x},{-h - 2}" +
                    $"Q{x + w * 0.7f},{-h} {x + w * 0.72f},{-h + 12}L{x + w},0Z");
                s.Fill("#857A7C", $"M{x - w},0L{x - w * 0.72f},{-h + 12}Q{x - w * 0.7f},{-h} {x},{-h - 2}L{x - w * 0.3f},0Z");
                // Each pass adds a storey line with a small panel 7 to 14 units above it. Stopping
                // at h - 20 keeps the highest panel below the rounded top: a height of 70 gets two
                // storeys and 226 gets nine.
                for (var y = 20; y < h - 20; y += 22)
                {
                    s.Line("#857A7C", 1.4f, $"M{x - w * 0.8f},{-y}H{x + w * 0.84f}", 0.8f);
                    s.Boxes("#6F6468", x + w * 0.06f, -y - 14, w * 0.3f, 7);
                }
            }
        },
        ["round-walls"] = s =>
        {
            Dye stone = "#B9A58C", shade = "#7F6E66";
            // The far wall and the tower come first, so the near wall covers their feet and they
            // seem to stand inside the ring.
            s.Fill(shade, "M-200,-40Q0,-90 200,-44V0H-200Z");
            s.Fill("#A08C78", "M70,-30L84,-132Q98,-140 112,-132L126,-30Z");
            s.Fill(shade, "M70,-30L84,-132Q90,-137 95,-137L90,-30Z");
            // One path holds both halves of the near wall, leaving the gateway open from x -10 to
            // 24. The lighter rim that follows repeats these upper curves as its lower edge, so
            // the two must be changed together.
            s.Fill(stone, "M-220,8L-212,-62Q-150,-36 -10,-30V20Q-150,20 -220,8ZM24,-30Q160,-36 212,-66L222,4Q160,20 24,20Z");
            s.Fill("#D9C6A6", "M-212,-62Q-150,-36 -10,-30V-37Q-140,-44 -210,-70ZM24,-30Q160,-36 212,-66L210,-74Q150,-44 24,-37Z");
            // Courses lie 9 apart at the outer ends but 7 apart at the gateway, which makes them
            // follow the bend of the wall. Each line is broken at the opening.
            for (var row = 0; row < 6; row++)
                s.Line(shade, 1.3f, $"M-214,{-48 + row * 9}Q-150,{-24 + row * 7.4f} -10,{-22 + row * 7}M24,{-22 + row * 7}" +
                    $"Q160,{-26 + row * 7.6f} 214,{-52 + row * 9}", 0.6f);
            // The relative steps each go 6 to the right, and their rises and falls add up to 11
            // down, so the zigzag sinks from -56 to -45 along the far wall.
            s.Line("#7F6E66", 2.6f, "M-200,-56l6,-6l6,9l6,-6l6,9l6,-6l6,8l6,-6l6,8l6,-6l6,7l6,-6l6,6");
        },
        ["sea-walls"] = s =>
        {
            // Walls of long basalt logs on an island of their own
            s.Soft("#5F8F5A", -190, 6, -150, -30, -60, -44, 60, -40, 160, -28, 196, 6);
            for (var row = 0; row < 7; row++)
                for (var i = 0; i < 11; i++)
                {
                    // The top two rows lack logs 4 to 6, which opens a notch in the wall above the
                    // gateway.
                    if (row > 4 && i is > 3 and < 7)
                        continue;
                    // The sum of column and row picks one of three greys, so equal tones run
                    // diagonally. Odd rows shift by 6 to break the joints, and the spacing of 27
                    // by 11 leaves narrow gaps around logs of 25 by 9.4.
                    s.Rect((i + row) % 3 == 0 ? "#5A5662" : (i + row) % 3 == 1 ? "#6F6B76" : "#4A4652", -150 + i * 27 + row % 2 * 6,
                        -12 - row * 11, 25, 9.4f, 1, 2);
                }

            s.Rect("#2A2630", -10, -46, 30, 44);
        },
    };

    /// <summary>
    /// Draws two visible faces about a point x, foot on the ground, where w is the full width. The
    /// corner between them lies 0.13 of the width left of the middle and 0.03 of the height lower,
    /// so it appears nearer to the viewer.
    /// </summary>
    private static void Pyramid(Scene s, float x, float foot, float w, float h, float air)
    {
        using (s.Behind(air))
        using (s.At(x, foot))
        {
            var edge = -w * 0.13f;
            s.Poly("#F2BD76", 0, -h, w / 2, 0, edge, h * 0.03f);
            s.Poly("#AC714E", 0, -h, edge, h * 0.03f, -w / 2, 0);
            for (var i = 2; i < 10; i++)
            {
                // The f forces a fractional division; with whole numbers t would be 0 each time.
                // It is the share of the way down from the tip, and the factor 1.03 keeps each
                // line's left end on the lowered corner.
                var t = i / 10f;
                s.Line("#AC714E", 1.2f, $"M{edge * t},{-h + h * 1.03f * t}L{w / 2 * t},{-h + h * t}", 0.35f);
            }

            // The pale cap covers the top 13 per cent. Its side points lie on the slopes, since
            // half the width times 0.13 is 0.065, and its corner point lies on the shared edge.
            s.Poly("#FBE3B0", 0, -h, w * 0.065f, -h * 0.87f, edge * 0.13f, -h * 0.866f, -w * 0.065f, -h * 0.87f);
        }
    }

    /// <summary>A ring of arches, its outer wall still high on one side.</summary>
    private static void Arena(Scene s)
    {
        Dye stone = "#E9CDA2", shade = "#A98768", dark = "#6A4F50";
        s.Fill("#B99878", "M-206,-40Q0,-100 214,-40L208,0H-206Z");
        // The low ring goes nearly all the way round, and the high one is painted over its left
        // part. The ragged shapes that follow start at x 43 to cover the high wall's cut end,
        // which is at 224 * sin(0.2), or about 44.5.
        Ring(-1.35f, 1.42f, 214, 96, 3, stone, shade);
        Ring(-1.48f, 0.2f, 224, 172, 4, "#F2D9AE", shade);
        s.Poly("#F2D9AE", 43, -154, 66, -112, 84, -66, 104, -24, 112, 18, 44, 26);
        s.Poly(shade, 43, -154, 66, -112, 84, -66, 104, -24, 112, 18, 100, 18, 84, -30, 60, -92, 43, -130);

        // Angles are in radians from the front middle, negative to the left. A point on the foot
        // is at radius * sin(a) across and 26 * cos(a) down, so the wall is lowest in front and
        // rises towards its ends.
        void Ring(float from, float to, float radius, float high, int rows, Dye wall, Dye darker)
        {
            using (var face = new SkiaSharp.SKPath())
            {
                // The top edge is traced from left to right and the foot then from right to left,
                // so the outline closes without crossing itself.
                for (var i = 0; i <= 20; i++)
                {
                    var a = from + (to - from) * i / 20;
                    SkiaSharp.SKPoint p = new(radius * MathF.Sin(a), -high + 26 * MathF.Cos(a) - 26 * 0.5f);
                    if (i == 0)
                        face.MoveTo(p);
                    else
                        face.LineTo(p);
                }

                for (var i = 20; i >= 0; i--)
                {
                    var a = from + (to - from) * i / 20;
                    face.LineTo(radius * MathF.Sin(a), 26 * MathF.Cos(a));
                }

                face.Close();
                s.Fill(wall, face);
                // The shade is a plain strip over the left side, so it has to be clipped to the
                // wall's outline. The path must stay undisposed until this is done.
                using (s.Inside(face))
                    s.Fill(darker, $"M{-radius},{-high - 30}H{-radius * 0.62f}V30H{-radius}Z", 0.6f);
            }

            float storey = (high - 10) / rows;
            for (var row = 0; row < rows; row++)
                for (var i = 0; i < 60; i++)
                {
                    // Both rings use the same grid of angles, and arches too near either end are
                    // skipped. For the low ring this keeps i from 2 to 26, which makes 25 arches
                    // in a row.
                    var a = -1.45f + i * 0.105f;
                    if (a < from + 0.03f || a > to - 0.06f)
                        continue;
                    // The cosine narrows arches towards the ends, from 13 in front to about 3.7 at
                    // an angle of 1.28. The curve of a row also flattens by 8 per cent for each
                    // storey up.
                    float w = 13 * MathF.Cos(a), x = radius * MathF.Sin(a), lift = 26 * MathF.Cos(a) * (1 - row * 0.08f),
                        y = lift - row * storey - 5, h = storey * 0.66f;
                    // Only the high ring has a fourth row, and it gets small square windows. Lamps
                    // appear only in the lowest row, in every fifth arch.
                    if (row == 3)
                        s.Rect(dark, x - w * 0.2f, y - h * 0.8f, w * 0.4f, h * 0.4f);
                    else
                        s.Fill(i % 5 == 2 && row == 0 ? Dye.Lamp : dark,
                            $"M{x - w / 2},{y}V{y - h * 0.6f}Q{x},{y - h * 1.25f} {x + w / 2},{y - h * 0.6f}V{y}Z");
                }

            for (var row = 1; row < rows; row++)
                s.Line("#FBEBCB", 2, $"M{radius * MathF.Sin(from)},{26 * MathF.Cos(from) - row * storey}" +
                    $"Q{radius * MathF.Sin((from + to) / 2) * 1.02f}," +
                    $"{52 - row * storey - (26 * MathF.Cos(from) + 26 * MathF.Cos(to)) / 2 + (MathF.Cos((from + to) / 2) - 1) * 40} " +
                    $"{radius * MathF.Sin(to)},{26 * MathF.Cos(to) - row * storey}",
                    0.7f);
        }
    }

    /// <summary>A front of columns cut into a rose-red wall, seen through the gorge that leads to it.</summary>
    private static void RockFront(Scene s)
    {
        s.Fill("#D98A66", "M240,612L270,300L330,180L370,0H1088V612Z");
        s.Fill("#E9A27A", "M440,0H930L910,140L930,330V500H470L450,300Z");
        for (var i = 0; i < 11; i++)
            s.Line(i % 2 == 0 ? "#C4704F" : "#F2BC94", 5, $"M{350 + i * 7},{120 + i * 42}Q600,{90 + i * 46} 760,{112 + i * 42}" +
                $"T1088,{80 + i * 44}", 0.32f);
        // The carved front has its own origin at the middle of its foot. At 1.12 its 280 by 408
        // becomes about 314 by 457, which fits the opening left by the gorge walls.
        using (s.At(680, 504, 1.12f))
        {
            Dye stone = "#F6BE94", shade = "#B0624A", dark = "#5F2F30";
            s.Rect("#A85A46", -140, -408, 280, 408);
            s.Rect("#C9785A", -128, -398, 256, 398);

            // Below: six columns, a gable and the door
            s.Rect(stone, -122, -12, 244, 12);
            s.Rect(dark, -24, -140, 48, 128);
            // Each x is a column's left edge, so the mirror of -112 is 112 - 16 = 96. The tops
            // reach -12 - 150 = -162, exactly the underside of the beam that follows.
            foreach (var x in new[] { -112f, -74, -38, 22, 58, 96 })
                Column(x, -12, 150, 16);
            s.Rect(stone, -124, -182, 248, 20);
            s.Rect(shade, -124, -165, 248, 4);
            s.Poly(stone, -78, -182, 0, -214, 78, -182);
            s.Poly(shade, -58, -185, 0, -207, 58, -185);

            // Above: a round temple between two halves of a gable
            s.Rect(stone, -122, -226, 244, 10);
            foreach (var x in new[] { -116f, -84, 70, 102 })
                Column(x, -226, 92, 13);
            s.Poly(stone, -124, -318, -124, -332, -104, -350, -62, -332, -62, -318);
            s.Poly(stone, 124, -318, 124, -332, 104, -350, 62, -332, 62, -318);
            // The round temple's wall and dark doorway come before its four columns, which would
            // otherwise be hidden. The columns end at -318, where the wall begins.
            s.Rect("#E2A27C", -34, -318, 68, 92);
            s.Rect(dark, -11, -300, 22, 66);
            foreach (var x in new[] { -38f, -18, 8, 28 })
                Column(x, -226, 92, 10);
            s.Rect(stone, -44, -328, 88, 11);
            s.Poly(stone, -46, -328, -8, -366, 8, -366, 46, -328);
            s.Poly(shade, -46, -328, -8, -366, -2, -366, -14, -328);
            s.Soft(stone, -8, -364, -12, -380, 0, -390, 12, -380, 8, -364);

            void Column(float x, float foot, float h, float w)
            {
                s.Rect(stone, x, foot - h, w, h);
                s.Rect(shade, x, foot - h, w * 0.34f, h);
                s.Rect(stone, x - 3, foot - h, w + 6, 6);
                s.Rect(stone, x - 2, foot - 5, w + 4, 5);
            }
        }

        // The dark walls of the gorge on both sides
        s.Fill(s.Light.Ground("#8A3F34", 0.74f), "M0,0H430C370,90 400,170 350,250C310,330 380,400 340,480C320,540 350,580 360,612H0Z");
        for (var i = 0; i < 9; i++)
            s.Line(s.Light.Ground("#B5583F", 0.66f), 7, $"M0,{40 + i * 66}Q140,{20 + i * 70} 240,{50 + i * 64}" +
                $"T{340 + i % 3 * 8},{30 + i * 66}", 0.3f);
        // The right edge of this lighter strip repeats the curve of the dark wall, so both paths
        // must change together.
        s.Fill(s.Light.Ground("#B5583F", 0.56f), "M360,0H430C370,90 400,170 350,250C310,330 380,400 340,480C320,540 350,580 360,612H300" +
            "C290,540 270,500 292,440C320,380 260,320 296,240C340,160 320,80 360,0Z");
        s.Fill(
            s.Light.Ground("#8A3F34", 0.76f), "M1088,0H950C980,80 940,150 976,230C1010,320 950,380 982,470C1000,530 980,560 990,612H1088Z");
        // The floor starts at 500 and covers the last few units of the front, whose origin is at
        // 504, and the lower ends of the gorge walls.
        s.Fill("#EDBA92", "M360,612Q350,560 342,500H984Q986,560 990,612Z");
        s.Fill("#C98A68", "M360,612Q350,560 342,500H560L480,612Z", 0.6f);
    }

    /// <summary>Grey gables and green terraces on a saddle below a steep peak.</summary>
    private static void RidgeCity(Scene s)
    {
        s.Soft(Land.Ground(s, "deep", 0.26f), 500, 470, 560, 360, 610, 240, 650, 130, 690, 66, 724, 60, 752, 110, 776, 190, 812, 250, 842,
            230, 874, 290, 930, 400, 990, 470, 990, 520, 500, 520);
        // The lit side repeats the peak's left outline and then comes back down inside it. Its
        // colour is mixed with the light's top colour, as are the rocks on that side.
        s.Soft(Light.Mix(Land.Ground(s, "deep", 0.42f), s.Light.Top, 0.24f), 500, 470, 560, 360, 610, 240, 650, 130, 690, 66, 700, 64, 694,
            160, 716, 240, 690, 330, 720, 420, 700, 520, 500, 520);
        var rock = Light.Mix(Land.Ground(s, "grey", 0.3f), Land.Ground(s, "deep", 0.3f), 0.35f);
        s.Poly(rock, 712, 74, 738, 96, 748, 150, 734, 196, 726, 140);
        s.Poly(rock, 742, 176, 768, 220, 782, 290, 762, 270, 750, 226);
        s.Poly(rock, 846, 244, 872, 300, 880, 350, 858, 312);
        s.Poly(Light.Mix(rock, s.Light.Top, 0.3f), 664, 130, 684, 80, 690, 120, 676, 190, 660, 210);
        s.Poly(Light.Mix(rock, s.Light.Top, 0.3f), 620, 250, 648, 190, 654, 240, 632, 320, 610, 330);
        // The haze falls between the peak and the saddle, so it veils the mountain's foot but not
        // the city.
        Land.Haze(s, 470, 130, 0.4f);

        using var saddle = Land.Under([-20, 500, 200, 488, 400, 456, 560, 420, 700, 408, 840, 416, 960, 440, 1088, 420]);
        s.Fill(Land.Ground(s, "meadow", 0.36f), saddle);
        for (var row = 0; row < 5; row++)
            for (var i = 0; i < 11 - row; i++)
            {
                float x = 540 + row * 16 + i * 38 + s.Between(-5, 5), y = 424 + row * 15, w = s.Between(22, 30), h = s.Between(12, 18);
                // The ridge stands at 0.3 of the width and 12 above the walls. The shaded part
                // stops at that ridge, and both windows lie to its right.
                s.Poly("#D9D0BE", x, y, x, y - h, x + w * 0.3f, y - h - 12, x + w * 0.6f, y - h, x + w, y - h, x + w, y);
                s.Poly("#8F8A88", x, y, x, y - h, x + w * 0.3f, y - h - 12, x + w * 0.3f, y);
                s.Boxes("#5F5A5E", x + w * 0.4f, y - h * 0.7f, 4, 6, x + w * 0.7f, y - h * 0.7f, 4, 6);
            }

        for (var i = 0; i < 7; i++)
        {
            // Going down, each terrace starts 18 further left and 17 lower, and covers the lower
            // part of the one before. The first begins at x 400, the last at 292.
            float y = 496 + i * 17, from = 400 - i * 18;
            using var step = Land.Under([from, y + 10, from + 120, y + 2, 700, y - 4, 900, y, 1088, y - 8]);
            s.Fill(s.Light.Ground("#C9C0AC", 0.4f + i * 0.05f), step);
            // The same path is filled again 6 units lower, so a stone edge of that height remains
            // above the green.
            using (s.At(0, 6))
                s.Fill(s.Light.Ground("#7FAF62", 0.4f + i * 0.06f), step);
        }
    }
}
