using System.Numerics;

namespace Geography.Files;

/// <summary>
/// All points of the built map lie on one fine grid: the file stores small whole numbers, and neighbours share their
/// border exactly.
/// </summary>
internal static class MapGrid
{
    public const int StepsPerUnit = 2048;

    public static Vector2 ToMap(int x, int y) => new(x / (float)StepsPerUnit, y / (float)StepsPerUnit);

    public static int ToGrid(double coordinate) => (int)Math.Round(coordinate * StepsPerUnit);
}
