namespace Game.Progress.SkillTree;

/// <summary>Knows the shape of the skill tree.</summary>
public interface ISkillTreeLayoutAssets
{
    IReadOnlyList<SkillTreeNode> Nodes { get; }
}
