using Engine.Objects;

namespace Engine.Motion;

/// <summary>Which tweens somebody wants to end: those of one target or identifier, or all that have to do with a subtree.</summary>
internal readonly record struct TweenSearch(object? Key, SceneObject? Subtree)
{
    internal bool Matches(TweenNode tween) => Subtree is null
        ? ReferenceEquals(tween.Target, Key) || Equals(tween.Id, Key)
        : IsBelow(tween.Target) || IsBelow(tween.Owner);

    private bool IsBelow(object? thing)
    {
        for (var place = thing as SceneObject ?? (thing as Component)?.Owner; place is not null; place = place.Parent)
        {
            if (place == Subtree)
                return true;
        }

        return false;
    }
}
