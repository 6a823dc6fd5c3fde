/*
 * Gives countries and leaders their skills from two tables of the same shape. The shared base
 * class indexes a table by owner in CheckAndUpdatedSettingsData, answers GetSkillKey from that
 * index and draws random entries from the table itself. The classes for countries and leaders add
 * only their settings type, file name and a word for the log. Lookups find nothing until the index
 * is built.
 */
using Foundation.Logging;
using Foundation.Randoms;
using Foundation.Services;
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Progress.Leaders;

/// <summary>A table that gives every owner a skill.</summary>
public abstract class BaseSkillsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<EntitySkillData> Skills { get; set; } = [];

    /// <summary>
    /// Computed from Skills, so it is kept out of the JSON. A null or empty table isn't valid.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate => Skills is { Count: > 0 };
}

/// <summary>Which skill a country or leader has.</summary>
public interface IEntitySkillData
{
    string OwnerKey { get; }
    string SkillKey { get; }
}

/// <inheritdoc cref="IEntitySkillData"/>
public sealed class EntitySkillData : IEntitySkillData
{
    public string OwnerKey { get; set; } = "";
    public string SkillKey { get; set; } = "";
}

/// <summary>Finds the skill of an owner.</summary>
public abstract partial class BaseSkillsDataManager<T> : BaseRemoteDataManager<T> where T : BaseSkillsSettingsData
{
    /// <summary>
    /// Skill key by owner key. It must be rebuilt whenever the settings change, since GetSkillKey
    /// reads only this.
    /// </summary>
    private readonly Dictionary<string, string> _skillOfOwner = [];

    /// <summary>
    /// Used for draws in which the caller passes no source of its own.
    /// </summary>
    [Service] private IRandomSource _random;

    protected abstract string Owner { get; }

    /// <summary>
    /// Returns null for an unknown owner after logging an error, with no exception.
    /// </summary>
    public string? GetSkillKey(string ownerKey)
    {
        if (_skillOfOwner.TryGetValue(ownerKey, out var skillKey))
            return skillKey;

        LoggingSystem.LogError($"[{GetType().Name}] There is not {Owner} with this id : {ownerKey}", LogChannel.Data);
        return null;
    }

    /// <summary>
    /// Draws whole entries, so each result also carries the OwnerKey of its row, whoever the skill
    /// is meant for.
    /// </summary>
    public List<IEntitySkillData> GetRandomSkillsData(int count, IRandomSource? chance = null) =>
        [.. (chance ?? _random).Draw(CurrentSettingsData.Skills, count)];

    public override void CheckAndUpdatedSettingsData()
    {
        // Cleared first, because TryAdd would otherwise keep the old skill of an owner whose row
        // has changed.
        _skillOfOwner.Clear();
        // With two rows for one owner the first wins: skill A and then B gives A.
        foreach (var skill in CurrentSettingsData.Skills)
            _skillOfOwner.TryAdd(skill.OwnerKey, skill.SkillKey);
    }
}

public sealed class CountriesSkillsSettingsData : BaseSkillsSettingsData;

public interface ICountriesSkillsDataManager : IRemoteDataManager
{
    string? GetSkillKey(string countryKey);

    /// <summary>
    /// Passing a chance replaces the shared random source for this draw only.
    /// </summary>
    List<IEntitySkillData> GetRandomSkillsData(int count, IRandomSource? chance = null);
}

/// <inheritdoc cref="ICountriesSkillsDataManager"/>
public sealed class CountriesSkillsDataManager : BaseSkillsDataManager<CountriesSkillsSettingsData>, ICountriesSkillsDataManager
{
    protected override string Owner => "country";

    public override string GetSaveFileName() => "CountriesSkills.json";
}

public sealed class LeadersSkillsSettingsData : BaseSkillsSettingsData;

public interface ILeadersSkillsDataManager : IRemoteDataManager
{
    /// <summary>
    /// Null when the table has no row for this leader.
    /// </summary>
    string? GetSkillKey(string leaderKey);

    /// <param name="chance">With a chance of its own, a person gets the same skills again each time; otherwise they are new.</param>
    List<IEntitySkillData> GetRandomSkillsData(int count, IRandomSource? chance = null);
}

/// <inheritdoc cref="ILeadersSkillsDataManager"/>
public sealed class LeadersSkillsDataManager : BaseSkillsDataManager<LeadersSkillsSettingsData>, ILeadersSkillsDataManager
{
    protected override string Owner => "leader";

    public override string GetSaveFileName() => "LeadersSkills.json";
}
