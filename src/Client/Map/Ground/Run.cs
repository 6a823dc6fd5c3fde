namespace Client.Map.Ground;

/// <summary>Pixels of a tile that show the same land, one after the other and over the ends of rows.</summary>
internal readonly record struct Run(int Start, int Length, short Land);
