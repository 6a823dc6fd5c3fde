/*
 * Draws gems, toys, ornaments, plants and jewellery as layered vector shapes on an Easel. The
 * table All maps a text key to a Thing that holds a way of carrying and a drawing method; the
 * caller's bright ink tints some drawings, while others use fixed colours. Shapes are painted from
 * back to front around a local origin with y growing downwards, so reordering calls changes what
 * is hidden. Palm items stand near y 0, and worn ones start near y -130 and hang down. Repeated or
 * tilted pieces are drawn through At, which places a callback's local drawing at a point with a
 * turn and a scale.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>Treasures, games, plants, and what people carry for joy.</summary>
public static class Keepsakes
{
    private static readonly Ink Brass = "#D9A441";
    private static readonly Ink Wood = "#A8683A";

    /// <summary>
    /// The key is what a lookup needs, and it can differ from the method name: gate draws Tower and
    /// cross draws Pendant. Four keys share Gem and differ in stone colour alone. Setting a key
    /// twice would keep the later entry without an error.
    /// </summary>
    public static readonly Dictionary<string, Thing> All = new()
    {
        ["diamond"] = new(Way.OnPalm, (easel, _) => Gem(easel, "#BFDDE6")),
        ["blue-stone"] = new(Way.OnPalm, (easel, _) => Gem(easel, "#3F66B4")),
        ["ruby"] = new(Way.OnPalm, (easel, _) => Gem(easel, "#B8324A")),
        ["emerald"] = new(Way.OnPalm, (easel, _) => Gem(easel, "#3F9A6B")),
        ["amber"] = new(Way.OnPalm, (easel, _) => Amber(easel)),
        ["salt"] = new(Way.OnPalm, (easel, _) => Crystals(easel, "#ECE4E0")),
        ["rock"] = new(Way.OnPalm, (easel, _) => Rock(easel)),
        ["gold"] = new(Way.OnPalm, (easel, _) => Coins(easel)),
        ["pearl"] = new(Way.OnPalm, (easel, _) => Pearl(easel)),
        ["shell"] = new(Way.OnPalm, Shell),
        ["coral"] = new(Way.OnPalm, Coral),
        ["egg"] = new(Way.OnPalm, Egg),
        ["ship"] = new(Way.OnPalm, Ship),
        ["house"] = new(Way.OnPalm, House),
        ["gate"] = new(Way.OnPalm, Tower),
        ["cube"] = new(Way.OnPalm, (easel, _) => Cube(easel)),
        ["chest"] = new(Way.InArm, (easel, _) => Chest(easel)),
        ["truck"] = new(Way.OnPalm, Truck),
        ["queen"] = new(Way.Held, (easel, _) => Queen(easel)),
        ["knight"] = new(Way.Held, (easel, _) => Knight(easel)),
        ["kite"] = new(Way.Held, Kite),
        ["pinwheel"] = new(Way.Held, Pinwheel),
        ["feather"] = new(Way.Held, Feather),
        ["mirror"] = new(Way.Held, Mirror),
        ["mask"] = new(Way.Held, Mask),
        ["puppet"] = new(Way.Held, Puppet),
        ["gloves"] = new(Way.Held, Gloves),
        ["shoes"] = new(Way.InArm, Shoes),
        ["rose"] = new(Way.Held, (easel, bright) => Rose(easel, bright)),
        ["lotus"] = new(Way.OnPalm, Lotus),
        ["daisies"] = new(Way.InArm, Bunch),
        ["leaf"] = new(Way.Held, (easel, _) => Leaf(easel)),
        ["bamboo"] = new(Way.Held, (easel, _) => Bamboo(easel)),
        ["reeds"] = new(Way.Held, (easel, _) => Reeds(easel)),
        ["seedling"] = new(Way.OnPalm, Seedling),
        ["cactus"] = new(Way.OnPalm, Cactus),
        ["shopping-bag"] = new(Way.InArm, ShoppingBag),
        ["medal"] = new(Way.Worn, Medal),
        ["beads"] = new(Way.Worn, Beads),
        ["cross"] = new(Way.Worn, (easel, bright) => Pendant(easel, bright)),
    };

    private static void Gem(Easel e, Ink stone)
    {
        e.Glow(0, -70, 110, stone.Lit(0.5f).Sheer(0.4f));
        // The whole outline is filled with the plain stone and the facets then go on top of it.
        // The triangle between (0, -134), (46, -134) and (30, -92) has no facet of its own, so the
        // plain colour shows there as one more facet.
        e.Shape("M-46 -134H46L78 -92L0 0L-78 -92Z", stone);
        e.Shape("M-46 -134L-30 -92H-78Z", stone.Lit(0.4f));
        e.Shape("M-46 -134H0L-30 -92Z", stone.Lit(0.65f));
        e.Shape("M0 -134L30 -92H-30Z", stone.Lit(0.25f));
        e.Shape("M46 -134L78 -92H30Z", stone.Dark(0.3f));
        e.Shape("M-30 -92H30L0 0Z", stone.Lit(0.1f));
        e.Shape("M30 -92H78L0 0Z", stone.Dark(0.34f));
        e.Shape("M-78 -92H-30L0 0Z", stone.Lit(0.2f));
        e.Shape("M58 -160L63 -147L76 -142L63 -137L58 -124L53 -137L40 -142L53 -147Z", "#FFF8E6");
    }

    private static void ShoppingBag(Easel e, Ink bright)
    {
        e.Form("M-34 -62C-72 -118 -40 -150 -16 -96ZM-4 -72C-6 -148 44 -156 40 -72Z", "#5F8A4A");
        e.Ball(40, -72, 27, 27, "#D9823A");
        e.Line("M-62 -92L-30 -54M-74 -76L-44 -46", "#E8CE9A", 20);
        e.Form("M-74 -56H74L88 120H-88Z", bright, 0.2f);
        e.Shape("M-74 -56H74L76 -36H-76Z", bright.Lit(0.3f));
        e.Line("M-34 -34Q-32 34 0 34Q32 34 34 -34", "#F3EAD6", 8);
    }

    private static void Amber(Easel e)
    {
        Ink stone = "#E0962E";
        e.Glow(0, -60, 110, ((Ink)"#FFD27A").Sheer(0.4f));
        e.Form(Easel.Smooth([(-62, -74), (-30, -124), (24, -128), (66, -84), (60, -24), (10, 0), (-46, -14)]), stone, 0.2f);
        e.Shape(Easel.Smooth([(-44, -78), (-20, -108), (14, -112), (0, -84), (-28, -56)]), stone.Lit(0.6f).Sheer(0.7f));
        e.Oval(14, -52, 7, 13, "#4A2A18");
        e.Line("M2 -64L26 -40M26 -64L2 -40M0 -52H28", "#4A2A18", 3);
    }

    private static void Crystals(Easel e, Ink stone)
    {
        foreach (var (x, height, turn) in new[] { (-38f, 84f, -24f), (40f, 92f, 22f), (-12f, 146f, -6f), (20f, 116f, 8f) })
            e.At(x * 0.6f, 0, turn, 1, () =>
            {
                // Height is a positive length, so it is negated to go up. At height 146 the
                // shoulders are at -122 and the tip at -146; the darker face painted next shares
                // the tip and the right shoulder.
                e.Shape($"M-20 0V{-height + 24}L0 {-height}L20 {-height + 24}V0Z", stone);
                e.Shape($"M4 0V{-height + 34}L0 {-height}L20 {-height + 24}V0Z", stone.Dark(0.26f));
            });
        e.Shape("M-70 0Q-50 -26 0 -22Q50 -26 70 0Z", stone.Dark(0.12f));
    }

    private static void Rock(Easel e)
    {
        Ink stone = "#A08A7E";
        e.Shape("M-72 0L-66 -64L-28 -118L30 -124L70 -70L74 0Z", stone);
        e.Shape("M-28 -118L30 -124L12 -70L-40 -56Z", stone.Lit(0.4f));
        e.Shape("M30 -124L70 -70L74 0H20L12 -70Z", stone.Dark(0.3f));
        e.Line("M-60 -26L-30 -44L-8 -30L14 -46", "#E0A84A", 8);
    }

    private static void Coins(Easel e)
    {
        foreach (var (x, count) in new[] { (-44f, 3), (42f, 4), (0f, 7) })
            for (var i = 0; i < count; i++)
            {
                // Coins are 17 high and rise by 17, so they meet exactly. Odd ones shift 4 to the
                // right, and the oval below repeats that shift to stay centred on the top coin: in
                // the stack of four that is i = 3, at y -69.
                e.Box(x - 40 + i % 2 * 4, -18 - i * 17, 80, 17, i % 2 == 0 ? Brass : Brass.Lit(0.2f), 7);
                if (i == count - 1)
                    e.Oval(x + i % 2 * 4, -18 - i * 17, 39, 9, "#F3D58A");
            }
    }

    private static void Pearl(Easel e)
    {
        Ink shell = "#B9A0A8";
        e.Form("M-76 -50C-84 -130 -40 -166 0 -166C40 -166 84 -130 76 -50Q0 -84 -76 -50Z", shell, 0.14f);
        e.Line("M0 -82V-156M-34 -76L-44 -146M34 -76L44 -146M-58 -66L-72 -112M58 -66L72 -112", shell.Lit(0.5f), 5);
        e.Form("M-80 -50Q0 -78 80 -50Q64 0 0 0Q-64 0 -80 -50Z", shell.Dark(0.12f), 0.2f);
        e.Ball(0, -68, 31, 31, "#F4EEE8", 0.2f);
        e.Oval(-10, -78, 8, 7, "#FFFFFF");
    }

    private static void Shell(Easel e, Ink bright)
    {
        var pink = ((Ink)"#E6B49A").Mix(bright, 0.2f);
        e.Form("M0 0L-84 -70Q-92 -130 -48 -146Q0 -172 48 -146Q92 -130 84 -70Z", pink, 0.14f);
        e.Line("M0 -8V-154M-4 -10L-42 -140M4 -10L42 -140M-8 -14L-76 -100M8 -14L76 -100", pink.Dark(0.26f), 6);
        e.Form("M-26 -22H26V0H-26Z", pink.Dark(0.1f));
    }

    private static void Coral(Easel e, Ink bright)
    {
        var coral = bright.Mix("#E06A54", 0.6f);
        e.Line(
            "M0 0V-150M0 -40Q-50 -60 -56 -126M0 -60Q46 -74 60 -136M-40 -80Q-74 -84 -84 -112M46 -92Q80 -92 90 -118M0 -104Q-22 -120 -24 "
                + "-154M0 -112Q22 -130 24 -164",
            coral.Dark(0.14f),
            15);
        // A thinner, lighter pass follows the trunk and the two largest branches a few units to
        // the left, so the strokes look rounded. Moving one of those branches means editing both
        // paths.
        e.Line("M-4 -4V-146M-6 -44Q-52 -64 -58 -122M2 -64Q42 -78 56 -132", coral.Lit(0.2f), 6);
    }

    private static void Egg(Easel e, Ink bright)
    {
        var egg = Easel.Path("M0 -164C44 -164 66 -104 66 -66C66 -22 38 0 0 0C-38 0 -66 -22 -66 -66C-66 -104 -44 -164 0 -164Z");
        e.Shape(egg, "#F3ECDD");
        // Common keeps the area that both outlines cover. The bands run from -80 to 80 while the
        // egg reaches 66 to either side, so without it they would stick out.
        e.Shape(Easel.Common(egg, Easel.Path("M-80 -112Q0 -92 80 -112V-84Q0 -64 -80 -84Z")), bright);
        e.Shape(Easel.Common(egg, Easel.Path("M-80 -44Q0 -24 80 -44V-22Q0 -2 -80 -22Z")), bright);
        for (var i = 0; i < 5; i++)
            e.Shape($"M{-44 + i * 22} -72l9 11l-9 11l-9 -11Z", i % 2 == 0 ? "#3C6E8F" : "#D9A441");
        e.Line("M0 -148V-124M-14 -140L14 -130M14 -140L-14 -130", "#3C6E8F", 4);
        // The shadow is a tall shape over the right side, cut to the egg as well, and goes on last
        // so that it darkens the pattern along with the shell.
        e.Shape(Easel.Common(egg, Easel.Path("M30 -180Q64 -80 22 20H120V-180Z")), ((Ink)"#1A0E20").Sheer(0.2f));
    }

    private static void Ship(Easel e, Ink bright)
    {
        e.Line("M-4 -30V-190M42 -30V-140", "#5A3A28", 6);
        e.Form("M-12 -180Q-84 -150 -78 -60Q-40 -50 -12 -58Z", "#F0E6D2", 0.14f);
        e.Form("M4 -186Q64 -140 56 -56Q24 -50 4 -58Z", "#F0E6D2", 0.3f);
        e.Shape("M-76 -104Q-44 -100 -12 -104V-84Q-46 -80 -79 -82Z", bright);
        e.Shape("M-4 -190L36 -200L-4 -208Z", bright);
        // The hull is painted after the masts because they reach down to y -30, inside the hull,
        // and it must cover their feet.
        e.Form("M-104 -46Q0 -22 100 -52Q88 -2 56 0H-56Q-92 -4 -104 -46Z", Wood, 0.2f);
        e.Line("M-88 -26Q0 -8 84 -30", Wood.Lit(0.4f), 5);
    }

    private static void House(Easel e, Ink bright)
    {
        e.Box(-56, -88, 112, 88, "#EADFC8", 0, 0.2f);
        e.Box(26, -146, 20, 44, "#8A5A48", 0);
        e.Form("M-78 -82L0 -152L78 -82Z", bright, 0.2f);
        e.Flat(-15, -50, 30, 50, "#6B4430", 2);
        e.Flat(-45, -70, 22, 23, "#F4C65E", 2);
        e.Flat(22, -70, 22, 23, "#F4C65E", 2);
        e.Line("M36 -156q-12 -14 2 -26q14 -12 2 -26", ((Ink)"#E6EAF0").Sheer(0.4f), 9);
    }

    private static void Tower(Easel e, Ink bright)
    {
        var stone = ((Ink)"#D6B488").Mix(bright, 0.15f);
        e.Form("M-48 0L-40 -130H40L48 0Z", stone, 0.2f);
        e.Shape("M-52 -130V-172H-32V-154H-11V-172H11V-154H32V-172H52V-130Z", stone.Lit(0.2f));
        e.Shape("M28 -130V-154H32V-172H52V-130Z", stone.Dark(0.2f));
        e.Shape("M-17 0V-40Q0 -64 17 -40V0Z", "#4A3430");
        e.Flat(-7, -108, 14, 27, "#4A3430", 6);
        e.Line("M-38 -74H-18M20 -84H38M-42 -34H-26M24 -56H40", stone.Dark(0.26f), 4);
    }

    private static void Cube(Easel e)
    {
        Ink[] top = ["#E9E3D5", "#D9A441", "#3F7FB0", "#C8493F"];
        // Paints nine stickers on one slanted face. The from point is a corner of the face, and
        // right and down are the steps to the next column and row, so three steps span it: from
        // (0, -152), three times (24, 12) gives (72, -116), a corner of the dark outline. That
        // outline must already be painted, as it shows through the gaps.
        void Face(float fromX, float fromY, float rightX, float rightY, float downX, float downY, int first, float shade)
        {
            for (var i = 0; i < 9; i++)
            {
                // Column and row come from i % 3 and the integer division i / 3. An inset of 0.06
                // plus a width of 0.88 leaves another 0.06 at the far side, so neighbouring
                // stickers are 0.12 of a step apart.
                var (a, b) = (i % 3 + 0.06f, i / 3 + 0.06f);
                var (x, y) = (fromX + rightX * a + downX * b, fromY + rightY * a + downY * b);
                // The square of i is 0 modulo 4 for even i and 1 for odd i, so a face becomes a
                // chequer of two neighbouring palette entries. With first = 2, i from 0 to 3 picks
                // entries 2, 3, 2, 3.
                e.Shape(
                    $"M{x} {y}l{rightX * 0.88f} {rightY * 0.88f}l{downX * 0.88f} {downY * 0.88f}l{-rightX * 0.88f} {-rightY * 0.88f}Z",
                    top[(first + i * i) % 4].Dark(shade));
            }
        }

        e.Shape("M0 -152L72 -116V-36L0 0L-72 -36V-116Z", "#23202A");
        // The three faces start at corners of the outline above, so both must change together. The
        // downward step of 26.6 covers 79.8 of its 80-unit side, and the shade grows from the top
        // face to the left and then the right.
        Face(0, -152, 24, 12, -24, 12, 0, 0);
        Face(-72, -116, 24, 12, 0, 26.6f, 1, 0.06f);
        Face(0, -80, 24, -12, 0, 26.6f, 2, 0.26f);
    }

    private static void Chest(Easel e)
    {
        e.Form("M-96 -10Q-96 -74 0 -74Q96 -74 96 -10Z", Wood.Lit(0.1f), 0.14f);
        e.Box(-96, -12, 192, 140, Wood, 4, 0.1f);
        foreach (var x in new[] { -70, 50 })
            e.Flat(x, -66, 20, 194, "#4A4652", 2);
        e.Flat(-96, -18, 192, 12, "#4A4652");
        e.Box(-17, -24, 34, 42, Brass, 5);
        e.Oval(0, -6, 5, 7, "#4A3420");
    }

    private static void Truck(Easel e, Ink bright)
    {
        e.Form("M-30 -130H88V-34H-30Z", bright, 0.14f);
        e.Line("M-22 -110H80M-22 -58H80", bright.Lit(0.55f), 6);
        for (var i = 0; i < 5; i++)
            e.Shape($"M{-10 + i * 20} -96l9 12l-9 12l-9 -12Z", i % 2 == 0 ? "#F0E2C4" : "#3C6E8F");
        e.Form("M-94 -34V-72L-74 -104H-34V-34Z", bright.Dark(0.24f), 0.16f);
        e.Shape("M-84 -70L-70 -94H-46V-70Z", "#BFE0EA");
        e.Flat(-98, -38, 190, 14, "#3A3F4A", 3);
        foreach (var x in new[] { -62, 20, 64 })
        {
            e.Ball(x, -20, 22, 22, "#23262E");
            e.Oval(x, -20, 9, 9, "#B9C2CC");
        }
    }

    private static void Queen(Easel e)
    {
        Ink ivory = "#EADFC8";
        // At is used here for its scale alone: the piece is drawn in smaller units and enlarged by
        // 1.2, so its foot at y 24 lands at 28.8. Knight has the same scale and foot, which keeps
        // the two pieces matched.
        e.At(0, 0, 0, 1.2f, () =>
        {
            e.Form("M-24 -86L-36 -130L-17 -110L0 -136L17 -110L36 -130L24 -86Z", ivory, 0.3f);
            e.Form("M-20 -76Q-10 -40 -24 24H24Q10 -40 20 -76Z", ivory, 0.3f);
            e.Ball(0, -140, 8, 8, ivory);
            e.Flat(-28, -90, 56, 10, "#F3EBDA", 5);
            e.Flat(-22, -77, 44, 8, "#D8C8A4", 4);
        });
    }

    private static void Knight(Easel e)
    {
        Ink ebony = "#5A4048";
        e.At(0, 0, 0, 1.2f, () =>
        {
            e.Form("M-28 24Q-10 -20 -22 -56Q-50 -52 -58 -76Q-44 -116 -8 -132L-4 -148L12 -132Q48 -106 34 -40Q28 -8 30 24Z", ebony, 0.2f);
            e.Oval(-12, -100, 4.5f, 4.5f, "#EADFC8");
            e.Line("M10 -118Q34 -94 24 -50", ebony.Lit(0.3f), 5);
            e.Line("M-50 -76L-42 -78", "#EADFC8", 3);
        });
    }

    private static void Kite(Easel e, Ink bright)
    {
        e.Line("M0 0Q-40 -90 30 -190", ((Ink)"#F0E6D2").Sheer(0.8f), 2.5f);
        e.At(34, -290, 18, 1.05f, () =>
        {
            // Two halves are painted first, then a cream triangle over the upper left and a gold
            // one over the lower right. What remains of bright is the lower left, lit, and the
            // upper right, darkened, so the sail shows four colours.
            e.Shape("M0 -110L-72 -24L0 96Z", bright.Lit(0.1f));
            e.Shape("M0 -110L72 -24L0 96Z", bright.Dark(0.2f));
            e.Shape("M0 -110L-72 -24H0Z", "#F0E2C4");
            e.Shape("M0 -24H72L0 96Z", "#D9A441");
            e.Line("M0 96Q-34 130 0 156Q34 186 0 214", "#F0E2C4", 4);
            foreach (var (x, y) in new[] { (-14f, 122f), (12f, 166f), (6f, 206f) })
                e.Shape($"M{x} {y}l-17 -9v18ZM{x} {y}l17 -9v18Z", bright);
        });
    }

    private static void Pinwheel(Easel e, Ink bright)
    {
        e.Form("M-6 80L-5 -130H5L6 80Z", Wood, 0.4f);
        // The sails are 90 degrees apart, starting at 14, and opposite ones share their colours
        // because i % 2 repeats after two. The lambda reads the loop variable i, which the rounds
        // share, so At has to run it at once.
        for (var i = 0; i < 4; i++)
            e.At(0, -140, i * 90 + 14, 1, () =>
            {
                e.Shape("M0 0L-6 -96L62 -58Z", i % 2 == 0 ? bright : "#F0E2C4");
                e.Shape("M0 0L62 -58L30 -22Z", i % 2 == 0 ? bright.Dark(0.3f) : "#BFAE90");
            });
        e.Ball(0, -140, 10, 10, Brass);
    }

    private static void Feather(Easel e, Ink bright)
    {
        foreach (var (turn, colour) in new[] { (-22f, bright), (20f, (Ink)"#3F86A8"), (0f, (Ink)"#D9A441") })
            e.At(0, 30, turn, 1, () =>
            {
                e.Form("M0 -60C-40 -110 -38 -190 0 -246C38 -190 40 -110 0 -60Z", colour, 0.3f);
                e.Line("M0 30V-226", "#F3ECDD", 4);
            });
    }

    private static void Mirror(Easel e, Ink bright)
    {
        e.Form("M-11 70L-9 -50H9L11 70Z", bright.Dark(0.1f), 0.4f);
        e.Ball(0, -124, 68, 80, bright, 0.1f);
        e.Oval(0, -124, 54, 66, "#BFD6E0");
        // Must describe the same ellipse as the glass oval above, because the glint is cut to this
        // path.
        var glass = Easel.OvalPath(0, -124, 54, 66);
        e.Shape(Easel.Common(glass, Easel.Path("M-60 -96L20 -200H52L-40 -70Z")), ((Ink)"#FFFFFF").Sheer(0.6f));
    }

    private static void Mask(Easel e, Ink bright)
    {
        e.Flat(-6, -80, 12, 140, Wood, 5);
        e.Form(Easel.Smooth([(-64, -210), (0, -228), (64, -210), (68, -140), (38, -78), (0, -58), (-38, -78), (-68, -140)]), bright, 0.14f);
        // Half of the face is described once and multiplied by side, which mirrors it about x 0:
        // the inner eye corner lies at -12 in one round and at 12 in the other.
        foreach (var side in new[] { -1, 1 })
        {
            e.Shape(Easel.Smooth([(side * 12, -152), (side * 30, -168), (side * 50, -154), (side * 30, -142)]), "#2A1D24");
            e.Line($"M{side * 10} -178Q{side * 32} -194 {side * 56} -176", "#F0E2C4", 8);
            e.Oval(side * 40, -116, 11, 11, "#F0E2C4");
        }

        e.Shape("M-30 -104Q0 -92 30 -104Q16 -72 0 -72Q-16 -72 -30 -104Z", "#2A1D24");
        e.Line("M0 -152V-118", "#F0E2C4", 8);
        e.Shape("M0 -222L12 -202L0 -182L-12 -202Z", Brass);
    }

    private static void Puppet(Easel e, Ink bright)
    {
        e.Form("M-46 40Q-40 -60 -24 -82H24Q40 -60 46 40Z", bright, 0.2f);
        e.Line("M-26 -64L-76 -96M26 -64L76 -100", bright.Dark(0.1f), 23);
        e.Ball(-82, -100, 13, 13, "#E0B48C");
        e.Ball(82, -104, 13, 13, "#E0B48C");
        e.Ball(0, -122, 40, 44, "#E0B48C", 0.16f);
        e.Oval(-14, -126, 4.5f, 5, "#1B1416");
        e.Oval(14, -126, 4.5f, 5, "#1B1416");
        e.Ball(0, -114, 7, 7, "#C8604A");
        e.Line("M-15 -98Q0 -86 15 -98", "#8A3A34", 4);
        e.Form("M-40 -146L-46 -194L-22 -172L0 -204L22 -172L46 -194L40 -146Z", Brass, 0.2f);
    }

    private static void Gloves(Easel e, Ink bright)
    {
        foreach (var (turn, colour) in new[] { (-24f, bright.Dark(0.18f)), (12f, bright) })
            e.At(0, 10, turn, 1, () =>
            {
                // Fingers stand at x -26, -9, 8 and 25 and fan from -9 to 9 degrees. The middle
                // two start 12 higher, and the lower ends lie within the palm, which is painted
                // later and hides them.
                for (var i = 0; i < 4; i++)
                    e.At(-26 + i * 17, -122, -9 + i * 6, 1, () => e.Box(-9, -58 - (i is 1 or 2 ? 12 : 0), 18, 84, colour, 9));
                e.At(38, -84, 42, 1, () => e.Box(-9, -48, 19, 66, colour, 9));
                e.Form("M-36 -120Q0 -130 36 -120L30 -50L34 30H-34L-30 -50Z", colour, 0.2f);
                e.Box(-38, 14, 76, 20, colour.Lit(0.35f), 7);
            });
    }

    private static void Shoes(Easel e, Ink bright)
    {
        foreach (var (x, y, colour) in new[] { (18f, 6f, bright.Dark(0.2f)), (-12f, 44f, bright) })
            e.At(x, y, -8, 1, () =>
            {
                e.Form("M-84 30Q-84 -4 -46 -8L6 -66H62Q72 -10 66 36H-84Z", colour, 0.14f);
                e.Flat(-90, 30, 160, 15, "#3A2A26", 6);
                e.Line("M-34 -16L-18 0M-20 -32L-4 -16M-6 -48L10 -32", "#F3ECDD", 6);
                e.Shape("M10 -68H62V-54H0Z", "#F0E2C4");
            });
    }

    private static void Rose(Easel e, Ink bright)
    {
        // This choice is the one effect the caller's ink has on the rose. A clearly red ink, such
        // as red 200 with green 60, passes 200 > 150 and gets the lighter tone; otherwise the
        // deeper red is used.
        Ink red = bright.Red > bright.Green + 90 ? "#D8566A" : "#C4384A";
        e.Line("M0 80Q-6 -40 4 -130", "#4F7A4A", 8);
        e.Form("M0 -50Q-50 -92 -76 -62Q-54 -30 0 -40Z", "#5E8A54", 0.3f);
        e.Form("M2 -72Q44 -114 74 -90Q54 -54 2 -60Z", "#4F7A4A", 0.3f);
        e.Form(Easel.Smooth([(-58, -168), (-30, -216), (28, -218), (60, -170), (40, -124), (0, -108), (-40, -124)]), red, 0.18f);
        e.Shape("M-58 -166Q-20 -156 0 -108Q-46 -114 -58 -166ZM60 -168Q22 -152 0 -108Q46 -112 60 -168Z", red.Lit(0.16f));
        e.Shape(Easel.Smooth([(-28, -186), (0, -204), (30, -186), (16, -158), (-14, -158)]), red.Dark(0.26f));
        e.Shape(Easel.Smooth([(-14, -184), (4, -194), (16, -182), (2, -168)]), red.Lit(0.1f));
    }

    private static void Lotus(Easel e, Ink bright)
    {
        var pink = bright.Mix("#E6A0A8", 0.65f);
        // Petals go from the outermost pair to the upright one, so inner petals overlap outer
        // ones. Within a pair the positive turn has the larger shade, which makes one side of the
        // flower darker.
        foreach (var (turn, shade) in new[] { (-74f, 0.12f), (74f, 0.26f), (-48f, 0.06f), (48f, 0.18f), (-24f, 0f), (24f, 0.1f), (0f, 0f) })
            e.At(0, -12, turn, 1, () =>
            {
                e.Shape("M0 8Q-36 -50 0 -126Q36 -50 0 8Z", pink.Dark(shade));
                e.Shape("M0 -126Q-20 -90 -15 -66Q0 -84 15 -66Q20 -90 0 -126Z", pink.Dark(shade).Lit(0.3f));
            });
        e.Form("M-56 -16Q0 10 56 -16Q40 6 0 6Q-40 6 -56 -16Z", "#5E8A54");
    }

    private static void Bunch(Easel e, Ink bright)
    {
        foreach (var x in new[] { -60, -30, 0, 30, 60 })
            e.Line($"M0 110L{x} -40", "#4F7A4A", 7);
        foreach (var (x, y) in new[] { (-74f, 4f), (74f, 8f), (-40f, 26f), (44f, 28f) })
            e.Oval(x, y, 30, 15, "#5E8A54");
        foreach (var (x, y, i) in new[]
        {
            (-70f, -40f, 0),
            (70f, -34f, 1),
            (-36f, -84f, 1),
            (38f, -86f, 0),
            (0f, -44f, 2),
            (-2f, -124f, 2),
        })
        {
            var colour = i switch { 0 => bright, 1 => (Ink)"#F3ECDD", _ => bright.Lit(0.4f) };
            // Seven petals are spread evenly, about 51.4 degrees apart. A petal is centred 20 out
            // with a half length of 16, so it starts 4 from the middle, where the brass centre of
            // radius 11 covers its root.
            for (var j = 0; j < 7; j++)
                e.At(x, y, j * 360f / 7, 1, () => e.Oval(0, -20, 9, 16, colour.Dark(j is 2 or 3 ? 0.16f : 0)));
            e.Ball(x, y, 11, 11, Brass);
        }

        e.Form("M-50 62H50L30 130H-30Z", "#E4D3B4", 0.2f);
    }

    private static void Leaf(Easel e)
    {
        Ink green = "#5E9A5A";
        e.Line("M-6 90Q0 20 0 -40", "#6F8A4E", 10);
        e.Form("M0 -20C-66 -64 -84 -150 -52 -204C-36 -236 -8 -256 18 -270C56 -230 76 -176 64 -120C56 -76 30 -40 0 -20Z", green, 0.3f);
        e.Line("M0 -26Q-4 -150 14 -252", green.Lit(0.4f), 6);
        e.Line("M0 -70L-42 -106M0 -112L-52 -154M0 -156L-44 -196M0 -84L42 -116M2 -126L52 -162M4 -170L48 -206", green.Lit(0.24f), 4);
    }

    private static void Bamboo(Easel e)
    {
        Ink green = "#7E9F52";
        foreach (var (x, turn, top) in new[] { (18f, 7f, -250f), (-14f, -3f, -330f) })
            e.At(x, 0, turn, 1, () =>
            {
                e.Form($"M-13 110V{top}H13V110Z", green, 0.4f);
                // Joints start 50 below the top and repeat at steps of 62 while y is less than 60.
                // The stalk with top -250 gets five, at -200, -138, -76, -14 and 48; the one with
                // top -330 gets six.
                for (var y = top + 50; y < 60; y += 62)
                    e.Line($"M-15 {y}H15", green.Lit(0.4f), 6);
                // The offsets tie the leaves to the joints: 48 is beside the first joint and 112
                // is exactly the second, so change them together with the joint spacing.
                foreach (var (leaf, side) in new[] { (top + 48, -1), (top + 112, 1) })
                    e.At(side * 12, leaf, side * 62, 1, () => e.Form("M0 0Q-14 -44 0 -90Q14 -44 0 0Z", "#5E8A4A", 0.4f));
            });
    }

    private static void Reeds(Easel e)
    {
        foreach (var (turn, height) in new[] { (-15f, 210f), (-5f, 280f), (5f, 240f), (14f, 190f) })
            e.At(0, 70, turn, 1, () =>
            {
                e.Line($"M0 40V{-height}", "#8FA05A", 6);
                // The head reaches from 20 below the stem's tip to 54 above it, so it hides the
                // tip whatever the height.
                e.Form($"M-11 {-height + 20}Q-12 {-height - 40} 0 {-height - 54}Q12 {-height - 40} 11 {-height + 20}Z", "#8A5A38", 0.36f);
            });
        e.Line("M-10 30Q-60 -60 -74 -150M10 30Q60 -40 84 -110", "#7E9554", 10);
    }

    private static void Seedling(Easel e, Ink bright)
    {
        e.Line("M0 -66Q-4 -110 2 -160", "#6B8A4A", 8);
        e.Form("M0 -110Q-30 -160 -78 -142Q-60 -98 0 -110Z", "#7EA85A", 0.3f);
        e.Form("M2 -128Q28 -182 78 -166Q62 -116 2 -128Z", "#5E8E4A", 0.3f);
        e.Form("M2 -156Q-20 -196 2 -222Q26 -196 2 -156Z", "#8FB468", 0.3f);
        e.Form("M-54 -66H54L40 0H-40Z", bright.Mix("#B9683F", 0.5f), 0.2f);
        e.Box(-62, -80, 124, 21, bright.Mix("#B9683F", 0.5f).Lit(0.2f), 5);
    }

    private static void Cactus(Easel e, Ink bright)
    {
        Ink green = "#5E8E5A";
        // The arms are thick strokes that begin at x -22 and 22, inside the trunk's half width of
        // 29, so the trunk painted next hides the joins.
        e.Line("M-22 -96H-56V-134M22 -84H58V-126", green.Dark(0.14f), 23);
        e.Form("M-29 -60V-160Q0 -196 29 -160V-60Z", green, 0.26f);
        e.Line("M-10 -80V-160M10 -80V-160", green.Lit(0.35f), 3);
        e.Ball(4, -186, 15, 13, "#E0708A");
        e.Form("M-50 -66H50L38 0H-38Z", bright.Mix("#B9683F", 0.5f), 0.2f);
        e.Box(-58, -78, 116, 20, bright.Mix("#B9683F", 0.5f).Lit(0.2f), 5);
    }

    private static void Medal(Easel e, Ink bright)
    {
        e.Shape("M-78 -130L-50 -130L14 -8L-12 4Z", bright.Lit(0.1f));
        e.Shape("M78 -130L50 -130L-14 -8L12 4Z", bright.Dark(0.2f));
        e.Ball(0, 34, 50, 50, Brass, 0.12f);
        e.Oval(0, 34, 37, 37, Brass.Lit(0.35f));
        e.Shape("M0 6L9 26L30 28L14 42L19 62L0 51L-19 62L-14 42L-30 28L-9 26Z", Brass.Dark(0.26f));
    }

    private static void Beads(Easel e, Ink bright)
    {
        for (var row = 0; row < 3; row++)
            for (var i = 0; i < 13; i++)
            {
                // Runs from 0 to 1 along the strand. Thirteen beads have 12 gaps, hence the
                // divisor, and it is a float because integer division would give 0 for all but the
                // last bead.
                var share = i / 12f;
                var x = -78 - row * 9 + share * (156 + row * 18);
                // Half a sine wave makes the strand hang: both ends are at about y -118 and the
                // seventh bead is lowest, at -34, 0 and 34 for the three rows.
                var y = -118 + MathF.Sin(share * MathF.PI) * (84 + row * 34);
                // Adding the row number shifts the cream beads by one place from strand to strand.
                // The rest are blue in the middle strand and the caller's ink in the other two.
                e.Ball(x, y, 11, 11, (i + row) % 3 == 0 ? "#F0E2C4" : row == 1 ? (Ink)"#3F7FA6" : bright);
            }
    }

    private static void Pendant(Easel e, Ink bright)
    {
        Ink silver = "#D3DAE2";
        // Both halves of the cord meet at (0, -44), the top point of the pendant, so the two must
        // be moved together.
        e.Line("M-70 -130Q-40 -60 0 -44Q40 -60 70 -130", silver.Dark(0.2f), 5);
        e.Form("M0 -44L22 -10L60 10L22 30L0 82L-22 30L-60 10L-22 -10Z", silver, 0.16f);
        e.Ball(0, 10, 13, 13, bright);
        e.Line("M0 -24V-12M0 34V56M-38 10H-26M26 10H38", silver.Dark(0.34f), 4);
    }
}
