using System.Numerics;
using Foundation.Storage;

namespace Geography.Tests;

/// <summary>The map that ships with the game.</summary>
internal static class World
{
    private static readonly Lazy<WorldMap> Shipped = new(() => WorldMap.Load(ContentFolder.File(WorldMap.File)));

    public static WorldMap Map => Shipped.Value;

    public static MapCountry Country(string name) => Map.Find(name) ?? throw new ArgumentException($"The map has no '{name}'");

    public static Vector2 Place(double latitude, double longitude) => MapProjection.ToMap(longitude, latitude);
}
