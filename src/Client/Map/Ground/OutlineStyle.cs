using Foundation.Values;

namespace Client.Map.Ground;

/// <summary>How a line around a country looks.</summary>
public sealed record OutlineStyle
{
    public required Colour Colour { get; init; }

    /// <summary>In units of the map. On the screen it stays between a thin and a bold line, however near the camera is.</summary>
    public float Width { get; init; } = 0.1f;

    /// <summary>How far its light falls on the country, in units of the screen.</summary>
    public float Glow { get; init; }

    /// <summary>Length of a dash with its gap, in units of the screen; 0 is an unbroken line.</summary>
    public float Dash { get; init; }

    /// <summary>How many dashes run past a point in a second.</summary>
    public float Speed { get; init; }
}
