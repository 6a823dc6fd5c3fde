using System.Collections.Concurrent;
using System.Globalization;
using Foundation.Logging;
using Foundation.Storage;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>Turns the name of a picture into what can be drawn. Each file is read once, when it is first shown.</summary>
public static class PictureLibrary
{
    /// <summary>Bytes of unpacked pictures in memory: two of the largest. What is shown for longer has a copy in its size.</summary>
    private const long MostUnpacked = 14_000_000;

    private static readonly string[] PixelEndings = [".webp", ".png", ".jpg"];
    private static readonly ConcurrentDictionary<string, Drawing?> Drawings = new(StringComparer.Ordinal);

    static PictureLibrary() => SKGraphics.SetResourceCacheTotalByteLimit(MostUnpacked);

    /// <returns>Null when nothing is named, or the file is missing, which the log then tells once.</returns>
    public static Drawing? Find(Picture? picture) => picture == null ? null : Drawings.GetOrAdd(picture.Name, Load);

    /// <summary>Frees the unpacked large pictures. They would be unpacked again if they were drawn soon.</summary>
    public static void ForgetUnpacked() => SKGraphics.PurgeResourceCache();

    private static Drawing? Load(string name)
    {
        try
        {
            // Names also come from files that players write, and must not lead out of the folder.
            var (file, index) = name.Split(Picture.Variant) is [var first, var number]
                && int.TryParse(number, CultureInfo.InvariantCulture, out var place)
                ? (first, place)
                : (name, 0);
            if (IsName(file) && Read(ContentFolder.File(Path.Combine("pictures", file)), index) is { } drawing)
                return drawing;

            LoggingSystem.LogError($"There is no picture '{name}' in content/pictures. Run tools/PictureBuilder, or mend the name.");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LoggingSystem.LogError($"The picture '{name}' can't be read: {failure.Message}");
        }

        return null;
    }

    /// <param name="index">Of the pictures in a file of drawing steps.</param>
    private static Drawing? Read(string path, int index)
    {
        if (File.Exists(path + ".svg"))
            return ReadSign(File.ReadAllText(path + ".svg"));

        if (File.Exists(path + ".skp"))
            return new RecordedDrawing(path + ".skp", index);

        foreach (var ending in PixelEndings)
            if (File.Exists(path + ending))
                return SKImage.FromEncodedData(path + ending) is { } image ? new ImageDrawing(image) : null;

        return null;
    }

    private static bool IsName(string name)
    {
        foreach (var letter in name)
            if (!char.IsAsciiLetterOrDigit(letter) && letter is not ('-' or '_' or '/'))
                return false;

        return name.Length > 0 && name[0] != '/';
    }

    /// <summary>Our signs are SVG files of nothing but paths in one box; a library for all of SVG would take long to load.</summary>
    private static SignDrawing? ReadSign(string svg)
    {
        var shape = new SKPath();
        var rest = svg;
        while (Cut(ref rest, " d=\"", "\"") is { } part)
            using (var path = SKPath.ParseSvgPathData(part))
                shape.AddPath(path);

        rest = svg;
        var box = Cut(ref rest, "viewBox=\"0 0 ", "\"")?.Split(' ');
        return shape.IsEmpty || box is not [var width, var height]
            ? null
            : new SignDrawing(
                shape, new SKSize(int.Parse(width, CultureInfo.InvariantCulture), int.Parse(height, CultureInfo.InvariantCulture)));
    }

    private static string? Cut(ref string text, string before, string after)
    {
        var start = text.IndexOf(before, StringComparison.Ordinal);
        var end = start < 0 ? -1 : text.IndexOf(after, start + before.Length, StringComparison.Ordinal);
        if (end < 0)
            return null;

        var found = text[(start + before.Length)..end];
        text = text[end..];
        return found;
    }
}
