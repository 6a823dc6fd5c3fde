namespace Geography.Files;

/// <summary>A stretch of border with the same two neighbours all along; rings are put together from such arcs.</summary>
internal readonly record struct ArcData(int Start, int Count, int Left, int Right);
