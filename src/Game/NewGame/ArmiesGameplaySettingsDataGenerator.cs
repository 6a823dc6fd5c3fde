using Foundation.Randoms;
using Foundation.Services;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Records;

namespace Game.NewGame;

/// <summary>Makes the armies that a country starts with, or gets when it changes hands.</summary>
public interface IArmiesGameplaySettingsDataGenerator : IGameplaySettingsDataGenerator
{
    PlayerArmiesData GenerateDefaultMainPlayerBaseCountryArmy(string countryKey, string playerKey);

    PlayerArmiesData GenerateDefaultMainPlayerColonaziedCountryArmy(string countryKey, string playerKey);

    /// <summary>Armies as strong as the country is rich.</summary>
    PlayerArmiesData GenerateDefaultAIPlayerBaseCountryArmyFromConfig(string countryKey, string playerKey, float countryWealth);

    /// <summary>Armies of a colony, weaker than those at home.</summary>
    PlayerArmiesData GenerateDefaultAIPlayerBaseColonizedCountryArmyFromConfig(string countryKey, string playerKey, float countryWealth);

    /// <summary>Every army that the player can have somewhere.</summary>
    IReadOnlyList<string> GetAllMainPlayerArmiesKeys();
}

/// <inheritdoc cref="IArmiesGameplaySettingsDataGenerator"/>
public sealed partial class ArmiesGameplaySettingsDataGenerator : IArmiesGameplaySettingsDataGenerator
{
    /// <summary>Soldiers, drones and tanks get power by the country's wealth. All further armies get a few units.</summary>
    private const int ArmiesWithPower = 3;

    /// <summary>Computer players get only the first armies of the catalogue.</summary>
    private const int MostArmiesOfComputers = 5;

    /// <summary>The upper end of a random number of units.</summary>
    private const int MostUnitsByChance = 10;

    /// <summary>Countries with less power have no rockets.</summary>
    private const int WeakArmiesPower = 1500;

    /// <summary>How many rows of the power table a colony lies below a home of the same wealth.</summary>
    private const int RowsLostByColonies = 2;

    /// <summary>The highest wealth of each row of the power table.</summary>
    private static readonly float[] WealthBands = [1.5f, 2, 2.5f, 3, 3.5f, 4, 4.5f, 5];

    [Service] private IArmiesDataManager _armiesDataManager;
    [Service] private IRandomSource _random;
    private GameplayArmiesSettingsData _settings = new();
    private IReadOnlyList<string> _mainPlayerArmiesKeys = [];

    public void Init(GameplaySettingsData settings)
    {
        _settings = settings.GameplayArmiesSettings!;
        _mainPlayerArmiesKeys =
        [
            .. _settings.DefaultMainPlayerColonizedCountryArmyPreset.Armies
                .Concat(_settings.DefaultMainPlayerBaseCountryArmyPreset.Armies)
                .Select(army => army.Key)
                .Distinct(),
        ];
    }

    public PlayerArmiesData GenerateDefaultMainPlayerBaseCountryArmy(string countryKey, string playerKey) =>
        GenerateBaseCountryArmy(countryKey, playerKey, _settings.DefaultMainPlayerBaseCountryArmyPreset);

    public PlayerArmiesData GenerateDefaultMainPlayerColonaziedCountryArmy(string countryKey, string playerKey) =>
        GenerateColonizedCountryArmy(countryKey, playerKey, _settings.DefaultMainPlayerColonizedCountryArmyPreset);

    public PlayerArmiesData GenerateDefaultAIPlayerBaseCountryArmyFromConfig(string countryKey, string playerKey, float countryWealth) =>
        GenerateBaseCountryArmyFromConfig(countryKey, playerKey, _settings.DefaultAIPlayerBaseCountryArmyPreset, countryWealth);

    public PlayerArmiesData GenerateDefaultAIPlayerBaseColonizedCountryArmyFromConfig(
        string countryKey, string playerKey, float countryWealth) =>
        GenerateBaseColonizedCountryArmyFromConfig(countryKey, playerKey, _settings.DefaultAIPlayerBaseCountryArmyPreset, countryWealth);

    /// <summary>The armies that a country has at home, with the units of any preset.</summary>
    public PlayerArmiesData GenerateBaseCountryArmy(string countryKey, string playerKey, CountryArmyDataPreset preset) =>
        FromPreset(_settings.DefaultPlayerBaseCountryArmy, preset, countryKey, playerKey);

    /// <summary>The armies that a colony has, with the units of any preset.</summary>
    public PlayerArmiesData GenerateColonizedCountryArmy(string countryKey, string playerKey, CountryArmyDataPreset preset) =>
        FromPreset(_settings.DefaultPlayerColonazideCountryArmy, preset, countryKey, playerKey);

    /// <summary>Armies as strong as the country is rich, with the units of any preset.</summary>
    public PlayerArmiesData GenerateBaseCountryArmyFromConfig(
        string countryKey, string playerKey, CountryArmyDataPreset preset, float countryWealth) =>
        FromPower(_settings.ArmyPowerSettings[BandOf(countryWealth)], preset, countryKey, playerKey);

    /// <summary>Armies of a colony, weaker than those at home, with the units of any preset.</summary>
    public PlayerArmiesData GenerateBaseColonizedCountryArmyFromConfig(
        string countryKey, string playerKey, CountryArmyDataPreset preset, float countryWealth)
    {
        var row = BandOf(countryWealth) - RowsLostByColonies - (_random.Double() > 0.5 ? 1 : 0);
        return FromPower(_settings.ArmyPowerSettings[Math.Max(row, 0)], preset, countryKey, playerKey);
    }

    public IReadOnlyList<string> GetAllMainPlayerArmiesKeys() => _mainPlayerArmiesKeys;

    /// <summary>Wealth beyond the last band counts as the last.</summary>
    private static int BandOf(float wealth) =>
        Array.FindIndex(WealthBands, most => wealth <= most) is >= 0 and var band ? band : WealthBands.Length - 1;

    private PlayerArmiesData FromPreset(List<string> armyKeys, CountryArmyDataPreset preset, string countryKey, string playerKey)
    {
        var armies = new PlayerArmiesData();
        foreach (var info in Find(armyKeys))
        {
            var armyPreset = preset.Armies.Find(army => army.Key == info.Key);
            var army = CreateArmy(info, countryKey, playerKey);

            foreach (var unit in army.Units)
                unit.TotalCount = CountOf(armyPreset?.ArmyUnits.Find(unitPreset => unitPreset.Key == unit.Key));

            if (army is PlayerWorldMapArmyData onMap && armyPreset != null)
                onMap.CurrentCount = armyPreset.IsRandomRangeCount
                    ? _random.IntInclusive(armyPreset.MinCount, army.MaxCount)
                    : armyPreset.Count;

            armies.Armies.Add(army);
        }

        return armies;
    }

    private PlayerArmiesData FromPower(ArmyPowerSettings power, CountryArmyDataPreset preset, string countryKey, string playerKey)
    {
        int[] powers = [power.SoldiersPower, power.DronesPower, power.TanksPower];
        var distribution = new ArmyPowerDistribution(_random);
        var armies = new PlayerArmiesData();

        foreach (var info in Find(_settings.DefaultPlayerBaseCountryArmy).Take(MostArmiesOfComputers))
        {
            var armyPreset = preset.Armies.Find(army => army.Key == info.Key);
            var army = CreateArmy(info, countryKey, playerKey);
            var number = armies.Armies.Count;

            if (number < ArmiesWithPower)
                distribution.Distribute(powers[number], info, army, armyPreset);
            else if (powers.Sum() >= WeakArmiesPower)
                foreach (var unit in army.Units)
                    unit.TotalCount = CountOf(armyPreset?.ArmyUnits.Find(unitPreset => unitPreset.Key == unit.Key));

            if (army is PlayerWorldMapArmyData onMap)
            {
                var units = army.Units.Sum(unit => unit.TotalCount);
                onMap.CurrentCount = number < ArmiesWithPower ? units : Math.Min(units, 1);
            }

            armies.Armies.Add(army);
        }

        return armies;
    }

    private IEnumerable<IArmyInfo> Find(List<string> armyKeys) => armyKeys.Select(_armiesDataManager.GetArmyInfo).OfType<IArmyInfo>();

    private int CountOf(ArmyUnitDataPreset? preset) => preset switch
    {
        null => 0,
        { IsRandomRangeCount: true } => _random.IntInclusive(preset.MinCount, MostUnitsByChance),
        _ => preset.Count,
    };

    private static PlayerArmyData CreateArmy(IArmyInfo info, string countryKey, string playerKey)
    {
        PlayerArmyData army = info is IWorldMapArmyInfo onMap
            ? new PlayerWorldMapArmyData { MaxCount = onMap.MaxCount }
            : new PlayerAbstractArmyData { MaxCount = info.MaxUnitsCount };

        army.Key = info.Key;
        army.OwnerCountryKey = countryKey;
        army.OwnerPlayerKey = playerKey;
        army.Upgrades = [.. info.Upgrades.Select(upgrade => new PlayerUpgradeData { Key = upgrade.Key })];
        army.Units =
        [
            .. info.Units.Select(unit => new PlayerArmyUnitData
            {
                Key = unit.Key,
                OwnerCountryKey = countryKey,
                OwnerPlayerKey = playerKey,
                OwnerArmyKey = info.Key,
            }),
        ];
        return army;
    }
}
