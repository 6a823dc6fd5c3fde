/*
 * Draws frames with OpenGL through Skia. Painting goes into a picture on the card that outlives
 * the frame, and Show copies it whole to the window's own framebuffer and swaps. TryCreate hands
 * out a surface only after context, Skia and a trial drawing have worked; otherwise it cleans up
 * and returns null. Prepare has to run before Canvas, Show, Snapshot or Keep, because it creates
 * both the picture and its link to the window.
 */
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>A picture kept in the graphics card's memory and copied to the window when it changed.</summary>
internal sealed unsafe class GraphicsCardSurface : Surface
{
    private const uint Rgba8 = 0x8058;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GRContext _card;
    private SKSurface? _pixels;
    private SKSurface? _screen;
    /// <summary>
    /// Starts at 0 × 0, which Prepare never accepts as a size, so its first call always creates the
    /// surfaces.
    /// </summary>
    private SKSizeI _size;

    private GraphicsCardSurface(SDL_Window* window, SDL_GLContextState* context, GRContext card)
    {
        _window = window;
        _context = context;
        _card = card;
    }

    public override SKSizeI Size => _size;

    public override SKCanvas Canvas => _pixels!.Canvas;

    public override (string Name, string Interface) Renderer => (NameOfCard() ?? "unknown", "OpenGL");

    /// <returns>Null when the machine has no OpenGL, or only one that the processor imitates and <paramref name="forced"/> is
    /// off.</returns>
    public static GraphicsCardSurface? TryCreate(SDL_Window* window, bool forced)
    {
        var context = SDL_GL_CreateContext(window);
        if (context == null)
            return null;

        // Skia also looks for functions of EGL, and asking SDL for those crashes some drivers.
        using var functions =
            GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        // IsImitated asks the driver for its name, which needs the context created above to be
        // current. With forced on, the question is skipped and an imitated card is accepted too.
        var card = functions == null || (!forced && IsImitated()) ? null : GRContext.CreateGl(functions);
        if (card == null)
        {
            SDL_GL_DestroyContext(context);
            return null;
        }

        // Some drivers report no error and still can't draw.
        using var trial = SKSurface.Create(card, false, new SKImageInfo(16, 16, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (trial == null)
        {
            // Skia's context goes first, because freeing its objects still needs the OpenGL
            // context.
            card.Dispose();
            SDL_GL_DestroyContext(context);
            return null;
        }

        SDL_GL_SetSwapInterval(1);
        return new GraphicsCardSurface(window, context, card);
    }

    /// <summary>
    /// True means that the last picture still stands. False means that the surfaces are new, so
    /// everything has to be painted again.
    /// </summary>
    public override bool Prepare()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        // At least one pixel each way, since Skia makes no empty surface: a window of 0 × 0 gets a
        // picture of 1 × 1.
        var size = new SKSizeI(Math.Max(width, 1), Math.Max(height, 1));
        if (size == _size)
            return true;

        Release();
        _size = size;
        _pixels = SKSurface.Create(_card, false, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        // Framebuffer 0 is the window itself. OpenGL counts its rows from the bottom, hence the
        // origin given below.
        using var target = new GRBackendRenderTarget(size.Width, size.Height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        _screen = SKSurface.Create(_card, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        if (_pixels == null || _screen == null)
            throw new DisplayException("The graphics card refuses to draw. Start the game with --renderer cpu.");
        return false;
    }

    public override void Show(ReadOnlySpan<SKRectI> changed)
    {
        // The card swaps two pictures, so parts alone would flicker between old and new.
        _pixels!.Flush();
        _screen!.Canvas.DrawSurface(_pixels, 0, 0);
        // Skia collects its steps, so they have to reach OpenGL before the swap, or the window
        // would show a frame without them.
        _card.Flush();
        SDL_GL_SwapWindow(_window);
    }

    public override bool WaitsForScreen
    {
        get
        {
            int interval;
            // Asks the driver instead of remembering the wish, since setting the interval can
            // fail. A failed question counts as not waiting.
            return SDL_GL_GetSwapInterval(&interval) && interval != 0;
        }
    }

    public override void Synchronise(bool isOn) => SDL_GL_SetSwapInterval(isOn ? 1 : 0);

    public override SKSurface? CreateCopy(SKSizeI size, bool isOpaque = false) =>
        SKSurface.Create(
            _card,
            false,
            new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));

    internal override bool IsReadyFor(SKSizeI size) => true;

    public override SKImage? PaintCopy(SKSizeI size, Action<SKCanvas> paint, bool isOpaque = false)
    {
        using var copy = CreateCopy(size, isOpaque);
        if (copy is null)
            return null;

        // A new surface on the card may hold anything, so it is emptied before painting.
        copy.Canvas.Clear();
        paint(copy.Canvas);
        return copy.Snapshot();
    }

    public override SKImage Read(SKSurface copy)
    {
        using var onCard = copy.Snapshot();
        // Copies the pixels into main memory, so that the result stays valid when the picture on
        // the card is disposed of.
        return onCard.ToRasterImage(true);
    }

    public override SKImage Snapshot() => Read(_pixels!);

    /// <summary>
    /// The copy stays on the card, while Snapshot brings it into main memory.
    /// </summary>
    public override SKImage? Keep() => PaintCopy(_size, canvas => canvas.DrawSurface(_pixels, 0, 0), isOpaque: true);

    public override void Dispose()
    {
        // Surfaces, then Skia's context, then OpenGL's: each needs the next one to free its
        // memory.
        Release();
        _card.Dispose();
        SDL_GL_DestroyContext(_context);
    }

    private void Release()
    {
        _pixels?.Dispose();
        _screen?.Dispose();
    }

    private static string? NameOfCard()
    {
        const uint nameOfRenderer = 0x1F01;
        // The function is looked up at run time and answers only while a context is current.
        // Without it the name is null, which Renderer shows as "unknown".
        var ask = (delegate* unmanaged[Cdecl]<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        return ask == null ? null : System.Runtime.InteropServices.Marshal.PtrToStringUTF8((nint)ask(nameOfRenderer));
    }

    private static bool IsImitated()
    {
        var name = NameOfCard();
        // A card without a name counts as imitated. Part of the name is enough, in any case:
        // "LLVMpipe 256 bits" matches "llvmpipe".
        return name == null || new[] { "llvmpipe", "softpipe", "swrast", "SwiftShader", "Software", "Basic Render", "GDI Generic" }
            .Any(imitation => name.Contains(imitation, StringComparison.OrdinalIgnoreCase));
    }
}
