using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;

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

/// <inheritdoc cref="IUIRaycastersManager"/>
public sealed class UIRaycastersManager : Component, IUIRaycastersManager
{
    public event Action<Canvas>? OnEnabledUIRaycaster;
    public event Action<Canvas>? OnDisabledUIRaycaster;

    public void EnabledUIRaycaster(Canvas canvas) => OnEnabledUIRaycaster?.Invoke(canvas);

    public void DisabledUIRaycaster(Canvas canvas) => OnDisabledUIRaycaster?.Invoke(canvas);
}

/// <summary>Reports when its canvas is switched on and off.</summary>
public sealed partial class UIRaycastStateSender : Component
{
    [Service] private IUIRaycastersManager _uiRaycastersManager;

    /// <summary>The canvas it stands on, unless another is given.</summary>
    public Canvas? UiRaycaster { get; set; }

    private Canvas Reported => UiRaycaster ??= Owner.Get<Canvas>() ?? (Canvas)Owner;

    protected override void WhenEnabled() => _uiRaycastersManager.EnabledUIRaycaster(Reported);

    protected override void WhenDisabled() => _uiRaycastersManager.DisabledUIRaycaster(Reported);

    protected override void WhenDestroyed() => _uiRaycastersManager.DisabledUIRaycaster(Reported);
}
