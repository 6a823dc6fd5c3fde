using System.Numerics;
using Geography;
using SkiaSharp;

namespace Client.Map.Ground;

/// <summary>
/// The layout of the map in pixels at one zoom. It is cut into tiles, which can be used as long as the zoom stays the same.
/// </summary>
/// <param name="Scale">Pixels of a unit.</param>
/// <param name="Phase">How far the map's top left corner lies beyond that of its first tile, in pixels.</param>
internal readonly record struct Sheet(float Scale, Vector2 Phase, bool WithProvinces)
{
    public static Vector2 Corner { get; } = new(MapProjection.Frame.Left, MapProjection.Frame.Top);

    public Vector2 CornerOf(int column, int row) =>
        Corner + new Vector2(column * GroundTile.Side - Phase.X, Phase.Y - row * GroundTile.Side) / Scale;
}

/// <summary>The tiles of one zoom that have been on the screen.</summary>
internal sealed class GroundSheet(Sheet layout, GroundShapes shapes, BorderInk ink, TileBlocks blocks)
{
    private readonly Dictionary<(int Column, int Row), GroundTile> _tiles = [];

    public Sheet Layout => layout;

    public GroundShapes Shapes => shapes;

    public BorderInk Ink => ink;

    /// <summary>Whether the view has this zoom, so that tiles can be copied pixel by pixel.</summary>
    public bool Fits(in SKMatrix view)
    {
        // The expected and the real position of the camera differ in their last digits.
        var (x, y) = (view.TransX - layout.Phase.X, view.TransY - layout.Phase.Y);
        return HasScale(view.ScaleX) && MathF.Abs(x - MathF.Round(x)) < 0.03f && MathF.Abs(y - MathF.Round(y)) < 0.03f;
    }

    public bool HasScale(float scale) => MathF.Abs(scale / layout.Scale - 1) < 2e-6f;

    public GroundTile? Find(int column, int row) => _tiles.GetValueOrDefault((column, row));

    public GroundTile TileAt(int column, int row)
    {
        if (_tiles.TryGetValue((column, row), out var tile))
            return tile;

        tile = blocks.Take();
        (tile.Sheet, tile.Column, tile.Row, tile.IsUnknown) = (this, column, row, true);
        tile.Forget();
        _tiles.Add((column, row), tile);
        return tile;
    }

    /// <summary>The outlines in a part of the map have changed.</summary>
    public void RenewOutlines(in MapRect part)
    {
        foreach (var tile in _tiles.Values)
            if (Overlaps(tile, part))
                tile.HasOldOutlines = true;
    }

    /// <summary>The borders in a part of the map have changed.</summary>
    public void RenewBorders(in MapRect part)
    {
        foreach (var tile in _tiles.Values)
        {
            if (!Overlaps(tile, part))
                continue;

            tile.IsUnknown = true;
            tile.Forget();
        }
    }

    /// <summary>Gives back tiles until only so many are left, first those that were shown longest ago.</summary>
    public void Keep(int most)
    {
        while (_tiles.Count > most)
        {
            GroundTile? oldest = null;
            foreach (var tile in _tiles.Values)
                if (oldest is null || tile.Shown < oldest.Shown)
                    oldest = tile;

            GiveBack(oldest!);
        }
    }

    /// <summary>Gives back the tiles that don't lie among these.</summary>
    public void DropOutside(SKRectI tiles)
    {
        foreach (var tile in _tiles.Values)
        {
            if (!tiles.Contains(tile.Column, tile.Row))
                GiveBack(tile);
        }
    }

    private bool Overlaps(GroundTile tile, in MapRect part)
    {
        var (corner, size) = (layout.CornerOf(tile.Column, tile.Row), GroundTile.Side / layout.Scale);
        return new MapRect(corner.X, corner.Y - size, corner.X + size, corner.Y).Overlaps(part);
    }

    // It may be called in a loop over the dictionary: that allows to remove entries, but not to add any.
    private void GiveBack(GroundTile tile)
    {
        _tiles.Remove((tile.Column, tile.Row));
        tile.GiveBack();
    }
}
