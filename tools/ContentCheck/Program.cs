using Foundation.Randoms;
using Foundation.Services;
using Foundation.Storage;
using Game.Configuration;
using Game.Configuration.Checks;
using Tools;

if (args is ["print" or "path" or "create" or "delete", ..])
    return await WorkOnDataSet();

var content = new ShippedContent(args.Length > 0 ? args[0] : ContentFolder.Path);
List<ContentFinding> findings = [.. ContentCheck.RunAll(content), .. PicturesMissingInCode()];

foreach (var finding in findings)
    Console.WriteLine(finding);

Console.WriteLine(findings.Count == 0 ? "The content is sound." : $"{findings.Count} findings in '{content.Folder}'.");
return findings.Count == 0 ? 0 : 1;

// The game itself can't look for them: it has no code to read, and finds out only when it shows them.
IEnumerable<ContentFinding> PicturesMissingInCode() =>
    from used in UsedPictures.InCode(Repository.Root).Distinct()
    where !Directory.EnumerateFiles(Path.Combine(content.Folder, "pictures"), used.Picture + ".*").Any()
    select new ContentFinding(used.File, used.Picture, "has no file in content/pictures: docs/recipes.md tells how an icon is added");

// What the game makes of a data set, and of the copy that a player may have changed.
async Task<int> WorkOnDataSet()
{
    if (args is not [var work, var fileName, var playerFolder])
    {
        Console.Error.WriteLine(
            "Usage: ContentCheck print|path|create|delete <data set, such as Countries.json> <the player's data folder>");
        return 2;
    }

    using var services = new Container();
    services.Add(new RandomSource()).AsAll();
    services.AddGameData(new GameFolders(ContentFolder.Path, Path.GetFullPath(playerFolder)));
    services.Start();

    if (services.All<IRemoteDataManager>().FirstOrDefault(manager => manager.GetSaveFileName() == fileName) is not { } dataSet)
    {
        Console.Error.WriteLine($"There is no data set '{fileName}'. content/JSON holds them all.");
        return 2;
    }

    if (work is "print" or "create")
        await services.Get<IGameDataManager>().InitAsync();

    if (work == "print")
        dataSet.PrintJson();
    else if (work == "path")
        dataSet.PrintFilePath();
    else
        await (work == "create" ? dataSet.CreateJsonFile() : dataSet.DeleteSaveFile());

    return 0;
}
