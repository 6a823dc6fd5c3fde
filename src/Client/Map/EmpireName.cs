/*
 * Draws the name of an empire as one picture and moves it among several places on its land. The
 * constructor measures the name; its shape serves to search for places, which must then be set
 * before the name can be scaled or moved. Moving picks the first place with free room, and that
 * choice decides both position and scale. Painting renders the letters again only when their pixel
 * size or ink changes.
 */
using System.Numerics;
using Client.Map.Ground;
using Engine.Display;
using Engine.Widgets.Texts;
using Geography;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// From afar, the name of a great empire stands in wide letters across its land, instead of those of all countries that it holds.
/// </summary>
public sealed class EmpireName : MapMark
{
    /// <summary>The zoom from which on it is read.</summary>
    public const float NearestZoom = 0.36f;

    /// <summary>Heights of letters in units of the screen.</summary>
    private const float Smallest = 14;
    private const float Largest = 38;

    /// <summary>How much of the land's width the name fills.</summary>
    private const float Share = 0.8f;

    private const float Spacing = 0.32f;

    private readonly MapGround _ground;
    private readonly string _lines;
    private IReadOnlyList<MapLabelPlace> _places = [];
    private MapLabelPlace _land;
    private (int Size, TextInk Ink) _drawn;
    private SKImage? _picture;

    public EmpireName(MapGround ground, MapCountry home, string name)
    {
        (_ground, Country, AtDepth, Zooms) = (ground, home, MapDepth.Names, (NearestZoom, float.MaxValue));
        (_lines, _, var size) = NameFitting.Fit(name, 4, 1, Spacing);
        (Width, Height) = (size.X, size.Y);
        Hide();
    }

    public override string VisibleText => _lines;

    /// <summary>The width of the name, as a multiple of its height.</summary>
    public float Shape => Width!.Value / Height!.Value;

    /// <summary>Where it fits, the best place first.</summary>
    public IReadOnlyList<MapLabelPlace> Places
    {
        set
        {
            // Must be stored first, as StandOn compares with its first entry. An empty list fails
            // here.
            _places = value;
            StandOn(value[0]);
        }
    }

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = base.PaintBounds;
            bounds.Inflate(CountryName.LetterHeight / 4, CountryName.LetterHeight / 4);
            return bounds;
        }
    }

    protected internal override bool CanMove => true;

    /// <summary>
    /// The name fills its share of the land, but its letters stay within the limits. If it is 10
    /// letter heights wide, a land of 30 at 10 screen units each gives 30 * 0.8 * 10 / 10 = 24; at
    /// 20 it would be 48, so 38 is used.
    /// </summary>
    protected internal override float ScaleAt(float unit) =>
        Math.Clamp(_land.Width * Share * unit / Width!.Value * CountryName.LetterHeight, Smallest, Largest) / CountryName.LetterHeight;

    protected internal override bool Move(float unit, FreeRoom room, bool isSeen)
    {
        var now = _land;
        foreach (var place in _places)
        {
            // Stand there before asking for room, because ScaleAt depends on the width of the
            // current place.
            StandOn(place);
            if (room.Has(MapRect.At(place.Position, new Vector2(Width!.Value, Height!.Value) * ScaleAt(unit) / unit)))
                return _land != now;
        }

        // Nothing is free, so the earlier place is restored and no move reported.
        StandOn(now);
        return false;
    }

    protected override void Paint(Painter painter)
    {
        var size = (int)MathF.Round(CountryName.LetterHeight * painter.PixelsPerUnit);
        Draw(size, CountryName.InkOn(_ground, Country!, size));
        var canvas = painter.Canvas;
        // Map the middle before the matrix is reset; afterwards the picture is drawn in whole
        // pixels, unscaled.
        var middle = canvas.TotalMatrix.MapPoint(Size.X / 2, Size.Y / 2);
        canvas.ResetMatrix();
        canvas.DrawImage(_picture, MathF.Round(middle.X - _picture!.Width / 2f), MathF.Round(middle.Y - _picture.Height / 2f));
    }

    private void StandOn(MapLabelPlace land) => (_land, Place, IsElsewhere) = (land, land.Position, land != _places[0]);

    private void Draw(int size, TextInk ink)
    {
        if (_drawn == (size, ink))
            return;

        _drawn = (size, ink);
        // The picture is owned here, so the old one is released before it is replaced.
        _picture?.Dispose();
        using var name = TextLayout.Create(_lines, NameFitting.Style(size, Spacing), TextBox.Free with { Align = TextAlign.Middle });
        var margin = CountryName.MarginOf(ink);
        using var surface = SKSurface.Create(new SKImageInfo(
            (int)(name.Width + 2 * margin), (int)(name.Height + 2 * margin), SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.Clear();
        name.Draw(surface.Canvas, margin, margin, ink);
        _picture = surface.Snapshot();
    }
}
