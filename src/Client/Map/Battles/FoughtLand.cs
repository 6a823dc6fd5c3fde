using System.Numerics;
using Client.Map.Ground;
using Engine.Display;
using Engine.Widgets;
using Foundation.Values;
using Geography;
using SkiaSharp;

namespace Client.Map.Battles;

/// <summary>The country that is fought for. The attacker's colour advances over it behind a slanted front that bends forwards.</summary>
internal sealed class FoughtLand : Widget
{
    /// <summary>Two bright stripes run ahead of the attacker's colour. Their widths, as shares of the way over the country.</summary>
    private const float Stripe = 0.012f;
    private const float SecondStripe = 0.02f;

    /// <summary>How far the middle of the front runs ahead of its ends, as a share of the way.</summary>
    private const float Bend = 0.08f;

    /// <summary>How much a light covers the relief.</summary>
    private const float Glow = 0.5f;

    private static readonly Colour Coast = Colour.Parse("#F7F8FA");

    /// <summary>Seen from afar, the front glows. The widths of its light in units of the screen, and how strong each is.</summary>
    private static readonly (float Width, float Strength)[] Embers = [(11, 0.13f), (6.5f, 0.22f), (3, 0.5f)];
    private static readonly Colour Ember = Colour.Parse("#A8352B");

    /// <summary>How far the front seen from afar sways, as a share of the way, and how often it does on its way.</summary>
    private const float Sway = 0.014f;
    private const float Sways = 25;
    private const int PointsOfFront = 72;

    /// <summary>Units of the screen. On smaller land, the swords tell of the battle, and below the second size nothing else does.</summary>
    private const float Small = 90;
    private const float Tiny = 40;

    private readonly MapCountry _country;
    private readonly MapRegion _part;
    private readonly MapDetail _detail;
    private readonly SKColor[] _colours;
    private readonly SKPath _strip = new();
    private readonly SKPath _shape = new() { FillType = SKPathFillType.EvenOdd };
    private readonly SKPath _coast = new();
    private readonly SKPath _lakes = new();
    private readonly SKPath _front = new();
    private readonly SKPaint _paint = new() { IsAntialias = true };

    /// <summary>Grey in the middle leaves a colour as it is, darker and lighter grey shade it.</summary>
    private readonly SKPaint _shading = new() { BlendMode = SKBlendMode.HardLight };
    private readonly Vector2 _way;
    private readonly float _near;
    private readonly float _length;

    /// <summary>Farther away than all of its islands, as a multiple of the way over the part that is fought for.</summary>
    private readonly float _beyond;

    /// <summary>The sides of the country, across the way of the attack.</summary>
    private readonly float _left;
    private readonly float _right;

    /// <summary>From the springs to the farthest coast.</summary>
    private readonly float _reach;

    /// <summary>Units of the map for each pixel when the shape was made.</summary>
    private float _pixel;
    private float _coastPixel;
    private float _unitOfLakes;

    /// <summary>The colour of the country when the battle began.</summary>
    private Colour _before;
    private GameMap _map = null!;
    private Stage _stage = null!;

    /// <param name="way">The direction of the attack. His colour begins on the opposite side.</param>
    /// <param name="part">The island that the front crosses. Null for the largest one.</param>
    public FoughtLand(WorldMap world, MapCountry country, Vector2 way, Colour attacker, Colour defender, MapRegion? part = null)
    {
        (_country, _part, _detail) = (country, part ?? country.MainRegion, world.Details[0]);
        LocalPosition = new Vector3(0, 0, MapDepth.FoughtLand);
        (Width, Height) = (0, 0);
        var (mine, theirs) = (Brushes.ToSkia(attacker), Brushes.ToSkia(defender));
        var (bright, pale) = (
            Brushes.ToSkia(attacker.Towards(Colour.White, 0.6f)),
            Brushes.ToSkia(defender.Towards(attacker.Towards(Colour.White, 0.45f), 0.5f)));
        _colours = [mine, bright, pale, theirs];

        _way = Vector2.Normalize(way);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var point in _part.Ring.Span)
        {
            var place = new Vector2(Vector2.Dot(point, _way), Vector2.Dot(point, Across));
            (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
        }

        (_near, _length, _left, _right) = (low.X, Math.Max(high.X - low.X, 0.001f), low.Y, high.Y);
        _beyond = 2 + (country.Bounds.Width + country.Bounds.Height) / _length;
    }

    /// <summary>How much of the country the attacker holds, from 0 to 1.</summary>
    public float Taken
    {
        get;
        set
        {
            if (field == value)
                return;

            // A large country fills the window, and only the strip at the front changes.
            var (before, now) = (FrontAt(field), FrontAt(value));
            field = value;
            Redraw(Springs.Count > 0 ? PaintBounds : SKRect.Intersect(
                StripBetween(Math.Min(before, now), Math.Max(before, now) + Stripe + SecondStripe).Bounds, PaintBounds));
        }
    }

    /// <summary>
    /// Whether the defender's colour is a light that lets the relief be seen, and the attacker's that of the land itself, which needs no
    /// paint.
    /// </summary>
    public bool IsLight { get; init; }

    /// <summary>
    /// How much of the paint is seen, from 0 to 1. Below it the land looks as always, and what the attacker holds has the
    /// <see cref="ColourFromAfar"/>.
    /// </summary>
    public float Nearness { get; set { if (field != value) { field = value; Redraw(); } } } = 1;

    public Colour ColourFromAfar { get; init; }

    /// <summary>Places from which the attacker's colour spreads in circles. Without any, it comes from the side of the attack.</summary>
    public IReadOnlyList<Vector2> Springs
    {
        get;
        init
        {
            field = value;
            foreach (var point in _part.Ring.Span)
                _reach = Math.Max(_reach, value.Min(spring => Vector2.Distance(spring, point)));
        }
    }
    = [];

    public float Opacity { get; set { if (field != value) { field = value; Redraw(); } } } = 1;

    /// <returns>Which share of the land the attacker holds when he has come to this place, from 0 to 1.</returns>
    public float TakenAt(Vector2 place) => Math.Clamp(
        (Springs.Min(spring => Vector2.Distance(place, spring)) / _reach + Bend) / (1 + Stripe + SecondStripe + Bend), 0, 1);

    private float PaintOpacity => Opacity * Nearness;

    private Vector2 Across => new(-_way.Y, _way.X);

    public override SKRect PaintBounds
    {
        get
        {
            var bounds = _country.Bounds;
            var edge = _pixel * 4;
            return new SKRect(bounds.Left - edge, -bounds.Top - edge, bounds.Right + edge, -bounds.Bottom + edge);
        }
    }

    protected override void AttachedToScene()
    {
        base.AttachedToScene();
        (_map, _stage) = (Scene!.Container.Get<GameMap>(), Scene.Container.Get<Stage>());
        _before = _map.Ground.ColourOf(_country);
    }

    protected override void Paint(Painter painter)
    {
        var pixel = 1 / Math.Max(painter.Canvas.TotalMatrix.ScaleX, 0.001f);
        if (_pixel == 0 || pixel < _pixel * 0.7f || pixel > _pixel * 1.5f)
            Trace(pixel);

        if (Nearness < 1)
            PaintFromAfar(painter.Canvas, pixel * _stage.PixelsPerUnit);

        if (Nearness == 0)
            return;

        PaintSides(painter.Canvas);
        if (_coastPixel != pixel)
            TraceCoast(pixel);

        painter.Canvas.DrawPath(_coast, Brushes.Fill(Coast.WithOpacity(0.85f * PaintOpacity)));
    }

    /// <param name="unit">Units of the map for each unit of the screen.</param>
    private void PaintFromAfar(SKCanvas canvas, float unit)
    {
        var size = Math.Max(_part.Bounds.Width, _part.Bounds.Height) / unit;
        var clearness = Math.Clamp((size - Tiny) / (Small - Tiny), 0, 1);

        // In the end the land gets the colour of its new owner by itself.
        if (clearness == 0 || Taken <= 0 || (Taken >= 1 && _map.Ground.ColourOf(_country) != _before))
            return;

        if (_unitOfLakes != unit)
            TraceLakes(unit);

        TraceFront();
        canvas.Save();
        if (!_lakes.IsEmpty)
            canvas.ClipPath(_lakes, SKClipOperation.Difference);

        if (Taken < 1)
            canvas.ClipPath(_front);

        // The land keeps its relief and its borders: first it gets the other colour, then the light that belongs to it.
        var (now, next) = (LightOf(_map.Ground.ColourOf(_country)), LightOf(ColourFromAfar));
        Fill(SKBlendMode.Color, Brushes.ToSkia(ColourFromAfar), 1);
        Fill(
            SKBlendMode.SrcOver,
            next > now ? SKColors.White : SKColors.Black,
            next > now ? (next - now) / (byte.MaxValue - now) : 1 - next / now);
        canvas.Restore();
        if (Taken >= 1)
            return;

        canvas.Save();
        canvas.ClipPath(_shape);
        foreach (var (width, strength) in Embers)
            canvas.DrawPath(_front, Brushes.Line(
                Ember.WithOpacity(strength * clearness * Opacity), width * (0.4f + 0.6f * clearness) * unit));

        canvas.Restore();

        void Fill(SKBlendMode mode, SKColor colour, float share)
        {
            (_paint.BlendMode, _paint.Color) = (mode, colour.WithAlpha((byte)(byte.MaxValue * share * clearness * Opacity)));
            canvas.DrawPath(_shape, _paint);
        }

        static float LightOf(Colour colour) => Math.Max(0.3f * colour.Red + 0.59f * colour.Green + 0.11f * colour.Blue, 1);
    }

    /// <summary>A circle around the first spring that is never quite round, nor quite still.</summary>
    private void TraceFront()
    {
        var (spring, radius, phase) = (Springs[0], Math.Max(FrontAt(Taken), 0), Taken * Sways);
        _front.Rewind();
        var last = At(PointsOfFront - 1);
        var start = At(0);
        _front.MoveTo((last.X + start.X) / 2, (last.Y + start.Y) / 2);
        for (var i = 0; i < PointsOfFront; i++)
        {
            var (point, next) = (At(i), At(i + 1));
            _front.QuadTo(point, new SKPoint((point.X + next.X) / 2, (point.Y + next.Y) / 2));
        }

        _front.Close();

        SKPoint At(int i)
        {
            var angle = i % PointsOfFront * MathF.Tau / PointsOfFront;
            var sway = MathF.Sin(5 * angle + phase) + MathF.Sin(11 * angle - 1.7f * phase) + 0.5f * MathF.Sin(17 * angle + 2.3f * phase);
            var (sin, cos) = MathF.SinCos(angle);
            var reach = Math.Max(radius + Sway * sway, 0) * _reach;
            return new SKPoint(spring.X + cos * reach, -spring.Y - sin * reach);
        }
    }

    private void PaintSides(SKCanvas canvas)
    {
        // Plain areas side by side: a gradient would have to be worked out for each pixel, which takes many times as long.
        var front = FrontAt(Taken);
        ReadOnlySpan<float> edges = [-_beyond, front, front + Stripe, front + Stripe + SecondStripe, _beyond];

        // Circles lie on each other. When all is taken, the other colours would be seen below the fading last one.
        for (var i = Springs.Count > 0 && Taken >= 1 ? 0 : _colours.Length - 1; i >= (IsLight ? 1 : 0); i--)
        {
            canvas.Save();
            if (Springs.Count == 0)
                canvas.ClipPath(StripBetween(edges[i], edges[i + 1]));
            else if (i < _colours.Length - 1)
                canvas.ClipPath(CirclesTo(edges[i + 1]));

            // The front would strike a name through. Through a light, letters are read, and a gap in it would look like a notch.
            if (!IsLight && i is 1 or 2)
                _map.Room.CutNames(canvas, PaintBounds);

            if (IsLight)
                Fill(SKBlendMode.Color, PaintOpacity);

            Fill(SKBlendMode.SrcOver, IsLight ? Glow * PaintOpacity : PaintOpacity);
            canvas.Restore();

            void Fill(SKBlendMode mode, float opacity)
            {
                (_paint.BlendMode, _paint.Color) = (mode, _colours[i].WithAlpha((byte)(_colours[i].Alpha * opacity)));
                canvas.DrawPath(_shape, _paint);
            }
        }

        if (!IsLight)
            Shade(canvas);
    }

    /// <summary>Lets the mountains be seen through the paint.</summary>
    private void Shade(SKCanvas canvas)
    {
        _shading.Color = SKColors.White.WithAlpha((byte)(byte.MaxValue * PaintOpacity));
        canvas.Save();
        canvas.ClipPath(_shape);
        _map.Ground.PaintMountains(canvas, _shading);
        canvas.Restore();
    }

    /// <summary>The ends of the front. All of it is outside of the country at the beginning and at the end.</summary>
    private float FrontAt(float taken) => taken switch
    {
        // Islands beyond both ends fall with the first step and the last one.
        <= 0 => 1 - _beyond,
        >= 1 => _beyond - 1,
        _ => taken * (1 + Stripe + SecondStripe + Bend) - Stripe - SecondStripe - Bend,
    };

    /// <summary>The land around all springs.</summary>
    private SKPath CirclesTo(float front)
    {
        _strip.Rewind();
        foreach (var spring in Springs)
            _strip.AddCircle(spring.X, -spring.Y, Math.Max(front, 0) * _reach);

        return _strip;
    }

    /// <summary>The land between two positions of the front, which are shares of the way over the country.</summary>
    private SKPath StripBetween(float first, float last)
    {
        // Islands may lie far beside the main land.
        var bounds = PaintBounds;
        var (beyond, middle) = (bounds.Width + bounds.Height, (_left + _right) / 2);
        _strip.Rewind();
        _strip.MoveTo(At(first, _left - beyond));
        _strip.LineTo(At(first, _left));
        _strip.QuadTo(At(first + 2 * Bend, middle), At(first, _right));
        _strip.LineTo(At(first, _right + beyond));
        _strip.LineTo(At(last, _right + beyond));
        _strip.LineTo(At(last, _right));
        _strip.QuadTo(At(last + 2 * Bend, middle), At(last, _left));
        _strip.LineTo(At(last, _left - beyond));
        _strip.Close();
        return _strip;

        SKPoint At(float share, float across)
        {
            var place = _way * (_near + _length * share) + Across * across;
            return new SKPoint(place.X, -place.Y);
        }
    }

    /// <summary>Tracing the coast takes longer than filling it, and is only needed again after a zoom.</summary>
    private void TraceCoast(float pixel)
    {
        _coastPixel = pixel;
        using var line = new SKPaint { IsStroke = true, StrokeWidth = Math.Min(pixel * 2.5f, 0.12f), StrokeJoin = SKStrokeJoin.Bevel };
        line.GetFillPath(_shape, _coast, 1 / pixel);
    }

    /// <summary>Leaves out points that are closer together than a pixel.</summary>
    private void Trace(float pixel)
    {
        _pixel = pixel;
        _shape.Reset();

        // Lines around hundreds of islets would merge into a white blot.
        foreach (ref readonly var ring in _detail.RingsOf(_country))
            if (_shape.IsEmpty || IsSeen(ring))
                Add(ring, _shape, pixel);

        bool IsSeen(in MapRing ring) => Math.Max(ring.Bounds.Width, ring.Bounds.Height) >= pixel * 8;
    }

    /// <summary>Those that the map shows at this distance.</summary>
    private void TraceLakes(float unit)
    {
        _unitOfLakes = unit;
        _lakes.Reset();
        foreach (ref readonly var lake in _detail.Lakes)
            if (lake.Bounds.Overlaps(_country.Bounds) && _detail.WidthOf(lake) >= unit * BorderInk.NarrowestLakeOnScreen)
                Add(lake, _lakes, _pixel);
    }

    private void Add(in MapRing ring, SKPath path, float pixel)
    {
        var points = _detail.PointsOf(ring);
        var last = points[0];
        path.MoveTo(last.X, -last.Y);
        foreach (var point in points)
        {
            if (Vector2.DistanceSquared(point, last) < pixel * pixel)
                continue;

            path.LineTo(point.X, -point.Y);
            last = point;
        }

        path.Close();
    }
}

/// <summary>Darkens the rest of the world during a battle.</summary>
internal sealed class WorldVeil : Widget
{
    public WorldVeil()
    {
        (Width, Height) = (0, 0);
        LocalPosition = new Vector3(0, 0, MapDepth.Veils);
    }

    public Colour Colour { get; init; } = Theme.Veil.WithOpacity(0.42f);

    public float Opacity { get; set { if (field != value) { field = value; Redraw(); } } }

    // Wider than any window shows the world.
    public override SKRect PaintBounds => new(-1000, -1000, 1000, 1000);

    protected override void Paint(Painter painter) =>
        painter.Canvas.DrawRect(PaintBounds, Brushes.Fill(Colour.WithOpacity(Colour.Alpha / 255f * Opacity)));
}
