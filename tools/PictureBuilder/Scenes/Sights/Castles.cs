/*
 * Paints fortified buildings as layers of flat shapes, where whatever is drawn later covers what
 * came before, so the order of the statements is the depth of the picture. SceneGallery merges
 * both tables into its lookup of scene words: the entries of Things draw around their own origin
 * and are moved and scaled by the caller, while those of Words place themselves in the whole
 * scene. In local coordinates y grows downwards, so heights are negative and the ground lies near
 * 0. Nothing is remembered between two calls.
 */
using ContentBuilder.Sources;

namespace PictureBuilder.Scenes.Sights;

/// <summary>Castles, forts and walled towns.</summary>
internal static class Castles
{
    /// <summary>
    /// The keys are merged with those of the other tables by ToDictionary, which throws on a
    /// duplicate, so a key used twice would stop SceneGallery from initialising. The long wall
    /// ignores its block, since its ridges are fixed. The town reads x, y and size, with the second
    /// argument standing in for a number left out: a bare "walled-town" stands at 760, 392 in size
    /// 1.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene, Block>> Words = new()
    {
        ["long-wall"] = (s, _) => LongWall(s),
        ["walled-town"] = (s, b) => WalledTown(s, b[0, 760], b[1, 392], b[2, 1]),
    };

    /// <summary>
    /// SceneGallery shifts and scales the scene for each group of three numbers before it runs an
    /// entry, so one entry may run several times in a picture and has to draw relative to 0, 0. The
    /// tuples inside the entries differ in order and meaning: w is half a tower's width in
    /// "stone-fort" but the full width in "cliff-fort".
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["white-keep"] = s =>
        {
            s.Fill("#8B8791", "M-104,0Q-88,-30 -80,-58L80,-58Q88,-30 104,0Z");
            s.Fill("#A39DA4", "M-104,0Q-88,-30 -80,-58L-20,-58L-30,0Z");
            s.Line("#6F6D7C", 1.3f, "M-90,-18H92M-84,-38H86M-50,-58V-38M-10,-38V-18M34,-58V-38M60,-38V-18M-60,-18V0M20,-18V0");
            // The running top of the building, beginning at the upper edge of the stone base. Each
            // storey lifts it by its height and then by 12 for the roof: -58, -100, -138, -174 and
            // at last -210, on which the topmost roof is drawn.
            var y = -58f;
            foreach (var (w, h, gable) in new[] { (136f, 30f, 0f), (112, 26, 46), (84, 24, 0), (58, 24, 0) })
            {
                s.Rect("#D9D2D6", -w / 2, y - h, w, h);
                s.Rect("#FBF4EA", -w / 2, y - h, w * 0.55f, h);
                // Rounding down keeps the last window inside the wall: a storey 136 wide gets 8 of
                // them, one 58 wide gets 3.
                for (var i = 0; i < (int)(w / 16); i++)
                    s.Rect("#5C6478", -w / 2 + 7 + i * 16, y - h + 11, 7, 8);
                // The roof below is measured from the top of this storey's wall and hangs 6 over
                // it, so y has to move first.
                y -= h;
                var eave = w / 2 + 15;
                s.Fill("#3F5266", $"M{-eave},{y - 1}Q{-w * 0.42f},{y - 2} {-w * 0.36f},{y - 16}L{w * 0.36f},{y - 16}" +
                    $"Q{w * 0.42f},{y - 2} {eave},{y - 1}Q{w / 2},{y + 6} 0,{y + 6}Q{-w / 2},{y + 6} {-eave},{y - 1}Z");
                s.Line("#8FA0AC", 1.6f, $"M{-eave},{y - 1}Q{-w / 2},{y + 6} 0,{y + 6}Q{w / 2},{y + 6} {eave},{y - 1}");
                // A gable of 0 means none. The light triangle is 10 narrower on either side, which
                // leaves the dark one visible as its rim.
                if (gable > 0)
                {
                    s.Poly("#3F5266", 0, y - 26, gable / 2, y + 2, -gable / 2, y + 2);
                    s.Poly("#FBF4EA", 0, y - 16, gable / 2 - 10, y + 1, 10 - gable / 2, y + 1);
                }

                // The roof is 16 high, so a step of 12 starts the next wall 4 below its ridge and
                // leaves no gap between them.
                y -= 12;
            }

            s.Fill("#3F5266", $"M-34,{y - 2}Q-20,{y - 6} 0,{y - 26}Q20,{y - 6} 34,{y - 2}Z");
            s.Fill("#FBF4EA", $"M-14,{y - 3}L0,{y - 16}L14,{y - 3}Z");
        },
        ["fairy-castle"] = s =>
        {
            Dye wall = "#F4ECDF", shade = "#BDB5BE", roof = "#56688A", dark = "#3B4866";
            Rock(s, 190, 84);
            s.Rect(wall, -120, -70, 250, 74);
            s.Rect(shade, -120, -70, 70, 74);
            Tower(-118, 128, 15, 36);
            Tower(128, 104, 15, 30);
            s.Rect(wall, -64, -132, 110, 80);
            s.Rect(shade, -64, -132, 36, 80);
            s.Poly(roof, -70, -132, -52, -168, 34, -168, 52, -132);
            s.Poly(dark, -70, -132, -52, -168, -22, -168, -28, -132);
            s.Rect("#C98A6A", 70, -96, 46, 96);
            s.Poly(roof, 66, -96, 93, -122, 120, -96);
            // The lit windows follow a diagonal instead of chance: row 0 lights columns 0 and 3,
            // row 1 column 2, row 2 columns 1 and 4.
            for (var row = 0; row < 3; row++)
                for (var i = 0; i < 5; i++)
                    s.Rect((i + row) % 3 == 0 ? Dye.Lamp : "#6A6680", -20 + i * 13, -122 + row * 22, 6, 11);
            // Nine windows in steps of 13 end at x 68, just short of the lower building that
            // begins at 70.
            for (var i = 0; i < 9; i++)
                s.Rect(i % 4 == 1 ? Dye.Lamp : "#6A6680", -42 + i * 13, -44, 6, 12);
            // These three towers come after the windows because they stand in front. The one at 20
            // covers x 12 to 28 down to the ground, and with it the column of windows at 19.
            Tower(52, 232, 14, 50);
            Tower(-70, 180, 12, 42);
            Tower(20, 168, 8, 34);

            // x is the middle, w half the width and h the height without the roof: Tower(52, 232,
            // 14, 50) spans 38 to 66 and has its tip at -282.
            void Tower(float x, float h, float w, float spire)
            {
                s.Rect(wall, x - w, -h, w * 2, h);
                s.Rect(shade, x - w, -h, w * 0.8f, h);
                s.Rect(wall, x - w - 3, -h, w * 2 + 6, 8);
                s.Poly(roof, x - w - 5, -h, x, -h - spire, x + w + 5, -h);
                s.Poly(dark, x - w - 5, -h, x, -h - spire, x - w * 0.2f, -h);
                s.Boxes("#6A6680", x - 1, -h + 14, 5, 10, x - 1, -h + 40, 5, 10);
            }
        },
        ["clay-castle"] = s =>
        {
            Dye wall = "#D99660", shade = "#A3603F", top = "#F0B880";
            s.Soft("#C28454", -260, 8, -200, -14, -120, -34, 0, -54, 120, -36, 210, -16, 270, 8, 0, 16);
            // Foot is the y of a block's base. The blocks run roughly from back to front, from -44
            // to 2, so that a nearer one covers the feet of those behind it. A new block belongs
            // where its foot fits in.
            foreach (var (x, foot, w, h) in new[]
            {
                (-20f, -44f, 74f, 92f), (60, -36, 60, 66), (-100, -34, 66, 64), (-150, -20, 54, 52), (110, -22, 62, 56), (-60, -22, 70, 60),
                    (20, -20, 76, 66), (170, -8, 54, 46), (-200, -6, 58, 44), (-120, -4, 66, 50), (90, -2, 70, 50), (-30, 2, 84, 54),
            })
            {
                s.Poly(wall, x - w / 2, foot, x - w / 2 + 3, foot - h, x + w / 2 - 3, foot - h, x + w / 2, foot);
                s.Poly(shade, x - w / 2, foot, x - w / 2 + 3, foot - h, x - w * 0.16f, foot - h, x - w * 0.14f, foot);
                // The corner towers are 12 wide at the top and stand 2 inside either edge of the
                // block, hence + 2 on the left and - 14 on the right.
                foreach (var tower in new[] { x - w / 2 + 2, x + w / 2 - 14 })
                {
                    s.Poly(wall, tower - 2, foot, tower, foot - h - 20, tower + 12, foot - h - 20, tower + 14, foot);
                    s.Poly(shade, tower - 2, foot, tower, foot - h - 20, tower + 4, foot - h - 20, tower + 4, foot);
                    s.Boxes(top, tower - 1, foot - h - 25, 4, 6, tower + 4.4f, foot - h - 25, 4, 6, tower + 9.4f, foot - h - 25, 4, 6);
                    s.Boxes(shade, tower + 5, foot - h - 12, 2, 6, tower + 8.6f, foot - h - 12, 2, 6);
                }

                // The openings sit at shares of the height, so they stay on the wall of low and
                // high blocks alike: the upper pair begins 66 above the foot where h is 92, and 32
                // where it is 44.
                s.Boxes("#5F3A30", x - 4, foot - h * 0.72f, 6, 8, x + 8, foot - h * 0.72f, 6, 8, x + 2, foot - h * 0.34f, 7, 10);
                s.Rect(top, x - w * 0.2f, foot - h + 5, w * 0.44f, 2.4f, 0.7f);
            }
        },
        ["hill-fort"] = s =>
        {
            Rock(s, 170, 70);
            Keep(s, "#D9C0A0", "#9A8478", "#B5604A");
        },
        ["stone-fort"] = s =>
        {
            s.Rect("#E2B888", -90, -64, 180, 64);
            s.Rect("#A67C5C", -90, -64, 50, 64);
            // The middle tower is the widest and highest and comes last, in front of the wall.
            foreach (var (x, h, w) in new[] { (-92f, 92f, 30f), (92, 84, 28), (0, 116, 40) })
            {
                s.Poly("#E9C294", x - w, 0, x - w * 0.88f, -h, x + w * 0.88f, -h, x + w, 0);
                s.Poly("#A67C5C", x - w, 0, x - w * 0.88f, -h, x - w * 0.26f, -h, x - w * 0.3f, 0);
                // The five merlons span the top exactly: the first begins at -0.88 w, and the last
                // ends at (-0.88 + 4 × 0.38 + 0.24) w = 0.88 w.
                for (var i = 0; i < 5; i++)
                    s.Rect("#E9C294", x - w * 0.88f + i * w * 0.38f, -h - 7, w * 0.24f, 8);
                s.Boxes("#6A4A3C", x + 2, -h + 18, 6, 10, x + w * 0.4f, -h + 18, 6, 10);
            }

            // The gate fills the gap between the feet of two towers, from 0 + 40 to 92 - 28 = 64.
            // It has to move when either of them does.
            s.Fill("#6A4A3C", "M40,0V-24Q52,-36 64,-24V0Z");
        },
        ["peak-castle"] = s =>
        {
            Rock(s, 150, 120);
            Dye wall = "#EFE4D0", shade = "#A99C98", roof = "#B2553F", dark = "#7F3A36";
            s.Rect(wall, -74, -72, 140, 76);
            s.Rect(shade, -74, -72, 40, 76);
            s.Poly(roof, -80, -72, -62, -104, 50, -104, 72, -72);
            s.Poly(dark, -80, -72, -62, -104, -32, -104, -34, -72);
            Turret(-80, 128, 18, 44);
            Turret(66, 108, 20, 40);
            Turret(6, 146, 14, 46);
            // Painted after the turrets, since the window at -4 lies on the front one, which
            // covers x -8 to 20 down to the ground.
            s.Boxes(Dye.Lamp, -20, -52, 8, 12, 22, -52, 8, 12, 40, -28, 8, 12, -4, -26, 8, 12);

            void Turret(float x, float h, float w, float spire)
            {
                s.Rect(wall, x - w, -h, w * 2, h);
                s.Rect(shade, x - w, -h, w * 0.7f, h);
                s.Poly(roof, x - w - 5, -h, x, -h - spire, x + w + 5, -h);
                s.Poly(dark, x - w - 5, -h, x, -h - spire, x - w * 0.3f, -h);
                s.Boxes(Dye.Lamp, x, -h + 14, 5, 9);
            }
        },
        ["island-castle"] = s =>
        {
            Dye wall = "#B5593F", shade = "#7F3A34", roof = "#D9744A";
            s.Soft("#5F8A5A", -170, 8, -140, -12, 0, -18, 140, -12, 172, 8, 0, 14);
            s.Rect(wall, -120, -50, 240, 44);
            s.Rect(shade, -120, -50, 60, 44);
            foreach (var (x, h, w) in new[] { (-120f, 82f, 17f), (120, 82, 17), (50, 78, 15) })
            {
                // With h - 6 the towers end at y -6, as the outer wall and the hall do, which puts
                // their feet on the green of the island.
                s.Rect(wall, x - w, -h, w * 2, h - 6);
                s.Rect(shade, x - w, -h, w * 0.7f, h - 6);
                s.Poly(roof, x - w - 4, -h, x, -h - 38, x + w + 4, -h);
            }

            s.Rect(wall, -60, -120, 80, 114);
            s.Rect(shade, -60, -120, 26, 114);
            s.Poly(roof, -66, -120, -46, -158, 8, -158, 26, -120);
            s.Rect(wall, -34, -176, 26, 60);
            s.Poly(roof, -38, -176, -21, -212, -4, -176);
            s.Boxes(Dye.Lamp, -22, -104, 7, 12, -4, -104, 7, 12, -22, -74, 7, 12, -4, -74, 7, 12, 70, -36, 6, 9, 92, -36, 6, 9);
            // A faint strip of the wall's colour below the shore, which reads as a reflection in
            // the water.
            s.Rect(wall, -110, 14, 220, 40, 0.16f);
        },
        ["cliff-fort"] = s =>
        {
            // White walls that lean inwards, a broad red band below wide roofs
            Rock(s, 200, 54);
            foreach (var (x, w, h) in new[] { (-92f, 110f, 62f), (86, 120, 66), (0, 84, 118) })
            {
                s.Poly("#FBF3E4", x - w / 2, 2, x - w / 2 + 8, -h, x + w / 2 - 8, -h, x + w / 2, 2);
                s.Poly("#C4BCC0", x - w / 2, 2, x - w / 2 + 8, -h, x - w * 0.2f, -h, x - w * 0.2f, 2);
                // The band's sides are inset by 8 at the top and by 7 at its lower edge, so that
                // they follow the lean of the wall.
                s.Poly("#A5442F", x - w / 2 + 7, -h + 16, x - w / 2 + 8, -h, x + w / 2 - 8, -h, x + w / 2 - 7, -h + 16);
                for (var i = 0; i < (int)(w / 18); i++)
                    s.Boxes("#6A3F34", x - w / 2 + 14 + i * 17, -h + 24, 8, 12);
                s.Poly("#E0A848", x - w / 2 - 10, -h, x - w * 0.3f, -h - 16, x + w * 0.3f, -h - 16, x + w / 2 + 10, -h);
                s.Poly("#A9762F", x - w / 2 - 10, -h, x - w * 0.3f, -h - 16, x - w * 0.1f, -h - 16, x - w * 0.16f, -h);
            }

            // This small upper house begins at -134, where the roof of the middle tower ends: 118
            // of wall and 16 of roof.
            s.Poly("#FBF3E4", -22, -134, -18, -158, 18, -158, 22, -134);
            s.Poly("#E0A848", -34, -156, -14, -174, 14, -174, 34, -156);
        },
        ["citadel"] = s =>
        {
            Rock(s, 210, 92);
            Dye wall = "#D6BE98", shade = "#967E6C";
            s.Poly(wall, -150, 2, -140, -56, 40, -56, 150, -40, 158, 2);
            s.Poly(shade, -150, 2, -140, -56, -70, -56, -74, 2);
            foreach (var (x, h) in new[] { (-140f, 80f), (-70, 88), (0, 84), (74, 74), (140, 60) })
            {
                s.Rect(wall, x - 15, -h, 30, h);
                s.Rect(shade, x - 15, -h, 11, h);
                s.Boxes(wall, x - 17, -h - 6, 7, 8, x - 4, -h - 6, 7, 8, x + 9, -h - 6, 7, 8);
                s.Rect("#5F4A44", x + 2, -h + 20, 4, 10);
            }
        },
        ["prow-fort"] = s =>
        {
            // A bastion like the bow of a ship, on a green summit
            s.Poly("#C9B298", -90, -26, -60, -110, 20, -112, 26, -30);
            // The darker face shares the edge from 20, -112 to 26, -30 with the face before it.
            // That edge is the prow, so both shapes need the same two points.
            s.Poly("#8F7A72", 20, -112, 26, -30, 110, -24, 90, -96);
            s.Poly("#DCC6A8", -96, -104, -60, -120, 20, -122, 96, -104, 92, -94, 20, -110, -60, -108, -92, -94);
            s.Boxes("#5F4A48", -50, -92, 7, 8, -30, -92, 7, 8, -10, -92, 7, 8, -50, -66, 7, 8, -30, -66, 7, 8, -10, -66, 7, 8, 40, -88, 6,
                7, 58, -85, 6, 7, 40, -62, 6, 7, 58, -60, 6, 7);
            // The bushes come last to hide the lower edge of the walls. They form a low arch that
            // peaks at i = 7 with y -24 and falls to about -14 at the left end.
            for (var i = 0; i < 16; i++)
                s.Oval(i % 2 == 0 ? "#4F7F5A" : "#6A9A62", -110 + i * 15, -24 + MathF.Abs(i - 7) * 1.4f, 15, 9);
        },
    };

    /// <summary>A steep wooded rock whose top is the ground of what stands on it.</summary>
    private static void Rock(Scene s, float w, float h)
    {
        s.Soft("#8A8C86", -w * 0.92f, h, -w * 0.92f, h, -w * 0.86f, h * 0.5f, -w * 0.7f, 8, -w * 0.5f, -3, w * 0.5f, -3, w * 0.74f, 10,
            w * 0.86f, h * 0.46f, w * 0.95f, h, w * 0.95f, h);
        // The shaded side repeats the left outline of the rock up to its top edge. Change those
        // points in both shapes, or the shade leaves the rock.
        s.Soft("#62686E", -w * 0.92f, h, -w * 0.92f, h, -w * 0.86f, h * 0.5f, -w * 0.7f, 8, -w * 0.5f, -3, -w * 0.3f, 10, -w * 0.44f,
            h * 0.4f, -w * 0.3f, h, -w * 0.3f, h);
        // The wood grows up the rock, thickest at its foot.
        for (var i = 0; i < 64; i++)
        {
            // As 37 and 64 share no factor, i * 37 % 64 gives each tree a column of its own,
            // scattered without chance: 0, 37, 10, 47 and so on. Meanwhile y grows with i from 0.5
            // h to about 1.1 h, so lower trees are painted over higher ones. For w 190 and h 84,
            // tree 1 stands at x 31 and y 44.
            float x = (i * 37 % 64 / 32f
                - 1) * w * 1.06f, y = h * (0.5f + i / 64f * 0.62f) + MathF.Abs(x) / w * 6, tall = s.Between(20, 36);
            s.Poly(i % 3 == 0 ? "#5A8A5C" : "#3F6B50", x - tall * 0.26f, y, x, y - tall, x + tall * 0.26f, y);
        }
    }

    /// <summary>
    /// A broad wall with a tower in its middle and a smaller one at either end, in colours chosen
    /// by the caller. The bases reach y 4 or 0, a little below the top of the rock painted
    /// beforehand, so no gap shows.
    /// </summary>
    private static void Keep(Scene s, Dye wall, Dye shade, Dye roof)
    {
        s.Rect(wall, -110, -46, 210, 50);
        s.Rect(shade, -110, -46, 60, 50);
        // Fifteen merlons in steps of 14.4 end at 99.6, just within the wall's right end at 100.
        for (var i = 0; i < 15; i++)
            s.Rect(wall, -110 + i * 14.4f, -52, 8, 8);
        s.Rect(wall, -30, -112, 64, 112);
        s.Rect(shade, -30, -112, 22, 112);
        for (var i = 0; i < 5; i++)
            s.Rect(wall, -33 + i * 14.6f, -119, 9, 8);
        foreach (var (x, h) in new[] { (-108f, 78f), (98, 72) })
        {
            s.Rect(wall, x - 15, -h, 30, h);
            s.Rect(shade, x - 15, -h, 11, h);
            s.Poly(roof, x - 19, -h, x, -h - 28, x + 19, -h);
        }

        s.Boxes("#5F5054", 6, -94, 6, 11, 18, -94, 6, 11, 6, -62, 6, 11, -62, -30, 5, 10, 60, -30, 5, 10);
    }

    /// <summary>A wall that follows green ridges into the distance, with a watchtower on each summit.</summary>
    private static void LongWall(Scene s)
    {
        // The three ridges go from far to near, each with its wall before the next ridge covers
        // the slope below. Nearness rises from 0.06 to 0.42 while the air over the walls falls
        // from 0.34 to 0, and the walls grow from 5 to 22. Each wall reuses points of its ridge,
        // so a summit has to be moved in both lists.
        Ridge("deep", 0.06f, -20, 346, 180, 350, 300, 330, 420, 286, 560, 256, 660, 290, 780, 240, 900, 292, 1088, 270);
        Course(0.34f, 5, [560, 256, 612, 272, 660, 290, 720, 262, 780, 240], [560, 780]);
        // The haze lies over the farthest ridge and its wall only, because the nearer ones are
        // painted after it.
        Land.Haze(s, 372, 90, 0.35f);
        Ridge("deep", 0.2f, -20, 420, 160, 412, 280, 394, 420, 356, 560, 330, 700, 344, 850, 282, 980, 330, 1088, 310);
        Course(0.16f, 11, [560, 330, 630, 342, 700, 344, 780, 312, 850, 282, 920, 306, 980, 330], [560, 700, 850]);
        Ridge("meadow", 0.42f, 0, 470, 200, 452, 420, 440, 620, 404, 780, 392, 940, 352, 1088, 380);
        Course(0, 22, [420, 440, 520, 424, 620, 404, 700, 400, 780, 392, 860, 374, 940, 352, 1020, 362, 1100, 384], [620, 940]);

        void Ridge(string kind, float nearness, params float[] points)
        {
            using var ridge = Land.Under(points);
            s.Fill(Land.Ground(s, kind, nearness), ridge);
        }

        // Line holds x and y in turn, towers only x values. Everything is measured in high, the
        // height of the wall, so a distant wall is the near one made smaller.
        void Course(float air, float high, float[] line, float[] towers)
        {
            using (s.Behind(air))
            {
                // One path is stroked three times, each time a little higher: the dark body, the
                // light upper part and a dashed line as battlements. With high at 22 the strokes
                // are 22, 9.2 and 6.6 thick and lie 3.3, 12.1 and 18.5 above the ridge.
                using var top = Land.Along(line);
                using (s.At(0, -high * 0.15f))
                    s.Line("#8F7A66", high, top);
                using (s.At(0, -high * 0.55f))
                    s.Line("#E2C79E", high * 0.42f, top);
                using (s.At(0, -high * 0.84f))
                    s.Line("#E2C79E", high * 0.3f, top, 1, high * 0.3f, high * 0.24f);

                // A tower is found by comparing x exactly, so a value in towers that is no x of
                // the line draws nothing and raises no error. The tower is drawn for a wall of 22
                // and scaled by high / 22.
                for (var i = 0; i < line.Length; i += 2)
                    if (towers.Contains(line[i]))
                        using (s.At(line[i], line[i + 1] + high * 0.3f, high / 22))
                        {
                            s.Poly("#DDBF94", -26, 0, -23, -62, 23, -62, 26, 0);
                            s.Poly("#8F7460", -26, 0, -23, -62, -8, -62, -9, 0);
                            s.Boxes("#DDBF94", -26, -70, 9, 9, -10, -70, 9, 9, 5, -70, 9, 9, 18, -70, 9, 9);
                            s.Fill("#5A4640", "M-2,-34V-44Q4,-52 10,-44V-34ZM-19,-34V-44Q-15,-50 -12,-44V-34Z");
                        }
            }
        }
    }

    /// <summary>An old harbour town behind its walls, roofs all of one red.</summary>
    private static void WalledTown(Scene s, float x, float y, float size)
    {
        using (s.At(x, y, size))
        {
            // The back row comes first and is the longest, with 15 houses; the front row has 11.
            // Each row is indented by 14, which keeps the town roughly centred.
            for (var row = 0; row < 5; row++)
                for (var i = 0; i < 15 - row; i++)
                {
                    // The cosine raises the middle of the town like a hill, and less so towards
                    // the front: at x 0 the back row stands at -86, the front row near -32, while
                    // at x 200 the lift is almost gone. The position has to be drawn before foot,
                    // which depends on it.
                    float w = s.Between(22, 30), at = -200 + row * 14 + i * 27 + s.Between(-4, 4),
                        foot = -64 + row * 9 - MathF.Cos(at / 130) * 22 * (5 - row) / 5, h = s.Between(14, 22);
                    // The walls reach 30 below the foot, so that no gap opens where the ground is
                    // uneven; the next rows and the town wall cover the excess.
                    s.Rect(s.Pick("#F4E6CC", "#E9D4B4", "#F8EEDC"), at, foot - h, w, h + 30);
                    s.Rect("#2A2430", at, foot - h, w * 0.32f, h + 30, 0.2f);
                    s.Poly(s.Pick("#D9703F", "#C9603A", "#E2804C"), at - 2, foot - h, at + w * 0.2f, foot - h - 10, at + w * 0.8f,
                        foot - h - 10, at + w + 2, foot - h);
                    s.Boxes(s.Chance(3) ? Dye.Lamp : "#6A6070", at + w * 0.45f, foot - h + 4, 4, 6, at + w * 0.72f, foot - h + 4, 4, 6);
                }

            s.Rect("#EBDCC0", -14, -176, 22, 100);
            s.Rect("#B59E90", -14, -176, 8, 100);
            s.Poly("#D9703F", -17, -176, -3, -192, 11, -176);
            s.Boxes("#6A6070", -4, -166, 6, 12);
            s.Poly("#E2CBA6", -216, 4, -208, -34, 206, -34, 216, 4);
            // The merlons run from -208 to 201, within the upper edge of the wall, which ends at
            // 206.
            for (var i = 0; i < 26; i++)
                s.Rect("#E2CBA6", -208 + i * 16, -40, 9, 8);
            s.Line("#B99E80", 1.4f, "M-210,-18H212");
            // The towers come after the wall, and the outer two, at -212 and 212, cover its
            // slanting ends.
            foreach (var (tower, h) in new[] { (-212f, 66f), (-70, 58), (70, 58), (212, 72) })
            {
                s.Poly("#E9D2AE", tower - 24, 6, tower - 20, -h, tower + 20, -h, tower + 24, 6);
                s.Poly("#A98F7C", tower - 24, 6, tower - 20, -h, tower - 6, -h, tower - 7, 6);
                s.Boxes("#E9D2AE", tower - 22, -h - 7, 9, 8, tower - 5, -h - 7, 9, 8, tower + 12, -h - 7, 9, 8);
            }
        }
    }
}
