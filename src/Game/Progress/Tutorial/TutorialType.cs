namespace Game.Progress.Tutorial;

/// <summary>The lessons of the tutorial.</summary>
public enum TutorialType
{
    None = 0,
    Basic = 1,
    Trade = 2,
    Army = 3,
}
