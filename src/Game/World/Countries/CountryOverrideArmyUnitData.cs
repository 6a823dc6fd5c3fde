using Foundation.Values;

namespace Game.World.Countries;

/// <summary>How a kind of unit looks in one country.</summary>
public sealed class CountryOverrideArmyUnitData
{
    public string ArmyUnitKey { get; set; } = "";
    public Picture? ArmyUnitImage { get; set; }
}
