using Engine.Objects;
using Engine.Widgets;

namespace Engine.Input;

/// <summary>Finds who takes what the pointer does: the nearest one from the touched object upwards.</summary>
internal static class PointerTargets
{
    /// <returns>The object itself or its first working component that can take it.</returns>
    public static T? On<T>(SceneObject? touched)
        where T : class
    {
        if (touched is T self)
            return self;

        for (var i = 0; i < touched?.Components.Count; i++)
        {
            if (touched.Components[i] is T { } component && touched.Components[i].IsActive)
                return component;
        }

        return null;
    }

    /// <returns>Null also when the nearest one can't be used right now: it still stands in the way.</returns>
    public static (T Target, SceneObject Owner)? Above<T>(SceneObject? touched)
        where T : class
    {
        for (var above = touched; above is not null; above = above.Parent)
        {
            if (On<T>(above) is { } target)
                return above.GetInParents<Widget>()?.IsInteractable == false ? null : (target, above);
        }

        return null;
    }
}
