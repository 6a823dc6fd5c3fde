using Game.Configuration;

namespace Game.Progress.SkillTree;

/// <inheritdoc cref="ISkillTreeDataManager"/>
public sealed class SkillTreeDataManager : BaseRemoteDataManager<SkillTreeRemoteConfigData>, ISkillTreeDataManager
{
    public override string GetSaveFileName() => "SkillTreeData.json";

    public ISkillTreeElement? GetSkill(string key) => CurrentSettingsData.Skills.Find(skill => skill.Key == key);

    public IReadOnlyList<ISkillTreeElement> GetAllSkills() => CurrentSettingsData.Skills;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var skill in CurrentSettingsData.Skills)
            skill.Icon = Pictures.Get(skill.Key, "skill");
    }
}
