using Geography;

namespace Client.Map.Ground;

/// <summary>
/// The far east of Asia reaches over the right end of the map and comes back at the left one. There it fades into the sea, instead of
/// ending in a straight line.
/// </summary>
internal readonly struct NorthernMist
{
    /// <summary>Units of the map from its end to clear sight, and from the southern edge of the mist to where it is thick.</summary>
    private const float Width = 11;
    private const float Rise = 5;

    /// <summary>Islands in the south lie at the end of the map as well, but not across it.</summary>
    private static readonly float South = MapProjection.Top - MapProjection.ToMap(0, 60).Y;

    private readonly Sheet _sheet;
    private readonly float _left;
    private readonly float _top;

    public NorthernMist(in Sheet sheet, int column, int row)
    {
        _sheet = sheet;
        (_left, _top) = (column * GroundTile.Side - sheet.Phase.X + 0.5f, row * GroundTile.Side - sheet.Phase.Y + 0.5f);
        var right = (_left + GroundTile.Side) / sheet.Scale;
        IsHere = _top / sheet.Scale < South
            && (_left / sheet.Scale < Width || right > MapProjection.Width - Width)
            && right > 0
            && _left / sheet.Scale < MapProjection.Width;
    }

    /// <summary>Whether it covers a part of the tile.</summary>
    public bool IsHere { get; }

    public void Paint(Span<uint> pixels, Sea sea, float[] depths)
    {
        for (var column = 0; column < GroundTile.Side; column++)
        {
            var x = (_left + column) / _sheet.Scale;
            var toEnd = Math.Min(x, MapProjection.Width - x) / Width;
            if (toEnd is < 0 or >= 1)
                continue;

            var thickness = 1 - toEnd * toEnd * (3 - 2 * toEnd);
            for (var row = 0; row < GroundTile.Side; row++)
            {
                var north = Math.Clamp((South - (_top + row) / _sheet.Scale) / Rise, 0, 1);
                ref var pixel = ref pixels[row * GroundTile.Side + column];
                if (north > 0)
                    pixel = Pixels.Mix(pixel, sea.At(column, row, depths), (uint)(thickness * north * byte.MaxValue));
            }
        }
    }
}
