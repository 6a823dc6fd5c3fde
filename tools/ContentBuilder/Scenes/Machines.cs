/*
 * Holds small drawings by name, each a function that paints one thing onto the scene it is given.
 * A drawing works in its own coordinates: the ground or water line lies near y = 0, up is
 * negative, and sizes are plain numbers in the code. Later strokes cover earlier ones, so the
 * order inside a drawing runs from back to front. Turned or scaled parts are drawn inside a using
 * block around s.At, which ends the change again. Colours and poses that vary come from the
 * scene's Pick and Between, and both windmills share Sails.
 */
using SkiaSharp;

namespace ContentBuilder.Scenes;

/// <summary>What people work, travel and play with: mills, trains, cranes, towers with a light.</summary>
internal static class Machines
{
    /// <summary>
    /// The functions keep nothing between calls, so one entry can be drawn many times. Entries are
    /// set through the indexer, which means that a repeated name silently replaces the earlier
    /// drawing instead of throwing.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["lighthouse"] = s =>
        {
            s.Poly("#F8F3E6", -15, 0, -9, -112, 9, -112, 15, 0);
            // The red bands have to follow the taper of the tower, whose half width shrinks from
            // 15 to 9 over a height of 112. At 26 up that is 15 - 6 * 26 / 112 = 13.6, the first
            // corner here.
            s.Poly("#D9483A", -13.6f, -26, -12.2f, -52, 12.2f, -52, 13.6f, -26);
            s.Poly("#D9483A", -10.8f, -78, -9.6f, -100, 9.6f, -100, 10.8f, -78);
            s.Poly("#2A2430", -15, 0, -9, -112, -3, -112, -5, 0);
            s.Rect("#3A4050", -13, -116, 26, 5);
            s.Rect(Dye.Lamp, -7, -132, 14, 16);
            s.Fill("#C4403A", "M-10,-132Q0,-150 10,-132Z");
            s.Dot(Dye.Lamp, 0, -124, 30, 0.22f);
            Houses.House(s, 40, 20, "#F4EFE2", "#B5483C", 14, null, 22);
        },
        ["wind-turbine"] = s =>
        {
            s.Poly("#F4F4EE", -3.4f, 0, -1.6f, -130, 1.6f, -130, 3.4f, 0);
            // Drawn once, before the loop, so that the three blades stay 120 degrees apart. A
            // range of 120 is enough, because a further turn would show the same picture again.
            var turn = s.Between(0, 120);
            for (var i = 0; i < 3; i++)
                using (s.At(0, -130, 1, turn + i * 120))
                    s.Fill("#FBFBF6", "M0,-2L14,-6L64,-1L14,3Z");
            s.Dot("#D5D8D8", 0, -130, 4);
        },
        ["windmill"] = s =>
        {
            s.Oval("#1C2622", 0, 1, 50, 5, 0.25f);
            s.Poly("#A5533C", -34, 0, -25, -54, 25, -54, 34, 0);
            s.Poly("#77392E", -34, 0, -25, -54, -6, -54, -9, 0);
            s.Boxes("#F4EFE2", -6, -24, 13, 24, 10, -44, 9, 11, -16, -44, 9, 11);
            s.Boxes("#3F5A4A", -4, -22, 9, 22);
            s.Poly("#4A5A5A", -26, -58, -17, -118, 17, -118, 26, -58);
            s.Poly("#34434A", -26, -58, -17, -118, -4, -118, -7, -58);
            s.Rect("#F4EFE2", -40, -62, 80, 6);
            s.Line("#F4EFE2", 2, "M-38,-72H38M-38,-72V-58M-20,-72V-58M20,-72V-58M38,-72V-58");
            s.Soft("#8A4A38", -20, -116, -20, -116, -16, -134, 0, -142, 16, -134, 20, -116, 20, -116);
            // Comes last so that the sails pass in front of the cap and tower. The arm turned to
            // 20 + 90 = 110 degrees hangs lowest, about 79 below the hub, and so ends some 47
            // above the ground.
            Sails(s, 0, -126, 84, 20, "#F4EBD8");
        },
        ["white-mill"] = s =>
        {
            s.Oval("#1C2622", 0, 1, 40, 4, 0.25f);
            s.Poly("#FBF5E8", -27, 0, -23, -66, 23, -66, 27, 0);
            s.Poly("#CDC6C4", -27, 0, -23, -66, -7, -66, -8, 0);
            s.Boxes("#5F4A48", 4, -20, 11, 20, 0, -52, 6, 7, 12, -52, 6, 7);
            s.Poly("#4A4450", -29, -64, 0, -98, 29, -64);
            s.Poly("#34303C", -29, -64, 0, -98, -8, -64);
            Sails(s, 4, -74, 62, 24, "#F6EBD4");
        },
        ["oil-pump"] = s =>
        {
            s.Rect("#4A4650", -50, -5, 100, 5);
            // One outline goes up the outer edges and back along the inner ones, which leaves the
            // space between the legs open.
            s.Poly("#5A5560", -14, -5, -4, -54, 4, -54, 14, -5, 8, -5, 0, -44, -8, -5);
            // Moves the origin to the top of the trestle, so the beam tips about that point by up
            // to 14 degrees either way. Parts that should rock with it belong inside this block.
            using (s.At(0, -56, 1, s.Between(-14, 14)))
            {
                s.Rect("#D9683F", -46, -4, 92, 8);
                s.Soft("#B5502F", 38, -18, 52, -14, 56, 4, 50, 22, 42, 16);
                s.Rect("#3A3640", -50, -8, 12, 16);
            }

            // Outside the block above, so the rod, the crank and its wheel stay where they are
            // however far the beam has tipped.
            s.Line("#3A3640", 2, "M50,-44V-4M-44,-50L-34,-18");
            s.Dot("#3A3640", -34, -16, 13);
            s.Dot("#6A6670", -34, -16, 5);
        },
        ["oil-rig"] = s =>
        {
            s.Line("#5A4A4A", 7, "M-44,0V-56M44,0V-56M-16,0V-56M16,0V-56");
            s.Line("#7A6460", 2.4f, "M-44,-6L-16,-50M-16,-6L-44,-50M16,-6L44,-50M44,-6L16,-50");
            s.Rect("#E2A03F", -58, -72, 116, 18);
            s.Rect("#B5702F", -58, -60, 116, 6);
            s.Boxes("#D9D4CA", -50, -96, 34, 24, 18, -90, 32, 18);
            s.Boxes(Dye.Lamp, -46, -90, 7, 6, -34, -90, 7, 6, 24, -84, 7, 6, 36, -84, 7, 6);
            s.Poly("#D9583F", -12, -72, -3, -142, 3, -142, 12, -72, 8, -72, 0, -126, -8, -72);
            s.Line("#D9583F", 2, "M-10,-84L8,-96M10,-84L-7,-96M-7,-100L6,-112M7,-100L-5,-112");
            s.Line("#5A4A4A", 3, "M50,-90L86,-118");
            s.Fill("#F6B04A", "M86,-116C76,-128 90,-136 86,-150C100,-140 102,-122 86,-116Z");
            s.Dot(Dye.Lamp, 88, -130, 24, 0.2f);
        },
        ["harbour-crane"] = s =>
        {
            s.Line("#3F7FA0", 6, "M-26,0V-84M26,0V-84M-26,-40H26M-26,-84H26");
            s.Line("#3F7FA0", 3, "M-26,-40L26,-84M0,-84L-6,-116M0,-84L6,-116");
            s.Line("#E2804A", 6, "M-54,-86H104");
            s.Line("#2F5A74", 1.8f, "M0,-116L100,-88M0,-116L-52,-88M70,-86V-54");
            // The load starts at -54, where the hoisting rope at x = 70 ends. Moving one means
            // moving the other.
            s.Rect("#E2584A", 60, -54, 22, 11);
            s.Rect("#F4EFE2", 14, -82, 14, 10);
        },
        ["containers"] = s =>
        {
            // The stacks get their height from i and not from chance: 1 + (i * 5 + 2) % 3 gives 3,
            // 2, 1, 3, 2, 1, 3. A step of 26 against a width of 25, and of 12 against a height of
            // 11, leaves a thin gap between the boxes.
            for (var i = 0; i < 7; i++)
                for (var row = 0; row < 1 + (i * 5 + 2) % 3; row++)
                    s.Rect(s.Pick("#D9603F", "#E2A94A", "#3F8F94", "#5C7FA8", "#E9E0CE", "#8A4A4A"), i * 26, -12 - row * 12, 25, 11);
        },
        ["factory"] = s =>
        {
            s.Rect("#B5705A", 0, -40, 130, 40);
            // Four roof teeth of 32 cover 128 of the 130 wide wall. Each has its upright side on
            // the left and slopes down to the right.
            for (var i = 0; i < 4; i++)
                s.Poly("#8F5244", i * 32, -40, i * 32, -58, i * 32 + 32, -40);
            for (var i = 0; i < 8; i++)
                s.Rect(Dye.Lamp, 8 + i * 15, -26, 9, 10);
            // A chimney is 14 wide at its foot, so the one at 116 ends flush with the wall at 130.
            // They follow the roof in order to stand in front of its teeth.
            foreach (var x in new[] { 96f, 116 })
            {
                s.Poly("#C9A08A", x, -40, x + 3, -112, x + 11, -112, x + 14, -40);
                s.Boxes("#F4E6D4", x + 2, -106, 10, 6);
            }

            Houses.Smoke(s, 106, -116);
        },
        ["radio-dish"] = s =>
        {
            s.Poly("#C9CED2", -20, 0, -7, -44, 7, -44, 20, 0);
            // The bowl is drawn as if it looked straight up, and the turn of -34 degrees about the
            // top of the foot then leans dish, struts and receiver to the left together.
            using (s.At(0, -52, 1, -34))
            {
                s.Fill("#F8F8F2", "M-50,-10Q0,44 50,-10Z");
                s.Fill("#C5CCD2", "M-50,-10Q-26,28 6,16Q-20,8 -28,-10Z");
                s.Oval("#E4E8E8", 0, -10, 50, 8);
                s.Line("#8A949C", 2, "M-30,-8L0,-46L30,-8");
                s.Dot("#5A646E", 0, -46, 4);
            }
        },
        ["rocket"] = s =>
        {
            // The service tower is drawn before the rocket, and the platform at the end, so that
            // it covers the feet of both.
            s.Line("#7A6A64", 3, "M34,0V-170M52,0V-170M34,-20L52,-44L34,-68L52,-92L34,-116L52,-140M20,-60H34M20,-120H34");
            s.Fill("#F8F4EA", "M-11,0V-132Q-9,-160 0,-176Q9,-160 11,-132V0Z");
            s.Fill("#C9C9CE", "M-11,0V-132Q-9,-160 0,-176Q-5,-150 -4,-132V0Z");
            s.Fill("#E2804A", "M-11,0L-20,0L-18,-46L-11,-70ZM11,0L20,0L18,-46L11,-70Z");
            s.Boxes("#E2804A", -11, -112, 22, 6, -11, -80, 22, 3);
            s.Rect("#8A8078", -40, -4, 110, 8);
        },
        ["submarine"] = s =>
        {
            // Here y = 0 lies within the hull, which reaches down to 6. The shadow at 8 and the
            // pale streak from 7 to 9 therefore sit at its lower edge, on the water.
            s.Oval("#1C2622", 0, 8, 132, 6, 0.3f);
            s.Fill("#34414E", "M-126,-4Q-104,-24 -60,-27H72Q108,-24 128,-6L120,6H-116Z");
            s.Fill("#55687A", "M-104,-16Q-88,-25 -60,-27H72Q96,-25 112,-16Z");
            s.Fill("#34414E", "M-112,-12L-128,-42H-108L-92,-20Z");
            s.Fill("#55687A", "M-14,-26L-7,-62H32L40,-26Z");
            s.Fill("#34414E", "M-14,-26L-7,-62H6L4,-26Z");
            s.Rect("#2A3540", -30, -48, 82, 4);
            s.Line("#2A3540", 3, "M8,-62V-90M20,-62V-80");
            s.Rect("#F4EFE2", -118, 7, 238, 2, 0.4f);
        },
        ["launcher"] = s =>
        {
            s.Oval("#1C2622", 4, 1, 76, 5, 0.3f);
            // The two tubes lie flat along x in their own coordinates, and the turn of -32 degrees
            // raises their noses to the right. The second starts 13 higher. Strut and vehicle are
            // drawn afterwards and cover the rear ends.
            foreach (var row in new[] { 0f, 13 })
                using (s.At(-52, -22 - row, 1, -32))
                {
                    s.Rect("#8A986F", 0, -11, 104, 10, round: 3);
                    s.Rect("#6C7A58", 0, -5, 104, 4, round: 2);
                    s.Fill("#E2804A", "M104,-11Q118,-10 122,-6Q118,-2 104,-1Z");
                }

            s.Line("#4A563E", 5, "M-4,-20L16,-52");
            s.Rect("#66754F", -66, -22, 104, 12);
            s.Fill("#7C8B62", "M38,-10V-44H60L72,-26V-10Z");
            s.Fill("#5F7A8C", "M45,-27V-38H57L65,-27Z");
            foreach (var x in new[] { -54f, -34, -10, 12, 54 })
                s.Dot("#2A2630", x, -7, 8);
        },
        ["market"] = s =>
        {
            for (var i = 0; i < 3; i++)
            {
                // Stalls stand 48 apart, while an awning runs from x - 4 to x + 46 and is 50 wide.
                // Neighbouring awnings thus overlap by 2 and form an unbroken row.
                float x = i * 48;
                s.Line("#5A4234", 2.4f, $"M{x + 3},0V-34M{x + 39},0V-34");
                s.Rect("#8A5C40", x + 2, -16, 38, 12);
                // Six pieces at steps of 5.6 reach from x + 7 to x + 35, which keeps them within
                // the crate between x + 2 and x + 40.
                for (var fruit = 0; fruit < 6; fruit++)
                    s.Dot(s.Pick("#E2583A", "#F2B93E", "#8FB04E", "#F29A3C"), x + 7 + fruit * 5.6f, -18, 3.6f);
                var cloth = s.Pick("#D9483A", "#3F8F94", "#F2B93E");
                s.Fill(cloth, $"M{x - 4},-30L{x + 4},-46H{x + 38}L{x + 46},-30Z");
                s.Fill("#F8F0DE", $"M{x + 8},-30L{x + 12},-46H{x + 20}L{x + 20},-30ZM{x + 32},-30L{x + 29},-46H{x + 36}L{x + 44},-30Z");
            }
        },
        ["jetty"] = s =>
        {
            // Every four numbers are one post: left, top, width and height. The posts run from -4
            // to 12, below the zero line, so that they stand in the water and their tops are
            // hidden by the deck.
            s.Boxes("#4A3A34", 6, -4, 4, 16, 40, -4, 4, 16, 74, -4, 4, 16, 108, -4, 4, 16);
            s.Rect("#9A7A5C", 0, -8, 120, 5);
        },
        ["red-train"] = s =>
        {
            for (var i = 0; i < 4; i++)
            {
                s.Rect("#D9403A", i * 62, -26, 60, 22, 1, 4);
                s.Rect("#F4ECDC", i * 62 + 2, -9, 56, 2);
                for (var w = 0; w < 4; w++)
                    s.Rect(Dye.Lamp, i * 62 + 6 + w * 13, -21, 9, 8);
            }

            // The length follows from the carriages: the last begins at 3 * 62 = 186 and is 60
            // wide, which makes 246. It has to change with their number or width.
            s.Rect("#3A3640", 0, -4, 246, 3);
        },
        ["balloon"] = s =>
        {
            Dye cloth = s.Pick("#D9483A", "#F2B93E", "#3F8F94", "#E2804A", "#8A5A9A"), second = s.Pick("#F8EEDC", "#F6D27A");
            s.Fill(cloth, "M0,-112C34,-112 46,-84 42,-64C38,-44 16,-30 10,-18H-10C-16,-30 -38,-44 -42,-64C-46,-84 -34,-112 0,-112Z");
            s.Fill(
                second,
                "M-9,-111Q-26,-70 -6,-18H-10C-16,-30 -38,-44 -42,-64C-42,-84 -30,-106 -9,-111ZM9,-111Q26,-70 6,-18H0Q8,-70 0,-112Z");
            // The shade repeats the curves of the envelope's left edge. If the envelope changes
            // shape, these points must change as well, or the shade will stick out or fall short.
            s.Fill("#2A2430", "M-42,-64C-46,-84 -34,-112 0,-112Q-26,-90 -22,-60Q-20,-36 -10,-18C-16,-30 -38,-44 -42,-64Z", 0.18f);
            s.Line("#5A4234", 1, "M-9,-18L-5,-6M9,-18L5,-6");
            s.Rect("#8A5C3C", -6, -6, 12, 9, 1, 2);
        },
        ["football"] = s =>
        {
            s.Line("#FBFBF4", 4, "M0,0V-40H92V0");
            s.Line("#FBFBF4", 1, "M8,-36V0M20,-36V0M32,-36V0M44,-36V0M56,-36V0M68,-36V0M80,-36V0M4,-28H88M4,-18H88M4,-8H88", 0.6f);
            // A radius of 6 at a height of 6 lets the ball rest exactly on the ground line.
            s.Dot("#FBFBF4", 118, -6, 6);
            s.Dot("#3A3640", 117, -7, 2.2f);
        },
        ["pickup"] = s =>
        {
            s.Oval("#1C2622", 42, 1, 52, 4, 0.3f);
            s.Fill("#F2EADC", "M0,-8V-24H44L54,-40H74L84,-24L92,-20V-8Z");
            s.Fill("#5F7A8C", "M50,-26L57,-37H70L76,-26Z");
            s.Dot("#2A2630", 20, -7, 8);
            s.Dot("#2A2630", 74, -7, 8);
            s.Boxes("#D9A05C", 4, -34, 36, 10);
        },
        ["old-car"] = s =>
        {
            var paint = s.Pick("#E58FA0", "#4FB0B8", "#D9483A", "#F2C14E");
            s.Oval("#1C2622", 0, 1, 76, 5, 0.35f);
            s.Fill(paint, "M-72,-8V-22Q-70,-28 -40,-30L-24,-30Q-16,-46 -4,-47H20Q32,-46 40,-30H62Q74,-28 74,-16V-8Z");
            s.Fill("#FBF6EA", "M-26,-30Q-16,-47 -4,-49H20Q32,-48 42,-30L38,-30Q30,-44 20,-44H-2Q-14,-42 -20,-30Z");
            s.Fill("#5F7A8C", "M-18,-30Q-12,-42 -2,-43H6V-30ZM10,-30V-43H20Q29,-42 35,-30Z");
            s.Rect("#FBF6EA", -70, -19, 142, 2.4f);
            s.Fill("#2A2430", "M-72,-12H74V-8H-72Z", 0.25f);
            s.Dot("#FFF4D2", 71, -21, 3.4f);
            // The wheels come after the body, whose lower edge at -8 runs through their centres,
            // so they show whole in front of it.
            foreach (var x in new[] { -44f, 46 })
            {
                s.Dot("#2A2630", x, -8, 10);
                s.Dot("#F4EEE2", x, -8, 5);
            }
        },
        ["painted-truck"] = s =>
        {
            s.Oval("#1C2622", 0, 1, 96, 6, 0.35f);
            s.Rect("#3A3640", -90, -18, 176, 8);
            s.Rect("#D9483A", -90, -74, 118, 58);
            s.Fill("#F2B93E", "M-96,-74L-90,-100H34L62,-118L74,-114L60,-84L28,-74Z");
            for (var i = 0; i < 5; i++)
            {
                // The five panels begin at x - 8 and are 18 wide, so with x from -78 to 10 they
                // fill -86 to 20, inside the box that ends at 28.
                float x = -78 + i * 22;
                // The array is indexed by i and needs an entry for every turn of the loop; a sixth
                // panel without a sixth colour would throw.
                s.Rect(new[] { "#3F8F94", "#F2B93E", "#4FA85C", "#F8F0DE", "#3F6FB0" }[i], x - 8, -68, 18, 44, 1, 3);
                // The alternation depends on the order of the panel colours. The cream panel is
                // number 3 and odd, so its flower is red; the yellow panel is number 1 and gets a
                // red lozenge below for the same reason. Reordering the colours could make an
                // ornament vanish into its panel.
                s.Dot(i % 2 == 0 ? "#F8F0DE" : "#D9483A", x + 1, -54, 5.6f);
                s.Dot("#E2804A", x + 1, -54, 2.6f);
                s.Poly(i % 2 == 0 ? "#F2C85A" : "#D9483A", x - 6, -34, x + 1, -44, x + 8, -34, x + 1, -27);
                s.Dot("#D9483A", x, -87, 5);
            }

            s.Fill("#3F8F94", "M28,-16V-72H66Q78,-70 80,-46L88,-40V-16Z");
            s.Fill("#5F7A8C", "M40,-66H64Q72,-64 74,-46H40Z");
            s.Boxes("#F2B93E", 28, -38, 60, 4, 30, -28, 10, 8, 46, -28, 10, 8, 62, -28, 10, 8);
            s.Dot("#FFF4D2", 86, -30, 4);
            foreach (var x in new[] { -66f, -40, 58 })
            {
                s.Dot("#2A2630", x, -10, 12);
                s.Dot("#E2A94A", x, -10, 5);
            }
        },
        ["ore-train"] = s =>
        {
            s.Rect("#6A5A54", -420, -2, 700, 3);
            for (var i = 0; i < 13; i++)
            {
                // Counts backwards from the engine, whose rear is at 222: the first wagon stands
                // one step of 46 behind it at 176, the thirteenth at 176 - 12 * 46 = -376. The
                // rail begins at -420, so a further wagon would need a longer one.
                float x = 176 - i * 46;
                s.Poly("#8A5A48", x, -6, x - 2, -26, x + 42, -26, x + 40, -6);
                s.Fill("#5A4450", $"M{x},-26Q{x + 20},-40 {x + 40},-26Z");
                s.Dot("#3A3238", x + 9, -4, 4);
                s.Dot("#3A3238", x + 31, -4, 4);
            }

            s.Fill("#E2A03F", "M222,-6V-42H262L280,-30V-6Z");
            s.Fill("#5F7A8C", "M256,-38L270,-29H256Z");
            s.Rect("#3F5A74", 222, -18, 58, 5);
            s.Dot("#FFF4D2", 278, -24, 3);
        },
        ["water-wheel"] = s =>
        {
            s.Fill("#C9A27A", "M-120,0V-70H-40V-40Q-20,-64 0,-64H16V0Z");
            s.Fill("#8F6F5C", "M-120,0V-70H-96V0Z");
            s.Boxes("#E5C296", -124, -76, 90, 7);
            s.Fill("#6A5048", "M-84,0V-24Q-70,-42 -56,-24V0Z");
            // Puts the origin on the axle, so that rims, spokes and paddles can be drawn around
            // zero. At 76 up, a rim of radius 84 dips 8 below the zero line.
            using (s.At(44, -76))
            {
                foreach (var radius in new[] { 84f, 66 })
                    using (var rim = new SKPath())
                    {
                        rim.AddCircle(0, 0, radius);
                        s.Line("#6A4434", 5, rim);
                    }

                // Sixteen steps of 22.5 degrees close the full circle. The paddle is drawn in the
                // same turned coordinates as its spoke and reaches from 76 to 91, across the outer
                // rim at 84.
                for (var i = 0; i < 16; i++)
                    using (s.At(0, 0, 1, i * 22.5f))
                    {
                        s.Line("#7F5640", 3, "M0,0H84");
                        s.Rect("#8F6248", 76, -7, 15, 9);
                    }

                // Drawn last to hide the point where the spokes meet.
                s.Dot("#5A3A2E", 0, 0, 9);
            }
        },
        ["stork-nest"] = s =>
        {
            s.Line("#6A5244", 5, "M0,0V-104");
            s.Soft("#8F7450", -30, -104, -24, -94, 0, -90, 24, -94, 30, -104, 0, -107);
            s.Line("#6A5038", 1.8f, "M-30,-102L22,-94M-24,-95L30,-103M-33,-100L-20,-106M33,-100L20,-106");
            // The stork is looked up by its name when the nest is drawn, not when this table is
            // built, so a renamed entry there would first show up at that moment.
            using (s.At(-4, -104, 0.8f))
                Creatures.Things["stork"](s);
        },
        ["people"] = s =>
        {
            for (var i = 0; i < 4; i++)
            {
                // Places are 17 apart and shift by at most 4 either way, so two neighbours keep at
                // least 9 between them and the row looks uneven without merging.
                float x = i * 17 - 26 + s.Between(-4, 4), tall = s.Between(0.88f, 1.06f);
                // The scale works from the feet at the origin, so people of different height still
                // stand on the ground; a figure of 38.6 becomes about 34 to 41 tall. Those with an
                // odd number stand 3 lower and so seem nearer.
                using (s.At(x, i % 2 * 3, tall))
                {
                    s.Oval("#1C2622", 2, 0, 9, 1.8f, 0.3f);
                    s.Line(s.Pick("#3A4660", "#5A4A50", "#6A7A6A"), 3.4f, "M-2,-13L-3,-1M2,-13L3.4,-1");
                    s.Fill(
                        s.Pick("#D9583F", "#F2C14E", "#3F8F94", "#F4E6D0", "#8A6AA0", "#5F9A5A"), "M-5.4,-11Q-6,-28 0,-29Q6,-28 5.4,-11Z");
                    s.Dot(s.Pick("#DDAA80", "#A66E48", "#8F5F40", "#C98F66"), 0, -33.6f, 4);
                    s.Fill(s.Pick("#2A1D15", "#5A3A26", "#17130F"), "M-4.2,-33Q-5,-38.6 0,-38.6Q5,-38.6 4.2,-33Q2,-36 -4.2,-33Z");
                }
            }
        },
        ["soap-tower"] = s =>
        {
            // Bars of olive soap, stacked so that the air can dry them
            s.Oval("#1C2622", 2, 1, 36, 4, 0.3f);
            for (var row = 0; row < 13; row++)
            {
                // The half width shrinks by 1.9 a row, from 30 at the bottom to 7.2 in the
                // thirteenth row, while each row lies 7 higher than the last.
                float w = 30 - row * 1.9f, y = -row * 7;
                // Odd rows start 4 further in, so that the gaps are staggered. The limit of w - 5
                // lets a bar of 7.4 stand out by less than 2.4 on the right: the bottom row has
                // seven bars, from -30 to 24, and the top row two. Bars in the left part take the
                // darkest colour as shade.
                for (var x = -w + row % 2 * 4; x < w - 5; x += 9)
                    s.Rect(x < -w * 0.3f ? "#B9AC84" : row % 3 == 0 ? "#F4ECCC" : "#E6DDB4", x, y - 6.4f, 7.4f, 6, 1, 1);
            }

            // The top row ends at -84 - 6.4 = -90.4, so this single bar, whose lower edge is at
            // -91, sits just above it.
            s.Rect("#F4ECCC", -4, -98, 8, 7, 1, 1);
        },
        ["drums"] = s =>
        {
            // The middle drum is last because it stands in front: it spans -21 to 21 and covers
            // the inner edges of the others, which reach to -17 and 18.
            foreach (var (x, h, w, colour) in new[] { (-34f, 46f, 17f, "#B5603C"), (34, 42, 16, "#4F8A5A"), (0, 56, 21, "#D9903F") })
            {
                s.Oval("#1C2622", x, 1, w * 1.2f, 3, 0.3f);
                s.Fill(colour, $"M{x - w * 0.7f},0L{x - w},{-h}H{x + w}L{x + w * 0.7f},0Z");
                s.Fill("#2A2430", $"M{x - w * 0.7f},0L{x - w},{-h}H{x - w * 0.4f}L{x - w * 0.28f},0Z", 0.25f);
                s.Line("#F4E6CC", 1.6f, $"M{x - w},{-h}L{x - w * 0.4f},{-h * 0.3f}L{x},{-h}L{x + w * 0.4f},{-h * 0.3f}L{x + w},{-h}");
                // The skin follows the lacing so that it covers the upper points of the zigzag,
                // which lie at the same height as its centre.
                s.Oval("#F4E6CC", x, -h, w, w * 0.3f);
            }
        },
        ["stone-money"] = s =>
        {
            s.Oval("#1C2622", 4, 1, 50, 5, 0.3f);
            // The same disc again, darker and 7 further left, shows past the face as the thickness
            // of the stone.
            s.Oval("#8F8A86", -5, -48, 47, 49);
            s.Oval("#CFC8BC", 2, -48, 46, 49);
            s.Oval("#A9A298", 2, -48, 33, 35);
            s.Oval("#C4BDB0", 3, -48, 31, 33);
            s.Oval("#5A6A5C", 3, -48, 9, 10);
        },
    };

    /// <summary>
    /// Draws four arms at right angles around the hub at x, y. Length is measured from the hub to
    /// the tip, and turn is the angle of the first arm in degrees: 20 gives arms at 20, 110, 200
    /// and 290. Call it after the tower, or the tower will cover the sails.
    /// </summary>
    public static void Sails(Scene s, float x, float y, float length, float turn, Dye cloth)
    {
        for (var i = 0; i < 4; i++)
            using (s.At(x, y, 1, turn + i * 90))
            {
                s.Line("#4A3A34", 3, $"M0,0H{length}");
                // The cloth lies on one side of the arm, which gives the wheel its direction. Its
                // measures are shares of the length, so it grows with the arm: for 84 it runs from
                // 16.8 to about 82.3 and is 13.4 wide. The laths below use the same shares.
                s.Rect(cloth, length * 0.2f, 1, length * 0.78f, length * 0.16f);
                s.Line("#8A7460", 1, $"M{length * 0.2f},{length * 0.085f}H{length}M{length * 0.4f},0v{length * 0.16f}M{length * 0.6f},0" +
                    $"v{length * 0.16f}M{length * 0.8f},0v{length * 0.16f}");
            }

        // Outside the turned blocks, hence at x, y and not at zero, and last so that it covers the
        // crossing of the arms.
        s.Dot("#4A3A34", x, y, 4);
    }
}
