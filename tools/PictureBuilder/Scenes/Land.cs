/*
 * Paints the land of a scene, from far mountains to the bank at the viewer's feet. Words maps a
 * word to its painter and hands it the numbers and kind of a Block. Many grounds share one path:
 * Wave makes a line of random swells, Under closes it into an area with the help of Follow, and
 * Ground picks the colour by nearness. The painters work from back to front, covering or hazing
 * what they drew before, so the order of their loops and calls matters.
 */
using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>What a country stands on: mountains and hills in the distance, then the ground down to the viewer's feet.</summary>
internal static class Land
{
    /// <summary>The foot of all that is far away.</summary>
    public const float Horizon = 350;

    /// <summary>
    /// Looked up with the indexer, so an unknown kind throws when the word is painted. Terraces,
    /// Fields and Rows do not use this table; their kinds are crops with colours of their own.
    /// </summary>
    private static readonly Dictionary<string, string> Colours = new()
    {
        ["meadow"] = "#86B06A",
        ["pale"] = "#B4C48C",
        ["deep"] = "#4F8A5A",
        ["jungle"] = "#3C8560",
        ["olive"] = "#A9A564",
        ["gold"] = "#D9A452",
        ["wheat"] = "#E8C468",
        ["sand"] = "#E6B678",
        ["dust"] = "#CDA478",
        ["red"] = "#C9683F",
        ["rose"] = "#D59A86",
        ["grey"] = "#9AA39E",
        ["black"] = "#56535C",
        ["snow"] = "#EEF3F4",
        ["blue"] = "#7F98A8",
        ["lilac"] = "#8088B8",
    };

    /// <summary>
    /// An entry passes numbers by position and names a kind of its own where Kind is null. The
    /// casts to int cut the fraction off a count. For headland the first number is the shore, and
    /// the rest are points, x and y in turn.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene, Block>> Words = new()
    {
        ["peaks"] = (s, b) => Peaks(s, b[0, 130], b[1, Horizon], b[2, 0.55f], b.Kind ?? "blue"),
        ["peak"] = (s, b) => Peak(s, b[0, 700], b[1, Horizon], b[2, 440], b[3, 220], b.Kind ?? "blue", b[4, 1]),
        ["hills"] = (s, b) => Hills(s, b[0, 40], b[1, Horizon], b.Kind ?? "deep"),
        ["cone"] = (s, b) => Cone(s, b[0, 700], b[1, Horizon + 6], b[2, 560], b[3, 220], b.Kind ?? "blue", b[4, 0], b[5, 0]),
        ["mesas"] = (s, b) => Mesas(s, b[0, 90], b[1, Horizon], b.Kind ?? "red"),
        ["domes"] = (s, b) => Domes(s, b[0, 70], b[1, Horizon], b.Kind ?? "jungle"),
        ["karst"] = (s, b) => Karst(s, b[0, 150], b[1, Horizon], b[2, 420], b[3, 1088]),
        ["haze"] = (s, b) => Haze(s, b[0, Horizon + 4], b[1, 80], b[2, 0.6f]),
        ["plain"] = (s, b) => Plain(s, b[0, Horizon], b.Kind ?? "meadow", (int)b[1, 5]),
        ["slope"] = (s, b) => Slope(s, b.Kind ?? "deep", b.Numbers),
        ["bank"] = (s, b) => Bank(s, b.Kind ?? "deep"),
        ["headland"] = (s, b) => Headland(s, b.Kind ?? "deep", b[0, 400], b.Numbers[1..]),
        ["dunes"] = (s, b) => Dunes(s, b[0, Horizon], (int)b[1, 4], b.Kind ?? "sand"),
        ["dune"] = (s, b) => Dune(s, b[0, 700], b[1, 400], b[2, 620], b[3, 220], b.Kind ?? "red"),
        ["terraces"] = (s, b) => Terraces(s, b[0, 392], b.Kind ?? "rice"),
        ["fields"] = (s, b) => Fields(s, b[0, 372], b.Kind ?? "wheat"),
        ["rows"] = (s, b) => Rows(s, b[0, 400], b.Kind ?? "vines", b[1, 620]),
        ["salt"] = (s, b) => Salt(s, b[0, 342]),
        ["walls"] = (s, b) => FjordWalls(s, b.Kind ?? "snow"),
        ["waterfall"] = (s, b) => Waterfall(s, b[0, 220], b[1, 130], b[2, 404], b[3, 12]),
        ["foot"] = (s, b) => Foot(s, b[0, 540], b[1, 590]),
    };

    /// <summary>The colour of a ground between the horizon (0) and our feet (1).</summary>
    public static SKColor Ground(Scene s, string kind, float nearness) => s.Light.Ground(Colours[kind], nearness);

    /// <summary>Ground below a smooth line through x and y of all points.</summary>
    public static SKPath Under(ReadOnlySpan<float> points, float bottom = Scene.Height)
    {
        // The sides drop straight down from the first and last point, so a line that begins and
        // ends outside the picture keeps them out of sight. points holds x and y in turn and needs
        // at least one pair. The caller disposes the path.
        var path = new SKPath();
        path.MoveTo(points[0], bottom);
        path.LineTo(points[0], points[1]);
        Follow(path, points);
        path.LineTo(points[^2], bottom);
        path.Close();
        return path;
    }

    public static SKPath Along(ReadOnlySpan<float> points)
    {
        var path = new SKPath();
        path.MoveTo(points[0], points[1]);
        Follow(path, points);
        return path;
    }

    /// <summary>The points of a line that rolls over the whole width.</summary>
    public static float[] Wave(Scene s, float y, float swing, float step)
    {
        // Points lie by turns above and below y, at uneven distances and with a random first side.
        // The line starts 80 left of the picture and runs on past the right edge because the steps
        // vary: with a step of 100 the last point is at least 50 beyond it.
        var points = new List<float>();
        var up = s.Pick(-1, 1);
        for (var x = -80f; x < Scene.Width + step + 80; x += step * s.Between(0.7f, 1.3f), up = -up)
            points.AddRange([x, y + up * swing * s.Between(0.4f, 1)]);

        return [.. points];
    }

    public static void Haze(Scene s, float y, float height, float strength)
    {
        // Clear at y - height and thickest at y, where it ends abruptly unless a ground painted
        // afterwards covers that edge. strength is a share from 0 to 1: 0.6 becomes an alpha of
        // 153, and the cast to byte does not clamp larger values.
        var colour = s.Light.Haze;
        s.Fade(0, y - height, Scene.Width, height, [0, 1], colour.WithAlpha(0), colour.WithAlpha((byte)(255 * strength)));
    }

    /// <summary>Uneven peaks along the whole horizon, higher in some places than in others.</summary>
    private static void Peaks(Scene s, float height, float foot, float snowFrom, string kind)
    {
        // The x around which peaks can grow tallest. Half a picture's width away from it, 0.45 *
        // 0.5 takes 22.5% off the limit before chance sets the rest.
        var highest = s.Between(0.55f, 0.85f) * Scene.Width;
        var peaks = new List<(float X, float Height)>();
        for (var x = -30f; x < Scene.Width + 90; x += s.Between(110, 190))
            peaks.Add((x, height * (1 - 0.45f * MathF.Abs(x - highest) / Scene.Width) * s.Between(0.45f, 1)));

        // Low peaks are painted first, so that tall ones stand in front. The least width of 260
        // keeps small ones broad: 80 tall would give 240 at most. With height 130 and snowFrom
        // 0.55, snow lies on peaks taller than 71.5.
        foreach (var (x, tall) in peaks.OrderBy(peak => peak.Height))
            Peak(s, x, foot, MathF.Max(260, tall * s.Between(2.3f, 3)), tall, kind, tall > height * snowFrom ? 1 : 0);

        Haze(s, foot + 2, 84, 0.62f);
    }

    /// <summary>An uneven mountain in two tones; the side towards the sun is lit.</summary>
    public static void Peak(Scene s, float x, float foot, float width, float height, string kind, float snow)
    {
        // Compares the sun with this one mountain, so peaks to its left and right are lit on
        // opposite sides. snow works as a switch: above 0 the cap is the same whatever the number.
        var sunward = s.Sun.X >= x ? 1 : -1;
        var lit = Light.Mix(s.Light.On(SKColor.Parse(Colours[kind])), s.Light.Haze, 0.34f);
        var shade = Light.Mix(Light.Mix(s.Light.On(SKColor.Parse(Colours[kind])), s.Light.Sky, 0.42f), s.Light.Top, 0.12f);
        SKPoint top = new(x, foot - height);
        // The sides and the ridge contain random shifts, so they are kept in arrays: light, shade
        // and snow share these points, and a second call of Side would pull their edges apart.
        SKPoint[] left = Side(-1), right = Side(1);
        SKPoint[] ridge =
        [
            .. new[] { (-0.015f, 0.14f), (0.035f, 0.33f), (-0.02f, 0.55f), (0.05f, 0.78f), (0.015f, 1f) }
                .Select(p => new SKPoint(
                    x + sunward * width * p.Item1 + s.Between(-0.012f, 0.012f) * width, foot - height * (1 - p.Item2))),
        ];
        var dark = sunward > 0 ? left : right;

        // Side lists points from the top down, hence the Reverse to walk from the left foot over
        // the top to the right foot. The shade then covers what lies between the ridge and the
        // side away from the sun.
        Shape(lit, [.. left.Reverse(), top, .. right]);
        Shape(shade, [top, .. ridge, .. dark.Reverse()]);

        if (snow > 0)
        {
            var white = Light.Mix(s.Light.On(SKColor.Parse("#FFFFFF")), s.Light.Horizon, 0.12f);
            // The snow line runs through index 1 of both sides and the ridge, about 0.3 of the way
            // down, with zigzags between. The next shape repeats the dark half of it in a shaded
            // white.
            Shape(white, [
                top,
                left[0],
                left[1],
                .. Zigzag(left[1], ridge[1]),
                ridge[1],
                .. Zigzag(ridge[1], right[1]),
                right[1],
                right[0],
            ]);
            Shape(Light.Mix(white, shade, 0.42f), [top, dark[0], dark[1], .. Zigzag(dark[1], ridge[1]), ridge[1], ridge[0]]);
        }

        // The power of 1.12 makes the flank slightly hollow: halfway down, 0.5 becomes 0.46, so a
        // mountain 440 wide reaches 101 from its middle there, not 110. At t 1 the height gets no
        // random shift, which keeps the foot level.
        SKPoint[] Side(int way) =>
        [
            .. new[] { 0.13f, 0.3f, 0.5f, 0.74f, 1 }.Select(t => new SKPoint(
                x + way * width / 2 * MathF.Pow(t, 1.12f) + s.Between(-0.02f, 0.02f) * width,
                foot - height * (1 - t) + (t < 1 ? s.Between(-0.045f, 0.045f) * height : 0))),
        ];

        // Returns three points between two others, without the ends, which the caller adds. The
        // second number is a share of the mountain's height, upwards if negative: -0.09 of 220
        // lifts a point by 19.8.
        SKPoint[] Zigzag(SKPoint from, SKPoint to) =>
        [
            .. new[] { (0.28f, -0.09f), (0.52f, 0.06f), (0.78f, -0.07f) }
                .Select(p => new SKPoint(from.X + (to.X - from.X) * p.Item1, from.Y + (to.Y - from.Y) * p.Item1 + height * p.Item2)),
        ];

        void Shape(SKColor colour, SKPoint[] points)
        {
            using var path = new SKPath();
            path.AddPoly(points);
            s.Fill(colour, path);
        }
    }

    private static void Hills(Scene s, float height, float foot, string kind)
    {
        // Two rows, the nearer one lower and with shorter swells: for height 40 they swing around
        // 30 and 12 above the foot. The nearer one has to come second to cover the other.
        for (var i = 0; i < 2; i++)
        {
            using var hill = Under(Wave(s, foot - height * (0.75f - 0.45f * i), height * 0.3f, 190 - 40 * i), foot + 30);
            s.Fill(Ground(s, kind, 0.02f + 0.1f * i), hill);
        }

        Haze(s, foot + 10, 60, 0.45f);
    }

    /// <summary>A volcano with hollow sides. Snow reaches down to a share of its height; smoke rises if it is asked for.</summary>
    private static void Cone(Scene s, float x, float foot, float width, float height, string kind, float snow, float smoke)
    {
        var colour = s.Light.On(SKColor.Parse(Colours[kind]));
        var lit = Light.Mix(colour, s.Light.Haze, 0.24f);
        var shade = Light.Mix(Light.Mix(colour, s.Light.Sky, 0.35f), s.Light.Top, 0.2f);
        float w = width / 2, top = foot - height;

        // The smoke is painted before the cone, so its root vanishes behind the rim of the crater.
        // smoke is also the scale of the cloud, and 0 leaves it out.
        if (smoke > 0)
            using (s.At(x, top + 4, smoke))
            {
                var puff = Light.Mix(s.Light.Horizon, SKColors.White, 0.4f);
                s.Fill(puff, "M-9,4C-30,-18 -34,-34 -10,-48C-44,-62 -26,-96 10,-92C10,-124 60,-134 84,-116C112,-142 168,-132 176,-112" +
                    "C150,-116 136,-100 116,-98C96,-78 66,-82 50,-70C48,-50 24,-46 20,-34C16,-20 10,-12 9,4Z", 0.5f);
                s.Fill(
                    puff,
                    "M0,4C-6,-18 4,-30 14,-40C34,-48 40,-62 50,-70C66,-82 96,-78 116,-98C80,-100 64,-92 40,-88C20,-70 -2,-50 -4,-30Z",
                    0.4f);
            }

        var cone = $"M{x - w},{foot}C{x - w * 0.6f},{foot - height * 0.15f} {x - w * 0.3f},{foot - height * 0.62f} {x - w * 0.1f},{top}" +
            $"Q{x - w * 0.05f},{top - 5} {x},{top + 2}Q{x + w * 0.05f},{top - 5} {x + w * 0.1f},{top}" +
            $"C{x + w * 0.3f},{foot - height * 0.62f} {x + w * 0.6f},{foot - height * 0.15f} {x + w},{foot}Z";
        s.Fill(lit, cone);
        using var whole = SKPath.ParseSvgPathData(cone);
        var away = s.Sun.X >= x ? -1 : 1;

        using (s.Inside(whole))
        {
            if (snow > 0)
            {
                var white = Light.Mix(s.Light.On(SKColors.White), s.Light.Horizon, 0.12f);
                var low = top + height * snow;
                var reach = w * (0.1f + 0.42f * snow);
                // A larger tooth hangs lower, and the eleven are spread evenly from -reach to
                // +reach. With height 220 and snow 0.3, low lies 66 below the top; a tooth of 0.1
                // ends 32.8 below the top and one of 0.52 ends 85.7 below. The clip cuts what lies
                // outside the cone.
                float[] teeth = [0.1f, 0.3f, 0.02f, 0.4f, 0.08f, 0.52f, 0.04f, 0.44f, 0, 0.26f, 0.1f];
                s.Poly(white, [x - w, top - 20, .. teeth.SelectMany((tooth, i) => new[] { x + reach * (i - 5) / 5,
                    low - height * (0.16f - tooth * 0.44f) * (1 + snow) }), x + w, top - 20]);
            }

            // The shade comes after the snow and is weaker when there is some, so that the white
            // still shows on the dark side.
            s.Fill(
                shade,
                $"M{x},{top - 9}C{x + away * w * 0.02f},{top + height * 0.3f} {x + away * w * 0.16f},{top + height * 0.6f} "
                    + $"{x + away * w * 0.12f},{foot}H{x + away * w * 1.1f}V{top - 9}Z",
                snow > 0 ? 0.55f : 0.9f);
        }

        Haze(s, foot, 90, 0.6f);
    }

    private static void Mesas(Scene s, float height, float foot, string kind)
    {
        // One shaded side for the whole row, found by comparing the sun with the middle of the
        // picture: 0 is the left and 1 the right. edge and end below must follow the same choice.
        var away = s.Sun.X > Scene.Width / 2 ? 0 : 1;
        for (var x = -60f; x < Scene.Width; x += s.Between(150, 320))
        {
            float w = s.Between(90, 240), h = height * s.Between(0.45f, 1), slope = h * 0.22f;
            s.Poly(Ground(s, kind, 0.22f), x - slope * 2, foot, x, foot - h * 0.5f, x + slope * 0.3f, foot - h, x + w, foot - h,
                x + w + slope * 0.3f, foot - h * 0.5f, x + w + slope * 2, foot);
            var edge = x + w * (away == 0 ? 0.36f : 0.64f);
            var end = away == 0 ? x - slope * 2 : x + w + slope * 2;
            s.Poly(Light.Mix(Ground(s, kind, 0.3f), s.Light.Top, 0.34f), edge, foot - h, edge + 6, foot - h * 0.5f, edge - 6, foot, end,
                foot, away == 0 ? x : x + w, foot - h * 0.5f, away == 0 ? x + slope * 0.3f : x + w, foot - h);
            s.Line(Ground(s, kind, 0), 1.6f, $"M{x + 4},{foot - h * 0.78f}H{x + w - 2}M{x + 2},{foot - h * 0.6f}H{x + w}", 0.5f);
        }

        Haze(s, foot + 2, 60, 0.5f);
    }

    /// <summary>Round wooded hills, one behind the other in the haze.</summary>
    private static void Domes(Scene s, float height, float foot, string kind)
    {
        // Nearer rows stand 7 lower and have a lower limit of height, so far tops show above them:
        // 84, 63 and 42 for height 70. The haze after a row veils what is there so far, so the
        // farthest row gets it three times.
        for (var row = 0; row < 3; row++)
        {
            for (var x = -40f; x < Scene.Width + 60; x += s.Between(90, 170))
            {
                float w = s.Between(80, 150), h = height * s.Between(0.6f, 1) * (1.2f - row * 0.3f), y = foot + 8 + row * 7;
                s.Fill(Ground(s, kind, row * 0.13f), $"M{x - w},{y}C{x - w * 0.5f},{y - h * 0.4f} {x - w * 0.5f},{y - h} {x},{y - h}" +
                    $"C{x + w * 0.5f},{y - h} {x + w * 0.5f},{y - h * 0.4f} {x + w},{y}Z");
            }

            Haze(s, foot + 10 + row * 7, 60, 0.3f);
        }
    }

    /// <summary>Steep limestone towers with green on their heads, standing in water or fields.</summary>
    private static void Karst(Scene s, float height, float foot, float from, float to)
    {
        // The far towers come first and get haze over them; the near row is painted after it and
        // stays clearer. from and to limit the middles of the towers, so part of the picture can
        // stay free.
        for (var row = 0; row < 2; row++)
        {
            for (var x = from + s.Between(0, 50); x < to; x += s.Between(70, 150))
            {
                float h = height * s.Between(0.4f, 1) * (row == 0 ? 0.85f : 0.75f), w = h * s.Between(0.3f, 0.46f), y = foot + row * 8;
                var air = row == 0 ? 0.48f : 0.16f;
                using (s.Behind(air))
                using (s.At(x, y))
                {
                    s.Soft("#B5AE9C", -w, 2, -w, 2, -w * 0.9f, -h * 0.4f, -w * 0.72f, -h * 0.8f, -w * 0.2f, -h, w * 0.35f, -h * 0.9f,
                        w * 0.72f, -h * 0.6f, w * 0.82f, -h * 0.25f, w, 2, w, 2);
                    // The shade repeats the left edge of the tower and stays on that side wherever
                    // the sun is, unlike on Peak. The green and the light streaks follow, over
                    // both tones.
                    s.Soft("#8A8C82", -w, 2, -w, 2, -w * 0.9f, -h * 0.4f, -w * 0.72f, -h * 0.8f, -w * 0.2f, -h, -w * 0.3f, -h * 0.6f,
                        -w * 0.05f, -h * 0.3f, -w * 0.2f, 2, -w * 0.2f, 2);
                    s.Soft("#5F8F63", -w * 0.84f, -h * 0.62f, -w * 0.72f, -h * 0.82f, -w * 0.2f, -h * 1.03f, w * 0.38f, -h * 0.94f,
                        w * 0.76f, -h * 0.6f, w * 0.4f, -h * 0.72f, w * 0.1f, -h * 0.62f, -w * 0.3f, -h * 0.76f);
                    s.Soft("#47765A", -w * 1.1f, 3, -w * 0.8f, -h * 0.16f, -w * 0.3f, -h * 0.08f, w * 0.2f, -h * 0.2f, w * 0.7f, -h * 0.1f,
                        w * 1.12f, 3, w * 1.1f, 3, -w * 1.1f, 3);
                    s.Line("#D8D0BC", 2, $"M{w * 0.2f},{-h * 0.56f}V{-h * 0.3f}M{w * 0.45f},{-h * 0.5f}V{-h * 0.24f}", 0.6f);
                }
            }

            if (row == 0)
                Haze(s, foot + 6, 70, 0.5f);
        }
    }

    /// <summary>Long rolling bands, each darker than the one behind it.</summary>
    private static void Plain(Scene s, float y, string kind, int bands)
    {
        for (var i = 0; i < bands; i++)
        {
            // The cast keeps the division from cutting to 0. The power of 1.35 crowds the bands at
            // the horizon: of five, the second starts about 11% of the way down and the last about
            // 74%. A band is filled to the bottom of the picture, so the next must be painted over
            // it.
            var t = i / (float)bands;
            using var band = Under(Wave(s, y + 4 + (Scene.Height - y) * MathF.Pow(t, 1.35f), 5 + 7 * t, 210 + 90 * t));
            // A plain that starts lower in the picture begins with a nearer tone, at least 0.12,
            // and the bands move from there towards 0.84.
            var near = MathF.Max(0.12f, (y - Horizon) / (Scene.Height - Horizon) * 0.9f);
            s.Fill(Ground(s, kind, near + (0.84f - near) * t), band);
        }
    }

    /// <summary>Ground below a line that the table gives point by point.</summary>
    private static void Slope(Scene s, string kind, float[] points)
    {
        // A slope that begins inside the picture rises from the ground.
        if (points[0] > 0)
            points = [points[0] - 200, Scene.Height + 20, points[0] - 70, (points[1] + Scene.Height) / 2, .. points];

        using var slope = Under(points, Scene.Height + 20);
        // The nearness comes from the highest point, the smallest y, and y values stand at the odd
        // places of the list. A slope that reaches Horizon - 20 or higher gets 0.12; the lower it
        // stays, the nearer its tone, up to 0.75.
        TwoTones(
            s,
            kind,
            slope,
            Math.Clamp((points.Where((_, i) => i % 2 == 1).Min() - Horizon + 20) / (Scene.Height - Horizon), 0.12f, 0.75f),
            40);
    }

    /// <summary>Light lies on top of the land, and its foot is darker.</summary>
    private static void TwoTones(Scene s, string kind, SKPath land, float nearness, float deep)
    {
        // The second fill is the same land moved down by deep, which leaves a lighter strip along
        // the top. The clip is set before the move, so it stays in place and stops the shifted
        // copy from spilling past the shore of a headland.
        s.Fill(Ground(s, kind, nearness), land);
        using (s.Inside(land))
        using (s.At(0, deep))
            s.Fill(Light.Mix(Ground(s, kind, nearness), s.Light.Frame, 0.13f), land);
    }

    /// <summary>A rocky bank at the right whose edge comes towards us, for houses that stand half in the water.</summary>
    private static void Bank(Scene s, string kind)
    {
        s.Fill(Ground(s, kind, 0.6f), "M596,468Q640,444 760,430T1088,392V528Q900,488 780,478T596,468Z");
        // This strip shares its upper edge with the shape before it, so a change to that edge is
        // needed in both.
        s.Fill(Ground(s, kind, 0.42f), "M596,468Q640,444 760,430T1088,392V412Q900,424 780,446T596,468Z");
    }

    /// <summary>Land that ends in the water at a given height of the picture.</summary>
    private static void Headland(Scene s, string kind, float shore, float[] points)
    {
        using var land = Under(points, shore);
        // The nearness follows from the shore, and the lighter strip takes 0.45 of the land's
        // height: a shore at 400 and a highest point at 340 give 27. The bright line below marks
        // the water's edge, 6 in from the ends.
        TwoTones(s, kind, land, Math.Clamp((shore - Horizon) / (Scene.Height - Horizon), 0.12f, 0.7f),
            (shore - points.Where((_, i) => i % 2 == 1).Min()) * 0.45f);
        s.Rect(s.Light.Horizon, points[0] + 6, shore - 1, MathF.Min(points[^2], Scene.Width) - points[0] - 12, 2.6f, 0.5f);
    }

    private static void Dunes(Scene s, float y, int crests, string kind)
    {
        using var far = Under(Wave(s, y - 4, 8, 240));
        s.Fill(Ground(s, kind, 0.08f), far);

        // Later dunes lie lower and are larger: four crests have widths of 800, 925, 1050 and
        // 1175. A dune is filled to the bottom of the picture and covers the foot of those before
        // it. With no crests just the far line remains.
        for (var i = 0; i < crests; i++)
        {
            var t = i / (float)crests;
            var x = Scene.Width * (0.2f + 0.6f * s.Between(0, 1));
            Dune(s, x, y + 26 + (Scene.Height - y) * t * 0.9f, 800 + 500 * t, 50 + 50 * t, kind);
        }
    }

    /// <summary>One dune with a sharp winding crest between its sunny side and its shade.</summary>
    private static void Dune(Scene s, float x, float foot, float width, float height, string kind)
    {
        var near = Math.Clamp((foot - Horizon) / 300, 0.1f, 0.85f);
        float w = width / 2, top = foot - height, sunward = s.Sun.X >= x ? 1 : -1;
        string outline = $"M{x - w},{foot}C{x - w * 0.5f},{foot - height * 0.1f} {x - w * 0.25f},{foot - height * 0.9f} {x},{top}" +
            $"C{x + w * 0.2f},{foot - height * 0.92f} {x + w * 0.5f},{foot - height * 0.12f} {x + w},{foot}V{Scene.Height}H{x - w}Z";
        s.Fill(Ground(s, kind, near), outline);
        using var whole = SKPath.ParseSvgPathData(outline);

        using (s.Inside(whole))
        {
            // Half the width, with a sign that points away from the sun, so one path serves both
            // directions. Its far corners lie outside the dune and are cut by the clip.
            float d = -sunward * w;
            s.Fill(
                Light.Mix(Ground(s, kind, near + 0.1f), s.Light.Top, 0.36f),
                $"M{x},{top - 2}C{x - d * 0.12f},{top + height * 0.3f} {x + d * 0.22f},{top + height * 0.45f} "
                    + $"{x + d * 0.06f},{top + height * 0.7f}C{x - d * 0.06f},{top + height * 0.9f} {x + d * 0.3f},{foot} "
                    + $"{x + d * 0.4f},{foot + height * 0.3f}L{x + d * 1.1f},{foot + height * 0.2f}V{top - 4}Z");
        }
    }

    /// <summary>Winding banks of earth, and between them water, tea, coffee or olives, each field deeper than the one behind it.</summary>
    private static void Terraces(Scene s, float y, string kind)
    {
        var (rim, wall, field, plant) = kind switch
        {
            "rice" => ("#A9C98A", "#4E7F5E", "", "#5F9A63"),
            "tea" => ("#B7CF7E", "#4D7A48", "#6FA457", "#3F7A44"),
            "olives" => ("#E2D8C0", "#A3957E", "#BDB079", "#8A8F5C"),
            "coffee" => ("#A8B878", "#7A5A42", "#5F8F55", "#33633F"),
            _ => throw new InvalidDataException($"'{kind}' doesn't grow on terraces: rice, tea, coffee and olives are known."),
        };
        var deep = Scene.Height - y;

        for (var i = 0; i < 6; i++)
        {
            // Six terraces take t from 0 to 1. The power crowds them in the distance: the second
            // starts about 8% of the way down and the last about 88%.
            var t = i / 5f;
            var points = Wave(s, y + deep * MathF.Pow(t * 0.92f, 1.5f), 4 + 19 * t, 100 + 150 * t);
            float thick = 5 + 15 * t;
            using var bank = Under(points, Scene.Height + 60);
            s.Fill(s.Light.Ground(rim, 0.25f + t * 0.4f), bank);
            // The same path is painted three times, each time lower: rim, wall and field, so that
            // strips of the first two remain. On the last terrace the wall starts 6.8 and the
            // field 20 below the rim. Without a colour in field the terrace is water.
            using (s.At(0, thick * 0.34f))
                s.Fill(s.Light.Ground(wall, 0.3f + t * 0.5f), bank);
            using (s.At(0, thick))
                s.Fill(
                    field.Length > 0 ? s.Light.Ground(field, 0.25f + t * 0.45f) : Light.Mix(s.Light.WaterFar, s.Light.WaterMid, t), bank);

            using var edge = Along(points);
            // Four lines of plants repeat the edge further down, 3.4 apart on the farthest terrace
            // and 16.4 on the nearest.
            for (var row = 1; row < 5; row++)
                using (s.At(0, thick + row * (3.4f + t * 13)))
                    s.Line(s.Light.Ground(plant, 0.3f + t * 0.4f), (field.Length > 0 ? 2.4f : 1.4f) + t * (field.Length > 0 ? 7 : 4.5f),
                        edge, 0.8f, field.Length > 0 ? 4 + t * 12 : 1 + t * 2, 3 + t * 9);
        }
    }

    /// <summary>Patchwork of fields that runs towards the horizon.</summary>
    private static void Fields(Scene s, float y, string kind)
    {
        var crops = kind switch
        {
            "wheat" => new[] { "#E8C468", "#D9B45A", "#A9B766", "#F0D487" },
            "rape" => ["#F0D23C", "#8FB85E", "#F4DC5A", "#6FA055"],
            "corn" => ["#8FB04E", "#C9B85A", "#76A04A", "#A9BF60"],
            "cane" => ["#A9C860", "#86B04E", "#C2D070", "#6F9E4C"],
            _ => throw new InvalidDataException($"There are no fields of '{kind}'."),
        };
        using var ground = Under(Wave(s, y, 5, 260));
        s.Fill(s.Light.Ground(crops[2], 0.2f), ground);
        float centre = s.Between(560, 760);

        using (s.Inside(ground))
        {
            for (var band = 0; band < 4; band++)
            {
                // The power of 1.5 makes nearer bands deeper: their borders lie at 0, 12.5, 35, 65
                // and 100% of the way down.
                float from = y + 2 + (Scene.Height - y) * MathF.Pow(band / 4f, 1.5f),
                    to = y + 2 + (Scene.Height - y) * MathF.Pow((band + 1) / 4f, 1.5f);
                var wide = 90 + 110 * band;
                for (var i = -9; i < 10; i++)
                {
                    // lean moves the lower corners away from centre in proportion to their
                    // distance from it, so the borders fan out towards us. The 70 keeps the
                    // divisor well above 0 in the first band, where from is just 2 below y.
                    float a = centre + i * wide + band * 37, b = a + wide, lean = (to - from) / (from - y + 70);
                    // 400 keeps the index from turning negative, as % keeps the sign of its left
                    // side: i = -9 in band 0 gives -63 + 400 = 337, and 337 % 4 = 1. Since 7 is
                    // not a multiple of 4, neighbours in a band get different crops.
                    var crop = crops[(i * 7 + band * 3 + 400) % crops.Length];
                    float x2 = a + (a - centre) * lean, x3 = b + (b - centre) * lean;
                    s.Poly(s.Light.Ground(crop, 0.22f + 0.16f * band), a, from, b, from, x3, to + 1, x2, to + 1);
                    for (var row = 1; row < 7; row++)
                    {
                        float u = row / 7f;
                        s.Line(s.Light.Ground(crop, 0.5f + 0.12f * band), 1 + band * 0.9f,
                            $"M{a + (b - a) * u},{from + 1}L{x2 + (x3 - x2) * u},{to}", 0.5f);
                    }
                }

                s.Line(s.Light.Ground("#6F9450", 0.24f + 0.12f * band), 1 + band * 0.9f, $"M0,{from}H{Scene.Width}");
            }
        }
    }

    /// <summary>Rows of plants that run away from us to one point.</summary>
    private static void Rows(Scene s, float y, string kind, float centre)
    {
        var (soil, plant, dot) = kind switch
        {
            "vines" => ("#B99A6A", "#5F8A48", "#6E3F62"),
            "tulips" => ("#7BA65A", "#E2584A", "#F2C14E"),
            "sunflowers" => ("#8FA450", "#F0B62E", "#6A4528"),
            "roses" => ("#8FA06A", "#C4688A", "#F6AEC0"),
            _ => throw new InvalidDataException($"There are no rows of '{kind}'."),
        };
        using var ground = Under(Wave(s, y, 3, 300));
        s.Fill(s.Light.Ground(soil, 0.3f), ground);
        var deep = Scene.Height - y;

        using (s.Inside(ground))
        {
            for (var i = -16; i <= 16; i++)
            {
                var colour = kind == "tulips" ? s.Pick("#E2584A", "#F2C14E", "#D978A8", "#F4E6D0", "#E88A3C") : plant;
                // The rows lie 118 apart at the bottom of the picture but 16 apart at y, which
                // makes them converge in the distance.
                float near = centre + i * 118, far = centre + i * 16;
                s.Poly(s.Light.Ground(colour, 0.36f), far - 4, y, far + 4, y, near + 40, Scene.Height, near - 40, Scene.Height);
                s.Poly(s.Light.Ground(colour, 0.62f), far - 4, y, far - 1, y, near - 14, Scene.Height, near - 40, Scene.Height);
                for (var k = 0; k < 22; k++)
                {
                    // The power packs the blossoms in the distance: k = 11 stands 0.31 of the way
                    // down, not half. Scatter and size grow with t, so dots near us are larger and
                    // looser.
                    var t = MathF.Pow(k / 22f, 1.7f);
                    float x = far + (near - far) * t + s.Between(-1, 1) * 34 * t;
                    s.Dot(s.Light.Ground(dot, 0.38f), x, y + deep * t, 1 + 5 * t, 0.75f);
                }
            }
        }
    }

    /// <summary>A flat white crust, cracked into honeycombs that grow towards us.</summary>
    private static void Salt(Scene s, float y)
    {
        var white = Light.Mix(s.Light.Horizon, SKColors.White, 0.4f);
        s.Fade(0, y, Scene.Width, Scene.Height - y, [0, 0.35f, 1], white, Light.Mix(white, s.Light.Low, 0.35f), Light.Mix(s.Light.Low,
            s.Light.Sky, 0.3f));
        using var cracks = new SKPath();

        for (var row = 0; row < 15; row++)
        {
            for (var column = -16; column < 17; column++)
            {
                // v is the distance and u the place across; odd rows shift by half a cell. A cell
                // adds just three of its six sides, from a over b and c to d; its left neighbour
                // and the next row supply the others.
                float v = 0.78f + row * 0.42f, u = column * 0.952f + row % 2 * 0.476f;
                SKPoint a = Seen(u - 0.476f, v + 0.14f), b = Seen(u, v), c = Seen(u + 0.476f, v + 0.14f), d = Seen(u + 0.476f, v + 0.42f);
                cracks.MoveTo(a);
                cracks.LineTo(b);
                cracks.LineTo(c);
                cracks.LineTo(d);
            }
        }

        s.Line(SKColors.White, 2, cracks, 0.75f);

        // Dividing by v gives the perspective, so v must stay above 0. The first row, at 0.78,
        // begins 263 below y and the last, at 6.66, 31 below; across, cells shrink in step towards
        // x 544.
        SKPoint Seen(float u, float v) => new(544 + u * 150 / v, y + 205 / v);
    }

    /// <summary>Walls of rock in pairs, the nearer the darker, that leave a way for the water between them.</summary>
    private static void FjordWalls(Scene s, string kind)
    {
        // Here the kind is a switch: a kind other than snow gives green walls without white caps.
        var hasSnow = kind == "snow";
        Peak(s, 545, 356, 300, 130, "blue", hasSnow ? 1 : 0);
        Peak(s, 690, 356, 240, 92, "blue", hasSnow ? 1 : 0);
        Haze(s, 358, 70, 0.6f);
        Wall(0.2f, "180,358 180,230 270,196 352,150 400,186 446,222 486,300 530,358",
            "352,150 372,220 360,280 400,358 180,358 180,230 270,196", "352,150 326,170 340,178 350,170 364,186 374,176 392,188 400,186");
        Wall(0.16f, "1000,358 1000,160 900,132 842,176 800,210 760,296 706,358", "900,132 880,200 900,262 856,358 1000,358 1000,160",
            "900,132 842,176 858,180 870,168 884,188 900,172 922,184 948,158 960,150");
        Haze(s, 360, 60, 0.35f);
        // The sea goes between the far walls and the near ones, so that the near ones stand in
        // front of the water.
        Waters.Sea(s, 356);
        Wall(0.5f, "0,470 0,60 70,26 150,92 206,120 262,236 318,300 350,376 240,420", "70,26 96,130 80,210 150,300 130,448 0,470 0,60",
            "70,26 30,46 46,66 64,54 80,84 100,66 122,96 150,92");
        Wall(0.46f, "1088,470 1088,70 1046,92 990,190 950,232 904,330 846,384 900,446 1088,470",
            "1088,70 1046,92 1060,190 1030,260 1050,340 1000,425 1088,470", "1088,70 1046,92 1022,134 1040,128 1052,150 1068,126 1088,140");
        s.Fill(s.Light.Ground("#5E9A72", 0.5f), "M0,470L0,440Q120,424 236,396L330,360L350,376L240,420Z");

        // The strings list corners; in path data, further pairs after M become straight lines.
        // Nothing clips shade and snow, so their corners have to stay within lit, with which they
        // share points.
        void Wall(float near, string lit, string shade, string snow)
        {
            var green = hasSnow ? "#7FA0AC" : "#6F9A78";
            s.Fill(Light.Mix(s.Light.Ground(green, near), s.Light.Sky, 0.45f), "M" + lit + "Z");
            s.Fill(Light.Mix(s.Light.Ground(green, near + 0.2f), s.Light.Top, 0.42f), "M" + shade + "Z");
            if (hasSnow)
                s.Fill("#FBFFFF", "M" + snow + "Z");
        }
    }

    private static void Waterfall(Scene s, float x, float top, float foot, float width)
    {
        var water = Light.Mix(s.Light.Horizon, SKColors.White, 0.6f);
        float h = foot - top;
        // The fall widens from 0.4 of width at the top to 1.7 at the foot, 4.8 to 20.4 for a width
        // of 12, and drifts to the right. The spray is therefore centred right of x.
        s.Fill(water, $"M{x - width * 0.2f},{top}H{x + width * 0.2f}" +
            $"Q{x + width * 0.9f},{top + h * 0.4f} {x + width * 0.7f},{top + h * 0.6f}T{x + width * 1.2f},{foot}" +
            $"L{x - width * 0.5f},{foot + 3}Q{x - width * 0.3f},{top + h * 0.5f} {x - width * 0.2f},{top}Z", 0.88f);
        s.Oval(water, x + width * 0.4f, foot + 2, width * 2.4f, width * 0.6f, 0.5f);
    }

    /// <summary>The low dark bank at our feet, higher at the sides.</summary>
    private static void Foot(Scene s, float left, float right)
    {
        // left and right are the y of the bank at its two ends, while the middle stays fixed at
        // 588 and 604. The limit of 600 keeps the point at x 880 from sinking further when right
        // is large.
        using var bank = Under([0, left, 170, left + 16, 400, 588, 640, 604, 880, MathF.Min(600, right + 12), 1088, right]);
        s.Fill(s.Light.Frame, bank);
    }

    /// <summary>
    /// Draws a smooth curve through the points; the path must already stand at the first one. A
    /// handle lies a sixth of the distance between the neighbours away from its point. For (0,0),
    /// (60,30), (120,0) the first piece has handles at (10,5) and (40,30).
    /// </summary>
    private static void Follow(SKPath path, ReadOnlySpan<float> p)
    {
        for (var i = 0; i + 3 < p.Length; i += 2)
        {
            // Where a neighbour is missing at either end, the end point itself stands in. Indices
            // move by 2 because x and y alternate.
            int before = Math.Max(0, i - 2), after = Math.Min(p.Length - 2, i + 4);
            path.CubicTo(
                p[i] + (p[i + 2] - p[before]) / 6, p[i + 1] + (p[i + 3] - p[before + 1]) / 6,
                p[i + 2] - (p[after] - p[i]) / 6, p[i + 3] - (p[after + 1] - p[i + 1]) / 6, p[i + 2], p[i + 3]);
        }
    }
}
