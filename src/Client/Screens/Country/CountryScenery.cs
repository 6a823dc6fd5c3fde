using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Screens.Country;

/// <summary>
/// The wide picture of a country, cut to the place that it gets and dark where something stands on it. A veil lies over it as long as nobody
/// has been there.
/// </summary>
public sealed class CountryScenery : Widget
{
    /// <summary>The veil has no edges that anybody could make out, so it takes few pixels.</summary>
    private static readonly SKSizeI VeilSize = new(272, 153);

    private static readonly SKSamplingOptions Smooth = new(SKCubicResampler.Mitchell);
    private static readonly SKColor Ground = new(0x11, 0x19, 0x25);

    /// <summary>The part at the right that is left for the picture beside a portrait and its words.</summary>
    private const float ShareBesideWords = 0.58f;

    /// <summary>The panel's own.</summary>
    private readonly SKRoundRect _corners = new();
    private readonly SKPaint _paint = new();
    private SKShader? _below;
    private SKShader? _aside;
    private SKSize _shadedFor;
    private SKImage? _veil;

    /// <summary>To unpack the picture takes longer than all else on the screen, and while something fades it is drawn in every frame.</summary>
    private SKImage? _copy;

    public CountryScenery() => AtEnd(Release);

    public Picture? Picture
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _veil?.Dispose();
            _copy?.Dispose();
            (_veil, _copy) = (null, null);
            Redraw();
        }
    }

    /// <summary>Where in the picture the middle of a low strip lies, as a share of its height from the top.</summary>
    public float StripMiddle { get; set { if (field != value) { field = value; Redraw(); } } } = 0.5f;

    /// <summary>How much of the country is hidden: 1 is all of it.</summary>
    public float Veil { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Whether the first tab of the sheet stands on its corner.</summary>
    public bool HasTabs { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>Whether a portrait and words stand at the left, and cards below.</summary>
    public bool IsShaded { get; init; } = true;

    protected override void Paint(Painter painter)
    {
        if (PictureLibrary.Find(Picture) is not { } picture || Size.X <= 0 || Size.Y <= 0)
            return;

        var (canvas, room) = (painter.Canvas, PaintBounds);
        var sight = IsShaded ? new SKRect(room.Right - room.Width * ShareBesideWords, room.Top, room.Right, room.Bottom) : room;
        var place = Cover(picture, sight);
        canvas.Save();
        var corner = new SKPoint(Theme.PanelRadius - 1, Theme.PanelRadius - 1);
        _corners.SetRectRadii(room, [HasTabs ? default : corner, corner, IsShaded ? default : corner, IsShaded ? default : corner]);
        canvas.ClipRoundRect(_corners, antialias: true);
        if (Veil < 1)
            canvas.DrawImage(Copy(picture, place, painter.PixelsPerUnit), place, new SKSamplingOptions(SKFilterMode.Linear));

        if (Veil > 0)
            PaintVeil(canvas, place, room, picture);

        if (IsShaded)
            PaintShades(canvas, room);

        canvas.Restore();
    }

    /// <summary>The picture fills the room and keeps its proportions; what is too much is cut off above and below, or at the sides.</summary>
    private SKRect Cover(Drawing picture, SKRect room)
    {
        var scale = Math.Max(room.Width / picture.Size.Width, room.Height / picture.Size.Height);
        var (width, height) = (picture.Size.Width * scale, picture.Size.Height * scale);
        var top = Math.Clamp(room.Height / 2 - height * StripMiddle, Math.Min(room.Height - height, 0), 0);
        return SKRect.Create(room.MidX - width / 2, top, width, height);
    }

    private SKImage Copy(Drawing picture, SKRect place, float pixelsPerUnit)
    {
        var size = new SKSizeI((int)MathF.Ceiling(place.Width * pixelsPerUnit), (int)MathF.Ceiling(place.Height * pixelsPerUnit));
        if (_copy is { } copy && copy.Width == size.Width && copy.Height == size.Height)
            return copy;

        _copy?.Dispose();
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        picture.Draw(surface.Canvas, SKRect.Create(size.Width, size.Height), Colour.White);
        return _copy = surface.Snapshot();
    }

    private void PaintShades(SKCanvas canvas, SKRect room)
    {
        if (_shadedFor != room.Size)
        {
            _below?.Dispose();
            _aside?.Dispose();
            _below = SKShader.CreateLinearGradient(
                default, new SKPoint(0, room.Height), [Ground.WithAlpha(0), Ground.WithAlpha(0xF5)], [0.55f, 1], SKShaderTileMode.Clamp);
            _aside = SKShader.CreateLinearGradient(
                new SKPoint(room.Width * (1 - ShareBesideWords), 0),
                new SKPoint(room.Width * (1 - ShareBesideWords * 0.62f), 0),
                [Ground, Ground.WithAlpha(0xD8), Ground.WithAlpha(0x50), Ground.WithAlpha(0)],
                [0, 0.25f, 0.7f, 1],
                SKShaderTileMode.Clamp);
            _shadedFor = room.Size;
        }

        _paint.Shader = _aside;
        canvas.DrawRect(room, _paint);
        _paint.Shader = _below;
        canvas.DrawRect(room, _paint);
        _paint.Shader = null;
    }

    private void PaintVeil(SKCanvas canvas, SKRect place, SKRect room, Drawing picture)
    {
        _veil ??= Weave(picture);
        if (Veil == 1)
        {
            canvas.DrawImage(_veil, place, Smooth);
            return;
        }

        // It parts in the middle and draws back to the edges.
        var reach = MathF.Sqrt(room.Width * room.Width + room.Height * room.Height) / 2;
        var edge = (1 - Veil) * 1.5f;
        using var hole = SKShader.CreateRadialGradient(
            new SKPoint(room.MidX, room.MidY),
            reach,
            [SKColors.Black.WithAlpha(0), SKColors.Black],
            [Math.Clamp(edge - 0.5f, 0, 0.998f), Math.Clamp(edge, 0.001f, 1)],
            SKShaderTileMode.Clamp);
        var view = SKMatrix.CreateScaleTranslation(place.Width / _veil.Width, place.Height / _veil.Height, place.Left, place.Top);
        using var cloth = _veil.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), view);
        using var both = SKShader.CreateCompose(cloth, hole, SKBlendMode.DstIn);
        _paint.Shader = both;
        _paint.Color = SKColors.Black.WithAlpha((byte)(Math.Min(Veil * 4, 1) * byte.MaxValue));
        canvas.DrawRect(room, _paint);
        _paint.Shader = null;
        _paint.Color = SKColors.Black;
    }

    private void Release()
    {
        _veil?.Dispose();
        _copy?.Dispose();
        _below?.Dispose();
        _aside?.Dispose();
        _paint.Dispose();
        _corners.Dispose();
    }

    /// <summary>Light and colours of the country without its shapes, as through thick fog at night.</summary>
    private static SKImage Weave(Drawing picture)
    {
        using var surface = SKSurface.Create(new SKImageInfo(VeilSize.Width, VeilSize.Height));
        using var fog = new SKPaint
        {
            ImageFilter = SKImageFilter.CreateBlur(15, 11, SKShaderTileMode.Clamp),
            ColorFilter = SKColorFilter.CreateBlendMode(new SKColor(0x4A, 0x58, 0x6E), SKBlendMode.Modulate),
        };
        var all = SKRect.Create(VeilSize.Width, VeilSize.Height);
        surface.Canvas.SaveLayer(fog);
        picture.Draw(surface.Canvas, all, Colour.White);
        surface.Canvas.Restore();
        return surface.Snapshot();
    }
}
