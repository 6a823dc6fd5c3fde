namespace Client.Map.Units;

/// <summary>Lets the player choose a unit on the map.</summary>
public interface ISelectableWorldMapUnitSystem
{
    void Select();

    void Unselect();

    void SetIsCanSelected(bool canBeSelected);
}
