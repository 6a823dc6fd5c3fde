using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>The factories of a country as everyone sees them.</summary>
public interface IGameProductionsData
{
    IReadOnlyList<IGameProductionBuildingData> Buildings { get; }
}

/// <inheritdoc cref="IGameProductionsData"/>
public sealed record GameProductionsData(IReadOnlyList<GameProductionBuildingData> Buildings) : IGameProductionsData
{
    IReadOnlyList<IGameProductionBuildingData> IGameProductionsData.Buildings => Buildings;
}

/// <summary>A factory as everyone sees it, whether it stands yet or not. It always shows what is true now.</summary>
public interface IGameProductionBuildingData
{
    string Key { get; }

    /// <summary>What the country calls it: vineyards in one, olive groves in the next.</summary>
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

    /// <summary>Seconds from one payment to the next, as the player reads it.</summary>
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

    // Hundreds of modifiers come at the start of a world: what they do is worked out once, when somebody asks.
    private bool _isOld = true;
    private ConditionsResultsContainerData? _conditions;

    public GameProductionBuildingData(
        IProductionBuildingInfo info, CountryOverrideIndustryData industry, PlayerCountryData country, PlayerProductionBuildingData building, FactoryRules rules)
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
    public ConditionsResultsContainerData ConditionsForUnlockingResult => _conditions ??= _rules.Judge(_info.ConditionsForUnlocking, _country);
    public IGameUpgradeData IncomePerSecondUpgrade => _income;
    public IGameUpgradeData CapacityIncomeUpgrade => _capacity;
    public IGameUpgradeData SpeedIncomeUpgrade => _speed;

    public float CurrentCapacity
    {
        get
        {
            WorkOut();
            return field;
        }
        private set;
    }

    public float CurrentSpeed
    {
        get
        {
            WorkOut();
            return field;
        }
        private set;
    }

    public float CurrentIncomePerSecond
    {
        get
        {
            WorkOut();
            return field;
        }
        private set;
    }

    public float CycleTime => _rules.GetCycleTime(CurrentSpeed);
    public float CycleProgress => Building.CurrentIncomeTime / _rules.CycleLength;

    public float GetGainOfNextLevel(IGameUpgradeData track)
    {
        if (track.IsMaxUpgradedLevel())
            return 0;

        var capacity = track == _capacity ? CapacityAt(_capacity.CurrentUpgradeLevel + 1) : CurrentCapacity;
        var speed = track == _speed ? SpeedAt(_speed.CurrentUpgradeLevel + 1) : CurrentSpeed;
        return _rules.GetIncomePerSecond(capacity, speed) - CurrentIncomePerSecond;
    }

    /// <summary>Moves the cycle on. Money comes all the time, so it is only there to be watched.</summary>
    public void Work(float seconds)
    {
        var time = Building.CurrentIncomeTime + CurrentSpeed * seconds;
        Building.CurrentIncomeTime = time >= _rules.CycleLength ? 0 : time;
    }

    /// <summary>The saved record, its owner, or what makes factories better or may forbid them has changed.</summary>
    public void Refresh()
    {
        _income.CurrentUpgradeLevel = Building.IncomePerSecondUpgrade?.CurrentUpgradeLevel ?? 0;
        _capacity.CurrentUpgradeLevel = Building.CapacityIncomeUpgrade?.CurrentUpgradeLevel ?? 0;
        _speed.CurrentUpgradeLevel = Building.SpeedIncomeUpgrade?.CurrentUpgradeLevel ?? 0;
        _conditions = null;
        _isOld = true;
    }

    private void WorkOut()
    {
        if (!_isOld)
            return;

        _isOld = false;
        CurrentCapacity = CapacityAt(_capacity.CurrentUpgradeLevel);
        CurrentSpeed = SpeedAt(_speed.CurrentUpgradeLevel);
        CurrentIncomePerSecond = _rules.GetIncomePerSecond(CurrentCapacity, CurrentSpeed);
    }

    private float CapacityAt(int level) => _rules.GetCapacity(_country, _info.GetCapacityIncomeValue(level));

    private float SpeedAt(int level) => _rules.GetSpeed(_country, _info.GetSpeedIncomeValue(level));
}
