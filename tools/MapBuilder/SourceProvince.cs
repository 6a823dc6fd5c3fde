using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>A province as the sources draw it, already on the flat map.</summary>
internal sealed record SourceProvince(string Code, string Name, Geometry Land);
