using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;

namespace Client.Screens.Treasures;

/// <summary>Lamps around a frame. One warm light runs through them, and never flashes.</summary>
public sealed class LightParticlesView : Widget
{
    private const float Distance = 40;
    private const float Inset = 15;
    private const float Radius = 5;
    private const int Tail = 9;
    private const double SequentialInterval = 0.25;
    private const double FastInterval = SequentialInterval / 5;

    private static readonly Colour Off = Colour.Parse("#0E1622");
    private static readonly Colour On = Colour.Parse("#FFECC2");

    private int _first;

    public LightParticlesView() => Add(new Running());

    public bool IsFast { get; set; }

    protected override void Paint(Painter painter)
    {
        var (width, height) = (Size.X - 2 * Inset, Size.Y - 2 * Inset);
        var (across, down) = ((int)MathF.Round(width / Distance), (int)MathF.Round(height / Distance));
        var count = 2 * (across + down);
        for (var lamp = 0; lamp < count; lamp++)
        {
            var (x, y) = lamp switch
            {
                _ when lamp < across => ((float)lamp / across, 0f),
                _ when lamp < across + down => (1, (float)(lamp - across) / down),
                _ when lamp < 2 * across + down => (1 - (float)(lamp - across - down) / across, 1),
                _ => (0, 1 - (float)(lamp - 2 * across - down) / down),
            };
            (x, y) = (Inset + x * width, Inset + y * height);
            var behind = ((_first - lamp) % count + count) % count;
            var light = Math.Max(0, 1 - behind / (float)Tail);
            painter.Canvas.DrawCircle(x, y, Radius, Brushes.Fill(Off));
            if (light <= 0)
                continue;

            painter.Canvas.DrawCircle(x, y, Radius * 2, Brushes.Fill(On.WithOpacity(0.14f * light)));
            painter.Canvas.DrawCircle(x, y, Radius, Brushes.Fill(On.WithOpacity(light)));
        }
    }

    private sealed class Running : Component
    {
        private Clock _clock = null!;
        private double _passed;

        public void Construct(Clock clock) => _clock = clock;

        protected override void EachFrame()
        {
            var lamps = (LightParticlesView)Owner;
            var interval = lamps.IsFast ? FastInterval : SequentialInterval;
            _passed += _clock.UnscaledDeltaTime;
            if (_passed < interval)
                return;

            _passed %= interval;
            lamps._first++;
            lamps.Redraw();
        }
    }
}
