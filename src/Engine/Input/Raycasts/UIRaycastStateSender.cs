using Engine.Objects;
using Engine.Widgets;

namespace Engine.Input.Raycasts;

/// <summary>Reports when its canvas is switched on and off.</summary>
public sealed class UIRaycastStateSender : Component
{
    private IUIRaycastersManager _uiRaycastersManager = null!;

    /// <summary>The canvas it stands on, unless another is given.</summary>
    public Canvas? UiRaycaster { get; set; }

    private Canvas Reported => UiRaycaster ??= Owner.Get<Canvas>() ?? (Canvas)Owner;

    public void Construct(IUIRaycastersManager uiRaycastersManager) => _uiRaycastersManager = uiRaycastersManager;

    protected override void WhenEnabled() => _uiRaycastersManager.EnabledUIRaycaster(Reported);

    protected override void WhenDisabled() => _uiRaycastersManager.DisabledUIRaycaster(Reported);

    protected override void WhenDestroyed() => _uiRaycastersManager.DisabledUIRaycaster(Reported);
}
