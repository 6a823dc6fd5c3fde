namespace Game.Configuration;

/// <summary>Loads all data of the game before anything is played, and reads and writes its files.</summary>
public interface IGameDataManager
{
    GameFolders Folders { get; }

    /// <summary>Whether the player has copies of the data sets that he may change. Without them, what ships is what counts.</summary>
    bool UsesSavedCopies { get; }

    /// <summary>When it is done, every data set is loaded and checked, and the list of saved games is there.</summary>
    Task InitAsync();

    /// <summary>Reads a record from a file.</summary>
    /// <returns>None when there is no such file, or nothing in it.</returns>
    /// <exception cref="InvalidDataException">The text is broken; the message says where.</exception>
    Task<T?> LoadFileAsync<T>(string path, string fileName) where T : class;

    /// <summary>Replaces the file as a whole and makes the folder when there is none.</summary>
    Task SaveFileAsync(byte[] data, string path, string fileName);

    /// <summary>The record as the text of a file.</summary>
    string Write(object record);

    /// <summary>The text of a file, for those who compare it before they understand it.</summary>
    /// <returns>None when there is no such file, or nothing in it.</returns>
    Task<byte[]?> ReadFileAsync(string path, string fileName);

    /// <returns>False when the file is still there.</returns>
    Task<bool> DeleteFileAsync(string path, string fileName);

    /// <param name="file">Named in the message when the text can't be understood.</param>
    /// <exception cref="InvalidDataException">The text is broken; the message says where.</exception>
    T? Parse<T>(byte[]? text, string file) where T : class;
}
