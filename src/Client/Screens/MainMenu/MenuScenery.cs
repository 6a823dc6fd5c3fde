using Engine.Display;
using Engine.Motion;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.World.Countries;
using SkiaSharp;

namespace Client.Screens.MainMenu;

/// <summary>
/// A view of a country beside the entries of the menu: of the last game, or else of many countries in turn. It is painted on another thread
/// and fades in, so that the menu never waits for it.
/// </summary>
public sealed partial class MenuScenery : Widget
{
    private const double SecondsToSee = 12;

    /// <summary>The share of the screen where the picture begins, still unseen behind the words, and from which on it is clear.</summary>
    private const float Begin = 0.27f;
    private const float Clear = 0.41f;

    /// <summary>The share of the picture over which the map behind it fades away.</summary>
    private const float WaterReach = 0.14f;

    /// <summary>As a share of the width of its picture.</summary>
    private const float RadiusOfSun = 0.031f;

    /// <summary>Pixels for the whole screen. The pictures themselves hold no more.</summary>
    private const int Widest = 2176;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _paint = new();
    [Service] private ICountriesDataManager _countries;
    [Service] private IRandomSource _random;
    [Service] private Tweens _tweens;
    private SKImage? _before;
    private SKImage? _now;
    private Picture? _wanted;
    private float _shown;
    private bool _isChosen;
    private bool _isTurning;

    public MenuScenery()
    {
        Add(Decorations);
        AtEnd(Release);
    }

    public MenuDecorations Decorations { get; } = new() { Alpha = 0 };

    public double SecondsToFade { get; init; } = 1.6;

    public override bool IsComplete => !_isTurning;

    /// <param name="country">Null: pictures of all countries in turn.</param>
    public void Show(ICountrySettingsData? country)
    {
        _isChosen = country?.CountryTitleFullImage is not null;
        if (country?.CountryTitleFullImage is { } picture)
            Turn(picture).Forget();
        else if (_wanted is null)
            TurnOn().Forget();
    }

    protected override void Paint(Painter painter)
    {
        // Stays nearly whole below the new one, or the map would shine through both.
        Draw(painter.Canvas, _before, 1 - _shown * _shown * _shown);
        Draw(painter.Canvas, _now, _shown);
    }

    private void Draw(SKCanvas canvas, SKImage? sight, float opacity)
    {
        if (sight is null || opacity <= 0)
            return;

        _paint.Color = SKColors.White.WithAlpha((byte)(opacity * 255));
        canvas.DrawImage(sight, SKRect.Create(Size.X * Begin, 0, Size.X * (1 - Begin), Size.Y), Smooth, _paint);
    }

    private async Task TurnOn()
    {
        var pictures =
            _random.Shuffle(_countries.GetAllCountriesSettingsData().Select(country => country.CountryTitleFullImage).OfType<Picture>());
        for (var i = 0; IsAlive && !_isChosen; i++)
        {
            await Turn(pictures[i % pictures.Count]);
            await Delay.Real(SecondsToSee, WhileAlive);
        }
    }

    private async Task Turn(Picture picture)
    {
        if (_wanted == picture)
            return;

        (_wanted, _isTurning) = (picture, true);

        // The menu needs the first frames for itself. Afterwards the size of the picture is known, too.
        do
            await Frames.Next(WhileAlive);
        while (Size.Y == 0);

        var size = new SKSizeI(Math.Min((int)Size.X, Widest), (int)(Size.Y * Math.Min(1, Widest / Size.X)));
        var sight = await Task.Run(() => Paint(picture, size));
        if (!IsAlive || _wanted != picture)
        {
            sight?.Dispose();
            return;
        }

        _before?.Dispose();
        (_before, _now) = (_now, sight);
        Fade(0);
        await _tweens.To(
            this, static sights => sights._shown, static (sights, shown) => sights.Fade(shown), 1f, SecondsToFade).InRealTime().Finished;

        // The old picture is covered by now, and as large as half the window.
        if (_now != sight)
            return;

        _before?.Dispose();
        (_before, _isTurning) = (null, false);
    }

    private void Fade(float shown)
    {
        _shown = shown;
        Decorations.Alpha = Math.Max(Decorations.Alpha, shown);
        Redraw();
    }

    private static SKImage? Paint(Picture picture, SKSizeI screen)
    {
        if (PictureLibrary.Find(picture) is not { } drawing || screen.Height <= 0)
            return null;

        var place = SKRect.Create((int)(screen.Width * (1 - Begin)), screen.Height);
        using var surface =
            SKSurface.Create(new SKImageInfo((int)place.Width, (int)place.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

        // The sun stands right of the fade, and the tree beside it within: half a tree would float beside the words.
        var clear = place.Width * (Clear - Begin) / (1 - Begin);
        var whole = place.AspectFill(drawing.Size);
        whole.Location = new SKPoint(Math.Clamp(clear - picture.Begin * whole.Width, place.Width - whole.Width, 0), whole.Top);
        drawing.Draw(surface.Canvas, whole, Colour.White);

        // Over the tree lies the light from the other side of the sun, which shines to both sides alike.
        using var haze = new SKPaint
        {
            ImageFilter = SKImageFilter.CreateBlur(
                clear / 4, clear / 14, SKShaderTileMode.Clamp, null, SKRect.Create(clear, place.Height)),
        };
        surface.Canvas.SaveLayer();
        surface.Canvas.SaveLayer(haze);
        surface.Canvas.Scale(-1, 1, whole.Left + (picture.Begin + RadiusOfSun) * whole.Width, 0);
        drawing.Draw(surface.Canvas, whole, Colour.White);
        surface.Canvas.Restore();
        PictureLibrary.ForgetUnpacked();
        Fade(surface.Canvas, clear, [0xFF, 0xC0, 0x40, 0], [0.78f, 0.88f, 0.95f, 1]);
        surface.Canvas.Restore();

        // Fades into the sea towards the text.
        Fade(surface.Canvas, clear, [0, 0x10, 0x38, 0x78, 0xB8, 0xE8, 0xFF], [0, 0.17f, 0.33f, 0.5f, 0.67f, 0.83f, 1]);

        // Below it the map ends in open water.
        using var sea = new SKPaint { BlendMode = SKBlendMode.DstOver, IsDither = true };
        var water = Brushes.ToSkia(Theme.Sea);
        sea.Shader = SKShader.CreateLinearGradient(
            default, new SKPoint(place.Width * WaterReach, 0), [water.WithAlpha(0), water], SKShaderTileMode.Clamp);
        surface.Canvas.DrawPaint(sea);
        return surface.Snapshot();
    }

    /// <param name="opacities">At these shares of the way from the left edge to the clear part.</param>
    private static void Fade(SKCanvas canvas, float clear, byte[] opacities, float[] shares)
    {
        using var veil = new SKPaint { BlendMode = SKBlendMode.DstIn, IsDither = true };
        veil.Shader = SKShader.CreateLinearGradient(
            default, new SKPoint(clear, 0), [.. opacities.Select(SKColors.Black.WithAlpha)], shares, SKShaderTileMode.Clamp);
        canvas.DrawPaint(veil);
    }

    private void Release()
    {
        _before?.Dispose();
        _now?.Dispose();
        _paint.Dispose();
    }
}
