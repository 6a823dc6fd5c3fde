namespace Client.Map.Input;

/// <summary>Tells when the player used the interface, so that the click isn't taken for an order on the map.</summary>
public interface IMouseDetectUIInteractableElementsHandler
{
    /// <summary>The left button was released over a control of the screens.</summary>
    event Action? OnMouseClickedOverInteractableUI;

    /// <summary>The same, also for the controls that stand on the map.</summary>
    event Action? OnMouseClickedOverInteractableAnyUI;
}
