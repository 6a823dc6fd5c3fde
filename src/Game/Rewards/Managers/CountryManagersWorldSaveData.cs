using Game.World.Records;

namespace Game.Rewards.Managers;

/// <summary>All managers that the player has in this world.</summary>
public sealed class CountryManagersWorldSaveData : ISavedRecord<CountryManagersWorldSaveData>
{
    public List<CountryManagerWorldSaveData> Managers { get; set; } = [];

    public void ClearAllManagers() => Managers.Clear();

    public void AddManager(CountryManagerWorldSaveData manager) => Managers.Add(manager);

    public CountryManagersWorldSaveData Copy() => new() { Managers = Managers.CopyAll() };
}

/// <summary>How many copies of a manager the player has in this world, and which countries they serve.</summary>
public sealed class CountryManagerWorldSaveData : ISavedRecord<CountryManagerWorldSaveData>
{
    public string ManagerKey { get; set; } = "";

    /// <summary>Each copy serves one country.</summary>
    public int CurrentCount { get; set; }

    public HashSet<string> TargetCountries { get; set; } = [];

    public bool HasFree(int capacity) => TargetCountries.Count < capacity;

    public int GetAvailableCount(int capacity) => capacity - TargetCountries.Count;

    public void AddCountry(string countryKey) => TargetCountries.Add(countryKey);

    public void SuspendFromCountry(string countryKey) => TargetCountries.Remove(countryKey);

    public bool IsCountryManager(string countryKey) => TargetCountries.Contains(countryKey);

    public void AddManager(int count) => CurrentCount += count;

    public CountryManagerWorldSaveData Copy()
    {
        var copy = (CountryManagerWorldSaveData)MemberwiseClone();
        copy.TargetCountries = [.. TargetCountries];
        return copy;
    }
}

/// <summary>How far the player has raised a manager, in all games.</summary>
public sealed class CountryManagerGlobalSaveData
{
    public string ManagerKey { get; set; } = "";
    public int CurrentUpgradeLevel { get; set; } = 1;
}
