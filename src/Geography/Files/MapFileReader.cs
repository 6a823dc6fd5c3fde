/*
 * Decodes the map's bytes from front to back through one cursor, _position, which every read moves
 * on. The bytes carry no tags or offsets, so the public methods have to be called, and the values
 * inside them read, in the order in which they were written. All of it rests on Number, which
 * unpacks whole numbers; Points and Numbers add up stored differences, while Bytes and Text take a
 * length first.
 */
using System.Numerics;
using System.Text;

namespace Geography.Files;

/// <summary>Reads back what <see cref="MapFileWriter"/> wrote.</summary>
internal sealed class MapFileReader(byte[] content, int start)
{
    private int _position = start;

    public (CountryData[] Countries, ProvinceData[] Provinces) ReadFacts()
    {
        var countries = new CountryData[Number()];
        for (var i = 0; i < countries.Length; i++)
            countries[i] = ReadCountry();

        var provinces = new ProvinceData[Number()];
        for (var i = 0; i < provinces.Length; i++)
            provinces[i] = new ProvinceData(Text(), Number(), Point());

        return (countries, provinces);
    }

    public SeaData ReadSea() => new(Bytes().ToArray(), Bytes().ToArray());

    public MapRiver[] ReadRivers()
    {
        var rivers = new MapRiver[Number()];
        for (var i = 0; i < rivers.Length; i++)
            rivers[i] = new MapRiver(Number(), Points());
        return rivers;
    }

    private CountryData ReadCountry()
    {
        var (key, name, continent, neighbours) = (Text(), Text(), Text(), Numbers());

        var cities = new MapCity[Number()];
        for (var i = 0; i < cities.Length; i++)
            cities[i] = new MapCity(Text(), Point(), Number(), Number() == 1);

        var (centers, mainRegion, harbour) = (Points(), Number(), Point());
        var (labelPosition, labelSize) = (Point(), Point());
        var (low, high) = (Point(), Point());
        return new CountryData(
            key, name, continent, neighbours, cities, centers, mainRegion, harbour,
            new MapLabelPlace(labelPosition, labelSize.X, labelSize.Y),
            new MapRect(low.X, low.Y, high.X, high.Y),
            Points());
    }

    /// <summary>
    /// Takes just the number that opens the shapes, in grid steps: 512 / 2048 gives 0.25.
    /// ReadShapes reads the same number itself, so it needs a reader that still stands before it.
    /// </summary>
    public float ReadPixelSize() => Number() / (float)MapGrid.StepsPerUnit;

    public DetailData ReadShapes()
    {
        var pixelSize = ReadPixelSize();
        var points = Points();

        var arcs = new ArcData[Number()];
        // The file holds only the counts, so the starts are summed up: counts 5 and 3 start at 0
        // and 5.
        var first = 0;
        for (var i = 0; i < arcs.Length; i++)
        {
            arcs[i] = new ArcData(first, Number(), Number(), Number());
            first += arcs[i].Count;
        }

        // Initializers run in the order written here, so swapping them would mix up the arrays.
        return new DetailData
        {
            PixelSize = pixelSize,
            Points = points,
            Arcs = arcs,
            RingArcs = Numbers(),
            RingStarts = Numbers(),
            ShapeStarts = Numbers(),
        };
    }

    private Vector2[] Points()
    {
        var points = new Vector2[Number()];
        // Summed in whole grid steps, so that no rounding error builds up along a line.
        int x = 0, y = 0;
        for (var i = 0; i < points.Length; i++)
        {
            x += Number();
            y += Number();
            points[i] = MapGrid.ToMap(x, y);
        }

        return points;
    }

    private Vector2 Point()
    {
        var x = Number();
        return MapGrid.ToMap(x, Number());
    }

    private int[] Numbers()
    {
        var numbers = new int[Number()];
        var last = 0;
        for (var i = 0; i < numbers.Length; i++)
            numbers[i] = last += Number();
        return numbers;
    }

    /// <summary>
    /// Bytes 216 and 4 give 88 + (4 &lt;&lt; 7) = 600, and 600 &gt;&gt; 1 is 300. An odd 5 gives 2
    /// ^ -1 = -3.
    /// </summary>
    private int Number()
    {
        // Most numbers are one byte long.
        uint number = content[_position++];
        if (number > 127)
            number = LongNumber(number & 127);
        return (int)(number >> 1) ^ -(int)(number & 1);
    }

    private uint LongNumber(uint number)
    {
        // Starts at 7, since the caller has already taken the lowest seven bits. A byte below 128
        // is the last.
        for (var shift = 7; ; shift += 7)
        {
            uint next = content[_position++];
            number |= (next & 127) << shift;
            if (next < 128)
                return number;
        }
    }

    private ReadOnlySpan<byte> Bytes()
    {
        var length = Number();
        _position += length;
        return content.AsSpan(_position - length, length);
    }

    private string Text() => Encoding.UTF8.GetString(Bytes());
}
