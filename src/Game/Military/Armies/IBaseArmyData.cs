using Foundation.Values;

namespace Game.Military.Armies;

/// <summary>What every view of an army shows.</summary>
public interface IBaseArmyData
{
    string Key { get; }
    ArmyType ArmyType { get; }
    string Name { get; }
    string Description { get; }
    Picture? Icon { get; }
}

/// <summary>The kinds of armies.</summary>
public enum ArmyType
{
    Soldiers = 0,
    Drones = 1,
    Tanks = 2,

    /// <summary>No army is of this kind any more.</summary>
    Defence = 3,
    RocketSystem = 4,
    AirDeffense = 5,
    Submarine = 6,
}

/// <summary>What every view of a kind of unit shows.</summary>
public interface IBaseArmyUnitData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
    Picture? Icon { get; }
    float PricePerUnit { get; }
    float PowerPerUnit { get; }
}
