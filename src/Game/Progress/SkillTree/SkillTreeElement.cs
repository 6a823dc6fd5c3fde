using Foundation.Numbers;
using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Progress.SkillTree;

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

    public void InvokeOnCurrentSkillLevelChange(int level) => OnCurrentSkillLevelChange?.Invoke(level);
}
