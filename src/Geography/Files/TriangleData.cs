namespace Geography.Files;

/// <summary>The triangles that fill the provinces at one level of detail.</summary>
/// <param name="Corners">Three for each triangle, counted within its province.</param>
/// <param name="Starts">Where the corners of each province start, and the end.</param>
internal sealed record TriangleData(ushort[] Corners, int[] Starts);
