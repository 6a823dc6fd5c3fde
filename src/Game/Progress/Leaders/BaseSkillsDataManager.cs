/*
 * Looks up skills by owner in a dictionary that CheckAndUpdatedSettingsData builds from the
 * settings, and draws random ones from the settings' list. Construct has to supply the random
 * source before a draw that brings none of its own.
 */
using Foundation.Logging;
using Foundation.Randoms;
using Game.Configuration;

namespace Game.Progress.Leaders;

/// <summary>Finds the skill of an owner.</summary>
public abstract class BaseSkillsDataManager<T> : BaseRemoteDataManager<T> where T : BaseSkillsSettingsData
{
    private readonly Dictionary<string, string> _skillOfOwner = [];

    private IRandomSource _random = null!;

    /// <summary>
    /// The word for the owner in the error log, such as "country".
    /// </summary>
    protected abstract string Owner { get; }

    public void Construct(IRandomSource random) => _random = random;

    public string? GetSkillKey(string ownerKey)
    {
        if (_skillOfOwner.TryGetValue(ownerKey, out var skillKey))
            return skillKey;

        // An unknown owner is logged and gives null, so callers must handle null.
        LoggingSystem.LogError($"[{GetType().Name}] There is not {Owner} with this id : {ownerKey}", LogChannel.Data);
        return null;
    }

    public List<IEntitySkillData> GetRandomSkillsData(int count, IRandomSource? chance = null) => [.. (chance ?? _random).Draw(CurrentSettingsData.Skills, count)];

    public override void CheckAndUpdatedSettingsData()
    {
        _skillOfOwner.Clear();
        // If an owner is listed twice, the first skill stays.
        foreach (var skill in CurrentSettingsData.Skills)
            _skillOfOwner.TryAdd(skill.OwnerKey, skill.SkillKey);
    }
}
