using Engine.Objects;

namespace Engine.Motion;

/// <summary>Ties tweens to the life of a component's object.</summary>
public static class TweenExtensions
{
    /// <summary>Makes the tween end when the object is destroyed.</summary>
    public static Tween Link(this Tween tween, Component? owner) => owner is null ? tween : tween.Link(owner.Owner);

    /// <summary>Makes the tween end when the object is switched off.</summary>
    public static Tween LinkOnDisable(this Tween tween, Component? owner) => tween.LinkOnDisable(owner?.Owner);

    /// <summary>Ends every tween of the component's object and of all below it, hidden ones included.</summary>
    public static void KillAllTweensInHierarchy(this Component? component, bool complete = false)
    {
        if (component?.Owner is { Scene.Container: { } services } owner)
            services.Find<Tweens>()?.KillBelow(owner, complete);
    }
}
