using Foundation.Logging;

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

/// <summary>The preferences of one data folder, kept in memory and written on another thread.</summary>
public sealed class Preferences : IPreferences, IDisposable
{
    public const string FileName = "Preferences";

    /// <summary>Time in which several changes are gathered before they are written.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan RetryAfter = TimeSpan.FromSeconds(10);

    private readonly DataFolder _folder;
    private readonly ITimer _timer;
    private readonly Lock _valuesLock = new();
    private readonly Lock _fileLock = new();
    private readonly FlatJsonDictionary _values;
    private bool _isChanged;

    public Preferences(DataFolder folder, TimeProvider time)
    {
        _folder = folder;
        _values = Load(folder);
        _timer = time.CreateTimer(_ => Save(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    public int GetInt(string name) => Get(name) switch
    {
        int number => number,
        long number => (int)Math.Clamp(number, int.MinValue, int.MaxValue),
        _ => 0,
    };

    public float GetFloat(string name) => Get(name) switch
    {
        float number => number,
        double number => (float)number,
        int number => number,
        long number => number,
        _ => 0,
    };

    public string GetString(string name) => Get(name) as string ?? "";

    public void SetInt(string name, int value) => Set(name, value);

    public void SetFloat(string name, float value) => Set(name, value);

    public void SetString(string name, string value) => Set(name, value);

    public bool Has(string name) => Get(name) != null;

    public void Delete(string name)
    {
        lock (_valuesLock)
        {
            if (_values.Remove(name))
                Changed(Patience);
        }
    }

    public void DeleteAll()
    {
        lock (_valuesLock)
        {
            _values.Clear();
            Changed(Patience);
        }
    }

    public bool Save()
    {
        // Held while writing, so that an older state never replaces a newer one.
        lock (_fileLock)
        {
            if (TakeChanges() is not { } text)
                return true;

            try
            {
                _folder.WriteText(FileName, text);
                return true;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                LoggingSystem.LogError($"Preferences can't be written to '{_folder.Path}': {failure.Message}", LogChannel.Data);
                lock (_valuesLock)
                    Changed(RetryAfter);

                return false;
            }
        }
    }

    public void Dispose()
    {
        _timer.Dispose();
        Save();
    }

    private static FlatJsonDictionary Load(DataFolder folder)
    {
        try
        {
            return folder.Read(FileName, FlatJsonDictionary.Read) ?? [];
        }
        catch (IOException failure)
        {
            LoggingSystem.LogError($"The game starts without preferences: {failure.Message}", LogChannel.Data);
            return [];
        }
    }

    private object? Get(string name)
    {
        lock (_valuesLock)
            return _values.TryGetValue(name, out var value) ? value : null;
    }

    private void Set<T>(string name, T value) where T : notnull
    {
        lock (_valuesLock)
        {
            // Some are set to the same value in every frame.
            if (_values.TryGetValue(name, out var old) && old is T same && EqualityComparer<T>.Default.Equals(same, value))
                return;

            _values[name] = value;
            Changed(Patience);
        }
    }

    private void Changed(TimeSpan patience)
    {
        if (_isChanged)
            return;

        _isChanged = true;
        _timer.Change(patience, Timeout.InfiniteTimeSpan);
    }

    private string? TakeChanges()
    {
        lock (_valuesLock)
        {
            if (!_isChanged)
                return null;

            _isChanged = false;
            var text = new StringWriter();
            _values.Save(text);
            return text.ToString();
        }
    }
}
