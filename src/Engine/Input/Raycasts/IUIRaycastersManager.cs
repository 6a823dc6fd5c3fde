using Engine.Widgets;

namespace Engine.Input.Raycasts;

/// <summary>Knows which canvases catch the pointer.</summary>
public interface IUIRaycastersManager
{
    event Action<Canvas>? OnEnabledUIRaycaster;
    event Action<Canvas>? OnDisabledUIRaycaster;

    void EnabledUIRaycaster(Canvas canvas);

    /// <summary>May be told twice for the same canvas.</summary>
    void DisabledUIRaycaster(Canvas canvas);
}
