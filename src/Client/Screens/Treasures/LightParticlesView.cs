using Engine.Display;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;

namespace Client.Screens.Treasures;

/// <summary>Rivets around the lock of a strongbox. The lamp of the submarine passes over them.</summary>
public sealed partial class LightParticlesView : Widget
{
    /// <summary>Units from one rivet to the next.</summary>
    private const float Distance = 40;
    private const float Inset = 15;
    private const float Radius = 5;

    /// <summary>Rivets behind the lamp that still glow.</summary>
    private const int Tail = 9;
    private const double SequentialInterval = 0.25;
    private const double FastInterval = SequentialInterval / 5;

    private static readonly Colour Off = Colour.Parse("#1A2536");
    private static readonly Colour On = Colour.Parse("#8FA3BF");

    private int _first;

    public LightParticlesView() => Add(new Running());

    public bool IsFast { get; set; }

    protected override void Paint(Painter painter)
    {
        var (width, height) = (Size.X - 2 * Inset, Size.Y - 2 * Inset);
        var (across, down) = ((int)MathF.Round(width / Distance), (int)MathF.Round(height / Distance));
        var count = 2 * (across + down);
        for (var rivet = 0; rivet < count; rivet++)
        {
            var (x, y) = rivet switch
            {
                _ when rivet < across => ((float)rivet / across, 0f),
                _ when rivet < across + down => (1, (float)(rivet - across) / down),
                _ when rivet < 2 * across + down => (1 - (float)(rivet - across - down) / across, 1),
                _ => (0, 1 - (float)(rivet - 2 * across - down) / down),
            };
            (x, y) = (Inset + x * width, Inset + y * height);
            var behind = ((_first - rivet) % count + count) % count;
            var light = Math.Max(0, 1 - behind / (float)Tail);
            painter.Canvas.DrawCircle(x, y, Radius, Brushes.Fill(Off));
            if (light <= 0)
                continue;

            painter.Canvas.DrawCircle(x, y, Radius, Brushes.Fill(On.WithOpacity(light)));
        }
    }

    private sealed partial class Running : Component
    {
        [Service] private Clock _clock;
        private double _passed;

        protected override void EachFrame()
        {
            var rivets = (LightParticlesView)Owner;
            var interval = rivets.IsFast ? FastInterval : SequentialInterval;
            _passed += _clock.UnscaledDeltaTime;
            if (_passed < interval)
                return;

            _passed %= interval;
            rivets._first++;
            rivets.Redraw();
        }
    }
}
