/*
 * Paints plants as flat shapes on a Scene, from two tables that are looked up by name. The entries
 * of Things draw round the origin, with the ground at y 0 and up as negative y, so the caller must
 * place and size them; those of Frames draw in the picture's own coordinates and may read a Block.
 * Both lead to shared methods for the species, which measure mostly in shares of a height. Chance
 * comes from the scene's one seeded sequence, so adding, dropping or reordering a random call
 * changes what is drawn after it.
 */
using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>Trees, grass and leaves: small ones in colour far off, and the large dark ones in front that frame a picture.</summary>
internal static class Plants
{
    /// <summary>
    /// Dark, middle and light, in the order in which Crown reads them: 0 for the shaded foot of a
    /// tuft, 1 for its body, 2 for its sunny shoulder. A palette for Tree or Bough needs at least
    /// these three, or the index runs out of the array.
    /// </summary>
    private static readonly Dye[] Greens = ["#47764F", "#5D8F58", "#86A862"];
    private static readonly Dye[] Blossom = ["#B9809C", "#DFA0B3", "#F2C9D0"];
    private static readonly Dye[] White = ["#B9AFA6", "#E6DCCB", "#FBF3E4"];
    private static readonly Dye[] Autumn = ["#A8552F", "#D3803A", "#EBB04E"];

    /// <summary>Trees of about 100 high, to be placed on the ground.</summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["palm"] = s => Palm(s, 0, 0, 100, s.Between(-0.12f, 0.12f), "#3F5A44", "#6F8A4C"),
        ["spruce"] = s => Spruce(s, 0, 0, 100, "#2F5A4A", "#4A7A5A"),
        ["tree"] = s => Tree(s, 0, 0, 100, Greens, "#5A4236"),
        ["blossom"] = s => Tree(s, 0, 0, 100, Blossom, "#4C4256"),
        ["apple-tree"] = s =>
        {
            // The tree comes first so that the fruit lies on top of it. The ranges for the fruit
            // match the crown, whose tufts at height 100 have their centres between about -36 and
            // 36 across and between -89 and -64 in y.
            Tree(s, 0, 0, 100, Greens, "#5A4236");
            for (var i = 0; i < 16; i++)
                s.Dot("#D9483A", s.Between(-34, 34), s.Between(-92, -56), 3.4f);
        },
        ["orange-tree"] = s =>
        {
            Tree(s, 0, 0, 100, Greens, "#5A4236");
            for (var i = 0; i < 16; i++)
                s.Dot("#F29A2E", s.Between(-34, 34), s.Between(-92, -56), 3.6f);
        },
        ["white-tree"] = s => Tree(s, 0, 0, 100, White, "#5A4A44"),
        ["maple"] = s => Tree(s, 0, 0, 100, Autumn, "#4A3630"),
        ["olive"] = s => Tree(s, 0, 0, 70, ["#66785A", "#8A9A72", "#B3BC90"], "#6A5848"),
        ["acacia"] = s => Acacia(s, 0, 0, 100, "#5F5A3A", "#8F8A4C"),
        ["cypress"] = s =>
        {
            s.Fill("#33594A", "M0,-100C9,-76 15,-34 9,-8Q0,0 -9,-8C-15,-34 -9,-76 0,-100Z");
            // Shares its right edge with the dark shape and turns back just right of the middle,
            // so the light falls on the right half. A change to the outline above has to be made
            // here too.
            s.Fill("#4F7A58", "M0,-100C9,-76 15,-34 9,-8Q6,-4 2,-4C6,-34 5,-70 0,-100Z");
            s.Rect("#5A4A3E", -2, -8, 4, 8);
        },
        ["umbrella-pine"] = s => UmbrellaPine(s, 0, 0, 100, "#3A5F4A", "#6A8F5C", "#6A4A3C"),
        ["birch"] = s => Birch(s, 0, 0, 100, "#E9E8DE", "#4A4A4C", "#7FA85C", "#A9C46E"),
        ["baobab"] = s => Baobab(s, 0, 0, 100, "#A07860", "#74544A", "#5F7A4A", "#86A05A"),
        ["cactus"] = s => Cactus(s, 0, 0, 100, "#3F6553", "#7F9A6E"),
        ["agave"] = s => Agave(s, 0, 0, 60, "#2F6A68", "#7FC0A4"),
        ["dragon-tree"] = s =>
        {
            s.Fill("#9A8070", "M-9,0L-6,-44L-34,-70L-30,-73L-5,-54L-3,-76H3L5,-54L30,-73L34,-70L6,-44L9,0Z");
            s.Fill(
                "#3F6B4A",
                "M-62,-70Q-48,-106 0,-108Q48,-106 62,-70Q50,-78 40,-70Q26,-80 12,-70Q0,-80 -12,-70Q-26,-80 -40,-70Q-50,-78 -62,-70Z");
            s.Fill("#6F9A5C", "M0,-108Q48,-106 62,-70Q44,-96 6,-98Z");
        },
        ["bamboo"] = s =>
        {
            for (var i = 0; i < 4; i++)
            {
                // The four stems stand at -16, -5, 6 and 17.
                float x = i * 11 - 16, tall = s.Between(80, 110);
                s.Line(i % 2 == 0 ? "#6F9A4E" : "#8FB45C", 4, $"M{x},0Q{x + 2},{-tall * 0.6f} {x + 9},{-tall}");
                // Leaves sit at 0.45 to 0.95 of the stem's height. At mirrors before it turns, so
                // with a turn of 24 a positive size points the leaf right and down, and a negative
                // one left and up.
                for (var leaf = 0; leaf < 6; leaf++)
                    using (s.At(x + 4 + leaf * 0.8f, -tall * (0.45f + leaf * 0.1f), s.Pick(-0.24f, 0.24f), 24))
                        Leaf(s, leaf % 2 == 0 ? "#5F8F48" : "#9CBF62");
            }
        },
        ["banana"] = s =>
        {
            s.Fill("#8A9A5A", "M-5,0L-3,-50H4L6,0Z");
            // A leaf grows along +x, so -90 is straight up: angles above -90 lean to the right,
            // towards the light, and get the brighter green.
            foreach (var angle in new[] { -160f, -130, -100, -74, -46, -18 })
                using (s.At(0, -46, 0.52f, angle))
                    Leaf(s, angle > -90 ? "#6FAA54" : "#478A4C");
        },
        ["vine"] = s =>
        {
            s.Line("#5A4236", 4, "M0,0Q-4,-20 2,-36M-30,-34H34");
            for (var i = 0; i < 9; i++)
                s.Dot(i % 3 == 0 ? "#8FB45C" : "#5F8F48", -32 + i * 8, -36 + s.Between(-5, 5), 8);
            foreach (var x in new[] { -18f, 4, 22 })
                s.Soft("#6E3F72", x - 5, -28, x, -30, x + 5, -27, x, -12);
        },
        ["sunflower"] = s =>
        {
            s.Line("#5F8F48", 4, "M0,0Q-3,-30 0,-62");
            using (s.At(-2, -24, 0.3f, 200))
                Leaf(s, "#5F8F48");
            using (s.At(0, -34, 0.3f, -20))
                Leaf(s, "#7FAA54");
            // Twelve petals, 30 degrees apart, close the circle. Scaled by 0.2, a petal reaches
            // from 7.6 to 21.2 from the middle, so the disc of radius 11 must be drawn afterwards
            // to cover the inner ends.
            for (var i = 0; i < 12; i++)
                using (s.At(0, -66, 0.2f, i * 30))
                    s.Oval("#F2B92E", 72, 0, 34, 17);
            s.Dot("#5F3F2C", 0, -66, 11);
        },
        ["tulip"] = s =>
        {
            s.Line("#5F8F48", 3.4f, "M0,0V-34");
            using (s.At(1, -4, 0.28f, -60))
                Leaf(s, "#6FA054");
            s.Fill(s.Pick("#E2584A", "#F2C14E", "#D978A8"), "M-10,-52L-5,-44L0,-54L5,-44L10,-52Q13,-32 0,-32Q-13,-32 -10,-52Z");
        },
        ["mangrove"] = s =>
        {
            s.Line("#6A5242", 3, "M0,-40Q-14,-20 -20,0M0,-40Q-6,-20 -7,0M0,-40Q6,-20 8,0M0,-40Q16,-20 22,0M0,-60V-34");
            s.Soft("#3F7358", -44, -44, -34, -70, -8, -84, 24, -78, 44, -50, 14, -40, -16, -42);
            s.Soft("#6A9A62", 0, -66, 10, -80, 30, -72, 42, -52, 20, -58);
        },
        ["coffee-bush"] = s =>
        {
            s.Soft("#3F7048", -30, 0, -34, -26, -18, -50, 6, -56, 28, -40, 32, -14, 26, 0);
            s.Soft("#669A56", -4, -30, 4, -54, 26, -40, 28, -18, 12, -24);
            for (var i = 0; i < 14; i++)
                s.Dot("#D9483A", s.Between(-26, 26), s.Between(-44, -8), 3.2f);
        },
        ["wax-palm"] = s =>
        {
            // As tall as a tower, and as thin as its flagpole
            s.Poly("#D9D2C4", -1.7f, 0, -1.2f, -170, 1.2f, -170, 1.7f, 0);
            // Rings across the stem from 12 to 156 high; the part above is left to the stem of the
            // palm drawn next.
            for (var y = 12; y < 168; y += 12)
                s.Rect("#8F867C", -1.6f, -y, 3.2f, 1.2f);
            // A palm of height 100 at size 0.6 is 60 high, so its foot goes 60 below the top of
            // the stem and its crown lands at -168. Lean 0 keeps its own stem in line with the
            // tall one.
            using (s.At(0, -168 + 60, 0.6f))
                Palm(s, 0, 0, 100, 0, "#3F6A4C", "#7FA45C");
        },
        ["cedar"] = s =>
        {
            s.Poly("#6A4E40", -5, 0, -3, -70, 3, -70, 6, 0);
            // Middle, height and half width of the tiers, the lowest first, so that a higher tier
            // overlaps the one beneath.
            foreach (var (x, y, w) in new[]
            {
                (-22f, -34f, 38f),
                (26, -42, 38),
                (-16, -56, 34),
                (20, -66, 32),
                (-8, -80, 28),
                (4, -94, 18),
            })
            {
                // A flat lens: T mirrors the last control point, which carries the upper edge on
                // smoothly from the middle to the right tip.
                s.Fill("#2F5A48", $"M{x - w},{y + 3}Q{x - w * 0.5f},{y - 8} {x},{y - 9}T{x + w},{y + 3}Q{x},{y + 9} {x - w},{y + 3}Z");
                s.Fill("#5A8A5C", $"M{x - w * 0.2f},{y - 3}Q{x + w * 0.2f},{y - 9} {x + w * 0.4f},{y - 7}T{x + w},{y + 3}" +
                    $"Q{x + w * 0.4f},{y} {x - w * 0.2f},{y - 3}Z");
            }
        },
        ["lily"] = s =>
        {
            // Middle and half width of the pads. The one at the back of the list is drawn last and
            // lies over the others, under the flower.
            foreach (var (x, y, w) in new[] { (-34f, 2f, 22f), (30, 5, 26), (0, -3, 20) })
            {
                s.Oval("#3F7A58", x, y, w, w * 0.3f);
                s.Oval("#6FA86A", x + 2, y - 1.4f, w * 0.8f, w * 0.2f);
            }

            // The petals go from the outer, darkest pair to the single pale one in the middle,
            // since later shapes cover earlier ones.
            s.Fill("#D9708F", "M-15,-8Q-20,-20 -12,-22Q-6,-18 -4,-8ZM15,-8Q20,-20 12,-22Q6,-18 4,-8Z");
            s.Fill("#F4A6B8", "M-10,-7Q-14,-24 -4,-28Q2,-20 2,-7ZM10,-7Q14,-24 4,-28Q-2,-20 -2,-7Z");
            s.Fill("#FBD5DC", "M-5,-7Q-7,-24 0,-32Q7,-24 5,-7Z");
        },
        ["rose-bush"] = s => Berries(s, 5.4f, "#E2708A", "#F4A6B8"),
        ["raspberry"] = s => Berries(s, 3.6f, "#C92F4A", "#E2586A"),
        ["dead-tree"] = s => DeadTree(s, "#4A3430", "#7A5646"),
        ["reeds"] = s => Grass(s, "#7F8A54", 14, 30, -30, 30, 30, 60),
        ["heather"] = s =>
        {
            for (var i = 0; i < 9; i++)
                s.Oval(s.Pick("#9A6FA8", "#B98AC0", "#7F5A90"), s.Between(-46, 46), s.Between(-10, 0), s.Between(10, 18), s.Between(5, 9));
        },
    };

    /// <summary>Dark plants in front, mostly at the left, where a name may lie on them.</summary>
    public static readonly Dictionary<string, Action<Scene, Block>> Frames = new()
    {
        ["palms"] = (s, b) => Each(s, b, (h, x) => Palm(s, 0, 0, h, x > 540 ? -0.12f : s.Between(0.03f, 0.14f), s.Light.Frame, Lit(s,
            "#5A8A5A", 0.3f)), [60, 560, 330, 150, 572, 240]),
        ["spruces"] = (s, b) => Each(s, b, (h, _) => Spruce(s, 0, 0, h, s.Light.Frame, Lit(s, "#5A8F88", 0.16f)), [22, 560, 210, 84,
            556, 160, 140, 562, 230, 206, 576, 130, 262, 590, 90]),
        ["tree-left"] = (s, b) => Tree(s, b[0, 70] + s.Between(-20, 20), 596, b[1, 340] * s.Between(0.88f, 1.12f), [s.Light.Frame, Lit(s,
            "#6A8A70", 0.13f), Lit(s, "#7A9A78", 0.3f)],
            s.Light.Frame, 11),
        ["tree-right"] = (s, b) => Tree(s, b[0, 1050], 640, b[1, 260], [s.Light.Frame, Lit(s, "#6A8A70", 0.13f), Lit(s, "#7A9A78", 0.3f)],
            s.Light.Frame, 11),
        ["blossom-left"] = (s, b) => Bough(s, b.Kind switch { "white" => White, "gold" => Autumn, "red" => ["#9A3F3A", "#CF5A44",
            "#EE8A5C"], "lilac" => ["#6F5A9A", "#9A80C0", "#C4AEDC"], _ => Blossom }),
        ["acacia-left"] = (s, b) => Acacia(s, b[0, 176], 562, b[1, 380], s.Light.Frame, Lit(s, "#9A7A50", 0.34f)),
        ["baobab-left"] = (s, b) => Baobab(
            s, b[0, 130], 580, b[1, 420], s.Light.Frame, s.Light.Frame, s.Light.Frame, Lit(s, "#8A8A58", 0.26f)),
        ["leaves-left"] = (s, b) => Leaves(s, 0, b[0, 400], 34),
        ["leaves-right"] = (s, b) => Leaves(s, Scene.Width, b[0, 250], 18),
        ["cactus-left"] = (s, _) =>
        {
            Cactus(s, 70, 566, 260, s.Light.Frame, Lit(s, "#6A9A80", 0.32f));
            Cactus(s, 170, 586, 150, s.Light.Frame, Lit(s, "#6A9A80", 0.32f));
        },
        ["pine-left"] = (s, b) => UmbrellaPine(s, b[0, 110], 580, b[1, 440], s.Light.Frame, Lit(s, "#6A8F68", 0.28f), s.Light.Frame),
        ["cedar-left"] = (s, _) =>
        {
            // The trunk and its tiers have fixed places in the picture; this frame takes neither
            // numbers from the block nor chance.
            s.Poly(s.Light.Frame, 84, 612, 92, 240, 112, 240, 128, 612);
            foreach (var (x, y, w) in new[]
            {
                (40f, 440f, 170f),
                (190, 400, 170),
                (60, 350, 160),
                (170, 310, 150),
                (90, 262, 130),
                (120, 216, 90),
            })
            {
                s.Fill(
                    s.Light.Frame,
                    $"M{x - w},{y + 12}Q{x - w * 0.5f},{y - 30} {x},{y - 34}T{x + w},{y + 12}Q{x},{y + 34} {x - w},{y + 12}Z");
                // Covers the upper right of the tier and meets its right tip at the same point, so
                // the offsets here go with those of the dark shape.
                s.Fill(Lit(s, "#6A9A68", 0.26f), $"M{x - w * 0.1f},{y - 12}Q{x + w * 0.2f},{y - 34} {x + w * 0.4f},{y - 28}" +
                    $"T{x + w},{y + 12}Q{x + w * 0.4f},{y} {x - w * 0.1f},{y - 12}Z");
            }
        },
        ["cypresses-left"] = (s, _) => Each(s, Block.Empty, (h, _) =>
        {
            // Drawn from the foot at 0,0, because Each has already moved the canvas to the place.
            // The measures are shares of h, so a tall tree is also a wide one.
            s.Fill(s.Light.Frame, $"M0,{-h}C{h * 0.09f},{-h * 0.76f} {h * 0.15f},{-h * 0.3f} {h * 0.08f},0H{-h * 0.08f}" +
                $"C{-h * 0.15f},{-h * 0.3f} {-h * 0.09f},{-h * 0.76f} 0,{-h}Z");
            s.Fill(Lit(s, "#6A8F68", 0.2f), $"M0,{-h}C{h * 0.09f},{-h * 0.76f} {h * 0.15f},{-h * 0.3f} {h * 0.08f},0H{h * 0.05f}" +
                $"C{h * 0.08f},{-h * 0.3f} {h * 0.05f},{-h * 0.76f} 0,{-h}Z");
        }, [40, 570, 330, 104, 580, 260, 158, 588, 190]),
        ["birches-left"] = (s, _) => Each(s, Block.Empty, (h, _) => Birch(s, 0, 0, h, Lit(s, "#E9E8DE", 0.62f), s.Light.Frame,
            s.Light.Frame, Lit(s, "#8FA85C", 0.32f)), [36, 590, 520, 112, 600, 430, 196, 604, 500]),
        ["bamboo-left"] = (s, _) =>
        {
            for (var i = 0; i < 9; i++)
            {
                // Stems stand about 27 apart, and each further one loses 26 in height, so the
                // clump slopes down towards the middle of the picture.
                float x = 10 + i * 27 + s.Between(-8, 8), tall = s.Between(420, 640) - i * 26;
                s.Line(i % 3 == 1 ? Lit(s, "#8FB45C", 0.36f) : Lit(s, "#5F8F48", 0.12f), 13 - i * 0.5f,
                    $"M{x},612Q{x + 4},{612 - tall * 0.6f} {x + 26},{612 - tall}");
                for (var joint = 1; joint < 9; joint++)
                {
                    // The point of the stem's own quadratic curve at u, so the control point (x +
                    // 4, 0.6 of tall) and the end (x + 26, tall) must stay the same as in the line
                    // above. For joint 3, u is 1/3, which gives x + 4.7 at 0.378 of the height.
                    // Joints 1 to 8 leave out the ground and the tip.
                    float u = joint / 9f, at = x * (1 - u) * (1 - u) + 2 * u * (1 - u) * (x + 4) + u * u * (x + 26);
                    s.Line(s.Light.Frame, 2.4f, $"M{at - 6},{612 - tall * (2 * u * (1 - u) * 0.6f + u * u)}h12");
                }

                for (var leaf = 0; leaf < 8; leaf++)
                    using (s.At(x + 14, 612 - tall * s.Between(0.5f, 1), s.Pick(-0.6f, 0.6f), s.Between(10, 50)))
                        Leaf(s, leaf % 3 == 0 ? Lit(s, "#9CBF62", 0.4f) : s.Light.Frame);
            }
        },
        ["grass"] = (s, b) =>
        {
            // The dark grass goes first, thicker and taller; the lighter blades are fewer and
            // shorter, so dark tips still show above them.
            Grass(s, s.Light.Frame, 60, Scene.Height, 0, Scene.Width, 24, 70);
            Grass(s, Lit(s, b.Kind == "gold" ? "#C99A58" : "#7FA868", 0.34f), 46, Scene.Height, 0, Scene.Width, 20, 56);
        },
        ["flowers"] = (s, b) =>
        {
            Grass(s, s.Light.Frame, 50, Scene.Height, 0, Scene.Width, 20, 56);
            // The switch runs again for each dot, so neighbours may differ in shade. A kind that
            // isn't named here gives the mixed meadow.
            for (var i = 0; i < 44; i++)
                s.Dot(b.Kind switch { "red" => s.Pick<Dye>("#E2483A", "#F0705A"), "blue" => s.Pick<Dye>("#7F8FE0", "#A9B4F0"),
                    "yellow" => s.Pick<Dye>("#F2C85A", "#F8E08A"), _ => s.Pick<Dye>("#F2C85A", "#F6EFE0", "#C98AB0", "#E2705A") },
                    s.Between(0, Scene.Width), s.Between(548, 606), s.Between(2.6f, 5));
        },
        ["bough"] = (s, b) =>
        {
            float y = b[0, 478];
            // A colour given as text takes the scene's light, so this branch is not as dark as the
            // plants painted in Light.Frame.
            s.Line("#3A2A26", 11, $"M150,{y + 4}Q320,{y - 26} 450,{y - 2}");
            s.Line("#3A2A26", 5, $"M380,{y - 12}Q420,{y - 38} 448,{y - 38}");
            // Place, height above y, size and turn. The leaf that points upwards (turn below 0)
            // takes more of the green than the two that hang.
            foreach (var (x, up, size, turn) in new[] { (446f, 38f, 0.46f, -30f), (450, 2, 0.6f, 20), (400, 16, 0.44f, 70) })
                using (s.At(x, y - up, size, turn))
                    Leaf(s, Lit(s, "#4FA06E", turn > 0 ? 0.46f : 0.7f));
        },
        ["fern-left"] = (s, _) =>
        {
            // Leaflets stand in pairs along a frond, offset by i * i * 0.1; the sign changes at
            // -90 so that fronds on either side bend towards the ground. Leaflet sizes fall from
            // 0.32 to 0.086 at i 13. From i 18 on the size would drop below 0 and At would flip
            // the leaflet.
            foreach (var (angle, length) in new[] { (-160f, 1.2f), (-128, 1.6f), (-98, 1.8f), (-70, 1.9f), (-42, 1.7f), (-18, 1.4f) })
                using (s.At(90, 590, length * 1.5f, angle))
                    for (var i = 0; i < 14; i++)
                        for (var side = -1; side < 2; side += 2)
                            using (s.At(10 + i * 7, i * i * 0.1f * (angle > -90 ? 1 : -1), (0.32f - i * 0.018f) * 1, side * 62))
                                s.Fill(side > 0 ? s.Light.Frame : Lit(s, "#5FA068", 0.34f), "M0,0Q45,26 100,0Q45,-26 0,0Z");
        },
        ["dead-left"] = (s, _) =>
        {
            // The drawing is about 90 high, so size 4 makes it about 360; its line widths grow
            // with it.
            using (s.At(120, 600, 4))
                DeadTree(s, s.Light.Frame, Lit(s, "#8A6450", 0.3f));
        },
        ["reeds-left"] = (s, _) => Grass(s, s.Light.Frame, 44, 606, 150, 340, 40, 96),
        ["rocks"] = (s, b) =>
        {
            foreach (var (x, y, k) in new[] { (40f, 600f, 1.5f), (190, 616, 1.1f), (1050, 612, 1.2f) })
                using (s.At(x, y, k))
                {
                    s.Poly(s.Light.Frame, -100, 20, -84, -34, -50, -66, 4, -74, 40, -40, 74, -26, 100, 20);
                    // Repeats the right-hand corners of the dark rock, so only the side towards
                    // the light is brightened.
                    s.Poly(Lit(s, b.Kind == "red" ? "#B56A48" : "#8A96A0", 0.28f), 4, -74, 40, -40, 74, -26, 100, 20, 60, 14, 30, -20);
                }
        },
        ["lamp"] = (s, b) =>
        {
            float x = b[0, 250];
            s.Line(s.Light.Frame, 5, $"M{x},600v-134");
            // Dye.Lamp is made from an SKColor and therefore glows: neither the scene's light nor
            // its haze changes it. The glass fills the gap between the top of the post at 466 and
            // the roof at 442.
            s.Fill(Dye.Lamp, $"M{x - 10},466h20l-4,-24h-12Z");
            s.Fill(s.Light.Frame, $"M{x - 12},442l12,-12l12,12Z");
            s.Dot(Dye.Lamp, x, 454, 34, 0.18f);
        },
    };

    /// <summary>A colour in the shade in front: mostly the frame's own darkness.</summary>
    private static SKColor Lit(Scene s, string colour, float share) => Light.Mix(s.Light.Frame, s.Light.On(SKColor.Parse(colour)), share);

    /// <summary>Draws a plant at each place of the block (x, y and height), or else near the usual places.</summary>
    private static void Each(Scene s, Block block, Action<float, float> draw, float[] usual)
    {
        // With fewer than three numbers there is no complete place, so the usual ones are used,
        // and they alone are shifted and resized by chance. Places from the block are taken
        // exactly.
        var isUsual = block.Numbers.Length < 3;
        var places = isUsual ? usual : block.Numbers;
        // Takes three numbers at a time and ignores one or two left over: five numbers give one
        // plant. The callback draws at 0,0 and gets x without the shift, merely to choose by side,
        // as the palms do for their lean.
        for (var i = 0; i + 2 < places.Length; i += 3)
            using (s.At(places[i] + (isUsual ? s.Between(-24, 24) : 0), places[i + 1]))
                draw(places[i + 2] * (isUsual ? s.Between(0.84f, 1.16f) : 1), places[i]);
    }

    /// <summary>
    /// Lies along +x from its stalk at 0,0 to its tip at 100, so the caller sets place, length and
    /// direction through At: size 0.3 makes a leaf 30 long.
    /// </summary>
    public static void Leaf(Scene s, Dye colour)
    {
        s.Fill(colour, "M0,0Q45,26 100,0Q45,-26 0,0Z");
        // The midrib stops at 96 because the round cap adds to its length and would otherwise
        // stick out at the tip.
        s.Line(s.Light.Frame, 1.8f, "M0,0H96", 0.55f);
    }

    /// <summary>
    /// An edge of 0 means the left side; anything above 0 is treated as the right side, and the
    /// bank there is measured from Scene.Width. Reach is how far the foliage comes into the
    /// picture.
    /// </summary>
    private static void Leaves(Scene s, float edge, float reach, int count)
    {
        var way = edge > 0 ? -1 : 1;
        // The corners run from left to right as long as reach is over 200 on the left side or over
        // 60 on the right.
        using var bank = Land.Under(way > 0 ? [0, 430, 90, 446, 200, 506, reach, 574, reach + 160, 612] : [Scene.Width - reach - 80, 612,
            Scene.Width - reach, 596, Scene.Width - 60, 560, Scene.Width, 548]);
        // The solid bank comes first, so gaps between the scattered leaves show dark foliage
        // instead of the scene behind.
        s.Fill(s.Light.Frame, bank);
        Dye[] colours = [s.Light.Frame, Lit(s, "#3F8F66", 0.3f), Lit(s, "#4FA06E", 0.48f), Lit(s, "#6FB878", 0.66f)];

        for (var i = 0; i < count; i++)
        {
            // Distance inwards from the edge; it starts at -10 so that some leaves are cut off by
            // the border. The height follows the slope of the bank: on the right with reach 250, y
            // begins at 560 to 584 by the edge and at 590 to 614 at the far end.
            float from =
                s.Between(-10, reach), y = way > 0 ? 478 + from * 0.3f + s.Between(0, 56) : 590 + s.Between(0, 24) - (reach - from) * 0.12f;
            // Turns between -160 and -20 keep the tips pointing upwards.
            using (s.At(edge + way * from, y, s.Between(0.6f, 1.2f), s.Between(-160, -20)))
                Leaf(s, colours[i % 4]);
        }
    }

    /// <summary>
    /// The foot stands at x, y. Lean is a share of the height: 0.1 on a palm of 300 moves the crown
    /// 30 to the right.
    /// </summary>
    public static void Palm(Scene s, float x, float y, float h, float lean, Dye dark, Dye lit)
    {
        // The top of the trunk, from which the fronds spring, and the measure for the trunk's
        // width.
        float tx = x + lean * h, ty = y - h, w = h * 0.035f;
        s.Fill(dark, $"M{x - w},{y}Q{x + lean * h * 0.15f},{y - h * 0.55f} {tx},{ty}L{tx + w * 1.1f},{ty}" +
            $"Q{x + lean * h * 0.15f + w * 2.2f},{y - h * 0.5f} {x + w * 1.6f},{y}Z");
        using SKPath darkLeaves = new(), litLeaves = new();
        // Counts the fronds so that the second, fifth and eighth go into the light path and the
        // others into the dark one.
        var i = 0;

        foreach (var (degrees, length) in new[] { (-176f, 0.44f), (-205, 0.42f), (-4, 0.44f), (25, 0.42f), (-146, 0.42f), (-34, 0.42f),
            (-118, 0.34f), (-64, 0.34f), (-228, 0.32f), (48, 0.32f) })
        {
            // Chance changes direction and length a little, so two palms of the same height
            // differ.
            float a = (degrees + s.Between(-7, 7)) * MathF.PI / 180, l = length * h * s.Between(0.9f, 1.08f);
            // The tip sinks by 0.36 of the length and the control point is raised by 0.2, so a
            // frond first arches up and then droops. At -4 degrees and length 44, without chance,
            // the control point is (24, -11) and the tip (44, 13), which is below the crown.
            SKPoint end = new(MathF.Cos(a) * l, MathF.Sin(a) * l + l * 0.36f), bend = new(MathF.Cos(a) * l * 0.55f,
                MathF.Sin(a) * l * 0.6f - l * 0.2f);
            // The outline of one frond, relative to the top of the trunk: out along the upper edge
            // and back along the lower one.
            var points = new List<SKPoint>();

            // Tall palms in front get fringed fronds; the small ones, drawn at height 100, get a
            // plain outline of eight points.
            if (h > 150)
            {
                for (var t = 0; t < 9; t++)
                    points.Add(On(t / 8f));
                // Goes back from near the tip to near the trunk. Odd steps hang down far and even
                // ones hardly at all, which makes the ragged fringe.
                for (var t = 15; t > 1; t--)
                {
                    // The sine makes the fringe longest near the middle of the frond, almost 0.2
                    // of its length, and shorter towards both ends.
                    var hang = t % 2 == 1 ? l * 0.2f * MathF.Pow(MathF.Sin(MathF.PI * MathF.Min(1, t / 16f + 0.12f)), 0.6f) : l * 0.035f;
                    // Needed at t 15, where Min gives 1. MathF.PI is slightly above pi, so the
                    // sine is a tiny negative number, and raising that to 0.6 gives NaN, which
                    // would spoil the path.
                    if (float.IsNaN(hang))
                        hang = 0;
                    var q = On(t / 16f);
                    points.Add(new(q.X + MathF.Cos(a) * hang * 0.35f, q.Y + hang));
                }
            }
            else
            {
                SKPoint half = On(0.5f), late = On(0.75f), early = On(0.2f);
                points.AddRange([On(0), On(0.3f), half, On(0.8f), end, new(late.X, late.Y + l * 0.07f), new(half.X, half.Y + l * 0.12f),
                    new(early.X, early.Y + l * 0.06f)]);
            }

            (i++ % 3 == 1 ? litLeaves : darkLeaves).AddPoly([.. points.Select(p => new SKPoint(tx + p.X, ty + p.Y))]);

            // Quadratic curve from the top of the trunk through bend to end. It starts at 0,0, so
            // the term for the start drops out.
            SKPoint On(float t) => new(2 * t * (1 - t) * bend.X + t * t * end.X, 2 * t * (1 - t) * bend.Y + t * t * end.Y);
        }

        // Light fronds go first, so the dark ones cross in front of them.
        s.Fill(lit, litLeaves);
        s.Fill(dark, darkLeaves);
    }

    private static void Spruce(Scene s, float x, float y, float h, Dye dark, Dye lit)
    {
        var w = h * 0.36f;
        // The right outline from top to bottom, relative to the foot: four branch tips with a
        // notch after each, the last notch dropped. At height 100 the first tip is (5.85, -77)
        // with its notch at (2.5, -79), and the lowest tip is (18, -8).
        float[] side = [.. Enumerable.Range(1, 4).SelectMany(i => new[] { w / 2 * (i / 4f * 0.9f + 0.1f), -h + h * 0.92f * i / 4,
            w / 2 * i / 4 * 0.55f, -h + h * 0.92f * i / 4 - h * 0.02f }).SkipLast(2)];
        // x and y alternate, so even positions are moved by x and odd ones by y.
        var right = side.Select((v, i) => v + (i % 2 == 0 ? x : y)).ToArray();
        // Mirrored and taken from the bottom up, to continue the outline after the trunk. Chunk
        // keeps each x with its y while the order is reversed.
        var left = side.Chunk(2).Reverse().SelectMany(p => new[] { x - p[0], y + p[1] });
        s.Poly(dark, [
            x,
            y - h,
            .. right,
            x + w * 0.06f,
            y - h * 0.08f,
            x + w * 0.06f,
            y,
            x - w * 0.06f,
            y,
            x - w * 0.06f,
            y - h * 0.08f,
            .. left,
        ]);
        // The right half again, closed along the middle line, laid over the dark tree as its sunny
        // side.
        s.Poly(lit, [x, y - h, .. right, x, y - h * 0.08f]);
    }

    private static void Acacia(Scene s, float x, float y, float h, Dye dark, Dye lit)
    {
        using (s.At(x, y, h / 100))
        {
            s.Fill(dark, "M-3.5,0Q0,-30 -2,-42Q-10,-62 -34,-80L-30,-80Q-8,-66 1,-52Q2,-68 2,-86L6,-86Q6,-66 6,-54Q16,-68 36,-78L40,-78" +
                "Q16,-60 5,-40Q4,-20 7,0Z");
            // Here cy is a height above the ground and is negated when drawn. The dark layers come
            // before the light ones, which must lie on top.
            foreach (var (cx, cy, rx, ry, isLit) in new[]
            {
                (-36f, 82f, 34f, 6.5f, false), (38, 80, 36, 7, false), (0, 88, 50, 8.5f, false), (4, 94.5f, 34, 6, false), (10, 95.5f, 22,
                    3.5f, true), (42, 83, 22, 3, true), (-34, 85, 20, 2.6f, true),
            })
                s.Fill(isLit ? lit : dark, $"M{cx - rx},{-cy + ry * 0.5f}" +
                    $"C{cx - rx * 0.75f},{-cy - ry * 1.1f} {cx + rx * 0.75f},{-cy - ry * 1.1f} {cx + rx},{-cy + ry * 0.5f}" +
                    $"Q{cx},{-cy + ry * 0.95f} {cx - rx},{-cy + ry * 0.5f}Z");
        }
    }

    private static void Tree(Scene s, float x, float y, float h, Dye[] crown, Dye trunk, int dots = 6)
    {
        s.Fill(trunk, $"M{x - h * 0.04f},{y}L{x - h * 0.02f},{y - h * 0.4f}L{x - h * 0.2f},{y - h * 0.62f}L{x},{y - h * 0.48f}" +
            $"L{x + h * 0.18f},{y - h * 0.66f}L{x + h * 0.03f},{y - h * 0.38f}L{x + h * 0.05f},{y}Z");
        // Tufts are given on a scale of about -1 to 1 round a middle at 0.74 of the height, then
        // stretched by 0.42 across and 0.2 upwards. At height 100 with the foot at 0,0 the first
        // becomes (-4.2, -89) with radius 17.
        Crown(s, crown, dots, [.. new[] { (-0.1f, -0.75f, 0.17f), (0.5f, -0.5f, 0.17f), (-0.62f, -0.35f, 0.17f), (0.05f, -0.1f, 0.2f),
            (-0.85f, 0.3f, 0.14f), (0.85f, 0.15f, 0.15f), (-0.35f, 0.45f, 0.15f), (0.42f, 0.5f, 0.14f) }
            .Select(t => (x + h * 0.42f * t.Item1, y - h * (0.74f - t.Item2 * 0.2f), h * t.Item3))]);
    }

    /// <summary>
    /// Foliage in tufts, the lowest first: each has a dark foot, which shades the one below, and a light shoulder towards the sun.
    /// </summary>
    private static void Crown(Scene s, Dye[] colours, int dots, (float X, float Y, float Radius)[] tufts)
    {
        // y grows downwards, so the largest Y is the lowest tuft.
        foreach (var (x, y, r) in tufts.OrderByDescending(tuft => tuft.Y))
        {
            // Steps of 2.4 radians with a radius growing as the square root spread the dots evenly
            // over a disc, flattened to 0.72. Using x as the starting angle makes tufts differ
            // without spending a random number.
            var ring = Enumerable.Range(1, dots).Select(i => (X: MathF.Cos(i * 2.4f + x) * MathF.Sqrt(i / (float)dots),
                Y: MathF.Sin(i * 2.4f + x) * MathF.Sqrt(i / (float)dots) * 0.72f)).ToArray();
            // The three passes must stay apart: dark dots set lower, then the body, then the
            // light. In one loop, the dark foot of a later dot would cover the light of an earlier
            // one.
            foreach (var (a, b) in ring)
                s.Dot(colours[0], x + r * (a - 0.04f), y + r * (b + 0.2f), r * 0.475f);
            foreach (var (a, b) in ring)
                s.Dot(colours[1], x + r * a, y + r * b, r * 0.425f);
            // Picks the dots towards the upper right, since y is negative upwards.
            foreach (var (a, b) in ring.Where(p => p.X - p.Y > 0.25f))
                s.Dot(colours[2], x + r * (a + 0.2f), y + r * (b - 0.2f), r * 0.25f);
        }
    }

    /// <summary>A large tree at the left edge whose crown reaches into the picture.</summary>
    private static void Bough(Scene s, Dye[] colours)
    {
        s.Fill(
            s.Light.Frame,
            "M40,612Q76,470 62,380Q44,300 -10,240L0,222Q60,270 84,336Q120,270 200,236L206,244Q130,290 100,376Q110,470 112,612Z");
        s.Line(s.Light.Frame, 7, "M84,330Q110,230 150,170M60,300Q50,220 70,150");
        // Fixed tufts as x, y and radius. They are large, so they get 11 dots where a small tree
        // has 6.
        Crown(s, colours, 11, [(90, 118, 56), (176, 132, 54), (10, 150, 60), (118, 176, 60), (226, 190, 50), (36, 226, 58), (176, 236, 52),
            (262, 240, 34), (-6, 290, 44), (112, 284, 40), (206, 290, 34)]);
        // Loose petals or leaves, drifting through the air below the crown and as far as 560
        // across.
        for (var i = 0; i < 22; i++)
            s.Oval(colours[2], s.Between(60, 560), s.Between(300, 570), 4, 2.4f, 0.8f);
    }

    private static void Birch(Scene s, float x, float y, float h, Dye bark, Dye marks, Dye leaf, Dye lit)
    {
        // Half the width of the trunk at the ground; it narrows to half of that at 0.9 of the
        // height.
        var w = h * 0.03f;
        s.Poly(bark, x - w, y, x - w * 0.5f, y - h * 0.9f, x + w * 0.5f, y - h * 0.9f, x + w, y);
        s.Line(bark, w * 0.6f, $"M{x},{y - h * 0.5f}L{x + h * 0.13f},{y - h * 0.72f}M{x},{y - h * 0.6f}L{x - h * 0.12f},{y - h * 0.8f}");
        // Marks alternate between the left edge and the middle of the trunk, from 0.05 to 0.73 of
        // its height.
        for (var i = 0; i < 9; i++)
            s.Rect(marks, x - w * (i % 2 == 0 ? 0.8f : 0), y - h * (0.05f + i * 0.085f), w * 0.8f, h * 0.009f);
        // Leaves hang in long thin strands.
        var fine = h > 300 ? 0.6f : 1;
        // Finer leaves cover less area by the square of their size, so their number rises to
        // match: 70 on a small birch, 195 on one over 300 high.
        for (var i = 0; i < 70 / fine / fine; i++)
        {
            // b runs up the crown, and the root narrows it from about 0.2 of the height on either
            // side to under 0.03 at the top. The 1.02 keeps the root's argument above 0 when b
            // comes near 1.
            float a = s.Between(-1, 1), b = s.Between(0, 1);
            s.Oval(i % 3 == 0 ? lit : leaf, x + a * h * 0.2f * MathF.Sqrt(1.02f - b), y - h * (0.46f + b * 0.53f), h * 0.02f * fine,
                h * 0.034f * fine);
        }
    }

    private static void UmbrellaPine(Scene s, float x, float y, float h, Dye dark, Dye lit, Dye trunk)
    {
        using (s.At(x, y, h / 100))
        {
            s.Fill(trunk, "M-3,0Q1,-34 -2,-58L-22,-74L-20,-76L0,-64L3,-78H6L5,-64L24,-76L26,-74L6,-56Q5,-30 5,0Z");
            // The dark pads of the crown, the upper ones later so that they overlap the lower.
            foreach (var (cx, cy, rx) in new[] { (-20f, -77f, 22f), (24, -77, 22), (0, -84, 32), (4, -91, 22) })
                s.Soft(dark, cx - rx, cy + 3, cx - rx * 0.8f, cy - 6, cx, cy - 9, cx + rx * 0.8f, cy - 6, cx + rx, cy + 3, cx, cy + 5);
            foreach (var (cx, cy, rx) in new[] { (28f, -81f, 13f), (-14, -81, 11), (9, -94, 13) })
                s.Soft(lit, cx - rx, cy + 2, cx - rx * 0.6f, cy - 3, cx, cy - 4, cx + rx * 0.8f, cy - 2, cx + rx, cy + 2);
        }
    }

    private static void Baobab(Scene s, float x, float y, float h, Dye trunk, Dye shade, Dye leaf, Dye lit)
    {
        using (s.At(x, y, h / 100))
        {
            s.Fill(trunk, "M-13,0Q-9,-30 -10,-62Q-20,-74 -34,-80L-33,-82Q-16,-78 -7,-70Q-8,-80 -14,-92L-12,-93Q-4,-82 0,-71Q4,-82 10,-94" +
                "L12,-93Q8,-80 7,-70Q18,-78 35,-84L36,-82Q20,-74 10,-62Q9,-30 14,0Z");
            // Follows the left edge of the trunk exactly and returns inside it, so the shade stays
            // on the side away from the light.
            s.Fill(shade, "M-13,0Q-9,-30 -10,-62Q-20,-74 -34,-80L-33,-82Q-16,-78 -7,-70Q-4,-40 -5,0Z");
            foreach (var (cx, cy, rx) in new[] { (-35f, -83f, 12f), (-14, -95, 11), (11, -97, 12), (36, -86, 12), (-2, -88, 8), (24, -92,
                8), (-25, -90, 8) })
            {
                s.Soft(
                    leaf, cx - rx, cy + 2, cx - rx * 0.7f, cy - 4, cx, cy - 6, cx + rx * 0.8f, cy - 3.6f, cx + rx, cy + 2, cx, cy + 3.4f);
                // The highlight sits right of the middle of its pad and is drawn before the next
                // pad, which may cover part of it.
                s.Oval(lit, cx + rx * 0.24f, cy - 3, rx * 0.5f, 1.5f);
            }
        }
    }

    private static void Cactus(Scene s, float x, float y, float h, Dye dark, Dye lit)
    {
        var w = h * 0.12f;
        // Trunk and both arms are one thick stroke, so the bends and ends come out round. The caps
        // add half the width, and the plant stands 0.06 of h higher than h.
        s.Line(dark, w, $"M{x},{y}V{y - h}M{x},{y - h * 0.38f}H{x - h * 0.15f}" +
            $"Q{x - h * 0.22f},{y - h * 0.38f} {x - h * 0.22f},{y - h * 0.48f}V{y - h * 0.72f}M{x},{y - h * 0.3f}H{x + h * 0.14f}" +
            $"Q{x + h * 0.22f},{y - h * 0.3f} {x + h * 0.22f},{y - h * 0.4f}V{y - h * 0.84f}");
        // Runs a little to the right of the three upright parts, with the same heights, and has to
        // follow any change to the arms.
        s.Line(lit, w * 0.22f, $"M{x + w * 0.2f},{y}V{y - h}M{x - h * 0.2f},{y - h * 0.5f}V{y - h * 0.72f}" +
            $"M{x + h * 0.24f},{y - h * 0.42f}V{y - h * 0.84f}");
    }

    private static void Berries(Scene s, float size, Dye dark, Dye lit)
    {
        s.Soft("#3F7048", -34, 0, -38, -24, -22, -44, 6, -50, 30, -36, 36, -12, 28, 0);
        s.Soft("#669A56", -4, -26, 4, -48, 28, -36, 32, -16, 12, -20);
        for (var i = 0; i < 13; i++)
        {
            // Remainders scatter the berries without chance, so the bushes have the same pattern.
            // x stays within -28 to 29 and y within -43 to -8; berry 3 lies at (-17, -23).
            float x = -28 + i * 23 % 58, y = -8 - i * 17 % 36;
            s.Dot(dark, x, y, size);
            s.Dot(lit, x + size * 0.3f, y - size * 0.3f, size * 0.55f);
        }
    }

    private static void DeadTree(Scene s, Dye dark, Dye lit)
    {
        // Trunk, boughs and twigs are stroked thinner and thinner, each group starting on the one
        // before; the light line then follows the right side.
        s.Line(dark, 6, "M0,0Q-4,-24 2,-44");
        s.Line(dark, 3.4f, "M2,-42Q8,-62 28,-74M0,-36Q-14,-54 -32,-58M2,-44Q0,-66 -8,-84");
        s.Line(dark, 1.8f, "M14,-60Q14,-74 8,-86M28,-74l14,-4M-20,-56l-6,-14M-32,-58l-12,2M-6,-76l8,-14");
        s.Line(lit, 1.4f, "M2,-2Q0,-24 5,-42Q11,-60 28,-72");
    }

    private static void Agave(Scene s, float x, float y, float size, Dye dark, Dye lit)
    {
        // Leaves go from the flattest pairs inwards to the upright one, which is drawn last and
        // stands in front.
        foreach (var angle in new[] { -172f, -8, -156, -24, -138, -42, -118, -62, -90 })
            using (s.At(x, y, size / 100, angle))
            {
                s.Fill(angle > -90 ? lit : dark, "M0,-9Q50,-15 100,0Q50,15 0,9Z");
                s.Line(dark, 2, "M0,0H92", 0.6f);
            }
    }

    private static void Grass(Scene s, Dye colour, int count, float y, float from, float to, float least, float most)
    {
        // The blades are gathered in one path and stroked once, so they share a colour and a
        // width.
        using var blades = new SKPath();
        for (var i = 0; i < count; i++)
        {
            // Each blade takes three random numbers: place, height and the lean of its tip, which
            // runs from -5 to 14 and so mostly goes to the right.
            float x = s.Between(from, to), h = s.Between(least, most);
            blades.MoveTo(x, y);
            blades.QuadTo(x + 2, y - h * 0.6f, x + s.Between(-5, 14), y - h);
        }

        s.Line(colour, 2.2f, blades);
    }
}
