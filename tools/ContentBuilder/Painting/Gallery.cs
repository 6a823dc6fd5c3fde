using ContentBuilder.Sources;
using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>Paints what belongs to single countries, and keeps the drawing steps, which stay sharp at every size.</summary>
public static class Gallery
{
    public static void Paint(IReadOnlyList<Country> countries, string pictures)
    {
        var titles = Directory.CreateDirectory(Path.Combine(pictures, "titles")).FullName;

        foreach (var country in countries)
            Save(Landscape.Paint(country), Path.Combine(titles, country.Key));
    }

    private static void Save(SKPicture picture, string file)
    {
        using (picture)
        using (var steps = picture.Serialize())
            File.WriteAllBytes(file + ".skp", steps.ToArray());
    }
}
