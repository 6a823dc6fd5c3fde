namespace Geography;

/// <summary>A closed line of the map's shapes. Shapes are filled by the even-odd rule: a ring inside a ring is a hole.</summary>
/// <param name="Start">Where its points start among the points of its <see cref="MapDetail"/>.</param>
/// <param name="Count">How many points it has, the first not repeated.</param>
public readonly record struct MapRing(int Start, int Count, MapRect Bounds);
