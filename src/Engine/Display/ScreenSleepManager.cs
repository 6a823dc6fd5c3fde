using Foundation.Services;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>Keeps the screen from going to sleep while the game has the focus.</summary>
public sealed class ScreenSleepManager(IApplication application) : IInitializable, IDisposable
{
    public static void SetNeverSleep() => SDL_DisableScreenSaver();

    public static void SetDefaultSleep() => SDL_EnableScreenSaver();

    public void Initialize()
    {
        SetNeverSleep();
        application.OnFocusChanged += Follow;
    }

    public void Dispose()
    {
        application.OnFocusChanged -= Follow;
        SetDefaultSleep();
    }

    private static void Follow(bool hasFocus)
    {
        if (hasFocus)
            SetNeverSleep();
        else
            SetDefaultSleep();
    }
}
