namespace Game.Progress.SkillTree;

/// <summary>Where a skill stands in the tree, and which ones lead to it.</summary>
public sealed class SkillTreeNode
{
    public string Key { get; set; } = "";
    public float Column { get; set; }
    public float Row { get; set; }
    public List<string> Parents { get; set; } = [];
}
