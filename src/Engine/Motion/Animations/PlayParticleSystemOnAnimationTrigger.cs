using Engine.Motion.Particles;
using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>What a named animation calls when its particles are due.</summary>
public sealed class PlayParticleSystemOnAnimationTrigger : Component
{
    public required ParticleSystem ParticleSystem { get; init; }

    public void FireAnimation() => ParticleSystem.Play();
}
