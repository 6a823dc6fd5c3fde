/*
 * Paints sky, water, shores and boats onto a Scene. Words ties scene words to painters that read
 * their numbers from the Block, with a default for each, while the painters in Things take only
 * the scene and draw a boat around the origin. PaintSky covers the ground below the horizon as
 * well as the sky, so it has to run before water, land and boats. Layers hide what lies under
 * them, and many shapes share edges with a neighbour, so both the order of strokes and the
 * matching coordinates must be kept. Land supplies the ground colours and the outline of the far
 * bank.
 */
using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>The sky and what mirrors it: seas, lakes, rivers and their shores, and the boats on them.</summary>
internal static class Waters
{
    /// <summary>
    /// A lake of no known kind takes the water colour of the scene's light, while an island or
    /// shore passes its kind on to Land.Ground.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene, Block>> Words = new()
    {
        ["sea"] = (s, b) => Sea(s, b[0, 348], b[1, Scene.Height]),
        ["lake"] = (s, b) => Lake(s, b[0, 620], b[1, 410], b[2, 420], b[3, 34], b.Kind switch { "turquoise" => SKColor.Parse("#4FC4C4"),
            "pink" => SKColor.Parse("#E58FA0"), "blue" => SKColor.Parse("#2F7FC4"), _ => s.Light.WaterMid }),
        ["river"] = (s, b) => River(s, b[0, 700], b[1, 372], b[2, 260], b[3, 1]),
        ["beach"] = (s, b) => Beach(s, b.Kind ?? "right", b[0, 394]),
        ["islands"] = (s, b) => Islands(s, (int)b[0, 3], b[1, 354], b.Kind ?? "jungle"),
        ["island"] = (s, b) => Island(s, b[0, 760], b[1, 372], b[2, 220], b[3, 60], b.Kind ?? "jungle"),
        ["shore"] = (s, b) => Shore(s, b[0, 396], b.Kind ?? "meadow"),
        ["northern-lights"] = (s, _) => NorthernLights(s),
        ["reef"] = (s, b) => Reef(s, b[0, 420]),
    };

    /// <summary>
    /// Each boat floats near y = 0, with hull and sails above and, for most, a faint reflection
    /// below. The scene must already be moved to the boat's place when a painter runs, since none
    /// of them takes a position.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["felucca"] = s =>
        {
            s.Fill("#3A2A2C", "M-62,0C-40,16 44,16 66,-6L58,-4C30,2 -30,2 -62,0Z");
            s.Fill("#D8905A", "M-62,0C-30,3 30,3 66,-6L64,-1C30,8 -30,8 -58,4Z");
            s.Line("#3A2A2C", 3, "M-6,2L-2,-64");
            s.Line("#3A2A2C", 2.6f, "M-52,-28L48,-150");
            s.Fill("#FBEFD6", "M-50,-30Q10,-64 48,-150Q62,-70 52,-10Q0,-8 -50,-30Z");
            // The shaded strip repeats the sail's outer edge from 48,-150 to 52,-10, so those
            // points have to move together with the sail's.
            s.Fill("#E2C6A0", "M48,-150Q62,-70 52,-10Q36,-9 22,-11Q50,-70 48,-150Z");
            s.Fill("#FBEFD6", "M-50,14Q10,34 40,74Q60,40 56,12Z", 0.2f);
        },
        ["sail"] = s =>
        {
            s.Fill("#F6EFE0", "M-50,0H54Q44,16 30,16H-34Q-46,12 -50,0Z");
            s.Fill("#FFF8E6", "M2,-6V-96Q48,-50 52,-6Z");
            s.Fill(s.Pick("#F2C14E", "#E2584A", "#F6EFE0", "#5FA9B8"), "M-4,-6V-84Q-34,-40 -36,-6Z");
            s.Fill("#FFF8E6", "M-20,20H34L12,54Z", 0.16f);
        },
        ["fishing-boat"] = s =>
        {
            var trim = s.Pick("#3F7F9C", "#B94A3D", "#4F8A5A");
            s.Fill("#F1EDE2", "M-58,-8L62,-14Q52,12 40,14L-42,14Q-54,8 -58,-8Z");
            s.Fill(trim, "M-56,0L56,-4L50,6L-52,8Z");
            s.Rect("#F1EDE2", -30, -34, 34, 24);
            s.Rect("#B94A3D", -34, -38, 42, 5);
            s.Rect(Dye.Lamp, -24, -29, 10, 9);
            s.Rect(Dye.Lamp, -9, -29, 9, 9);
            s.Line("#E9E6DC", 1.8f, "M18,-12L18,-70M18,-66L50,-14M18,-66L-4,-38");
            s.Rect("#F1EDE2", -40, 18, 80, 8, 0.2f);
        },
        ["canoe"] = s =>
        {
            s.Fill("#5A3A2C", "M-78,-14Q-60,6 -40,8H44Q66,4 82,-16Q60,-4 40,-4H-36Q-60,-4 -78,-14Z");
            s.Fill("#8A5C3E", "M-78,-14Q-60,-4 -36,-4H40Q60,-4 82,-16Q58,-10 40,-10H-36Q-58,-8 -78,-14Z");
            Person(s, -22, -6, s.Pick("#E2584A", "#F2C14E", "#3F8F94"));
            Person(s, 26, -6, s.Pick("#F2C14E", "#F4E6D0", "#4F8A5A"));
            // The paddles come after both people, so they pass in front of them, and their lower
            // ends reach below the hull.
            s.Line("#5A3A2C", 2.4f, "M-14,-34L-44,14M34,-32L58,12");
            s.Rect("#5A3A2C", -50, 12, 100, 5, 0.22f);
        },
        ["pirogue"] = s =>
        {
            // Painted from end to end in the colours of its company
            var (hull, band, dots) =
                s.Pick(("#F4EBD8", "#2F7FB0", "#E2483A"), ("#F2C14E", "#3F8F5A", "#D9483A"), ("#4FA8B8", "#F8F0DE", "#E2803A"));
            // Hull, band and dots were picked as one set, so their colours always belong together;
            // the reflection at the end takes the hull colour again.
            s.Fill(hull, "M-128,-34Q-80,10 -30,12H40Q90,8 136,-40Q84,-14 40,-12H-34Q-84,-12 -128,-34Z");
            s.Fill(band, "M-116,-25Q-76,0 -32,2H42Q84,0 122,-27Q84,-8 42,-6H-34Q-78,-8 -116,-25Z");
            // Nine diamonds, each 8 wide and 9 apart, run from x = -36 to 44, along the level
            // middle of the band.
            for (var i = 0; i < 9; i++)
                s.Poly(dots, -36 + i * 9, -2, -32 + i * 9, -6, -28 + i * 9, -2, -32 + i * 9, 2);
            Person(s, -40, -10, "#E2803A");
            Person(s, 10, -10, "#F4E6D0");
            Person(s, 54, -10, "#3F8F94");
            s.Line("#8A7A5A", 1.4f, "M-26,-12Q-14,-26 0,-12M24,-12Q34,-22 44,-12");
            s.Fill(hull, "M-70,18H80L50,28H-40Z", 0.2f);
        },
        ["long-boat"] = s =>
        {
            s.Fill("#5A3226", "M-124,-8Q-60,16 40,12Q96,8 128,-46Q134,-58 128,-60Q118,-30 84,-14Q40,-4 -40,-4Z");
            s.Fill("#A8643C", "M-124,-8Q-60,0 -40,-4Q40,-4 84,-14Q118,-30 128,-60Q112,-34 80,-22Q30,-10 -40,-10Z");
            s.Line("#E2584A", 4, "M124,-48L120,-30");
            s.Line("#F2C14E", 4, "M120,-46L115,-28");
            s.Line("#5FB08A", 4, "M127,-50L126,-34");
            s.Fill("#E9DCC0", "M-74,-44Q-20,-56 38,-44L42,-38Q-20,-48 -78,-38Z");
            // The posts rise from the hull to the canopy and are painted over it.
            s.Line("#5A3226", 2.2f, "M-68,-8V-40M-20,-8V-46M32,-10V-42");
            s.Line("#3A3036", 3, "M-112,-10L-152,8M-112,-14l-8,-8");
            Person(s, -100, -8, "#3F8F94");
            s.Fill("#5A3226", "M-90,14H70L40,24H-60Z", 0.24f);
        },
        ["dhow"] = s =>
        {
            s.Fill("#6A4232", "M-86,-22Q-70,14 -40,16H50Q76,10 96,-26L60,-14H-50Z");
            s.Fill("#A06A48", "M-86,-22L-50,-14H60L96,-26L92,-18L60,-6H-52L-83,-14Z");
            s.Line("#4A3230", 3.4f, "M4,-12L10,-96");
            s.Line("#4A3230", 2.8f, "M-70,-46L72,-156");
            s.Fill("#FBF1DC", "M-68,-44Q10,-76 72,-156Q92,-70 64,-24Q0,-16 -68,-44Z");
            s.Fill("#DEC9A6", "M72,-156Q92,-70 64,-24Q46,-20 30,-21Q70,-80 72,-156Z");
            s.Fill("#FBF1DC", "M-50,20H60L40,62Z", 0.15f);
        },
        ["junk"] = s =>
        {
            s.Fill("#4A2E2A", "M-110,-30L-96,10Q-80,18 0,18Q80,18 96,8L120,-36L70,-18H-66Z");
            s.Fill("#8A553A", "M-110,-30L-66,-18H70L120,-36L114,-24L72,-8H-70L-106,-20Z");
            s.Rect("#7A4A34", -92, -46, 44, 26);
            s.Boxes(Dye.Lamp, -86, -40, 9, 8, -72, -40, 9, 8, -58, -40, 7, 8);
            Batten(-46, 76, 0.72f);
            Batten(10, 130, 1);
            Batten(74, 64, 0.6f);
            s.Fill("#C8483F", "M-20,22H60L30,74H0Z", 0.16f);

            void Batten(float x, float tall, float k)
            {
                // Here x is the mast, tall the height of the sail, and k scales its width and the
                // mast's extra length. For the middle sail, 130 and 1, the mast reaches -160 and
                // the sail runs from -28 to -158, painted over the mast.
                s.Line("#3A2626", 3, $"M{x},-14V{-tall - 30 * k}");
                float y = -24 - 4 * k, w = 30 * k;
                s.Fill("#D4543F", $"M{x - w * 1.1f},{y}Q{x},{y + 6} {x + w * 1.1f},{y - 4}" +
                    $"Q{x + w * 1.9f},{y - tall * 0.5f} {x + w * 0.7f},{y - tall}L{x - w * 0.7f},{y - tall * 0.9f}" +
                    $"Q{x - w * 0.5f},{y - tall * 0.5f} {x - w * 1.1f},{y}Z");
                // The dark part follows the sail's left edge point by point, so both paths must
                // change together.
                s.Fill("#A83A34", $"M{x - w * 1.1f},{y}Q{x - w * 0.6f},{y + 4} {x - w * 0.2f},{y + 2}" +
                    $"Q{x + w * 0.1f},{y - tall * 0.5f} {x - w * 0.2f},{y - tall * 0.94f}L{x - w * 0.7f},{y - tall * 0.9f}" +
                    $"Q{x - w * 0.5f},{y - tall * 0.5f} {x - w * 1.1f},{y}Z");
                // Four ribs cross the sail, each rising to the right because 0.2 and the extra 3
                // outdo 0.19. Their right ends reach 1.30, 1.44, 1.42 and 1.28 times w, which
                // follows the bulge of the sail's edge.
                for (var i = 1; i < 5; i++)
                    s.Line("#7A2A2C", 1.8f, $"M{x - w * (1 - i * 0.06f)},{y - tall * i * 0.19f}" +
                        $"L{x + w * (1.5f - MathF.Abs(i - 2.4f) * 0.14f)},{y - tall * i * 0.2f - 3}");
            }
        },
        ["river-boat"] = s =>
        {
            s.Fill("#273050", "M-120,-10H124Q112,16 96,16H-104Q-116,8 -120,-10Z");
            s.Rect("#F0D9BF", -120, -12, 244, 5);
            s.Rect("#E9DFD3", -92, -34, 176, 22, 1, 6);
            for (var i = 0; i < 9; i++)
                s.Rect(Dye.Lamp, -84 + i * 18.5f, -29, 13, 11);
        },
        ["cargo-ship"] = s =>
        {
            s.Fill("#34495E", "M-170,-26L-158,14H140Q158,4 176,-32H150L146,-22H-130V-26Z");
            s.Fill("#B5483C", "M-162,2L-158,14H140Q148,10 154,2Z");
            // Stacks alternate between 2 and 3 boxes, with one more for i from 4 to 8, so the
            // tallest, at 5 and 7, have 4. Steps of 19 and 13 leave a gap of 1 around boxes of 18
            // by 12.
            for (var i = 0; i < 12; i++)
                for (var row = 0; row < 2 + i % 2 + (i > 3 && i < 9 ? 1 : 0); row++)
                    s.Rect(s.Pick("#D9603F", "#E2A94A", "#3F8F94", "#5C7FA8", "#E9E0CE", "#8A4A4A"), -104 + i * 19, -36 - row * 13, 18, 12);
            s.Rect("#F4EFE4", -150, -78, 36, 54);
            s.Rect("#D8D3CA", -150, -78, 12, 54);
            s.Boxes("#34495E", -146, -72, 28, 6, -146, -58, 28, 4);
            s.Rect("#E2A94A", -142, -94, 12, 16);
            s.Rect("#34495E", -140, 20, 250, 6, 0.25f);
        },
        ["ferry"] = s =>
        {
            s.Fill("#F4EFE4", "M-90,-14H96L78,12H-78Z");
            s.Fill("#D9903F", "M-88,-6H90L84,2H-82Z");
            s.Rect("#FBF6EA", -66, -36, 126, 22);
            s.Rect("#E9E0CE", -48, -52, 84, 16);
            for (var i = 0; i < 8; i++)
                s.Rect(Dye.Lamp, -60 + i * 15, -31, 9, 9);
            s.Rect("#3A4656", -12, -70, 16, 18);
            s.Rect("#D9903F", -12, -66, 16, 5);
            s.Rect("#F4EFE4", -60, 16, 120, 6, 0.25f);
        },
        ["outrigger"] = s =>
        {
            s.Fill("#5A3A2C", "M-72,-10Q0,12 78,-14Q60,8 36,10H-40Q-60,6 -72,-10Z");
            s.Line("#5A3A2C", 3, "M-30,-2Q-20,14 -10,18M34,-2Q44,14 50,18");
            // The float goes over the lower ends of the two arms.
            s.Line("#8A5C3E", 5, "M-34,20Q20,24 74,16");
            s.Line("#4A3230", 2.4f, "M0,-4L6,-104M0,-8L64,-84");
            s.Fill("#F4DFB4", "M4,-8Q20,-60 8,-108Q54,-100 66,-84Q40,-40 4,-8Z");
            s.Fill("#E2A05A", "M4,-8Q20,-60 8,-108Q22,-104 30,-102Q34,-50 4,-8Z");
        },
        ["bangka"] = s =>
        {
            s.Fill("#F6F0E2", "M-100,-18Q-60,6 0,6Q70,6 108,-24Q60,-8 0,-8Q-60,-8 -100,-18Z");
            s.Fill("#3F8FB0", "M-96,-14Q-50,0 0,0Q64,0 102,-20Q66,-2 0,-3Q-60,-3 -96,-14Z");
            s.Line("#C9A86A", 3, "M-46,-6Q-30,-24 -16,14M36,-6Q48,-24 60,14");
            s.Line("#E9D8A8", 5, "M-64,18H90");
            s.Fill("#F2C14E", "M-50,-34H42L50,-28H-56Z");
            s.Line("#6A5242", 2, "M-44,-8V-30M-4,-8V-30M36,-8V-30");
        },
    };

    public static void PaintSky(Scene s, float radius, float horizon)
    {
        var (light, sun) = (s.Light, s.Sun);
        s.Fade(0, 0, Scene.Width, horizon, [0, 0.45f, 0.82f, 1], light.Top, light.Sky, light.Low, light.Horizon);

        // Fills everything below the horizon, so places that no later painter covers still have a
        // colour.
        s.Fade(0, horizon, Scene.Width, Scene.Height - horizon, [0, 1], light.Haze, light.Frame);

        // Stars keep to the upper half of the sky and come before the glow, which can then veil
        // them.
        for (var i = 0; i < light.Stars; i++)
            s.Dot(SKColors.White, s.Between(0, Scene.Width), s.Between(0, horizon * 0.5f), s.Between(0.6f, 1.4f), 0.5f);

        var halo = Light.Mix(light.Low, light.Horizon, 0.4f);
        // The glow is drawn even when radius is 0, which leaves out only the disc. Its alpha falls
        // from 178 through 77 and 20 to 0, so it has no visible rim.
        s.Glow(sun.X, sun.Y, radius > 50 ? 460 : 420, [0, 0.25f, 0.6f, 1], light.Sun.WithAlpha(178), halo.WithAlpha(77), halo.WithAlpha(20),
            halo.WithAlpha(0));
        if (radius > 0)
            s.Dot(light.Sun, sun.X, sun.Y, radius);

        // One cloud on each side of the sky, clear of the sun.
        var left = s.Between(70, 300);
        Cloud(s, left, s.Between(105, 150), s.Between(190, 260));
        Cloud(s, s.Between(760, 900), s.Between(90, 150), s.Between(150, 210));
    }

    /// <summary>Two to four tapered strips, flat below, each shifted against the last.</summary>
    private static void Cloud(Scene s, float x, float y, float length)
    {
        // Lifts a cloud that would lie across the sun. With the sun at 500,150, a cloud at x =
        // 300, y = 120 and 240 long has its centre 80 away, less than 170, and lies 30 above, so
        // it moves up to y = 50.
        if (MathF.Abs(x + length / 2 - s.Sun.X) < length / 2 + 50 && MathF.Abs(y - s.Sun.Y) < 60)
            y -= 70;

        var colour = Light.Mix(s.Light.Horizon, SKColors.White, 0.3f);
        float width = length, height = length * 0.055f;
        using var cloud = new SKPath();

        // The limit is picked anew before each pass. The first two strips always pass, the third
        // needs a 3 or 4 and the fourth a 4, so picking once before the loop would change how
        // often each number comes up.
        for (var i = 0; i < s.Pick(2, 3, 3, 4); i++)
        {
            // Only the width shrinks from strip to strip; the height stays, so the strips are
            // evenly spaced, 10.45 apart for a length of 200. The first fills the whole length and
            // moves by at most 8% of it.
            float a = x + (length - width) * s.Between(0.2f, 0.8f) + s.Between(-0.08f, 0.08f) * length, b = y - i * height * 0.95f;
            Strip(a, b, width, height * 1.6f, height * 0.35f);
            width *= s.Between(0.55f, 0.75f);
        }

        // A last, lower strip of half the length sticks out by 30% on the left or 22% on the
        // right.
        Strip(x + length * s.Pick(-0.3f, 0.72f), y + height * 1.3f, length * 0.5f, height * 0.7f, height * 0.3f);
        // All strips share one path and one fill, so places where they overlap don't turn denser.
        s.Fill(colour, cloud, 0.36f);

        void Strip(float left, float foot, float wide, float up, float down)
        {
            cloud.MoveTo(left, foot);
            cloud.CubicTo(left + wide * 0.2f, foot - up, left + wide * 0.62f, foot - up * 1.1f, left + wide, foot);
            cloud.QuadTo(left + wide * 0.5f, foot + down, left, foot);
            cloud.Close();
        }
    }

    public static void Sea(Scene s, float y, float bottom = Scene.Height)
    {
        var light = s.Light;
        s.Fade(0, y, Scene.Width, bottom - y, [0, 0.22f, 1], light.WaterFar, light.WaterMid, light.WaterNear);

        // Under the sun stands a ladder of light.
        using var ladder = new SKPath();
        for (var i = 0; i < 14; i++)
        {
            // Rungs widen from at most 16 at the horizon to at most 126 near us, centred on the
            // sun within 12 either way. The power 1.5 crowds them at the top: over a depth of 200
            // the second lies only 3 below the first, and the last 144 below it.
            float t = i / 13f, width = (16 + 110 * t) * s.Between(0.5f, 1), x = s.Sun.X - width / 2 + s.Between(-12, 12),
                at = y + 5 + (bottom - y) * 0.72f * MathF.Pow(t, 1.5f);
            ladder.MoveTo(x, at);
            ladder.LineTo(x + width, at);
        }

        s.Line(light.Sun, 2.6f, ladder, 0.55f);

        using var glints = new SKPath();
        for (var i = 0; i < 26; i++)
        {
            // The power draws glints towards the horizon, so a draw of 0.5 gives t = 0.33. They
            // lie between y + 6 and bottom - 4 and grow from 16 to 96 long.
            float t = MathF.Pow(s.Between(0, 1), 1.6f), x = s.Between(0, Scene.Width), at = y + 6 + t * (bottom - y - 10);
            glints.MoveTo(x, at);
            glints.LineTo(x + 16 + 80 * t, at);
        }

        s.Line(light.Horizon, 1.6f, glints, 0.2f);
    }

    private static void Lake(Scene s, float x, float y, float width, float height, SKColor colour)
    {
        var light = s.Light;
        // The bank is a pool 2% larger and 3 lower, painted first so that a rim of it shows around
        // the water. The width is measured from the centre, so 420 gives a lake 840 across.
        s.Fill(light.Ground("#C2B68C", 0.45f), Pool(1.02f, 3));
        s.Fill(Light.Mix(colour, light.WaterFar, 0.24f), Pool(1, 0));
        s.Fill(light.WaterFar, Pool(0.86f, -height * 0.3f), 0.45f);

        string Pool(float k, float down)
        {
            float w = width * k, h = height * k, at = y + down;
            return $"M{x - w},{at}C{x - w * 0.8f},{at - h} {x - w * 0.2f},{at - h * 0.8f} {x + w * 0.1f},{at - h * 0.9f}" +
                $"C{x + w * 0.6f},{at - h} {x + w},{at - h * 0.5f} {x + w},{at}" +
                $"C{x + w * 0.9f},{at + h * 0.9f} {x + w * 0.3f},{at + h * 0.7f} {x},{at + h}" +
                $"C{x - w * 0.4f},{at + h * 1.1f} {x - w * 0.96f},{at + h * 0.7f} {x - w},{at}Z";
        }
    }

    /// <summary>A river that winds from the horizon towards us and grows wider.</summary>
    private static void River(Scene s, float x, float y, float near, float width)
    {
        // Each bend holds its depth from 0 at the horizon to 1 at the bottom, its swing to the
        // side, and its half width. The first is 6.6 wide in all, the last about 211 when width is
        // 1.
        var bends = new[] { (0f, 0f, 3f), (0.12f, 0.9f, 8f), (0.3f, -0.5f, 20f), (0.58f, 0.55f, 44f), (1f, -0.1f, 96f) };
        var deep = Scene.Height - y;
        var left = new List<float>();
        var right = new List<float>();

        foreach (var (down, swing, wide) in bends)
        {
            float at = x + (near - x) * down + swing * 130 * (0.4f + down), to = y + deep * down;
            left.AddRange([at - wide * width, to]);
            // Right points go in at the front, so this bank runs upwards while the left runs
            // downwards, and the two joined form one outline. Each x must stay ahead of its y, as
            // SoftPath gets them as one flat list.
            right.InsertRange(0, [at + wide * width * 1.2f, to]);
        }

        using var banks = Scene.SoftPath([.. left, .. right]);
        // The bank line is drawn first, and the water then covers its inner half.
        s.Line(s.Light.Ground("#C9BE8A", 0.3f), 7, banks, 0.55f);
        s.Fill(Light.Mix(s.Light.WaterMid, s.Light.WaterFar, 0.55f), banks);
    }

    private static void Beach(Scene s, string side, float y)
    {
        // One set of numbers serves both sides: edge - way * d lies d inside the picture from
        // either edge. Any kind other than \"right\" gives a beach on the left.
        float way = side == "right" ? 1 : -1, edge = side == "right" ? Scene.Width : 0;
        float reach = s.Between(300, 380);
        var sand = s.Light.Ground("#F4D9A6", 0.38f);
        s.Fill(sand, $"M{edge},{y}Q{edge - way * 180},{y} {edge - way * reach},{y - 10}" +
            $"Q{edge - way * 190},{y + 26} {edge - way * 126},{y + 76}Q{edge - way * 70},{y + 130} {edge},{y + 148}Z");
        // The foam follows the water's edge of the sand and returns 6 to 9 lower, so its first
        // half must repeat the sand's points.
        s.Fill(SKColors.White, $"M{edge - way * reach},{y - 10}Q{edge - way * 190},{y + 26} {edge - way * 126},{y + 76}" +
            $"Q{edge - way * 70},{y + 130} {edge},{y + 148}V{y + 157}Q{edge - way * 84},{y + 138} {edge - way * 140},{y + 82}" +
            $"Q{edge - way * 200},{y + 32} {edge - way * reach},{y - 10}Z", 0.7f);

        // Each pair is a distance from the edge and a depth. Size grows with depth, from about
        // 0.73 at 20 to 1.4 at 128.
        foreach (var (x, down) in new[] { (168f, 20f), (120, 36), (88, 54), (54, 78), (24, 100), (78, 94), (32, 128) })
            using (s.At(edge - way * x, y + down, 0.6f + down / 160))
            {
                s.Fill(s.Pick("#E2584A", "#F2C14E", "#3F9C8F", "#F6EFE0"), "M-11,0Q0,-13 11,0Z");
                s.Line("#5A4A44", 1.2f, "M0,0v9");
            }
    }

    private static void Islands(Scene s, int count, float y, string kind)
    {
        // Every island has its own slot between 420 and 1040 and stays off the slot's ends: with 3
        // islands the slots are about 207 wide and the first centre falls between 461 and 585.
        for (var i = 0; i < count; i++)
            Island(s, 420 + (i + s.Between(0.2f, 0.8f)) * 620 / count, y + s.Between(0, 8), s.Between(60, 130), s.Between(20, 60), kind);
    }

    private static void Island(Scene s, float x, float y, float width, float height, string kind)
    {
        // A lower waterline counts as nearer: 354 gives 0.07 and 372 gives 0.16, held between 0.05
        // and 0.6 for islands far up or down.
        var near = Math.Clamp((y - 340) / 200, 0.05f, 0.6f);
        float w = width;
        s.Fill(s.Light.Ground("#F0D9A8", 0.3f), $"M{x - w * 1.08f},{y + 1}Q{x - w * 0.6f},{y - 6} {x},{y - 5}T{x + w * 1.1f},{y + 1}" +
            $"Q{x},{y + 7} {x - w * 1.08f},{y + 1}Z");
        s.Fill(Land.Ground(s, kind, near), $"M{x - w},{y}" +
            $"C{x - w * 0.7f},{y - height * 0.5f} {x - w * 0.5f},{y - height * 0.7f} {x - w * 0.25f},{y - height * 0.72f}" +
            $"C{x},{y - height * 1.1f} {x + w * 0.2f},{y - height} {x + w * 0.4f},{y - height * 0.6f}" +
            $"C{x + w * 0.7f},{y - height * 0.5f} {x + w * 0.8f},{y - height * 0.2f} {x + w},{y}Z");
        // The shaded flank starts with the hill's own first curve, so the two outlines meet
        // exactly.
        s.Fill(Light.Mix(Land.Ground(s, kind, near), s.Light.Top, 0.25f),
            $"M{x - w},{y}C{x - w * 0.7f},{y - height * 0.5f} {x - w * 0.5f},{y - height * 0.7f} {x - w * 0.25f},{y - height * 0.72f}" +
            $"C{x - w * 0.3f},{y - height * 0.4f} {x - w * 0.1f},{y - height * 0.3f} {x - w * 0.16f},{y}Z");
        s.Rect(s.Light.WaterFar, x - w * 0.8f, y + 5, w * 1.6f, 3, 0.3f);
    }

    /// <summary>A low far bank with bushes, behind which something may stand.</summary>
    private static void Shore(Scene s, float y, string kind)
    {
        using var bank = Land.Under(Land.Wave(s, y - 8, 4, 200), y + 2);
        s.Fill(Land.Ground(s, kind, 0.3f), bank);
        for (var i = 0; i < 30; i++)
            s.Oval(Land.Ground(s, kind, s.Between(0.36f, 0.52f)), s.Between(0, Scene.Width), y - 1, s.Between(16, 40), s.Between(5, 12));
        // The water comes last, to cut the undersides of the bushes off along a straight line at
        // y.
        s.Rect(s.Light.WaterMid, 0, y, Scene.Width, 14);
    }

    /// <summary>Shallow water over sand and coral.</summary>
    private static void Reef(Scene s, float y)
    {
        foreach (var (x, down, w, h) in new[] { (700f, 10f, 250f, 13f), (420, 44, 210, 16), (860, 70, 260, 24), (520, 112, 260, 24) })
        {
            // The two layers shift sideways separately, so the pale patch rarely sits in the
            // middle of the larger one. Both are faint and let the water through.
            s.Oval(Light.Mix(s.Light.WaterMid, SKColor.Parse("#8FF0DA"), 0.6f), x + s.Between(-50, 50), y + down, w, h, 0.34f);
            s.Oval(Light.Mix(s.Light.WaterFar, SKColor.Parse("#C8F2DC"), 0.6f), x + s.Between(-30, 30), y + down - h * 0.2f, w * 0.55f,
                h * 0.4f, 0.26f);
        }
    }

    /// <summary>Curtains of upright rays whose feet follow a wave.</summary>
    private static void NorthernLights(Scene s)
    {
        SKColor green = SKColor.Parse("#6FDCB0"), bright = SKColor.Parse("#B5F0C0");
        foreach (var (left, right, foot, tall, phase, strength) in new[]
        {
            (180, 1130, 176f, 150f, 0f, 0.85f),
            (380, 900, 236, 80, 2, 0.4f),
        })
        {
            // The edges of wider rays would be seen.
            const int width = 2;
            // The step equals the width of a ray, so the see-through strips neither overlap nor
            // leave gaps, which would show as lines.
            for (var x = left; x < right; x += width)
            {
                var y = foot + 34 * MathF.Sin(x / 120f + phase) + 14 * MathF.Sin(x / 47f + phase);
                // Height swings between 0.4 and 1.1 times tall, so from 60 to 165 for the first
                // curtain.
                var high = tall * (0.75f + 0.35f * MathF.Sin(x / 31f + phase * 2));
                // Rays fade in over 160 units at both ends but never below 0.06; 80 units in, the
                // factor is 0.5.
                var edge = MathF.Max(0.06f, MathF.Min(1, MathF.Min((x - left) / 160f, (right - x) / 160f)));
                var alpha = strength * edge * (0.7f + 0.3f * MathF.Sin(x / 23f));
                // Each ray is clear at its top and foot and brightest at 84% of the way down.
                // Alpha must stay under about 1.43, or 178 * alpha would no longer fit in a byte;
                // here it is at most 0.85.
                s.Fade(x, y - high, width, high, [0, 0.6f, 0.84f, 1], green.WithAlpha(0), green.WithAlpha((byte)(97 * alpha)),
                    bright.WithAlpha((byte)(178 * alpha)), bright.WithAlpha(0));
            }
        }
    }

    /// <summary>
    /// The y is the bottom of the body, which is 24 tall with the head just above it. There are no
    /// legs, so the figure suits someone sitting in a hull that was painted before.
    /// </summary>
    public static void Person(Scene s, float x, float y, Dye shirt)
    {
        s.Fill(shirt, $"M{x - 8},{y}Q{x - 9},{y - 22} {x},{y - 24}Q{x + 9},{y - 22} {x + 8},{y}Z");
        s.Dot("#7A4E38", x, y - 30, 5.4f);
    }
}
