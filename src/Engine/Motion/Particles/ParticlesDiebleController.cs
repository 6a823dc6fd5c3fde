using Engine.Objects.Creation;
using Foundation.Time;

namespace Engine.Motion.Particles;

/// <summary>Ends with particles: whoever waits for the end goes on when the last of them is gone.</summary>
public sealed class ParticlesDiebleController : BaseDieable
{
    private int _ending;

    public IReadOnlyList<ParticleSystem> ParticleSystems { get; init; } = [];

    protected override void PlayEnding() => End(++_ending).Forget();

    private async Task End(int ending)
    {
        foreach (var particles in ParticleSystems)
            particles.Play();

        // Hidden or destroyed on the way, it has no ending to show any more, and nobody may wait for it.
        await Frames.Next();
        await Frames.Until(() => ending != _ending || !IsActive || !ParticleSystems.Any(particles => particles.IsPlaying));
        if (ending == _ending)
            TellDied();
    }
}
