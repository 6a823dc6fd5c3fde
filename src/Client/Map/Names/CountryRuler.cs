using System.Numerics;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Names;

/// <summary>
/// Whoever rules a country from another one, or on the map of faiths leads its people. His name stands in a small line above that of the
/// country, beside his flag.
/// </summary>
/// <param name="Name">Empty for a faith in its own home, where only its flag flies.</param>
/// <param name="IsPlayer">The colour of the land tells it from afar, so his flag isn't needed there.</param>
/// <param name="IsOwner">Whether a name of the country itself, read from afar, would be taken for that of his empire.</param>
/// <param name="IsFaith">His flag is round then, so that nobody takes it for that of a conqueror.</param>
public sealed record CountryRuler(string Name, Picture? Flag, bool IsPlayer, bool IsOwner = false, bool IsFaith = false)
{
    /// <summary>Between the line and the name below it, as a multiple of the letters.</summary>
    private const float Gap = 0.15f;

    /// <summary>Units of the screen for each unit of the map, from which on he is named. The player knows his own colonies.</summary>
    public float Nearness => Name.Length == 0 ? float.MaxValue : IsPlayer ? 95 : 20;

    /// <summary>The same for his flag. Those of others fly everywhere.</summary>
    public float NearnessOfFlag => IsPlayer ? 50 : 0;

    /// <summary>The same for the name of the country itself. From afar, only its owner counts.</summary>
    public const float NearnessOfOwned = 15;

    public float NearnessOfCountry => IsOwner ? NearnessOfOwned : 0;

    /// <summary>The size of the line, with letters of a height of 1.</summary>
    public Vector2 Size { get; } = Measure(Name);

    /// <param name="letters">Their height in pixels.</param>
    public SKImage Draw(float letters, TextInk ink)
    {
        using var text = TextLayout.Create(Name, Style(letters), TextBox.Free);
        var margin = NameLook.MarginOf(ink);
        var (width, height) = (text.Width + 2 * margin, text.Height + Gap * letters + 2 * margin);
        using var surface = SKSurface.Create(new SKImageInfo((int)width, (int)height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear();
        text.Draw(surface.Canvas, margin, margin, ink);
        return surface.Snapshot();
    }

    /// <summary>Not in the capitals of the country, or the two would be read as one name.</summary>
    private static TextStyle Style(float letters) =>
        NameFitting.Style(letters) with { Weight = FontWeight.SemiBold, Spacing = 0.03f, Capitals = false };

    private static Vector2 Measure(string name)
    {
        using var text = TextLayout.Create(name, Style(NameFitting.LetterHeight), TextBox.Free);
        return new Vector2(text.Width, text.Height) / NameFitting.LetterHeight + new Vector2(0, Gap);
    }
}
