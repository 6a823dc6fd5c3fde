using Game.Configuration;

namespace Game.Progress.SkillTree;

/// <summary>The shape of the skill tree.</summary>
public sealed class SkillTreeLayout
{
    public List<SkillTreeNode> Nodes { get; set; } = [];
}

/// <summary>The place of a skill in the tree, and the skills before it.</summary>
public sealed class SkillTreeNode
{
    public string Key { get; set; } = "";
    public float Column { get; set; }
    public float Row { get; set; }
    public List<string> Parents { get; set; } = [];
}

/// <summary>Knows the shape of the skill tree.</summary>
public sealed class SkillTreeLayoutAssets : BaseShippedAssets<SkillTreeLayout>
{
    public IReadOnlyList<SkillTreeNode> Nodes => Data.Nodes;

    protected override string FileName => "SkillTreeLayout.json";
}
