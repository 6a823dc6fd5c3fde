using System.Numerics;

namespace Geography.Files;

/// <summary>What the map file holds about one province, apart from its shapes.</summary>
internal sealed record ProvinceData(string Name, int Country, Vector2 Center);
