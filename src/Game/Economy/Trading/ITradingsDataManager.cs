using Game.Configuration;
using Game.Military.Armies;
using Game.World.Records;

namespace Game.Economy.Trading;

/// <summary>The settings of trading.</summary>
public interface ITradingsDataManager : IRemoteDataManager
{
    /// <summary>The fleets of a country that has none yet.</summary>
    PlayerArmyUnitData GenerateDefaultPlayerFleetsData();

    /// <summary>A fleet as a kind of unit.</summary>
    IArmyUnitInfo GetFleetInfo();

    ITradingMissionSettingsData GetCurrentTradingMissionSettingsData();

    float GetRefreshMissionsInterval();

    float GetPerfectMissionChance(string difficultyKey);

    float GetDifficultyMultiplier(string difficultyKey);

    int GetRequiredAndRewardResourcesDifferencePrice(string difficultyKey);

    int GetRewardMaxDifferentResourcesTypes(string difficultyKey);

    int GetRequiredMaxDifferentResourcesTypes(string difficultyKey);

    float GetMinRequiredResourceAmountInPercent(string difficultyKey);

    float GetMaxRequiredResourceAmountInPercent(string difficultyKey);

    float GetResourcePriceToMoneyMultiplier(string difficultyKey);
}
