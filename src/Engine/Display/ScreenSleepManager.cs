using Foundation.Services;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>Keeps the screen awake while somebody plays, and lets it sleep as usual while he does something else.</summary>
public sealed class ScreenSleepManager : IInitializable, IDisposable
{
    private IApplication _application = null!;

    public static void SetNeverSleep() => SDL_DisableScreenSaver();

    public static void SetDefaultSleep() => SDL_EnableScreenSaver();

    public void Construct(IApplication application) => _application = application;

    public void Initialize()
    {
        SetNeverSleep();
        _application.OnFocusChanged += Follow;
    }

    public void Dispose()
    {
        _application.OnFocusChanged -= Follow;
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
