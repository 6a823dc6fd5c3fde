namespace Game.Military.Armies;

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
