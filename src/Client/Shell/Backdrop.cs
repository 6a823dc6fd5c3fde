using System.Numerics;
using Engine.Display;
using Engine.Motion;
using Engine.Widgets;
using Foundation.Time;
using Geography;
using SkiaSharp;

namespace Client.Shell;

/// <summary>The dark world behind the menus and loading screens.</summary>
public sealed class Backdrop : Widget
{
    private const double Seconds = 0.3;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private BackdropPainter _painter = null!;
    private Tweens? _tweens;
    private SKImage? _picture;
    private (SKSizeI Size, BackdropView View) _wanted;
    private float _shown;

    public override bool IsOpaque => true;

    public BackdropView View
    {
        get;
        set
        {
            if (field == value)
                return;

            // Until the new part is painted, only the sea is shown, not the old part.
            (field, _picture) = (value, null);
            Show(0);
        }
    } = BackdropView.World;

    public void Construct(BackdropPainter painter, Tweens? tweens)
    {
        (_painter, _tweens) = (painter, tweens);
        painter.Enter();
        AtEnd(painter.Leave);
    }

    protected override void Paint(Painter painter)
    {
        var size = new SKSizeI((int)MathF.Round(Size.X * painter.PixelsPerUnit), (int)MathF.Round(Size.Y * painter.PixelsPerUnit));
        if ((size, View) != _wanted)
        {
            _wanted = (size, View);
            if (_painter.Find(size, View) is { } picture)
                (_picture, _shown) = (picture, 1);
            else
                Await(size, View).Forget();
        }

        var place = SKRect.Create(Size.X, Size.Y);
        if (_shown < 1)
            _painter.Sea.Paint(painter, place);

        if (_picture is null)
            return;

        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(_shown * 255)) };
        painter.Canvas.DrawImage(_picture, place, Smooth, paint);
    }

    private async Task Await(SKSizeI size, BackdropView view)
    {
        // While the player pulls at the edge of the window, nearly each frame brings another size.
        if (_picture is not null)
            await Delay.Real(0.2, WhileAlive);
        if ((size, view) != _wanted)
            return;

        var picture = await _painter.Paint(size, view);
        if (!IsAlive || (size, view) != _wanted)
            return;

        var isFirst = _picture is null;
        _picture = picture;
        if (isFirst && _tweens is not null)
            _tweens.To(
                this, static backdrop => backdrop._shown, static (backdrop, shown) => backdrop.Show(shown), 1f, Seconds).InRealTime();
        else
            Show(1);
    }

    private void Show(float shown)
    {
        _shown = shown;
        if (shown == 1)
            _painter.Sea.LetRest();

        Redraw();
    }
}

/// <summary>The part of the world that a backdrop shows.</summary>
/// <param name="Center">The point of the map in the middle of the screen.</param>
/// <param name="Width">How many units of the map the screen is wide.</param>
public readonly record struct BackdropView(Vector2 Center, float Width)
{
    /// <summary>Width of the shown part of the map, as a multiple of the country's.</summary>
    private const float FramingRoom = 1.35f;
    private const float ScreenShape = 16 / 9f;

    public static BackdropView World { get; } = new(new Vector2(17.25f, 18.4f), 345);

    public static BackdropView Of(MapCountry country)
    {
        var bounds = country.MainRegion.Bounds;
        return new BackdropView(bounds.Center, FramingRoom * Math.Max(bounds.Width, bounds.Height * ScreenShape));
    }

    /// <summary>Lines have the same thickness on the screen at every distance.</summary>
    /// <param name="width">In units of the map, where the whole world is seen.</param>
    public float Line(float width) => width * Width / World.Width;

    /// <param name="point">Counted from the middle of the picture.</param>
    /// <param name="width">Of the picture, in the same units.</param>
    /// <returns>Null over the water.</returns>
    public MapCountry? CountryAt(WorldMap map, Vector2 point, float width)
    {
        var place = Center + point * (Width / width);
        return map.Countries.FirstOrDefault(country => country.Bounds.Contains(place)
            && country.Regions.Any(region => region.Contains(place)));
    }

    /// <summary>Prepares the canvas for drawing in units of the map.</summary>
    /// <returns>How large a unit becomes.</returns>
    public float Apply(SKCanvas canvas, float width, float height)
    {
        var scale = width / Width;
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(scale, -scale);
        canvas.Translate(-Center.X, -Center.Y);
        return scale;
    }
}
