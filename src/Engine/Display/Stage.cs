using System.Numerics;
using Engine.Input;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Display;

/// <summary>Plays the open scenes to a player, or to a test that looks and clicks like one. Runs the frames of the whole game.</summary>
public sealed class Stage
{
    private readonly MainLoop _loop;
    private readonly Scenes _scenes;
    private readonly Renderer _renderer;

    public Stage(MainLoop loop, Scenes scenes, Surface surface)
    {
        (_loop, _scenes, Surface) = (loop, scenes, surface);
        _renderer = new Renderer(surface);
        Pointer = new Pointer(new Finder(_renderer));
    }

    public Surface Surface { get; }

    public Pointer Pointer { get; }

    public Keyboard Keyboard { get; } = new();

    public Cursor Cursor { get; } = new();

    /// <summary>Size of the screen in units.</summary>
    public Vector2 Size => _renderer.Area.Size;

    /// <summary>Pixels of the window for each unit of the screen.</summary>
    public float PixelsPerUnit => _renderer.Area.PixelsPerUnit;

    public Vector2 ToPixels(Vector2 screenUnits) => _renderer.ToWindow(screenUnits);

    /// <summary>Lets everything in the game find the devices of the player.</summary>
    public void RegisterIn(Container program)
    {
        program.Add(this);
        program.Add(Pointer);
        program.Add(Keyboard);
        program.Add(Cursor);
    }

    /// <param name="listen">Hands over what the player did since the last frame.</param>
    /// <returns>Whether the picture has changed.</returns>
    public bool Frame(double realSeconds, Action? listen = null)
    {
        using var _ = _loop.Enter();
        Pointer.BeginFrame();
        Keyboard.BeginFrame();
        listen?.Invoke();
        _loop.Step(realSeconds);
        _scenes.Update();
        return _renderer.Draw(_scenes.Open);
    }
}
