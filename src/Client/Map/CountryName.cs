using System.Numerics;
using Client.Map.Ground;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map;

/// <summary>
/// The name of a country, written on its land. It never leaves the land, so names can't overlap; where the land is too small on the screen,
/// it waits until the camera comes closer.
/// </summary>
public sealed class CountryName : Widget
{
    /// <summary>In front of the land and of what moves close to it, behind all marks.</summary>
    private const float NameDepth = 86.94f;

    // Heights of letters in units of the screen.
    private const float Smallest = 9.3f;
    private const float SmallestOwner = 8;
    private const float Large = 21;
    private const float Largest = 40;
    private const float GrowthOfLarge = 0.22f;

    /// <summary>Letters of the owner's name beside those of the country, and the room it takes.</summary>
    private const float OwnerSize = 0.62f;
    private const float OwnerShare = 0.35f;

    private static readonly Colour Light = Colour.Parse("#F7F8FA");
    private static readonly Colour Dark = Colour.Parse("#26303F");

    private readonly MapGround _ground;
    private readonly MapCountry _country;
    private readonly MapLabelPlace _place;
    private Stage _stage = null!;
    private string _lines = "";
    private float _fit;
    private (int Size, Colour Ink, string Lines, string Owner) _drawn;
    private SKImage? _picture;

    /// <param name="place">Where it stands, if not where the map has found room for it.</param>
    public CountryName(MapGround ground, MapCountry country, MapLabelPlace? place = null)
    {
        (_ground, _country, _place) = (ground, country, place ?? country.LabelPlace);
        (Width, Height) = (_place.Width, _place.Height);
        Pivot = new Vector2(0.5f);
        LocalPosition = new Vector3(_place.Position, NameDepth);
        Fit();
    }

    /// <summary>Who rules the country, written above its name; empty where that is the same.</summary>
    public string Owner
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Fit();
            Redraw();
        }
    } = "";

    public override string VisibleText => Owner.Length == 0 ? _country.Name : $"{Owner}\n{_country.Name}";

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        _stage = Scene!.Container.Get<Stage>();
    }

    protected override void Paint(Painter painter)
    {
        var scale = _stage.PixelsPerUnit;
        var height = _fit * painter.PixelsPerUnit / scale;
        if (height < Smallest)
            return;

        // Large countries have larger names, but no name shouts.
        height = Math.Min(height, Math.Min(Large + (height - Large) * GrowthOfLarge, Largest));
        var colour = _ground.ColourOf(_country);
        Draw((int)MathF.Round(height * scale), IsPale(colour) ? Dark : Light);

        var canvas = painter.Canvas;
        var middle = canvas.TotalMatrix.MapPoint(Size.X / 2, Size.Y / 2);
        canvas.ResetMatrix();
        canvas.DrawImage(_picture, MathF.Round(middle.X - _picture!.Width / 2f), MathF.Round(middle.Y - _picture.Height / 2f));
    }

    private static bool IsPale(Colour colour) => (colour.Red * 3 + colour.Green * 6 + colour.Blue) * colour.Alpha > 1700 * 255;

    private void Fit()
    {
        (_lines, _fit) = NameFitting.Fit(_country.Name, _place.Width, Owner.Length == 0 ? _place.Height : _place.Height * (1 - OwnerShare));
    }

    private void Draw(int size, Colour ink)
    {
        if (_drawn == (size, ink, _lines, Owner))
            return;

        _drawn = (size, ink, _lines, Owner);
        _picture?.Dispose();
        using var name = TextLayout.Create(_lines, NameFitting.Style(size), TextBox.Free with { Align = TextAlign.Middle });
        var hasOwner = Owner.Length > 0 && size * OwnerSize >= SmallestOwner * _stage.PixelsPerUnit;
        using var owner = !hasOwner ? null : TextLayout.Create(Owner, NameFitting.Style(MathF.Round(size * OwnerSize)), TextBox.Free);
        var edge = Math.Max(1, size * 0.07f);
        var margin = MathF.Ceiling(edge) + 1;
        var (width, top) = (Math.Max(name.Width, owner?.Width ?? 0), owner?.Height + size * 0.2f ?? 0);
        var info = new SKImageInfo((int)(width + 2 * margin), (int)(name.Height + top + 2 * margin), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Clear();
        var text = ink == Light ? new TextInk(ink, Dark.WithOpacity(0.45f), edge) : new TextInk(ink);
        name.Draw(canvas, margin + (width - name.Width) / 2, margin + top, text);
        if (owner is not null)
        {
            owner.Draw(canvas, margin + (width - owner.Width) / 2, margin, text);
            using var line = new SKPaint { Color = new SKColor(ink.Red, ink.Green, ink.Blue, 160) };
            canvas.DrawRect(MathF.Round(margin + width / 2 - size * 0.7f), MathF.Round(margin + top - size * 0.08f), MathF.Round(size * 1.4f), 1, line);
        }

        _picture = surface.Snapshot();
    }
}
