using Game.World.Records;
using Foundation.Values;
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Economy.Upgrades;

/// <summary>An upgrade track: something that is raised level by level.</summary>
public interface IUpgradeData
{
    string Key { get; }
    string Name { get; }
    Picture? Icon { get; }
    IReadOnlyList<IUpgradeLeveData> UpgradesLevels { get; }
    string Description { get; }

    /// <returns>None when the track has no such level.</returns>
    IUpgradeLeveData? GetUpgradeLevel(int level);

    /// <summary>All levels up to this one, in the order of the data. Each call gives the same list.</summary>
    IReadOnlyList<IUpgradeLeveData> GetUpgradeLevelsUpTo(int level);
}

/// <summary>The base of all upgrade tracks. Its levels are read many times a second, so the answers are kept.</summary>
public abstract class UpgradeTrack : IUpgradeData
{
    private readonly Dictionary<int, IReadOnlyList<IUpgradeLeveData>> _levelsUpTo = [];

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public List<IUpgradeLeveData> UpgradesLevels
    {
        get;
        set
        {
            field = value;
            _levelsUpTo.Clear();
        }
    } = [];

    public string Description { get; set; } = "";

    IReadOnlyList<IUpgradeLeveData> IUpgradeData.UpgradesLevels => UpgradesLevels;

    /// <summary>A level with a price below 0 would pay the player for buying it.</summary>
    public bool HasSoundPrices() => UpgradesLevels.TrueForAll(level => level.Price >= 0);

    public IUpgradeLeveData? GetUpgradeLevel(int level)
    {
        for (var i = UpgradesLevels.Count - 1; i >= 0; i--)
            if (UpgradesLevels[i].Level == level)
                return UpgradesLevels[i];

        return null;
    }

    public IReadOnlyList<IUpgradeLeveData> GetUpgradeLevelsUpTo(int level)
    {
        if (!_levelsUpTo.TryGetValue(level, out var reached))
            _levelsUpTo[level] = reached = UpgradesLevels.FindAll(entry => entry.Level <= level);

        return reached;
    }
}

/// <summary>An upgrade track as a data set holds it, shared by all countries and players.</summary>
public sealed class UpgradeData : UpgradeTrack
{
    /// <summary>
    /// A new record at level 0 where there is none. A saved level that no longer exists becomes the nearest one, since levels are found by
    /// their number.
    /// </summary>
    public PlayerUpgradeData MakeSound(PlayerUpgradeData? saved)
    {
        saved ??= new PlayerUpgradeData { Key = Key };
        saved.CurrentUpgradeLevel =
            Math.Clamp(saved.CurrentUpgradeLevel, UpgradesLevels.Min(level => level.Level), UpgradesLevels.Max(level => level.Level));
        return saved;
    }

    /// <summary>Skills that raise the track, told to the player.</summary>
    public List<string> AffectedBySkills { get; set; } = [];
}

/// <summary>Something of a data set that has upgrade tracks of its own.</summary>
public interface IUpgradedInfo
{
    /// <summary>Always in the same order.</summary>
    IReadOnlyList<UpgradeData> GetAllUpgrades();
}

/// <summary>Finds the upgrade tracks of data sets by their keys.</summary>
public static class UpgradedInfos
{
    public static UpgradeData? GetUpgrade(this IUpgradedInfo info, string upgradeKey) =>
        info.GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}

/// <summary>Adds the pictures of upgrade tracks, which aren't part of the data sets.</summary>
public static class UpgradeIcons
{
    public static void SetIcons(this GamePictures pictures, params IEnumerable<UpgradeData?> tracks)
    {
        foreach (var track in tracks)
            track?.Icon = pictures.Get(track.Key, "upgrade");
    }
}
