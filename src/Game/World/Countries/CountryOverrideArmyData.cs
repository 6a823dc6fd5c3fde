namespace Game.World.Countries;

/// <summary>How the units of an army look in one country.</summary>
public sealed class CountryOverrideArmyData
{
    public string ArmyKey { get; set; } = "";
    public List<CountryOverrideArmyUnitData> Units { get; set; } = [];
}
