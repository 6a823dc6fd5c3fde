/*
 * Blends a country's outline into one tile, with a glow that fades inward over the country's own
 * land. Paint has Trace feed the border pieces into the shared Proximity, then FindInside marks
 * the country's pixels, and last the distances are read back and turned into strengths. That
 * reading also resets the distances, so it has to run to its end before the next outline is
 * traced.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Geography;

namespace Client.Map.Ground;

/// <summary>Draws the lines around single countries, with the light that falls from them on the land.</summary>
internal sealed class OutlinePainter
{
    private const int Side = GroundTile.Side;
    private const float Thinnest = 2.4f;
    private const float Boldest = 5;
    private const int Gap = 1;
    private const float Brightness = 0.55f;

    private readonly Proximity _near = new();
    private readonly List<Stretch> _stretches = [];
    private readonly bool[] _isInside = new bool[Side * Side];

    /// <param name="home">The province that stands for the country where provinces aren't shown.</param>
    /// <param name="screenScale">Pixels of the window for each unit of the screen.</param>
    /// <returns>False when the line lies elsewhere.</returns>
    public bool Paint(GroundTile tile, GroundShapes shapes, CountryOutline outline, short home, in Sheet sheet, float screenScale)
    {
        var style = outline.Style;
        // At a screenScale of 1, a Width of 0.1 gives 10 pixels at scale 100, which is cut to 5,
        // so half is 2.5.
        var half = Math.Clamp(style.Width * sheet.Scale, Thinnest * screenScale, Boldest * screenScale) / 2;
        var glow = style.Glow * screenScale;
        var reach = Math.Max(half + 0.5f, glow);
        if (!Trace(tile, shapes, home, reach, style.Dash * screenScale, outline.Shift, sheet))
            return false;

        FindInside(tile, outline.Country, home);
        var pixels = tile.Pixels;
        var colour = Pixels.Of(style.Colour);
        var opacity = style.Colour.Alpha;
        for (var near = _near.Read(reach); near.MoveNext();)
        {
            // Coverage fades over one pixel at the edge: with half at 2.5, a distance of 2 gives
            // 1, 2.5 gives 0.5 and 3 gives 0.
            var line = near.Parted == Gap ? 0 : Math.Clamp(half + 0.5f - near.Distance, 0, 1);
            var light = glow > 0 && _isInside[near.Place] ? 1 - near.Distance / glow : 0;
            var strength = Math.Max(line, light * light * Brightness);
            ref var pixel = ref pixels[near.Place];
            pixel = Pixels.Mix(pixel, colour, (uint)(strength * opacity));
        }

        return true;
    }

    private bool Trace(GroundTile tile, GroundShapes shapes, short home, float reach, float dash, float shift, in Sheet sheet)
    {
        var corner = sheet.CornerOf(tile.Column, tile.Row);
        var margin = reach / sheet.Scale;
        var size = Side / sheet.Scale;
        _stretches.Clear();
        // The corner is the tile's upper left and Y grows northwards on the map, so the tile
        // extends down from it. The margin brings in lines outside the tile that still reach into
        // it.
        shapes.Find(new MapRect(corner.X - margin, corner.Y - size - margin, corner.X + size + margin, corner.Y + margin), withProvinces: false, _stretches);
        var toPixels = new Vector2(sheet.Scale, -sheet.Scale);
        var isNear = false;
        foreach (ref readonly var stretch in CollectionsMarshal.AsSpan(_stretches))
        {
            // Skips stretches with the country on both sides or on neither.
            if (stretch.Left == home == (stretch.Right == home))
                continue;

            isNear = true;
            var points = shapes.Detail.Points.Slice(stretch.Start, stretch.Count);

            // Borders run around their left side: dashes keep one direction around the whole country.
            var along = stretch.Left == home ? 1 : -1;
            // A shift of 1 moves the pattern by one whole dash.
            var way = stretch.Way * sheet.Scale - along * shift * dash;
            var from = (points[0] - corner) * toPixels;
            foreach (var point in points[1..])
            {
                var to = (point - corner) * toPixels;
                _near.Touch(from, to, Vector2.Min(from, to), Vector2.Max(from, to), reach, sides: 0, Gap, dash, way);
                way += Vector2.Distance(from, to);
                from = to;
            }
        }

        return isNear;
    }

    private void FindInside(GroundTile tile, MapCountry country, short home)
    {
        // The array is reused, so marks of the previous tile must go first.
        Array.Clear(_isInside);
        foreach (ref readonly var run in CollectionsMarshal.AsSpan(tile.Runs))
        {
            // Relies on a country's provinces being numbered in a row from home: 40 with three
            // provinces covers 40 to 42.
            if (run.Land >= home && run.Land < home + country.Provinces.Count)
                _isInside.AsSpan(run.Start, run.Length).Fill(true);
        }
    }
}
