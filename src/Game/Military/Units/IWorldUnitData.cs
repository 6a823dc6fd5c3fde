using Foundation.Values;

namespace Game.Military.Units;

/// <summary>A unit on the map and where it is.</summary>
public interface IWorldUnitData : IWorldUnitInfo
{
    string PlayerOwner { get; set; }
    Vector2Simplified CurrentWorldMap2DPosition { get; set; }
}
