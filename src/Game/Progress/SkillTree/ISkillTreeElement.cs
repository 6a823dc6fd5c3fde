using Foundation.Numbers;
using Foundation.Values;

namespace Game.Progress.SkillTree;

/// <summary>A skill that is bought level by level with resources.</summary>
public interface ISkillTreeElement
{
    /// <summary>Tells the level of the country that is shown.</summary>
    event Action<int>? OnCurrentSkillLevelChange;

    string Key { get; }
    Picture? Icon { get; }
    int LevelsCount { get; }

    /// <summary>The first one counts, once for each level.</summary>
    IReadOnlyList<TagsFloatModificator> ModificatorLevels { get; }

    IReadOnlyList<SkillElementResourcesLevels> ResourcesLevels { get; }

    /// <summary>What it costs to reach the level; the first is 1.</summary>
    IEnumerable<(string ResourceKey, int Amount)> GetRequiredResourcesToUpgrade(int level);

    void InvokeOnCurrentSkillLevelChange(int level);
}
