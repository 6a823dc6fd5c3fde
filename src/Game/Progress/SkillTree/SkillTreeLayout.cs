namespace Game.Progress.SkillTree;

/// <summary>The shape of the skill tree.</summary>
public sealed class SkillTreeLayout
{
    public List<SkillTreeNode> Nodes { get; set; } = [];
}
