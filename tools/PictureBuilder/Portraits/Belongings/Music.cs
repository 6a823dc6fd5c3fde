/*
 * Paints the musical instruments of a portrait, and floating notes for the wall. The table ties a
 * name to a Way and a paint action; Things.All merges it with the other tables, and whoever paints
 * calls the action with an easel and the picture's bright colour. The actions keep no state and
 * share only two fixed colours and the neck of the stringed instruments. Coordinates are set by
 * hand around the point that the Way names, with y growing downwards, and a later shape lies over
 * an earlier one, so the order of calls is part of the drawing.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>Instruments.</summary>
public static class Music
{
    private static readonly Ink Brass = "#D9A441";
    private static readonly Ink Wood = "#A8683A";

    /// <summary>
    /// A name must not appear in another table too, since Things.All builds one dictionary from
    /// them and throws on a duplicate key. Methods that take no bright colour are wrapped in a
    /// lambda that drops it.
    /// </summary>
    public static readonly Dictionary<string, Thing> All = new()
    {
        ["guitar"] = new(Way.Played, (easel, _) => Guitar(easel)),
        ["lute"] = new(Way.Played, (easel, bright) => Lute(easel, bright)),
        ["fiddle"] = new(Way.Played, (easel, _) => Fiddle(easel)),
        ["drum"] = new(Way.InArm, Drum),
        ["tambourine"] = new(Way.Held, Tambourine),
        ["rattle"] = new(Way.Held, Rattle),
        ["accordion"] = new(Way.InArm, Accordion),
        ["harp"] = new(Way.Held, (easel, _) => Harp(easel)),
        ["trumpet"] = new(Way.Held, (easel, _) => Trumpet(easel)),
        ["long-horn"] = new(Way.Held, (easel, _) => LongHorn(easel)),
        ["bell"] = new(Way.Held, (easel, _) => Bell(easel)),
        ["thumb-piano"] = new(Way.OnPalm, (easel, _) => ThumbPiano(easel)),
        ["metronome"] = new(Way.OnPalm, (easel, _) => Metronome(easel)),
        ["song"] = new(Way.Behind, (easel, bright) => Notes(easel, bright)),
    };

    /// <summary>
    /// Shared by guitar, lute and fiddle, which call it last so that neck and strings lie over the
    /// body. The strings run 60 beyond the end of the neck: on the guitar, bottom 140 takes them to
    /// 200, just short of the bridge at 208.
    /// </summary>
    private static void Neck(Easel e, float top, float bottom, Ink wood, int strings)
    {
        e.Flat(-9, top, 18, bottom - top, wood.Dark(0.35f), 3);
        e.Form($"M-16 {top + 4}L-20 {top - 44}Q0 {top - 56} 20 {top - 44}L16 {top + 4}Z", wood.Dark(0.12f));
        // Three pegs a side, whatever the number of strings.
        for (var i = 0; i < 3; i++)
        {
            e.Oval(-24, top - 38 + i * 16, 6, 4, "#E6DAC0");
            e.Oval(24, top - 38 + i * 16, 6, 4, "#C8B48E");
        }

        // Centres the strings 5 apart: four lie at -7.5, -2.5, 2.5 and 7.5, three at -5, 0 and 5.
        // The 2f matters, as whole-number division would push four strings to one side. Five would
        // reach 10 and leave the neck, which ends at 9.
        for (var i = 0; i < strings; i++)
            e.Line($"M{(i - (strings - 1) / 2f) * 5} {top}V{bottom + 60}", ((Ink)"#F3E7CC").Sheer(0.8f), 1.6f);
    }

    private static void Guitar(Easel e)
    {
        // The points run round the body, down the right side and up the left, each with its mirror
        // image. Move both of a pair to keep the body even.
        e.Form(
            Easel.Smooth([
                (0, 58),
                (46, 66),
                (58, 104),
                (42, 138),
                (62, 176),
                (74, 216),
                (40, 254),
                (-40, 254),
                (-74, 216),
                (-62, 176),
                (-42, 138),
                (-58, 104),
                (-46, 66),
            ]),
            "#C98A46",
            0.16f);
        e.Oval(0, 148, 25, 25, "#4A2A1C");
        e.Line(Easel.OvalPath(0, 148, 30, 30), "#F0DDB4", 3);
        e.Flat(-28, 208, 56, 11, "#4A2A1C", 4);
        Neck(e, -110, 140, Wood, 4);
    }

    private static void Lute(Easel e, Ink bright)
    {
        e.Form("M0 20C40 60 78 110 78 166C78 222 42 250 0 250C-42 250 -78 222 -78 166C-78 110 -40 60 0 20Z", "#8A4F2C", 0.14f);
        e.Form("M0 40C32 76 64 120 64 168C64 214 36 238 0 238C-36 238 -64 214 -64 168C-64 120 -32 76 0 40Z", "#DDB074", 0.14f);
        e.Oval(0, 150, 20, 20, "#4A2A1C");
        // The only part of the lute in the bright colour.
        e.Line(Easel.OvalPath(0, 150, 25, 25), bright, 4);
        e.Flat(-26, 204, 52, 9, "#4A2A1C", 4);
        Neck(e, -130, 130, Wood, 3);
    }

    private static void Fiddle(Easel e)
    {
        e.Form(
            Easel.Smooth([
                (0, 66),
                (40, 74),
                (48, 104),
                (30, 134),
                (34, 158),
                (56, 184),
                (44, 226),
                (0, 236),
                (-44, 226),
                (-56, 184),
                (-34, 158),
                (-30, 134),
                (-48, 104),
                (-40, 74),
            ]),
            "#A4502A",
            0.18f);
        e.Line("M-26 134q-8 14 0 28M26 134q8 14 0 28", "#3A1C14", 5);
        e.Flat(-16, 150, 32, 7, "#F0DDB4", 3);
        // The strings end at 210, on this piece, which reaches from 176 to 224.
        e.Flat(-9, 176, 18, 48, "#2A1A18", 5);
        Neck(e, -84, 150, "#7A3A22", 4);
    }

    private static void Drum(Easel e, Ink bright)
    {
        e.Form("M-88 -36Q-86 60 -62 130H62Q86 60 88 -36Z", bright, 0.16f);
        e.Line("M-86 -20L-52 92L-22 -16L8 94L36 -16L64 88L86 -22", "#F0E2C4", 5);
        e.Form("M-92 -44Q0 6 92 -44L90 -20Q0 30 -90 -20Z", bright.Dark(0.3f));
        e.Oval(0, -42, 92, 27, "#C7A878");
        e.Oval(-2, -44, 82, 21, "#F0E2C4");
        // The sticks end where the two balls are drawn next, so line and ball must move together.
        e.Line("M-40 -150L4 -54M76 -146L26 -54", Wood, 8);
        e.Ball(4, -54, 10, 9, "#F6EEDD");
        e.Ball(26, -54, 10, 9, "#F6EEDD");
    }

    private static void Tambourine(Easel e, Ink bright)
    {
        e.Ball(0, -92, 84, 84, bright, 0.12f);
        e.Ball(-1, -93, 67, 67, "#F0E2C4", 0.1f);
        for (var i = 0; i < 8; i++)
        {
            // The half step starts the ring at 22.5 degrees and leaves the top, bottom and sides
            // free. Radius 76 lies on the rim, between the skin at 67 and the edge at 84; the
            // first disc lands near (70, -63).
            var angle = MathF.Tau * (i + 0.5f) / 8;
            e.Ball(MathF.Cos(angle) * 76, -92 + MathF.Sin(angle) * 76, 10, 10, Brass);
        }
    }

    private static void Rattle(Easel e, Ink bright)
    {
        e.Flat(-8, -70, 16, 130, Wood, 6);
        e.Ball(0, -116, 50, 58, bright, 0.2f);
        e.Line("M-48 -122Q0 -98 48 -122M-44 -98Q0 -74 44 -98M-42 -146Q0 -124 42 -146", bright.Lit(0.55f), 5);
    }

    private static void Accordion(Easel e, Ink bright)
    {
        e.Form("M-58 -76L62 -60V120H-58Z", "#E6DAC0", 0.1f);
        // Each fold sits 2.6 lower than the last, which follows the slanting upper edge of the
        // bellows, and every second one is darker.
        for (var i = 0; i < 6; i++)
            e.Flat(-50 + i * 19, -74 + i * 2.6f, 8, 200, bright.Dark(i % 2 * 0.1f));
        e.Box(-110, -90, 62, 216, bright.Dark(0.2f), 10);
        e.Box(56, -78, 54, 204, bright.Dark(0.2f), 10);
        for (var i = 0; i < 7; i++)
            e.Flat(-102, -78 + i * 22, 30, 17, i % 3 == 1 ? "#2B2430" : "#F3ECDD", 3);
        // Two columns and four rows: the remainder picks the column, the whole-number division the
        // row. Button 5 lies in column 1 and row 2, at (92, -10).
        for (var i = 0; i < 8; i++)
            e.Oval(74 + i % 2 * 18, -58 + i / 2 * 24, 6, 6, "#F3ECDD");
    }

    private static void Harp(Easel e)
    {
        // The strings come first, so the frame covers them where they cross.
        for (var i = 0; i < 8; i++)
            e.Line($"M{-84 + i * 17} {-196 + i * 7}L{-78 + i * 14} {-20 + i * 8}", ((Ink)"#F3E7CC").Sheer(0.85f), 2.5f);
        e.Line("M-96 60Q-108 -90 -96 -206", Brass, 16);
        e.Line("M-96 -206Q-60 -236 -20 -190Q20 -150 56 -176", Brass.Dark(0.14f), 15);
        e.Line("M54 -172L-92 62", Wood, 22);
        e.Ball(58, -178, 14, 14, Brass);
    }

    private static void Trumpet(Easel e)
    {
        // Drawn upright and then turned by 20 degrees as a whole, so the numbers inside stay
        // straight.
        e.At(0, 0, 20, 1, () =>
        {
            e.Form("M-20 -110Q-26 -150 -58 -180Q0 -196 58 -180Q26 -150 20 -110Z", Brass, 0.3f);
            e.Oval(0, -182, 58, 11, Brass.Dark(0.45f));
            e.Flat(-9, -126, 18, 200, Brass);
            e.Line("M-9 -70H-44V24H-9", Brass.Dark(0.12f), 11);
            foreach (var y in new[] { -58, -34, -10 })
            {
                e.Flat(4, y, 42, 13, Brass.Lit(0.3f), 5);
                e.Oval(50, y + 6, 6, 9, "#F3ECDD");
            }
        });
    }

    private static void LongHorn(Easel e)
    {
        e.At(0, 0, 12, 1, () =>
        {
            e.Form("M-12 90L-15 -130Q-18 -220 -70 -262Q-20 -296 34 -258Q24 -200 15 -130L12 90Z", "#B98A54", 0.3f);
            e.Shape(Easel.Smooth([(-70, -262), (-28, -286), (34, -258), (-10, -250)]), "#5A3A28");
            foreach (var y in new[] { -180, -120, -60 })
                e.Line($"M-17 {y}Q0 {y + 8} 17 {y}", "#7A5232", 7);
        });
    }

    private static void Bell(Easel e)
    {
        e.Flat(-9, -56, 18, 100, Wood, 7);
        // Only moves the origin to the foot of the bell, with no turn or scaling. The clapper
        // comes first, so the rim, which reaches down to 1, hides its upper part and leaves the
        // rest hanging out below.
        e.At(0, -60, 0, 1, () =>
        {
            e.Ball(0, 8, 14, 14, Brass.Dark(0.3f));
            e.Form("M-26 -104Q0 -128 26 -104C34 -60 44 -30 66 -8H-66C-44 -30 -34 -60 -26 -104Z", Brass, 0.2f);
            e.Line("M-48 -28Q0 -20 48 -28", Brass.Dark(0.3f), 5);
            e.Box(-72, -14, 144, 15, Brass.Lit(0.2f), 7);
        });
    }

    private static void ThumbPiano(Easel e)
    {
        e.Form("M-66 -140Q0 -156 66 -140L56 4H-56Z", Wood, 0.12f);
        e.Oval(0, -36, 17, 17, "#4A2A1C");
        // The tongues share their upper edge and grow towards the middle: 45 long at both ends, 84
        // at the fourth. The bar drawn afterwards lies across them.
        for (var i = 0; i < 7; i++)
            e.Flat(-49 + i * 15, -126, 8, 84 - Math.Abs(i - 3) * 13, i % 2 == 0 ? "#D6DCE4" : "#A9B2BE", 4);
        e.Flat(-56, -116, 112, 9, "#5A3422", 4);
    }

    private static void Metronome(Easel e)
    {
        e.Form("M-28 -176H28L60 0H-60Z", "#8A4F2C", 0.16f);
        e.Form("M-18 -154H18L38 -30H-38Z", "#F0E2C4", 0.1f);
        e.Line("M0 -26L34 -166", "#4A4550", 5);
        e.Form("M14 -124L36 -118L30 -92L10 -98Z", Brass);
        e.Flat(-64, -22, 128, 22, "#6B3A22", 4);
    }

    /// <summary>A voice or a melody that fills the air.</summary>
    private static void Notes(Easel e, Ink bright)
    {
        // Places are points of the whole picture, as Way.Behind demands, not distances from a
        // hand. Two notes stand on each side, and each has its own size and turn.
        foreach (var (x, y, size, turn) in new[]
        {
            (470f, 250f, 1.25f, 8f),
            (520f, 400f, 0.85f, -8f),
            (100f, 210f, 1f, -10f),
            (76f, 400f, 0.8f, 8f),
        })
            e.At(x, y, turn, size, () =>
            {
                var ink = bright.Lit(0.2f);
                e.Line("M-18 30V-44L34 -56V18", ink, 7);
                e.Shape("M-21 -48L37 -61V-40L-21 -26Z", ink);
                e.Ball(-31, 32, 17, 13, ink);
                e.Ball(21, 20, 17, 13, ink);
            });
    }
}
