namespace Client.Map.Units;

/// <summary>Lets a unit on the map travel.</summary>
public interface IMovementWorldMapUnitSystem
{
    void SetCanMovingState(bool canMove);

    void StopMove();
}
