namespace Game.Progress.Tutorial;

/// <inheritdoc cref="ITutorialPopupRules"/>
public sealed class TutorialPopupRules : ITutorialPopupRules
{
    private readonly HashSet<Type> _allowed = [];

    public bool IsPopupAllowed(Type popup) => _allowed.Contains(popup);

    public bool IsPopupAllowed<T>() => IsPopupAllowed(typeof(T));

    public void AllowPopup<T>() => _allowed.Add(typeof(T));

    public void DisallowPopup<T>() => _allowed.Remove(typeof(T));

    public void ResetAllowedPopups() => _allowed.Clear();
}
