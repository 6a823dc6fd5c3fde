using System.Numerics;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// Whoever rules a country from another one, or on the map of faiths leads its people. His flag and his name stand in a small line above
/// the name of that country.
/// </summary>
/// <param name="IsPlayer">The colour of the land tells it from afar, so his flag isn't needed there.</param>
public sealed record CountryRuler(string Name, Picture? Flag, bool IsPlayer)
{
    /// <summary>The flag and the space between all parts, as multiples of the letters.</summary>
    private const float FlagWidth = 1.4f;
    private const float FlagHeight = 0.95f;
    private const float Gap = 0.4f;

    private readonly Vector2 _text = Measure(Name);

    /// <summary>Units of the screen for each unit of the map, from which on he is named. The player knows his own colonies.</summary>
    public float Nearness => IsPlayer ? 50 : 20;

    /// <summary>The size of the line, with letters of a height of 1.</summary>
    public Vector2 Size => new(_text.X + (Flag is null ? 0 : FlagWidth + Gap), _text.Y + Gap);

    /// <param name="letters">Their height in pixels.</param>
    public SKImage Draw(float letters, TextInk ink)
    {
        using var text = TextLayout.Create(Name, NameFitting.Style(letters), TextBox.Free);
        var margin = CountryName.MarginOf(ink);
        var before = Flag is null ? 0 : MathF.Round((FlagWidth + Gap) * letters);
        var thickness = Math.Max(1, MathF.Round(letters * 0.08f));
        var (width, height) = (before + text.Width, MathF.Round(text.Height + Gap * letters / 2));
        var info = new SKImageInfo(
            (int)(width + 2 * margin), (int)(height + thickness + 2 * margin), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Clear();
        if (Flag is { } flag)
        {
            var size = new SKSize(MathF.Round(FlagWidth * letters), MathF.Round(FlagHeight * letters));
            DrawFlag(canvas, flag, SKRect.Create(new SKPoint(margin, MathF.Round(margin + (text.Height - size.Height) / 2)), size));
        }

        text.Draw(canvas, margin + before, margin, ink);
        var line = SKRect.Create(margin, margin + height, MathF.Round(width), thickness);
        canvas.DrawRect(SKRect.Inflate(line, 1, 1), Brushes.Fill(ink.Outline));
        canvas.DrawRect(line, Brushes.Fill(ink.Colour));
        return surface.Snapshot();
    }

    public static void DrawFlag(SKCanvas canvas, Picture flag, SKRect place)
    {
        var edge = place;
        edge.Inflate(1, 1);
        canvas.DrawRect(edge, Brushes.Fill(Theme.Border.WithOpacity(0.7f)));
        PictureLibrary.Find(flag)?.Draw(canvas, place, Colour.White);
    }

    private static Vector2 Measure(string name)
    {
        using var text = TextLayout.Create(name, NameFitting.Style(NameFitting.Measure), TextBox.Free);
        return new Vector2(text.Width, text.Height) / NameFitting.Measure;
    }
}
