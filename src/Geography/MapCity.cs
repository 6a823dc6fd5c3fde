using System.Numerics;

namespace Geography;

/// <summary>A city on the map.</summary>
public sealed record MapCity(string Name, Vector2 Position, int Population, bool IsCapital);
