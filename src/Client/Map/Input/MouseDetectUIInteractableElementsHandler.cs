using Engine.Input;
using Engine.Input.Raycasts;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using SkiaSharp;

namespace Client.Map.Input;

/// <summary>Raised when the player has used a control, so that the click doesn't count as an order on the map.</summary>
public interface IMouseDetectUIInteractableElementsHandler
{
    /// <summary>The left button was released over a control of the screens.</summary>
    event Action? OnMouseClickedOverInteractableUI;

    /// <summary>The same, also for the controls that stand on the map.</summary>
    event Action? OnMouseClickedOverInteractableAnyUI;
}

/// <inheritdoc cref="IMouseDetectUIInteractableElementsHandler"/>
public sealed partial class MouseDetectUIInteractableElementsHandler
    : Component, IMouseDetectUIInteractableElementsHandler, IRaycastListener
{
    /// <summary>The cursor with the highest priority is shown.</summary>
    private const int CursorPriority = 2;

    [Service] private Pointer _pointer;
    [Service] private IMouseCursorManager? _cursors;
    [Service] private IRaycastObservable _raycasts;
    private bool _isOverInteractableUI;
    private bool _isOverInteractableAnyUI;

    public event Action? OnMouseClickedOverInteractableUI;

    public event Action? OnMouseClickedOverInteractableAnyUI;

    /// <summary>The cursor over a control, if it is different there.</summary>
    public SKImage? MouseTexture { get; init; }

    public void OnRaycastSent(IReadOnlyList<Widget> hits)
    {
        for (var i = 0; i < hits.Count; i++)
        {
            if (hits[i].GetInParents<Control>() is not { IsInteractable: true })
                continue;

            _isOverInteractableUI = hits[i].InputLayer == InputLayer.UI;
            _isOverInteractableAnyUI = hits[i].InputLayer is InputLayer.UI or InputLayer.MapUI;
            if (_isOverInteractableAnyUI)
                return;
        }

        // Over a disabled control the last answer stays, until nothing lies under the pointer.
        if (hits.Count == 0)
            _isOverInteractableUI = _isOverInteractableAnyUI = false;
    }

    protected override void WhenCreated() => _raycasts.Register(this);

    protected override void EachFrameLate()
    {
        if (_isOverInteractableAnyUI && MouseTexture is { } cursor)
            _cursors?.SetMouseCursorTexture(this, cursor, CursorPriority);
        else
            _cursors?.ResetMouseCursorTexture(this);

        if (!_pointer.WentUp(PointerButton.Left))
            return;

        if (_isOverInteractableUI)
            OnMouseClickedOverInteractableUI?.Invoke();

        if (_isOverInteractableAnyUI)
            OnMouseClickedOverInteractableAnyUI?.Invoke();
    }

    protected override void WhenDestroyed() => _raycasts.Unregister(this);
}
