using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>A small animation that others start without knowing what it does.</summary>
public abstract class BaseAnimation : Component
{
    public abstract bool IsPlaying { get; }

    public abstract void Play();

    public abstract void Stop();
}
