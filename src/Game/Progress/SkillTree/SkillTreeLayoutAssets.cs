using Game.Configuration;

namespace Game.Progress.SkillTree;

/// <inheritdoc cref="ISkillTreeLayoutAssets"/>
public sealed class SkillTreeLayoutAssets : BaseShippedAssets<SkillTreeLayout>, ISkillTreeLayoutAssets
{
    public IReadOnlyList<SkillTreeNode> Nodes => Data.Nodes;

    protected override string FileName => "SkillTreeLayout.json";
}
