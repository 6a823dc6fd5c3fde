namespace Game.Military.Units;

/// <summary>A unit on the map that belongs to an army.</summary>
public interface IWorldArmyUnitData : IWorldUnitData
{
    /// <summary>Its number within the army.</summary>
    int Id { get; }

    string CountryKey { get; }
    string ArmyKey { get; }
}
