namespace Game.Military.Units;

/// <summary>Where something on the map can travel.</summary>
public enum MapTerrain
{
    Any,
    Ground,
    Water,
}
