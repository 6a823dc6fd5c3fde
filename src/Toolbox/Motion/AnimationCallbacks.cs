using Engine.Motion.Particles;
using Engine.Objects;

namespace Toolbox.Motion;

/// <summary>Something that happens at a moment of an animation.</summary>
public abstract class BaseAnimationCallback : Component
{
    public abstract void Invoke();
}

/// <summary>Plays particles at a moment of an animation.</summary>
public sealed class ParticleSystemAnimationCallback : BaseAnimationCallback
{
    public required ParticleSystem ParticleSystem { get; init; }

    public override void Invoke() => ParticleSystem.Play();
}

/// <summary>What a named animation calls when its particles are due.</summary>
public sealed class PlayParticleSystemOnAnimationTrigger : Component
{
    public required ParticleSystem ParticleSystem { get; init; }

    public void FireAnimation() => ParticleSystem.Play();
}
