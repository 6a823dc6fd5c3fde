using Game.World.Records;

namespace Game.Progress.SkillTree;

/// <summary>How many levels of a skill a country has bought.</summary>
public sealed class SkillTreeElementSaveData : ISavedRecord<SkillTreeElementSaveData>
{
    public string Key { get; set; } = "";
    public int UpgradeLevel { get; set; }

    public void Buy(int levels) => UpgradeLevel += levels;

    public SkillTreeElementSaveData Copy() => (SkillTreeElementSaveData)MemberwiseClone();
}
