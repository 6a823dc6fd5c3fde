using Engine.Objects;
using Foundation.Services;
using Foundation.Storage;
using Toolbox.Storage.Trees;

namespace Samples.Storage;

/// <summary>A tree of stores: a folder, a file in it, and below the file another folder and a text that holds values of its own.</summary>
public sealed partial class FilesSample : Component
{
    [Service] private DataFolder _folder;

    public required StorageTestPanel PersistentTest { get; set; }
    public required StorageTestPanel JsonFileTest { get; set; }
    public required StorageTestPanel FolderTest { get; set; }
    public required StorageTestPanel InternalTest { get; set; }

    protected override void WhenCreated()
    {
        var persistent = new PersistentFolderStorage(_folder);
        var jsonFile = new JsonFileStorage("TestJson.json", persistent);
        var folder = new FolderStorage("TestFolder", jsonFile);
        var inner = new JsonInternalStorage("TestInternalJson", jsonFile);

        // Without this, its first change would replace what it held before the restart.
        if (jsonFile.Exists(inner.Key))
            inner.Load();

        PersistentTest.Init(persistent);
        JsonFileTest.Init(jsonFile);
        FolderTest.Init(folder);
        InternalTest.Init(inner);
    }
}
