using Client.Map.Ground;
using Foundation.Storage;
using Geography;

namespace Client.Tests.Map;

/// <summary>The map that ships with the game, loaded once for all tests.</summary>
internal static class World
{
    private static readonly Lazy<GroundPlan> Loaded = new(() => new GroundPlan(WorldMap.Load(ContentFolder.File(WorldMap.File))));

    private static readonly Lazy<GroundPlan> Flat = new(() => new GroundPlan(Map, isFlat: true));

    public static GroundPlan Plan => Loaded.Value;

    /// <summary>The same without mountains, for those who look for the exact colours of countries.</summary>
    public static GroundPlan FlatPlan => Flat.Value;

    public static WorldMap Map => Plan.World;

    public static MapCountry Country(string name) => Map.Find(name) ?? throw new ArgumentException($"The map has no country '{name}'.");
}
