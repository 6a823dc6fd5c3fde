using Foundation.Services;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>Keeps the screen awake while somebody plays, and lets it sleep as usual while he does something else.</summary>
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
