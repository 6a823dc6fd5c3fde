using Game.Configuration;

namespace Game.Progress.Leaders;

/// <summary>The leaders of all countries.</summary>
public interface ILeadersDataManager : IRemoteDataManager
{
    ILeaderInfo? GetLeaderInfo(string key);

    IReadOnlyList<ILeaderInfo> GetAllLeadersInfo();

    /// <summary>Keeps a leader who was made up for a running game.</summary>
    void AddNewLeaderInfo(ILeaderInfo leader);

    /// <returns>None when an old save names a leader whom the game no longer knows.</returns>
    GameLeaderData? GetGameLeaderData(string leaderKey);

    /// <summary>Makes up leaders for a country. The same country gets the same ones again, also after a restart.</summary>
    List<ILeaderInfo> GenerateRandomLeadersInfo(int count, string countryOwnerKey, bool withBonusCards);

    IReadOnlyList<IModificatorsInfo> GetAllLeaderModificators();
}
