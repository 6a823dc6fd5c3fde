namespace Foundation.Storage;

/// <summary>Small values that outlast the program: settings, and what the player has seen. Safe to use from any thread.</summary>
public interface IPreferences
{
    /// <returns>0 when there is no such number.</returns>
    int GetInt(string name);

    /// <returns>0 when there is no such number.</returns>
    float GetFloat(string name);

    /// <returns>An empty text when there is no such text.</returns>
    string GetString(string name);

    void SetInt(string name, int value);
    void SetFloat(string name, float value);
    void SetString(string name, string value);

    bool Has(string name);
    void Delete(string name);
    void DeleteAll();

    /// <summary>Writes at once what must survive a crash; everything else is written within a second.</summary>
    /// <returns>False when the disk refused. It is tried again later, and at the end of the program.</returns>
    bool Save();
}
