using Game.Military.Armies;
using Game.World.Countries;

namespace Game.World.Effects;

/// <summary>Colonies get the weapons that their owner's home knows.</summary>
public sealed class MilitaryConditionsHandler : BaseConditionsHandler<ITargetMilitaryUpgradeLevelConditionInfo>
{
    private IWorldMilitaryManager _military = null!;
    private IWorldCountriesManager _countries = null!;

    public void Construct(IWorldMilitaryManager military, IWorldCountriesManager countries)
    {
        _military = military;
        _countries = countries;
    }

    protected override bool GetConditionResult(ITargetMilitaryUpgradeLevelConditionInfo condition, string countryKey) =>
        _countries.GetCountryOwner(countryKey) is { } owner
        && _military.GetCountryMilitaryData(owner.BaseCountryKey)?.MilitaryUpgrade?.CurrentUpgradeLevel >= condition.TargetLevel;
}
