using System.Numerics;
using Engine.Display;
using Geography;
using SkiaSharp;

namespace Client.Map.Ground;

/// <summary>
/// Keeps the visible land in tiles that move with the camera. New places get their tiles within the same frame. During a zoom, the old
/// tiles are stretched while those of the final zoom are prepared.
/// </summary>
internal sealed class GroundTiles(GroundPlan plan, GroundColours colours, IReadOnlyList<CountryOutline> outlines)
{
    /// <summary>The largest factor by which tiles are stretched or shrunk.</summary>
    private const float MostStretch = 1.7f;

    /// <summary>While a zoom is still moving, tiles that are stretched by less than this aren't drawn anew.</summary>
    private const float LeastStretch = 0.08f;

    /// <summary>Frames that it takes to draw a whole window of new tiles.</summary>
    private const int FramesOfSurvey = 6;

    /// <summary>Tiles that are drawn anew in one frame. A large window shows stretched ones for a moment instead.</summary>
    private const int MostAtOnce = 60;

    /// <summary>The largest factor for stretched tiles where there are no others yet.</summary>
    private const float FirstStretch = 1.6f;

    /// <summary>Pixels for each unit of the screen. On finer screens, mixed pixels can be left out while everything moves.</summary>
    private const float FineScreen = 1.5f;

    /// <summary>Tiles that are kept beyond one and a quarter windows, for movements back and forth. Each takes half a megabyte.</summary>
    private const int Reserve = 12;

    private readonly TileBlocks _blocks = new();
    private readonly List<GroundTile> _seen = [];
    private readonly List<GroundTile> _old = [];
    private readonly TileScaler _tileScaler = new();
    private GroundSheet? _sheet;
    private GroundSheet? _next;
    private SKRectI _nextPart;
    private Vector2 _lastCorner;
    private float _lastScale;

    /// <summary>How many tiles the whole window needs.</summary>
    private int _most;
    private float _screenScale;
    private bool _isAboutProvinces;
    private long _frame;

    /// <summary>Whether the last picture was stretched. It has to be drawn again when the camera stops.</summary>
    public bool IsStretched { get; private set; }

    /// <summary>Tiles that are kept while the camera stands still. A zoom needs more for a moment.</summary>
    private int MostAtRest => _most * 5 / 4 + Reserve;

    /// <param name="view">From units of the map, counted from its top left corner, to pixels of the window.</param>
    /// <param name="goal">The same for the end of a running movement, if that is known.</param>
    /// <param name="isAboutProvinces">Whether provinces are what the map shows, and not just a detail of its countries.</param>
    public void Draw(Painter painter, in SKMatrix view, in SKMatrix? goal, float screenScale, bool isAboutProvinces)
    {
        _frame++;
        if (_screenScale != screenScale || _isAboutProvinces != isAboutProvinces)
        {
            (_screenScale, _isAboutProvinces) = (screenScale, isAboutProvinces);
            Release(ref _sheet);
            Release(ref _next);
        }

        var isZooming = view.ScaleX != _lastScale;
        _lastScale = view.ScaleX;
        IsStretched = false;
        if (_sheet?.HasScale(view.ScaleX) != true)
        {
            var part = painter.Canvas.DeviceClipBounds;
            var isLarge = part.Width * part.Height > MostAtOnce * GroundTile.Side * GroundTile.Side;
            if (_next?.Fits(view) == true
                && (!isLarge || CountMissing(_next, TilesOf(_next, view, part, isStretched: false)) <= MostAtOnce))
            {
                TakeNext();
            }
            else if (isLarge || ((isZooming || painter.IsSketching) && _sheet is not null && IsNear(_sheet, view.ScaleX)))
            {
                if (_sheet is null || !IsNear(_sheet, view.ScaleX))
                    Begin(view.PostConcat(SKMatrix.CreateScale(1 / FirstStretch, 1 / FirstStretch)));
                else if (!isZooming && _next?.Fits(view) == false)
                    Release(ref _next);

                IsStretched = true;
                DrawStretched(painter, view, isZooming ? goal : view);
                return;
            }
            else
            {
                Begin(view);
            }
        }

        DrawAsItIs(painter.Canvas, view);
    }

    /// <summary>Draws the mountains once more, over something that was painted on the land.</summary>
    /// <param name="view">As for the land below, which was drawn just before.</param>
    public void DrawMountains(SKCanvas canvas, in SKMatrix view, SKPaint paint)
    {
        if (_sheet is not { } sheet)
            return;

        var ratio = sheet.Layout.Scale / view.ScaleX;
        var corner = new Vector2(view.TransX, view.TransY) - sheet.Layout.Phase / ratio;
        if (!IsStretched)
            (ratio, corner) = (1, Vector2.Round(corner));

        var tiles = TilesOf(sheet, view, canvas.DeviceClipBounds, IsStretched);
        canvas.Save();
        canvas.SetMatrix(SKMatrix.CreateScaleTranslation(1 / ratio, 1 / ratio, corner.X, corner.Y));
        var sampling = IsStretched ? new SKSamplingOptions(SKFilterMode.Linear) : default;
        for (var row = tiles.Top; row < tiles.Bottom; row++)
            for (var column = tiles.Left; column < tiles.Right; column++)
                if (sheet.Find(column, row) is { IsUnknown: false } tile)
                    tile.DrawMountains(canvas, column * GroundTile.Side, row * GroundTile.Side, sampling, paint);

        canvas.Restore();
    }

    /// <summary>The outlines in a part of the map have changed.</summary>
    public void RenewOutlines(in MapRect part)
    {
        _sheet?.RenewOutlines(part);
        _next?.RenewOutlines(part);
    }

    /// <summary>The borders in a part of the map have changed.</summary>
    public void RenewBorders(in MapRect part)
    {
        _sheet?.RenewBorders(part);
        _next?.RenewBorders(part);
    }

    /// <summary>Lets go of the tiles that only a zoom needed.</summary>
    public void Tidy() => _blocks.Shrink(MostAtRest);

    /// <summary>Lets go of all tiles beyond the window, such as those that the flight to the player's home has left behind.</summary>
    public void KeepWindow()
    {
        _sheet?.Keep(_most);
        _blocks.Shrink(0);
    }

    /// <summary>Frees all tiles. The map object itself may live on after its world.</summary>
    public void DropAll()
    {
        Release(ref _sheet);
        Release(ref _next);
        _blocks.Shrink(0);
        _seen.Clear();
        _old.Clear();
    }

    private static int CountMissing(GroundSheet sheet, SKRectI tiles)
    {
        var missing = 0;
        for (var row = tiles.Top; row < tiles.Bottom; row++)
            for (var column = tiles.Left; column < tiles.Right; column++)
                missing += sheet.Find(column, row) is null ? 1 : 0;

        return missing;
    }

    private static bool IsNear(GroundSheet sheet, float scale) => scale / sheet.Layout.Scale is > 1 / MostStretch and < MostStretch;

    /// <summary>Which tiles show a part of the window.</summary>
    /// <param name="isStretched">Whether the tiles are stretched, or lie between the pixels of the window.</param>
    private static SKRectI TilesOf(GroundSheet sheet, in SKMatrix view, SKRectI part, bool isStretched)
    {
        var ratio = sheet.Layout.Scale / view.ScaleX;
        var (x, y) = (sheet.Layout.Phase.X - view.TransX * ratio, sheet.Layout.Phase.Y - view.TransY * ratio);

        // Where tiles are stretched, the outer pixels mix with those beside them.
        var margin = isStretched ? 1 : -0.4f;
        return new SKRectI(
            TileOf(part.Left * ratio + x - margin),
            TileOf(part.Top * ratio + y - margin),
            TileOf(part.Right * ratio + x + margin) + 1,
            TileOf(part.Bottom * ratio + y + margin) + 1);

        static int TileOf(float pixel) => (int)MathF.Floor(pixel / GroundTile.Side);
    }

    private void DrawAsItIs(SKCanvas canvas, in SKMatrix view)
    {
        var sheet = _sheet!;
        var (left, top) = (MathF.Round(view.TransX - sheet.Layout.Phase.X), MathF.Round(view.TransY - sheet.Layout.Phase.Y));
        _old.Clear();
        FindSeen(sheet, TilesOf(sheet, view, canvas.DeviceClipBounds, isStretched: false));
        PrepareOld();
        canvas.Save();
        canvas.ResetMatrix();
        foreach (var tile in _seen)
            tile.Draw(canvas, left + tile.Column * GroundTile.Side, top + tile.Row * GroundTile.Side);

        canvas.Restore();
        if (_old.Count == 0)
            LookAhead(sheet, left, top);

        _lastCorner = new Vector2(left, top);

        _most = Math.Max(_most, _seen.Count);
        sheet.Keep(MostAtRest);
    }

    private void DrawStretched(Painter painter, in SKMatrix view, in SKMatrix? goal)
    {
        var part = painter.Canvas.DeviceClipBounds;
        _old.Clear();
        if (!painter.IsSketching && SurveyOnTheWay(view, goal, part))
        {
            _old.Clear();
            TakeNext();
        }

        FindSeen(_sheet!, TilesOf(_sheet!, view, part, isStretched: true));
        PrepareOld();

        var sheet = _sheet!;
        var ratio = sheet.Layout.Scale / view.ScaleX;
        var corner = new Vector2(view.TransX, view.TransY) - sheet.Layout.Phase / ratio;
        using (var pixels = painter.TakePixels())
        {
            if (pixels?.ColorType == SKColorType.Bgra8888)
            {
                _tileScaler.Stretch(_seen, pixels, part, corner, ratio, isFine: _screenScale >= FineScreen);
                return;
            }
        }

        // A graphics card stretches pictures by itself.
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.SetMatrix(SKMatrix.CreateScaleTranslation(1 / ratio, 1 / ratio, corner.X, corner.Y));
        foreach (var tile in _seen)
            tile.Draw(canvas, tile.Column * GroundTile.Side, tile.Row * GroundTile.Side, new SKSamplingOptions(SKFilterMode.Linear));

        canvas.Restore();
    }

    /// <summary>Goes on preparing the land for the next zoom.</summary>
    /// <returns>Whether enough of it is ready to be shown.</returns>
    private bool SurveyOnTheWay(in SKMatrix view, in SKMatrix? goal, SKRectI part)
    {
        if (_next is not null && !IsNear(_next, view.ScaleX))
            Release(ref _next);

        if (_next is null)
        {
            if (AimOf(_sheet!, view, goal) is not { } aim)
                return false;

            // New tiles can use the memory of old ones that won't be visible any more.
            _sheet!.DropOutside(SKRectI.Union(
                TilesOf(_sheet, view, part, isStretched: true), TilesOf(_sheet, aim, part, isStretched: true)));
            _next = SheetFor(aim);
            _nextPart = TilesOf(_next, aim, part, isStretched: false);
        }

        // First the place where the camera will stop, then the places on its way.
        var most = Math.Max(_nextPart.Width * _nextPart.Height / FramesOfSurvey, 1);
        var left = Survey(_next, _nextPart, most);
        return left > 0 && Survey(_next, TilesOf(_next, view, part, isStretched: true), left) > 0;
    }

    /// <returns>The view that needs new tiles, or null while the present ones will do.</returns>
    private static SKMatrix? AimOf(GroundSheet sheet, in SKMatrix view, in SKMatrix? goal)
    {
        if (goal is { } rest && IsNear(sheet, rest.ScaleX))
            return sheet.Fits(rest) ? null : rest;

        return MathF.Abs(view.ScaleX / sheet.Layout.Scale - 1) < LeastStretch ? null : view;
    }

    /// <returns>How many more tiles might have been surveyed.</returns>
    private int Survey(GroundSheet sheet, SKRectI tiles, int most)
    {
        for (var row = tiles.Top; row < tiles.Bottom; row++)
        {
            for (var column = tiles.Left; column < tiles.Right; column++)
            {
                if (sheet.Find(column, row) is not null)
                    continue;

                if (most-- == 0)
                    return 0;

                var tile = sheet.TileAt(column, row);
                tile.Shown = _frame;
                _old.Add(tile);
            }
        }

        return most;
    }

    private void Begin(in SKMatrix view)
    {
        Release(ref _sheet);
        Release(ref _next);
        _sheet = SheetFor(view);
    }

    private void TakeNext()
    {
        Release(ref _sheet);
        (_sheet, _next) = (_next, null);
    }

    private void Release(ref GroundSheet? sheet)
    {
        sheet?.DropOutside(SKRectI.Empty);
        sheet = null;
    }

    private GroundSheet SheetFor(in SKMatrix view)
    {
        var withProvinces = _isAboutProvinces || BorderInk.ShowsProvinces(view.ScaleX, _screenScale);

        // The first tile begins at the corner of the window, so that as few as possible are needed during a zoom.
        var corner = new Vector2(view.TransX, view.TransY);
        var start = new Vector2(MathF.Floor(corner.X / GroundTile.Side), MathF.Floor(corner.Y / GroundTile.Side)) * GroundTile.Side;
        var layout = new Sheet(view.ScaleX, corner - start, withProvinces);
        return new GroundSheet(
            layout, plan.ShapesFor(1 / view.ScaleX), new BorderInk(view.ScaleX, _screenScale, _isAboutProvinces), _blocks);
    }

    private void FindSeen(GroundSheet sheet, SKRectI tiles)
    {
        _seen.Clear();
        for (var row = tiles.Top; row < tiles.Bottom; row++)
        {
            for (var column = tiles.Left; column < tiles.Right; column++)
            {
                var tile = sheet.TileAt(column, row);
                tile.Shown = _frame;
                _seen.Add(tile);
                if (tile.IsOld(colours))
                    _old.Add(tile);
            }
        }
    }

    /// <summary>
    /// While the camera glides, prepares one tile in each frame in its direction, so that a whole row never falls into one frame.
    /// </summary>
    private void LookAhead(GroundSheet sheet, float left, float top)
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
            if (sheet.Find(column, row) is not null)
                return false;

            var tile = sheet.TileAt(column, row);
            tile.Shown = _frame;
            Prepare(tile);
            return true;
        }
    }

    private void PrepareOld()
    {
        if (_old.Count > 1 && Environment.ProcessorCount > 1)
        {
            Parallel.ForEach(_old, TileWorker.AllCores, Prepare);
            return;
        }

        foreach (var tile in _old)
            Prepare(tile);
    }

    private void Prepare(GroundTile tile)
    {
        var worker = TileWorker.Take();
        var sheet = tile.Sheet;
        var layout = sheet.Layout;
        if (tile.IsUnknown)
        {
            worker.TileRasterizer.Survey(tile, sheet.Shapes, sheet.Ink, layout, colours);
            plan.Terrain.Find(tile, layout);
        }

        tile.IsUnknown = false;
        for (var i = tile.Outlines.Count - 1; i >= 0; i--)
            tile.Outlines[i].TakeOff(tile.Pixels);

        tile.Paint(colours, plan.Sea, layout);
        PutOnOutlines(tile, worker.Outlines);
        worker.GiveBack();
    }

    private void PutOnOutlines(GroundTile tile, OutlineTracer tracer)
    {
        if (tile.HasOldOutlines)
            tile.Renew();

        tile.HasOldOutlines = false;
        for (var i = 0; i < outlines.Count; i++)
        {
            var known = i;
            while (known < tile.Outlines.Count && tile.Outlines[known].Outline != outlines[i])
                known++;

            if (known == tile.Outlines.Count)
                Trace(tile, outlines[i], tracer);

            (tile.Outlines[i], tile.Outlines[known]) = (tile.Outlines[known], tile.Outlines[i]);
            tile.Outlines[i].PutOn(tile.Pixels);
        }

        tile.KeepOutlines(outlines.Count);
    }

    private void Trace(GroundTile tile, CountryOutline outline, OutlineTracer tracer) =>
        tracer.Trace(
            tile, tile.Sheet.Shapes, outline, plan.Homes[outline.Country.Provinces[0].WorldIndex], tile.Sheet.Layout, _screenScale);
}
