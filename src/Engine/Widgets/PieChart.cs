using System.Numerics;
using Engine.Display;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Shows how a whole is split. Its children stand in the hole in the middle.</summary>
public sealed class PieChart : Widget
{
    private readonly List<PieSlice> _slices = [];

    /// <summary>Width of the ring as a share of the radius; 1 is a full disc.</summary>
    public float Thickness { get; set { if (field != value) { field = value; Redraw(); } } } = 0.34f;

    /// <summary>Adds a slice, or changes the one with this key.</summary>
    public void SetSlice(string key, float value, Colour colour)
    {
        var slice = new PieSlice(key, float.IsFinite(value) ? MathF.Max(value, 0) : 0, colour);
        var index = _slices.FindIndex(old => old.Key == key);
        if (index >= 0)
            _slices[index] = slice;
        else
            _slices.Add(slice);
        Redraw();
    }

    public void Clear()
    {
        _slices.Clear();
        Redraw();
    }

    protected override Vector2 MeasureContent(Vector2 room) => Vector2.Max(base.MeasureContent(room), new Vector2(200));

    protected internal override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        var disc = new SKRect(0, 0, Size.X, Size.Y).AspectFit(new SKSize(1, 1));
        var width = disc.Width / 2 * Thickness;
        disc.Inflate(-width / 2, -width / 2);
        canvas.DrawOval(disc, Brushes.Line(Theme.Well, width));

        var total = 0f;
        foreach (var slice in _slices)
            total += slice.Value;
        if (total <= 0)
            return;

        var start = -90f;
        foreach (var slice in _slices)
        {
            var sweep = slice.Value / total * 360;
            if (sweep >= 359.9f)
                canvas.DrawOval(disc, Brushes.Line(slice.Colour, width));
            else if (sweep > 0)
                canvas.DrawArc(disc, start, sweep, false, Brushes.Line(slice.Colour, width));
            start += sweep;
        }

        // Thin gaps keep neighbours of similar colours apart.
        if (_slices.Count(slice => slice.Value > 0) < 2)
            return;

        start = -90;
        foreach (var slice in _slices)
        {
            var way = new SKPoint(MathF.Cos(start * MathF.PI / 180), MathF.Sin(start * MathF.PI / 180));
            var (from, to) = (disc.Width / 2 - width / 2 - 1, disc.Width / 2 + width / 2 + 1);
            canvas.DrawLine(
                disc.MidX + way.X * from,
                disc.MidY + way.Y * from,
                disc.MidX + way.X * to,
                disc.MidY + way.Y * to,
                Brushes.Line(Theme.Panel with { Alpha = 255 }, 2));
            start += slice.Value / total * 360;
        }
    }
}

/// <summary>One part of a whole. What the slices of a chart add up to is its full circle.</summary>
public readonly record struct PieSlice(string Key, float Value, Colour Colour);
