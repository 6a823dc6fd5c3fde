/*
 * Keeps the two military tracks of countries: their settings, the check of those settings, and the
 * levels reached. MilitaryDataManager supplies prices and levels from the settings, while
 * WorldMilitaryManager reads and raises the levels stored in the country records. An upgrade is
 * tested against the settings first, then written to the record, then announced by two events.
 * Nearly all access to a record goes through Of, which fills in what is missing, so callers need
 * not care whether Init has run.
 */
using Foundation.Services;
using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.World.Countries;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>The settings of the military tracks.</summary>
public sealed class MilitarySettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public MilitaryInfo? Info { get; set; }

    /// <summary>
    /// Missing Info makes the comparison null == true, which is false, so such settings count as
    /// invalid.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate => Info?.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()) == true;
}

/// <summary>The two tracks that every country has besides those of its armies.</summary>
public interface IMilitaryInfo : IUpgradedInfo
{
    Picture? Icon { get; }

    /// <summary>Its level unlocks kinds of units.</summary>
    UpgradeData MilitaryUpgrade { get; }

    UpgradeData LogisticsUpgrade { get; }
}

/// <inheritdoc cref="IMilitaryInfo"/>
public sealed class MilitaryInfo : IMilitaryInfo
{
    /// <summary>
    /// Not part of the JSON: CheckAndUpdatedSettingsData sets it from the pictures.
    /// </summary>
    [JsonIgnore]
    public Picture? Icon { get; set; }

    public UpgradeData MilitaryUpgrade { get; set; } = new();
    public UpgradeData LogisticsUpgrade { get; set; } = new();

    /// <summary>
    /// The price check and the icons go through this list, so a track left out here would get
    /// neither.
    /// </summary>
    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [MilitaryUpgrade, LogisticsUpgrade];
}

/// <summary>The settings of the military tracks.</summary>
public interface IMilitaryDataManager : IRemoteDataManager
{
    IMilitaryInfo GetMilitaryInfo();
}

/// <inheritdoc cref="IMilitaryDataManager"/>
public sealed class MilitaryDataManager : BaseRemoteDataManager<MilitarySettingsData>, IMilitaryDataManager
{
    public override string GetSaveFileName() => "Military.json";

    public IMilitaryInfo GetMilitaryInfo() => CurrentSettingsData.Info!;

    public override void CheckAndUpdatedSettingsData()
    {
        var military = CurrentSettingsData.Info!;
        // Has to come before the next line, which may fall back on the icon of the military track.
        Pictures.SetIcons(military.GetAllUpgrades());
        military.Icon = Pictures.Find(SavedRecordKeys.Military) ?? military.MilitaryUpgrade.Icon;
    }
}

/// <summary>Checks the military tracks.</summary>
public sealed class MilitaryCheck : ContentCheck
{
    protected override string FileName => "JSON/Military.json";

    protected override void Check()
    {
        var military = Content.Read<MilitarySettingsData>(FileName).Info;
        // Where Info is missing, null is passed on, and RequireTrack has to deal with it.
        RequireTrack(military?.MilitaryUpgrade, UpgradeKeys.Military, firstLevel: 1);
        RequireTrack(military?.LogisticsUpgrade, UpgradeKeys.MilitaryLogistics, firstLevel: 1);
    }
}

/// <summary>How far the military of a country has come.</summary>
public interface IGameMilitaryData
{
    string Key { get; }
    string CountryOwner { get; }
    Picture? Icon { get; }
    GameUpgradeData MilitaryUpgrade { get; }
    GameUpgradeData LogisticUpgrade { get; }
}

/// <inheritdoc cref="IGameMilitaryData"/>
public sealed record GameMilitaryData(
    string Key, string CountryOwner, Picture? Icon, GameUpgradeData MilitaryUpgrade, GameUpgradeData LogisticUpgrade)
    : IGameMilitaryData;

/// <summary>The military of all countries. That of a player's home decides which kinds of units he can hire.</summary>
public interface IWorldMilitaryManager
{
    /// <summary>
    /// Told after OnUpgradedCountryMilitary, for listeners who needn't know which track rose.
    /// </summary>
    event Action<PlayerCountryData, PlayerMilitaryData>? OnUpdatedCountryMilitary;

    event Action<PlayerCountryData, PlayerMilitaryData, PlayerUpgradeData>? OnUpgradedCountryMilitary;

    void Init();

    /// <summary>Raises the military without charging for it. Does nothing unless <see cref="IsCountryMilitaryCanUpgrade"/>.</summary>
    void UpgradeCountryMilitary(string countryKey, string upgradeKey);

    /// <summary>
    /// False for an unknown country, an unknown track, or a track at its last level.
    /// </summary>
    bool IsCountryMilitaryCanUpgrade(string countryKey, string upgradeKey);

    /// <returns>None when the track doesn't go so far.</returns>
    IUpgradeLeveData? GetCountryMilitaryUpgradeLevelData(string upgradeKey, int targetLevel);

    /// <summary>
    /// Sets both tracks to level 0 and raises no event.
    /// </summary>
    void ResetCountryMilitary(string countryKey);

    PlayerMilitaryData? GetCountryMilitaryData(string countryKey);

    IGameMilitaryData GetCountryMilitaryGameData(PlayerCountryData country);
}

/// <inheritdoc cref="IWorldMilitaryManager"/>
public sealed partial class WorldMilitaryManager : IWorldMilitaryManager
{
    /// <summary>Kept, since it is read often and hardly ever changes.</summary>
    private readonly Dictionary<string, GameMilitaryData> _seen = [];

    [Service] private IMilitaryDataManager _militaryData;
    [Service] private CountryRecords _countries;

    public event Action<PlayerCountryData, PlayerMilitaryData>? OnUpdatedCountryMilitary;
    public event Action<PlayerCountryData, PlayerMilitaryData, PlayerUpgradeData>? OnUpgradedCountryMilitary;

    public void Init()
    {
        // Called for its side effect: it creates records and tracks that a country lacks.
        foreach (var country in _countries.GetAllWorldCountriesData())
            Of(country);
    }

    public void UpgradeCountryMilitary(string countryKey, string upgradeKey)
    {
        if (!IsCountryMilitaryCanUpgrade(countryKey, upgradeKey) || _countries.GetCountryData(countryKey) is not { } country)
            return;

        var military = Of(country);
        var upgrade = military.GetUpgrade(upgradeKey)!;
        // Raised before the events, so that listeners already read the new level.
        upgrade.CurrentUpgradeLevel++;
        OnUpgradedCountryMilitary.Tell(country, military, upgrade);
        OnUpdatedCountryMilitary.Tell(country, military);
    }

    /// <summary>
    /// Asks the settings for the next level: at level 0 there must be a level 1. Money plays no
    /// part here.
    /// </summary>
    public bool IsCountryMilitaryCanUpgrade(string countryKey, string upgradeKey) =>
        GetCountryMilitaryData(countryKey)?.GetUpgrade(upgradeKey) is { } upgrade
        && _militaryData.GetMilitaryInfo().GetUpgrade(upgradeKey)?.GetUpgradeLevel(upgrade.CurrentUpgradeLevel + 1) != null;

    public IUpgradeLeveData? GetCountryMilitaryUpgradeLevelData(string upgradeKey, int targetLevel) =>
        _militaryData.GetMilitaryInfo().GetUpgrade(upgradeKey)?.GetUpgradeLevel(targetLevel);

    /// <summary>
    /// An unknown country is passed over. The kept views need no clearing, because
    /// GetCountryMilitaryGameData compares their levels before using them.
    /// </summary>
    public void ResetCountryMilitary(string countryKey)
    {
        foreach (var upgrade in GetCountryMilitaryData(countryKey)?.GetAllUpgrades() ?? [])
            upgrade!.CurrentUpgradeLevel = 0;
    }

    /// <summary>
    /// Null only for an unknown country. For a known one, the call may add a missing record to it.
    /// </summary>
    public PlayerMilitaryData? GetCountryMilitaryData(string countryKey) =>
        _countries.GetCountryData(countryKey) is { } country ? Of(country) : null;

    public IGameMilitaryData GetCountryMilitaryGameData(PlayerCountryData country)
    {
        var (military, info) = (Of(country), _militaryData.GetMilitaryInfo());
        var (level, logistics) = (military.MilitaryUpgrade!.CurrentUpgradeLevel, military.LogisticUpgrade!.CurrentUpgradeLevel);
        // A kept view serves while both levels match. One built at levels 2 and 1 is replaced as
        // soon as the record says 3 and 1.
        if (_seen.TryGetValue(country.Key, out var seen)
            && (seen.MilitaryUpgrade.CurrentUpgradeLevel, seen.LogisticUpgrade.CurrentUpgradeLevel) == (level, logistics))
            return seen;

        return _seen[country.Key] = new GameMilitaryData(
            military.Key,
            military.CountryOwnerKey,
            info.Icon,
            new GameUpgradeData(info.MilitaryUpgrade, level),
            new GameUpgradeData(info.LogisticsUpgrade, logistics));
    }

    /// <summary>Countries of old worlds may lack it.</summary>
    private PlayerMilitaryData Of(PlayerCountryData country)
    {
        // Fills only gaps, so levels already reached stay. The result is stored in the country,
        // and later calls return the same record.
        country.Military ??= new PlayerMilitaryData { Key = SavedRecordKeys.Military, CountryOwnerKey = country.Key };
        // The key is taken from the settings, so that a lookup by the same key finds the track
        // both there and in the record.
        country.Military.MilitaryUpgrade ??= new PlayerUpgradeData { Key = _militaryData.GetMilitaryInfo().MilitaryUpgrade.Key };
        country.Military.LogisticUpgrade ??= new PlayerUpgradeData { Key = _militaryData.GetMilitaryInfo().LogisticsUpgrade.Key };
        return country.Military;
    }
}
