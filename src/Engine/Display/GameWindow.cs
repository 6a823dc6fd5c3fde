using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>The game's window on the player's desktop.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private SDL_Window* _window;
    private bool _isFullScreen;

    public GameWindow(string title, RendererChoice choice)
    {
        // The mouse is all we need; without this, SDL would also start what watches over touch and joysticks.
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new DisplayException(
                $"There is no display to open the window on ({SDL_GetError()}). Start the game from a desktop, or with a virtual screen (see README.md).");

        try
        {
            Surface = Open(title, choice);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public Surface Surface { get; } = null!;

    /// <summary>Whether the player wants to leave.</summary>
    public bool IsClosing { get; set; }

    public bool IsFullScreen
    {
        get => _isFullScreen;
        set
        {
            if (_isFullScreen == value)
                return;

            _isFullScreen = value;
            SDL_SetWindowFullscreen(_window, value);
        }
    }

    /// <summary>Takes in what happened to the window since the last frame, waiting up to the given time for something to happen.</summary>
    public void Listen(int milliseconds)
    {
        SDL_Event happened;
        var any = milliseconds > 0 ? SDL_WaitEventTimeout(&happened, milliseconds) : SDL_PollEvent(&happened);
        while (any)
        {
            Handle(happened);
            any = SDL_PollEvent(&happened);
        }
    }

    public void Dispose()
    {
        Surface?.Dispose();
        if (_window != null)
            SDL_DestroyWindow(_window);
        _window = null;
        SDL_Quit();
    }

    private void Handle(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                IsClosing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED when Surface.Size != default:
                Surface.Show([SKRectI.Create(Surface.Size)]);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when happened.key.key == SDL_Keycode.SDLK_F11 && !happened.key.repeat:
                IsFullScreen = !IsFullScreen;
                break;
        }
    }

    private Surface Open(string title, RendererChoice choice)
    {
        if (choice == RendererChoice.Gpu || (choice == RendererChoice.Auto && MayHaveGraphicsCard()))
        {
            _window = Create(title, SDL_WindowFlags.SDL_WINDOW_OPENGL);
            var surface = _window == null ? null : GraphicsCardSurface.TryCreate(_window, choice == RendererChoice.Gpu);
            if (surface != null)
                return surface;
            if (choice == RendererChoice.Gpu)
                throw new DisplayException($"The graphics card can't be used ({SDL_GetError()}). Start the game with --renderer cpu.");
            if (_window != null)
                SDL_DestroyWindow(_window);
        }

        // Else SDL would send the finished picture through an imitated graphics card, at several times the cost.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        _window = Create(title, 0);
        if (_window == null)
            throw new DisplayException($"The window can't be opened ({SDL_GetError()}).");
        return new ProcessorSurface(_window);
    }

    private static SDL_Window* Create(string title, SDL_WindowFlags flags) =>
        SDL_CreateWindow(title, 1280, 720, flags | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);

    /// <summary>Asking the driver is slow, and Linux tells by its files when there is nothing to ask for.</summary>
    private static bool MayHaveGraphicsCard() =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidia0");
}
