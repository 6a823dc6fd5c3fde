using System.Collections.Concurrent;
using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map.Ground;

/// <summary>
/// Water, land and borders. The part that is seen is kept in tiles, which only move with the camera; where it comes to new places or
/// zooms, new tiles are surveyed within the same frame.
/// </summary>
public sealed class MapGround : Widget
{
    /// <summary>The land lies at this depth; what is in front of it has less.</summary>
    public const float LandDepth = 87;

    private readonly WorldMap _map;
    private readonly GroundShapes[] _shapes;
    private readonly GroundColours _colours;
    private readonly Sea _sea;
    private readonly Dictionary<(int Column, int Row), GroundTile> _tiles = [];
    private readonly Stack<GroundTile> _spare = [];
    private readonly List<GroundTile> _missing = [];
    private readonly List<GroundTile> _seen = [];
    private readonly ConcurrentBag<Surveyor> _surveyors = [];
    private Sheet _sheet;
    private BorderInk _ink = null!;
    private GroundShapes _drawn = null!;
    private Stage? _stage;
    private long _frame;

    public MapGround(WorldMap map)
    {
        _map = map;
        _colours = new GroundColours(map.Provinces.Count);
        var homes = map.Provinces.Select(province => (short)province.Country.Provinces[0].WorldIndex).ToArray();
        _shapes = [.. map.Details.AsParallel().AsOrdered().Select(detail => new GroundShapes(detail, map, homes))];
        _sea = Sea.Of(_shapes[^1]);
        var frame = MapProjection.Frame;
        (Width, Height) = (frame.Width, frame.Height);
        LocalPosition = new Vector3(frame.Center, LandDepth);
        CatchesPointer = true;
        InputLayer = InputLayer.Ground;
    }

    public override bool IsOpaque => true;

    /// <summary>Whether provinces have colours and borders of their own.</summary>
    public bool ShowsProvinces
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Redraw();
        }
    }

    public void SetColour(MapProvince province, Colour colour) => Set(province.WorldIndex, colour);

    public void SetColour(MapCountry country, Colour colour)
    {
        foreach (var province in country.Provinces)
            Set(province.WorldIndex, colour);
    }

    public void SetColourOfPlainLand(Colour colour) => Set(MapBorder.PlainLand, colour);

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        _stage = Scene!.Container.Get<Stage>();
    }

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        var view = canvas.TotalMatrix;
        var seen = canvas.DeviceClipBounds;
        TurnTo(view);
        var (left, top) = (MathF.Round(view.TransX - _sheet.Phase.X), MathF.Round(view.TransY - _sheet.Phase.Y));
        _frame++;
        _seen.Clear();
        _missing.Clear();
        var lastRow = (int)MathF.Floor((seen.Bottom - 1 - top) / GroundTile.Side);
        var lastColumn = (int)MathF.Floor((seen.Right - 1 - left) / GroundTile.Side);
        for (var row = (int)MathF.Floor((seen.Top - top) / GroundTile.Side); row <= lastRow; row++)
        {
            for (var column = (int)MathF.Floor((seen.Left - left) / GroundTile.Side); column <= lastColumn; column++)
                _seen.Add(Find(column, row));
        }

        Prepare();
        canvas.ResetMatrix();
        foreach (var tile in _seen)
            tile.Draw(canvas, left + tile.Column * GroundTile.Side, top + tile.Row * GroundTile.Side);

        if (_tiles.Count > _seen.Count * 4 + 16)
            DropOld();
    }

    private void Set(int land, Colour colour)
    {
        var version = _colours.Version;
        _colours.Set(land, colour);
        if (_colours.Version != version)
            Redraw();
    }

    private void TurnTo(in SKMatrix view)
    {
        var corner = new Vector2(view.TransX, view.TransY);
        var phase = corner - new Vector2(MathF.Floor(corner.X), MathF.Floor(corner.Y));
        if (view.ScaleX == _sheet.Scale && ShowsProvinces == _sheet.WithProvinces)
            return;

        _sheet = new Sheet(view.ScaleX, phase, ShowsProvinces);
        _drawn = _shapes[_map.Details.ToList().IndexOf(_map.DetailFor(1 / view.ScaleX))];
        _ink = new BorderInk(view.ScaleX, _stage!.PixelsPerUnit);
        foreach (var tile in _tiles.Values)
            _spare.Push(tile);

        _tiles.Clear();
    }

    private GroundTile Find(int column, int row)
    {
        if (!_tiles.TryGetValue((column, row), out var tile))
        {
            tile = _spare.Count > 0 ? _spare.Pop() : new GroundTile();
            (tile.Column, tile.Row) = (column, row);
            tile.Forget();
            _tiles.Add((column, row), tile);
            _missing.Add(tile);
        }

        tile.Shown = _frame;
        return tile;
    }

    private void Prepare()
    {
        if (_missing.Count > 1 && Environment.ProcessorCount > 1)
            Parallel.ForEach(_missing, Survey);
        else
            _missing.ForEach(Survey);

        foreach (var tile in _seen)
            tile.Paint(_colours, _sea, _sheet);
    }

    private void Survey(GroundTile tile)
    {
        if (!_surveyors.TryTake(out var surveyor))
            surveyor = new Surveyor();

        surveyor.Survey(tile, _drawn, _ink, _sheet);
        tile.Paint(_colours, _sea, _sheet);
        _surveyors.Add(surveyor);
    }

    private void DropOld()
    {
        foreach (var (place, tile) in _tiles)
        {
            if (tile.Shown == _frame)
                continue;

            _tiles.Remove(place);
            _spare.Push(tile);
        }
    }
}
