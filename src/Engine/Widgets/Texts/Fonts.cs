using Foundation.Storage;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine.Widgets.Texts;

/// <summary>The fonts that ship with the game. The machine's own are never asked, so a text looks the same everywhere.</summary>
internal static class Fonts
{
    public const string Family = "Inter";

    private static readonly FontWeight[] Weights = Enum.GetValues<FontWeight>();
    private static readonly Lazy<FontFace>[] Faces = [.. Weights.Select(weight => new Lazy<FontFace>(() => new FontFace(PathOf(FileOf(weight)))))];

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

    static Fonts()
    {
        FontMapper.Default = new ShippedFonts();
        FontFallback.CharacterMatcher = new ScriptFonts();
    }

    public static FontFace Of(FontWeight weight)
    {
        var index = Array.IndexOf(Weights, weight);
        return Faces[index >= 0 ? index : 1].Value;
    }

    private static string FileOf(FontWeight weight) => weight == FontWeight.Display ? "InterDisplay-ExtraBold.ttf" : $"Inter-{weight}.ttf";

    private static string PathOf(string file) => ContentFolder.File(Path.Combine("fonts", file));

    private static FontWeight Nearest(int weight) => Weights.MinBy(ours => Math.Abs((int)ours - weight));

    private sealed class ShippedFonts : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => Of(Nearest(style.FontWeight)).Typeface;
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
        public Lazy<SKTypeface> Regular { get; } = new(() => SKTypeface.FromFile(PathOf($"{name}-Regular{ending}")));
        public Lazy<SKTypeface> Bold { get; } = new(() => SKTypeface.FromFile(PathOf($"{name}-Bold{ending}")));
    }
}
