using Engine.Input;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Display;

/// <summary>Gives the desktop's pointer the picture that the game wants.</summary>
internal sealed unsafe class WindowCursor : IDisposable
{
    private readonly Dictionary<(SKImage, SKPointI), nint> _made = [];
    private (SKImage? Picture, SKPointI HotSpot) _shown;
    private bool _isVisible = true;

    public void Follow(Cursor cursor)
    {
        if (_isVisible != cursor.IsVisible)
        {
            _isVisible = cursor.IsVisible;
            if (_isVisible)
                SDL_ShowCursor();
            else
                SDL_HideCursor();
        }

        if (_shown == (cursor.Picture, cursor.HotSpot))
            return;

        _shown = (cursor.Picture, cursor.HotSpot);
        SDL_SetCursor(cursor.Picture is null ? SDL_GetDefaultCursor() : Make(cursor.Picture, cursor.HotSpot));
    }

    public void Dispose()
    {
        foreach (var cursor in _made.Values)
            SDL_DestroyCursor((SDL_Cursor*)cursor);
    }

    private SDL_Cursor* Make(SKImage picture, SKPointI hotSpot)
    {
        if (_made.TryGetValue((picture, hotSpot), out var known))
            return (SDL_Cursor*)known;

        using var bitmap = new SKBitmap(new SKImageInfo(picture.Width, picture.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        picture.ReadPixels(bitmap.Info, bitmap.GetPixels());
        var surface = SDL_CreateSurfaceFrom(
            bitmap.Width, bitmap.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, bitmap.GetPixels(), bitmap.RowBytes);
        var made = SDL_CreateColorCursor(surface, hotSpot.X, hotSpot.Y);
        SDL_DestroySurface(surface);
        _made[(picture, hotSpot)] = (nint)made;
        return made == null ? SDL_GetDefaultCursor() : made;
    }
}
