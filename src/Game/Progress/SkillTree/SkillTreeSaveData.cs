using Game.World.Records;

namespace Game.Progress.SkillTree;

/// <summary>The skills that a country has bought.</summary>
public sealed class SkillTreeSaveData : ISavedRecord<SkillTreeSaveData>
{
    public List<SkillTreeElementSaveData> Skills { get; set; } = [];

    public void AddSkill(SkillTreeElementSaveData skill) => Skills.Add(skill);

    public SkillTreeSaveData Copy() => new() { Skills = Skills.CopyAll() };
}

/// <summary>How many levels of a skill a country has bought.</summary>
public sealed class SkillTreeElementSaveData : ISavedRecord<SkillTreeElementSaveData>
{
    public string Key { get; set; } = "";
    public int UpgradeLevel { get; set; }

    public void Buy(int levels) => UpgradeLevel += levels;

    public SkillTreeElementSaveData Copy() => (SkillTreeElementSaveData)MemberwiseClone();
}
