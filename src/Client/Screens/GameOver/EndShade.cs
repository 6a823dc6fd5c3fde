using Engine.Display;
using Engine.Input;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Client.Screens.GameOver;

/// <summary>Darkens the map below the words, and takes all clicks beside the buttons.</summary>
internal sealed class EndShade : Widget, IPressTarget
{
    private static readonly SKColor Dark = new(0x08, 0x12, 0x20);
    private static readonly SKColor[] Colours = [Dark.WithAlpha(0), Dark.WithAlpha(0xE0), Dark];
    private static readonly float[] PlacesOfWin = [0, 0.26f, 1];
    private static readonly float[] PlacesOfLoss = [0, 0.46f, 1];

    private readonly PaintedInBackground<bool> _night;

    public EndShade() => (CatchesPointer, _night) = (true, new(this, Compose));

    public event Action? OnClick;

    public bool IsWin { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>
    /// How dark it is, from 0 to 1. It fades by its own colour: an opacity would need a layer as large as the window, in each frame.
    /// </summary>
    public float Fallen { get; set { if (field != value) { field = value; Redraw(); } } }

    void IPressTarget.Clicked(Pointer pointer) => OnClick?.Invoke();

    public override bool IsComplete => _night.IsDone;

    // After a defeat, the dark part reaches higher.
    protected override void Paint(Painter painter) =>
        _night.Paint(
            painter,
            new SKRect(0, MathF.Round(Size.Y * (IsWin ? 0.66f : 0.48f)), Size.X, Size.Y),
            IsWin,
            Brushes.Tint(Colour.White.WithOpacity(Fallen)));

    private static void Compose(SKCanvas canvas, SKSize size, bool isWin)
    {
        using var paint = new SKPaint { IsDither = true };
        paint.Shader = SKShader.CreateLinearGradient(
            default, new SKPoint(0, size.Height), Colours, isWin ? PlacesOfWin : PlacesOfLoss, SKShaderTileMode.Clamp);
        canvas.DrawRect(SKRect.Create(size), paint);
    }
}
