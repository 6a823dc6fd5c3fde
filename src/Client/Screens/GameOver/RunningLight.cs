using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Screens.GameOver;

/// <summary>Light that leaves the player's capital and runs from country to country until the whole world is lit.</summary>
public sealed class RunningLight : Widget
{
    /// <summary>The share of the light's way during which a reached country shines brighter than later.</summary>
    private const float Shining = 0.09f;

    private static readonly Colour Gold = Colour.Parse("#FFD88A");
    private static readonly Colour Core = Colour.Parse("#FFF6DF");

    private static readonly SKShader Glow = SKShader.CreateRadialGradient(
        default,
        1,
        [Brushes.ToSkia(Gold.WithOpacity(0.85f)), Brushes.ToSkia(Gold.WithOpacity(0.3f)), Brushes.ToSkia(Gold.WithOpacity(0))],
        [0, 0.4f, 1],
        SKShaderTileMode.Clamp);

    private readonly List<Beam> _beams = [];

    /// <summary>Where on the screen a point of the map is seen, counted from the lower left corner.</summary>
    public required Func<Vector2, Vector2> OnScreen { get; init; }

    /// <summary>A country was reached: how late, and how bright it is now, both from 0 to 1.</summary>
    public event Action<MapCountry, float, float>? OnLit;

    /// <summary>How much of its way it has run, from 0 to 1.</summary>
    public float Share
    {
        get;
        set
        {
            field = value;
            foreach (var beam in _beams)
                if (beam.End <= value)
                    OnLit?.Invoke(beam.Country, beam.End, value < 1 ? Math.Clamp(1 - (value - beam.End) / Shining, 0, 1) : 0);

            Redraw();
        }
    }

    /// <summary>Finds the ways of the light: many short ones, so that it rarely crosses an ocean.</summary>
    public void Begin(IReadOnlyList<MapCountry> countries, MapCountry home)
    {
        _beams.Clear();
        var ways =
            countries.ToDictionary(country => country, country => (Length: country == home ? 0f : float.MaxValue, Time: 0f, From: home));
        while (ways.Count > 0)
        {
            var (next, (length, time, from)) = ways.MinBy(way => way.Value.Length);
            ways.Remove(next);
            _beams.Add(new Beam(next, from.CapitalPosition, next.CapitalPosition, _beams.Find(beam => beam.Country == from).End, time));
            foreach (var (country, known) in ways)
            {
                var distance = Vector2.Distance(country.CapitalPosition, next.CapitalPosition);
                var way = length + MathF.Pow(distance, 1.6f);
                if (way < known.Length)
                    ways[country] = (way, time + MathF.Pow(distance, 0.7f), next);
            }
        }

        // The last country is reached a little before the end, so that it still gets its bright moment.
        var all = _beams.Max(beam => beam.End) / (1 - Shining);
        for (var i = 0; i < _beams.Count; i++)
            _beams[i] = _beams[i] with { Start = _beams[i].Start / all, End = _beams[i].End / all };

        Share = 0;
    }

    protected override void Paint(Painter painter)
    {
        foreach (var beam in _beams)
        {
            if (Share <= beam.Start && beam.End > 0)
                continue;

            var (from, to) = (OnCanvas(beam.From), OnCanvas(beam.To));
            var run = beam.End > beam.Start ? Math.Min((Share - beam.Start) / (beam.End - beam.Start), 1) : 1;
            var age = Math.Clamp((Share - beam.End) / Shining, 0, 1);
            var head = from + (to - from) * run;
            PaintWay(painter.Canvas, from, head, 1 - 0.78f * age);
            if (run < 1)
                PaintSpot(painter.Canvas, head, 12, 1);
            else
                PaintSpot(painter.Canvas, to, 7 + 26 * (1 - age), 0.9f - 0.2f * age);
        }
    }

    private static void PaintWay(SKCanvas canvas, Vector2 from, Vector2 to, float light)
    {
        canvas.DrawLine(from.X, from.Y, to.X, to.Y, Brushes.Line(Gold.WithOpacity(0.28f * light), 5, SKStrokeCap.Round));
        canvas.DrawLine(from.X, from.Y, to.X, to.Y, Brushes.Line(Core.WithOpacity(0.9f * light), 1.4f, SKStrokeCap.Round));
    }

    private static void PaintSpot(SKCanvas canvas, Vector2 place, float radius, float light)
    {
        canvas.Save();
        canvas.Translate(place.X, place.Y);
        canvas.Scale(radius);
        canvas.DrawCircle(0, 0, 1, Brushes.Fill(Colour.White.WithOpacity(light), Glow));
        canvas.Restore();
        canvas.DrawCircle(place.X, place.Y, 2, Brushes.Fill(Core.WithOpacity(light)));
    }

    private Vector2 OnCanvas(Vector2 place)
    {
        var seen = OnScreen(place);
        return new Vector2(seen.X, Size.Y - seen.Y);
    }

    /// <param name="Start">When the light leaves the last country, and when it arrives here, as shares of its whole way.</param>
    private readonly record struct Beam(MapCountry Country, Vector2 From, Vector2 To, float Start, float End);
}
