using System.Numerics;
using Engine.Display;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Randoms;
using Foundation.Values;
using Game.Military.War;
using SkiaSharp;

namespace Client.Map.Battles;

/// <summary>Missiles and their explosions. The picture at any moment follows from <see cref="Time"/> alone, so it may jump ahead.</summary>
internal class MissileField : Widget
{
    protected const float BlastSeconds = 0.95f;
    private const float DamageSeconds = 1.2f;

    /// <summary>Units by which the number of the damage rises.</summary>
    private const float DamageRise = 96;

    /// <summary>Numbers of one volley rise side by side, so that they don't overlap.</summary>
    private const int DamageLanes = 4;
    private const float LaneWidth = 62;
    private const int MostMissiles = 8;
    private const float RoomOfCrosshair = 60;

    /// <summary>Ways beside each other, of which neighbours in time take different ones.</summary>
    private const int Lanes = 5;

    /// <summary>The share of a rocket's way after which an interceptor meets it.</summary>
    private const float MeetingShare = 0.72f;

    protected static readonly Vector2 Middle = new(480, 320);

    private static readonly Colour Dot = Colour.White.WithOpacity(0.7f);
    private static readonly Colour DotEdge = Theme.Ground.WithOpacity(0.3f);
    private static readonly TextStyle DamageStyle = Text.BigFigure with { Colour = Colour.Parse("#F0503C"), Size = 26 };

    private readonly List<Shot> _missiles = [];
    private readonly List<(Shot Missile, Label Number)> _damages = [];
    private readonly Vector2 _middle;
    private readonly IRandomSource _chance;

    /// <param name="middle">Where on the map its middle lies.</param>
    public MissileField(Vector2 middle, IRandomSource chance)
    {
        (_middle, _chance) = (middle, chance);
        (Width, Height) = (Middle.X * 2, Middle.Y * 2);
    }

    /// <summary>Seconds since its first picture.</summary>
    public float Time
    {
        get;
        set
        {
            field = value;
            ShowTime();
            Redraw();
        }
    }

    public float FlightSeconds { get; init; } = 1.5f;

    /// <summary>A factor on the size of its missiles and explosions.</summary>
    public float MissileSize { get; init; } = 1;

    /// <summary>Seconds from one missile to the next.</summary>
    public float Interval { get; init; } = 0.1f;

    /// <summary>Units of the field by which each missile rises at least, however near its target is.</summary>
    public float LeastRise { get; init; }

    /// <summary>How far the ways of its missiles lie apart in their middle, as a share of their length.</summary>
    public float Spread { get; init; }

    /// <summary>Whether the damage is told where the missiles hit.</summary>
    public bool HasNumbers { get; init; } = true;

    /// <summary>When the last smoke is gone.</summary>
    public float End => _missiles.Count == 0 ? 0 : _missiles.Max(missile => missile.Start) + FlightSeconds + DamageSeconds;

    /// <summary>Whether it is large enough for words.</summary>
    public bool IsReadable { get; set; } = true;

    /// <summary>How many of its units a unit of the map takes up.</summary>
    public float MapUnit { get; set; } = 1;

    public override SKRect PaintBounds
    {
        get
        {
            // Only missiles and fires that are still visible enlarge the part that is drawn again.
            var bounds = FieldBounds;
            foreach (var missile in _missiles)
            {
                if (Time > missile.Start + FlightSeconds + BlastSeconds + 0.1f)
                    continue;

                var (from, to) = (Middle + missile.From * MapUnit, Middle + missile.To * MapUnit);
                var aside = 60 * MissileSize + Lanes / 2 * Spread * Vector2.Distance(from, to);
                bounds.Union(new SKRect(
                    Math.Min(from.X, to.X) - aside,
                    Math.Min(from.Y, to.Y) - RiseOf(from, to) - aside,
                    Math.Max(from.X, to.X) + aside,
                    Math.Max(from.Y, to.Y) + aside));
                if (missile.Answer is { } launcher)
                {
                    var answer = Middle + launcher * MapUnit;
                    bounds.Union(SKRect.Create(answer.X - 20, answer.Y - 20, 40, 40));
                }
            }

            return bounds;
        }
    }

    /// <summary>Where something is painted besides the missiles.</summary>
    protected virtual SKRect FieldBounds => new(0, 0, Middle.X * 2, Middle.Y * 2);

    /// <param name="answer">The colour of the defenders' interceptors.</param>
    /// <param name="aim">Where a missile is seen to hit that falls at a place of the map.</param>
    /// <param name="launcher">Where it is seen to start. Otherwise each of them starts at its own place.</param>
    /// <returns>When each of them hits.</returns>
    public float[] Fire(
        MissilesBattleResultData missiles, Colour colour, Colour answer, Func<Vector2, Vector2>? aim = null, Vector2? launcher = null)
    {
        var hits = new List<float>();
        var interceptors =
            missiles.DefenseMissilesSources.SelectMany(source => source.FiredMissiles).ToLookup(interceptor => interceptor.TargetMissile);
        foreach (var source in missiles.AttackMissilesSources)
        {
            foreach (var missile in source.FiredMissiles.Take(MostMissiles))
            {
                var kind = _missiles.Count;
                var shot = new Shot(
                    OnField(launcher ?? missile.GetStartPosition()),
                    OnField(aim?.Invoke(missile.TargetPosition) ?? missile.TargetPosition),
                    0.1f + kind % MostMissiles * Interval,
                    missile.IsHitedTarget,
                    Light(colour),
                    kind)
                {
                    // One that fails would only be a rocket without a meaning.
                    Answer = !missile.IsHitedTarget && interceptors[missile].FirstOrDefault() is { } interceptor
                        ? OnField(interceptor.GetStartPosition())
                        : null,
                    AnswerColour = Light(answer),
                };
                _missiles.Add(shot);
                if (!shot.IsHit)
                    continue;

                hits.Add(shot.Start + FlightSeconds);
                if (HasNumbers)
                    _damages.Add((shot, NewNumber(_chance.IntInclusive(10, 100))));
            }
        }

        return [.. hits];

        Vector2 OnField(Vector2 place) => new(place.X - _middle.X, _middle.Y - place.Y);

        static Colour Light(Colour colour) => colour.Towards(Colour.White, 0.35f);
    }

    /// <summary>A single missile that hits the middle.</summary>
    /// <param name="truck">The colour of the truck on which it waits for its start, if that is seen.</param>
    public void Fire(Vector2 from, Colour colour, Colour? truck) =>
        _missiles.Add(new Shot(new Vector2(from.X - _middle.X, _middle.Y - from.Y), Vector2.Zero, 0, IsHit: true, colour, Kind: 0)
        {
            Truck = truck,
        });

    /// <summary>How many missiles have hit by now.</summary>
    public int CountHits() => _missiles.Count(missile => missile.IsHit && Time >= missile.Start + FlightSeconds);

    protected virtual void ShowTime()
    {
        foreach (var (missile, number) in _damages)
            Rise(number, missile);
    }

    protected override void Paint(Painter painter)
    {
        painter.Canvas.Save();
        painter.Canvas.Translate(Middle.X, Middle.Y);
        foreach (var missile in _missiles)
            if (missile.IsHit && Time - missile.Start - FlightSeconds is > 0.3f and var passed)
            {
                var opacity = Math.Min(Math.Min(passed, End - Time) * 2, 1);
                BattleFigures.Stain(painter.Canvas, missile.To * MapUnit, 44 * MissileSize, missile.Kind, opacity);
            }

        PaintMissiles(painter.Canvas);
        painter.Canvas.Restore();
    }

    protected static void Burst(SKCanvas canvas, Vector2 place, float radius, int kind, float seconds)
    {
        if (seconds is > 0 and < BlastSeconds)
            BattleFigures.Explosion(canvas, place, radius, kind, seconds / BlastSeconds);
    }

    protected void PaintMissiles(SKCanvas canvas)
    {
        for (var i = 0; i < _missiles.Count; i++)
            PaintAim(canvas, i);

        foreach (var missile in _missiles)
            PaintMissile(canvas, missile);
    }

    /// <summary>Missiles that hit close together have one crosshair, until the first one hits.</summary>
    private void PaintAim(SKCanvas canvas, int index)
    {
        var missile = _missiles[index];
        var share = (Time - missile.Start) / FlightSeconds;
        if (!missile.IsHit || share is < 0 or >= 1)
            return;

        var size = MathF.Sqrt(MissileSize);
        for (var i = 0; i < index; i++)
            if (_missiles[i].IsHit && Vector2.Distance(_missiles[i].To, missile.To) * MapUnit < RoomOfCrosshair * size)
                return;

        BattleFigures.Crosshair(canvas, missile.To * MapUnit, Math.Min(share * 4, 1), size);
    }

    /// <summary>Only for show: the damage is worked out elsewhere.</summary>
    private Label NewNumber(int damage)
    {
        var number = new Label
        {
            Text = $"\u2212{damage}",
            Style = DamageStyle,
            Outline = Theme.Ground,
            OutlineWidth = 4,
            Anchors = Anchors.Centre,
            Active = false,
        };
        Add(number);
        return number;
    }

    private void Rise(Label number, Shot missile)
    {
        var passed = (Time - missile.Start - FlightSeconds) / DamageSeconds;
        number.Active = IsReadable && passed is > 0 and < 1;
        if (!number.Active)
            return;

        var (lane, place) = (missile.Kind % DamageLanes, missile.To * MapUnit);
        number.Offset = new Vector2(place.X + (lane - (DamageLanes - 1) / 2f) * LaneWidth, 44 + DamageRise * passed - place.Y);
        number.Alpha = (1 - passed) * 3;
    }

    private float RiseOf(Vector2 from, Vector2 to) => Math.Max(Vector2.Distance(from, to) * 0.16f, LeastRise);

    private void PaintMissile(SKCanvas canvas, Shot missile)
    {
        var passed = Time - missile.Start;

        // On its truck, it is seen before its start.
        if (missile.Truck is not null)
            passed = Math.Max(passed, 0);

        if (passed < 0)
            return;

        var arc = ArcOf(missile.From * MapUnit, missile.To * MapUnit, missile.Kind * 2 % Lanes - Lanes / 2);
        var end = missile.IsHit ? 1 : MeetingShare;
        var share = passed / FlightSeconds;
        if (missile.Answer is { } launcher)
            PaintAnswer(canvas, ArcOf(launcher * MapUnit, arc.At(MeetingShare)), missile.AnswerColour, share);

        if (share < end)
        {
            PaintWayAhead(canvas, arc, share);
            if (missile.Truck is { } truck)
                BattleFigures.MissileTruck(canvas, arc.From, arc.At(0.01f) - arc.From, truck, MissileSize);

            PaintFlight(canvas, arc, share, missile.Colour, 9);
            return;
        }

        Burst(canvas, arc.At(end), (missile.IsHit ? 44 : 24) * MissileSize, missile.Kind, passed - end * FlightSeconds);
    }

    /// <summary>An interceptor flies to where the rocket will be.</summary>
    private void PaintAnswer(SKCanvas canvas, Arc arc, Colour colour, float share)
    {
        const float launch = 0.3f;
        var flown = (share - launch) / (MeetingShare - launch);
        if (flown is > 0 and < 1)
            PaintFlight(canvas, arc, flown, colour, 6);
    }

    /// <summary>Dots lead to its target.</summary>
    private static void PaintWayAhead(SKCanvas canvas, Arc arc, float share)
    {
        const float gap = 14;
        const int mostDots = 80;
        var step = 1 / Math.Clamp(Vector2.Distance(arc.From, arc.To) / gap, 1, mostDots);
        for (var ahead = MathF.Ceiling((share + 0.03f) / step) * step; ahead < 1; ahead += step)
        {
            var dot = arc.At(ahead);
            canvas.DrawCircle(dot.X, dot.Y, 2.8f, Brushes.Fill(DotEdge));
            canvas.DrawCircle(dot.X, dot.Y, 1.7f, Brushes.Fill(Dot));
        }
    }

    /// <summary>A missile and its smoke, which grows thinner and paler behind it.</summary>
    private void PaintFlight(SKCanvas canvas, Arc arc, float share, Colour colour, float width)
    {
        // On light land, bright smoke is only seen with a dark edge.
        PaintSmoke(Theme.Ground, 0.3f, width + 5);
        PaintSmoke(colour, 0.75f, width);
        BattleFigures.Missile(canvas, arc.At(share), arc.At(share + 0.01f) - arc.At(share), colour, MissileSize);

        void PaintSmoke(Colour smoke, float opacity, float width)
        {
            const int legs = 14;
            var last = arc.At(share);
            for (var i = 1; i <= legs; i++)
            {
                var next = arc.At(Math.Max(share - i * 0.035f, 0));
                var near = 1 - (i - 1f) / legs;
                canvas.DrawLine(
                    last.X, last.Y, next.X, next.Y, Brushes.Line(smoke.WithOpacity(opacity * near), width * near * MissileSize));
                last = next;
            }
        }
    }

    /// <param name="lane">How many ways lie between it and the middle one.</param>
    private Arc ArcOf(Vector2 from, Vector2 to, int lane = 0) =>
        new(from, to, new Vector2(0, -RiseOf(from, to)) + lane * Spread * new Vector2(from.Y - to.Y, to.X - from.X));

    /// <summary>A way through the air.</summary>
    /// <param name="Bend">How far its middle lies beside the straight line.</param>
    private readonly record struct Arc(Vector2 From, Vector2 To, Vector2 Bend)
    {
        public Vector2 At(float share) => Vector2.Lerp(From, To, share) + 4 * share * (1 - share) * Bend;
    }

    /// <summary>A missile on its way. Both ends count in units of the map from the middle of the battle, y down.</summary>
    private readonly record struct Shot(Vector2 From, Vector2 To, float Start, bool IsHit, Colour Colour, int Kind)
    {
        /// <summary>Where the interceptor comes from that flies at it.</summary>
        public Vector2? Answer { get; init; }

        public Colour AnswerColour { get; init; }

        /// <summary>The colour of the truck that it starts from.</summary>
        public Colour? Truck { get; init; }
    }
}
