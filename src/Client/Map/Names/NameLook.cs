using Client.Map.Ground;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Engine.Widgets.Texts;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map.Names;

/// <summary>The ink of names on the map, so that they are read on land of any colour, and the flags and signs beside them.</summary>
internal static class NameLook
{
    private static readonly Colour Light = Colour.Parse("#F7F8FA");
    private static readonly Colour Dark = Colour.Parse("#26303F");

    /// <summary>From 0 to 255. Light letters tell the player's own land from others.</summary>
    private const float Bright = 165;
    private const float BrightForPlayer = 182;

    /// <summary>For great empires, whose name is known before anybody has been there.</summary>
    private static readonly Colour OfHearsay = Colour.Parse("#A3B7CF");

    /// <summary>Around names on the map of faiths.</summary>
    private static readonly Colour Faint = Colour.White.WithOpacity(0.35f);

    /// <summary>With a radius of 1.</summary>
    private static readonly SKPath Disc = SKPath.ParseSvgPathData("M-1 0a1 1 0 0 1 2 0a1 1 0 0 1-2 0z");

    public static readonly TextInk AtSea = new(Light.WithOpacity(0.68f), Dark.WithOpacity(0.5f), 1);

    /// <param name="below">Where the name stands. On the map of faiths, it has a colour of its own.</param>
    public static TextInk InkOn(MapGround ground, MapCountry country, MapProvince? below, float size) =>
        ground.ColourOf(country) == Theme.UnknownLand ? new TextInk(OfHearsay, Dark.WithOpacity(0.5f), Math.Max(1.5f, size * 0.11f))
        : !ground.ShowsProvinces ? InkOn(ground.ColourOf(country), size, ground.IsPlayers(country) ? BrightForPlayer : Bright)
        : below is null || BrightnessOf(ground.ColourOf(below)) > 150 ? new TextInk(Dark, Faint, Math.Max(1, size * 0.05f))
        : LightInkOn(ground.ColourOf(below), size);

    /// <summary>
    /// Borders may lie below the letters, so they have an edge. That of dark ones is so thin and clear that it never closes into a plate.
    /// </summary>
    /// <param name="bright">How bright the land has to be for dark letters.</param>
    public static TextInk InkOn(Colour land, float size, float bright = BrightForPlayer) => BrightnessOf(land) > bright
        ? new TextInk(Dark, land.WithOpacity(0.5f), Math.Max(1, size * 0.05f))
        : LightInkOn(land, size);

    /// <summary>The same with an edge in which letters are also read beyond their land, on other colours and in dark water.</summary>
    public static TextInk Beyond(TextInk ink) =>
        ink with { Outline = ink.Outline.WithOpacity(ink.Outline == Faint ? 0.6f : 0.9f), OutlineWidth = Math.Max(ink.OutlineWidth, 1.6f) };

    /// <summary>What pictures of letters need around these for their edge.</summary>
    public static float MarginOf(TextInk ink) => MathF.Ceiling(ink.OutlineWidth) + 1;

    /// <summary>White on a disc in the colour of the relation, which tells it even where the sign is tiny.</summary>
    public static void DrawSign(SKCanvas canvas, Picture picture, Colour colour, SKRect place)
    {
        canvas.DrawOval(place, Brushes.Fill(colour.Towards(Theme.Panel, 0.25f)));
        place.Inflate(-place.Width * 0.16f, -place.Height * 0.16f);
        PictureLibrary.Find(picture)?.Draw(canvas, place, Colour.White);
    }

    /// <summary>On a pole, so that nobody takes it for the country's own, or round for a faith.</summary>
    public static void DrawFlag(SKCanvas canvas, CountryRuler ruler, TextInk ink, SKRect place)
    {
        if (ruler.IsFaith)
        {
            DrawFaith(canvas, ruler.Flag, place);
            return;
        }

        var edge = EdgeOf(place);
        var cloth = SKRect.Create(place.Left + edge, place.Top, place.Width - edge, place.Height);
        canvas.DrawRect(SKRect.Inflate(cloth, edge, edge), Brushes.Fill(Theme.Border.WithOpacity(0.85f)));
        PictureLibrary.Find(ruler.Flag)?.Draw(canvas, cloth, Colour.White);
        canvas.DrawRect(SKRect.Create(place.Left, place.Top - edge, edge, place.Height * 1.6f), Brushes.Fill(ink.Colour));
    }

    /// <summary>Round, so that nobody takes it for that of a conqueror.</summary>
    public static void DrawFaith(SKCanvas canvas, Picture? flag, SKRect place)
    {
        var edge = EdgeOf(place);
        var (middle, radius) = (new SKPoint(place.MidX, place.MidY), place.Height * 0.6f);
        canvas.DrawCircle(middle, radius + edge, Brushes.Fill(Theme.Border.WithOpacity(0.85f)));
        canvas.Save();
        canvas.Translate(middle);
        canvas.Scale(radius);
        canvas.ClipPath(Disc, antialias: true);
        PictureLibrary.Find(flag)?.Draw(canvas, new SKRect(-1.5f, -1, 1.5f, 1), Colour.White);
        canvas.Restore();
        canvas.DrawCircle(middle, radius, Brushes.Line(Colour.White, edge));
    }

    private static float EdgeOf(SKRect flag) => Math.Max(1, MathF.Round(flag.Height * 0.12f));

    private static TextInk LightInkOn(Colour land, float size) =>
        new(Light, land.Towards(Dark, 0.7f).WithOpacity(0.7f), Math.Max(1.2f, size * 0.07f));

    /// <returns>From 0 to 255.</returns>
    private static float BrightnessOf(Colour colour) => (colour.Red * 3 + colour.Green * 6 + colour.Blue) * colour.Alpha / 2550f;
}
