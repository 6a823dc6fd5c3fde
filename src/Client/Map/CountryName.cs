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
    private const float FullyClear = 10.3f;
    private const float Large = 21;
    private const float Largest = 40;
    private const float GrowthOfLarge = 0.22f;

    private static readonly Colour Light = Colour.Parse("#F7F8FA");
    private static readonly Colour Dark = Colour.Parse("#26303F");

    private readonly MapGround _ground;
    private readonly MapCountry _country;
    private readonly SKPaint _fade = new();
    private Stage _stage = null!;
    private string _lines = "";
    private float _fit;
    private (int Size, Colour Ink, string Lines) _drawn;
    private SKImage? _picture;

    public CountryName(MapGround ground, MapCountry country)
    {
        (_ground, _country) = (ground, country);
        (Width, Height) = (country.LabelPlace.Width, country.LabelPlace.Height);
        Pivot = new Vector2(0.5f);
        LocalPosition = new Vector3(country.LabelPlace.Position, NameDepth);
        Text = country.Name;
    }

    public string Text
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            (_lines, _fit) = NameFitting.Fit(value, _country.LabelPlace.Width, _country.LabelPlace.Height);
            Redraw();
        }
    } = "";

    public override string VisibleText => Text;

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
        _fade.Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp((height - Smallest) / (FullyClear - Smallest), 0, 1)));
        canvas.DrawImage(_picture, MathF.Round(middle.X - _picture!.Width / 2f), MathF.Round(middle.Y - _picture.Height / 2f), _fade);
    }

    private static bool IsPale(Colour colour) => (colour.Red * 3 + colour.Green * 6 + colour.Blue) * colour.Alpha > 1700 * 255;

    private void Draw(int size, Colour ink)
    {
        if (_drawn == (size, ink, _lines))
            return;

        _drawn = (size, ink, _lines);
        _picture?.Dispose();
        using var text = TextLayout.Create(_lines, NameFitting.Style(size), new TextBox(float.PositiveInfinity, 0, TextAlign.Middle));
        var edge = Math.Max(1, size * 0.07f);
        var margin = (int)MathF.Ceiling(edge) + 1;
        var info = new SKImageInfo((int)text.Width + 2 * margin, (int)text.Height + 2 * margin, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        surface.Canvas.Clear();
        text.Draw(surface.Canvas, margin, margin, ink == Light ? new TextInk(ink, Dark.WithOpacity(0.45f), edge) : new TextInk(ink));
        _picture = surface.Snapshot();
    }
}
