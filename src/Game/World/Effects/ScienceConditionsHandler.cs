using Game.Economy.Science;

namespace Game.World.Effects;

/// <summary>Every country needs the science for its factories itself.</summary>
public sealed class ScienceConditionsHandler : BaseConditionsHandler<ITargetUpgradeLevelScienceConditionInfo>
{
    private IWorldScienceManager _science = null!;

    public void Construct(IWorldScienceManager science) => _science = science;

    protected override bool GetConditionResult(ITargetUpgradeLevelScienceConditionInfo condition, string countryKey) =>
        _science.GetCountryScienceData(countryKey)?.ScienceUpgrade?.CurrentUpgradeLevel >= condition.TargetLevel;
}
