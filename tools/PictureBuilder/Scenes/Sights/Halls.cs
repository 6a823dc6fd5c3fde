/*
 * Maps a word to an action that paints one building on a Scene, as a stack of flat shapes.
 * Coordinates are local to the building: x runs out both ways from a middle at 0, the ground lies
 * near y 0, and up is negative. The painting order is the depth order, since a later shape covers
 * an earlier one, so walls come before their windows and far parts before near ones. The entries
 * share no state, and a scene is touched only when an action is invoked.
 */
namespace PictureBuilder.Scenes.Sights;

/// <summary>Famous palaces and halls, old and new.</summary>
internal static class Halls
{
    /// <summary>
    /// Entries are set through the indexer, so a repeated key would silently replace the earlier
    /// drawing instead of throwing.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["opera"] = s =>
        {
            s.Poly("#C9A58C", -200, 8, -186, -16, 190, -16, 208, 8);
            s.Rect("#8F7468", -200, 6, 408, 6);
            s.Rect("#E5C8A8", -186, -18, 376, 4);
            // The tuples hold place, height and facing, and the first tuple's f suffixes make the
            // whole array float. Only the height varies in the outline, which always runs from -34
            // to 66 across. The order matters where shells overlap: the one at 92 comes last and
            // covers part of the one at 150.
            foreach (var (x, h, lean) in new[] { (-150f, 66f, 1f), (-96, 104, 1), (-28, 136, 1), (150, 84, -1), (92, 66, -1) })
                using (s.At(x, -16, lean))
                {
                    s.Fill("#FBF6E8", $"M-34,0C-30,{-h * 0.6f} 10,{-h * 0.94f} 66,{-h}C54,{-h * 0.7f} 46,{-h * 0.3f} 48,0Z");
                    // The shaded strip runs back down the same curve that forms the shell's right
                    // edge, so a change to one path must be made in the other.
                    s.Fill("#C9C6CC", $"M66,{-h}C54,{-h * 0.7f} 46,{-h * 0.3f} 48,0H18C20,{-h * 0.5f} 36,{-h * 0.84f} 66,{-h}Z");
                    s.Line("#D9D0BE", 1.4f, $"M-24,0C-18,{-h * 0.5f} 16,{-h * 0.86f} 66,{-h}M-8,0C-4,{-h * 0.46f} 22,{-h * 0.8f} 66,{-h}");
                }

            s.Boxes(Dye.Lamp, -176, -12, 340, 5);
            // Thin bars cut the single lit strip into panes, which is why they follow it. They run
            // from -170 to 154 in steps of 12.
            for (var x = -170; x < 160; x += 12)
                s.Rect("#8F7468", x, -12, 2, 5);
        },
        ["lake-palace"] = s =>
        {
            s.Rect("#E9DCC8", -210, -6, 420, 12);
            s.Rect("#F8F0E0", -200, -46, 400, 42);
            s.Rect("#CFC0B8", -200, -46, 400, 6);
            // The last of the 24 windows starts at -192 + 23 * 16.4 = 185.2 and ends at 195.2,
            // just inside the wall's edge at 200. The remainder test lights windows 1, 5, 9 and so
            // on.
            for (var i = 0; i < 24; i++)
                s.Fill(i % 4 == 1 ? Dye.Lamp : "#8F7C84", $"M{-192 + i * 16.4f},-8V-24Q{-187 + i * 16.4f},-34 {-182 + i * 16.4f},-24V-8Z");
            // The upper floor reaches down to -44, two units below the lower floor's top at -46,
            // so no gap shows between them.
            s.Rect("#FBF4E6", -120, -82, 240, 38);
            s.Rect("#D5C8C0", -120, -82, 60, 38);
            for (var i = 0; i < 14; i++)
                s.Fill(
                    i % 3 == 1 ? Dye.Lamp : "#8F7C84", $"M{-112 + i * 16.6f},-52V-66Q{-107 + i * 16.6f},-76 {-102 + i * 16.6f},-66V-52Z");
            s.Rect("#FBF4E6", -46, -112, 92, 32);
            s.Boxes("#8F7C84", -36, -104, 10, 20, -18, -104, 10, 20, 0, -104, 10, 20, 18, -104, 10, 20);
            // Each y is the top of the floor that the pavilion stands on: -112, -82 or -46. If a
            // floor changes height, its pavilions must move with it.
            Pavilion(0, -112, 1.5f);
            Pavilion(-104, -82, 1);
            Pavilion(104, -82, 1);
            Pavilion(-190, -46, 0.9f);
            Pavilion(190, -46, 0.9f);
            Pavilion(-150, -46, 0.7f);
            Pavilion(150, -46, 0.7f);
            s.Rect("#F8F0E0", -190, 10, 380, 34, 0.22f);

            // The origin is the middle of the pavilion's foot, so scaling by k keeps it standing
            // on the roof. The tip is 48 units up, so k = 1.5 makes it 72 high.
            void Pavilion(float x, float y, float k)
            {
                using (s.At(x, y, k))
                {
                    s.Boxes("#F8F0E0", -14, -18, 3, 18, -5, -18, 3, 18, 3, -18, 3, 18, 11, -18, 3, 18);
                    s.Rect("#E2D2BE", -18, -21, 36, 4);
                    s.Fill("#FBF4E6", "M-14,-21C-18,-34 -4,-40 0,-48C4,-40 18,-34 14,-21Z");
                    s.Fill("#CFC0B8", "M-14,-21C-18,-34 -4,-40 0,-48Q-4,-34 -4,-21Z");
                }
            }
        },
        ["great-dome"] = s =>
        {
            s.Rect("#EBD9BC", -170, -74, 340, 74);
            s.Rect("#F6E8CC", -176, -82, 352, 9);
            s.Rect("#B99F8A", -170, -74, 70, 74);
            for (var i = 0; i < 11; i++)
            {
                s.Boxes("#F8ECD4", -160 + i * 31, -70, 7, 70);
                s.Boxes(i % 3 == 0 ? Dye.Lamp : "#8A7674", -148 + i * 31, -56, 12, 18, -148 + i * 31, -26, 12, 26);
            }

            // The drum spans -122 to -80, which ties three parts together: it sinks into the
            // cornice at -82, and the dome springs from its top at -122.
            s.Rect("#EBD9BC", -62, -122, 124, 42);
            for (var i = 0; i < 9; i++)
                s.Boxes("#A08A7E", -54 + i * 13, -116, 5, 32);
            s.Fill("#A9BAB8", "M-60,-122C-62,-180 -34,-214 0,-216C34,-214 62,-180 60,-122Z");
            s.Fill("#748C94", "M-60,-122C-62,-180 -34,-214 0,-216C-20,-190 -26,-160 -26,-122Z");
            s.Line("#C9D5CE", 2, "M-42,-122Q-40,-180 -4,-216M-14,-122Q-14,-180 -1,-216M14,-122Q14,-180 1,-216M42,-122Q40,-180 4,-216");
            s.Rect("#EBD9BC", -10, -240, 20, 26);
            s.Boxes("#8A7674", -6, -234, 4, 16, 2, -234, 4, 16);
            s.Fill("#A9BAB8", "M-12,-240Q0,-262 12,-240Z");

            // Two curved arms of columns
            foreach (var way in new[] { -1, 1 })
                using (s.At(way * 170, 0, way))
                {
                    s.Fill("#F2E2C6", "M0,-40Q90,-44 150,-30L164,-14V18Q90,2 0,0Z");
                    s.Fill("#FBF0DA", "M0,-46Q90,-50 154,-34L166,-18Q90,-38 0,-38Z");
                    // The squared term makes the row of columns sink along the arm's bend. Column
                    // 0 spans -34 to 0, while column 14 spans about -20.3 to 16.5.
                    for (var i = 0; i < 15; i++)
                        s.Rect("#A08A7E", 5 + i * 10.6f, -34 + i * i * 0.07f, 4.4f, 34 + i * 0.2f);
                }
        },
        ["river-parliament"] = s =>
        {
            s.Rect("#EAD9C4", -210, -62, 420, 62);
            s.Rect("#A8685C", -210, -76, 420, 15);
            for (var i = 0; i < 27; i++)
            {
                float x = -206 + i * 15.6f;
                // Both floors' windows are in one path, so a lit bay is lit on both floors.
                s.Fill(
                    i % 3 == 0 ? Dye.Lamp : "#857488", $"M{x},-6V-22Q{x + 4},-30 {x + 8},-22V-6ZM{x},-36V-48Q{x + 4},-56 {x + 8},-48V-36Z");
                if (i % 2 == 0)
                    s.Poly("#F4E6D2", x - 4, -76, x - 2, -96, x, -76);
            }

            s.Rect("#EAD9C4", -46, -104, 92, 44);
            s.Boxes(Dye.Lamp, -36, -94, 8, 26, -18, -94, 8, 26, 0, -94, 8, 26, 18, -94, 8, 26);
            s.Fill("#B5685A", "M-44,-104C-42,-146 -20,-164 0,-168C20,-164 42,-146 44,-104Z");
            s.Fill("#7F4450", "M-44,-104C-42,-146 -20,-164 0,-168C-14,-146 -18,-126 -18,-104Z");
            s.Poly("#F4E6D2", -5, -166, 0, -204, 5, -166);
            // These turrets come after the roof and dome so that they stand in front of them. The
            // f on the first number makes x a float.
            foreach (var x in new[] { -74f, 74, -200, 200 })
            {
                s.Rect("#F0E0CA", x - 9, -112, 18, 52);
                s.Poly("#A8685C", x - 11, -112, x, -146, x + 11, -112);
            }
        },
        ["tiled-gate"] = s =>
        {
            s.Rect("#D9B07C", -190, -86, 380, 86);
            s.Rect("#A07A5C", -190, -86, 60, 86);
            // Bays 3 to 6 would lie between x -65 and 70, behind the great gate that spans -74 to
            // 74, so they are left out.
            for (var i = 0; i < 10; i++)
                if (i is < 3 or > 6)
                {
                    float x = -176 + i * 37;
                    s.Fill("#3F8FA5", $"M{x},-8V-46Q{x + 12},-66 {x + 24},-46V-8Z");
                    s.Fill("#2F4A62", $"M{x + 5},-8V-42Q{x + 12},-54 {x + 19},-42V-8Z");
                }

            foreach (var x in new[] { -128f, 128 })
            {
                s.Rect("#4FA8B4", x - 22, -112, 44, 28);
                s.Fill("#4FB5BC", $"M{x - 26},-112C{x - 32},-140 {x - 12},-160 {x},-174C{x + 12},-160 {x + 32},-140 {x + 26},-112Z");
                s.Fill("#2F7F92", $"M{x - 26},-112C{x - 32},-140 {x - 12},-160 {x},-174C{x - 8},-150 {x - 10},-130 {x - 9},-112Z");
                s.Line("#8FD5D2", 1.6f, $"M{x + 4},-112Q{x + 6},-146 {x},-172M{x + 16},-112Q{x + 16},-146 {x},-172");
            }

            s.Rect("#E2BC86", -74, -164, 148, 164);
            s.Rect("#3F8FA5", -68, -158, 136, 10);
            s.Boxes("#3F8FA5", -68, -148, 10, 148, 58, -148, 10, 148);
            // Three nested arches give the gate its depth: tiled frame, dark recess, then a small
            // inner arch in the wall's own colour. Each must follow the larger one or be hidden.
            s.Fill("#5FB0B8", "M-50,0V-96Q-40,-128 0,-144Q40,-128 50,-96V0Z");
            s.Fill("#2F4A62", "M-40,0V-90Q-30,-116 0,-130Q30,-116 40,-90V0Z");
            s.Fill("#D9B07C", "M-16,0V-34Q0,-54 16,-34V0Z");
            for (var i = 0; i < 18; i++)
                s.Dot("#F2D58A", -60 + i * 7, -153, 1.8f);
            foreach (var x in new[] { -196f, 196 })
            {
                s.Poly("#D9B07C", x - 11, 0, x - 7, -150, x + 7, -150, x + 11, 0);
                s.Boxes("#3F8FA5", x - 9, -110, 18, 6, x - 9, -70, 18, 6, x - 10, -30, 20, 6, x - 10, -154, 20, 6);
            }
        },
        ["long-bridge-palace"] = s =>
        {
            // A bridge of two floors of arches, where people sit by the river in the evening
            s.Rect("#DDB27E", -300, -74, 600, 74);
            s.Rect("#F0CFA0", -300, -78, 600, 5);
            for (var i = 0; i < 20; i++)
            {
                float x = -294 + i * 30;
                // Upper and lower arches share the centre x + 11, though they are 22 and 18 wide.
                // Only the upper floor is lit, in every third bay, and the middle pavilion painted
                // afterwards hides the arches behind it.
                s.Fill(i % 3 == 0 ? Dye.Lamp : "#9A6E54", $"M{x},-44V-58Q{x + 11},-74 {x + 22},-58V-44Z");
                s.Fill("#5F4A4E", $"M{x + 2},2V-18Q{x + 11},-36 {x + 20},-18V2Z");
            }

            s.Rect("#E5BE8C", -46, -96, 92, 52);
            s.Boxes("#9A6E54", -34, -86, 16, 30, -8, -86, 16, 30, 18, -86, 16, 30);
        },
    };
}
