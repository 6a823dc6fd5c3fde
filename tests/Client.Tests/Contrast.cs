using Engine.Display;
using SkiaSharp;

namespace Client.Tests;

/// <summary>The contrast of letters to their background: from 1, invisible, to 21 for black on white.</summary>
internal sealed class Contrast : IDisposable
{
    /// <summary>Parts of a text may have colours of their own. Each piece of so many letter heights counts alone.</summary>
    private const float PieceOfText = 3;

    private readonly Stage _stage;
    private readonly SKBitmap _picture;
    private readonly SKBitmap _ground;

    public Contrast(Stage stage)
    {
        _stage = stage;
        (_picture, _ground) = (Take(withLetters: true), Take(withLetters: false));

        SKBitmap Take(bool withLetters)
        {
            using var picture = stage.TakePicture(withLetters);
            return SKBitmap.FromImage(picture);
        }
    }

    /// <returns>That of its faintest piece, or null where no letter is in sight.</returns>
    public double? Of(WrittenText text)
    {
        var seen = SKRect.Intersect(text.Place, text.Room);
        var scale = _stage.PixelsPerUnit;
        var (left, top) = ((int)(seen.Left * scale), (int)(seen.Top * scale));
        var (right, bottom) = (Math.Min((int)(seen.Right * scale), _picture.Width), Math.Min((int)(seen.Bottom * scale), _picture.Height));
        var pieces = Math.Max((int)(seen.Width / text.Size / PieceOfText), 1);
        double? faintest = null;
        for (var piece = 0; piece < pieces; piece++)
        {
            var strongest = 1.0;
            for (var x = left + (right - left) * piece / pieces; x < left + (right - left) * (piece + 1) / pieces; x++)
                for (var y = top; y < bottom; y++)
                    strongest = Math.Max(strongest, Between(_picture.GetPixel(x, y), _ground.GetPixel(x, y)));

            if (strongest > 1 && !(faintest < strongest))
                faintest = strongest;
        }

        return faintest;
    }

    public void Dispose()
    {
        _picture.Dispose();
        _ground.Dispose();
    }

    private static double Between(SKColor letter, SKColor ground)
    {
        if (letter == ground)
            return 1;

        var (one, other) = (LightOf(letter), LightOf(ground));
        return (Math.Max(one, other) + 0.05) / (Math.Min(one, other) + 0.05);
    }

    private static double LightOf(SKColor colour) => 0.2126 * Part(colour.Red) + 0.7152 * Part(colour.Green) + 0.0722 * Part(colour.Blue);

    private static double Part(byte part) => part <= 10 ? part / 255.0 / 12.92 : Math.Pow((part / 255.0 + 0.055) / 1.055, 2.4);
}
