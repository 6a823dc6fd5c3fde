using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>The pixels that frames are drawn on. What was drawn stays, so a frame draws only what changed.</summary>
public abstract class Surface : IDisposable
{
    /// <summary>Pixels of most windows. Memory up to this size is kept, since new memory would cost a visible pause.</summary>
    private const int FewPixels = 4_000_000;

    /// <summary>
    /// The memory of the last copy. Each sheet that opens or closes needs one for a moment, and allocating it takes longer than copying.
    /// </summary>
    private PixelBuffer? _spare;

    private readonly PixelReserve _reserve = new();

    /// <summary>The copy of this frame. Further requests before the next frame share it.</summary>
    private WindowCopy? _copy;

    /// <summary>Size in pixels, known from the first frame on.</summary>
    public abstract SKSizeI Size { get; }

    public abstract SKCanvas Canvas { get; }

    /// <summary>The name of what draws and its interface, for bug reports.</summary>
    public virtual (string Name, string Interface) Renderer => ("Processor", "Skia");

    /// <summary>Gets ready for a frame.</summary>
    /// <returns>False when the old picture is lost, so that everything must be drawn again.</returns>
    public abstract bool Prepare();

    /// <summary>Whether the next picture will be visible. If not, it isn't painted, and the changes wait.</summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>Shows the changed parts in the window.</summary>
    public abstract void Show(ReadOnlySpan<SKRectI> changed);

    /// <summary>Whether pictures change in step with the screen, where that is possible.</summary>
    public virtual void Synchronise(bool isOn)
    {
    }

    /// <summary>Whether <see cref="Show"/> waits until the screen is ready for the next picture.</summary>
    public virtual bool WaitsForScreen => false;

    /// <summary>The pixels themselves, where the processor draws.</summary>
    public virtual SKPixmap? PeekPixels() => null;

    /// <summary>The pixels themselves, to be written on without the canvas. Null where a graphics card draws.</summary>
    internal SKPixmap? TakePixels()
    {
        using (var pixels = PeekPixels())
        {
            if (pixels is null)
                return null;
        }

        // A screenshot shares these pixels until the next drawing. Drawing one pixel that changes nothing gives the picture its own copy
        // now.
        var corner = Canvas.DeviceClipBounds;
        using var nothing = new SKPaint { Color = SKColors.White, BlendMode = SKBlendMode.Modulate };
        Canvas.Save();
        Canvas.ResetMatrix();
        Canvas.DrawRect(corner.Left, corner.Top, 1, 1, nothing);
        Canvas.Restore();
        return PeekPixels();
    }

    /// <summary>Pixels beside the window that can be copied into it quickly.</summary>
    /// <param name="isOpaque">Whether nothing will shine through. Then it is copied even sooner.</param>
    /// <returns>Null when there is no memory for them.</returns>
    public virtual SKSurface? CreateCopy(SKSizeI size, bool isOpaque = false) =>
        SKSurface.Create(new SKImageInfo(
            size.Width, size.Height, SKImageInfo.PlatformColorType, isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul));

    /// <summary>Whether <see cref="PaintCopy"/> has its memory ready. If not, it soon will.</summary>
    internal virtual bool IsReadyFor(SKSizeI size)
    {
        _reserve.Most = Size.Width * Size.Height / 2;
        return _reserve.IsReadyFor(size.Width * size.Height);
    }

    /// <summary>Paints on such pixels, all cores together.</summary>
    /// <returns>Null when there is no memory for them.</returns>
    public virtual SKImage? PaintCopy(SKSizeI size, Action<SKCanvas> paint, bool isOpaque = false)
    {
        if (_reserve.TryTake(size.Width * size.Height) is not { } memory)
            return null;

        using var pixels = new SKPixmap(
            new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, isOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul),
            memory.Address);
        using (var surface = SKSurface.Create(pixels))
        {
            // One thread touches the new memory first: several at once wait for each other, and each page takes ten times as long.
            surface.Canvas.Clear();
            AllCores.Paint(surface, paint);
        }

        return SKImage.FromPixels(pixels, (_, _) => _reserve.GiveBack(memory), null);
    }

    /// <summary>What was painted on a copy, so that the processor can go on with it.</summary>
    public virtual SKImage Read(SKSurface copy) => copy.Snapshot();

    /// <summary>A copy of what the player sees.</summary>
    public abstract SKImage Snapshot();

    /// <summary>A quick copy of what is on the screen, to be drawn again on this surface.</summary>
    /// <returns>Null when there is no memory for it.</returns>
    public virtual SKImage? Keep()
    {
        using var window = PeekPixels()!;
        if (_copy?.TryShare() != true)
            _copy = Copy(window);

        if (_copy is not { } copy)
            return null;

        using var pixels = new SKPixmap(window.Info, copy.Memory.Address);
        return SKImage.FromPixels(
            pixels,
            (_, _) =>
            {
                if (copy.IsFreeAfterThis())
                    Interlocked.Exchange(ref _spare, copy.Memory)?.Dispose();
            },
            null);
    }

    /// <summary>Gives back memory that a large window keeps for opening screens. Called while the player does nothing.</summary>
    internal void Rest()
    {
        if (Size.Width * Size.Height > FewPixels)
            ForgetLastCopy();
    }

    /// <summary>Gives back the memory for opening screens. The next one has to wait a moment for it.</summary>
    internal void ForgetLastCopy() => Interlocked.Exchange(ref _spare, null)?.Dispose();

    /// <summary>Whether the window still shows what was kept.</summary>
    internal bool ShowsKept => _copy is not null;

    /// <summary>The window no longer shows the kept copy.</summary>
    internal void PictureIsOld() => _copy = null;

    private WindowCopy? Copy(SKPixmap window)
    {
        if (TakeMemory(window.Width * window.Height) is not { } memory)
            return null;

        // New memory costs most when it is touched for the first time, and all cores together do that faster than one.
        using var pixels = new SKPixmap(window.Info, memory.Address);
        AllCores.ForBands(window.Rect, band =>
        {
            // Skia is slow for single pixels, so it is asked once for all rows.
            var from = window.GetPixelSpan();
            var to = pixels.GetPixelSpan();
            var (length, step) = (pixels.RowBytes, window.RowBytes);
            for (var row = band.Top; row < band.Bottom; row++)
                from.Slice(row * step, length).CopyTo(to[(row * length)..]);
        });
        return new WindowCopy(memory);
    }

    private PixelBuffer? TakeMemory(int pixels)
    {
        var memory = Interlocked.Exchange(ref _spare, null);
        if (memory?.All.Length == pixels)
            return memory;

        memory?.Dispose();
        return PixelBuffer.TryCreate(pixels);
    }

    public abstract void Dispose();

    /// <summary>Pixels that several pictures may share. They are freed with the last of them, on any thread.</summary>
    private sealed class WindowCopy(PixelBuffer memory)
    {
        private readonly Lock _lock = new();
        private int _users = 1;

        public PixelBuffer Memory => memory;

        /// <returns>False when the memory had been freed already.</returns>
        public bool TryShare()
        {
            lock (_lock)
                return _users > 0 && ++_users > 0;
        }

        public bool IsFreeAfterThis()
        {
            lock (_lock)
                return --_users == 0;
        }
    }
}

/// <summary>The window's own pixels, drawn by the processor without a copy in between.</summary>
internal sealed unsafe class ProcessorSurface : Surface
{
    private readonly SDL_Window* _window;
    private SKSurface? _pixels;
    private SKSizeI _size;
    private nint _memory;

    public ProcessorSurface(SDL_Window* window) => _window = window;

    public override SKSizeI Size => _size;

    public override SKCanvas Canvas => _pixels!.Canvas;

    public override SKPixmap? PeekPixels() => _pixels!.PeekPixels();

    public override bool Prepare()
    {
        // A resized window gets new pixels, and the old ones are gone by now.
        var target = SDL_GetWindowSurface(_window);
        if (target == null)
            throw new DisplayException($"The window can't be drawn on ({SDL_GetError()}).");

        // New pixels may lie at the old address, so the size is compared as well.
        var size = new SKSizeI(target->w, target->h);
        if (_pixels != null && size == _size && target->pixels == _memory)
            return true;

        _pixels?.Dispose();
        (_size, _memory) = (size, target->pixels);
        var colours = target->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
            var other => throw new DisplayException($"The screen stores colours as {other}. Set it to 24 bits or try --renderer gpu."),
        };
        var info = new SKImageInfo(target->w, target->h, colours, SKAlphaType.Opaque);
        _pixels = SKSurface.Create(info, target->pixels, target->pitch)
            ?? throw new DisplayException($"No picture of {target->w} × {target->h} pixels can be drawn.");
        NativeHeap.Populate(_memory, (nuint)info.BytesSize);
        return false;
    }

    public override void Show(ReadOnlySpan<SKRectI> changed)
    {
        var parts = stackalloc SDL_Rect[changed.Length];
        for (var i = 0; i < changed.Length; i++)
            parts[i] = new SDL_Rect { x = changed[i].Left, y = changed[i].Top, w = changed[i].Width, h = changed[i].Height };
        SDL_UpdateWindowSurfaceRects(_window, parts, changed.Length);
    }

    public override SKImage Snapshot() => _pixels!.Snapshot();

    public override void Dispose() => _pixels?.Dispose();
}
