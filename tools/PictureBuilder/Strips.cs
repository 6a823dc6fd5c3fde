using System.Runtime.InteropServices;
using SkiaSharp;

namespace PictureBuilder;

/// <summary>Writes a large picture in shades of grey as strips, of which the game reads only those that it shows.</summary>
internal static class Strips
{
    /// <summary>A multiple of 8, and so of the blocks of a JPEG: the strips then fit together as if they were one picture.</summary>
    private const int Rows = 32;

    public static void Write(byte[] shades, int width, string folder, int quality)
    {
        Directory.CreateDirectory(folder);
        var written = new HashSet<string>();
        using var strip = new SKBitmap(new SKImageInfo(width, Rows, SKColorType.Gray8, SKAlphaType.Opaque));
        for (var start = 0; start < shades.Length; start += Rows * width)
        {
            Marshal.Copy(shades, start, strip.GetPixels(), Rows * width);
            using var data = strip.Encode(SKEncodedImageFormat.Jpeg, quality);
            var name = $"{written.Count:00}.jpg";
            Leftovers.WriteIfChanged(Path.Combine(folder, name), data.ToArray());
            written.Add(name);
        }

        Leftovers.Delete(folder, written);
    }
}
