using Game.Configuration;

namespace Game.Events.Policies;

/// <summary>The catalogue of policies.</summary>
public interface IPoliciesDataManager : IRemoteDataManager
{
    IPoliciesCardInfo? GetPoliciesCardInfo(string key);

    IReadOnlyList<IPoliciesCardInfo> GetAllPoliciesCardsInfo();

    int GetAllPoliciesCardsCount();

    /// <summary>Different cards in random order, fewer when there aren't so many.</summary>
    List<IPoliciesCardInfo> GetRandomPoliciesCardsInfo(int count);

    float GetPoliciesRefreshTimeSeconds();
}
