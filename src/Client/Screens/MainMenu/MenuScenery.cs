using System.Numerics;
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

    /// <summary>The share of the screen where the picture begins, still unseen behind the words.</summary>
    private const float Begin = 0.23f;

    /// <summary>The share of the picture over which it appears out of the dark.</summary>
    private const float FadesIn = 0.36f;

    /// <summary>The share of its height over which it melts into the sky above it.</summary>
    private const float ShareOfSky = 0.2f;

    /// <summary>The share of the screen where the map behind it begins to fade away. It is gone where the picture begins.</summary>
    private const float MapEnd = 0.06f;

    /// <summary>Pixels for the whole screen. The pictures themselves hold no more.</summary>
    private const int Widest = 2176;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _paint = new();
    [Service] private ICountriesDataManager _countries;
    [Service] private IRandomSource _random;
    [Service] private Tweens _tweens;
    private SKImage? _before;
    private SKImage? _now;
    private Vector2 _sizeOfNow;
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

    public override bool IsComplete => !_isTurning && !IsStretched;

    private bool IsStretched => _now is not null && _sizeOfNow != Size;

    /// <param name="country">Null: pictures of all countries in turn.</param>
    public void Show(ICountrySettingsData? country)
    {
        _isChosen = country?.CountryTitleFullImage is not null;
        if (country?.CountryTitleFullImage is { } picture)
            Turn(picture).Forget();
        else if (_wanted is null)
            TurnOn().Forget();
    }

    protected override void SizeChanged() => Fit().Forget();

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
        canvas.DrawImage(sight, SKRect.Create(Size.X * MapEnd, 0, Size.X * (1 - MapEnd), Size.Y), Smooth, _paint);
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

        var size = Size;
        var sight = await PaintFor(size, picture);
        if (!IsAlive || _wanted != picture)
        {
            sight?.Dispose();
            return;
        }

        _before?.Dispose();
        (_before, _now, _sizeOfNow) = (_now, sight, size);
        Fade(0);
        await _tweens.To(
            this, static sights => sights._shown, static (sights, shown) => sights.Fade(shown), 1f, SecondsToFade).InRealTime().Finished;

        // The old picture is covered by now, and as large as half the window.
        if (_now != sight)
            return;

        _before?.Dispose();
        (_before, _isTurning) = (null, false);
        Fit().Forget();
    }

    /// <summary>Paints the picture anew for a window of another shape.</summary>
    private async Task Fit()
    {
        // While the player pulls at the edge of the window, nearly each frame brings another size.
        var size = Size;
        await Delay.Real(0.2, WhileAlive);
        if (_isTurning || !IsStretched || Size != size)
            return;

        var sight = await PaintFor(size, _wanted!);
        if (!IsAlive || _isTurning || Size != size)
        {
            sight?.Dispose();
            return;
        }

        _now?.Dispose();
        (_now, _sizeOfNow) = (sight, size);
        Redraw();
    }

    private void Fade(float shown)
    {
        _shown = shown;
        Decorations.Alpha = Math.Max(Decorations.Alpha, shown);
        Redraw();
    }

    private static Task<SKImage?> PaintFor(Vector2 size, Picture picture)
    {
        var screen = new SKSizeI(Math.Min((int)size.X, Widest), (int)(size.Y * Math.Min(1, Widest / size.X)));
        return Task.Run(() => Paint(picture, screen));
    }

    private static SKImage? Paint(Picture picture, SKSizeI screen)
    {
        if (PictureLibrary.Find(picture) is not { } drawing || screen.Height <= 0)
            return null;

        var place = SKRect.Create((int)(screen.Width * (1 - MapEnd)), screen.Height);
        using var surface =
            SKSurface.Create(new SKImageInfo((int)place.Width, (int)place.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

        // The whole picture stands in the lower right corner, and its sky goes on above it.
        var land = SKRect.Create((int)(screen.Width * (1 - Begin)), screen.Height).AspectFit(drawing.Size);
        land.Location = new SKPoint(place.Width - land.Width, place.Height - land.Height);
        PaintSky(surface.Canvas, drawing, SKRect.Create(land.Left, 0, land.Width, land.Top + land.Height * ShareOfSky));
        surface.Canvas.SaveLayer();
        drawing.Draw(surface.Canvas, land, Colour.White);
        PictureLibrary.ForgetUnpacked();
        PictureCut.Fade(surface.Canvas, land.Location, land.Location + new SKSize(0, land.Height * ShareOfSky));
        surface.Canvas.Restore();
        PictureCut.Fade(surface.Canvas, land.Location, land.Location + new SKSize(land.Width * FadesIn, 0));

        // Below it the map ends in open water.
        using var sea = new SKPaint { BlendMode = SKBlendMode.DstOver, IsDither = true };
        var water = Brushes.ToSkia(Theme.Sea);
        sea.Shader = SKShader.CreateLinearGradient(
            default, new SKPoint(screen.Width * (Begin - MapEnd), 0), [water.WithAlpha(0), water], SKShaderTileMode.Clamp);
        surface.Canvas.DrawPaint(sea);
        return surface.Snapshot();
    }

    /// <summary>The colour at the upper end of a picture. It grows darker on its way up.</summary>
    private static void PaintSky(SKCanvas canvas, Drawing drawing, SKRect place)
    {
        using var few = new SKBitmap(32, 18);
        using var small = new SKCanvas(few);
        drawing.Draw(small, SKRect.Create(few.Width, few.Height), Colour.White);

        // Clouds are lighter than the sky, and trees darker.
        var row = Enumerable.Range(0, few.Width).Select(x => few.GetPixel(x, 0)).OrderBy(static colour => colour.Green).ToList();
        using var sky = new SKPaint { Color = row[row.Count / 2] };
        canvas.DrawRect(place, sky);
        PictureCut.Fade(canvas, new SKPoint(0, -place.Height), new SKPoint(0, place.Height));
    }

    private void Release()
    {
        _before?.Dispose();
        _now?.Dispose();
        _paint.Dispose();
    }
}
