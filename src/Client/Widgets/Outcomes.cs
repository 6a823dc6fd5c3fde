using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using SkiaSharp;

namespace Client.Widgets;

/// <summary>
/// The ways in which something can end: parts of a bar, each as long as it is likely, in the colour of the words that stand below it.
/// </summary>
public sealed class Outcomes : Widget
{
    private const float Bar = 8;
    private const float BetweenParts = 3;
    private const float BetweenWords = 18;
    private const float BetweenLines = 9;

    private readonly Label[] _words;
    private readonly float[] _shares;

    /// <param name="words">From the best to the worst. Each needs a colour.</param>
    public Outcomes(params Label[] words)
    {
        (_words, _shares) = (words, new float[words.Length]);
        Children = [.. words];
    }

    /// <summary>Whether the words stand below each other, each in a line.</summary>
    public bool IsList { get; init; }

    /// <summary>What can't happen has no words either.</summary>
    public void Show(int index, double chance)
    {
        _shares[index] = (float)chance;
        _words[index].Active = chance > 0;
        LayoutChanged();
        Redraw();
    }

    protected override Vector2 MeasureContent(Vector2 room) =>
        (IsList
            ? new Vector2(room.X, _words.Sum(words => words.Active ? words.Measure(room).Y + BetweenLines : 0))
            : base.MeasureContent(room))
        + new Vector2(0, 2 * Bar);

    /// <summary>Words begin below their part. Those of a short one move to the left as far as they have to.</summary>
    protected override void ArrangeContent()
    {
        if (IsList)
        {
            var top = 2 * Bar;
            foreach (var words in _words)
                if (words.Active)
                {
                    var line = words.Measure(Size);
                    Arrange(words, 0, top, line);
                    top += line.Y + BetweenLines;
                }

            return;
        }

        var end = Size.X;
        for (var i = _words.Length - 1; i >= 0; i--)
        {
            if (!_words[i].Active)
                continue;

            var size = _words[i].Measure(Size);
            var left = Math.Max(Math.Min(StartOf(i), end - size.X), 0);
            Arrange(_words[i], left, 2 * Bar, size);
            end = left - BetweenWords;
        }
    }

    protected override void Paint(Painter painter)
    {
        for (var i = 0; i < _words.Length; i++)
        {
            if (_shares[i] <= 0)
                continue;

            var (left, right) = (StartOf(i), StartOf(i + 1));
            if (right < Size.X)
                right -= BetweenParts;

            painter.Canvas.DrawRoundRect(
                new SKRect(left, 0, Math.Max(right, left + 1), Bar), Bar / 2, Bar / 2, Brushes.Fill(_words[i].Colour ?? Theme.Pale));
        }
    }

    private float StartOf(int index) => Size.X * _shares.Take(index).Sum() / Math.Max(_shares.Sum(), 0.01f);
}
