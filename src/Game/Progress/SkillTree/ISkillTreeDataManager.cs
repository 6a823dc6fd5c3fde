using Game.Configuration;

namespace Game.Progress.SkillTree;

/// <summary>The skills of the tree.</summary>
public interface ISkillTreeDataManager : IRemoteDataManager
{
    ISkillTreeElement? GetSkill(string key);

    IReadOnlyList<ISkillTreeElement> GetAllSkills();
}
