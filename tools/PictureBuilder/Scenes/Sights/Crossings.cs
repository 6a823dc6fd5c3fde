/*
 * Paints bridges, a canal and a tram from layered shapes, later ones covering earlier ones.
 * SceneGallery finds both tables by the word of a block: Things are drawn around an origin that
 * the caller has already moved and scaled, while Words work in coordinates of the whole scene and
 * take little more than the height of the water. Hanging serves two of these words with different
 * measures, and the viaduct borrows its train from the table of Machines.
 */
using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Scenes.Sights;

/// <summary>Bridges, and what runs on rails.</summary>
internal static class Crossings
{
    /// <summary>
    /// The first number is the y of the water, with a fallback if it is left out. For "red-bridge"
    /// the second chooses the high form, which is also the usual one; 0 or less gives the low form.
    /// Positions of the towers are fixed here.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene, Block>> Words = new()
    {
        ["red-bridge"] = (s, b) => Hanging(s, b[0, 372], 560, 860, 96, 44, "#D9503A", "#96322E", b[1, 1] > 0),
        ["chain-bridge"] = (s, b) => Hanging(s, b[0, 424], 500, 800, 424 - 340, 30, "#E2CDB0", "#A08C84", false),
        ["canal"] = (s, b) => Canal(s, b[0, 392]),
    };

    /// <summary>
    /// The origin is not the middle of each drawing: the tram reaches from about -20 to 140, the
    /// viaduct from -300 to 300. Keep this in mind when placing them.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["yellow-tram"] = s =>
        {
            s.Oval("#1C2622", 60, 2, 110, 7, 0.35f);
            s.Rect("#3A3640", -6, -14, 132, 10);
            s.Dot("#2A2630", 24, -7, 9);
            s.Dot("#2A2630", 96, -7, 9);
            s.Rect("#F2B92E", -18, -54, 156, 42, 1, 5);
            s.Rect("#C98A1E", -18, -24, 156, 5);
            s.Rect("#FBF3E0", -16, -96, 152, 44, 1, 6);
            s.Rect("#D9CDB8", -16, -96, 30, 44, 1, 6);
            for (var i = 0; i < 6; i++)
                s.Rect(i is 0 or 5 ? "#5F7488" : Dye.Lamp, -10 + i * 24.6f, -88, 19, 28, 1, 2);
            s.Fill("#F2B92E", "M-20,-96Q-14,-108 4,-108H118Q134,-108 140,-96Z");
            s.Rect("#C98A1E", -20, -98, 160, 3);
            s.Dot("#FFF4D2", 132, -40, 5);
            s.Dot(Dye.Lamp, 132, -40, 16, 0.3f);
            s.Line("#3A3640", 2, "M52,-108L40,-140M68,-108L80,-140M34,-140H88");
        },
        ["red-viaduct"] = s =>
        {
            for (var i = 0; i < 8; i++)
            {
                // Each bay is 98 wide but only 70 from the next, so neighbours overlap. Their side
                // strips of 14 meet in a pier 28 wide, which leaves 42 of each opening of 70.
                float x = -280 + i * 70;
                s.Fill("#C6B6A4", $"M{x},60L{x + 3},-40Q{x + 35},-92 {x + 67},-40L{x + 70},60H{x + 84}V-74H{x - 14}V60Z");
                s.Rect("#8F8482", x - 14, -70, 7, 130);
            }

            s.Rect("#E5D6C0", -300, -80, 600, 8);
            // The train is looked up when the viaduct is painted, so a missing "red-train" would
            // throw only then. It comes after the deck, whose upper edge is at -80.
            using (s.At(-130, -78, 1.05f))
                Machines.Things["red-train"](s);
        },
        ["arched-bridge"] = s =>
        {
            // One slender arch between two round towers
            s.Fill("#D9C6A8", "M-190,0L-150,-62L0,-112L150,-62L190,0H140C110,-66 60,-84 0,-84C-60,-84 -110,-66 -140,0Z");
            // The underside of the arch: it shares the inner curve of the shape above and ends 10
            // lower at the crown, so both paths change together.
            s.Fill("#9A8A80", "M140,0C110,-66 60,-84 0,-84C-60,-84 -110,-66 -140,0H-132C-104,-58 -56,-74 0,-74C56,-74 104,-58 132,0Z");
            s.Line("#F0E0C6", 4, "M-152,-66L0,-117L152,-66");
            // The towers follow the arch because they hide the ends of its road, which reach out
            // to ±190.
            foreach (var x in new[] { -176f, 176 })
            {
                s.Rect("#E2D0B2", x - 26, -118, 52, 122);
                s.Rect("#A0908A", x - 26, -118, 19, 122);
                s.Poly("#8F5A4C", x - 31, -118, x, -146, x + 31, -118);
                s.Boxes("#5F5054", x + 2, -100, 7, 11, x + 2, -66, 7, 11);
            }
        },
        ["teak-bridge"] = s =>
        {
            for (var i = 0; i < 26; i++)
            {
                float x = -330 + i * 26;
                s.Line("#5A4038", 3.4f, $"M{x},{-44 + i % 2}V16");
                s.Line("#5A4038", 1.2f, $"M{x},-54V-44");
            }

            s.Line("#7A5A48", 4.4f, "M-336,-45H330");
            s.Line("#7A5A48", 1.6f, "M-336,-54H330M-336,-22H330");
            foreach (var (x, colour) in new[]
            {
                (-220f, "#D9683F"),
                (-120, "#F4E6D0"),
                (-20, "#3F8F94"),
                (92, "#E2A93E"),
                (200, "#C4504A"),
            })
            {
                s.Fill(colour, $"M{x - 5},-46V-62Q{x},-70 {x + 5},-62V-46Z");
                s.Dot("#5A3A2C", x, -72, 3.8f);
            }

            // The hat belongs to the figure at 200 and the arc below to the one at -20. Neither
            // follows when x changes in the list.
            s.Fill("#F4E6D0", "M196,-76L200,-82L204,-76Z");
            s.Line("#3F8F94", 2, "M-28,-78Q-20,-88 -12,-78");
        },
    };

    /// <summary>A bridge hung from two towers, with its road far above the water.</summary>
    private static void Hanging(Scene s, float water, float left, float right, float clear, float width, Dye colour, Dye shade, bool isHigh)
    {
        // A high bridge carries its road at 0.56 of clear above the water, a low one at 0.26. The
        // red bridge at water 372 gets a road at 318 and tower tops at 122. The factor k scales
        // thicknesses relative to a width of 44.
        float road = water
            - clear * (isHigh ? 0.56f : 0.26f), top = water - (isHigh ? 250 : 104), middle = (left + right) / 2, k = width / 44;
        using var cables = new SKPath();
        cables.MoveTo(-160, road - 4);
        cables.QuadTo(left - 130, road - 30, left, top);
        // A quadratic curve passes halfway between its ends and its control point, so this control
        // point puts the lowest part of the cable at road + 1, where the deck covers it.
        cables.QuadTo(middle, road * 2 - top + 2, right, top);
        cables.QuadTo(right + 130, road - 30, Scene.Width + 160, road - 4);
        s.Line(colour, 3.6f * k, cables);
        using var hangers = new SKPath();

        for (var x = left + 12; x < right; x += 13)
        {
            // u runs from about -1 to 1 between the towers. The cable is a parabola, so u * u
            // gives its height there, and the hangers end within a few units of it.
            float u = (x - middle) / (right - middle);
            hangers.MoveTo(x, road);
            hangers.LineTo(x, road - 2 - (road - top) * u * u);
        }

        for (var x = 13f; x < 330; x += 13)
        {
            // Outside the towers the power of 1.9 approximates the slack side cable: the full
            // height at the tower, nothing 330 away. Both sides are mirrored.
            float t = 1 - x / 330;
            foreach (var at in new[] { left - x, right + x })
            {
                hangers.MoveTo(at, road);
                hangers.LineTo(at, road - (road - top) * MathF.Pow(t, 1.9f));
            }
        }

        s.Line(colour, 1.1f, hangers, 0.8f);
        // The road is painted after the hangers and covers their lower ends.
        s.Rect(colour, 0, road, Scene.Width, 7 * k);
        s.Rect(shade, 0, road + 7 * k, Scene.Width, 5 * k);
        // Only the high form shows a truss. Each zigzag is 9 + 9 = 18 wide, equal to the step, so
        // the pieces join up.
        if (isHigh)
            for (var x = 0; x < Scene.Width; x += 18)
                s.Line(shade, 1.6f, $"M{x},{road + 12}l9,8l9,-8");

        foreach (var x in new[] { left, right })
        {
            s.Poly(
                "#B9A498",
                x - width * 0.62f,
                water + 8,
                x - width * 0.5f,
                water - 12,
                x + width * 0.5f,
                water - 12,
                x + width * 0.62f,
                water + 8);
            foreach (var side in new[] { -1f, 1 })
            {
                float w = width * 0.22f, at = x + side * width * 0.3f - w / 2;
                s.Poly(colour, at - 1.6f, water - 10, at, top, at + w, top, at + w + 1.6f, water - 10);
                s.Poly(shade, at - 1.6f, water - 10, at, top, at + w * 0.4f, top, at + w * 0.4f, water - 10);
            }

            // The beams divide the tower from its top to the road: 4 × 0.24 = 0.96 of that height,
            // so the last lies close to the road.
            for (var i = 0; i < 5; i++)
                s.Rect(i == 0 ? shade : colour, x - width * 0.4f, top + 6 + i * (road - top) * 0.24f, width * 0.8f, 9 * k);
            s.Rect(colour, x - width * 0.46f, top - 4, width * 0.92f, 8 * k);
        }
    }

    /// <summary>A ship on its way through green hills, lifted by locks.</summary>
    private static void Canal(Scene s, float y)
    {
        s.Fill(s.Light.WaterMid, $"M560,{y - 12}H700L980,{Scene.Height}H300Z");
        s.Fill(s.Light.WaterFar, $"M560,{y - 12}H700L760,{y + 36}H520Z", 0.6f);
        for (var i = 0; i < 16; i++)
        {
            // The spread grows with the canal, which keeps the glints between its banks: halfway
            // down they lie within x 450 to 810, while the water reaches from about 430 to 840.
            float down = s.Between(0.2f, 0.95f), width = 20 + 60 * down, x = 630 + s.Between(-1, 1) * (60 + 190 * down) - width / 2;
            s.Line(s.Light.Horizon, 2, $"M{x},{y + (Scene.Height - y) * down}h{width}", 0.35f);
        }

        s.Fill("#D9CDBA", $"M700,{y - 12}L980,{Scene.Height}H1020L716,{y - 12}ZM560,{y - 12}L300,{Scene.Height}H260L544,{y - 12}Z");
        s.Fill("#9A8E84", $"M700,{y - 12}L980,{Scene.Height}H970L694,{y - 12}ZM560,{y - 12}L300,{Scene.Height}H312L566,{y - 12}Z");
        // The gate is painted before the ship, which covers its middle.
        s.Poly("#5F7480", 536, y + 4, 630, y - 4, 726, y + 4, 726, y + 22, 630, y + 12, 536, y + 22);
        using (s.At(630, y + 34, 0.9f))
        {
            s.Fill("#34495E", "M-78,-56H78L64,34H-64Z");
            s.Fill("#B5483C", "M-69,4H69L64,34H-64Z");
            // Whole-number division makes row / 3 zero for the first three rows and 1 for the top
            // one: 8, 8, 8 and then 6 containers, moved in by 18 to stay centred.
            for (var row = 0; row < 4; row++)
                for (var i = 0; i < 8 - row / 3 * 2; i++)
                    s.Rect(s.Pick("#D9603F", "#E2A94A", "#3F8F94", "#5C7FA8", "#E9E0CE", "#8A4A4A"), -70 + row / 3 * 18 + i * 17.6f,
                        -72 - row * 15, 16.6f, 14);
            s.Rect("#F4EFE4", -34, -148, 68, 32);
            s.Rect("#34495E", -30, -143, 60, 6);
        }

        using (s.At(844, y + 96, 1))
        {
            s.Rect("#F4EADA", 0, -44, 50, 44);
            s.Rect("#BDB0A8", 0, -44, 16, 44);
            s.Poly("#C9603A", -6, -44, 25, -66, 56, -44);
            s.Boxes(Dye.Lamp, 22, -34, 8, 12, 36, -34, 8, 12);
        }
    }
}
