using System.Numerics;
using Driver;
using Engine.Motion.Particles;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Tests.Motion;

public sealed class ParticleTests : IDisposable
{
    private static readonly Emitter Burst = new()
    {
        Shape = ParticleShape.Dot,
        Burst = 8,
        Life = new(0.5f, 1),
        Speed = new(300, 300),
        Direction = 0,
        Spread = 0,
        Size = new(40, 40),
        FadeIn = 0,
        FadeOut = 0,
    };

    private readonly Player _player = new(1920, 1080);

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Particles_fly_are_seen_and_leave_nothing_behind()
    {
        var particles =
            Show(new ParticleSystem { Emitters = [Burst with { Start = Colour.Parse("#00FF00"), End = Colour.Parse("#00FF00") }] });
        particles.Play();
        _player.Wait(0.25);

        Assert.Equal(SKColors.Lime, ColourAt(960 + 75, 540));
        Assert.Equal(SKColors.Black, ColourAt(960, 540));

        _player.Wait(0.85);
        Assert.False(particles.IsPlaying);
        Assert.Equal(SKColors.Black, ColourAt(960 + 200, 540));
        Assert.False(_player.Program.Frame(0.01));
    }

    [Fact]
    public void A_trail_stays_where_it_was_let_go()
    {
        var particles = Show(new ParticleSystem { Emitters = [Burst with { Speed = default }], LeavesTrail = true });
        particles.Play();
        _player.Wait(0.1);

        particles.Offset = new Vector2(400, 0);
        _player.Wait(0.1);

        Assert.Equal(SKColors.White, ColourAt(960, 540));
        Assert.Equal(SKColors.Black, ColourAt(1360, 540));
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Particles_follow_the_game_unless_told_otherwise(bool unscaled, bool stillPlays)
    {
        var particles = Show(new ParticleSystem { Emitters = [Burst], UnscaleTime = unscaled });
        _player.Program.Loop.Clock.TimeScale = 0;
        particles.Play();

        _player.Wait(1.2);

        Assert.Equal(stillPlays, particles.IsPlaying);
    }

    private ParticleSystem Show(ParticleSystem particles)
    {
        particles.Anchors = Anchors.Centre;
        _player.Show(new Canvas { Children = [particles] });
        return particles;
    }

    private SKColor ColourAt(int x, int y)
    {
        _player.Frame(0);
        using var picture = _player.Look();
        return picture.GetPixel(x, y);
    }
}
