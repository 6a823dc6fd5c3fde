using Game.Configuration;

namespace Game.Economy.Trading;

/// <summary>The settings of trading.</summary>
public interface ITradingsDataManager : IRemoteDataManager
{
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
