namespace Client.Screens.Buildings;

/// <summary>The tabs of a country's buildings.</summary>
public enum CountryBuildingScreenType
{
    Production = 0,
    Transportation = 1,
    Finances = 2,
    Military = 3,
    Science = 4,
}
