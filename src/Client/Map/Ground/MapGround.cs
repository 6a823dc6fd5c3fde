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
    public const float LandDepth = MapDepth.Land;

    // So many changes are more than single parts of the picture are worth.
    private const int FewChanges = 16;

    /// <summary>So far the sea reaches beyond the map, for windows that are wider or higher than the world.</summary>
    private const float OuterSea = 200;

    private readonly GroundPlan _plan;
    private readonly GroundColours _colours;
    private readonly Colour[] _countries;
    private readonly Colour[] _provinces;
    private readonly Dictionary<(int Column, int Row), GroundTile> _tiles = [];
    private readonly Stack<GroundTile> _spare = [];
    private readonly List<GroundTile> _seen = [];
    private readonly List<GroundTile> _old = [];
    private readonly List<CountryOutline> _outlines = [];
    private readonly List<CountryFill> _fills = [];
    private readonly ConcurrentBag<(Surveyor Surveyor, OutlinePainter Outlines)> _workers = [];
    private Stage _stage = null!;
    private Sheet _sheet;
    private BorderInk _ink = null!;
    private GroundShapes _drawn = null!;
    private Vector2 _lastCorner;
    private bool _isAboutProvinces;
    private long _frame;
    private int _changes;

    public MapGround(GroundPlan plan)
    {
        _plan = plan;
        var provinces = plan.World.Provinces.Count;
        _countries = new Colour[plan.World.Countries.Count];
        _provinces = new Colour[provinces];
        _colours = new GroundColours(provinces);
        for (var land = MapBorder.PlainLand; land < provinces; land++)
            _colours.Set(land, Theme.BareLand);

        var frame = MapProjection.Frame;
        (Width, Height) = (frame.Width + 2 * OuterSea, frame.Height + 2 * OuterSea);
        LocalPosition = new Vector3(frame.Center, LandDepth);
        CatchesPointer = true;
        InputLayer = InputLayer.Ground;
        Add(new RunningOutlines(this));
        AtEnd(DropAll);
    }

    public override bool IsOpaque => true;

    /// <summary>Whether countries have their colours. Below lies the bare land.</summary>
    public bool ShowsCountries
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            RefreshAll();
        }
    } = true;

    /// <summary>Whether provinces have colours and borders of their own.</summary>
    public bool ShowsProvinces
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            RefreshAll();
            Redraw();
        }
    }

    /// <summary>Those that are shown now.</summary>
    public IReadOnlyList<CountryOutline> Outlines => _outlines;

    public Colour ColourOf(MapCountry country) => _countries[country.Index];

    /// <summary>Colours a country; the bare land shines through as the colour lets it.</summary>
    public void SetColour(MapCountry country, Colour colour)
    {
        if (_countries[country.Index] == colour)
            return;

        _countries[country.Index] = colour;
        if (ShowsCountries)
            Refresh(country);
    }

    /// <inheritdoc cref="SetColour(MapCountry, Colour)"/>
    public void SetColour(MapProvince province, Colour colour)
    {
        if (_provinces[province.WorldIndex] == colour)
            return;

        _provinces[province.WorldIndex] = colour;
        if (ShowsProvinces && Refresh(province))
            Changed(province.Bounds);
    }

    /// <summary>Prepares a line around a country. Nothing is seen of it before it is switched on.</summary>
    public CountryOutline AddOutline(MapCountry country, OutlineStyle style)
    {
        var outline = new CountryOutline(country, style);
        outline.OnSwitched += Switch;
        return outline;
    }

    public void HideOutlines()
    {
        for (var i = _outlines.Count - 1; i >= 0; i--)
            _outlines[i].IsShown = false;
    }

    /// <summary>Lays a further colour over a country, to sweep over it in its own time.</summary>
    public CountryFill AddFill(MapCountry country)
    {
        var fill = new CountryFill(country);
        fill.OnChanged += () => Cover(country);
        _fills.Add(fill);
        Cover(country);
        return fill;
    }

    public void RemoveFill(CountryFill fill)
    {
        if (_fills.Remove(fill))
            Cover(fill.Country);
    }

    internal void RedrawOutline(CountryOutline outline)
    {
        var reach = new Vector2(16 / Math.Max(_sheet.Scale, 1));
        foreach (var region in outline.Country.Regions)
        {
            var bounds = region.Bounds;
            bounds = new MapRect(bounds.Left - reach.X, bounds.Bottom - reach.Y, bounds.Right + reach.X, bounds.Top + reach.Y);
            foreach (var tile in _tiles.Values)
            {
                if (BoundsOf(tile).Overlaps(bounds))
                    tile.Forget();
            }

            Changed(bounds);
        }
    }

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        _stage = Scene!.Container.Get<Stage>();
    }

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        var view = canvas.TotalMatrix.PreConcat(SKMatrix.CreateTranslation(OuterSea, OuterSea));
        var seen = canvas.DeviceClipBounds;
        TurnTo(view);
        _frame++;
        _changes = 0;
        var (left, top) = (MathF.Round(view.TransX - _sheet.Phase.X), MathF.Round(view.TransY - _sheet.Phase.Y));
        FindTiles(seen.Left - left, seen.Top - top, seen.Right - 1 - left, seen.Bottom - 1 - top);
        if (_old.Count > 1 && Environment.ProcessorCount > 1)
            Parallel.ForEach(_old, Prepare);
        else
            _old.ForEach(Prepare);

        canvas.ResetMatrix();
        foreach (var tile in _seen)
            tile.Draw(canvas, left + tile.Column * GroundTile.Side, top + tile.Row * GroundTile.Side);

        if (_old.Count == 0)
            LookAhead(left, top);

        _lastCorner = new Vector2(left, top);
        if (_tiles.Count > _seen.Count * 4 + 32)
            DropUnseen();
    }

    private void RefreshAll()
    {
        foreach (var country in _plan.World.Countries)
            Refresh(country);
    }

    private void Refresh(MapCountry country)
    {
        var isNew = false;
        foreach (var province in country.Provinces)
            isNew |= Refresh(province);

        if (isNew)
            Changed(country.Bounds);
    }

    private bool Refresh(MapProvince province)
    {
        var colour = Theme.BareLand;
        if (ShowsCountries)
            colour = Over(colour, _countries[province.Country.Index]);

        if (ShowsProvinces)
            colour = Over(colour, _provinces[province.WorldIndex]);

        return _colours.Set(province.WorldIndex, colour);

        static Colour Over(Colour below, Colour above) => below.Towards(above with { Alpha = byte.MaxValue }, above.Alpha / 255f);
    }

    private void Cover(MapCountry country)
    {
        var fills = _fills.Where(fill => fill.Country == country).ToArray();
        foreach (var fill in fills)
            fill.Measure();

        foreach (var province in country.Provinces)
            _colours.SetFills(province.WorldIndex, fills.Length > 0 ? fills : null);

        Changed(country.Bounds);
    }

    private void Switch(CountryOutline outline)
    {
        if (outline.IsShown)
            _outlines.Add(outline);
        else
            _outlines.Remove(outline);

        RedrawOutline(outline);
    }

    private void Changed(in MapRect part)
    {
        if (++_changes > FewChanges)
        {
            Redraw();
            return;
        }

        var (left, top) = (Sheet.Corner.X - OuterSea, Sheet.Corner.Y + OuterSea);
        Redraw(new SKRect(part.Left - left, top - part.Top, part.Right - left, top - part.Bottom));
    }

    /// <summary>Lays the map out anew when the zoom has changed.</summary>
    private void TurnTo(in SKMatrix view)
    {
        var withProvinces = ShowsProvinces || BorderInk.ShowsProvinces(view.ScaleX, _stage.PixelsPerUnit);
        if (view.ScaleX == _sheet.Scale && withProvinces == _sheet.WithProvinces && ShowsProvinces == _isAboutProvinces)
            return;

        _isAboutProvinces = ShowsProvinces;

        // The tiles begin at the corner of the window, so that as few as possible are needed while it zooms.
        var corner = new Vector2(view.TransX, view.TransY);
        var start = new Vector2(MathF.Floor(corner.X / GroundTile.Side), MathF.Floor(corner.Y / GroundTile.Side)) * GroundTile.Side;
        _sheet = new Sheet(view.ScaleX, corner - start, withProvinces);
        _drawn = _plan.ShapesFor(1 / view.ScaleX);
        _ink = new BorderInk(view.ScaleX, _stage.PixelsPerUnit, ShowsProvinces);
        foreach (var tile in _tiles.Values)
            _spare.Push(tile);

        _tiles.Clear();
    }

    private void FindTiles(float left, float top, float right, float bottom)
    {
        _seen.Clear();
        _old.Clear();
        for (var row = (int)MathF.Floor(top / GroundTile.Side); row * GroundTile.Side <= bottom; row++)
        {
            for (var column = (int)MathF.Floor(left / GroundTile.Side); column * GroundTile.Side <= right; column++)
            {
                var tile = TileAt(column, row);
                tile.Shown = _frame;
                _seen.Add(tile);
                if (tile.IsOld(_colours))
                    _old.Add(tile);
            }
        }
    }

    private GroundTile TileAt(int column, int row)
    {
        if (_tiles.TryGetValue((column, row), out var tile))
            return tile;

        tile = _spare.Count > 0 ? _spare.Pop() : new GroundTile();
        (tile.Column, tile.Row, tile.Shown, tile.IsUnknown) = (column, row, _frame, true);
        tile.Forget();
        _tiles.Add((column, row), tile);
        return tile;
    }

    /// <summary>While the camera glides, prepares one tile a frame where it is heading, so that no frame has to do a whole row of them.</summary>
    private void LookAhead(float left, float top)
    {
        var way = _lastCorner - new Vector2(left, top);
        if (way == Vector2.Zero || _seen.Count == 0)
            return;

        var (first, last) = (_seen[0], _seen[^1]);
        var nextColumn = way.X > 0 ? last.Column + 1 : first.Column - 1;
        var nextRow = way.Y > 0 ? last.Row + 1 : first.Row - 1;
        for (var row = first.Row; way.X != 0 && row <= last.Row; row++)
        {
            if (TryPrepare(nextColumn, row))
                return;
        }

        for (var column = first.Column; way.Y != 0 && column <= last.Column; column++)
        {
            if (TryPrepare(column, nextRow))
                return;
        }

        if (way.X != 0 && way.Y != 0)
            TryPrepare(nextColumn, nextRow);

        bool TryPrepare(int column, int row)
        {
            if (_tiles.ContainsKey((column, row)))
                return false;

            Prepare(TileAt(column, row));
            return true;
        }
    }

    private void Prepare(GroundTile tile)
    {
        if (!_workers.TryTake(out var worker))
            worker = (new Surveyor(), new OutlinePainter());

        if (tile.IsUnknown)
            worker.Surveyor.Survey(tile, _drawn, _ink, _sheet);

        // Outlines lie on top and can't be taken off alone.
        if (tile.HasOutlines)
            tile.Forget();

        tile.IsUnknown = tile.HasOutlines = false;
        if (tile.Paint(_colours, _plan.Sea, _sheet))
        {
            foreach (var outline in _outlines)
                tile.HasOutlines |= worker.Outlines.Paint(tile, _drawn, outline, _plan.Homes[outline.Country.Provinces[0].WorldIndex], _sheet, _stage.PixelsPerUnit);
        }

        _workers.Add(worker);
    }

    private MapRect BoundsOf(GroundTile tile)
    {
        var corner = _sheet.CornerOf(tile.Column, tile.Row);
        var size = GroundTile.Side / _sheet.Scale;
        return new MapRect(corner.X, corner.Y - size, corner.X + size, corner.Y);
    }

    // Their pixels lie where the garbage collector doesn't look: it would let those of many worlds gather.
    private void DropAll()
    {
        foreach (var tile in _tiles.Values.Concat(_spare))
            tile.Dispose();

        _tiles.Clear();
        _spare.Clear();
    }

    private void DropUnseen()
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
