using System.Buffers.Binary;
using System.Numerics;
using System.Text;
using Geography;
using PictureBuilder.Portraits;
using SkiaSharp;

namespace PictureBuilder;

/// <summary>
/// Draws the icon of the program: the globe, where a golden meridian parts night from day. Each size is drawn by itself, with coasts as
/// simple as its pixels ask for.
/// </summary>
internal static class GameIcon
{
    /// <summary>Those that Windows shows somewhere, up to the largest that an icon can have.</summary>
    private static readonly int[] Sizes = [16, 20, 24, 32, 40, 48, 64, 128, 256];

    private static readonly Ink NightSea = "#1A3454";
    private static readonly Ink NightLand = "#3D6492";
    private static readonly Ink DaySea = "#2F74E8";
    private static readonly Ink DayLand = "#F4F8FC";
    private static readonly Ink Shade = "#08183C";
    private static readonly Ink Gold = "#FFC53D";

    /// <summary>Keeps the night apart from a dark taskbar, and the land in the light from a white one.</summary>
    private static readonly Ink Rim = "#5B97EE";

    /// <summary>From the globe upright, with 0° / 0° in front, to one that leans and shows Africa and Europe.</summary>
    private static readonly Matrix4x4 Turn = Matrix4x4.CreateRotationY(float.DegreesToRadians(-24))
        * Matrix4x4.CreateRotationX(float.DegreesToRadians(16))
        * Matrix4x4.CreateRotationZ(float.DegreesToRadians(-18));

    /// <summary>Where the globe is brightest, seen from the front.</summary>
    private static readonly Vector3 Light = new(0.24f, 0.2f, 0);

    /// <summary>The name that a Mac has for each size.</summary>
    private static readonly (string Name, int Size)[] SizesOfMac = [("icp4", 16), ("icp5", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256)];

    /// <param name="windows">Holds all sizes.</param>
    /// <param name="mac">The same for a Mac.</param>
    /// <param name="largest">For desktops that make the others of it.</param>
    public static void Paint(WorldMap world, string windows, string mac, string largest)
    {
        var icons = Array.ConvertAll(Sizes, size => Draw(world, size));
        Leftovers.WriteIfChanged(largest, icons[^1]);
        Leftovers.WriteIfChanged(windows, ForWindows(icons));
        Leftovers.WriteIfChanged(mac, Chunk("icns", [.. SizesOfMac.SelectMany(
            icon => Chunk(icon.Name, icons[Array.IndexOf(Sizes, icon.Size)]))]));
    }

    private static byte[] Chunk(string name, byte[] content)
    {
        var head = new byte[8];
        Encoding.ASCII.GetBytes(name, head);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), head.Length + content.Length);
        return [.. head, .. content];
    }

    private static byte[] ForWindows(byte[][] icons)
    {
        // After a head, each picture has an entry that says how large it is and where it lies.
        const int head = 6;
        const int entry = 16;
        var start = head + entry * icons.Length;
        var content = new byte[start + icons.Sum(icon => icon.Length)];
        content[2] = 1;
        content[4] = (byte)icons.Length;
        for (var i = 0; i < icons.Length; i++)
        {
            // 0 stands for 256.
            var about = content.AsSpan(head + entry * i, entry);
            about[0] = about[1] = (byte)Sizes[i];
            about[4] = 1;
            about[6] = 32;
            BinaryPrimitives.WriteInt32LittleEndian(about[8..], icons[i].Length);
            BinaryPrimitives.WriteInt32LittleEndian(about[12..], start);
            icons[i].CopyTo(content, start);
            start += icons[i].Length;
        }

        return content;
    }

    private static byte[] Draw(WorldMap world, int size)
    {
        // Drawn larger by a power of two, which becomes smaller without a blur.
        var pixel = size < 128 ? 16 : 4;
        var side = size * pixel;
        Matrix4x4.Invert(Turn, out var back);
        var (land, places) = (new float[side * side], new Vector3[side * side]);
        Parallel.For(0, land.Length, i =>
        {
            var seen = PointAt(i);
            var place = places[i] = Vector3.Transform(seen with { Z = MathF.Sqrt(Math.Max(1 - seen.LengthSquared(), 0)) }, back);
            var latitude = double.RadiansToDegrees(Math.Asin(Math.Clamp(place.Y, -1, 1)));
            land[i] = world.CountryAt(MapProjection.ToMap(double.RadiansToDegrees(Math.Atan2(place.X, place.Z)), latitude)) is null ? 0 : 1;
        });

        // Of the globe's radius. Thinner lines would vanish in the small sizes.
        var onePixel = 2f / size;
        var (line, edge, rim) = (Math.Max(0.08f, onePixel), Math.Max(0.024f, 0.35f * onePixel), Math.Max(0.036f, 0.8f * onePixel));
        var smooth = new Grid(side, side, IsEndless: false).Blur(land, size < 64 ? pixel / 2 : pixel);
        using var large = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul))
        {
            Pixels = [.. places.Select((place, i) => (SKColor)ColourOf(PointAt(i), place, smooth[i] > 0.5f))],
        };
        using var icon = large.Resize(large.Info.WithSize(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var data = icon.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();

        // The middle is 0, and the rim 1 away from it.
        Vector3 PointAt(int i) => new((i % side + 0.5f) / side * 2 - 1, 1 - (i / side + 0.5f) / side * 2, 0);

        Ink ColourOf(Vector3 seen, Vector3 place, bool isLand)
        {
            var fromMiddle = seen.Length();
            if (fromMiddle > 1 - rim)
                return fromMiddle > 1 ? Rim.Sheer(0) : Rim;

            var fromLight = Math.Clamp((Vector3.Distance(seen, Light) - 0.65f) / 0.8f, 0, 1);
            var fromLine = Math.Abs(place.X);
            if (fromLine < line)
                return Gold.Mix(Shade, 0.15f * fromLight);

            var ground = place.X > 0 ? isLand ? DayLand : DaySea : isLand ? NightLand : NightSea;
            return ground.Mix(Shade, fromLine < line + edge ? 0.45f : 0.6f * fromLight);
        }
    }
}
