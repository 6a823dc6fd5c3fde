using SkiaSharp;

namespace Engine.Input;

/// <summary>The picture that follows the pointer.</summary>
public sealed class Cursor
{
    /// <summary>Null means the desktop's own arrow.</summary>
    public SKImage? Picture { get; private set; }

    /// <summary>The pixel that clicks, from the picture's top left corner.</summary>
    public SKPointI HotSpot { get; private set; }

    public bool IsVisible { get; set; } = true;

    public void Show(SKImage? picture, SKPointI hotSpot = default) => (Picture, HotSpot) = (picture, hotSpot);
}
