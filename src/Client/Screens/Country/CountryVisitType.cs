namespace Client.Screens.Country;

/// <summary>The relation of the player to the country that he looks at.</summary>
public enum CountryVisitType
{
    Explored = 0,
    Unexplored = 1,
    MyCountry = 2,
}
