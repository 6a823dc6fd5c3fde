namespace Client.Map.Marks;

/// <summary>Shows the capitals of all countries on the map.</summary>
public interface IWorldMapCountriesCapitalsView
{
    event Action<ICapitalMark>? OnClickedCapitalMark;

    event Action<CircleMenuClickData>? OnCapitalOptionSelected;
}

/// <summary>What the player chose in the menu around a capital.</summary>
public sealed record CircleMenuClickData(CircleScreen CircleScreen, string CountryKey, string? OwnerKey);

/// <summary>What the menu around a capital leads to.</summary>
public enum CircleScreen
{
    None = 0,
    Influence = 1,
    Production = 2,
    Trading = 3,
    ColonizeOrArmy = 4,
}
