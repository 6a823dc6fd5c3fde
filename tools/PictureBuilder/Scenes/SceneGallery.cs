using ContentBuilder.Sources;
using Game.Configuration.Keys;
using PictureBuilder.Scenes.Sights;
using SkiaSharp;

namespace PictureBuilder.Scenes;

/// <summary>
/// Paints the wide picture of each country. Its pixels are kept, not its drawing steps: hundreds of shapes would take 40 ms each time the
/// picture is drawn, while pixels are read once in a quarter of that.
/// </summary>
public static class SceneGallery
{
    // More than a window of 1920 × 1080 shows, so that the menu is sharp on a large screen too.
    private const float Scale = 2;
    private const int Quality = 94;
    private const float UsualSun = 34;

    /// <summary>How the names of their scenes begin.</summary>
    private const string Base = "base_";

    /// <summary>All words of the table.</summary>
    private static readonly Dictionary<string, Action<Scene, Block>> Words = new[]
    {
        Land.Words, Waters.Words, Towns.Words, Castles.Words, Crossings.Words, Ruins.Words, Wonders.Words, Plants.Frames,
        Placed(Waters.Things), Placed(Plants.Things), Placed(Beasts.Things), Placed(Creatures.Things), Placed(Houses.Things),
        Placed(Machines.Things), Placed(Towers.Things), Placed(Halls.Things), Placed(Castles.Things), Placed(Crossings.Things),
        Placed(Ruins.Things), Placed(Wonders.Things),
    }.SelectMany(words => words).ToDictionary();

    /// <param name="names">The countries to paint, such as "south_africa", or none for all.</param>
    public static void Paint(IReadOnlyList<Country> countries, string pictures, params IReadOnlyCollection<string> names)
    {
        var keys = names.Select(name => name + CountryKeys.Suffix).ToList();
        if (keys.Except(countries.Select(country => country.Key)).FirstOrDefault() is { } stranger)
            throw new ArgumentException($"There is no country '{stranger}'.", nameof(names));

        var titles = Directory.CreateDirectory(Path.Combine(pictures, "titles")).FullName;
        Parallel.ForEach(countries.Where(country => keys.Count == 0 || keys.Contains(country.Key)), country =>
            File.WriteAllBytes(Path.Combine(titles, country.Key + ".webp"), Encode(country.Key, country.Scene)));
    }

    /// <summary>Paints where armies stand. All countries share these pictures.</summary>
    public static void PaintBases(string sources, string pictures)
    {
        var bases = Directory.CreateDirectory(Path.Combine(pictures, "bases")).FullName;
        foreach (var (name, sheet) in SceneSheet.ReadAll(sources).Where(scene => scene.Key.StartsWith(Base, StringComparison.Ordinal)))
            File.WriteAllBytes(Path.Combine(bases, name[Base.Length..] + ".webp"), Encode(name, sheet));
    }

    private static byte[] Encode(string seed, SceneSheet sheet)
    {
        using var bitmap = new SKBitmap((int)(Scene.Width * Scale), (int)(Scene.Height * Scale), SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(Scale);
        Paint(canvas, seed, sheet);
        using var data = bitmap.Encode(SKEncodedImageFormat.Webp, Quality);
        return data.ToArray();
    }

    /// <param name="seed">The same seed gives the same random details.</param>
    public static void Paint(SKCanvas canvas, string seed, SceneSheet sheet)
    {
        if (!Light.All.TryGetValue(sheet.Light.Word, out var light))
            throw new InvalidDataException($"The scene of {seed} has no light '{sheet.Light.Word}'.");

        var scene = new Scene(canvas, seed, light, new SKPoint(sheet.Light[0, 420], sheet.Light[1, 250]));
        Waters.PaintSky(scene, sheet.Light[2, UsualSun], Land.Horizon + 10);

        foreach (var block in sheet.Blocks)
        {
            if (!Words.TryGetValue(block.Word, out var paint))
                throw new InvalidDataException($"'{block.Word}' in the scene of {seed} is nothing that can be painted.");

            paint(scene, block);
        }

        // The edges darken in the sky's own tone.
        var edge = light.Edge;
        scene.Glow(Scene.Width * 0.52f, Scene.Height * 0.42f, Scene.Width * 0.72f, [0, 0.55f, 1], edge.WithAlpha(0), edge.WithAlpha(0),
            edge.WithAlpha(150));
    }

    /// <summary>Things that only have a position and a size. The numbers are x, y and size, for one or more copies.</summary>
    private static Dictionary<string, Action<Scene, Block>> Placed(Dictionary<string, Action<Scene>> things) => things.ToDictionary(
        thing => thing.Key,
        thing => (Action<Scene, Block>)((scene, block) =>
        {
            if (block.Numbers.Length == 0 || block.Numbers.Length % 3 != 0)
                throw new InvalidDataException($"'{block.Word}' needs x, y and size for each place.");

            foreach (var place in block.Numbers.Chunk(3))
                using (scene.Behind(Math.Clamp((400 - place[1]) / 160, 0, 0.3f)))
                using (scene.At(place[0], place[1], place[2]))
                    thing.Value(scene);
        }));
}
