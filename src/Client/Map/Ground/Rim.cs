namespace Client.Map.Ground;

/// <summary>A pixel that two lands share, or that a line runs through.</summary>
/// <param name="Place">Counted row by row from the tile's top left.</param>
/// <param name="Share">How much of the pixel the first land has, from 0 to 255.</param>
/// <param name="Line">How strongly the line covers both, from 0 to 255.</param>
internal readonly record struct Rim(ushort Place, short Land, short Other, byte Share, byte Line);
