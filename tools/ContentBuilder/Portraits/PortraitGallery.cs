using ContentBuilder.Sources;
using SkiaSharp;

namespace ContentBuilder.Portraits;

/// <summary>Paints everybody who can lead a country, and keeps the drawing steps, which stay sharp at every size.</summary>
public static class PortraitGallery
{
    // What people carry who are made up while the game runs; their nicknames are drawn too, so it must fit all.
    private static readonly string[] StrangersThings =
    [
        "rod", "llama", "knight", "dove", "cactus", "glass", "emerald", "pinwheel", "coconut", "sparrow", "fiddle", "umbrella",
        "cat", "globe", "apple", "owl", "plans", "watch", "bread", "telescope", "daisies", "compass", "parrot", "lantern",
    ];

    public static int Strangers => StrangersThings.Length;

    public static void Paint(IReadOnlyList<Country> countries, string pictures)
    {
        var folder = Directory.CreateDirectory(Path.Combine(pictures, "portraits")).FullName;
        var sitters = new List<(string File, Sitter Sitter)>();
        foreach (var country in countries)
            foreach (var leader in country.Leaders)
                sitters.Add((leader.Key, new Sitter(leader.Key, leader.Kind, leader.IsWoman, country.Subregion, $"{leader.Characteristic} {leader.Nickname} {leader.Description}", leader.Thing)));
        for (var i = 0; i < Strangers; i++)
            sitters.Add(($"{i}", new Sitter($"stranger {i}", i % 3, i % 2 == 0, countries[i * 7].Subregion, "", StrangersThings[i])));

        foreach (var ((file, _), look) in sitters.Zip(Casting.Cast(sitters.Select(sitter => sitter.Sitter))))
        {
            using var picture = Portrait.Paint(look);
            using var steps = picture.Serialize();
            File.WriteAllBytes(Path.Combine(folder, file + ".skp"), steps.ToArray());
        }
    }
}
