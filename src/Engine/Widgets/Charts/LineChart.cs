using System.Globalization;
using System.Numerics;
using Engine.Display;
using Engine.Widgets.Texts;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Widgets;

/// <summary>Shows how numbers went over time.</summary>
public sealed class LineChart : Widget
{
    private const float ScaleRoom = 64;
    private const float NamesRoom = 30;
    private const int ScaleSteps = 4;

    private readonly List<TextPart> _numbers = [];
    private readonly List<TextPart> _names = [];

    public IReadOnlyList<ChartLine> Lines
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    } = [];

    /// <summary>How a number of the scale is written.</summary>
    public Func<float, string> Write { get; set; } = value => value.ToString("0.##", CultureInfo.InvariantCulture);

    protected override Vector2 MeasureContent(Vector2 room) => new(float.IsFinite(room.X) ? room.X : 480, 260);

    protected internal override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        var plot = new SKRect(ScaleRoom, 8, Size.X - 8, Size.Y - (Lines.Any(line => line.Name.Length > 0) ? NamesRoom : 8));
        var (min, max) = FindBounds();
        for (var i = 0; i <= ScaleSteps; i++)
        {
            var y = plot.Bottom - plot.Height * i / ScaleSteps;
            canvas.DrawLine(plot.Left, y, plot.Right, y, Brushes.Line(Theme.Divider, 1 / painter.PixelsPerUnit));
            var number = Part(_numbers, i, Text.Small, TextAlign.End);
            number.Text = Write(min.Y + (max.Y - min.Y) * i / ScaleSteps);
            number.Draw(painter, new SKRect(0, y - 10, plot.Left - 10, y + 10), new TextInk(Theme.Muted));
        }

        foreach (var line in Lines)
            Paint(canvas, plot, line, min, max);

        var left = plot.Left;
        for (var i = 0; i < Lines.Count && Size.Y > plot.Bottom + NamesRoom - 1; i++)
        {
            var name = Part(_names, i, Text.Small, TextAlign.Start);
            name.Text = Lines[i].Name;
            var width = name.Measure(float.PositiveInfinity).X;
            canvas.DrawCircle(left + 5, Size.Y - 10, 4, Brushes.Fill(Lines[i].Colour));
            name.Draw(painter, SKRect.Create(left + 16, Size.Y - 20, width, 20), new TextInk(Theme.Muted));
            left += width + 40;
        }
    }

    private static TextPart Part(List<TextPart> parts, int index, TextStyle style, TextAlign align)
    {
        while (parts.Count <= index)
            parts.Add(new TextPart { Style = style, Align = align });
        return parts[index];
    }

    private static void Paint(SKCanvas canvas, SKRect plot, ChartLine line, Vector2 min, Vector2 max)
    {
        if (line.Points.Count == 0)
            return;

        using var path = new SKPath();
        foreach (var point in line.Points)
        {
            var share = (point - min) / (max - min);
            var place = new SKPoint(plot.Left + plot.Width * share.X, plot.Bottom - plot.Height * share.Y);
            if (path.IsEmpty)
                path.MoveTo(place);
            else
                path.LineTo(place);
        }

        var end = path.LastPoint;
        canvas.DrawPath(path, Brushes.Line(line.Colour, 2.5f, SKStrokeCap.Round));
        canvas.DrawCircle(end, 4, Brushes.Fill(line.Colour));

        path.LineTo(end.X, plot.Bottom);
        path.LineTo(path[0].X, plot.Bottom);
        path.Close();
        canvas.DrawPath(path, Brushes.Fill(Foundation.Values.Colour.White, Boxes.Gradient(line.Colour.WithOpacity(0.22f), line.Colour.WithOpacity(0), plot.Top, plot.Bottom)));
    }

    /// <summary>From the first to the last point, and from zero to a round number above the highest.</summary>
    private (Vector2 Min, Vector2 Max) FindBounds()
    {
        var (min, max) = (new Vector2(float.MaxValue, 0), new Vector2(float.MinValue, 0));
        foreach (var line in Lines)
        {
            foreach (var point in line.Points)
                (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }

        if (min.X >= max.X)
            (min.X, max.X) = min.X == max.X ? (min.X - 0.5f, max.X + 0.5f) : (0, 1);

        var step = RoundUp((max.Y - min.Y) / ScaleSteps);
        min.Y = MathF.Floor(min.Y / step) * step;
        max.Y = min.Y + step * ScaleSteps >= max.Y ? min.Y + step * ScaleSteps : min.Y + RoundUp(step * 1.01f) * ScaleSteps;
        return (min, max);
    }

    private static float RoundUp(float step)
    {
        if (!(step > 0) || float.IsInfinity(step))
            return 1;

        var power = MathF.Pow(10, MathF.Floor(MathF.Log10(step)));
        return (step / power) switch { <= 1 => 1, <= 2 => 2, <= 2.5f => 2.5f, <= 5 => 5, _ => 10 } * power;
    }
}

/// <summary>One line of a chart: its points from left to right, in the units of what is measured.</summary>
public sealed record ChartLine(IReadOnlyList<Vector2> Points, Colour Colour, string Name = "");
