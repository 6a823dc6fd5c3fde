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
                Cloud(canvas, paint, new SKPoint(Middle, Middle), Middle, 1);
                break;
            case ParticleShape.Dot:
                canvas.DrawCircle(Middle, Middle, Middle - 2, paint);
                break;
            case ParticleShape.Smoke:
                ReadOnlySpan<(float X, float Y, float Radius)> puffs = [(39, 40, 31), (58, 37, 28), (54, 60, 30), (36, 60, 25), (48, 48, 36)];
                foreach (var (x, y, radius) in puffs)
                    Cloud(canvas, paint, new SKPoint(x, y), radius, 0.4f);
                break;
            case ParticleShape.Ring:
                paint.Shader = SKShader.CreateRadialGradient(
                    new SKPoint(Middle, Middle), Middle,
                    [SKColors.Transparent, SKColors.Transparent, SKColors.White, SKColors.Transparent], [0, 0.62f, 0.88f, 1], SKShaderTileMode.Clamp);
                canvas.DrawPaint(paint);
                break;
        }

        return surface.Snapshot();
    }

    private static void Cloud(SKCanvas canvas, SKPaint paint, SKPoint middle, float radius, float strength)
    {
        var white = SKColors.White;
        using var shader = SKShader.CreateRadialGradient(
            middle, radius,
            [white.WithAlpha((byte)(255 * strength)), white.WithAlpha((byte)(110 * strength)), white.WithAlpha(0)], [0, 0.4f, 1], SKShaderTileMode.Clamp);
        paint.Shader = shader;
        canvas.DrawCircle(middle, radius, paint);
        paint.Shader = null;
    }
}
