using ContentBuilder.Sources;
using Geography;
using PictureBuilder;
using PictureBuilder.Portraits;
using PictureBuilder.Scenes;
using PictureBuilder.Signs;
using Tools;

var sources = Path.Combine(Repository.Root, "content", "sources");
var pictures = Path.Combine(Repository.Root, "content", "pictures");

switch (args)
{
    case ["portraits"]:
        PortraitGallery.Paint(World.Read(sources), pictures);
        return 0;
    case ["scenes", .. var countries]:
        SceneGallery.Paint(World.Read(sources), pictures, countries);
        return 0;
    case ["bases"]:
        SceneGallery.PaintBases(sources, pictures);
        return 0;
    case ["menu"]:
        MenuFigures.Paint(pictures);
        return 0;
    case ["signs"]:
        ResourceSigns.Paint(pictures);
        return 0;
    case ["program"]:
        GameIcon.Paint(
            WorldMap.Load(Path.Combine(Repository.Root, "content", WorldMap.File)),
            Path.Combine(Repository.Root, "src", "Desktop", "Meridian.ico"),
            Path.Combine(Repository.Root, "src", "Desktop", "Meridian.icns"),
            Path.Combine(pictures, "program.png"));
        return 0;
    case ["mountains"]:
        Mountains.Paint(
            Path.Combine(Repository.Root, "tools", "MapBuilder", "sources"),
            Path.Combine(Repository.Root, "content", "map", "mountains"));
        return 0;
    case ["valleys"]:
        Valleys.Paint(Path.Combine(Repository.Root, "content", "map", "valleys"));
        return 0;
    case ["copy", var packages]:
        return Copy(packages);
    default:
        Console.Error.WriteLine("""
            Makes what lies in content/pictures:

                portraits               each leader and manager
                scenes [country ...]    the picture of each country, or of those named, such as south_africa
                bases                   where armies stand
                menu                    what lives in the landscape of the main menu
                signs                   the icons of the resources
                program                 the icon of the program and its window
                mountains               those of the map, into content/map
                valleys                 the small ones of the map from near, into content/map
                copy PACKAGES           the flags and icons that the game names, from two packages:

            npm install --prefix artifacts flag-icons@7.6.0 @iconify-json/game-icons@1.2.4
            dotnet run --project tools/PictureBuilder -- copy artifacts/node_modules
            """);
        return 2;
}

int Copy(string packages)
{
    var names = UsedPictures.In(Repository.Root);
    var missing = new List<string>();
    missing.AddRange(Flags.Copy(names, Path.Combine(packages, "flag-icons", "flags", "4x3"), Path.Combine(pictures, "flags")));
    missing.AddRange(Icons.Copy(
        names, Path.Combine(packages, "@iconify-json", "game-icons", "icons.json"), Path.Combine(pictures, "icons")));

    foreach (var name in missing)
    {
        Console.Error.WriteLine(
            $"There is no picture '{name}'. Find one at https://icon-sets.iconify.design/game-icons and mend the name.");
    }

    Console.WriteLine($"{names.Count - missing.Count} pictures are in place.");
    return missing.Count == 0 ? 0 : 1;
}
