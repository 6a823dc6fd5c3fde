namespace Geography;

/// <summary>A line between two neighbours, drawn once for both.</summary>
/// <param name="Start">Where its points start among the points of its <see cref="MapDetail"/>.</param>
/// <param name="Count">How many points it has. A closed line repeats its first point at the end.</param>
/// <param name="Left">World index of the province on the left of the line, or <see cref="Water"/> or <see cref="PlainLand"/>.</param>
/// <param name="Right">The same for the right of the line.</param>
public readonly record struct MapBorder(int Start, int Count, BorderKind Kind, int Left, int Right, MapRect Bounds)
{
    public const int Water = -1;

    /// <summary>Land that belongs to no country of the game.</summary>
    public const int PlainLand = -2;
}
