using Foundation.Storage;
using Geography;

namespace Client.Tests.Map;

/// <summary>The map that ships with the game, loaded once for all tests.</summary>
internal static class World
{
    private static readonly Lazy<WorldMap> Loaded = new(() => WorldMap.Load(ContentFolder.File(WorldMap.File)));

    public static WorldMap Map => Loaded.Value;

    public static MapCountry Country(string name) => Map.Find(name) ?? throw new ArgumentException($"The map has no country '{name}'.");
}
