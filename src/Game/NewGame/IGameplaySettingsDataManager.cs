using Game.Configuration;

namespace Game.NewGame;

/// <summary>The balance of the game.</summary>
public interface IGameplaySettingsDataManager : IRemoteDataManager
{
    /// <returns>None when there is no such generator.</returns>
    T? GetGameplaySettingsGenerator<T>() where T : class, IGameplaySettingsDataGenerator;

    /// <summary>Money per second, which also says how rich the country is.</summary>
    float GetBaseIncomePerCountry(string countryKey);

    IReadOnlyList<IGameplayDifficultySettingsData> GetAllGameplayDifficultiesData();

    IGameplayDifficultySettingsData? GetGameplayDifficultyData(string difficultyKey);

    float GetColonizedArmyUnitBuyPrice(string difficultyKey);

    float GetColonizedArmyUnitUpgradePrice(string difficultyKey);

    float GetColonizedArmyUpgradePrice(string difficultyKey);

    float GetColonizedBuildingBuyPrice(string difficultyKey);

    float GetBuildingUpgradePrice(string difficultyKey);

    /// <summary>Days of the calendar for each second of play.</summary>
    float GetGameplayTimeMultiplier();
}
