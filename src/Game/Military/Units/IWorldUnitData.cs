using Foundation.Values;

namespace Game.Military.Units;

/// <summary>What tells a unit on the map apart from all others.</summary>
public interface IWorldUnitInfo
{
    string Key { get; }
}

/// <summary>A unit on the map and where it is.</summary>
public interface IWorldUnitData : IWorldUnitInfo
{
    string PlayerOwner { get; set; }
    Vector2Simplified CurrentWorldMap2DPosition { get; set; }
}

/// <summary>A unit on the map that belongs to an army.</summary>
public interface IWorldArmyUnitData : IWorldUnitData
{
    /// <summary>Its number within the army.</summary>
    int Id { get; }

    string CountryKey { get; }
    string ArmyKey { get; }
}
