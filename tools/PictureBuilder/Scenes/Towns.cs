/*
 * Paints buildings, streets and bridges onto a Scene. Words ties each scene word to a painter that
 * reads its numbers from the Block by position, with a default for each, then calls a private
 * method or draws at once. Y grows downwards, so things rise from their foot by subtraction, and
 * later strokes cover earlier ones, which makes the order of calls matter. Street sets the place
 * and width of each house and Front draws it, with Windows adding the panes for some kinds.
 */
using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>What people build everywhere: houses, streets, skylines, bridges, and machines that stand in the land.</summary>
internal static class Towns
{
    public static readonly Dictionary<string, Action<Scene, Block>> Words = new()
    {
        ["skyline"] = (s, b) => Skyline(s, b[0, 540], b[1, 376], b[2, 548], b[3, 90], b[4, 1]),
        ["roofs"] = (s, b) => Roofs(s, b[0, 384]),
        ["quay"] = (s, b) => Quay(s, b[0, 420]),
        ["street"] = (s, b) => Street(s, b.Kind ?? "gables", b[0, 560], b[1, 420], (int)b[2, 6], b[3, 1]),
        ["village"] = (s, b) => Village(s, b.Kind ?? "red", b[0, 720], b[1, 400], (int)b[2, 12], b[3, 150]),
        ["stone-bridge"] = (s, b) => StoneBridge(s, b[0, 440]),
        ["viaduct"] = (s, b) => Viaduct(s, b[0, 366]),
        ["road"] = (s, b) => Road(s, b[0, 640], b[1, 372], b[2, 420]),
        ["rails"] = (s, b) =>
        {
            // A paved street with the rails of a tram
            float y = b[0, 540];
            s.Rect("#B9AA9C", 0, y - 44, Scene.Width, Scene.Height - y + 44);
            // Stones grow towards the viewer: 24 wide every 34 in row 0, 32 wide every 50 in row
            // 8. Odd rows start 16 further right to stagger the joints. The rails must come after
            // this, or the stones would cover them.
            for (var row = 0; row < 9; row++)
                for (var x = row % 2 * 16; x < Scene.Width; x += 34 + row * 2)
                    s.Rect("#A39388", x, y - 38 + row * 11, 24 + row, 6, 0.5f, 2);
            s.Rect("#5F5A60", 0, y - 14, Scene.Width, 2.6f);
            s.Rect("#5F5A60", 0, y + 3, Scene.Width, 3.4f);
            s.Rect("#D9CCBA", 0, y - 50, Scene.Width, 8);
        },
        ["pavement"] = (s, b) =>
        {
            float y = b[0, 520];
            s.Rect("#8F8488", 0, y - 44, Scene.Width, Scene.Height - y + 44);
            s.Rect("#DDCFBC", 0, y - 50, Scene.Width, 9);
            for (var x = 20; x < Scene.Width; x += 120)
                s.Rect("#EADFCB", x, y + 16, 62, 5, 0.7f);
        },
        ["fence"] = (s, b) =>
        {
            float y = b[0, 520];
            for (var x = 0; x < Scene.Width; x += 64)
                s.Rect("#8A7460", x, y - 24, 5, 30);
            s.Line("#9C866E", 3, $"M0,{y - 18}H{Scene.Width}M0,{y - 8}H{Scene.Width}");
        },
    };

    /// <summary>Towers of a big city in the haze, the tallest near the middle.</summary>
    private static void Skyline(Scene s, float x, float foot, float width, float height, float strength)
    {
        Dye wall = Light.Mix(s.Light.On(SKColor.Parse("#C9B4AC")), s.Light.Haze, 0.42f / strength),
            shade = Light.Mix(s.Light.On(SKColor.Parse("#7F7484")), s.Light.Haze, 0.4f / strength);
        // Row 0 is the back row: taller, with more haze and narrow gaps. Row 1 is painted over it
        // at 0.62 of the height, with gaps of 8 to 40 through which the back row shows.
        for (var row = 0; row < 2; row++)
        {
            for (var at = x + s.Between(0, 10); at < x + width;)
            {
                // The factor middle is 1 in the centre and 0.35 at either end. With a height of
                // 90, a back tower is about 43 to 102 tall in the centre but only 23 to 43 at the
                // ends.
                float w = s.Between(14, 26), middle = 1 - MathF.Abs((at - x) / width - 0.5f) * 1.3f, h = height * s.Between(0.35f,
                    1) * middle * (row == 0 ? 1 : 0.62f) + 12;
                s.Rect(row == 0 ? Light.Mix(wall.Colour, s.Light.Haze, 0.35f) : wall, at, foot - h, w, h);
                s.Rect(row == 0 ? Light.Mix(shade.Colour, s.Light.Haze, 0.35f) : shade, at, foot - h, w * 0.38f, h);
                if (h > height * 0.75f)
                    s.Line(shade, 1.8f, $"M{at + w / 2},{foot - h}v{-height * 0.14f}");
                // Panes step down by 8 and alternate between a left and a right column, so a tower
                // of 102 has 12 places. The limit keeps the lowest pane above the foot, and Chance
                // leaves some places dark.
                using var windows = new SKPath();
                for (var i = 0; i < (h - 10) / 8; i++)
                    if (!s.Chance(3))
                        windows.AddRect(SKRect.Create(at + w * (i % 2 == 0 ? 0.16f : 0.52f), foot - h + 6 + i * 8, w * 0.22f, 3));
                s.Fill(Dye.Lamp, windows, 0.8f);
                at += w + s.Between(row == 0 ? 2 : 8, row == 0 ? 14 : 40);
            }
        }
    }

    private static void Roofs(Scene s, float foot)
    {
        for (var i = 0; i < 60; i++)
        {
            float x = i * 19 + s.Between(-6, 6), h = s.Between(20, 44), w = s.Between(18, 28);
            var colour = Light.Mix(Light.Mix(s.Light.Low, s.Light.Sky, 0.45f), s.Light.Haze, s.Between(0, 0.4f));
            s.Poly(colour, x, foot, x, foot - h, x + w * 0.2f, foot - h - 9, x + w * 0.8f, foot - h - 9, x + w, foot - h, x + w, foot);
        }

        // The haze goes over the finished roofs near their feet, so it has to stay after the loop.
        Land.Haze(s, foot + 2, 60, 0.5f);
    }

    /// <summary>The stone edge of a river or harbour, with trees or lamps left to others.</summary>
    private static void Quay(Scene s, float y)
    {
        s.Rect("#B9A69A", 0, y, Scene.Width, 26);
        s.Rect("#EBDAC4", 0, y, Scene.Width, 4);
        s.Line("#8F7F78", 1.4f, $"M0,{y + 14}H{Scene.Width}", 0.6f);
        // The given y is the top of the wall; the water starts 26 lower, at its foot.
        Waters.Sea(s, y + 26);
    }

    /// <summary>A row of town houses; each kind belongs to one part of the world.</summary>
    private static void Street(Scene s, string kind, float x, float foot, int count, float size)
    {
        for (var i = 0; i < count; i++)
        {
            // The width is drawn here, not in Front, because the next house must start where this
            // one ends. Front works in unscaled units, so x moves on by w * size, and the houses
            // touch at any size.
            var w = kind switch { "paris" => s.Between(58, 72), "creole" => s.Between(50, 64), _ => s.Between(34, 46) };
            using (s.At(x, foot, size))
                Front(s, kind, w, i);
            x += w * size;
        }
    }

    /// <summary>
    /// Draws with the origin at the left foot of the house, so heights are negative. The kinds
    /// paris, creole and clay replace the h drawn first with their own range.
    /// </summary>
    private static void Front(Scene s, string kind, float w, int number)
    {
        var h = s.Between(66, 96);
        switch (kind)
        {
            case "gables":
            {
                // Steps of 3 through seven colours, plus 0 or 1, keep neighbours apart: house 0
                // takes index 0 or 1, house 1 takes 3 or 4, house 2 takes 6 or 0. The step between
                // neighbours is 2 to 4, never 0.
                var wall =
                    new[] { "#D9694A", "#F0C46A", "#E9DCC4", "#6F9AB0", "#B5503F", "#E5A05C", "#8FA88A" }[(number * 3 + s.Pick(0, 1)) % 7];
                s.Rect(wall, 0, -h, w, h);
                if (number % 2 == 0)
                    s.Poly(wall, 0, -h, 0, -h - 8, w * 0.18f, -h - 8, w * 0.18f, -h - 18, w * 0.36f, -h - 18, w * 0.36f, -h - 28, w * 0.64f,
                        -h - 28, w * 0.64f, -h - 18, w * 0.82f, -h - 18, w * 0.82f, -h - 8, w, -h - 8, w, -h);
                else
                    s.Poly("#A8503C", -1, -h, w / 2, -h - 30, w + 1, -h);
                Windows(s, w, h, 3, "#F8F2E4");
                break;
            }

            case "paris":
                h = s.Between(78, 94);
                s.Rect(s.Pick("#E5CDB4", "#DCC0AA", "#EED9BD"), 0, -h, w, h);
                s.Poly("#56627F", -1, -h, w * 0.1f, -h - 24, w * 0.9f, -h - 24, w + 1, -h);
                s.Poly("#6C7794", -1, -h, w * 0.1f, -h - 24, w * 0.36f, -h - 24, w * 0.3f, -h);
                s.Boxes("#A4604F", w * 0.2f, -h - 34, 7, 12, w * 0.7f, -h - 34, 7, 12);
                s.Boxes(Dye.Lamp, w * 0.18f, -h - 16, w * 0.14f, 10, w * 0.56f, -h - 16, w * 0.14f, 10);
                Windows(s, w, h, 4, null);
                break;
            case "south":
                s.Rect(s.Pick("#F0D4A8", "#E9B88A", "#F4E4C8", "#E5A27A", "#F2CC8A"), 0, -h, w, h);
                s.Poly("#C4683F", -3, -h, 2, -h - 11, w - 2, -h - 11, w + 3, -h);
                Windows(s, w, h, 3, "#5F7F74");
                break;
            case "creole":
                h = s.Between(52, 64);
                s.Rect(s.Pick("#F2A07A", "#6FBFB4", "#F6D27A", "#E58FA6", "#7FB0DC", "#A8CF8A"), 0, -h, w, h);
                s.Rect("#FBF6EA", -1, -h - 5, w + 2, 6);
                s.Rect("#FBF6EA", 0, -h * 0.5f, w, 3);
                // The balcony posts stand at fixed places up to x = 48, so this kind relies on
                // Street giving it a width of at least 50.
                s.Line("#FBF6EA", 1.6f, $"M2,{-h * 0.5f - 10}H{w - 2}M8,{-h * 0.5f}v-10M18,{-h * 0.5f}v-10M28,{-h * 0.5f}v-10" +
                    $"M38,{-h * 0.5f}v-10M48,{-h * 0.5f}v-10");
                for (var i = 0; i < 3; i++)
                    s.Boxes("#4F5A68", w * (0.12f + i * 0.3f), -h * 0.86f, w * 0.14f, h * 0.28f, w * (0.12f + i * 0.3f), -h * 0.36f,
                        w * 0.14f, h * 0.36f);
                break;
            case "timber":
                s.Rect("#F4E9D4", 0, -h, w, h);
                s.Poly("#A8583C", -4, -h, w / 2, -h - 34, w + 4, -h);
                s.Line("#6A4434", 2.4f, $"M1,0V{-h}M{w - 1},0V{-h}M0,{-h * 0.36f}H{w}M0,{-h * 0.68f}H{w}M0,{-h}H{w}M2,{-h * 0.36f}" +
                    $"L{w * 0.3f},{-h * 0.68f}M{w - 2},{-h * 0.36f}L{w * 0.7f},{-h * 0.68f}");
                s.Boxes(Dye.Lamp, w * 0.4f, -h * 0.62f, w * 0.2f, h * 0.16f, w * 0.2f, -h * 0.92f, w * 0.18f, h * 0.14f, w * 0.62f,
                    -h * 0.92f, w * 0.18f, h * 0.14f, w * 0.36f, -h * 0.26f, w * 0.28f, h * 0.26f);
                break;
            case "clay":
                h = s.Between(40, 76);
                s.Rect(s.Pick("#D9A06A", "#C98F5C", "#E2AE78"), 0, -h, w, h);
                s.Rect("#8F5F42", 0, -h, w * 0.28f, h, 0.55f);
                s.Boxes("#6A4434", w * 0.42f, -h + 10, 6, 8, w * 0.7f, -h + 10, 6, 8, w * 0.5f, -18, 9, 18);
                break;
            default:
                // An unknown kind gets as far as this: Street gives it the default width of 34 to
                // 46, and the error comes when its first house is drawn.
                throw new InvalidDataException($"No street has houses of the kind '{kind}'.");
        }
    }

    private static void Windows(Scene s, float w, float h, int columns, string? trim)
    {
        s.Rect("#2A2430", 0, -h, w * 0.16f, h, 0.12f);
        for (var row = 0; row < (h - 16) / 21; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                // The panes share 48% of the wall, each centred in an equal part of it. For w = 40
                // and 3 columns a pane is 6.4 wide and the first starts at about 3.5.
                float width = w * 0.48f / columns, x = w * (column + 0.5f) / columns - width / 2, y = -h + 8 + row * 21;
                if (trim != null)
                    s.Rect(trim, x - 1.4f, y - 1.4f, width + 2.8f, 14.8f);
                s.Rect(s.Chance(3) ? Dye.Lamp : "#5F6478", x, y, width, 12);
            }
        }
    }

    /// <summary>A small town in the distance, its houses scattered over a slope.</summary>
    private static void Village(Scene s, string kind, float x, float y, int count, float width)
    {
        // The first arm needs its new[]: it gives the walls a type, which the bare lists in the
        // other arms take over.
        var (walls, roof) = kind switch
        {
            "red" => (new[] { "#F4E9D4", "#EBD8BC", "#F8F0E0" }, "#C4603F"),
            "white" => (["#FBF7EC", "#EFEBE4", "#FFFFFF"], "#DAD9DC"),
            "grey" => (["#E9E2D4", "#D9D2C6", "#F0EADC"], "#6A6A78"),
            "clay" => (["#D9A06A", "#C98F5C", "#E2B47E"], "#B97F52"),
            "colour" => (["#E2785A", "#F2C14E", "#4FA8A0", "#E58FA0", "#6FA8D0"], "#B9B2AE"),
            _ => throw new InvalidDataException($"No village has '{kind}' houses."),
        };

        for (var i = 0; i < count; i++)
        {
            // Feet run from y - 22 down to just above y + 4 in the order of painting, so nearer
            // houses cover those behind. 26f keeps the division from being cut to whole numbers.
            // The width is a reach to either side, so 150 spreads the left edges over 300.
            float at = x + s.Between(-1, 1) * width, foot = y - 22 + 26f * i / count, w = s.Between(16, 26), h = s.Between(10, 17);
            // A foot at 378 gives 0.21; from 410 downwards the share is 0, and from 365 upwards it
            // stays at 0.3.
            using (s.Behind(Math.Clamp((410 - foot) / 150, 0, 0.3f)))
            {
                s.Rect(s.Pick(walls), at, foot - h, w, h);
                s.Rect("#2A2430", at, foot - h, w * 0.32f, h, 0.22f);
                if (kind is "white" or "clay")
                    s.Rect(roof, at - 1, foot - h - 2, w + 2, 3);
                else
                    s.Poly(roof, at - 3, foot - h, at + w * 0.2f, foot - h - 8, at + w * 0.8f, foot - h - 8, at + w + 3, foot - h);
                s.Boxes(
                    s.Chance(2) ? Dye.Lamp : "#5F6478", at + w * 0.46f, foot - h * 0.7f, 3.4f, 4, at + w * 0.74f, foot - h * 0.7f, 3.4f, 4);
            }
        }
    }

    private static void StoneBridge(Scene s, float y)
    {
        // The paths below are written for a deck at 440, and this shift carries them to y.
        using (s.At(0, y - 440))
        {
            s.Fill("#D3B8A6", "M0,440Q544,408 1088,440L1088,500L1060,500L1046,500Q955,408 864,500L836,500Q745,408 654,500L626,500" +
                "Q535,408 444,500L416,500Q325,408 234,500L206,500Q115,408 24,500L0,500Z");
            // Each x is the right foot of an arch in the outline above, so a change to one needs
            // the same change to the other.
            foreach (var x in new[] { 1046, 836, 626, 416, 206 })
                s.Fill("#8D7787", $"M{x},500Q{x - 91},408 {x - 182},500L{x - 170},500Q{x - 91},424 {x},500Z");
            s.Fill("#F4DEC4", "M0,440Q544,408 1088,440L1088,447Q544,415 0,447Z");
            foreach (var x in new[] { 10f, 220, 430, 640, 850, 1060 })
            {
                s.Rect("#B39A94", x - 12, 470, 24, 36);
                // This parabola is the same curve as the deck's edge, 440 at both ends and 424 at
                // x = 544, so the lamp posts stand on it. The first, at 115, starts at about 434.
                float at = x + 105, top = 440 - 16 * (1 - MathF.Pow((at - 544) / 544, 2));
                s.Line("#2F2A40", 2.6f, $"M{at},{top}v-30");
                s.Dot(Dye.Lamp, at, top - 34, 5);
                s.Dot(Dye.Lamp, at, top - 34, 13, 0.25f);
                for (var i = 0; i < 7; i++)
                    s.Rect(Dye.Lamp, at - 8, 508 + i * 9, 16, 2, 0.4f);
            }
        }
    }

    private static void Viaduct(Scene s, float y)
    {
        s.Rect("#D9CFD0", 0, y, Scene.Width, 6);
        for (var x = 10; x < Scene.Width; x += 46)
            s.Rect("#B3B0BA", x, y + 6, 6, 24);
        s.Fill("#FBF7F2", $"M150,{y}L150,{y - 13}Q150,{y - 16} 154,{y - 16}L470,{y - 16}Q500,{y - 14} 520,{y}Z");
        s.Rect("#3B6EA5", 150, y - 6, 362, 2.6f);
        for (var x = 160; x < 470; x += 12)
            s.Rect("#44546E", x, y - 12.5f, 7, 3.6f);
    }

    private static void Road(Scene s, float x, float y, float near)
    {
        // Two edges that part from each other while they wind towards us.
        var edges = new[] { -1f, 1 }.Select(side => Enumerable.Range(0, 13).Select(i =>
        {
            // The power gathers points near the far end: halfway through, t is only 0.33 and the
            // half width about 30, against 2 at the start and 86 at the end. The sway is
            // multiplied by t * (1 - t), so the road still starts at x and ends at near.
            float t = MathF.Pow(i / 12f, 1.6f), wide = 2 + 84 * t;
            return new SKPoint(
                x + (near - x) * t + MathF.Sin(i / 12f * 5) * 30 * t * (1 - t) + side * wide, y + (Scene.Height + 6 - y) * t);
        }).ToArray()).ToArray();
        using var road = new SKPath();
        // The second edge is reversed so that the outline runs down one side and back up the
        // other; otherwise it would cross itself.
        road.AddPoly([.. edges[0], .. edges[1].Reverse()]);
        s.Fill(s.Light.Ground("#D9BE9A", 0.36f), road);
    }
}
