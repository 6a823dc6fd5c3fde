using ContentBuilder.Sets;
using ContentBuilder.Sources;
using SkiaSharp;

namespace PictureBuilder.Portraits;

/// <summary>Paints all leaders and managers, and keeps the drawing steps, which stay sharp at every size.</summary>
public static class PortraitGallery
{
    // Things for generated leaders. Their nicknames are generated too, so each thing must fit all.
    private static readonly string[] StrangersThings =
    [
        "rod", "llama", "knight", "dove", "cactus", "glass", "emerald", "pinwheel", "coconut", "sparrow", "fiddle", "umbrella",
        "cat", "globe", "apple", "owl", "plans", "watch", "bread", "telescope", "daisies", "compass", "parrot", "lantern",
    ];

    /// <summary>All managers, with the sign of their trade. The seeds were chosen by eye, for the faces that fit best.</summary>
    private static readonly (string Manager, Sitter Sitter)[] Managers =
    [
        ("otto_ledger", new("Otto Ledger 4", 0, false, "Western Europe", "strict, dry", "calculator")),
        ("paula_pipes", new("Paula Pipes 7", 0, true, "South America", "cheerful", "wrench")),
        ("sergeant_bram", new("Sergeant Bram 0", 1, false, "Southern Africa", "stern, old", "whistle")),
        ("mina_market", new("Mina Market 4", 0, true, "South-Eastern Asia", "sunny", "shopping-bag")),
        ("doctor_hale", new("Doctor Hale 6", 0, false, "Southern Asia", "kind", "stethoscope")),
        ("ines_clockwork", new("Ines Clockwork 1", 0, true, "Southern Europe", "sharp", "cuckoo-clock")),
        ("brother_anselm", new("Brother Anselm 0", 2, false, "Eastern Africa", "merry, old", "candle")),
        ("baron_copper", new("Baron Copper 1", 0, false, "Northern Europe", "proud, vain moustache", "tophat")),
        ("captain_noor", new("Captain Noor 7", 1, true, "Western Asia", "proud", "officer")),
        ("professor_lumen", new("Professor Lumen 6", 2, false, "Eastern Asia", "old, bright, playful", "bulb")),
        ("madame_quill", new("Madame Quill 4", 0, true, "Western Africa", "elegant, old", "quill")),
        ("the_iron_aunt", new("The Iron Aunt 4", 0, true, "Eastern Europe", "aunt, stern", "needles")),
        ("the_grey_eminence", new("Grey 3", 2, false, "Western Europe", "cold, sly, ancient", "hood")),
    ];

    /// <summary>Managers who are known by their outline. They wait at the player's door.</summary>
    private static readonly HashSet<string> Visitors = ["baron_copper", "sergeant_bram", "mina_market", "the_iron_aunt"];

    public static void Paint(IReadOnlyList<Country> countries, string pictures)
    {
        var folder = Directory.CreateDirectory(Path.Combine(pictures, "portraits")).FullName;
        var sitters = new List<(string File, Sitter Sitter)>();
        foreach (var country in countries)
            foreach (var leader in country.Leaders)
                sitters.Add((
                    leader.Key,
                    new Sitter(
                        leader.Key,
                        leader.Kind,
                        leader.IsWoman,
                        country.Subregion,
                        $"{leader.Characteristic} {leader.Nickname} {leader.Description}",
                        leader.Thing)));
        for (var i = 0; i < LeaderSets.Strangers; i++)
            sitters.Add(($"{i}", new Sitter($"stranger {i}", i % 3, i % 2 == 0, countries[i * 7].Subregion, "", StrangersThings[i])));

        sitters.AddRange(Managers.Select(manager => (manager.Manager + "_manager", manager.Sitter)));
        foreach (var ((file, _), look) in sitters.Zip(Casting.Cast(sitters.Select(sitter => sitter.Sitter))))
        {
            // Managers never win or lose, so they need one face only.
            using var picture = file.EndsWith("_manager", StringComparison.Ordinal) ? Portrait.Paint(look) : Portrait.PaintMoods(look);
            Keep(file, picture);
            if (Visitors.Contains(file.Replace("_manager", "")))
            {
                using var shadow = Portrait.PaintShadow(look);
                Keep(file + "_shadow", shadow);
            }
        }

        using var robot = Robot.Paint();
        using var robotShadow = Robot.PaintShadow();
        Keep("unit_seven_manager", robot);
        Keep("unit_seven_manager_shadow", robotShadow);

        void Keep(string file, SKPicture picture)
        {
            using var steps = picture.Serialize();
            File.WriteAllBytes(Path.Combine(folder, file + ".skp"), steps.ToArray());
        }
    }
}
