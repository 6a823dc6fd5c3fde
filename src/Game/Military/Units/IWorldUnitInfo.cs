namespace Game.Military.Units;

/// <summary>What tells a unit on the map apart from all others.</summary>
public interface IWorldUnitInfo
{
    string Key { get; }
}
