using System.Buffers;
using Foundation.Logging;
using Foundation.Storage;
using Game.Configuration;

namespace Game.NewGame.CustomGames;

/// <summary>Keeps custom games under the names that the player gives them.</summary>
public sealed class CustomDataSaveHandler(GameFolders folders)
{
    private const string Extension = ".json";
    private const int LongestName = 80;

    // The same on every system, so that a folder can be carried from one to another.
    private static readonly SearchValues<char> ForbiddenLetters = SearchValues.Create("<>:\"/\\|?*");
    private static readonly string[] ReservedNames = ["CON", "PRN", "AUX", "NUL", "COM", "LPT"];

    private readonly GameJson _json = new(GameRecordTypes.Create());
    private readonly string _folder = Path.Combine(folders.Player, "CustomModes");

    /// <summary>Whether saving under the name would replace a custom game. Names that differ only in capitals are the same one.</summary>
    public bool Exists(string fileName) => SafeFile.Exists(PathOf(fileName));

    /// <exception cref="ArgumentException">The name is empty, or there is no data.</exception>
    public void SaveCustomData(CustomData data, string fileName)
    {
        ArgumentNullException.ThrowIfNull(data);
        if (string.IsNullOrWhiteSpace(fileName))
            throw new ArgumentException("File name cannot be empty.", nameof(fileName));

        try
        {
            SafeFile.Write(PathOf(fileName), stream => _json.WriteForPlayers(stream, data.WithoutPlayers()));
        }
        catch (Exception failure)
        {
            LoggingSystem.LogError($"Error saving custom data: {failure.Message}", LogChannel.UI);
            throw;
        }
    }

    public CustomDataLoadResult LoadCustomData(string fileName)
    {
        if (string.IsNullOrWhiteSpace(fileName))
            return CustomDataLoadResult.Failure("Invalid file name");

        if (!SafeFile.Exists(PathOf(fileName)))
            return CustomDataLoadResult.Failure("File not found: " + fileName);

        try
        {
            if (SafeFile.Read(PathOf(fileName), _json.Read<CustomData>) is not { } data)
                return CustomDataLoadResult.Failure("Unable to deserialize data");

            // The player may have copied the file, or named it anew.
            if (PathOf(data.Name) != PathOf(fileName))
                data.Name = fileName;

            data.Validate();
            return CustomDataLoadResult.Success(data);
        }
        catch (IOException failure)
        {
            LoggingSystem.LogError($"Error loading custom data: {failure.Message}", LogChannel.UI);
            return CustomDataLoadResult.Failure("Unexpected error: " + failure.Message);
        }
    }

    /// <summary>Whether renaming would replace another custom game.</summary>
    public bool IsTakenByAnother(string newName, string oldName) => Exists(newName) && PathOf(newName) != PathOf(oldName);

    /// <summary>The old file stays until the new one is written.</summary>
    /// <returns>False when the custom game can't be read.</returns>
    public bool RenameCustomData(string oldName, string newName)
    {
        if (LoadCustomData(oldName).Data is not { } data)
            return false;

        data.Name = newName;
        SaveCustomData(data, newName);
        if (PathOf(oldName) != PathOf(newName))
            DeleteCustomData(oldName);

        return true;
    }

    /// <returns>False when there was nothing to delete.</returns>
    public bool DeleteCustomData(string fileName)
    {
        if (!SafeFile.Exists(PathOf(fileName)))
            return false;

        try
        {
            SafeFile.Delete(PathOf(fileName));
            return true;
        }
        catch (Exception failure)
        {
            LoggingSystem.LogError($"Error deleting custom data: {failure.Message}", LogChannel.UI);
            throw;
        }
    }

    public IReadOnlyList<string> GetAllCustomModeNames()
    {
        try
        {
            return ReadNames();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LoggingSystem.LogError($"Error getting custom mode names: {failure.Message}", LogChannel.UI);
            return [];
        }
    }

    /// <summary>The same names, but throws when the folder can't be read.</summary>
    public string[] GetSavedCustomDataFiles()
    {
        try
        {
            return ReadNames();
        }
        catch (Exception failure)
        {
            LoggingSystem.LogError($"Error getting saved custom data files: {failure.Message}", LogChannel.UI);
            throw;
        }
    }

    private string[] ReadNames() =>
        [.. new DataFolder(_folder).Files("*" + Extension).Select(file => Path.GetFileNameWithoutExtension(file))];

    /// <summary>Always inside the folder, whatever the name. "Tea" and "tea" are the same file, on every system.</summary>
    private string PathOf(string name)
    {
        var (file, known) = (FileNameOf(name), ReadNames());

        // The player may have named a file as the game never would.
        if (!known.Contains(name))
            name = known.FirstOrDefault(other => other.Equals(file, StringComparison.OrdinalIgnoreCase), file);

        return Path.Combine(_folder, name + Extension);
    }

    private static string FileNameOf(string name)
    {
        var safe = string.Concat(name.Select(letter => ForbiddenLetters.Contains(letter) || char.IsControl(letter) ? '_' : letter));
        safe = safe[..Math.Min(safe.Length, LongestName)].TrimEnd('.', ' ');

        // Windows opens a device under names such as "nul.json".
        var device = safe.Split('.')[0].TrimEnd().TrimEnd("0123456789".ToCharArray());
        var isReserved = safe.Length == 0 || ReservedNames.Contains(device, StringComparer.OrdinalIgnoreCase);
        return (isReserved ? "_" : "") + safe;
    }
}

/// <summary>A custom game read from the player's folder, or why it can't be read.</summary>
public sealed record CustomDataLoadResult(CustomData? Data, string? ErrorMessage)
{
    public bool IsSuccessful => Data != null;

    public static CustomDataLoadResult Success(CustomData data) => new(data, null);

    public static CustomDataLoadResult Failure(string message) => new(null, message);
}
