using System.Numerics;
using Engine.Display;
using Engine.Motion;
using Engine.Widgets;
using Engine.Widgets.Pictures;
using Foundation.Randoms;
using Foundation.Values;
using SkiaSharp;

namespace Client.Map.Battles;

/// <summary>The people of a revolt: they rise at the temples of a country and run to its capital, some of them with a flag.</summary>
internal sealed class RisingPeople : Widget
{
    private const int MostPeople = 96;
    private const int MostAtTemple = 22;
    private const int FewestAtTemple = 3;

    /// <summary>Square units of the screen for each of them, so that a small country can still be seen below them.</summary>
    private const float Room = 4500;

    /// <summary>Square units of the screen. In a smaller country, the people and their signs are smaller, too.</summary>
    private const float SmallLand = 90_000;
    private const float Smallest = 0.6f;

    /// <summary>Units of the screen around a temple, and around the capital, where they stand.</summary>
    private const float Crowd = 68;

    private const float PersonSize = 1.8f;

    /// <summary>How much later than the first the last of them runs, as a share of the way.</summary>
    private const float Delay = 0.35f;

    private static readonly Colour Skin = Colour.Parse("#F2C9A0");
    private static readonly Colour[] Coats =
    [
        Colour.Parse("#F7F1E3"),
        Colour.Parse("#E8B54A"),
        Colour.Parse("#D9695A"),
        Colour.Parse("#7FB8A4"),
    ];

    private readonly List<Person> _people = [];
    private readonly IReadOnlyList<Vector2> _temples;
    private readonly Vector2 _capital;

    /// <summary>Units of the map for each unit of their picture.</summary>
    private readonly float _unit;
    private readonly Colour _colour;
    private readonly Drawing? _sign;

    /// <param name="land">Square units of the map.</param>
    /// <param name="point">Units of the map below a unit of the screen.</param>
    /// <param name="colour">Of their flags, and of the faith that they follow.</param>
    /// <param name="sign">Of their temples.</param>
    public RisingPeople(
        IReadOnlyList<Vector2> temples, Vector2 capital, float land, float point, Colour colour, Drawing? sign, IRandomSource chance)
    {
        (_temples, _capital, _colour, _sign) = (temples, capital, colour, sign);
        (LocalPosition, Width, Height) = (new Vector3(0, 0, MapDepth.Battles), 0, 0);
        var seen = land / (point * point);
        IsCrowded = seen < SmallLand;
        _unit = point * Math.Clamp(MathF.Sqrt(seen / SmallLand), Smallest, 1);
        var all = Math.Min(seen / Room, MostPeople);
        var count = Math.Clamp((int)(all / Math.Max(temples.Count, 1)), FewestAtTemple, MostAtTemple);
        foreach (var temple in temples)
            for (var i = 0; i < count; i++)
                _people.Add(new Person(
                    temple + Aside(), capital + Aside(), chance.Float(-0.12f, 0.12f), chance.Float(0, 1), _people.Count));

        // Those in front cover those behind them.
        _people.Sort(static (one, other) => other.From.Y.CompareTo(one.From.Y));

        Vector2 Aside()
        {
            var (sin, cos) = MathF.SinCos(chance.Float(0, MathF.Tau));
            return new Vector2(cos, sin * 0.6f) * MathF.Sqrt(chance.Float(0.15f, 1)) * Crowd * _unit;
        }
    }

    /// <summary>Whether the country is so small that nothing else has room on it.</summary>
    public bool IsCrowded { get; }

    /// <summary>How many of them have risen, from 0 to 1.</summary>
    public float Risen { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>How much of the way to the capital lies behind them, from 0 to 1.</summary>
    public float Way { get; set { if (field != value) { field = value; Redraw(); } } }

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = SKRect.Create(_capital.X, -_capital.Y, 0, 0);
            foreach (var temple in _temples)
                bounds.Union(SKRect.Create(temple.X, -temple.Y, 0.001f, 0.001f));

            // Ways are bent, and flags wave above the people.
            var room = Crowd * 2.4f * _unit + 0.12f * Math.Max(bounds.Width, bounds.Height);
            bounds.Inflate(room, room);
            return bounds;
        }
    }

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        foreach (var temple in _temples)
        {
            GoTo(canvas, temple);
            PaintTemple(canvas);
            canvas.Restore();
        }

        foreach (var person in _people)
        {
            var risen = Math.Clamp(Risen * (1 + Delay) - person.Patience * Delay, 0, 1);
            if (risen == 0)
                continue;

            var share = Math.Clamp(Way * (1 + Delay) - person.Patience * Delay, 0, 1);
            var way = person.To - person.From;
            var bend = MathF.Sin(share * MathF.PI) * person.Bend * new Vector2(-way.Y, way.X);
            GoTo(canvas, person.From + way * share + bend);
            PaintPerson(canvas, person, share, risen, way.X < 0 ? -1 : 1);
            canvas.Restore();
        }
    }

    private void GoTo(SKCanvas canvas, Vector2 place)
    {
        canvas.Save();
        canvas.Translate(place.X, -place.Y);
        canvas.Scale(_unit);
    }

    private void PaintTemple(SKCanvas canvas)
    {
        if (Risen < 1)
            canvas.DrawCircle(0, 0, 110 * Ease.OutQuad.At(Risen), Brushes.Line(Colour.White.WithOpacity(0.8f * (1 - Risen)), 4));

        canvas.DrawCircle(0, 0, 22, Brushes.Fill(Theme.Ground));
        canvas.DrawCircle(0, 0, 22, Brushes.Line(_colour.Towards(Colour.White, 0.4f), 3));
        _sign?.Draw(canvas, SKRect.Create(-14, -15, 28, 28), Theme.Bright);
    }

    /// <param name="share">How much of his way he has run.</param>
    /// <param name="side">1 looks to the right, -1 to the left.</param>
    private void PaintPerson(SKCanvas canvas, in Person person, float share, float risen, int side)
    {
        // Whoever has arrived, or hasn't left yet, jumps on the spot.
        var isRunning = share is > 0 and < 1;
        var step = MathF.Sin((share * 60 + person.Number) * (isRunning ? 1 : 0.2f));
        var leap = isRunning ? MathF.Abs(step) * 4 : 0;
        canvas.DrawOval(0, 0, 7 * PersonSize, 2.8f * PersonSize, Brushes.Fill(Theme.Veil.WithOpacity(0.4f)));
        canvas.Translate(0, -leap);
        canvas.Scale(side * PersonSize, PersonSize * Ease.OutBack.At(risen));
        var coat = Coats[person.Number % Coats.Length];
        canvas.DrawLine(0, -10, 6 * step, 0, Brushes.Line(Theme.Border, 4, SKStrokeCap.Round));
        canvas.DrawLine(0, -10, -6 * step, 0, Brushes.Line(Theme.Border, 4, SKStrokeCap.Round));
        if (person.Number % 4 == 0)
        {
            canvas.DrawLine(7, -16, 10, -44, Brushes.Line(Theme.Border, 2.5f, SKStrokeCap.Round));
            canvas.DrawRect(SKRect.Create(-9, -44 + step, 19, 12), Brushes.Fill(_colour.Towards(Colour.White, 0.25f)));
            canvas.DrawRect(SKRect.Create(-9, -44 + step, 19, 12), Brushes.Line(Theme.Border, 1.5f));
        }

        canvas.DrawLine(2, -19, 8, -24 - 2 * step, Brushes.Line(coat, 4, SKStrokeCap.Round));
        canvas.DrawRoundRect(-5, -23, 10, 15, 4, 4, Brushes.Fill(coat));
        canvas.DrawRoundRect(-5, -23, 10, 15, 4, 4, Brushes.Line(Theme.Border, 1.5f));
        canvas.DrawCircle(0.5f, -27, 5, Brushes.Fill(Skin));
        canvas.DrawCircle(0.5f, -27, 5, Brushes.Line(Theme.Border, 1.5f));
    }

    /// <param name="Bend">How far his way is bent to one side, as a share of its length.</param>
    /// <param name="Patience">From the first who rises to the last.</param>
    private readonly record struct Person(Vector2 From, Vector2 To, float Bend, float Patience, int Number);
}
