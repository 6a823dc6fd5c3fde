namespace Game.Economy.Resources;

/// <summary>Which resources countries of a certain wealth start with. Both ends of the range belong to it.</summary>
public sealed class CountryResourcesByIncomeData
{
    public float MinIncome { get; set; }
    public float MaxIncome { get; set; }
    public List<ResourceTypeCountPair> ResourcesTypeCountPair { get; set; } = [];
}
