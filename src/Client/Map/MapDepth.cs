namespace Client.Map;

/// <summary>The depths of everything on the map: smaller ones cover larger ones.</summary>
public static class MapDepth
{
    public const float Land = 87;

    /// <summary>The names of oceans, as if they were printed on the water.</summary>
    public const float Seas = 86.97f;

    /// <summary>Planes and ships that only pass by.</summary>
    public const float BackgroundShips = 86.95f;

    /// <summary>The routes of researchers and fleets, and the reach of units. The names of countries stay readable.</summary>
    public const float BelowNames = 86.947f;

    /// <summary>Researchers and fleets, in front of all routes.</summary>
    public const float Travellers = 86.946f;

    /// <summary>Darkens the land below its names.</summary>
    public const float Veils = 86.945f;

    /// <summary>A country that is fought for, bright among others that are darkened.</summary>
    public const float FoughtLand = 86.942f;

    public const float Names = 86.94f;

    /// <summary>Routes of units and marks of wars.</summary>
    public const float Routes = 86.9f;

    /// <summary>Capitals, units and treasures.</summary>
    public const float Marks = PositionsTool.BaseZPosition;

    public const float Rewards = 85.5f;

    /// <summary>Menus that the player has opened around a mark.</summary>
    public const float Menus = 80;

    /// <summary>Hints beside the pointer, in front of the menus.</summary>
    public const float Hints = 79;

    public const float Battles = 0.1f;

    public const float Visitors = -85.5f;
}

/// <summary>Where things of the map stand in depth.</summary>
public static class PositionsTool
{
    /// <summary>For researchers, units and marks: in front of the land and its names.</summary>
    public const float BaseZPosition = 86.5f;
}
