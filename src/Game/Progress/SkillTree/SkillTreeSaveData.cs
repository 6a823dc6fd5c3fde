using Game.World.Records;

namespace Game.Progress.SkillTree;

/// <summary>The skills that a country has bought.</summary>
public sealed class SkillTreeSaveData : ISavedRecord<SkillTreeSaveData>
{
    public List<SkillTreeElementSaveData> Skills { get; set; } = [];

    public void AddSkill(SkillTreeElementSaveData skill) => Skills.Add(skill);

    public SkillTreeSaveData Copy() => new() { Skills = Skills.CopyAll() };
}
