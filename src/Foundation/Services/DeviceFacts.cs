namespace Foundation.Services;

/// <summary>What a bug report tells about the player's machine.</summary>
/// <param name="Graphics">Who draws: the name of the graphics card, or that of the processor's own drawing.</param>
/// <param name="GraphicsInterface">The way to it, such as OpenGL.</param>
/// <param name="Language">The language of the desktop, such as "en-GB".</param>
public sealed record DeviceFacts(string System, string Processor, int MemoryMegabytes, string Graphics, string GraphicsInterface, string Language);
