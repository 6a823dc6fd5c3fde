namespace Client.Screens.Country;

/// <summary>What the player is to the country that he looks at.</summary>
public enum CountryVisitType
{
    Explored = 0,
    Unexplored = 1,
    MyCountry = 2,
}
