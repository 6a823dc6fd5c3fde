namespace Game.Progress.Tutorial;

/// <summary>The pop-ups that may open while the player is being taught. Only the exact type counts.</summary>
public interface ITutorialPopupRules
{
    bool IsPopupAllowed(Type popup);

    bool IsPopupAllowed<T>();

    void AllowPopup<T>();

    void DisallowPopup<T>();

    void ResetAllowedPopups();
}
