using Engine.Objects;
using Engine.Widgets;

namespace Engine.Input.Raycasts;

/// <inheritdoc cref="IUIRaycastersManager"/>
public sealed class UIRaycastersManager : Component, IUIRaycastersManager
{
    public event Action<Canvas>? OnEnabledUIRaycaster;
    public event Action<Canvas>? OnDisabledUIRaycaster;

    public void EnabledUIRaycaster(Canvas canvas) => OnEnabledUIRaycaster?.Invoke(canvas);

    public void DisabledUIRaycaster(Canvas canvas) => OnDisabledUIRaycaster?.Invoke(canvas);
}
