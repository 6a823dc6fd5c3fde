namespace Game.Progress.Leaders;

/// <summary>All skills of countries and leaders.</summary>
public sealed class SkillsAssets
{
    public List<EntitySkillModificatorsDataAsset> Skills { get; set; } = [];
}
