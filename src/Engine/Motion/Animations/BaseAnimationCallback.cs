using Engine.Objects;

namespace Engine.Motion.Animations;

/// <summary>Something that happens at a moment of an animation.</summary>
public abstract class BaseAnimationCallback : Component
{
    public abstract void Invoke();
}
