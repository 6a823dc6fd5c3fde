namespace Samples.Screens;

/// <summary>Opens the two screens of the sample.</summary>
public interface IDemoScreensManager
{
    void OpenMainScreen();

    /// <param name="delay">Seconds that the game screen takes to prepare itself.</param>
    Task OpenGameScreen(float delay, CancellationToken token = default);
}
