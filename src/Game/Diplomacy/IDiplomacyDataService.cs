/*
 * Declares how the rest of the game reads the settings of diplomacy: points, a cooldown, a trade
 * limit and message texts, with the lists handed out read-only.
 */
using Game.Configuration;

namespace Game.Diplomacy;

/// <summary>The settings of diplomacy.</summary>
public interface IDiplomacyDataService : IRemoteDataManager
{
    int GetTradeDiplomacyPoints();

    int GetPointsFromWar();

    int GetPointsFromLiberation();

    int GetPointsToVassalize();

    int GetPointsFromFriendlyMessage();

    float GetReplenishCooldown();

    int GetMaxTradeResource();

    IReadOnlyList<DiplomacyMessage> GetDiplomacyMessages();

    IReadOnlyList<string> GetPlayerFriendlyMessages();

    IReadOnlyList<string> GetPlayerNeutralMessages();
}
