/*
 * Paints the tools, lights, measuring devices and writing things that a portrait's person holds or
 * wears. The table gives each name a Way, which fixes what the origin means, and a paint action;
 * Things.All merges it with the other tables, and the action later draws on the easel it is given.
 * Most drawings stand alone and build up from back to front, so swapping two calls changes what is
 * hidden. The umbrella is split in two, with one action for the part in front and one for the part
 * behind the head. At moves, turns in degrees and scales what its inner action draws, with y
 * growing downwards.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>What people work, measure and find their way with.</summary>
public static class Tools
{
    private static readonly Ink Brass = "#D9A441";
    private static readonly Ink Steel = "#AEBBC8";
    private static readonly Ink Wood = "#A8683A";

    /// <summary>
    /// Writing the same name twice here would silently keep the last entry, while a name that
    /// another table also uses makes Things.All throw. The names are not always those of the
    /// methods: "screws" paints one Screw and "lamp" an OilLamp.
    /// </summary>
    public static readonly Dictionary<string, Thing> All = new()
    {
        ["wrench"] = new(Way.Held, (easel, _) => Wrench(easel)),
        ["hammer"] = new(Way.Held, (easel, _) => Hammer(easel)),
        ["pickaxe"] = new(Way.Held, (easel, _) => Pickaxe(easel)),
        ["spade"] = new(Way.Held, (easel, _) => Spade(easel)),
        ["scissors"] = new(Way.Held, Scissors),
        ["brush"] = new(Way.Held, Brush),
        ["quill"] = new(Way.Held, Quill),
        ["needles"] = new(Way.InArm, Needles),
        ["spool"] = new(Way.OnPalm, Spool),
        ["cloth"] = new(Way.InArm, Cloth),
        ["rope"] = new(Way.Held, (easel, _) => Rope(easel)),
        ["paddle"] = new(Way.Held, Paddle),
        ["rod"] = new(Way.Held, (easel, _) => Rod(easel)),
        ["staff"] = new(Way.Held, (easel, _) => Staff(easel)),
        ["telescope"] = new(Way.Held, (easel, _) => Telescope(easel)),
        ["globe"] = new(Way.OnPalm, (easel, _) => Globe(easel)),
        ["plans"] = new(Way.Held, Plans),
        ["map"] = new(Way.InArm, (easel, _) => Map(easel)),
        ["book"] = new(Way.InArm, Book),
        ["letter"] = new(Way.Held, Letter),
        ["scales"] = new(Way.Held, (easel, _) => Scales(easel)),
        ["phone"] = new(Way.Held, Phone),
        ["bulb"] = new(Way.OnPalm, (easel, _) => Bulb(easel)),
        ["gear"] = new(Way.OnPalm, Gear),
        ["screws"] = new(Way.Held, (easel, _) => Screw(easel)),
        ["wheel"] = new(Way.InArm, Wheel),
        ["lantern"] = new(Way.OnPalm, Lantern),
        ["candle"] = new(Way.OnPalm, (easel, _) => Candle(easel)),
        ["lamp"] = new(Way.OnPalm, (easel, _) => OilLamp(easel)),
        ["torch"] = new(Way.Held, (easel, _) => Torch(easel)),
        ["umbrella"] = new(Way.Held, (easel, _) => UmbrellaHandle(easel)) { PaintBehind = Umbrella },
        ["key"] = new(Way.Worn, (easel, _) => Key(easel)),
        ["watch"] = new(Way.Worn, (easel, _) => Watch(easel)),
        ["compass"] = new(Way.OnPalm, (easel, _) => Compass(easel)),
        ["whistle"] = new(Way.Worn, Whistle),
        ["binoculars"] = new(Way.Worn, (easel, _) => Binoculars(easel)),
        ["hourglass"] = new(Way.OnPalm, (easel, _) => Hourglass(easel)),
        ["calculator"] = new(Way.Held, Calculator),
        ["stethoscope"] = new(Way.Held, (easel, _) => Stethoscope(easel)),
        ["cuckoo-clock"] = new(Way.OnPalm, CuckooClock),
    };

    private static void Calculator(Easel e, Ink bright)
    {
        e.Box(-58, -192, 116, 226, "#E4DCCB", 12, 0.1f);
        e.Flat(-44, -178, 88, 42, "#3E5A4C", 6);
        e.Line("M22 -166V-148M32 -166V-148M10 -166H2V-157H10V-148H2", "#BFE0A8", 5);
        // Three columns and four rows, from the remainder and the whole-number division by 3. Only
        // the last key takes the bright colour: key 11 is in column 2 and row 3, at (20, -29).
        for (var i = 0; i < 12; i++)
            e.Box(-44 + i % 3 * 32, -122 + i / 3 * 31, 24, 22, i == 11 ? bright : "#6C7480", 6, 0.2f);
    }

    private static void Stethoscope(Easel e)
    {
        Ink tube = "#2E3440";
        // The darker loop comes first, so the straight tube passes in front of it.
        e.Line("M-8 40Q-78 110 -84 30Q-86 -60 -40 -76Q0 -88 0 -20", tube.Dark(0.2f), 15);
        e.Line("M0 20V-96", tube, 15);
        e.Line("M-4 14V-92", tube.Lit(0.4f), 4);
        e.Box(-13, -116, 26, 24, Steel.Dark(0.2f), 5);
        e.Ball(0, -150, 46, 46, Steel, 0.3f);
        e.Oval(-2, -152, 32, 32, Steel.Lit(0.55f));
        e.Line("M-20 -160Q-12 -174 4 -174", "#FFFFFF", 5);
    }

    private static void CuckooClock(Easel e, Ink bright)
    {
        // The chains and weights hang below zero, past the line on which the clock stands. They
        // are drawn before the case, which hides the upper ends of the chains.
        e.Line("M-22 -6V34M20 -6V20", Brass, 4);
        e.Form("M-30 30L-22 62L-14 30ZM12 16L20 48L28 16Z", "#6B4A32");
        e.Box(-58, -112, 116, 112, Wood, 5);
        e.Form("M-84 -100L0 -188L84 -100L70 -88L0 -160L-70 -88Z", Wood.Dark(0.34f), 0.2f);
        e.Flat(-17, -142, 34, 34, "#3A241A", 5);
        e.Ball(4, -124, 13, 12, bright);
        e.Shape("M15 -128L32 -122L15 -118Z", "#E9B94E");
        e.Oval(0, -124, 2.6f, 3, "#1B1416");
        e.Ball(0, -52, 42, 42, "#F0E6D2", 0.14f);
        e.Line("M0 -52V-82M0 -52L20 -42", "#3A241A", 6);
        // Twelve marks, 30 degrees apart, on a ring of 34 inside the face of 42. The first is at
        // the right, and they go on clockwise because y grows downwards.
        for (var i = 0; i < 12; i++)
            e.Oval(MathF.Cos(MathF.Tau * i / 12) * 34, -52 + MathF.Sin(MathF.Tau * i / 12) * 34, 2.6f, 2.6f, "#8A5A38");
    }

    private static void Wrench(Easel e)
    {
        // The shaft runs up to -110 and the head, drawn next, down to -104, so the overlap hides
        // the joint.
        e.Form("M-16 60V-110H16V60Q0 74 -16 60Z", Steel, 0.34f);
        e.Form("M-50 -190V-146Q-44 -106 0 -104Q44 -106 50 -146V-190L22 -204V-160Q0 -142 -22 -160V-204Z", Steel.Lit(0.1f), 0.24f);
        e.Line("M-4 -84V-46", Steel.Dark(0.3f), 5);
    }

    private static void Hammer(Easel e)
    {
        e.Form("M-11 64L-9 -104H9L11 64Z", Wood, 0.4f);
        e.Form("M-64 -140H26Q52 -138 72 -104Q44 -114 26 -100H-64Z", Steel.Dark(0.14f), 0.24f);
        e.Box(-76, -146, 22, 52, Steel, 5);
    }

    private static void Pickaxe(Easel e)
    {
        e.Form("M-11 70L-9 -140H9L11 70Z", Wood, 0.4f);
        e.Form("M0 -156Q56 -154 84 -96Q48 -122 0 -124Q-48 -122 -84 -96Q-56 -154 0 -156Z", Steel, 0.24f);
    }

    private static void Spade(Easel e)
    {
        e.Form("M-9 70L-8 -120H8L9 70Z", Wood, 0.4f);
        e.Form("M-42 -120H42V-176Q38 -216 0 -232Q-38 -216 -42 -176Z", Steel, 0.24f);
        e.Line("M0 -130V-190", Steel.Dark(0.26f), 6);
    }

    private static void Scissors(Easel e, Ink bright)
    {
        // The blades are mirror images, turned 13 degrees each way about (0, -60), where the rivet
        // is drawn afterwards. The grips lie outside this turn and have their own coordinates, so
        // moving the pivot does not move them.
        e.At(0, -60, -13, 1, () => e.Form("M-9 12L-14 -140L8 -118L11 12Z", Steel, 0.4f));
        e.At(0, -60, 13, 1, () => e.Form("M-11 12L-8 -118L14 -140L9 12Z", Steel.Dark(0.12f), 0.4f));
        e.Oval(0, -60, 6, 6, "#4A5460");
        e.Line(Easel.OvalPath(-30, 2, 20, 28), bright, 13);
        e.Line(Easel.OvalPath(30, 2, 20, 28), bright.Dark(0.16f), 13);
    }

    private static void Brush(Easel e, Ink bright)
    {
        e.Form("M-8 70L-10 -94H10L8 70Z", Wood, 0.4f);
        e.Box(-17, -126, 34, 36, Steel, 4);
        e.Form("M-19 -124H19Q30 -164 4 -210Q-32 -168 -19 -124Z", bright, 0.3f);
        e.Shape("M-12 -168Q-2 -176 20 -164Q18 -190 4 -210Q-8 -192 -12 -168Z", bright.Lit(0.35f));
    }

    private static void Quill(Easel e, Ink bright)
    {
        e.At(0, 0, 16, 1, () =>
        {
            e.Form("M0 -10C-62 -80 -48 -180 16 -236C44 -170 44 -80 8 -10Z", bright.Lit(0.25f), 0.24f);
            e.Shape("M-40 -96L-6 -84L-34 -74ZM38 -130L10 -112L38 -108Z", bright.Dark(0.25f));
            e.Line("M2 66Q-2 -100 14 -222", "#F3ECDD", 5);
        });
    }

    private static void Needles(Easel e, Ink bright)
    {
        // The ball of wool comes after the needles and covers their lower ends, which makes them
        // look stuck into it.
        e.Line("M-84 -104L30 60M92 -110L-30 60", "#C9983F", 8);
        e.Ball(-84, -104, 10, 10, "#F0D9A0");
        e.Ball(92, -110, 10, 10, "#F0D9A0");
        e.Ball(0, 30, 88, 84, bright, 0.14f);
        e.Line(
            "M-72 -14Q0 -44 74 -8M-84 20Q0 -16 86 26M-78 58Q0 16 78 62M-40 -40Q-56 40 -20 106M10 -50Q-6 40 30 106M48 -36Q40 30 66 78",
            bright.Dark(0.25f),
            5);
        e.Line("M-60 -30Q10 -58 60 -26", bright.Lit(0.4f), 5);
    }

    private static void Spool(Easel e, Ink bright)
    {
        e.Box(-46, -106, 92, 92, bright, 4, 0.2f);
        // Each thread rises by 8 from left to right and the next starts 14 lower. The two end
        // plates follow, and cover the upper and lower edges of the wound block.
        for (var i = 0; i < 6; i++)
            e.Line($"M-46 {-94 + i * 14}L46 {-102 + i * 14}", bright.Dark(0.24f), 3.5f);
        e.Box(-62, -126, 124, 22, "#C99A5E", 7);
        e.Box(-62, -20, 124, 22, "#C99A5E", 7);
        e.Line("M44 -40Q110 -60 92 -130Q84 -170 116 -190", bright, 4);
    }

    private static void Cloth(Easel e, Ink bright)
    {
        Ink[] rolls = [bright, "#E3D3BA", bright.Mix("#3C6E8F", 0.6f)];
        // Three rolls fan out at -7, 0 and 7 degrees. The inner action reads i, which a for loop
        // shares between its rounds, so it relies on At running it at once: run after the loop, i
        // would be 3 and lie outside the array.
        for (var i = 0; i < 3; i++)
            e.At(-56 + i * 54, 40, -7 + i * 7, 1, () =>
            {
                // The remainder staggers the upper ends: i * 17 % 24 gives 0, 17 and 10, so they
                // lie at -150, -133 and -140. The two ovals below repeat the sum to stay on the
                // end of the roll.
                e.Box(-25, -150 + i * 17 % 24, 50, 240, rolls[i], 3, 0.24f);
                // Diamonds 28 high at steps of 34, which leaves gaps of 6. They do not follow the
                // stagger. The middle roll is pale, so its pattern is darkened by 0.4 with no
                // mixing, while the outer two are mixed with cream and not darkened.
                for (var j = 0; j < 4; j++)
                    e.Shape(
                        $"M0 {-122 + j * 34}L13 {-108 + j * 34}L0 {-94 + j * 34}L-13 {-108 + j * 34}Z",
                        rolls[i].Mix("#FFF1D6", i == 1 ? 0 : 0.55f).Dark(i == 1 ? 0.4f : 0));
                e.Oval(0, -150 + i * 17 % 24, 25, 10, rolls[i].Lit(0.3f));
                e.Oval(0, -150 + i * 17 % 24, 11, 4.5f, rolls[i].Dark(0.4f));
            });
    }

    private static void Rope(Easel e)
    {
        Ink hemp = "#C9A468";
        // Four coils, each 13 smaller than the last and shifted a little, in alternating shades.
        for (var i = 0; i < 4; i++)
            e.Line(Easel.OvalPath(-3 + i * 2, -76 + i * 3, 78 - i * 13, 92 - i * 13), hemp.Dark(i % 2 * 0.18f), 13);
        for (var i = 0; i < 20; i++)
        {
            // Twenty strokes on the outermost coil, whose centre and radii they repeat, so change
            // both together. The factor 57.3 turns radians into degrees, and the extra 35 slants
            // each stroke across the rope. Stroke 5 stands at 90 degrees, so at (-3, 16) with a
            // turn of 125.
            var angle = MathF.Tau * i / 20;
            e.At(
                -3 + MathF.Cos(angle) * 78,
                -76 + MathF.Sin(angle) * 92,
                angle * 57.3f + 35,
                1,
                () => e.Line("M-5 0H5", hemp.Dark(0.34f), 3));
        }

        e.Line("M30 20Q60 50 44 90", hemp, 12);
    }

    private static void Paddle(Easel e, Ink bright)
    {
        e.Form("M-9 100L-8 -220H8L9 100Z", Wood, 0.4f);
        // Kept as a path because it is painted once and then cuts both stripes to shape. The
        // stripes reach to 60 on each side, the blade only to 48, so without the cut they would
        // stick out.
        var blade = Easel.Path("M-10 -190C-30 -210 -48 -240 -48 -290V-370Q-44 -410 0 -412Q44 -410 48 -370V-290C48 -240 30 -210 10 -190Z");
        e.Form(blade, Wood.Lit(0.3f), 0.2f);
        e.Shape(Easel.Common(blade, Easel.Path("M-60 -350Q0 -330 60 -350V-316Q0 -296 -60 -316Z")), bright);
        e.Shape(Easel.Common(blade, Easel.Path("M-60 -372Q0 -352 60 -372V-362Q0 -342 -60 -362Z")), bright.Dark(0.2f));
        // The blade has covered the upper shaft, so a piece of it is drawn again on top.
        e.Line("M0 -200V-280", Wood, 7);
    }

    private static void Rod(Easel e)
    {
        // A dark stroke with a thin light one beside it makes the rod look round. The fishing line
        // starts at the tip, (20, -420), and must move with it.
        e.Line("M-4 110Q14 -200 20 -420", "#6B4428", 11);
        e.Line("M-5 110Q13 -200 19 -420", "#B98A4E", 4);
        e.Line("M20 -420Q30 -470 58 -400Q74 -330 62 -250", "#D6DEE8", 2.5f);
        e.Form("M50 -250q19 8 15 34q-17 4 -25 -10Z", "#C8493B");
        e.Ball(28, -66, 21, 26, "#3A4654");
        e.Oval(26, -68, 10, 13, "#8D9AAB");
    }

    private static void Staff(Easel e)
    {
        e.Line("M-6 110L4 -250Q8 -320 48 -316Q80 -304 66 -264", Wood, 17);
        e.Line("M-10 100L0 -250Q4 -314 44 -314", Wood.Lit(0.35f), 5);
        e.Line("M-12 -96H10M-12 -84H10", "#E0C080", 5);
    }

    private static void Telescope(Easel e)
    {
        // Drawn lying along x and then turned, with the wide end upwards. The three tubes overlap
        // by 10 and run from narrow to wide, so each wider one covers the end of the one before.
        e.At(0, -10, -58, 1, () =>
        {
            e.Box(-130, -17, 110, 34, "#8F6428", 4, 0.4f);
            e.Box(-30, -23, 110, 46, "#B9853A", 4, 0.4f);
            e.Box(70, -31, 100, 62, Brass, 5, 0.4f);
            e.Box(160, -35, 16, 70, "#F0CB7C", 4, 0.4f);
            e.Box(-142, -20, 16, 40, "#E9C070", 4, 0.4f);
        });
    }

    private static void Globe(Easel e)
    {
        e.Form("M-44 0Q-30 -26 0 -26Q30 -26 44 0Z", Wood);
        e.Ball(0, -92, 68, 68, "#3F7FA6", 0.18f);
        // Cuts the land to the ball, since some of its points lie outside the radius of 68.
        var ball = Easel.OvalPath(0, -92, 68, 68);
        e.Shape(
            Easel.Common(ball, Easel.Smooth([(-70, -130), (-30, -150), (-6, -126), (-22, -98), (-8, -66), (-32, -40), (-48, -80)])),
            "#8FA660");
        e.Shape(
            Easel.Common(ball, Easel.Smooth([(14, -150), (60, -140), (70, -96), (42, -82), (30, -48), (12, -84), (20, -112)])), "#7E9554");
        // An arc about the centre of the ball with radius 84, so it keeps a gap around the globe.
        // Its end points have to stay 84 from (0, -92) for that.
        e.Line("M-40 -166A84 84 0 1 0 62 -36", Brass, 8);
        e.Ball(-42, -164, 7, 7, Brass);
    }

    private static void Plans(Easel e, Ink bright)
    {
        // The rear roll comes first and the front one covers it.
        foreach (var (x, turn, colour) in new[] { (24f, 13f, bright.Mix("#8FB0C9", 0.6f)), (-14f, 1f, (Ink)"#E4D9C2") })
            e.At(x, 20, turn, 1, () =>
            {
                e.Box(-24, -200, 48, 290, colour, 0, 0.36f);
                e.Oval(0, -200, 24, 11, colour.Lit(0.3f));
                e.Oval(0, -200, 13, 5, colour.Dark(0.5f));
            });
        // The ribbon spans -38 to 10, just the width of the front roll, and lies outside its turn,
        // which at 1 degree hardly shows.
        e.Line("M-38 -90Q-14 -80 10 -90", "#C8493F", 8);
    }

    private static void Map(Easel e)
    {
        Ink paper = "#E6D6B2";
        e.At(0, 30, -5, 1, () =>
        {
            // Neighbouring panels share the two corners of their fold, and their shades differ to
            // make the folds visible. Move a shared corner in both panels, or a gap opens.
            e.Shape("M-112 -120L-38 -104V96L-112 84Z", paper);
            e.Shape("M-38 -104L38 -122V80L-38 96Z", paper.Dark(0.12f));
            e.Shape("M38 -122L112 -106V94L38 80Z", paper.Lit(0.2f));
            e.Shape("M-96 -84L-48 -80L-54 -40L-84 -34Z", "#9DB070");
            e.Shape("M50 -70L98 -84L92 -30L60 -24Z", "#9DB070");
            e.Line("M-100 4Q-50 -26 -20 -40Q16 -30 34 -64", "#5E93B0", 8);
            e.Line("M-74 20L-56 4M-44 -6L-26 -18M-10 -22L10 -34", "#B5433A", 5);
            e.Line("M22 -60l18 18m0 -18l-18 18", "#B5433A", 7);
        });
    }

    private static void Book(Easel e, Ink bright)
    {
        e.At(0, 30, -7, 1, () =>
        {
            // Back cover, pages and front cover each end further left and higher than the one
            // below. At the right the edges lie at 108, 102 and 94, so 8 of the pages and 6 of the
            // back cover stay in sight.
            e.Flat(-96, -118, 204, 200, bright.Dark(0.4f), 6);
            e.Flat(-92, -112, 194, 190, "#E4D9C2", 3);
            e.Form("M-102 -118Q-102 -124 -96 -124H88Q94 -124 94 -118V72H-102Z", bright, 0.1f);
            e.Flat(-102, -124, 27, 196, bright.Dark(0.26f), 5);
            e.Flat(-50, -90, 118, 46, "#E4D3A8", 4);
            e.Line("M-32 -74H48M-32 -60H24", "#8A6A3A", 4);
            e.Shape("M72 -124H94V-102Z", Brass);
        });
    }

    private static void Letter(Easel e, Ink bright)
    {
        e.At(0, -60, -9, 1, () =>
        {
            e.Box(-88, -62, 176, 118, "#EFE6D4", 5, 0.08f);
            e.Line("M-84 -58L0 10L84 -58", "#B9A888", 5);
            // The seal sits on the tip of the flap and hides the corner of its line.
            e.Ball(0, 6, 19, 19, bright);
        });
    }

    /// <summary>
    /// Turns and shrinks the whole balance, whose own tilt of the beam comes on top of this.
    /// </summary>
    private static void Scales(Easel e) => e.At(0, 0, -6, 0.84f, () => Balance(e));

    private static void Balance(Easel e)
    {
        e.Line("M0 50V-190", Brass, 11);
        e.Ball(0, -196, 12, 12, Brass.Lit(0.3f));
        e.At(0, -170, 7, 1, () => e.Line("M-100 0H100", Brass.Dark(0.1f), 9));
        // The hanging points are the ends of the beam, worked out by hand: 7 degrees over a length
        // of 100 shift them by about 12, from -170 to -182 on the left and -158 on the right. A
        // new tilt needs new points here, and new places for the balls in the lower pan.
        foreach (var (x, y) in new[] { (-98f, -182f), (98f, -158f) })
        {
            e.Line($"M{x} {y}L{x - 36} {y + 80}M{x} {y}L{x + 36} {y + 80}", "#E9D3A0", 3);
            e.Form($"M{x - 46} {y + 78}H{x + 46}Q{x + 34} {y + 108} {x} {y + 108}Q{x - 34} {y + 108} {x - 46} {y + 78}Z", Brass, 0.3f);
        }

        e.Ball(98, -92, 14, 12, "#C8493F");
        e.Ball(76, -88, 11, 9, "#C8493F");
    }

    private static void Phone(Easel e, Ink bright)
    {
        e.At(0, -50, -8, 1, () =>
        {
            e.Box(-48, -104, 96, 180, "#232A36", 14, 0.1f);
            e.Flat(-40, -92, 80, 142, bright.Lit(0.25f), 5);
            e.Box(-30, -78, 48, 25, "#F3ECDD", 9, 0.1f);
            e.Box(-12, -42, 44, 25, bright.Dark(0.3f), 9, 0.1f);
            e.Box(-30, -6, 36, 25, "#F3ECDD", 9, 0.1f);
        });
    }

    private static void Bulb(Easel e)
    {
        // The glow comes first so that it shines from behind the glass.
        e.Glow(0, -96, 130, ((Ink)"#FFE09A").Sheer(0.5f));
        e.Form("M-30 -44Q-30 -64 -48 -82Q-66 -150 0 -160Q66 -150 48 -82Q30 -64 30 -44Z", "#F8E3A0", 0.16f, 0.16f);
        e.Line("M-14 -50L-18 -94L0 -82L18 -94L14 -50", "#D98A2E", 4);
        e.Box(-26, -46, 52, 38, Steel, 5);
        e.Line("M-26 -34H26M-26 -22H26", Steel.Dark(0.34f), 4);
        e.Flat(-12, -10, 24, 10, "#4A5460", 4);
    }

    private static void Gear(Easel e, Ink bright)
    {
        var metal = Steel.Mix(bright, 0.3f);
        // Four points make one tooth, two at 76 and two at 58, so 40 points give ten teeth, 9
        // degrees from point to point. Keep the count a multiple of 4: with 42, the last two
        // points would join the first two in a tooth of double width. The outer reach equals the
        // height of the centre, so the gear stands about on zero.
        var teeth = Enumerable.Range(0, 40).Select(i => (Angle: MathF.Tau * i / 40, Reach: i % 4 < 2 ? 76 : 58));
        e.Form(
            Easel.Corners(teeth.Select(tooth => (MathF.Cos(tooth.Angle) * tooth.Reach, -76 + MathF.Sin(tooth.Angle) * tooth.Reach))),
            metal,
            0.12f);
        e.Oval(0, -76, 38, 38, metal.Dark(0.2f));
        e.Oval(0, -76, 19, 19, metal.Dark(0.62f));
    }

    private static void Screw(Easel e)
    {
        e.Form("M-15 -130H15L13 50L0 90L-13 50Z", Steel, 0.34f);
        // Nine slanting strokes, 18 apart, which reach 19 to each side and so stick out beyond the
        // shaft.
        for (var i = 0; i < 9; i++)
            e.Line($"M-19 {-96 + i * 18}L19 {-106 + i * 18}", Steel.Dark(0.28f), 6);
        e.Form("M-50 -146Q-46 -186 0 -188Q46 -186 50 -146L15 -126H-15Z", Steel.Lit(0.2f), 0.26f);
        e.Line("M-20 -170L20 -166", "#4A5460", 8);
    }

    private static void Wheel(Easel e, Ink bright)
    {
        e.Ball(0, 30, 104, 104, "#2B2F38", 0.08f);
        // Lugs 15 degrees apart on a ring of 97. Each is drawn around its own middle, 14 long, and
        // turned to point outwards, so it ends at 104, the edge of the tyre.
        for (var i = 0; i < 24; i++)
        {
            var angle = MathF.Tau * i / 24;
            e.At(MathF.Cos(angle) * 97, 30 + MathF.Sin(angle) * 97, angle * 57.3f, 1, () => e.Flat(-7, -6, 14, 12, "#454C58", 2));
        }

        e.Ball(0, 30, 66, 66, bright, 0.14f);
        e.Ball(0, 30, 42, 42, bright.Dark(0.26f));
        for (var i = 0; i < 6; i++)
            e.Oval(MathF.Cos(MathF.Tau * i / 6) * 28, 30 + MathF.Sin(MathF.Tau * i / 6) * 28, 5, 5, "#E6E0D4");
        e.Ball(0, 30, 14, 14, Steel);
    }

    private static void Lantern(Easel e, Ink bright)
    {
        e.Glow(0, -80, 150, ((Ink)"#FFD27A").Sheer(0.5f));
        e.Line("M-40 -136Q0 -220 40 -136", "#4A4350", 6);
        e.Form("M-30 -150H30L52 -122H-52Z", bright.Dark(0.1f));
        // Glass, flame, then bars: the flame stands before the pane but behind the bars, and the
        // base hides their lower ends.
        e.Flat(-42, -122, 84, 96, "#FBE6A8", 4);
        e.Form("M0 -104Q28 -74 14 -46Q0 -34 -14 -46Q-28 -74 0 -104Z", "#E98A34", 0.3f, 0.16f);
        e.Line("M-42 -122V-26M42 -122V-26M-14 -122V-26M14 -122V-26", bright.Dark(0.3f), 5);
        e.Box(-54, -28, 108, 28, bright, 5);
    }

    private static void Candle(Easel e)
    {
        e.Glow(0, -160, 130, ((Ink)"#FFD27A").Sheer(0.55f));
        e.Form("M0 -206Q27 -168 12 -144Q0 -134 -12 -144Q-27 -168 0 -206Z", "#F4B24A", 0.3f, 0.14f);
        e.Oval(0, -152, 6, 10, "#FFF2C8");
        // The wick reaches slightly below the top of the wax, which is drawn next and hides its
        // foot.
        e.Line("M0 -140V-126", "#3A2A24", 4);
        e.Form("M-27 -122Q0 -134 27 -122V-16H-27Z", "#F0E6D2", 0.3f, 0.2f);
        // Begins with the same upper edge as the candle itself, so a change of one needs the
        // other.
        e.Shape("M-27 -122Q0 -134 27 -122V-96Q20 -78 14 -98Q6 -110 -2 -94Q-8 -70 -16 -96Q-22 -108 -27 -100Z", "#FFF8EA");
        e.Form("M-62 -20H62Q54 0 24 0H-24Q-54 0 -62 -20Z", Brass);
    }

    private static void OilLamp(Easel e)
    {
        Ink clay = "#C08A4A";
        // Glow and flame stand over the spout at the left, not over the middle, and have to move
        // with it.
        e.Glow(-82, -104, 120, ((Ink)"#FFD27A").Sheer(0.55f));
        e.Form("M-84 -146Q-60 -112 -74 -88Q-84 -78 -94 -88Q-108 -112 -84 -146Z", "#F4B24A", 0.3f, 0.14f);
        e.Form("M-96 -74Q-40 -88 20 -78Q66 -72 70 -56Q56 0 0 0Q-50 -4 -70 -44Q-80 -62 -96 -74Z", clay, 0.2f);
        e.Form("M-86 -72Q-40 -80 20 -70Q52 -66 58 -56Q20 -44 -20 -48Q-60 -54 -86 -72Z", "#F0C872");
    }

    private static void Torch(Easel e)
    {
        e.Glow(0, -170, 150, ((Ink)"#FFB24A").Sheer(0.55f));
        e.Form("M-13 70L-19 -90H19L13 70Z", "#7A4A2C", 0.4f);
        e.Form(
            "M0 -262Q66 -196 44 -128Q30 -88 0 -88Q-30 -88 -44 -128Q-52 -170 -26 -192Q-22 -168 -10 -170Q-16 -220 0 -262Z",
            "#E2682E",
            0.2f,
            0.2f);
        e.Shape("M4 -200Q34 -160 24 -124Q14 -98 0 -98Q-22 -100 -24 -126Q-18 -150 -6 -146Q-4 -172 4 -200Z", "#F8C85A");
        // The collar comes last and covers both the foot of the flame and the top of the handle.
        e.Box(-28, -98, 56, 26, "#4A3A34", 6);
    }

    /// <summary>
    /// The part in front of the person. It passes through (-15, -80), where the rear shaft starts,
    /// and both run almost together up to -160, so they look like one stick. Change the two lines
    /// together.
    /// </summary>
    private static void UmbrellaHandle(Easel e) => e.Line("M15 80L-30 -160", "#5A3A28", 9);

    private static void Umbrella(Easel e, Ink bright)
    {
        e.Line("M-15 -80L-84 -440", "#5A3A28", 9);
        // The turn of -10 follows the lean of the shaft, which goes 69 left over a rise of 360.
        // The canopy's rim lies at -416, below the end of the shaft at -440, so the canopy hides
        // that end.
        e.At(-84, -416, -10, 1.26f, () =>
        {
            // Six ribs bound five panels, and panel i lies between rib i and the next. Neighbours
            // draw their common rib with the same curve, so no gap opens. Panel 2 runs from -60 to
            // 60, and its lower edge bends up to -13 in the middle. The shades go from light at
            // the left to dark at the right.
            float[] ribs = [-250, -172, -60, 60, 172, 250];
            for (var i = 0; i < 5; i++)
            {
                var (from, to) = (ribs[i], ribs[i + 1]);
                e.Shape(
                    $"M0 -150C{from * 0.6f} -146 {from * 0.96f} -90 {from} 0"
                        + $"Q{(from + to) / 2} -26 {to} 0C{to * 0.96f} -90 {to * 0.6f} -146 0 -150Z",
                    i switch
                    {
                        0 => bright.Lit(0.2f),
                        1 => bright.Lit(0.08f),
                        2 => bright,
                        3 => bright.Dark(0.16f),
                        _ => bright.Dark(0.32f),
                    });
            }
        });
    }

    private static void Key(Easel e)
    {
        e.Line("M-68 -130Q-38 -50 0 -30Q40 -50 68 -130", "#8A6A4A", 6);
        // The top of the ring lies at -30, where the cord has its lowest point.
        e.Line(Easel.OvalPath(0, -8, 22, 22), Brass, 12);
        e.Line("M0 16V86M0 84H24M0 64H19", Brass, 12);
        e.Line("M4 18V80", Brass.Dark(0.26f), 4);
    }

    private static void Watch(Easel e)
    {
        e.Line("M-70 -130Q-40 -70 0 -52Q40 -70 70 -130", Brass, 4);
        e.Box(-7, -58, 14, 16, Brass, 4);
        e.Ball(0, 6, 56, 56, Brass, 0.1f);
        e.Oval(0, 6, 45, 45, "#F1E8D4");
        for (var i = 0; i < 12; i++)
            e.Oval(MathF.Cos(MathF.Tau * i / 12) * 37, 6 + MathF.Sin(MathF.Tau * i / 12) * 37, 2.4f, 2.4f, "#6A5A48");
        e.Line("M0 6V-22M0 6L19 16", "#2B2430", 5);
        e.Oval(0, 6, 4.5f, 4.5f, "#2B2430");
    }

    private static void Compass(Easel e)
    {
        e.Ball(0, -70, 70, 70, Brass, 0.12f);
        e.Oval(0, -70, 56, 56, "#F1E8D4");
        // Larger dots at the four main directions, smaller ones between them: even i falls on 0,
        // 90, 180 and 270 degrees.
        for (var i = 0; i < 8; i++)
            e.Oval(
                MathF.Cos(MathF.Tau * i / 8) * 46,
                -70 + MathF.Sin(MathF.Tau * i / 8) * 46,
                i % 2 == 0 ? 4 : 2.4f,
                i % 2 == 0 ? 4 : 2.4f,
                "#6A5A48");
        // The needle is drawn upright around its own middle, then set on the centre of the dial
        // and turned.
        e.At(0, -70, 32, 1, () =>
        {
            e.Shape("M-10 0L0 -46L10 0Z", "#C8493F");
            e.Shape("M-10 0L0 46L10 0Z", "#4A5A70");
            e.Oval(0, 0, 5, 5, Brass);
        });
        e.Line(Easel.OvalPath(0, -150, 13, 13), Brass, 7);
    }

    private static void Whistle(Easel e, Ink bright)
    {
        e.Line("M-68 -130Q-30 -50 0 -26Q36 -50 68 -130", bright, 7);
        // The link runs on to -4, behind the body that starts at -8 and covers its end.
        e.Line("M0 -26V-4", "#E6DFD0", 5);
        e.Form("M-66 -8H34Q60 -4 60 24Q58 56 26 56Q-4 54 -8 24L-66 20Z", Steel.Lit(0.3f), 0.2f);
        e.Oval(26, 24, 13, 13, Steel.Dark(0.3f));
        e.Flat(-30, -8, 19, 12, "#3A4350");
    }

    private static void Binoculars(Easel e)
    {
        Ink leather = "#3A3F4A";
        e.Line("M-72 -130Q-70 -50 -44 -20M72 -130Q70 -50 44 -20", "#7A5238", 8);
        // The side mirrors each x about the middle. Flat takes a left edge, so there the side may
        // only flip the centre: 33 - 21 gives 12 to 54, and -33 - 21 gives -54 to -12.
        foreach (var side in new[] { -1, 1 })
        {
            e.Form($"M{side * 16} -34H{side * 50}L{side * 62} 56H{side * 8}Z", leather, 0.3f);
            e.Flat(side * 33 - 21, -46, 42, 17, "#596273", 5);
            e.Oval(side * 35, 58, 28, 13, "#596273");
            e.Oval(side * 35, 58, 20, 8, "#8FB8D0");
        }

        e.Flat(-12, -14, 24, 34, "#596273", 4);
    }

    private static void Hourglass(Easel e)
    {
        // Sand and stream are painted over the thin glass, and the wooden plates then hide its
        // upper and lower edges.
        e.Form("M-40 -150H40Q40 -100 8 -78Q40 -56 40 -6H-40Q-40 -56 -8 -78Q-40 -100 -40 -150Z", ((Ink)"#D6E6EA").Sheer(0.6f), 0.16f);
        e.Shape("M-30 -122H30Q24 -96 0 -80Q-24 -96 -30 -122Z", "#E0AE5A");
        e.Shape("M-36 -10Q-20 -46 0 -48Q20 -46 36 -10Z", "#E0AE5A");
        e.Line("M0 -82V-44", "#E0AE5A", 4);
        e.Box(-56, -168, 112, 20, Wood, 5);
        e.Box(-56, -16, 112, 18, Wood, 5);
        e.Line("M-48 -150V-14M48 -150V-14", Wood.Dark(0.2f), 7);
    }
}
