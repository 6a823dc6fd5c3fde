using System.Numerics;
using Geography;

namespace Client.Map.Ground;

/// <summary>How the map is laid out in pixels at one zoom: it is cut into tiles that stay true while the camera only moves.</summary>
/// <param name="Scale">Pixels of a unit.</param>
/// <param name="Phase">How far the map's top left corner lies beyond that of its first tile, in pixels.</param>
internal readonly record struct Sheet(float Scale, Vector2 Phase, bool WithProvinces)
{
    public static Vector2 Corner { get; } = new(MapProjection.Frame.Left, MapProjection.Frame.Top);

    public Vector2 CornerOf(int column, int row) =>
        Corner + new Vector2(column * GroundTile.Side - Phase.X, Phase.Y - row * GroundTile.Side) / Scale;
}
