using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.Texts;
using Game.World.Buildings;
using Game.World.Countries;

namespace Game.NewGame;

/// <summary>Checks the balance of the game.</summary>
public sealed class GameplaySettingsCheck : ContentCheck
{
    /// <summary>What the start of a game reads from the data set: a row for each kind of country, and random numbers of units.</summary>
    private const int PowerRows = 8;
    private const int MostUnitsByChance = 10;

    protected override string FileName => "JSON/GameplaySettings.json";

    protected override void Check()
    {
        var settings = Content.Read<GameplaySettingsData>(FileName);
        if (!settings.IsValidate)
        {
            Report(FileName, "lacks one of its parts");
            return;
        }

        Require(settings.TimeMultiplier > 0, nameof(settings.TimeMultiplier), "has to be above 0, or the calendar stands still");
        CheckDifficulties(settings);
        CheckArmies(settings.GameplayArmiesSettings!);
        CheckIncomes(settings);

        var buildings = Content.Read<BuildingsSettingsData>("JSON/Buildings.json").Buildings.ConvertAll(building => building.Key);
        var first = settings.GameplayBuildingsSettings!;
        foreach (var key in first.DefaultPlayerBaseCountryBuildings.Concat(first.DefaultPlayerColonizedCountryBuildings))
            RequireKnown(nameof(settings.GameplayBuildingsSettings), key, buildings, "Buildings.json");
    }

    private void CheckDifficulties(GameplaySettingsData settings)
    {
        var difficulties = settings.GameplayDifficultiesSettings!;
        RequireUnique(difficulties.Select(difficulty => difficulty.Key));
        Require(
            difficulties.Count >= 2,
            nameof(settings.GameplayDifficultiesSettings),
            "needs two difficulties at least: the second is chosen at first");
        Require(
            Content.DifficultyKeys.Contains(DifficultyKeys.Normal),
            DifficultyKeys.Normal,
            "has to be a difficulty: prices are read from it");

        foreach (var difficulty in difficulties)
        {
            RequireTexts(LocCategory.DIFFICULTY, difficulty.Key);
            Require(
                settings.DefaultColonizedCountryArmyPriceSettings!.DefaultColonizedCountryArmyPriceSettingsList.Count(prices =>
                    prices.DifficultyKey == difficulty.Key) == 1,
                difficulty.Key,
                "needs one row in the army prices of colonies");
            Require(
                settings.DefaultColonizedBuildingPrice!.DefaultColonizedBuildingPriceList.Count(prices =>
                    prices is { BaseBuildingBuyPricePercentage: > 0, BaseBuildingUpgradePricePercentage: > 0 }
                        && prices.DifficultyKey == difficulty.Key) == 1,
                difficulty.Key,
                "needs one row in the building prices of colonies, above 0: 0 counts as 1");
        }
    }

    private void CheckIncomes(GameplaySettingsData settings)
    {
        var incomes = settings.CountriesIncomeData ?? [];
        RequireUnique(incomes.Select(income => income.CountryKey));
        foreach (var income in incomes)
        {
            RequireCountry(income.CountryKey, income.CountryKey);
            Require(income.BasicIncome is >= 1 and <= 5, income.CountryKey, "needs an income from 1 to 5: prices and armies know no other");
        }

        foreach (var country in Content.CountryKeys.Except(incomes.Select(income => income.CountryKey)))
            Report(country, "needs an income");
    }

    private void CheckArmies(GameplayArmiesSettingsData settings)
    {
        var armies = Content.Read<ArmiesSettingsData>("JSON/Armies.json").Armies;
        Require(
            settings.DefaultPlayerBaseCountryArmy.Take(3).SequenceEqual(ArmyKeys.All.Take(3)),
            nameof(settings.DefaultPlayerBaseCountryArmy),
            "has to begin with soldiers, drones and tanks");

        foreach (var key in settings.DefaultPlayerBaseCountryArmy.Concat(settings.DefaultPlayerColonazideCountryArmy))
            RequireKnown(nameof(settings.DefaultPlayerBaseCountryArmy), key, ArmyKeys.All, "Armies.json");

        Require(
            settings.ArmyPowerSettings.Count >= PowerRows,
            nameof(settings.ArmyPowerSettings),
            $"needs {PowerRows} rows, from the poorest countries to the richest");

        CountryArmyDataPreset[] presets =
        [
            settings.DefaultAIPlayerBaseCountryArmyPreset, settings.DefaultAIPlayerColonizedCountryAIArmyPreset,
            settings.DefaultMainPlayerBaseCountryArmyPreset, settings.DefaultMainPlayerColonizedCountryArmyPreset,
        ];
        foreach (var preset in presets.SelectMany(preset => preset.Armies))
        {
            var army = armies.Find(army => army.Key == preset.Key);
            RequireKnown(preset.Key, preset.Key, ArmyKeys.All, "Armies.json");
            Require(
                preset.MinCount <= (army as WorldMapArmyInfo)?.MaxCount || !preset.IsRandomRangeCount,
                preset.Key,
                "starts with more objects than it can have");

            foreach (var unit in preset.ArmyUnits)
            {
                RequireKnown(preset.Key, unit.Key, army?.Units.Select(info => info.Key) ?? [], "the units of this army in Armies.json");
                Require(
                    unit.MinCount <= MostUnitsByChance || !unit.IsRandomRangeCount,
                    unit.Key,
                    $"needs a \"MinCount\" of {MostUnitsByChance} at most");
            }
        }
    }
}
