using Engine.Display;
using Engine.Input;
using Engine.Widgets;
using SkiaSharp;

namespace Engine.Tests.Widgets;

/// <summary>A plain coloured rectangle that counts how often it is painted and touched.</summary>
internal sealed class Block(SKColor colour = default) : Widget, IPressTarget, IHoverTarget
{
    private readonly SKPaint _paint = new() { Color = colour };

    public SKColor Colour
    {
        get => _paint.Color;
        set
        {
            _paint.Color = value;
            Redraw();
        }
    }

    public int Paintings { get; private set; }

    public int Clicks { get; private set; }

    public int Presses { get; private set; }

    public bool IsHovered { get; private set; }

    public override bool IsOpaque => Colour.Alpha == 255;

    public void Pressed(Pointer pointer) => Presses++;

    public void Clicked(Pointer pointer) => Clicks++;

    public void PointerEntered(Pointer pointer) => IsHovered = true;

    public void PointerLeft(Pointer pointer) => IsHovered = false;

    protected override void Paint(Painter painter)
    {
        Paintings++;
        painter.Canvas.DrawRect(0, 0, Size.X, Size.Y, _paint);
    }
}
