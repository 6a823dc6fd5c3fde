using PictureBuilder;
using Tools;

if (args is not [var packages])
{
    Console.Error.WriteLine("""
        Copies the flags and icons that the game names into content/pictures.

            npm install --prefix artifacts flag-icons@7.6.0 @iconify-json/game-icons@1.2.4
            dotnet run --project tools/PictureBuilder -- artifacts/node_modules
        """);
    return 2;
}

var repository = Repository.Root;
var names = UsedPictures.In(repository);
var pictures = Path.Combine(repository, "content", "pictures");
var missing = new List<string>();
missing.AddRange(Flags.Copy(names, Path.Combine(packages, "flag-icons", "flags", "4x3"), Path.Combine(pictures, "flags")));
missing.AddRange(Icons.Copy(names, Path.Combine(packages, "@iconify-json", "game-icons", "icons.json"), Path.Combine(pictures, "icons")));

foreach (var name in missing)
    Console.Error.WriteLine($"There is no picture '{name}'. Find one at https://icon-sets.iconify.design/game-icons and mend the name.");

Console.WriteLine($"{names.Count - missing.Count} pictures are in place.");
return missing.Count == 0 ? 0 : 1;
