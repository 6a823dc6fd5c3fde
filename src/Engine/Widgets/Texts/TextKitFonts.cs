using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Widgets.Texts;

/// <summary>Gives the text kit our fonts for every script. It is a large library, so it is not touched before a text needs it.</summary>
internal static class TextKitFonts
{
    public const string Family = "Inter";

    /// <summary>What each script is drawn with. Later rows serve only what no earlier one covers.</summary>
    private static readonly Script[] Scripts =
    [
        new("NotoSansArmenian", ".ttf", 0x0530, 0x058F),
        new("NotoSansHebrew", ".ttf", 0x0590, 0x05FF),
        new("NotoSansArabic", ".ttf", 0x0600, 0x08FF),
        new("NotoSansDevanagari", ".ttf", 0x0900, 0x097F),
        new("NotoSansBengali", ".ttf", 0x0980, 0x09FF),
        new("NotoSansTamil", ".ttf", 0x0B80, 0x0BFF),
        new("NotoSansThai", ".ttf", 0x0E00, 0x0E7F),
        new("NotoSansGeorgian", ".ttf", 0x10A0, 0x10FF),
        new("NotoSansArabic", ".ttf", 0xFB50, 0xFEFC),
        new("NotoSansCJK", ".otf", 0x1100, 0x3FFFF),
    ];

    static TextKitFonts()
    {
        FontMapper.Default = new ShippedFonts();
        FontFallback.CharacterMatcher = new ScriptFonts();
    }

    /// <summary>Call before the first text is laid out by the kit.</summary>
    public static void Use() => System.Runtime.CompilerServices.RuntimeHelpers.RunClassConstructor(typeof(TextKitFonts).TypeHandle);

    private sealed class ShippedFonts : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
            Fonts.Of((FontWeight)style.FontWeight).Typeface;
    }

    private sealed class ScriptFonts : ICharacterMatcher
    {
        public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[]? bcp47, int character)
        {
            foreach (var script in Scripts)
                if (character >= script.First && character <= script.Last)
                    return (weight >= (int)FontWeight.SemiBold ? script.Bold : script.Regular).Value;

            return null;
        }
    }

    private sealed class Script(string name, string ending, int first, int last)
    {
        public int First => first;
        public int Last => last;
        public Lazy<SKTypeface> Regular { get; } = new(() => SKTypeface.FromFile(Fonts.PathOf($"{name}-Regular{ending}")));
        public Lazy<SKTypeface> Bold { get; } = new(() => SKTypeface.FromFile(Fonts.PathOf($"{name}-Bold{ending}")));
    }
}
