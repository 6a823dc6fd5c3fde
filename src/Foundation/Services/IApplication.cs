namespace Foundation.Services;

/// <summary>What the player's desktop tells the game, and what the game may ask of it.</summary>
public interface IApplication
{
    /// <summary>The player has come back to the game, or turned to another window.</summary>
    event Action<bool>? OnFocusChanged;

    /// <summary>
    /// The game is about to end. It waits for all handlers, one of which makes the last save. If one returns false, the game goes on.
    /// </summary>
    event Func<Task<bool>>? OnQuitting;

    bool HasFocus { get; }

    /// <summary>The version that players read and report.</summary>
    string Version { get; }

    DeviceFacts Device { get; }

    /// <summary>Whether the machine is connected to a network. The internet may be out of reach nevertheless.</summary>
    bool HasNetwork { get; }

    /// <summary>Ends the program, once all have agreed to <see cref="OnQuitting"/>.</summary>
    void Quit();

    /// <summary>Ends the program without a save, and tells the player why: nothing can go on without what has failed.</summary>
    void Fail(Exception reason);

    /// <summary>Shows a web page or a folder in the program that the player has for it.</summary>
    void Open(string address);

    /// <summary>Lets the player choose a picture from his files.</summary>
    /// <returns>Its path, or null when he has chosen none.</returns>
    /// <exception cref="IOException">His desktop has no window for it.</exception>
    Task<string?> ChoosePicture();
}

/// <summary>What a bug report tells about the player's machine.</summary>
/// <param name="Graphics">What draws: the name of the graphics card, or of the drawing on the processor.</param>
/// <param name="GraphicsInterface">The interface to the graphics card, such as OpenGL.</param>
/// <param name="Language">The language of the desktop, such as "en-GB".</param>
public sealed record DeviceFacts(
    string System, string Processor, int MemoryMegabytes, string Graphics, string GraphicsInterface, string Language);
