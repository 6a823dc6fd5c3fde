using Engine.Motion.Particles;

namespace Engine.Motion.Animations;

/// <summary>Plays particles at a moment of an animation.</summary>
public sealed class ParticleSystemAnimationCallback : BaseAnimationCallback
{
    public required ParticleSystem ParticleSystem { get; init; }

    public override void Invoke() => ParticleSystem.Play();
}
