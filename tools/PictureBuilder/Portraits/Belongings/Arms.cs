/*
 * Draws four hand-held arms as layered vector shapes, in coordinates where negative y is up. A
 * caller looks up a name in All and gets a Thing pairing Way.Held with a drawing method. That
 * method paints onto the Easel it is given, in fixed steel and wood tones plus the caller's bright
 * ink. Later shapes cover earlier ones, so the order of calls matters.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>What guards and hunters carry. Each points away from the face.</summary>
public static class Arms
{
    private static readonly Ink Steel = "#AEBBC8";
    private static readonly Ink Wood = "#A8683A";

    public static readonly Dictionary<string, Thing> All = new()
    {
        ["spear"] = new(Way.Held, Spear),
        ["halberd"] = new(Way.Held, Halberd),
        ["bow"] = new(Way.Held, Bow),
        ["curved-knife"] = new(Way.Held, CurvedKnife),
    };

    private static void Spear(Easel e, Ink bright)
    {
        e.Form("M-8 110L-7 -250H7L8 110Z", Wood, 0.4f);
        e.Form("M0 -396Q40 -330 12 -262H-12Q-40 -330 0 -396Z", Steel, 0.4f);
        e.Line("M0 -372V-276", Steel.Lit(0.4f), 4);
        // The shaft stops at y -250 and the blade starts at -262. This collar spans -266 to -222
        // and hides the gap, so it must follow both and move with them.
        e.Box(-12, -266, 24, 44, bright, 4, 0.3f);
        e.Line("M-11 -252H11M-11 -238H11", bright.Dark(0.3f), 3);
    }

    private static void Halberd(Easel e, Ink bright)
    {
        e.Form("M-8 110L-7 -250H7L8 110Z", Wood, 0.4f);
        e.Form("M0 -380Q26 -320 10 -262H-10Q-26 -320 0 -380Z", Steel, 0.4f);
        e.Form("M8 -270Q70 -300 78 -236Q80 -190 52 -168Q46 -206 8 -216Z", Steel, 0.26f);
        e.Form("M-8 -250L-54 -232L-8 -220Z", Steel.Dark(0.1f));
        e.Form("M-14 -206H14L22 -150L0 -166L-22 -150Z", bright, 0.3f);
    }

    private static void Bow(Easel e, Ink bright)
    {
        // The arrow is held along the bow, with its feathers up.
        e.Line("M-17 -140L-2 120", "#D9B46C", 6);
        e.Form("M-19 -128L-33 -144L-36 -206L-22 -190L-9 -208L-6 -146Z", bright, 0.4f);
        // The cast is needed because Sheer is called on an Ink, and a bare string literal has no
        // such method. The string goes before the limb, whose 13-wide stroke then covers both of
        // its ends.
        e.Line("M62 -252L40 150", ((Ink)"#F3ECDD").Sheer(0.8f), 2.5f);
        e.Line("M66 -258Q40 -250 36 -218Q-12 -110 2 0Q-6 90 36 156", Wood, 13);
        e.Line("M34 -206Q-6 -110 4 -40", Wood.Lit(0.35f), 4);
    }

    /// <summary>Broad and bent forward: a tool for wood and field as much as a weapon.</summary>
    private static void CurvedKnife(Easel e, Ink bright)
    {
        e.Form("M-13 62Q-16 -10 -11 -44H12Q16 -10 15 62Q0 72 -13 62Z", Wood.Dark(0.2f), 0.4f);
        e.Form("M-12 -52Q-26 -100 -20 -138Q-8 -196 62 -238Q64 -170 38 -122Q18 -92 13 -52Z", Steel, 0.24f);
        e.Line("M-8 -70Q-16 -110 -8 -140Q4 -180 42 -212", Steel.Lit(0.5f), 4);
        // Covers the join between the handle's top at y -44 and the blade's foot at -52, since the
        // band runs from -56 to -43.
        e.Box(-17, -56, 34, 13, bright, 4, 0.3f);
    }
}
