/*
 * Answers questions about incomes, difficulties, prices and the calendar out of one settings
 * object, CurrentSettingsData. CheckAndUpdatedSettingsData prepares what can't be read directly:
 * it hands the settings to each generator and rebuilds the table of incomes. The other lookups go
 * to the current settings at each call, so new settings show in them without further work. Prices
 * are found by the key of a difficulty, which is passed on to the price settings for armies or
 * buildings.
 */
using Foundation.Services;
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

/// <inheritdoc cref="IGameplaySettingsDataManager"/>
public sealed partial class GameplaySettingsDataManager : BaseRemoteDataManager<GameplaySettingsData>, IGameplaySettingsDataManager
{
    /// <summary>
    /// Income by country key, filled from the settings by CheckAndUpdatedSettingsData. While it is
    /// empty, each country gets StartIncomePerCountry.
    /// </summary>
    private readonly Dictionary<string, float> _countriesIncome = [];

    [Service] private IReadOnlyList<IGameplaySettingsDataGenerator> _gameplaySettingsGenerators;

    public override string GetSaveFileName() => "GameplaySettings.json";

    /// <summary>
    /// Picks the first registered generator that is a T, so callers can ask by interface, such as
    /// IArmiesGameplaySettingsDataGenerator.
    /// </summary>
    public T? GetGameplaySettingsGenerator<T>() where T : class, IGameplaySettingsDataGenerator =>
        _gameplaySettingsGenerators.OfType<T>().FirstOrDefault();

    /// <summary>
    /// Only a missing key falls back to the default: a country listed with an income of 0 gets 0.
    /// </summary>
    public float GetBaseIncomePerCountry(string countryKey) =>
        _countriesIncome.TryGetValue(countryKey, out var income) ? income : CurrentSettingsData.StartIncomePerCountry;

    /// <summary>
    /// Hands out the list of the settings itself, not a copy. IsValidate requires that it isn't
    /// null.
    /// </summary>
    public IReadOnlyList<IGameplayDifficultySettingsData> GetAllGameplayDifficultiesData() =>
        CurrentSettingsData.GameplayDifficultiesSettings!;

    /// <summary>
    /// Compares keys exactly, including case. The first match wins, and an unknown key gives null.
    /// </summary>
    public IGameplayDifficultySettingsData? GetGameplayDifficultyData(string difficultyKey)
    {
        foreach (var difficulty in CurrentSettingsData.GameplayDifficultiesSettings!)
            if (difficulty.Key == difficultyKey)
                return difficulty;

        return null;
    }

    /// <summary>
    /// The result is what the price settings call a percentage, passed on without conversion; the
    /// same holds for the other four prices.
    /// </summary>
    public float GetColonizedArmyUnitBuyPrice(string difficultyKey) =>
        CurrentSettingsData.DefaultColonizedCountryArmyPriceSettings!.GetColonizedCountryArmyBuyUnitPricePercentage(difficultyKey);

    public float GetColonizedArmyUnitUpgradePrice(string difficultyKey) =>
        CurrentSettingsData.DefaultColonizedCountryArmyPriceSettings!.GetColonizedCountryArmyUpgradeUnitPricePercentage(difficultyKey);

    public float GetColonizedArmyUpgradePrice(string difficultyKey) =>
        CurrentSettingsData.DefaultColonizedCountryArmyPriceSettings!.GetColonizedCountryArmyUpgradePricePercentage(difficultyKey);

    public float GetColonizedBuildingBuyPrice(string difficultyKey) =>
        CurrentSettingsData.DefaultColonizedBuildingPrice!.GetColonizedBuildingBuyPricePercentage(difficultyKey);

    public float GetBuildingUpgradePrice(string difficultyKey) =>
        CurrentSettingsData.DefaultColonizedBuildingPrice!.GetColonizedBuildingUpgradePricePercentage(difficultyKey);

    public float GetGameplayTimeMultiplier() => CurrentSettingsData.TimeMultiplier;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var generator in _gameplaySettingsGenerators)
            generator.Init(CurrentSettingsData);

        // TryAdd doesn't overwrite, so without this the incomes of earlier settings would outlive
        // an update.
        _countriesIncome.Clear();
        // IsValidate doesn't require this list, so null counts as empty. Of two entries for one
        // country the first stays: 2 and then 4 gives 2.
        foreach (var income in CurrentSettingsData.CountriesIncomeData ?? [])
            _countriesIncome.TryAdd(income.CountryKey, income.BasicIncome);
    }
}

/// <summary>Generates what a country starts with.</summary>
public interface IGameplaySettingsDataGenerator
{
    void Init(GameplaySettingsData settings);
}
