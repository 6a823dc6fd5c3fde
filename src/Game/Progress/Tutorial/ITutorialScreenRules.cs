namespace Game.Progress.Tutorial;

/// <summary>The screens that may open while the player is being taught. Only the exact type counts.</summary>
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
