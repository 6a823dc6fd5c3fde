namespace Game.Progress.Tutorial;

/// <summary>The screens that may open during a lesson. Only the exact type counts.</summary>
public interface ITutorialScreenRules
{
    bool IsScreenAllowed(Type screen);

    void AllowScreen(Type screen);

    void DisallowScreen(Type screen);

    bool IsScreenAllowed<T>();

    void AllowScreen<T>();

    void DisallowScreen<T>();

    void ResetAllowedScreens();
}

/// <inheritdoc cref="ITutorialScreenRules"/>
public sealed class TutorialScreenRules : ITutorialScreenRules
{
    private readonly HashSet<Type> _allowed = [];

    public bool IsScreenAllowed(Type screen) => _allowed.Contains(screen);

    public void AllowScreen(Type screen) => _allowed.Add(screen);

    public void DisallowScreen(Type screen) => _allowed.Remove(screen);

    public bool IsScreenAllowed<T>() => IsScreenAllowed(typeof(T));

    public void AllowScreen<T>() => AllowScreen(typeof(T));

    public void DisallowScreen<T>() => DisallowScreen(typeof(T));

    public void ResetAllowedScreens() => _allowed.Clear();
}

/// <summary>The pop-ups that may open during a lesson. Only the exact type counts.</summary>
public interface ITutorialPopupRules
{
    bool IsPopupAllowed(Type popup);

    bool IsPopupAllowed<T>();

    void AllowPopup<T>();

    void DisallowPopup<T>();

    void ResetAllowedPopups();
}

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
