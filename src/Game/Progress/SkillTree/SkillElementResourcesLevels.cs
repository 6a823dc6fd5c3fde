namespace Game.Progress.SkillTree;

/// <summary>How much of a resource each level of a skill costs.</summary>
public sealed class SkillElementResourcesLevels
{
    public string ResourceKey { get; set; } = "";
    public List<int> RequiredResourceCount { get; set; } = [];
}
