using Foundation.Services;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Economy.Productions;

/// <summary>One of the industries that turn a country's resources into money.</summary>
public interface IProductionBuildingInfo : IUpgradedInfo
{
    string Key { get; }
    string Name { get; }
    float BuildPrice { get; }
    Picture? Icon { get; }
    Picture? FullImage { get; }
    string Description { get; }
    int Tir { get; }
    UpgradeData IncomePerSecondUpgrade { get; }
    UpgradeData CapacityIncomeUpgrade { get; }
    UpgradeData SpeedIncomeUpgrade { get; }
    ConditionsContainerInfo ConditionsForUnlocking { get; }

    /// <summary>Money for each cycle; 0 when there is no such level.</summary>
    float GetCapacityIncomeValue(int level);

    /// <summary>How much faster the cycle runs; 0 when there is no such level.</summary>
    float GetSpeedIncomeValue(int level);
}

/// <inheritdoc cref="IProductionBuildingInfo"/>
public sealed class ProductionBuildingInfo : IProductionBuildingInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public float BuildPrice { get; set; }

    [JsonIgnore]
    public Picture? Icon { get; set; }

    [JsonIgnore]
    public Picture? FullImage { get; set; }

    public string Description { get; set; } = "";
    public UpgradeData IncomePerSecondUpgrade { get; set; } = new();
    public UpgradeData CapacityIncomeUpgrade { get; set; } = new();
    public UpgradeData SpeedIncomeUpgrade { get; set; } = new();
    public int Tir { get; set; }
    public ConditionsContainerInfo ConditionsForUnlocking { get; set; } = new();

    public float GetCapacityIncomeValue(int level) => CapacityIncomeUpgrade.GetUpgradeLevel(level)?.Value ?? 0;

    public float GetSpeedIncomeValue(int level) => SpeedIncomeUpgrade.GetUpgradeLevel(level)?.Value ?? 0;

    public IReadOnlyList<UpgradeData> GetAllUpgrades() => [IncomePerSecondUpgrade, CapacityIncomeUpgrade, SpeedIncomeUpgrade];
}

/// <summary>The factories of a country, for reading.</summary>
public interface IGameProductionsData
{
    IReadOnlyList<IGameProductionBuildingData> Buildings { get; }
}

/// <inheritdoc cref="IGameProductionsData"/>
public sealed record GameProductionsData(IReadOnlyList<GameProductionBuildingData> Buildings) : IGameProductionsData
{
    IReadOnlyList<IGameProductionBuildingData> IGameProductionsData.Buildings => Buildings;
}

/// <summary>A factory for reading, whether it stands yet or not. It always shows the current values.</summary>
public interface IGameProductionBuildingData
{
    string Key { get; }

    /// <summary>The local name: vineyards in one country, olive groves in the next.</summary>
    string Name { get; }

    string Description { get; }
    Picture? Icon { get; }
    Picture? FullImage { get; }
    int Tir { get; }

    /// <summary>Before anything that makes it dearer.</summary>
    float BuildPrice { get; }

    /// <summary>The country it stands in.</summary>
    string CountryOwnerKey { get; }

    string ResourceKey { get; }
    bool IsBuilded { get; }
    ConditionsResultsContainerData ConditionsForUnlockingResult { get; }
    IGameUpgradeData IncomePerSecondUpgrade { get; }
    IGameUpgradeData CapacityIncomeUpgrade { get; }
    IGameUpgradeData SpeedIncomeUpgrade { get; }

    /// <summary>Money for each cycle.</summary>
    float CurrentCapacity { get; }

    /// <summary>How much faster than usual a cycle runs.</summary>
    float CurrentSpeed { get; }

    /// <summary>What it earns, or would earn if it stood.</summary>
    float CurrentIncomePerSecond { get; }

    /// <summary>What it would earn another player who has taken the country and built it anew.</summary>
    float GetFirstIncomeOf(string playerKey);

    /// <summary>Seconds from one payment to the next, rounded as on the screen.</summary>
    float CycleTime { get; }

    /// <summary>How far the running cycle has come, from 0 to 1.</summary>
    float CycleProgress { get; }

    /// <summary>What the next level of a track adds to the income; 0 at the highest.</summary>
    float GetGainOfNextLevel(IGameUpgradeData track);
}

/// <inheritdoc cref="IGameProductionBuildingData"/>
public sealed class GameProductionBuildingData : IGameProductionBuildingData
{
    private readonly IProductionBuildingInfo _info;
    private readonly CountryOverrideIndustryData _industry;
    private readonly PlayerCountryData _country;
    private readonly FactoryRules _rules;

    private readonly GameUpgradeData _income;
    private readonly GameUpgradeData _capacity;
    private readonly GameUpgradeData _speed;

    // Hundreds of modifiers arrive at the start of a world: the output is worked out once, when it is first read.
    private (float Capacity, float Speed, float Income)? _output;
    private ConditionsResultsContainerData? _conditions;

    public GameProductionBuildingData(
        IProductionBuildingInfo info,
        CountryOverrideIndustryData industry,
        PlayerCountryData country,
        PlayerProductionBuildingData building,
        FactoryRules rules)
    {
        (_info, _industry, _country, _rules, Building) = (info, industry, country, rules, building);
        _income = new GameUpgradeData(info.IncomePerSecondUpgrade, 0);
        _capacity = new GameUpgradeData(info.CapacityIncomeUpgrade, 0);
        _speed = new GameUpgradeData(info.SpeedIncomeUpgrade, 0);
        Refresh();
    }

    /// <summary>The record that is saved.</summary>
    public PlayerProductionBuildingData Building { get; }

    public string Key => _info.Key;
    public string Name => _industry.IndustryName.Length > 0 ? _industry.IndustryName : _info.Name;
    public string Description => _info.Description;
    public Picture? Icon => _industry.IndustryImage ?? _info.Icon;
    public Picture? FullImage => _industry.IndustryImage ?? _info.FullImage;
    public int Tir => _info.Tir;
    public float BuildPrice => _info.BuildPrice;
    public string CountryOwnerKey => _country.Key;
    public string ResourceKey => Building.ResourceKey;
    public bool IsBuilded => Building.IsBuilded;
    public ConditionsResultsContainerData ConditionsForUnlockingResult =>
        _conditions ??= _rules.Judge(_info.ConditionsForUnlocking, _country);
    public IGameUpgradeData IncomePerSecondUpgrade => _income;
    public IGameUpgradeData CapacityIncomeUpgrade => _capacity;
    public IGameUpgradeData SpeedIncomeUpgrade => _speed;
    public float CurrentCapacity => Output.Capacity;
    public float CurrentSpeed => Output.Speed;
    public float CurrentIncomePerSecond => Output.Income;
    public float CycleTime => _rules.GetCycleTime(CurrentSpeed);
    public float CycleProgress => Building.CurrentIncomeTime / _rules.CycleLength;

    private (float Capacity, float Speed, float Income) Output => _output ??= WorkOut();

    public float GetFirstIncomeOf(string playerKey) => _rules.GetIncomePerSecond(
        _rules.GetCapacity(playerKey, _country.Key, _info.GetCapacityIncomeValue(0)),
        _rules.GetSpeed(playerKey, _country.Key, _info.GetSpeedIncomeValue(0)));

    public float GetGainOfNextLevel(IGameUpgradeData track)
    {
        if (track.IsMaxUpgradedLevel())
            return 0;

        var capacity = track == _capacity ? CapacityAt(_capacity.CurrentUpgradeLevel + 1) : CurrentCapacity;
        var speed = track == _speed ? SpeedAt(_speed.CurrentUpgradeLevel + 1) : CurrentSpeed;
        return _rules.GetIncomePerSecond(capacity, speed) - CurrentIncomePerSecond;
    }

    /// <summary>Moves the cycle on. It is only shown: the money itself comes all the time.</summary>
    public void Work(float seconds)
    {
        var time = Building.CurrentIncomeTime + CurrentSpeed * seconds;
        Building.CurrentIncomeTime = time >= _rules.CycleLength ? 0 : time;
    }

    /// <summary>The saved record, its owner, or a bonus or condition of factories has changed.</summary>
    public void Refresh()
    {
        _income.CurrentUpgradeLevel = Building.IncomePerSecondUpgrade?.CurrentUpgradeLevel ?? 0;
        _capacity.CurrentUpgradeLevel = Building.CapacityIncomeUpgrade?.CurrentUpgradeLevel ?? 0;
        _speed.CurrentUpgradeLevel = Building.SpeedIncomeUpgrade?.CurrentUpgradeLevel ?? 0;
        (_output, _conditions) = (null, null);
    }

    private (float Capacity, float Speed, float Income) WorkOut()
    {
        var (capacity, speed) = (CapacityAt(_capacity.CurrentUpgradeLevel), SpeedAt(_speed.CurrentUpgradeLevel));
        return (capacity, speed, _rules.GetIncomePerSecond(capacity, speed));
    }

    private float CapacityAt(int level) => _rules.GetCapacity(_country, _info.GetCapacityIncomeValue(level));

    private float SpeedAt(int level) => _rules.GetSpeed(_country, _info.GetSpeedIncomeValue(level));
}

/// <summary>What factories earn, and the conditions for building them.</summary>
public sealed partial class FactoryRules
{
    /// <summary>Seconds. A cycle without any length would earn without end.</summary>
    private const float ShortestCycle = 0.1f;

    [Service] private IProductionBuildingsDataManager _industries;
    [Service] private IWorldProductionModificatorsProvider _modificators;
    [Service] private IWorldConditionsManager _conditions;

    /// <summary>A custom game may let all factories earn more or less.</summary>
    public float Multiplier { get; set; } = 1;

    /// <summary>Seconds from one payment of a factory to the next, at the usual speed.</summary>
    public float CycleLength => _industries.GetDurationToGetIncomeCapacity();

    public float GetCapacity(PlayerCountryData country, float baseValue) =>
        GetCapacity(country.CurrentOwnerPlayerKey ?? "", country.Key, baseValue);

    public float GetCapacity(string playerKey, string countryKey, float baseValue) =>
        _modificators.GetProductionBuldingCapacityWithModificators(playerKey, countryKey, baseValue);

    public float GetSpeed(PlayerCountryData country, float baseValue) =>
        GetSpeed(country.CurrentOwnerPlayerKey ?? "", country.Key, baseValue);

    public float GetSpeed(string playerKey, string countryKey, float baseValue) =>
        _modificators.GetProductionBuldingSpeedWithModificators(playerKey, countryKey, baseValue);

    /// <summary>Rounded to a tenth of a second as on the screen, so that the displayed income fits the displayed time.</summary>
    public float GetCycleTime(float speed) =>
        speed > 0 ? MathF.Max(MathF.Round(CycleLength / speed, 1), ShortestCycle) : float.PositiveInfinity;

    public float GetIncomePerSecond(float capacity, float speed) => Multiplier * capacity / GetCycleTime(speed);

    public ConditionsResultsContainerData Judge(IConditionsContainerInfo conditions, PlayerCountryData country) =>
        _conditions.GetConditionsResults(_conditions.GenerateConditionsContainerGameData(
            conditions, country.CurrentOwnerPlayerKey, country.Key));
}

/// <summary>Applies skills, buildings and managers to factories.</summary>
public interface IWorldProductionModificatorsProvider
{
    float GetProductionBuldingCapacityWithModificators(string playerKey, string countryKey, float baseValue);

    float GetProductionBuldingSpeedWithModificators(string playerKey, string countryKey, float baseValue);
}

/// <inheritdoc cref="IWorldProductionModificatorsProvider"/>
public sealed partial class WorldProductionModificatorsProvider : IWorldProductionModificatorsProvider
{
    [Service] private IWorldModificatorsManager _store;

    public float GetProductionBuldingCapacityWithModificators(string playerKey, string countryKey, float baseValue) =>
        _store.Modify(playerKey, baseValue, TagSets.ProductionCapacity, countryKey);

    /// <summary>A bonus on the speed of all factories counts twice; prices and skills are balanced for it.</summary>
    public float GetProductionBuldingSpeedWithModificators(string playerKey, string countryKey, float baseValue) =>
        _store.Modify(playerKey, baseValue, TagSets.ProductionSpeed, countryKey, alsoTags: TagSets.ProductionSpeed);
}
