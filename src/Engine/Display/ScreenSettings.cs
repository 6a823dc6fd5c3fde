using Foundation.Storage;

namespace Engine.Display;

/// <summary>How the player wants to see the game. The window follows with its next frame.</summary>
public sealed class ScreenSettings(IPreferences preferences)
{
    private const string FullScreenName = "Screen/FullScreen";
    private const string FreeRunningName = "Screen/FreeRunning";

    /// <summary>Also switched by F11, and kept for the next time.</summary>
    public bool IsFullScreen
    {
        get => preferences.GetInt(FullScreenName) != 0;
        set => preferences.SetInt(FullScreenName, value ? 1 : 0);
    }

    /// <summary>
    /// Whether pictures change in step with the screen. Off, <see cref="TargetFrameRate"/> limits them. Kept for the next time.
    /// </summary>
    public bool IsVSyncOn
    {
        get => preferences.GetInt(FreeRunningName) == 0;
        set => preferences.SetInt(FreeRunningName, value ? 0 : 1);
    }

    public int TargetFrameRate { get; set; } = 60;
}
