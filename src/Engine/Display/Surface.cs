using SkiaSharp;

namespace Engine.Display;

/// <summary>The pixels that frames are drawn on. What was drawn stays, so a frame draws only what changed.</summary>
public abstract class Surface : IDisposable
{
    /// <summary>Size in pixels, known from the first frame on.</summary>
    public abstract SKSizeI Size { get; }

    public abstract SKCanvas Canvas { get; }

    /// <summary>Who draws, and through which interface, as a bug report names them.</summary>
    public virtual (string Name, string Interface) Renderer => ("Processor", "Skia");

    /// <summary>Gets ready for a frame.</summary>
    /// <returns>False when the old picture is lost, so that everything must be drawn again.</returns>
    public abstract bool Prepare();

    /// <summary>Brings the changed parts before the player's eyes.</summary>
    public abstract void Show(ReadOnlySpan<SKRectI> changed);

    /// <summary>Whether pictures change in step with the screen, where that is possible.</summary>
    public virtual void Synchronise(bool isOn)
    {
    }

    /// <summary>Whether <see cref="Show"/> waits until the screen is ready for the next picture.</summary>
    public virtual bool WaitsForScreen => false;

    /// <summary>Pixels beside the window that can be copied into it quickly.</summary>
    /// <returns>Null when there is no memory for them.</returns>
    public virtual SKSurface? CreateCopy(SKSizeI size) =>
        SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));

    /// <summary>A copy of what the player sees.</summary>
    public abstract SKImage Snapshot();

    public abstract void Dispose();
}
