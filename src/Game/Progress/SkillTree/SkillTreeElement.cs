using Foundation.Numbers;
using Foundation.Services;
using Foundation.Values;
using Newtonsoft.Json;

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

/// <inheritdoc cref="ISkillTreeElement"/>
public sealed class SkillTreeElement : ISkillTreeElement
{
    public event Action<int>? OnCurrentSkillLevelChange;

    public string Key { get; set; } = "";
    public int LevelsCount { get; set; }
    public List<TagsFloatModificator> ModificatorLevels { get; set; } = [];
    public List<SkillElementResourcesLevels> ResourcesLevels { get; set; } = [];

    [JsonIgnore]
    public Picture? Icon { get; set; }

    IReadOnlyList<TagsFloatModificator> ISkillTreeElement.ModificatorLevels => ModificatorLevels;
    IReadOnlyList<SkillElementResourcesLevels> ISkillTreeElement.ResourcesLevels => ResourcesLevels;

    public IEnumerable<(string ResourceKey, int Amount)> GetRequiredResourcesToUpgrade(int level) =>
        ResourcesLevels.Select(price => (price.ResourceKey, price.RequiredResourceCount.ElementAtOrDefault(level - 1)));

    public void InvokeOnCurrentSkillLevelChange(int level) => OnCurrentSkillLevelChange.Tell(level);
}

/// <summary>How much of a resource each level of a skill costs.</summary>
public sealed class SkillElementResourcesLevels
{
    public string ResourceKey { get; set; } = "";
    public List<int> RequiredResourceCount { get; set; } = [];
}
