namespace Client.Map.Marks;

/// <summary>The mark of a capital on the map.</summary>
public interface ICapitalMark
{
    string CountryKey { get; }

    void ShowOrHideCircleMenu();
}
