using System.Numerics;
using Driver;
using Engine.Input.Detectors;
using Engine.Motion.Particles;
using Engine.Objects;
using Engine.Objects.Creation;
using Engine.Widgets;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Tests.Motion;

public sealed class ParticleTests : IDisposable
{
    private static readonly Emitter Burst = new()
    {
        Shape = ParticleShape.Dot, Burst = 8, Life = new(0.5f, 1), Speed = new(300, 300), Direction = 0, Spread = 0, Size = new(40, 40), FadeIn = 0, FadeOut = 0,
    };

    private readonly Player _player = new(1920, 1080);

    public void Dispose() => _player.Dispose();

    [Fact]
    public void Particles_fly_are_seen_and_leave_nothing_behind()
    {
        var particles = Show(new ParticleSystem { Emitters = [Burst with { Start = Colour.Parse("#00FF00"), End = Colour.Parse("#00FF00") }] });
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

    [Fact]
    public void A_played_effect_ends_and_gives_itself_back()
    {
        var particles = new ParticleSystem { Emitters = [Burst] };
        var destroyer = new Returned();
        var controller = new ParticleSystemController { ParticleSystem = particles, Destroyer = destroyer };
        particles.Add(destroyer);
        particles.Add(controller);
        Show(particles);

        var playing = controller.PlayAsync(returnWhenDone: true);
        _player.Wait(0.4);
        Assert.Equal((false, 0), (playing.IsCompleted, destroyer.Times));

        _player.Wait(0.8);
        Assert.Equal((true, 1), (playing.IsCompleted, destroyer.Times));
    }

    [Fact]
    public void An_ending_that_starts_twice_is_told_once_and_nobody_waits_forever()
    {
        var particles = new ParticleSystem { Emitters = [Burst] };
        var ending = new ParticlesDiebleController { ParticleSystems = [particles] };
        particles.Add(ending);
        Show(particles);
        var (starts, ends, calls) = (0, 0, 0);
        ending.OnStartedDie += () => starts++;
        ending.OnDied += () => ends++;

        ending.Die(onCompleted: () => calls++);
        _player.Wait(0.3);
        ending.Die(onCompleted: () => calls++);
        _player.Wait(1.5);

        Assert.Equal((2, 1, 2), (starts, ends, calls));
    }

    [Fact]
    public void What_a_particle_reaches_is_detected_once()
    {
        var detector = new ParticleColliderDetector2D();
        var particles = new ParticleSystem { Emitters = [Burst], Components = [detector] };
        var (hit, far) = (new Collider2D { Radius = 10 }, new Collider2D { Radius = 10 });
        var detected = 0;
        detector.OnDetected += _ => detected++;
        _player.Show(
            particles, new SceneObject { Position = new Vector3(100, 0, 0), Components = [hit] }, new SceneObject { Position = new Vector3(0, 100, 0), Components = [far] });

        particles.Play();
        _player.Wait(0.5);

        Assert.Equal([hit], detector.DetectedColliders);
        Assert.Equal(1, detected);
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

    private sealed class Returned : BaseObjectDestroyer
    {
        public int Times { get; private set; }

        public override void TryPush() => Times++;
    }
}
