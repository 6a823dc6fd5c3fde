/*
 * Draws two carvings that stand on a palm and one puppet held by its sticks. All maps names to
 * Things; the stone head and stool ignore the caller's ink and shade one local colour, while the
 * puppet wears the ink as clothing. Parts are painted from back to front, so joins vanish under
 * later shapes.
 */
namespace PictureBuilder.Portraits.Belongings;

/// <summary>What carvers make. None of it is a small person in somebody's hand.</summary>
public static class Carvings
{
    public static readonly Dictionary<string, Thing> All = new()
    {
        ["stone-head"] = new(Way.OnPalm, (easel, _) => StoneHead(easel)),
        ["stool"] = new(Way.OnPalm, (easel, _) => Stool(easel)),
        ["shadow-puppet"] = new(Way.Held, ShadowPuppet),
    };

    private static void StoneHead(Easel e)
    {
        Ink stone = "#98A0A4";
        // Painted before the head, which hides its middle, so about ten units show at either side.
        e.Box(-56, -112, 112, 60, stone.Dark(0.2f), 8);
        e.Form("M-38 0L-46 -70L-42 -168Q0 -190 42 -168L46 -70L38 0Z", stone, 0.24f);
        e.Shape("M-44 -126Q0 -142 44 -126L36 -98H-36Z", stone.Dark(0.4f));
        e.Form("M-9 -132H9L17 -66Q0 -56 -17 -66Z", stone.Lit(0.25f));
        e.Line("M-20 -40Q0 -46 20 -40", stone.Dark(0.4f), 6);
    }

    private static void Stool(Easel e)
    {
        Ink wood = "#D0A060";
        e.Box(-66, -44, 132, 22, wood.Dark(0.2f), 4);
        foreach (var side in new[] { -1, 1 })
            e.Line($"M{side * 54} -118Q{side * 14} -80 {side * 50} -40", wood.Dark(0.34f), 16);
        e.Box(-15, -112, 30, 70, wood.Dark(0.1f), 3);
        // The seat comes last to cover the tops of the legs and post. Its underside dips to about
        // y -103 in the middle, below the post's top at -112.
        e.Form("M-94 -166Q0 -104 94 -166L86 -128Q0 -78 -86 -128Z", wood.Lit(0.16f), 0.2f);
    }

    /// <summary>Flat leather on a stick of horn, seen from the side.</summary>
    private static void ShadowPuppet(Easel e, Ink bright)
    {
        Ink leather = "#D9A441";
        // The first stick starts at (-72, -134), exactly where the arm ends, so move the two
        // together. The second starts inside the body, which hides its upper end.
        e.Line("M-72 -134L-50 70M4 -40L0 110", "#4A3020", 6);
        e.Line("M8 -150L-34 -96L-72 -134", leather.Dark(0.12f), 12);
        e.Form("M-8 -168H22Q44 -140 30 -104Q62 -50 46 24H-30Q-34 -50 -6 -104Q-20 -140 -8 -168Z", leather, 0.3f);
        // Repeats the body's lower outline so the clothing meets its edge; change both paths
        // alike.
        e.Form("M-8 -102H31Q62 -50 46 24H-30Q-34 -50 -8 -102Z", bright, 0.3f);
        e.Line("M-14 -62L6 -46L26 -62L42 -48M-20 -24L2 -8L24 -24L46 -8", leather.Lit(0.3f), 5);
        e.Form("M20 -166Q34 -190 24 -216H-12L-52 -184Q-28 -182 -16 -166Z", leather.Lit(0.2f), 0.3f);
        e.Line("M-20 -200H-4", "#4A3020", 5);
        e.Form("M-14 -214Q-6 -262 40 -262Q80 -254 72 -206Q62 -228 44 -224Q34 -214 24 -196L22 -214Z", bright.Dark(0.1f), 0.3f);
    }
}
