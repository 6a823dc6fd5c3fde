using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>A city as the sources list it, already on the map's grid.</summary>
internal sealed record SourceCity(string Code, string Name, Coordinate Place, int Population, bool IsCapital);
