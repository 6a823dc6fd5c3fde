using System.Collections.Concurrent;
using Engine.Widgets.Pictures;
using Foundation.Values;
using SkiaSharp;

namespace Engine.Motion.Particles;

/// <summary>The small pictures that particles are drawn with. Each is painted once and then only copied.</summary>
internal static class ParticlePictures
{
    public const int Size = 96;

    private const float Middle = Size / 2f;

    private static readonly ConcurrentDictionary<object, SKImage?> Painted = [];

    public static SKImage? Of(Emitter emitter) => emitter.Picture is { } picture
        ? Painted.GetOrAdd(picture, static picture => Paint((Picture)picture))
        : Painted.GetOrAdd(emitter.Shape, static shape => Paint((ParticleShape)shape));

    private static SKImage? Paint(Picture picture)
    {
        if (PictureLibrary.Find(picture) is not { } drawing)
            return null;

        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        drawing.Draw(surface.Canvas, SKRect.Create(Size, Size).AspectFit(drawing.Size), Colour.White);
        return surface.Snapshot();
    }

    private static SKImage Paint(ParticleShape shape)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        var canvas = surface.Canvas;
        switch (shape)
        {
            case ParticleShape.Glow:
                paint.Shader = SKShader.CreateRadialGradient(
                    new SKPoint(Middle, Middle),
                    Middle,
                    [SKColors.White, SKColors.White.WithAlpha(110), SKColors.White.WithAlpha(0)],
                    [0, 0.4f, 1],
                    SKShaderTileMode.Clamp);
                canvas.DrawPaint(paint);
                break;
            case ParticleShape.Dot:
                canvas.DrawCircle(Middle, Middle, Middle - 2, paint);
                break;
        }

        return surface.Snapshot();
    }
}
