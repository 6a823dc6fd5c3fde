using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Foundation.Logging;
using Foundation.Storage;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>Turns the name of a picture into what can be drawn. Each file is read once, when it is first shown.</summary>
public static partial class PictureLibrary
{
    private static readonly string[] PixelEndings = [".webp", ".png", ".jpg"];
    private static readonly ConcurrentDictionary<string, Drawing?> Drawings = new(StringComparer.Ordinal);

    /// <returns>Null when nothing is named, or the file is missing, which the log then tells once.</returns>
    public static Drawing? Find(Picture? picture) => picture == null ? null : Drawings.GetOrAdd(picture.Name, Load);

    /// <summary>Gives a name to a picture made in play, such as a screenshot. A later one takes the place of an earlier one.</summary>
    public static Picture Add(string name, Drawing drawing)
    {
        Drawings[name] = drawing;
        return new Picture(name);
    }

    private static Drawing? Load(string name)
    {
        try
        {
            // Names also come from files that players write, and must not lead out of the folder.
            if (Name().IsMatch(name) && Read(ContentFolder.File(Path.Combine("pictures", name))) is { } drawing)
                return drawing;

            LoggingSystem.LogError($"There is no picture '{name}' in content/pictures. Run tools/PictureBuilder, or mend the name.");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LoggingSystem.LogError($"The picture '{name}' can't be read: {failure.Message}");
        }

        return null;
    }

    private static Drawing? Read(string path)
    {
        if (File.Exists(path + ".svg"))
            return ReadSign(File.ReadAllText(path + ".svg"));

        if (File.Exists(path + ".skp"))
            return SKPicture.Deserialize(File.ReadAllBytes(path + ".skp")) is { } steps ? new RecordedDrawing(steps) : null;

        foreach (var ending in PixelEndings)
            if (File.Exists(path + ending))
                return SKImage.FromEncodedData(path + ending) is { } image ? new ImageDrawing(image) : null;

        return null;
    }

    private static Drawing? ReadSign(string svg)
    {
        var shape = new SKPath();
        foreach (Match part in Shape().Matches(svg))
            using (var path = SKPath.ParseSvgPathData(part.Groups[1].Value))
                shape.AddPath(path);

        var box = Box().Match(svg);
        return shape.IsEmpty || !box.Success
            ? null
            : new SignDrawing(shape, new SKSize(int.Parse(box.Groups[1].Value), int.Parse(box.Groups[2].Value)));
    }

    [GeneratedRegex(@"^[\w-]+(/[\w-]+)*$")]
    private static partial Regex Name();

    [GeneratedRegex("viewBox=\"0 0 ([0-9]+) ([0-9]+)\"")]
    private static partial Regex Box();

    [GeneratedRegex("\\sd=\"([^\"]+)\"")]
    private static partial Regex Shape();
}
