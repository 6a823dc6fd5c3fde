namespace Engine.Objects;

/// <summary>Whether a press on an object belongs to the screens or to marks on the map.</summary>
public enum InputLayer
{
    UI,
    MapUI,

    /// <summary>The map itself, below all marks.</summary>
    Ground,
}
