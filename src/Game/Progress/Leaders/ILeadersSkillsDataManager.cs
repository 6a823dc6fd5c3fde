using Foundation.Randoms;
using Game.Configuration;

namespace Game.Progress.Leaders;

/// <summary>The skill of each leader.</summary>
public interface ILeadersSkillsDataManager : IRemoteDataManager
{
    string? GetSkillKey(string leaderKey);

    /// <param name="chance">Who must get the same skills again brings his own; else they are new each time.</param>
    List<IEntitySkillData> GetRandomSkillsData(int count, IRandomSource? chance = null);
}
