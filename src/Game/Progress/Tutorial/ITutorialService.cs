namespace Game.Progress.Tutorial;

/// <summary>Knows what the player has already been taught.</summary>
public interface ITutorialService
{
    bool IsAnyTutorialActive { get; }

    bool IsNeedToShowTutorial(TutorialType type);
}
