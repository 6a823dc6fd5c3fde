namespace Game.NewGame;

/// <summary>What a country earns by itself, and so how rich it is: from 1 to 5.</summary>
public sealed class CountriesIncomeData
{
    public string CountryKey { get; set; } = "";
    public float BasicIncome { get; set; }
}
