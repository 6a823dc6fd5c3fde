namespace Foundation.Storage.Trees;

/// <summary>Keeps each value in a file directly in the player's folder.</summary>
public sealed class PersistentFolderStorage(DataFolder folder, FileStorageSettings? settings = null)
    : FolderStorage(folder.Path, settings: settings);
