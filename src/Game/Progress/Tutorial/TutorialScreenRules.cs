namespace Game.Progress.Tutorial;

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
