/*
 * Appends map data to one memory stream, from which Content hands out the result. Nothing marks
 * where a section begins, so the order of calls to the public methods is part of the format, as is
 * the order of values within each. Lists and texts start with their length, and coordinates are
 * rounded to the steps of MapGrid, so the reader gets back grid places rather than the exact
 * input.
 */
using System.Numerics;
using System.Text;

namespace Geography.Files;

/// <summary>
/// Lays the map out as bytes. Whole numbers are stored as the difference to the one before and take as few bytes as
/// they need. <see cref="MapFileReader"/> reads in the same order.
/// </summary>
internal sealed class MapFileWriter
{
    private readonly MemoryStream _bytes = new();

    /// <summary>
    /// The stream's buffer can be longer than what was written, hence the cut. This is a view and
    /// not a copy: take it after the last write, since a growing stream moves to a new buffer.
    /// </summary>
    public ReadOnlySpan<byte> Content => _bytes.GetBuffer().AsSpan(0, (int)_bytes.Length);

    public void WriteFacts(MapData map)
    {
        Number(map.Countries.Length);
        foreach (var country in map.Countries)
            Write(country);

        Number(map.Provinces.Length);
        foreach (var province in map.Provinces)
        {
            Text(province.Name);
            Number(province.Country);
            Point(province.Center);
        }
    }

    public void WriteSea(SeaData sea)
    {
        Bytes(sea.Waypoints);
        Bytes(sea.Links);
    }

    public void WriteRivers(MapRiver[] rivers)
    {
        Number(rivers.Length);
        foreach (var river in rivers)
        {
            Number(river.Size);
            Points(river.Points);
        }
    }

    private void Write(CountryData country)
    {
        Text(country.Key);
        Text(country.Name);
        Text(country.Continent);
        Numbers(country.Neighbours);

        Number(country.Cities.Length);
        foreach (var city in country.Cities)
        {
            Text(city.Name);
            Point(city.Position);
            Number(city.Population);
            Number(city.IsCapital ? 1 : 0);
        }

        Points(country.RegionCenters);
        Number(country.MainRegion);
        Point(country.Harbour);
        Point(country.LabelPlace.Position);
        // The size travels as a point, in the same grid steps; the reader takes X as width and Y
        // as height.
        Point(new Vector2(country.LabelPlace.Width, country.LabelPlace.Height));
        Point(new Vector2(country.OutlineFrame.Left, country.OutlineFrame.Bottom));
        Point(new Vector2(country.OutlineFrame.Right, country.OutlineFrame.Top));
        Points(country.OutlinePoints);
    }

    public void WriteShapes(DetailData detail)
    {
        Number(MapGrid.ToGrid(detail.PixelSize));
        Points(detail.Points);

        Number(detail.Arcs.Length);
        foreach (var arc in detail.Arcs)
        {
            // The start is not stored. The reader adds up the counts, so the arcs' points must
            // follow each other without gaps, from 0 on and in this order.
            Number(arc.Count);
            Number(arc.Left);
            Number(arc.Right);
        }

        Numbers(detail.RingArcs);
        Numbers(detail.RingStarts);
        Numbers(detail.ShapeStarts);
    }

    private void Points(Vector2[] points)
    {
        Number(points.Length);
        int x = 0, y = 0;
        foreach (var point in points)
        {
            // Rounded before subtracting, so the differences add up to the exact grid place. Steps
            // (100, 50) and (103, 48) are stored as 100, 50, 3, -2.
            var (nextX, nextY) = (MapGrid.ToGrid(point.X), MapGrid.ToGrid(point.Y));
            Number(nextX - x);
            Number(nextY - y);
            (x, y) = (nextX, nextY);
        }
    }

    private void Point(Vector2 point)
    {
        Number(MapGrid.ToGrid(point.X));
        Number(MapGrid.ToGrid(point.Y));
    }

    private void Numbers(int[] numbers)
    {
        Number(numbers.Length);
        var last = 0;
        foreach (var number in numbers)
        {
            Number(number - last);
            last = number;
        }
    }

    /// <summary>The sign goes to the lowest bit, so that small negative numbers stay short, too.</summary>
    private void Number(int number)
    {
        // The right shift gives 0 or -1, which flips all bits of a negative number: 3 becomes 6
        // and -3 becomes 5.
        var rest = (uint)((number << 1) ^ (number >> 31));
        // Seven bits to a byte, lowest first, with the top bit set while more follow: 300 becomes
        // 600 and is written as 216, 4. Zero still takes one byte.
        for (; rest > 127; rest >>= 7)
            _bytes.WriteByte((byte)(rest | 128));
        _bytes.WriteByte((byte)rest);
    }

    private void Bytes(byte[] bytes)
    {
        Number(bytes.Length);
        _bytes.Write(bytes);
    }

    private void Text(string text) => Bytes(Encoding.UTF8.GetBytes(text));
}
