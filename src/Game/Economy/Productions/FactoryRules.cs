using Game.World.Effects;
using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>What factories earn, and what they need before they may be built.</summary>
public sealed class FactoryRules
{
    /// <summary>A cycle that took no time at all would earn without end.</summary>
    private const float ShortestCycle = 0.1f;

    private IProductionBuildingsDataManager _industries = null!;
    private IWorldProductionModificatorsProvider _modificators = null!;
    private IWorldConditionsManager _conditions = null!;

    /// <summary>A custom game may let all factories earn more or less.</summary>
    public float Multiplier { get; set; } = 1;

    /// <summary>Seconds for which a factory works until it pays, at the usual speed.</summary>
    public float CycleLength => _industries.GetDurationToGetIncomeCapacity();

    public void Construct(IProductionBuildingsDataManager industries, IWorldProductionModificatorsProvider modificators, IWorldConditionsManager conditions)
    {
        _industries = industries;
        _modificators = modificators;
        _conditions = conditions;
    }

    public float GetCapacity(PlayerCountryData country, float baseValue) =>
        _modificators.GetProductionBuldingCapacityWithModificators(country.CurrentOwnerPlayerKey ?? "", country.Key, baseValue);

    public float GetSpeed(PlayerCountryData country, float baseValue) =>
        _modificators.GetProductionBuldingSpeedWithModificators(country.CurrentOwnerPlayerKey ?? "", country.Key, baseValue);

    /// <summary>Rounded as the player reads it, so that he can check the income.</summary>
    public float GetCycleTime(float speed) => speed > 0 ? MathF.Max(MathF.Round(CycleLength / speed, 1), ShortestCycle) : float.PositiveInfinity;

    public float GetIncomePerSecond(float capacity, float speed) => Multiplier * capacity / GetCycleTime(speed);

    public ConditionsResultsContainerData Judge(IConditionsContainerInfo conditions, PlayerCountryData country) =>
        _conditions.GetConditionsResults(_conditions.GenerateConditionsContainerGameData(conditions, country.CurrentOwnerPlayerKey, country.Key));
}
