/*
 * Draws vessels, food and produce as layered vector shapes on an Easel. The table All maps a text
 * key to a Thing, which pairs a way of carrying with a drawing method taking the easel and a
 * bright ink. A drawing paints from back to front around a local origin with y growing downwards,
 * so the order of calls decides what hides what. Items for the palm rest near y 0, while those
 * carried in the arm reach down to about 130. Wisps and Basket are shared helpers: steam goes on
 * before its vessel, the basket after its contents.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>What is eaten, drunk and harvested, and what it is kept in.</summary>
public static class Food
{
    /// <summary>
    /// Semi-transparent, so whatever lies behind the steam still shows through. The drawing methods
    /// read it when they run, not when the table is built.
    /// </summary>
    private static readonly Ink Steam = ((Ink)"#E6EAF0").Sheer(0.34f);

    /// <summary>
    /// Entries go through the indexer, so a repeated key would silently replace the earlier entry
    /// instead of throwing. A method with a different signature is wrapped in a lambda that
    /// discards the ink or supplies fixed values, as sack and rice do by calling Sack with
    /// different fillings.
    /// </summary>
    public static readonly Dictionary<string, Thing> All = new()
    {
        ["cup"] = new(Way.OnPalm, Cup),
        ["teapot"] = new(Way.OnPalm, Teapot),
        ["coffee-pot"] = new(Way.OnPalm, (easel, _) => CoffeePot(easel)),
        ["jug"] = new(Way.InArm, (easel, bright) => Jug(easel, bright)),
        ["jar"] = new(Way.OnPalm, Jar),
        ["bowl"] = new(Way.OnPalm, Bowl),
        ["spoon"] = new(Way.Held, (easel, _) => Spoon(easel)),
        ["pot"] = new(Way.InArm, (easel, _) => Pot(easel)),
        ["bread"] = new(Way.InArm, (easel, _) => Bread(easel)),
        ["fruit"] = new(Way.InArm, Fruit),
        ["sack"] = new(Way.InArm, (easel, _) => Sack(easel, "#5A3222")),
        ["rice"] = new(Way.InArm, (easel, _) => Sack(easel, "#EFE8D8")),
        ["bucket"] = new(Way.InArm, (easel, _) => Bucket(easel)),
        ["apple"] = new(Way.OnPalm, (easel, _) => Apple(easel, "#C4443A")),
        ["cherries"] = new(Way.Held, (easel, _) => Sprig(easel, "#B8322F", 17)),
        ["olives"] = new(Way.Held, (easel, _) => Sprig(easel, "#6E7A3C", 12)),
        ["dates"] = new(Way.Held, (easel, _) => Sprig(easel, "#B8702C", 14)),
        ["peppers"] = new(Way.Held, (easel, _) => Peppers(easel)),
        ["wheat"] = new(Way.Held, (easel, _) => Wheat(easel)),
        ["root"] = new(Way.Held, (easel, _) => Root(easel)),
        ["fish"] = new(Way.Held, (easel, _) => Fish(easel)),
        ["honey"] = new(Way.OnPalm, (easel, _) => Honey(easel)),
        ["bottle"] = new(Way.Held, Bottle),
        ["cheese"] = new(Way.OnPalm, (easel, _) => Cheese(easel)),
        ["pancakes"] = new(Way.OnPalm, (easel, _) => Pancakes(easel)),
    };

    /// <summary>
    /// Two mirrored strokes start at height y and climb 76 units in two relative curves of 38.
    /// Callers pass a y close to the top of the vessel; Cup passes -104, so its steam ends at -180.
    /// </summary>
    private static void Wisps(Easel e, float y) =>
        e.Line($"M-18 {y}q-16 -20 0 -38q16 -18 0 -38M18 {y}q16 -20 0 -38q-16 -18 0 -38", Steam, 8);

    private static void Cup(Easel e, Ink bright)
    {
        Wisps(e, -104);
        e.Line("M48 -78Q96 -82 84 -46Q74 -22 40 -24", bright.Dark(0.2f), 11);
        e.Form("M-60 -92H60Q62 -10 26 0H-26Q-62 -10 -60 -92Z", bright, 0.2f);
        e.Oval(0, -92, 60, 13, bright.Lit(0.45f));
        e.Oval(0, -91, 50, 9, "#5A3222");
        e.Line("M-56 -58Q0 -44 56 -58", bright.Lit(0.5f), 6);
    }

    private static void Teapot(Easel e, Ink bright)
    {
        Wisps(e, -150);
        // Handle and spout come first because their inner ends run into the body, which must cover
        // them.
        e.Line("M58 -96Q118 -100 104 -48Q92 -14 52 -20", bright.Dark(0.24f), 12);
        e.Form("M-48 -40Q-96 -50 -104 -112L-88 -118Q-78 -80 -44 -84Z", bright.Dark(0.08f));
        e.Form("M-64 -64C-64 -112 -30 -122 0 -122C30 -122 66 -112 66 -64C66 -18 36 0 0 0C-36 0 -64 -18 -64 -64Z", bright, 0.18f);
        e.Form("M-34 -116Q0 -146 34 -116Z", bright.Lit(0.2f));
        e.Ball(0, -140, 10, 10, bright.Lit(0.45f));
        e.Line("M-60 -70Q0 -52 62 -70", bright.Lit(0.5f), 6);
    }

    private static void CoffeePot(Easel e)
    {
        Ink copper = "#C77B42";
        Wisps(e, -172);
        e.Form("M-32 -120Q-80 -130 -100 -160L-90 -168Q-60 -150 -28 -148Z", copper.Dark(0.1f));
        e.Line("M34 -130Q88 -124 76 -70Q70 -44 48 -40", "#5A3A28", 12);
        e.Form("M-30 -150H30C28 -110 60 -70 58 -30C56 -6 30 0 0 0C-30 0 -56 -6 -58 -30C-60 -70 -28 -110 -30 -150Z", copper, 0.2f);
        e.Form("M-34 -150Q0 -186 34 -150Z", copper.Lit(0.2f));
        e.Ball(0, -176, 9, 9, "#E9C070");
        e.Line("M-34 -112Q0 -102 34 -112M-54 -46Q0 -32 54 -46", copper.Lit(0.4f), 5);
    }

    private static void Jug(Easel e, Ink bright)
    {
        Ink clay = "#B9683F";
        e.Line("M34 -88Q98 -84 74 -10", clay.Dark(0.2f), 15);
        e.Form("M-34 -104H34C30 -70 42 -46 70 -14C98 24 90 90 64 126H-64C-90 90 -98 24 -70 -14C-42 -46 -30 -70 -34 -104Z", clay, 0.16f);
        e.Form("M-44 -116H44V-96H-44Z", clay.Lit(0.2f), 0.3f);
        e.Line("M-76 0L-52 20L-28 0L-4 20L20 0L44 20L76 -2", bright.Lit(0.3f), 6);
        e.Line("M-62 -22Q0 -8 62 -22M-84 34Q0 54 84 34", bright.Lit(0.3f), 5);
    }

    private static void Jar(Easel e, Ink bright)
    {
        e.Form(
            "M-52 -112H52Q64 -100 62 -60V-14Q62 0 48 0H-48Q-62 0 -62 -14V-60Q-64 -100 -52 -112Z",
            ((Ink)"#B7473A").Mix(bright, 0.3f),
            0.16f);
        e.Line("M-46 -94V-22", ((Ink)"#FFF6E6").Sheer(0.45f), 7);
        e.Flat(-40, -78, 80, 44, "#F0E2C4", 4);
        e.Line("M-26 -64H26M-26 -50H12", "#8A6A3A", 4);
        e.Form("M-58 -140H58L64 -106H-64Z", bright, 0.2f);
    }

    private static void Bowl(Easel e, Ink bright)
    {
        Wisps(e, -96);
        e.Form("M-62 -74Q-40 -112 0 -108Q40 -112 62 -74Z", "#F3ECDD", 0.2f, 0.16f);
        e.Form("M-82 -78H82Q80 -14 30 0H-30Q-80 -14 -82 -78Z", bright, 0.18f);
        e.Line("M-76 -56Q0 -40 76 -56", bright.Lit(0.5f), 6);
    }

    private static void Spoon(Easel e)
    {
        Ink wood = "#B98450";
        e.Flat(-7, -110, 14, 170, wood, 6);
        e.Ball(0, -148, 33, 47, wood, 0.2f);
        // The hollow is smaller than the head and shifted by 2 up and left, so the rim is 8 wide
        // on the left and 12 on the right, which gives it thickness.
        e.Oval(-2, -150, 23, 35, wood.Dark(0.26f));
    }

    private static void Pot(Easel e)
    {
        Ink iron = "#5A6270";
        Wisps(e, -72);
        e.Line("M52 -150L22 -44", "#B98450", 12);
        e.Form("M-92 -40H92Q98 60 70 126H-70Q-98 60 -92 -40Z", iron, 0.14f);
        e.Oval(0, -40, 94, 23, iron.Lit(0.3f));
        e.Oval(0, -38, 80, 16, "#B4532E");
        e.Oval(-26, -40, 12, 6, "#E0A23A");
        e.Oval(18, -34, 10, 5, "#7E9A4A");
        e.Line("M-94 -10Q-122 0 -104 30M94 -10Q122 0 104 30", iron.Dark(0.2f), 11);
    }

    private static void Basket(Easel e)
    {
        Ink straw = "#C0905A";
        e.Form("M-94 16H94L76 130H-76Z", straw, 0.12f);
        // The weave lines get shorter going down to follow the sloping sides: at y 44 the line
        // runs from -88 to 88, at y 96 from -78 to 78.
        for (var i = 0; i < 3; i++)
            e.Line($"M{-88 + i * 5} {44 + i * 26}H{88 - i * 5}", straw.Dark(0.26f), 4);
        e.Box(-100, 4, 200, 22, straw.Lit(0.2f), 10);
    }

    private static void Bread(Easel e)
    {
        // The loaves end at about y 40, below the basket's top band, so the basket has to be
        // painted after them to hide the flat ends.
        foreach (var (x, turn, colour) in new[] { (-46f, -14f, "#D9A15C"), (44f, 15f, "#C98A48"), (2f, 1f, "#E0AE6C") })
            e.At(x, 20, turn, 1, () =>
            {
                e.Form("M-26 20V-90Q-24 -130 0 -134Q24 -130 26 -90V20Z", colour, 0.24f);
                e.Line("M-14 -96L14 -108M-14 -66L14 -78M-14 -36L14 -48", ((Ink)colour).Lit(0.5f), 7);
            });
        Basket(e);
    }

    private static void Fruit(Easel e, Ink bright)
    {
        Ink[] colours = ["#C4443A", "#E08A34", "#D9B23E", "#8E3B56", "#7E9A4A"];
        for (var i = 0; i < 8; i++)
        {
            var (x, y) = i < 3 ? (-44 + i * 44f, -40f) : (-76 + (i - 3) * 38f, -4f);
            // Steps of 2 through five colours visit each one before any repeats, and bright.Red
            // merely shifts the start. With a red value of 200 the indexes run 0, 2, 4, 1, 3, 0,
            // 2, 4. The value must not be negative, since % would then give a negative index.
            e.Ball(x, y, 27, 26, colours[(i * 2 + bright.Red) % colours.Length], 0.2f);
            e.Line($"M{x} {y - 22}q2 -7 7 -9", "#5A3A28", 4);
        }

        e.Shape("M-20 -62Q-50 -92 -76 -80Q-62 -56 -20 -62Z", "#5E8A4A");
        Basket(e);
    }

    private static void Sack(Easel e, Ink filling)
    {
        Ink linen = "#C9AE84";
        e.Form(Easel.Smooth([(-70, -30), (-30, -66), (30, -66), (70, -30), (40, 0), (-40, 0)]), filling, 0.2f);
        // The term i * 7 % 17 gives 0, 7, 14, 4, 11, 1, 8, 15, 5, so the grains look scattered
        // between y -40 and -55 yet come out the same in every picture.
        for (var i = 0; i < 9; i++)
            e.Oval(-44 + i * 11, -40 - i * 7 % 17, 9, 6, filling.Mix(i % 2 == 0 ? "#FFE9C8" : "#1A0E20", 0.16f));
        e.Form("M-80 -30Q0 6 80 -30Q110 50 92 130H-92Q-110 50 -80 -30Z", linen, 0.14f);
        e.Form("M-84 -38Q0 2 84 -38L88 -12Q0 28 -88 -12Z", linen.Lit(0.3f), 0.3f);
        e.Line("M-40 50H40M-28 68H28", linen.Dark(0.34f), 6);
    }

    private static void Bucket(Easel e)
    {
        Ink tin = "#93A4B4";
        e.Line("M-78 -40Q0 -190 78 -40", "#5D6B78", 7);
        e.Form("M-84 -40H84L66 130H-66Z", tin, 0.14f);
        e.Oval(0, -40, 84, 21, tin.Lit(0.35f));
        e.Oval(0, -37, 73, 15, "#3F86A8");
        e.Line("M-40 -40Q-20 -46 4 -40", "#BFE0EA", 4);
        e.Line("M-78 0Q0 20 78 0", tin.Dark(0.26f), 6);
    }

    private static void Apple(Easel e, Ink skin)
    {
        e.Line("M0 -100Q2 -122 14 -132", "#5A3A28", 7);
        e.Form("M4 -108Q40 -136 66 -118Q46 -90 4 -108Z", "#6F9A4E", 0.3f);
        e.Form("M0 -98C24 -118 68 -104 64 -54C62 -14 34 4 0 -4C-34 4 -62 -14 -64 -54C-68 -104 -24 -118 0 -98Z", skin, 0.2f);
        e.Line("M-46 -66Q-46 -84 -32 -90", ((Ink)"#FFF0DC").Sheer(0.6f), 8);
    }

    /// <summary>A twig with leaves and round fruit.</summary>
    private static void Sprig(Easel e, Ink fruit, float size)
    {
        Ink leaf = "#6F8A4E";
        e.Line("M0 50Q-6 -70 20 -190", "#6B4A30", 8);
        foreach (var (x, y, turn) in new[] { (8f, -150f, -50f), (16f, -176f, 20f), (2f, -96f, -62f), (8f, -120f, 56f), (-2f, -56f, 64f) })
            e.At(x, y, turn, 1, () => e.Form("M0 0Q-17 -36 0 -74Q17 -36 0 0Z", leaf, 0.4f, 0.2f));
        foreach (var (x, y) in new[] { (-34f, -120f), (48f, -136f), (-40f, -62f), (44f, -74f), (54f, -102f), (-50f, -90f), (24f, -50f) })
        {
            e.Line($"M4 {y - 16}Q{x * 0.7f} {y - 26} {x} {y}", "#6B4A30", 3);
            // The 1.3 stretch needs a red value above 181 and a size below 15. Dates (red 184,
            // size 14) become 14 by 18.2; cherries (184, size 17) fail on size and get 17 by 18.7;
            // olives (110, size 12) fail on red and get 12 by 13.2. Changing a size or colour in
            // the table can therefore change the shape too.
            e.Ball(x, y, size, size * (fruit.Red > 0xB9 - 4 && size < 15 ? 1.3f : 1.1f), fruit, 0.26f);
        }
    }

    private static void Peppers(Easel e)
    {
        e.Line("M0 40Q-10 -80 0 -200", "#B98A54", 7);
        for (var i = 0; i < 9; i++)
        {
            var side = i % 2 * 2 - 1;
            // The sign alternates and the tilt cycles through 58, 67 and 76, so the first three
            // turns are -58, 67 and -76. The lambda captures the loop variable i, which the rounds
            // share, so its colour test relies on At running it before returning.
            e.At(0, -186 + i * 17, side * (58 + i % 3 * 9), 1, () =>
            {
                e.Form("M-13 4Q-14 40 4 74Q16 40 13 4Z", i % 3 == 0 ? "#D9583C" : "#B8322F", 0.34f);
                e.Oval(0, 3, 12, 7, "#5E7F3E");
            });
        }
    }

    private static void Wheat(Easel e)
    {
        Ink straw = "#DDB050";
        foreach (var turn in new[] { -26, -13, 0, 13, 26 })
            e.At(0, 20, turn, 1, () =>
            {
                e.Line("M0 30V-140", straw.Dark(0.18f), 5);
                for (var i = 0; i < 5; i++)
                {
                    e.At(0, -128 - i * 15, -32, 1, () => e.Oval(0, -10, 7, 13, straw));
                    e.At(0, -128 - i * 15, 32, 1, () => e.Oval(0, -10, 7, 13, straw.Dark(0.18f)));
                }

                e.Oval(0, -212, 6, 14, straw.Lit(0.2f));
            });
        // The band goes on last, where the stalks bunch together. Its centre is 53 above their
        // pivot at y 20, and there a stalk turned by 26 degrees is about 26 off centre, which
        // matches the band's half width.
        e.Flat(-26, -40, 52, 14, "#B4574A", 6);
    }

    private static void Root(Easel e)
    {
        Ink root = "#D6B384";
        e.Line("M0 -140Q-10 -170 -40 -196M0 -140Q4 -180 0 -206M0 -140Q14 -170 44 -192", "#6F8A4E", 7);
        foreach (var (x, y) in new[] { (-42f, -196f), (0f, -210f), (46f, -192f) })
            e.Form(Easel.Smooth([(x - 26, y), (x, y - 16), (x + 26, y), (x, y + 12)]), "#7E9A4A", 0.3f);
        e.Form(
            "M-24 -132Q0 -152 24 -132Q44 -90 26 -56Q56 -30 62 20Q34 -10 16 -22Q18 30 4 66Q-10 30 -14 -22Q-38 -6 -60 26Q-52 -30 -26 "
                + "-56Q-44 -90 -24 -132Z",
            root,
            0.2f);
        e.Line("M-20 -100H6M-6 -80H22M-18 -58H8", root.Dark(0.24f), 4);
    }

    private static void Fish(Easel e)
    {
        Ink scales = "#7FA0B4";
        e.Form("M-14 -20L-46 52Q0 34 46 52L14 -20Z", scales.Dark(0.14f), 0.2f);
        e.Form("M0 -196C50 -164 58 -90 16 -8H-16C-58 -90 -50 -164 0 -196Z", scales, 0.2f);
        // The pale belly reuses the left edge of the body curve, so a change to the body outline
        // has to be repeated here.
        e.Shape("M0 -196C-50 -164 -58 -90 -16 -8H-6C-36 -90 -34 -160 0 -196Z", "#E6E2D6");
        e.Oval(16, -158, 7.5f, 7.5f, "#F3ECDD");
        e.Oval(16, -158, 4, 4, "#1B1416");
        e.Line("M-26 -132Q0 -118 34 -134", scales.Dark(0.35f), 4);
        e.Form("M38 -116L72 -82L40 -66Z", scales.Dark(0.2f));
    }

    private static void Honey(Easel e)
    {
        e.Form("M-50 -110H50Q74 -88 72 -54Q70 0 40 0H-40Q-70 0 -72 -54Q-74 -88 -50 -110Z", "#E0A032", 0.18f);
        e.Line("M-52 -84Q-58 -54 -48 -26", ((Ink)"#FFF6D8").Sheer(0.6f), 8);
        e.Form("M-56 -134H56V-108H-56Z", "#F0E2C4", 0.3f);
        foreach (var (x, y) in new[] { (-76f, -176f), (84f, -150f), (26f, -206f) })
        {
            // Wings, body and stripes are painted in that order, so the body covers the wing
            // roots. The stripes are 14 and 12 long to stay inside a body 20 high.
            e.Oval(x - 4, y - 12, 7, 11, ((Ink)"#E6EEF4").Sheer(0.75f));
            e.Oval(x + 8, y - 11, 7, 11, ((Ink)"#E6EEF4").Sheer(0.75f));
            e.Oval(x, y, 15, 10, "#E9B83E");
            e.Line($"M{x - 3} {y - 7}v14M{x + 6} {y - 6}v12", "#2B1F1C", 4);
        }
    }

    private static void Bottle(Easel e, Ink bright)
    {
        e.Form("M-14 -200H14V-140Q40 -120 40 -84V60H-40V-84Q-40 -120 -14 -140Z", "#3C6A4E", 0.2f);
        e.Flat(-17, -206, 34, 32, bright.Dark(0.2f), 4);
        e.Box(-40, -100, 80, 66, "#F0E2C4", 0, 0.16f);
        e.Line("M-24 -80H24M-24 -64H10", "#8A6A3A", 4);
        e.Line("M-26 -112V-104", ((Ink)"#E6F0E4").Sheer(0.6f), 7);
    }

    private static void Cheese(Easel e)
    {
        Ink rind = "#E3B84E";
        e.Form("M-82 -44L58 -104Q86 -84 84 -44Z", rind.Lit(0.3f), 0.1f);
        e.Form("M-82 -44H84V0H-82Z", rind, 0.2f);
        foreach (var (x, y, r) in new[] { (-44f, -24f, 11f), (6f, -18f, 8f), (48f, -26f, 13f), (34f, -66f, 9f) })
            e.Oval(x, y, r, r * 0.8f, rind.Dark(0.26f));
    }

    private static void Pancakes(Easel e)
    {
        e.Oval(0, -6, 94, 14, "#DCE3E8");
        // Pancakes are 20 high but rise by 17, so neighbours overlap by 3 and leave no gap. Odd
        // ones shift 5 to the right, which makes the stack uneven.
        for (var i = 0; i < 5; i++)
            e.Box(-70 + i % 2 * 5, -30 - i * 17, 136, 20, i % 2 == 0 ? "#D99A4A" : "#E6B468", 10);
        e.Shape("M-62 -104Q0 -124 62 -104Q70 -90 58 -84V-48Q50 -38 44 -50V-78H-18V-62Q-26 -52 -34 -64V-82Q-72 -86 -62 -104Z", "#8A3F1C");
        e.Box(-17, -122, 34, 19, "#F6E29A", 4);
    }
}
