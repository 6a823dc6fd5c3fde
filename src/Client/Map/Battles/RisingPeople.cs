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

    /// <summary>Units of the screen from one of them to the next, at a temple and around the capital.</summary>
    private const float GapAtTemple = 17;
    private const float GapAtCapital = 27;

    /// <summary>Turns each next place of a crowd so far that the places lie evenly, like the seeds of a sunflower.</summary>
    private const float Turn = 2.4f;

    /// <summary>Places that are tried for each of them. Those in the sea or in another country stay empty.</summary>
    private const int Tries = 12;

    /// <summary>Where their way is looked at: nobody walks over water.</summary>
    private const int Steps = 16;

    /// <summary>How far aside from the middle of a way its turn is looked for, as shares of its length.</summary>
    private static readonly float[] Detours = [0, 0.15f, -0.15f, 0.3f, -0.3f, 0.5f, -0.5f, 0.8f, -0.8f];

    /// <summary>Units of the screen that they walk when they go home, and jump for joy.</summary>
    private const float WayHome = 46;
    private const float Jump = 11;

    private const float PersonSize = 1.8f;
    private const float HalfPerson = 12;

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
    private readonly Func<Vector2, bool> _isHome;

    /// <summary>Units of the map for each unit of their picture.</summary>
    private readonly float _unit;
    private readonly Colour _colour;
    private readonly Drawing? _sign;

    /// <param name="land">Square units of the map.</param>
    /// <param name="isHome">Whether a place lies in their country.</param>
    /// <param name="point">Units of the map below a unit of the screen.</param>
    /// <param name="colour">Of their flags, and of the faith that they follow.</param>
    /// <param name="sign">Of their temples.</param>
    public RisingPeople(
        IReadOnlyList<Vector2> temples,
        Vector2 capital,
        float land,
        Func<Vector2, bool> isHome,
        float point,
        Colour colour,
        Drawing? sign,
        IRandomSource chance)
    {
        (_temples, _isHome, _colour, _sign) = (temples, isHome, colour, sign);
        (LocalPosition, Width, Height) = (new Vector3(0, 0, MapDepth.Battles), 0, 0);
        var seen = land / (point * point);
        _unit = point * Math.Clamp(MathF.Sqrt(seen / SmallLand), Smallest, 1);
        var all = Math.Min(seen / Room, MostPeople);
        var count = Math.Clamp((int)(all / Math.Max(temples.Count, 1)), FewestAtTemple, MostAtTemple);
        var starts = temples.SelectMany(temple => PlacesAround(temple, count, GapAtTemple)).OrderByDescending(place => place.Y).ToList();
        var ends = PlacesAround(capital, starts.Count, GapAtCapital).OrderByDescending(place => place.Y);

        // Those in front cover those behind them, from the first step to the last.
        foreach (var (start, end) in starts.Zip(ends))
        {
            // Whom water or a border keeps from the capital celebrates where he is.
            var turn = TurnOfWay(start, end);
            _people.Add(new Person(start, turn ?? start, turn is null ? start : end, chance.Float(0, 1), _people.Count));
        }

        var bounds = SKRect.Create(capital.X, -capital.Y, 0.001f, 0.001f);
        foreach (var place in temples.Concat(_people.SelectMany(person => (Vector2[])[person.From, person.Turn, person.To])))
            bounds.Union(SKRect.Create(place.X, -place.Y, 0.001f, 0.001f));

        // Flags wave above the people, and rings run out from the temples.
        bounds.Inflate(115 * _unit, 115 * _unit);
        PaintBounds = bounds;

        IEnumerable<Vector2> PlacesAround(Vector2 middle, int count, float gap)
        {
            var places = Enumerable.Range(2, count * Tries).Select(i =>
            {
                var (sin, cos) = MathF.SinCos(i * Turn);
                return middle + new Vector2(cos, sin * 0.7f) * MathF.Sqrt(i) * gap * _unit;
            });
            return places.Where(HasRoom).Concat(Enumerable.Repeat(middle, count)).Take(count);
        }

        bool HasRoom(Vector2 place) =>
            isHome(place) && isHome(place - new Vector2(HalfPerson * _unit, 0)) && isHome(place + new Vector2(HalfPerson * _unit, 0));

        // They run around a bay, or around a corner of their neighbour's land.
        Vector2? TurnOfWay(Vector2 start, Vector2 end)
        {
            var (middle, way) = ((start + end) / 2, end - start);
            foreach (var detour in Detours)
                if (middle + detour * new Vector2(-way.Y, way.X) is var turn && IsOpen(start, turn) && IsOpen(turn, end))
                    return turn;

            return null;
        }

        bool IsOpen(Vector2 from, Vector2 to)
        {
            for (var step = 1; step <= Steps; step++)
                if (!isHome(Vector2.Lerp(from, to, (float)step / Steps)))
                    return false;

            return true;
        }
    }

    /// <summary>How many of them have risen, from 0 to 1.</summary>
    public float Risen { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>How much of the way to the capital lies behind them, from 0 to 1. Beyond that, they celebrate there.</summary>
    public float Way { get; set { if (field != value) { field = value; Redraw(); } } }

    /// <summary>How far they have given up, from 0 to 1: they lower their flags, and go home one after the other.</summary>
    public float Lost { get; set { if (field != value) { field = value; Redraw(); } } }

    public override SKRect PaintBounds { get; }

    protected override void Paint(Painter painter)
    {
        var canvas = painter.Canvas;
        foreach (var temple in _temples)
        {
            GoTo(canvas, temple);
            PaintTemple(canvas);
            canvas.Restore();
        }

        var saved = canvas.SaveCount;
        foreach (var person in _people)
        {
            var risen = Math.Clamp(Risen * (1 + Delay) - person.Patience * Delay, 0, 1);
            if (risen == 0)
                continue;

            var share = Math.Clamp(Way * (1 + Delay) - person.Patience * Delay, 0, 1);
            if (share > 0 && person.From == person.To)
                share = 1;

            var lost = Math.Clamp(Lost * (1 + Delay) - person.Patience * Delay, 0, 1);
            if (lost == 1)
                continue;

            var place = person.PlaceAt(share);
            var side = person.To.X < person.From.X ? -1 : 1;
            if (lost > 0)
            {
                // They scatter to both sides, but not into the sea.
                side = person.Number % 2 == 0 ? 1 : -1;
                var home = new Vector2(side * WayHome * _unit, 0);
                place += _isHome(place + home) ? home * lost : Vector2.Zero;
            }

            GoTo(canvas, place);
            if (lost > 0.5f)
                canvas.SaveLayer(Brushes.Tint(Colour.White.WithOpacity(2 - 2 * lost)));

            PaintPerson(canvas, person, share, risen, lost, side);
            canvas.RestoreToCount(saved);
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
    /// <param name="lost">How far he has given up.</param>
    /// <param name="side">1 looks to the right, -1 to the left.</param>
    private void PaintPerson(SKCanvas canvas, in Person person, float share, float risen, float lost, int side)
    {
        // Whoever has arrived jumps on the spot.
        var step = MathF.Sin((share < 1 ? share * 60 : Way * 26) + lost * 14 + person.Number);
        var leap = lost > 0 || share == 0 ? 0 : MathF.Abs(step) * (share < 1 ? 4 : Jump);
        canvas.DrawOval(0, 0, 7 * PersonSize, 2.8f * PersonSize, Brushes.Fill(Theme.Veil.WithOpacity(0.4f)));
        canvas.Translate(0, -leap);
        canvas.Scale(side * PersonSize, PersonSize * Ease.OutBack.At(risen));
        var coat = Coats[person.Number % Coats.Length];
        canvas.DrawLine(0, -10, 6 * step, 0, Brushes.Line(Theme.Border, 4, SKStrokeCap.Round));
        canvas.DrawLine(0, -10, -6 * step, 0, Brushes.Line(Theme.Border, 4, SKStrokeCap.Round));
        if (person.Number % 4 == 0)
        {
            canvas.Save();
            canvas.RotateDegrees(105 * Math.Min(lost * 3, 1), 7, -16);
            canvas.DrawLine(7, -16, 10, -44, Brushes.Line(Theme.Border, 2.5f, SKStrokeCap.Round));
            canvas.DrawRect(SKRect.Create(-9, -44 + step, 19, 12), Brushes.Fill(_colour.Towards(Colour.White, 0.25f)));
            canvas.DrawRect(SKRect.Create(-9, -44 + step, 19, 12), Brushes.Line(Theme.Border, 1.5f));
            canvas.Restore();
        }

        canvas.DrawLine(2, -19, 8, lost > 0 ? -12 : -24 - 2 * step, Brushes.Line(coat, 4, SKStrokeCap.Round));
        canvas.DrawRoundRect(-5, -23, 10, 15, 4, 4, Brushes.Fill(coat));
        canvas.DrawRoundRect(-5, -23, 10, 15, 4, 4, Brushes.Line(Theme.Border, 1.5f));
        canvas.DrawCircle(0.5f, -27, 5, Brushes.Fill(Skin));
        canvas.DrawCircle(0.5f, -27, 5, Brushes.Line(Theme.Border, 1.5f));
    }

    /// <param name="Turn">Where his way has its only bend.</param>
    /// <param name="Patience">From the first who rises to the last.</param>
    private readonly record struct Person(Vector2 From, Vector2 Turn, Vector2 To, float Patience, int Number)
    {
        public Vector2 PlaceAt(float share)
        {
            var (first, second) = (Vector2.Distance(From, Turn), Vector2.Distance(Turn, To));
            var gone = share * (first + second);
            return gone < first ? Vector2.Lerp(From, Turn, gone / first)
                : second > 0 ? Vector2.Lerp(Turn, To, (gone - first) / second)
                : To;
        }
    }
}
