using SkiaSharp;

namespace Engine.Widgets.Pictures;

/// <summary>
/// A drawing's copies in the exact pixels it is shown in, so that a coat of arms is worked out once and copied from then on. Only the
/// last few sizes are kept, and of all drawings together what was shown last.
/// </summary>
internal sealed class SizedCopies(Action<SKCanvas, SKRect, float, SKColor> draw)
{
    /// <summary>Pixels. Larger pictures get no copy.</summary>
    public const int Widest = 512;

    /// <summary>Pixels of all copies together: those of a large screen. In a long game hundreds of portraits are shown.</summary>
    private const int Most = 8_000_000;

    /// <summary>Pixels of all copies for a small window, and never less than a single copy.</summary>
    private const int Least = 2_000_000;

    /// <summary>Pixels that all copies may take together, as a multiple of the window's.</summary>
    private const int Windows = 4;

    private const int Kept = 10;

    private static readonly Lock Shelf = new();

    /// <summary>The copies of all drawings. What was shown last comes last.</summary>
    private static readonly LinkedList<Copy> All = [];

    private static int _pixels;
    private static int _most = Most;

    private readonly List<LinkedListNode<Copy>> _copies = [];

    /// <summary>The window has another size.</summary>
    public static void Fit(SKSizeI window) => _most = Math.Clamp(window.Width * window.Height * Windows, Least, Most);

    /// <returns>False when the place is turned, or so large that copying is no gain; then the caller draws the thing itself.</returns>
    /// <param name="colour">Of a sign that has none of its own.</param>
    public bool TryDraw(SKCanvas canvas, SKRect place, float radius, SKPaint paint, SKColor colour = default)
    {
        var view = canvas.TotalMatrix;
        if (view.SkewX != 0 || view.SkewY != 0 || view.ScaleX <= 0 || view.ScaleY <= 0)
            return false;

        var onScreen = view.MapRect(place);
        var size = new SKSizeI((int)MathF.Round(onScreen.Width), (int)MathF.Round(onScreen.Height));
        if (size.Width is < 1 or > Widest || size.Height is < 1 or > Widest)
            return false;

        // Copied pixel by pixel, it stays as sharp as it was drawn.
        var left = MathF.Round(onScreen.Left);
        var top = MathF.Round(onScreen.Top);
        canvas.Save();
        canvas.ResetMatrix();

        var corner = (int)MathF.Round(radius * view.ScaleX);
        if (!TryDrawKnown())
        {
            // Unlocked while another thread draws, since the window must not wait for it.
            using var surface =
                SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            draw(surface.Canvas, SKRect.Create(size.Width, size.Height), corner, colour);
            var image = surface.Snapshot();
            canvas.DrawImage(image, left, top, paint);
            Keep(new Copy(this, size, corner, colour, image));
        }

        canvas.Restore();
        return true;

        bool TryDrawKnown()
        {
            // Another thread that draws could drop the copy from the shelf while it is in use here.
            lock (Shelf)
            {
                if (Find(size, corner, colour) is not { } known)
                    return false;

                canvas.DrawImage(known, left, top, paint);
                return true;
            }
        }
    }

    private SKImage? Find(SKSizeI size, int radius, SKColor colour)
    {
        foreach (var known in _copies)
        {
            if (known.Value.Size != size || known.Value.Radius != radius || known.Value.Colour != colour)
                continue;

            All.Remove(known);
            All.AddLast(known);
            return known.Value.Image;
        }

        return null;
    }

    private void Keep(Copy copy)
    {
        lock (Shelf)
        {
            if (_copies.Count == Kept)
                Drop(_copies[0]);

            _copies.Add(All.AddLast(copy));
            _pixels += copy.Size.Width * copy.Size.Height;
            while (_pixels > _most)
                Drop(All.First!);
        }
    }

    private static void Drop(LinkedListNode<Copy> node)
    {
        var copy = node.Value;
        All.Remove(node);
        copy.Owner._copies.Remove(node);
        _pixels -= copy.Size.Width * copy.Size.Height;
        copy.Image.Dispose();
    }

    private sealed record Copy(SizedCopies Owner, SKSizeI Size, int Radius, SKColor Colour, SKImage Image);
}
