using Geography;

namespace Client.Map.Ground;

/// <summary>A short piece of a border. Long coasts are cut up, so that a small part of the map has little to look at.</summary>
/// <param name="Start">Where its points start among those of the <see cref="MapDetail"/>.</param>
/// <param name="Left">What lies on its left: a province, water or land that nobody owns.</param>
/// <param name="Way">How far its start lies from the start of the border, for dashes that run on evenly.</param>
internal readonly record struct Stretch(int Start, int Count, BorderKind Kind, short Left, short Right, float Way, MapRect Bounds);
