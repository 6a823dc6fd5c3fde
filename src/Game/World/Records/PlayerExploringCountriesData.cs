using Game.Exploration;

namespace Game.World.Records;

/// <summary>The countries that a player has explored, and his missions.</summary>
public sealed class PlayerExploringCountriesData : IUpgradedRecord, ISavedRecord<PlayerExploringCountriesData>
{
    public HashSet<string> ExploredCountries { get; set; } = [];

    /// <summary>Explored countries that the player has also looked at.</summary>
    public HashSet<string> VisitedExploredCountries { get; set; } = [];

    public PlayerUpgradeData? CountResearchersUpgrade { get; set; }
    public PlayerUpgradeData? SpeedExploringUpgrade { get; set; }
    public List<ExploringCountryData> ProcessingExploringCountries { get; set; } = [];

    public void AddExploredCountry(string countryKey) => ExploredCountries.Add(countryKey);

    public void RemoveExploredCountry(string countryKey) => ExploredCountries.Remove(countryKey);

    public bool IsCountryExplored(string countryKey) => ExploredCountries.Contains(countryKey);

    public void AddVisitedExploredCountry(string countryKey) => VisitedExploredCountries.Add(countryKey);

    public bool IsExploredContryVisited(string countryKey) =>
        IsCountryExplored(countryKey) && VisitedExploredCountries.Contains(countryKey);

    public void AddExploringProcessingCountry(ExploringCountryData exploration) => ProcessingExploringCountries.Add(exploration);

    public void RemoveExploringProcessingCountry(ExploringCountryData exploration) => ProcessingExploringCountries.Remove(exploration);

    public ExploringCountryData? GetProcessingExploringCountry(string countryKey) =>
        ProcessingExploringCountries.Find(exploration => exploration.TargetCountryKey == countryKey);

    public bool IsExploringCountryInProcessing(string countryKey) => GetProcessingExploringCountry(countryKey) != null;

    public List<PlayerUpgradeData?> GetAllUpgrades() => [CountResearchersUpgrade, SpeedExploringUpgrade];

    public PlayerExploringCountriesData Copy() => new()
    {
        ExploredCountries = [.. ExploredCountries],
        VisitedExploredCountries = [.. VisitedExploredCountries],
        CountResearchersUpgrade = CountResearchersUpgrade?.Copy(),
        SpeedExploringUpgrade = SpeedExploringUpgrade?.Copy(),
        ProcessingExploringCountries = [.. ProcessingExploringCountries.Select(exploration => (ExploringCountryData)exploration.Copy())],
    };
}
