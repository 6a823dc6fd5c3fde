/*
 * Paints tall buildings out of flat shapes, each found by a text key in one table of drawing
 * actions. An action gets the scene and paints at once, with y = 0 as the ground, negative y as
 * height and x = 0 as the middle line, so the caller has to move the origin to the wanted place
 * first. Nothing is kept between calls. Within an action the order of the calls is the depth: a
 * body comes first, then the shade on its left side, then windows, bands and lamps, and whatever
 * is painted later covers what lies beneath.
 */
namespace PictureBuilder.Scenes.Sights;

/// <summary>Towers by which a city is known from afar. They stand on the middle of their foot.</summary>
internal static class Towers
{
    /// <summary>
    /// The keys are matched exactly, upper and lower case included, and a key that is not here
    /// makes the indexer throw. Actions paint only through the scene they are given, so the table
    /// itself can be shared.
    /// </summary>
    public static readonly Dictionary<string, Action<Scene>> Things = new()
    {
        ["iron-tower"] = s =>
        {
            using (var legs = SkiaSharp.SKPath.ParseSvgPathData("M-66,0C-50,-30 -42,-48 -38,-62C-28,-88 -22,-108 -19,-122" +
                "C-9,-176 -5,-226 -3,-282L-1,-282L-1,-306L1,-306L1,-282L3,-282C5,-226 9,-176 19,-122C22,-108 28,-88 38,-62" +
                "C42,-48 50,-30 66,0L42,0C36,-66 -36,-66 -42,0ZM-23,-68L23,-68L13,-116L-13,-116ZM-9,-128L9,-128C5,-156 2,-186 0,-214" +
                "C-2,-186 -5,-156 -9,-128Z"))
            {
                // The path holds three outlines: the tower with the arch between its feet, and two
                // openings further up. Even-odd filling leaves the openings empty whichever way
                // round they are drawn, so the sky shows through them.
                legs.FillType = SkiaSharp.SKPathFillType.EvenOdd;
                s.Fill("#5B4660", legs);
            }

            s.Fill("#A87276", "M-66,0C-50,-30 -42,-48 -38,-62C-28,-88 -22,-108 -19,-122C-9,-176 -5,-226 -3,-282L-1,-282" +
                "C-2,-226 -7,-170 -13,-116L-23,-68C-28,-56 -36,-36 -42,0Z");
            s.Line("#F0B896", 1.1f, "M-56,-12L-38,-26M-40,-12L-50,-30M-34,-62L-14,-100M-18,-62L-24,-104M34,-62L14,-100M18,-62L24,-104" +
                "M56,-12L38,-26M40,-12L50,-30M-14,-140L8,-170M14,-140L-8,-170M-9,-176L6,-206M9,-176L-6,-206M-6,-214L4,-240M6,-214L-4,-240",
                0.55f);
            // Three platforms cover the places where the legs narrow. The f suffixes in the first
            // tuple make the whole array float, so the others can be written as whole numbers.
            foreach (var (x, y, w, h) in new[] { (-43f, -68f, 86f, 7f), (-24, -125, 48, 6), (-6, -286, 12, 5) })
            {
                s.Rect("#473850", x, y, w, h);
                s.Rect(Dye.Lamp, x, y, w, 2);
            }
        },
        ["clock-tower"] = s =>
        {
            // The long hall by the river
            s.Rect("#C9A27A", 20, -64, 330, 64);
            s.Rect("#8A6A66", 20, -64, 330, 8);
            // The bays are 22 apart, from x = 32 to x = 340. The last one disappears behind the
            // end tower, which starts at x = 334 and is painted after this loop. Bays 1, 4, 7, 10
            // and 13 have lit windows.
            for (var i = 0; i < 15; i++)
            {
                float x = 32 + i * 22;
                s.Boxes("#A8825F", x, -78, 4, 78);
                s.Poly("#C9A27A", x - 1, -78, x + 2, -90, x + 5, -78);
                s.Boxes(i % 3 == 1 ? Dye.Lamp : "#6F5A66", x + 8, -48, 8, 15, x + 8, -24, 8, 14);
            }

            s.Rect("#C9A27A", 334, -150, 52, 150);
            s.Rect("#97745F", 334, -150, 18, 150);
            foreach (var x in new[] { 332f, 378 })
                s.Poly("#B08A68", x, -150, x, -164, x + 5, -178, x + 10, -164, x + 10, -150);
            s.Boxes("#6F5A66", 358, -136, 7, 44, 370, -136, 7, 44, 358, -80, 7, 30, 370, -80, 7, 30);

            s.Rect("#DDB787", -24, -192, 48, 192);
            s.Rect("#9C7660", -24, -192, 16, 192);
            s.Line("#B08A68", 1.8f, "M-14,-186V-4M-4,-186V-4M6,-186V-4M16,-186V-4M-24,-150H24M-24,-104H24M-24,-58H24");
            s.Rect("#E5C293", -29, -250, 58, 60);
            s.Rect("#A47D64", -29, -250, 15, 60);
            s.Rect("#F0D4A4", -32, -254, 64, 6);
            s.Rect("#8F6C5A", -32, -194, 64, 5);
            // A dark disc of radius 23 under a pale one of 20 leaves a rim 3 wide. Dial, hands and
            // hour dots share the centre (2, -220), so they have to be moved together.
            s.Dot("#5A4A4E", 2, -220, 23);
            s.Dot("#FFF4D2", 2, -220, 20);
            s.Line("#3A3240", 2.6f, "M2,-220V-235M2,-220L12,-212");
            // Twelve steps of 30 degrees make the full ring. As y grows downwards, i = 0 gives the
            // dot at the bottom, (2, -203.4), not the one at twelve.
            for (var i = 0; i < 12; i++)
                s.Dot("#3A3240", 2 + 16.6f * MathF.Sin(i * MathF.PI / 6), -220 + 16.6f * MathF.Cos(i * MathF.PI / 6), 1.1f);
            s.Rect("#DDB787", -25, -274, 50, 20);
            s.Boxes(Dye.Lamp, -18, -271, 6, 15, -8, -271, 6, 15, 2, -271, 6, 15, 12, -271, 6, 15);
            s.Poly("#5F6A74", -29, -274, -14, -304, 14, -304, 29, -274);
            s.Poly("#414A58", -29, -274, -14, -304, -5, -304, -10, -274);
            s.Rect("#DDB787", -12, -316, 24, 12);
            s.Poly("#5F6A74", -14, -316, 0, -360, 14, -316);
            s.Poly("#414A58", -14, -316, 0, -360, -4, -316);
            s.Line("#E9C476", 2, "M0,-358V-372");
        },
        ["needle-tower"] = s =>
        {
            float[] tops = [-60, -92, -122, -150, -178, -206, -234, -258];
            // Every slab reaches down to the ground, so the wide low ones must come first and the
            // narrow high ones in front. The side that is 4 or 5 shorter changes with i, which
            // puts the setbacks left and right in turn: from i = 0 to 1 the left edge moves in
            // from 41 to 32.6, while the right one stays near 36.
            for (var i = 0; i < tops.Length; i++)
            {
                float w = 41 - i * 4.4f, left = i % 2 == 0 ? w : w - 4, right = i % 2 == 0 ? w - 5 : w;
                s.Rect("#C4D4DE", 0, tops[i], right, -tops[i]);
                s.Rect("#7F97AE", -left, tops[i], left + 2, -tops[i]);
                s.Rect("#F4F2E6", -left, tops[i], left + right, 1.8f);
            }

            s.Poly("#A9BECC", -6, -258, -1.6f, -296, 0, -332, 1.6f, -296, 6, -258);
            // The bands follow the taper: half their width is 40 - 0.13 * y, which is 38.7 at y =
            // 10 and 8.54 at y = 242.
            for (var y = 10; y < 250; y += 8)
                s.Rect("#5F7A94", -40 + y * 0.13f, -y, 80 - y * 0.26f, 1.2f, 0.35f);
            // The spread of the lamps shrinks with height, from 26 to either side at the bottom to
            // 5.72 at i = 39, so that they stay on the narrowing body.
            for (var i = 0; i < 40; i++)
                s.Rect(Dye.Lamp, s.Between(-26, 26) * (1 - i * 0.02f), -8 - i * 6, 3.4f, 2.4f);
        },
        ["twin-towers"] = s =>
        {
            foreach (var x in new[] { -46f, 46 })
            {
                foreach (var (w, top) in new[] { (25f, -170f), (21, -204), (17, -230), (12, -250), (7, -266) })
                {
                    s.Rect("#D6DDE0", x - w, top, w * 2, -top);
                    s.Rect("#8A9CAC", x - w, top, w * 0.8f, -top);
                }

                s.Poly("#D6DDE0", x - 4, -266, x, -312, x + 4, -266);
                // The bands are 50 wide up to y = 170, the first setback. Above it each end moves
                // in by 0.16 per unit, so at y = 242 the band is 26.96 wide.
                for (var y = 8; y < 246; y += 9)
                    s.Rect("#5F7488", x - 25 + MathF.Max(0, y - 170) * 0.16f, -y, 50 - MathF.Max(0, y - 170) * 0.32f, 3, 0.6f);
                for (var i = 0; i < 16; i++)
                    s.Rect(Dye.Lamp, x + s.Between(-20, 14), -14 - i * 10, 5, 3);
            }

            // The bridge has to follow the loop: it reaches from -22 to 22 and laps 1 over each
            // tower, whose inner edges are at -21 and 21.
            s.Rect("#EEF0EC", -22, -124, 44, 8);
            s.Line("#B9C4CA", 2.6f, "M-22,-92L0,-116L22,-92");
        },
        ["flame-towers"] = s =>
        {
            // The full-size tower in the middle comes last and so stands in front of its
            // neighbours. Size and turn reach At as one signed number, -0.9 for the second tower.
            foreach (var (x, k, turn) in new[] { (-62f, 0.86f, 1f), (66, 0.9f, -1), (0, 1, 1) })
                using (s.At(x, 0, k * turn))
                {
                    s.Fill("#9FC0CC", "M-28,0C-46,-70 -30,-130 8,-196C6,-160 34,-120 34,-70C34,-40 30,-16 28,0Z");
                    s.Fill("#5F86A0", "M-28,0C-46,-70 -30,-130 8,-196C-8,-130 -10,-70 -4,0Z");
                    // The square of i bends the ends of the bands inwards like the flame: from
                    // about -31 to 31 at i = 1, but only from 0.36 to 5.52 at i = 14.
                    for (var i = 1; i < 15; i++)
                        s.Line("#E9C48A", 1.4f, $"M{-31 + i * i * 0.16f},{-i * 11}H{31 - i * i * 0.13f}", 0.6f);
                }
        },
        ["ball-tower"] = s =>
        {
            s.Line("#F4F2EA", 5, "M-30,0C-10,-60 -8,-110 -26,-172M30,0C10,-60 8,-110 26,-172M-14,0C-4,-60 -3,-110 -10,-168M14,0" +
                "C4,-60 3,-110 10,-168");
            s.Line(
                "#C9CDD0", 2, "M-24,-14H24M-14,-50H14M-11,-90H11M-15,-130H15M-24,-14L14,-50M24,-14L-14,-50M-14,-50L11,-90M14,-50L-11,-90");
            s.Dot("#E9B246", 0, -192, 27);
            s.Soft("#C08A34", -27, -192, -19, -212, -8, -218, -12, -192, 0, -166, -18, -172);
            s.Dot("#FBE3A0", 9, -202, 6);
            s.Line("#F4F2EA", 4, "M-26,-172C-40,-196 -34,-216 -26,-226M26,-172C40,-196 34,-216 26,-226");
        },
        ["water-towers"] = s =>
        {
            Spire(-40, 200, 26, 96, 15);
            Spire(34, 160, 24, 90, 0);
            s.Poly("#EDEBE4", 84, 0, 89, -150, 93, -150, 98, 0);

            // The ball has its centre at height "at", and the tip of the shaft is 40 above "tall".
            // "second" is the radius of a smaller ball 60 higher up, and zero leaves that ball
            // out.
            void Spire(float x, float tall, float ball, float at, float second)
            {
                s.Poly("#F2F0E8", x - 11, 0, x - 2, -tall - 40, x + 2, -tall - 40, x + 11, 0);
                s.Dot("#4FA0B5", x, -at, ball);
                s.Soft("#2F7488", x - ball, -at, x - ball * 0.6f, -at - ball * 0.8f, x - 4, -at - ball * 0.9f, x - 6, -at, x - 2,
                    -at + ball * 0.95f, x - ball * 0.7f, -at + ball * 0.7f);
                // The farthest a dot can lie is 0.8 across and 0.6 up or down, exactly one radius
                // from the centre, so no dot has its centre outside the ball.
                for (var i = 0; i < 12; i++)
                    s.Dot("#BFE3E2", x + s.Between(-0.7f, 0.8f) * ball, -at + s.Between(-0.6f, 0.6f) * ball, 1.8f);
                if (second > 0)
                {
                    s.Dot("#4FA0B5", x, -at - 60, second);
                    s.Dot("#BFE3E2", x + 5, -at - 64, 2.4f);
                }
            }
        },
        ["bamboo-tower"] = s =>
        {
            s.Poly("#7FB0A8", -34, 0, -25, -62, 25, -62, 34, 0);
            s.Poly("#4F8084", -34, 0, -25, -62, -9, -62, -12, 0);
            // Eight cups of 24 each, wider at the top than at the foot, stand on one another from
            // -62 up to -254, where the crown begins. Another cup would mean moving the crown and
            // the spire too.
            for (var i = 0; i < 8; i++)
            {
                float y = -62 - i * 24;
                s.Poly("#8FC0B4", -20, y, -27, y - 24, 27, y - 24, 20, y);
                s.Poly("#5A8C8C", -20, y, -27, y - 24, -9, y - 24, -7, y);
                s.Rect("#E2EDE2", -28, y - 25, 56, 2.4f);
                s.Boxes(Dye.Lamp, 2, y - 14, 4, 3, 10, y - 9, 4, 3, -14, y - 16, 4, 3);
            }

            s.Rect("#8FC0B4", -13, -278, 26, 24);
            s.Poly("#C9DDD2", -5, -278, 0, -330, 5, -278);
        },
        ["hill-tower"] = s =>
        {
            s.Poly("#E9E6E0", -6, 0, -4, -92, 4, -92, 6, 0);
            s.Poly("#E9E6E0", -16, -98, -20, -118, 20, -118, 16, -98);
            s.Rect("#6A7A8C", -19, -112, 38, 6);
            s.Poly("#D5D8DA", -13, -118, -10, -130, 10, -130, 13, -118);
            // The pieces of the mast meet end to end: red to -160, white to -172, red to -184 and
            // white to -196. A change of one end needs the same change in the other line.
            s.Line("#D9583F", 3.4f, "M0,-130V-160M0,-172V-184");
            s.Line("#F4F2EA", 3.4f, "M0,-160V-172M0,-184V-196");
        },
    };
}
