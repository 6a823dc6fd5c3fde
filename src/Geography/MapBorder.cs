namespace Geography;

/// <summary>A line between two neighbours, drawn once for both.</summary>
/// <param name="Start">Where its points start among the points of its <see cref="MapDetail"/>.</param>
/// <param name="Count">How many points it has. A closed line repeats its first point at the end.</param>
/// <param name="Left">World index of the province on the left of the line, below 0 for water and plain land.</param>
/// <param name="Right">World index of the province on the right of the line, below 0 for water and plain land.</param>
public readonly record struct MapBorder(int Start, int Count, BorderKind Kind, int Left, int Right, MapRect Bounds);
