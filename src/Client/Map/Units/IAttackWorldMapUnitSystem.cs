namespace Client.Map.Units;

/// <summary>Lets a unit on the map attack.</summary>
public interface IAttackWorldMapUnitSystem
{
    void CancelAttack();
}
