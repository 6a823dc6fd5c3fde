namespace PictureBuilder.Portraits.Belongings;

/// <summary>Animals beside a person. They are seen from the front, and look at the player too.</summary>
public static class Animals
{
    private static readonly int[] Sides = [-1, 1];
    private static readonly Ink Eye = "#1B1416";

    public static readonly Dictionary<string, Thing> All = new()
    {
        ["parrot"] = new(Way.OnShoulder, (easel, _) => Parrot(easel, "#3F9A6B", "#2F6FA0", "#E0B04A")),
        ["red-parrot"] = new(Way.OnShoulder, (easel, _) => Parrot(easel, "#C4463C", "#2F6FA0", "#E0B04A")),
        ["songbird"] = new(Way.OnShoulder, (easel, _) => Songbird(easel, "#4F7FA8", "#D98A4A")),
        ["sparrow"] = new(Way.OnShoulder, (easel, _) => Songbird(easel, "#8A6244", "#D8C2A0")),
        ["dove"] = new(Way.OnShoulder, (easel, _) => Songbird(easel, "#D8D6D4", "#ECE7DF")),
        ["owl"] = new(Way.OnShoulder, (easel, _) => Owl(easel)),
        ["falcon"] = new(Way.OnShoulder, (easel, _) => Falcon(easel)),
        ["chameleon"] = new(Way.OnShoulder, (easel, _) => Chameleon(easel)),
        ["cat"] = new(Way.InArm, (easel, _) => Cat(easel, "#D08A4A", "#8F4F38")),
        ["grey-cat"] = new(Way.InArm, (easel, _) => Cat(easel, "#7E8590", "#4E5560")),
        ["rabbit"] = new(Way.InArm, (easel, _) => Rabbit(easel)),
        ["bear"] = new(Way.Beside, (easel, _) => Bear(easel)),
        ["tiger"] = new(Way.Beside, (easel, _) => BigCat(easel, "#D98A3C", isStriped: true)),
        ["jaguar"] = new(Way.Beside, (easel, _) => BigCat(easel, "#D6A24E", isStriped: false)),
        ["wolf"] = new(Way.Beside, (easel, _) => Wolf(easel)),
        ["horse"] = new(Way.Beside, (easel, _) => Horse(easel, "#8A4F32", "#2B1F1C", "#E9DFCF")),
        ["gold-horse"] = new(Way.Beside, (easel, _) => Horse(easel, "#D2A45C", "#F0E0BC", "#F4EAD6")),
        ["camel"] = new(Way.Beside, (easel, _) => Camel(easel)),
        ["llama"] = new(Way.Beside, (easel, bright) => Llama(easel, bright)),
        ["ox"] = new(Way.Beside, (easel, _) => Ox(easel)),
        ["goat"] = new(Way.Beside, (easel, _) => Goat(easel)),
        ["elephant"] = new(Way.Beside, (easel, _) => Elephant(easel)),
        ["stork"] = new(Way.Beside, (easel, _) => Stork(easel)),
        ["crocodile"] = new(Way.Beside, (easel, _) => Crocodile(easel)),
        ["frog"] = new(Way.OnPalm, (easel, _) => Frog(easel, "#5E9A4E")),
        ["gold-frog"] = new(Way.OnPalm, (easel, _) => Frog(easel, "#E0AC3C")),
        ["blue-frog"] = new(Way.OnPalm, (easel, _) => Frog(easel, "#3F77B4")),
        ["turtle"] = new(Way.OnPalm, (easel, _) => Turtle(easel)),
        ["butterfly"] = new(Way.OnPalm, (easel, _) => Butterfly(easel)),
    };

    private static void Parrot(Easel e, Ink body, Ink tail, Ink crown)
    {
        e.Form("M-20 -40Q-10 90 26 162L48 150Q36 60 40 -40Z", tail, 0.4f);
        e.Form(
            Easel.Smooth([(-12, -212), (34, -212), (58, -160), (56, -80), (30, -4), (-10, 4), (-38, -40), (-44, -110), (-44, -170)]),
            body,
            0.2f);
        e.Shape(Easel.Smooth([(18, -150), (56, -130), (62, -60), (34, 30), (20, -30), (4, -90)]), body.Dark(0.35f));
        e.Shape("M30 -60Q52 -40 40 26Q24 -10 30 -60Z", crown);
        e.Shape("M-40 -184Q-66 -192 -70 -160Q-68 -142 -56 -134Q-56 -152 -36 -156Z", "#E6D9BE");
        e.Shape("M-52 -148Q-48 -136 -40 -134L-36 -156Z", "#3A3230");
        e.Shape(Easel.Smooth([(-42, -176), (-18, -192), (-2, -172), (-16, -152), (-36, -154)]), "#EFE8D8");
        e.Oval(-20, -174, 6.5f, 6.5f, Eye);
        e.Oval(-22, -176, 2, 2, "#FFFFFF");
        e.Shape("M-36 -194Q0 -228 38 -206Q10 -204 -8 -192Z", crown);
        e.Line("M-26 -2l-4 14M-12 2V16M6 2l4 12", "#8A7A6A", 7);
    }

    private static void Songbird(Easel e, Ink back, Ink breast)
    {
        e.Form("M30 -40L96 22L82 36L16 -6Z", back.Dark(0.2f), 0.4f);
        e.Form(Easel.Smooth([(-26, -134), (12, -134), (40, -98), (54, -42), (22, -4), (-22, -4), (-50, -40), (-52, -88)]), back, 0.2f);
        e.Shape(Easel.Smooth([(-50, -88), (-26, -76), (-4, -38), (0, -8), (-22, -4), (-50, -40)]), breast);
        e.Shape(Easel.Smooth([(8, -88), (40, -72), (58, -16), (62, 10), (26, -14), (6, -48)]), back.Dark(0.3f));
        e.Shape("M-50 -106L-78 -96L-50 -88Z", "#E0A83E");
        e.Oval(-28, -108, 6, 6, Eye);
        e.Oval(-30, -110, 2, 2, "#FFFFFF");
        e.Line("M-12 -6V12M10 -6V12", "#8A6A4A", 6);
    }

    private static void Owl(Easel e)
    {
        Ink feathers = "#8F6A4A";
        e.Form(
            Easel.Smooth([(-44, -176), (0, -184), (44, -176), (62, -120), (58, -40), (24, 6), (-24, 6), (-58, -40), (-62, -120)]),
            feathers,
            0.2f);
        e.Shape("M-50 -160L-58 -204L-18 -178ZM50 -160L58 -204L18 -178Z", feathers.Dark(0.2f));
        e.Shape(Easel.Smooth([(-30, -96), (30, -96), (36, -44), (0, -4), (-36, -44)]), "#D9BF98");
        for (var i = 0; i < 9; i++)
            e.Line($"M{-22 + i % 3 * 22} {-84 + i / 3 * 22}q0 7 0 9", feathers, 5);
        foreach (var side in Sides)
        {
            e.Oval(side * 23, -134, 27, 27, "#E9D8B8");
            e.Oval(side * 21, -133, 15, 15, "#E0A23A");
            e.Oval(side * 20, -133, 8, 8, Eye);
            e.Oval(side * 20 - 3, -137, 2.5f, 2.5f, "#FFFFFF");
        }

        e.Shape("M-48 -158Q-20 -168 0 -136Q20 -168 48 -158Q18 -148 0 -126Q-18 -148 -48 -158Z", feathers.Dark(0.3f));
        e.Shape("M-8 -124H8L0 -104Z", "#3A3230");
        e.Line("M-20 4V16M-8 4V16M8 4V16M20 4V16", "#B98A4E", 6);
    }

    private static void Falcon(Easel e)
    {
        Ink back = "#5A4A44";
        e.Form("M10 -40L40 110L74 100L56 -50Z", back.Dark(0.2f), 0.4f);
        e.Form(
            Easel.Smooth([
                (-24, -204),
                (16, -206),
                (42, -176),
                (58, -100),
                (46, -20),
                (10, 6),
                (-24, -6),
                (-50, -60),
                (-52, -130),
                (-44, -180),
            ]),
            "#E2D2B4",
            0.16f);
        e.Form(
            Easel.Smooth([(-30, -208), (18, -210), (46, -178), (66, -100), (62, -10), (46, 44), (22, -30), (0, -110), (-10, -170)]),
            back,
            0.26f);
        for (var i = 0; i < 8; i++)
            e.Line($"M{-36 + i % 2 * 18 + i / 2 * 3} {-110 + i / 2 * 24}l6 8", back, 5);
        e.Shape("M-40 -190Q-66 -192 -68 -158L-54 -164Q-46 -162 -36 -168Z", "#E0B04A");
        e.Shape("M-58 -186Q-68 -180 -68 -158L-56 -164Z", "#2B2A30");
        e.Oval(-26, -184, 7, 7, "#E0A23A");
        e.Oval(-27, -184, 4.5f, 4.5f, Eye);
        e.Line("M-40 -196L-14 -192", back.Dark(0.4f), 5);
        e.Line("M-18 0V16M-4 4V16M10 4V16", "#D9A441", 7);
    }

    private static void Chameleon(Easel e)
    {
        Ink skin = "#5FA05A";
        e.Line("M44 -24Q104 -20 96 40Q84 76 58 58Q48 40 66 36", skin.Dark(0.15f), 13);
        e.Form(Easel.Smooth([(-40, -58), (-10, -104), (30, -100), (62, -54), (50, -12), (0, 0), (-40, -14)]), skin, 0.24f);
        e.Form(Easel.Smooth([(-96, -52), (-66, -84), (-30, -116), (-20, -70), (-36, -34), (-80, -34)]), skin.Lit(0.1f), 0.2f);
        e.Line("M-94 -46Q-66 -44 -46 -50", skin.Dark(0.4f), 4);
        e.Ball(-56, -68, 15, 15, skin.Lit(0.3f));
        e.Oval(-59, -68, 5, 5, Eye);
        e.Line("M-14 -92Q-4 -50 -20 -20M12 -98Q22 -50 10 -12M36 -86Q46 -46 38 -18", "#E0B04A", 6);
        e.Line("M-26 -10V14M30 -8V14", skin.Dark(0.25f), 12);
    }

    private static void Cat(Easel e, Ink fur, Ink stripes)
    {
        e.Form(Easel.Smooth([(-88, 120), (-80, 30), (-40, 0), (40, 0), (84, 40), (96, 120)]), fur, 0.12f);
        e.Form(
            Easel.Smooth([(-62, -20), (-66, -92), (-30, -66), (26, -66), (62, -92), (60, -20), (36, 18), (0, 26), (-38, 18)]), fur, 0.14f);
        e.Shape("M-54 -72L-34 -58L-52 -44ZM52 -72L32 -58L50 -44Z", stripes);
        e.Shape("M-10 -64L0 -34L10 -64ZM-28 -62L-22 -42L-16 -63ZM28 -62L22 -42L16 -63Z", stripes.Mix(fur, 0.3f));
        e.Shape(Easel.Smooth([(0, -12), (24, -4), (20, 16), (0, 20), (-20, 16), (-24, -4)]), "#F1DEC2");
        e.Shape("M-7 -10H7L0 -2Z", "#8F4F48");
        e.Line("M0 -2V4M0 4Q-8 10 -13 5M0 4Q8 10 13 5", "#6B3A2A", 2.5f);
        foreach (var side in Sides)
        {
            e.Oval(side * 27, -22, 11, 8.5f, "#CBD08A");
            e.Oval(side * 27, -22, 3.5f, 8, Eye);
        }

        e.Line("M-24 4L-62 -2M-24 10L-60 14M24 4L62 -2M24 10L60 14", ((Ink)"#F3E4CC").Sheer(0.7f), 2);
    }

    private static void Rabbit(Easel e)
    {
        Ink fur = "#E6DFD6";
        foreach (var side in Sides)
            e.At(side * 24, -60, side * 9, 1, () =>
            {
                e.Form(Easel.Smooth([(-17, 10), (-20, -60), (0, -116), (20, -60), (17, 10)]), fur, 0.26f, 0.2f);
                e.Shape(Easel.Smooth([(-8, 0), (-9, -56), (0, -92), (9, -56), (8, 0)]), "#D9A09A");
            });
        e.Form(Easel.Smooth([(-80, 120), (-76, 44), (-36, 10), (36, 10), (78, 44), (86, 120)]), fur, 0.14f, 0.2f);
        e.Form(Easel.Smooth([(-46, -60), (0, -76), (46, -60), (58, -12), (34, 28), (0, 34), (-34, 28), (-58, -12)]), fur, 0.16f, 0.2f);
        foreach (var side in Sides)
        {
            e.Oval(side * 30, -22, 8, 9.5f, "#5A2F34");
            e.Oval(side * 30 - 3, -26, 2.6f, 2.6f, "#FFFFFF");
        }

        e.Shape("M-8 0H8L0 9Z", "#C9807C");
        e.Line("M0 9V15M0 15Q-8 21 -13 16M0 15Q8 21 13 16", "#8A6A66", 2.6f);
    }

    /// <summary>Neck and chest, which come up from below the picture.</summary>
    private static void Neck(Easel e, Ink coat, float top, float width) =>
        e.Form($"M{-width} {top}Q{-width - 10} -120 {-width - 44} 20H{width + 44}Q{width + 10} -120 {width} {top}Z", coat, 0.2f);

    private static void Eyes(Easel e, float apart, float y, float size)
    {
        foreach (var side in Sides)
        {
            e.Oval(side * apart, y, size, size * 1.1f, Eye);
            e.Oval(side * apart - size * 0.35f, y - size * 0.4f, size * 0.3f, size * 0.3f, "#FFFFFF");
        }
    }

    private static void Bear(Easel e)
    {
        Ink fur = "#6E4A34";
        e.Form(Easel.Smooth([(-150, 30), (-130, -150), (-60, -220), (60, -220), (130, -150), (150, 30)]), fur.Dark(0.12f), 0.14f);
        foreach (var side in Sides)
        {
            e.Ball(side * 68, -348, 30, 30, fur);
            e.Oval(side * 68, -346, 16, 16, fur.Dark(0.4f));
        }

        e.Form(Easel.Smooth([(-70, -348), (0, -372), (70, -348), (94, -280), (66, -214), (0, -196), (-66, -214), (-94, -280)]), fur, 0.16f);
        e.Form(Easel.Smooth([(-38, -268), (0, -282), (38, -268), (40, -230), (0, -208), (-40, -230)]), "#C79F78", 0.2f);
        e.Shape(Easel.Smooth([(-18, -270), (18, -270), (10, -252), (0, -248), (-10, -252)]), Eye);
        e.Line("M0 -248V-234M0 -234Q-12 -224 -20 -232M0 -234Q12 -224 20 -232", "#4A2F24", 4);
        Eyes(e, 36, -296, 7);
    }

    private static void BigCat(Easel e, Ink fur, bool isStriped)
    {
        e.Form(Easel.Smooth([(-140, 30), (-120, -140), (-56, -210), (56, -210), (120, -140), (140, 30)]), fur.Dark(0.12f), 0.14f);
        foreach (var side in Sides)
        {
            e.Ball(side * 64, -346, 27, 27, fur);
            e.Oval(side * 64, -344, 14, 14, "#3A2A26");
        }

        e.Form(Easel.Smooth([(-60, -346), (0, -362), (60, -346), (92, -276), (70, -212), (0, -190), (-70, -212), (-92, -276)]), fur, 0.14f);
        e.Shape(Easel.Smooth([(-50, -250), (-24, -266), (0, -254), (24, -266), (50, -250), (46, -214), (0, -194), (-46, -214)]), "#F0E2C8");
        if (isStriped)
        {
            e.Shape(
                "M-8 -360L0 -316L8 -360ZM-36 -354L-22 -316L-18 -357ZM36 -354L22 -316L18 -357ZM-90 -290L-58 -280L-92 -268ZM90 -290L58 "
                    + "-280L92 -268ZM-88 -256L-60 -252L-82 -236ZM88 -256L60 -252L82 -236Z",
                "#2F2320");
            e.Shape(
                "M-110 -150L-50 -140L-118 -120ZM110 -150L50 -140L118 -120ZM-122 -90L-56 -84L-128 -60ZM122 -90L56 -84L128 -60Z", "#2F2320");
        }
        else
            for (var i = 0; i < 16; i++)
                e.Oval(
                    (i % 2 * 2 - 1) * (i < 8 ? 26 + i * 17 % 46 : 30 + i * 23 % 74),
                    i < 8 ? -340 + i * 9 : -170 + (i - 8) * 17,
                    8,
                    7,
                    "#3A2A22");

        e.Shape("M-15 -256H15L0 -238Z", "#B0645A");
        e.Line("M0 -238V-226M0 -226Q-14 -214 -24 -224M0 -226Q14 -214 24 -224", "#4A2F24", 4);
        foreach (var side in Sides)
        {
            e.Oval(side * 36, -288, 13, 10, "#D9C25A");
            e.Oval(side * 35, -288, 6, 9, Eye);
            e.Line($"M{side * 20} -294Q{side * 36} -304 {side * 52} -294", "#2F2320", 5);
        }
    }

    private static void Wolf(Easel e)
    {
        Ink fur = "#7C8490";
        e.Form(Easel.Smooth([(-130, 30), (-116, -130), (-60, -220), (60, -220), (116, -130), (130, 30)]), fur.Dark(0.1f), 0.14f);
        foreach (var side in Sides)
        {
            e.Form($"M{side * 24} -336L{side * 66} -408L{side * 84} -306Z", fur, 0.3f);
            e.Shape($"M{side * 42} -340L{side * 64} -382L{side * 72} -318Z", "#3A3A44");
        }

        e.Form("M-62 -338Q0 -366 62 -338L104 -270L66 -240L34 -196Q0 -176 -34 -196L-66 -240L-104 -270Z", fur, 0.14f);
        e.Shape("M-100 -268L-52 -286L-20 -260L0 -282L20 -260L52 -286L100 -268L66 -240L34 -196Q0 -176 -34 -196L-66 -240Z", "#DDD8D0");
        e.Shape("M-16 -226H16L8 -208H-8Z", Eye);
        e.Line("M0 -208V-196", "#3A3A44", 4);
        foreach (var side in Sides)
        {
            e.Oval(side * 34, -286, 11, 8, "#D9B25A");
            e.Oval(side * 33, -286, 5, 7, Eye);
        }
    }

    private static void Horse(Easel e, Ink coat, Ink mane, Ink blaze)
    {
        Neck(e, coat.Dark(0.12f), -300, 50);
        foreach (var side in Sides)
            e.At(side * 36, -372, side * 14, 1, () =>
            {
                e.Form("M-15 10Q-22 -23.8 0 -52Q22 -23.8 15 10Z", coat, 0.3f);
                e.Shape("M-7 4Q-10 -20.4 0 -34Q10 -20.4 7 4Z", coat.Dark(0.45f));
            });
        e.Form(
            Easel.Smooth([
                (-44, -374),
                (0, -392),
                (44, -374),
                (58, -320),
                (42, -250),
                (44, -196),
                (26, -168),
                (-26, -168),
                (-44, -196),
                (-42, -250),
                (-58, -320),
            ]),
            coat,
            0.2f);
        e.Shape(Easel.Smooth([(-9, -350), (0, -360), (9, -350), (10, -270), (18, -214), (0, -200), (-18, -214), (-10, -270)]), blaze);
        e.Form(
            Easel.Smooth([(-40, -208), (0, -218), (40, -208), (40, -180), (22, -162), (-22, -162), (-40, -180)]),
            coat.Dark(0.35f),
            0.22f);
        foreach (var side in Sides)
            e.Oval(side * 20, -192, 6.5f, 9, coat.Dark(0.75f));
        e.Line("M-14 -172Q0 -168 14 -172", coat.Dark(0.7f), 3);
        Eyes(e, 43, -314, 8);
        e.Shape(Easel.Smooth([(-30, -392), (0, -410), (32, -392), (30, -350), (10, -322), (4, -352), (-12, -326), (-18, -356)]), mane);
    }

    private static void Camel(Easel e)
    {
        Ink coat = "#C99A62";
        Neck(e, coat.Dark(0.14f), -280, 40);
        foreach (var side in Sides)
            e.Form(Easel.Smooth([(side * 40, -376), (side * 68, -402), (side * 72, -374), (side * 52, -352)]), coat.Dark(0.1f));
        e.Form(
            Easel.Smooth([
                (-42, -380),
                (0, -396),
                (42, -380),
                (56, -330),
                (44, -278),
                (56, -226),
                (34, -186),
                (0, -178),
                (-34, -186),
                (-56, -226),
                (-44, -278),
                (-56, -330),
            ]),
            coat,
            0.18f);
        for (var i = 0; i < 5; i++)
            e.Ball(-30 + i * 15, -392 - i % 2 * 8, 15, 14, coat.Dark(0.3f));
        e.Form(Easel.Smooth([(-44, -238), (0, -252), (44, -238), (44, -204), (0, -184), (-44, -204)]), coat.Lit(0.3f), 0.2f);
        e.Line("M-18 -232l8 8M18 -232l-8 8M0 -222V-208M-34 -204Q-14 -212 0 -206Q14 -212 34 -204", coat.Dark(0.65f), 4);
        Eyes(e, 38, -318, 8.5f);
        foreach (var side in Sides)
            e.Shape($"M{side * 24} -320Q{side * 38} -340 {side * 56} -320Q{side * 40} -326 {side * 24} -320Z", coat.Dark(0.5f));
    }

    private static void Llama(Easel e, Ink bright)
    {
        Ink wool = "#E3D3BA";
        for (var i = 0; i < 10; i++)
            e.Ball(-42 + i % 2 * 84 + (i % 2 == 0 ? -1 : 1) * i * 5, -290 + i * 32, 40, 36, wool.Dark(0.05f * (i % 3)), 0.16f);
        Neck(e, wool, -320, 46);
        e.Shape("M-66 -112Q0 -82 66 -112L72 -84Q0 -52 -72 -84Z", bright);
        foreach (var side in Sides)
            e.Form(Easel.Smooth([(side * 16, -400), (side * 28, -464), (side * 46, -456), (side * 44, -394)]), wool.Dark(0.08f), 0.3f);
        e.Form(
            Easel.Smooth([(-50, -394), (0, -420), (50, -394), (58, -340), (36, -290), (0, -276), (-36, -290), (-58, -340)]), wool, 0.16f);
        e.Form(Easel.Smooth([(-28, -334), (0, -346), (28, -334), (28, -300), (0, -282), (-28, -300)]), wool.Lit(0.5f), 0.2f);
        e.Line("M0 -316V-304M-14 -298Q0 -290 14 -298M-8 -322L0 -316L8 -322", "#6B4A3A", 4);
        Eyes(e, 36, -352, 8);
    }

    private static void Ox(Easel e)
    {
        Ink coat = "#B98A5E";
        Neck(e, coat.Dark(0.12f), -260, 70);
        foreach (var side in Sides)
        {
            e.Form($"M{side * 36} -348Q{side * 145} -356 {side * 119} -494Q{side * 113} -392 {side * 30} -372Z", "#E6DAC0", 0.3f);
            e.Form(Easel.Smooth([(side * 48, -344), (side * 102, -336), (side * 100, -306), (side * 56, -312)]), coat.Dark(0.14f), 0.3f);
        }

        e.Form(
            Easel.Smooth([
                (-52, -366),
                (0, -380),
                (52, -366),
                (62, -310),
                (46, -240),
                (50, -200),
                (26, -176),
                (-26, -176),
                (-50, -200),
                (-46, -240),
                (-62, -310),
            ]),
            coat,
            0.18f);
        e.Form(Easel.Smooth([(-46, -222), (0, -236), (46, -222), (46, -192), (22, -170), (-22, -170), (-46, -192)]), "#D9A890", 0.2f);
        foreach (var side in Sides)
            e.Oval(side * 22, -206, 7, 8, "#6B3F3A");
        e.Line("M-16 -184Q0 -178 16 -184", "#6B3F3A", 3.5f);
        Eyes(e, 42, -302, 8);
        e.Shape(
            Easel.Smooth([(-40, -378), (0, -394), (40, -378), (28, -336), (12, -350), (0, -326), (-12, -350), (-28, -336)]),
            coat.Dark(0.3f));
    }

    private static void Goat(Easel e)
    {
        Ink coat = "#D9CDBB";
        Neck(e, coat.Dark(0.12f), -270, 40);
        foreach (var side in Sides)
        {
            e.Form($"M{side * 12} -352Q{side * 22} -430 {side * 78} -446Q{side * 60} -400 {side * 40} -346Z", "#9A8670", 0.34f);
            e.Line($"M{side * 24} -384l{side * 20} 10M{side * 34} -406l{side * 16} 12", ((Ink)"#9A8670").Dark(0.3f), 4);
            e.Form(Easel.Smooth([(side * 40, -338), (side * 96, -316), (side * 92, -294), (side * 46, -310)]), coat.Dark(0.12f), 0.3f);
        }

        e.Form(
            Easel.Smooth([(-44, -356), (0, -368), (44, -356), (50, -306), (32, -240), (22, -214), (-22, -214), (-32, -240), (-50, -306)]),
            coat,
            0.18f);
        e.Form("M-16 -218Q0 -212 16 -218Q14 -170 0 -148Q-14 -170 -16 -218Z", coat.Dark(0.14f), 0.3f);
        e.Line("M-9 -250L0 -242L9 -250M0 -242V-232M-12 -228Q0 -222 12 -228", "#5A3F38", 4);
        foreach (var side in Sides)
        {
            e.Oval(side * 33, -310, 10, 8, "#D9B25A");
            e.Flat(side * 33 - 7, -313, 14, 5, Eye, 2);
        }
    }

    private static void Elephant(Easel e)
    {
        Ink skin = "#8A8C98";
        foreach (var side in Sides)
            e.Form(
                Easel.Smooth([
                    (side * 50, -350),
                    (side * 120, -390),
                    (side * 172, -320),
                    (side * 158, -210),
                    (side * 110, -160),
                    (side * 56, -210),
                ]),
                skin.Dark(0.14f),
                0.16f);
        e.Form(Easel.Smooth([(-120, 30), (-106, -120), (-60, -220), (60, -220), (106, -120), (120, 30)]), skin.Dark(0.12f), 0.14f);
        e.Form(
            Easel.Smooth([
                (-58, -372),
                (0, -396),
                (58, -372),
                (76, -300),
                (54, -226),
                (40, -150),
                (34, -60),
                (30, 30),
                (-30, 30),
                (-34, -60),
                (-40, -150),
                (-54, -226),
                (-76, -300),
            ]),
            skin,
            0.16f);
        e.Line(
            "M-30 -170Q0 -160 30 -170M-28 -130Q0 -120 28 -130M-26 -90Q0 -80 26 -90M-24 -50Q0 -40 24 -50M-26 -208Q0 -198 26 -208",
            skin.Dark(0.24f),
            4);
        foreach (var side in Sides)
            e.Form($"M{side * 46} -216Q{side * 56} -150 {side * 96} -124Q{side * 92} -176 {side * 66} -226Z", "#EFE6D4", 0.3f);
        Eyes(e, 46, -292, 7.5f);
        e.Line("M-58 -304Q-46 -312 -34 -304M34 -304Q46 -312 58 -304", skin.Dark(0.4f), 4);
    }

    private static void Stork(Easel e)
    {
        Ink white = "#EAE6DE";
        e.Form(Easel.Smooth([(-96, 30), (-84, -80), (-20, -140), (40, -150), (86, -70), (96, 30)]), white, 0.16f, 0.2f);
        e.Form(Easel.Smooth([(30, -120), (84, -80), (104, 30), (40, 30)]), "#2B2A33", 0.3f);
        e.Form(
            Easel.Smooth([
                (-14, -110),
                (0, -200),
                (-8, -290),
                (-20, -360),
                (10, -392),
                (44, -374),
                (42, -330),
                (30, -280),
                (38, -200),
                (44, -110),
            ]),
            white,
            0.24f,
            0.2f);

        // Its beak rests on its breast, as storks stand, and not in anybody's ear.
        e.Form("M-18 -374Q-30 -360 -40 -236L-32 -234Q-16 -290 0 -342Z", "#D9583C", 0.3f);
        e.Oval(6, -364, 6.5f, 6.5f, Eye);
        e.Oval(4, -366, 2, 2, "#FFFFFF");
    }

    private static void Crocodile(Easel e)
    {
        Ink skin = "#62824E";
        e.Form(Easel.Smooth([(-120, 30), (-104, -130), (-50, -200), (50, -200), (104, -130), (120, 30)]), skin.Dark(0.16f), 0.14f);
        foreach (var side in Sides)
            e.Ball(side * 40, -344, 25, 25, skin, 0.3f);
        e.Form(
            Easel.Smooth([
                (-62, -334),
                (0, -346),
                (62, -334),
                (74, -280),
                (48, -210),
                (46, -140),
                (24, -108),
                (-24, -108),
                (-46, -140),
                (-48, -210),
                (-74, -280),
            ]),
            skin,
            0.18f);
        foreach (var side in Sides)
        {
            e.Oval(side * 40, -346, 13, 12, "#D9C25A");
            e.Oval(side * 40, -346, 4, 11, Eye);
            e.Oval(side * 14, -132, 6, 5, skin.Dark(0.6f));
            for (var i = 0; i < 4; i++)
                e.Shape($"M{side * (52 - i * 2)} {-220 + i * 24}l{side * -3} 16l{side * 10} -12Z", "#F0EAD8");
        }

        for (var i = 0; i < 6; i++)
            e.Oval((i % 2 * 2 - 1) * 16, -300 + i * 26, 7, 5, skin.Dark(0.2f));
    }

    private static void Frog(Easel e, Ink skin)
    {
        foreach (var side in Sides)
            e.Form(Easel.Smooth([(side * 30, -46), (side * 74, -52), (side * 78, -8), (side * 40, 2)]), skin.Dark(0.14f));
        e.Form(Easel.Smooth([(-46, -70), (0, -84), (46, -70), (58, -34), (36, 0), (-36, 0), (-58, -34)]), skin, 0.2f);
        e.Shape(Easel.Smooth([(-34, -34), (0, -26), (34, -34), (26, -2), (-26, -2)]), skin.Lit(0.55f));
        foreach (var side in Sides)
        {
            e.Ball(side * 29, -84, 19, 19, skin);
            e.Oval(side * 29, -86, 12, 11, "#F0E2B0");
            e.Oval(side * 29, -86, 8, 5, Eye);
        }

        e.Line("M-38 -52Q0 -34 38 -52", skin.Dark(0.55f), 4);
    }

    private static void Turtle(Easel e)
    {
        Ink skin = "#8FA05A";
        e.Form(Easel.Smooth([(-64, -30), (-104, -62), (-112, -86), (-88, -100), (-66, -84), (-44, -44)]), skin, 0.26f);
        e.Oval(-92, -84, 5, 5.5f, Eye);
        e.Line("M-110 -74Q-102 -68 -92 -70", skin.Dark(0.5f), 3);
        e.Form("M-58 -14H-30V4H-58ZM30 -14H58V4H30Z", skin.Dark(0.2f));
        e.Form("M-78 -12C-80 -80 -40 -106 2 -106C46 -106 82 -78 80 -12Z", "#7A5A38", 0.22f);
        e.Line("M-30 -92L-20 -50L-52 -14M34 -96L24 -50L54 -14M-20 -50H24M-20 -50L-70 -52M24 -50L74 -54", "#C79F5E", 5);
        e.Form("M-84 -20H86Q88 -6 76 -6H-74Q-88 -6 -84 -20Z", "#C79F5E", 0.3f);
    }

    private static void Butterfly(Easel e)
    {
        Ink wing = "#E0823A";
        foreach (var side in Sides)
        {
            e.Form(Easel.Smooth([(side * 4, -66), (side * 44, -136), (side * 92, -132), (side * 88, -82), (side * 40, -54)]), wing, 0.2f);
            e.Form(
                Easel.Smooth([(side * 4, -60), (side * 52, -60), (side * 70, -24), (side * 42, -4), (side * 12, -28)]),
                wing.Lit(0.14f),
                0.2f);
            e.Line($"M{side * 6} -64L{side * 84} -122M{side * 6} -62L{side * 84} -92M{side * 8} -56L{side * 58} -22", "#3A241E", 4);
            e.Line(Easel.Smooth([(side * 4, -66), (side * 44, -136), (side * 92, -132), (side * 88, -82), (side * 40, -54)]), "#3A241E", 6);
            e.Line($"M{side * 2} -84Q{side * 10} -112 {side * 24} -120", "#3A241E", 3);
        }

        e.Flat(-6, -88, 12, 74, "#3A241E", 6);
    }
}
