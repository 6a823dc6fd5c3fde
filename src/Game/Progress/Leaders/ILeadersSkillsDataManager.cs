using Game.Configuration;

namespace Game.Progress.Leaders;

/// <summary>The skill of each leader.</summary>
public interface ILeadersSkillsDataManager : IRemoteDataManager
{
    string? GetSkillKey(string leaderKey);

    List<IEntitySkillData> GetRandomSkillsData(int count);
}
