using Engine.Display;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Light that plays over one picture. Its numbers have names, so that an animation can move any of them.</summary>
public abstract class PictureEffect
{
    private readonly Dictionary<string, float> _numbers = [];

    /// <summary>How far it paints beyond the picture.</summary>
    public virtual float Reach => 0;

    internal Image? Image { get; set; }

    /// <summary>0 until it is set.</summary>
    public float Number(string name) => _numbers.GetValueOrDefault(name);

    public void SetNumber(string name, float value)
    {
        if (_numbers.GetValueOrDefault(name) == value)
            return;

        _numbers[name] = value;
        Image?.Redraw();
    }

    protected internal abstract void Paint(Painter painter, SKRect place, Drawing drawing, Colour tint, float radius);
}
