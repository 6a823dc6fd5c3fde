namespace Game.World.Countries;

/// <summary>How the armies of one country look.</summary>
public sealed class CountryOverrideArmiesData
{
    public List<CountryOverrideArmyData> Armies { get; set; } = [];
}
