namespace Client.Map.Marks;

/// <summary>Shows the capitals of all countries on the map.</summary>
public interface IWorldMapCountriesCapitalsView
{
    event Action<ICapitalMark>? OnClickedCapitalMark;

    event Action<CircleMenuClickData>? OnCapitalOptionSelected;
}
