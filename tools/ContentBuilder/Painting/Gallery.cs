using ContentBuilder.Sources;
using SkiaSharp;

namespace ContentBuilder.Painting;

/// <summary>Paints what belongs to single countries and leaders, and keeps the drawing steps, which stay sharp at every size.</summary>
public static class Gallery
{
    /// <summary>Faces for leaders who are made up while the game runs.</summary>
    public const int Strangers = 24;

    public static void Paint(IReadOnlyList<Country> countries, string pictures)
    {
        var titles = Directory.CreateDirectory(Path.Combine(pictures, "titles")).FullName;
        var portraits = Directory.CreateDirectory(Path.Combine(pictures, "portraits")).FullName;

        foreach (var country in countries)
        {
            Save(Landscape.Paint(country), Path.Combine(titles, country.Key));

            foreach (var leader in country.Leaders)
                Save(Portrait.Paint(leader.Key, leader.Kind, leader.IsWoman, country.Subregion), Path.Combine(portraits, leader.Key));
        }

        for (var i = 0; i < Strangers; i++)
            Save(Portrait.Paint($"stranger {i}", i % 3, i % 2 == 0, countries[i * 7].Subregion), Path.Combine(portraits, $"{i}"));
    }

    private static void Save(SKPicture picture, string file)
    {
        using (picture)
        using (var steps = picture.Serialize())
            File.WriteAllBytes(file + ".skp", steps.ToArray());
    }
}
