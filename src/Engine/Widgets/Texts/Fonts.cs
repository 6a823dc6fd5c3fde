using Foundation.Storage;

namespace Engine.Widgets.Texts;

/// <summary>
/// The font of each weight. They ship with the game; the machine's own are never asked, so a text looks the same everywhere.
/// </summary>
internal static class Fonts
{
    private static readonly Lazy<FontFace> Regular = Ship("Inter-Regular.ttf");
    private static readonly Lazy<FontFace> Medium = Ship("Inter-Medium.ttf");
    private static readonly Lazy<FontFace> SemiBold = Ship("Inter-SemiBold.ttf");
    private static readonly Lazy<FontFace> Bold = Ship("Inter-Bold.ttf");
    private static readonly Lazy<FontFace> ExtraBold = Ship("Inter-ExtraBold.ttf");
    private static readonly Lazy<FontFace> Display = Ship("InterDisplay-ExtraBold.ttf");

    public static FontFace Of(FontWeight weight) => (weight switch
    {
        FontWeight.Display => Display,
        >= FontWeight.ExtraBold => ExtraBold,
        >= FontWeight.Bold => Bold,
        >= FontWeight.SemiBold => SemiBold,
        >= FontWeight.Medium => Medium,
        _ => Regular,
    }).Value;

    public static string PathOf(string file) => ContentFolder.File(Path.Combine("fonts", file));

    private static Lazy<FontFace> Ship(string file) => new(() => new FontFace(PathOf(file)));
}

/// <summary>How strong a text stands out; each weight ships as a font of its own.</summary>
public enum FontWeight
{
    Regular = 400,
    Medium = 500,
    SemiBold = 600,
    Bold = 700,
    ExtraBold = 800,

    /// <summary>The tight letters of the game's title.</summary>
    Display = 900,
}
