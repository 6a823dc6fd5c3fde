namespace Client.Map;

/// <summary>Where things of the map stand in depth.</summary>
public static class PositionsTool
{
    /// <summary>Of researchers, units and marks: in front of the land and of its names.</summary>
    public const float BaseZPosition = 86.5f;
}
