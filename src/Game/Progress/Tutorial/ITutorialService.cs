namespace Game.Progress.Tutorial;

/// <summary>Knows what the player has already been taught, and whether he is being taught now.</summary>
public interface ITutorialService
{
    /// <summary>Begins a lesson, also one that the player knows.</summary>
    void InvokeTutorial(TutorialType type);

    /// <summary>Begins one lesson after the other. Each waits until the one before it is done.</summary>
    void InvokeTutorialsSequence(IReadOnlyList<TutorialType> types);

    event EventHandler<TutorialType>? OnTutorialInvoked;

    event EventHandler<TutorialType>? OnTutorialCompleted;

    /// <summary>Begins a lesson unless the player knows it.</summary>
    void TryInvokeTutorial(TutorialType type);

    void CompleteTutorial(TutorialType type);

    bool IsNeedToShowTutorial(TutorialType type);

    bool IsAnyTutorialActive { get; }

    /// <summary>Whether a lesson is running or still to come.</summary>
    bool IsAnyTutorialPending { get; }

    ITutorialPopupRules PopupRules { get; }

    ITutorialScreenRules ScreenRules { get; }

    /// <summary>The player leaves the world in the middle of a lesson: nothing of it may reach the next world.</summary>
    void BreakOff();
}
