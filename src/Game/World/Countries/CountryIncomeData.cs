namespace Game.World.Countries;

/// <summary>What a country earns per second.</summary>
public readonly record struct CountryIncomeData(float BaseCountryIncome, float ProductionIncome)
{
    public float TotalIncome => BaseCountryIncome + ProductionIncome;
}
