using System.Runtime.InteropServices;
using Engine.Display;
using SkiaSharp;

namespace Client.Tests;

/// <summary>The contrast of letters to their background: from 1, invisible, to 21 for black on white.</summary>
internal sealed class Contrast : IDisposable
{
    /// <summary>Parts of a text may have colours of their own. Each piece of so many letter heights counts alone.</summary>
    private const float PieceOfText = 3;

    private static readonly double[] Lights = [.. Enumerable.Range(0, 256).Select(part => LightOf(part / 255.0))];

    private readonly float _scale;
    private readonly SKImage _picture;
    private readonly SKImage _ground;
    private readonly SKPixmap _pixels;
    private readonly SKPixmap _groundPixels;

    /// <param name="texts">The texts to check.</param>
    public Contrast(Stage stage, IEnumerable<WrittenText> texts)
    {
        _scale = stage.PixelsPerUnit;
        SKRectI[] parts = [.. texts.Select(PlaceOf)];
        (_picture, _ground) = (stage.TakePicture(withLetters: true, parts), stage.TakePicture(withLetters: false, parts));
        (_pixels, _groundPixels) = (_picture.PeekPixels(), _ground.PeekPixels());
    }

    /// <returns>That of its faintest piece, or null where no letter is in sight.</returns>
    public double? Of(WrittenText text)
    {
        var place = PlaceOf(text);
        var pieces = Math.Max((int)(place.Width / _scale / text.Size / PieceOfText), 1);
        var letters = MemoryMarshal.Cast<byte, int>(_pixels.GetPixelSpan());
        var ground = MemoryMarshal.Cast<byte, int>(_groundPixels.GetPixelSpan());
        double? faintest = null;
        for (var piece = 0; piece < pieces; piece++)
        {
            var strongest = 1.0;
            var end = Math.Min(place.Left + place.Width * (piece + 1) / pieces, _pixels.Width);
            for (var x = place.Left + place.Width * piece / pieces; x < end; x++)
                for (var y = place.Top; y < Math.Min(place.Bottom, _pixels.Height); y++)
                    if (letters[y * _pixels.Width + x] != ground[y * _pixels.Width + x])
                        strongest = Math.Max(strongest, Between(_pixels.GetPixelColor(x, y), _groundPixels.GetPixelColor(x, y)));

            if (strongest > 1 && !(faintest < strongest))
                faintest = strongest;
        }

        return faintest;
    }

    public void Dispose()
    {
        _pixels.Dispose();
        _groundPixels.Dispose();
        _picture.Dispose();
        _ground.Dispose();
    }

    private SKRectI PlaceOf(WrittenText text)
    {
        var seen = SKRect.Intersect(text.Place, text.Room);
        return new SKRectI(
            Math.Max((int)(seen.Left * _scale), 0),
            Math.Max((int)(seen.Top * _scale), 0),
            (int)(seen.Right * _scale),
            (int)(seen.Bottom * _scale));
    }

    private static double Between(SKColor letter, SKColor ground)
    {
        var (one, other) = (LightOf(letter), LightOf(ground));
        return (Math.Max(one, other) + 0.05) / (Math.Min(one, other) + 0.05);
    }

    private static double LightOf(SKColor colour) =>
        0.2126 * Lights[colour.Red] + 0.7152 * Lights[colour.Green] + 0.0722 * Lights[colour.Blue];

    private static double LightOf(double part) => part <= 0.04 ? part / 12.92 : Math.Pow((part + 0.055) / 1.055, 2.4);
}
