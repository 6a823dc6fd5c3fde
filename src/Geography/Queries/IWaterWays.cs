using System.Numerics;

namespace Geography.Queries;

/// <summary>Places on the water and where a ship can go from each; <see cref="WaySearch"/> finds ways through them.</summary>
internal interface IWaterWays
{
    Vector2 PositionOf(int place);

    /// <returns>How many places were written.</returns>
    int Next(int place, Span<int> next);
}
