using Foundation.Values;

namespace Toolbox.Influence;

/// <summary>Softens a picture. Each pixel becomes a mix of those around it, weighted by how near they are.</summary>
public sealed class GaussianBlur
{
    /// <returns>The blurred pixels. The given ones stay as they are.</returns>
    /// <param name="kernelSize">Pixels along one side of the square that is mixed: an odd number.</param>
    /// <param name="sigma">How far the mix reaches, in pixels.</param>
    public Colour[] ApplyGaussianBlur(Colour[] pixels, int width, int height, int kernelSize, float sigma)
    {
        var kernel = CreateGaussianKernel(kernelSize, sigma);
        var blurred = new Colour[pixels.Length];
        for (var index = 0; index < blurred.Length; index++)
            blurred[index] = ApplyKernel(pixels, width, height, index % width, index / width, kernel);

        return blurred;
    }

    /// <summary>Weights that add up to 1.</summary>
    public static float[,] CreateGaussianKernel(int size, float sigma)
    {
        ArgumentOutOfRangeException.ThrowIfZero(size % 2);
        var (kernel, half, sum) = (new float[size, size], size / 2, 0f);
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                sum += kernel[y, x] = MathF.Exp(-((x - half) * (x - half) + (y - half) * (y - half)) / (2 * sigma * sigma));

        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
                kernel[y, x] /= sum;

        return kernel;
    }

    /// <summary>Beyond the edge of the picture, its outermost pixels go on.</summary>
    public static Colour ApplyKernel(ReadOnlySpan<Colour> pixels, int width, int height, int x, int y, float[,] kernel)
    {
        var (size, half) = (kernel.GetLength(0), kernel.GetLength(0) / 2);
        var (red, green, blue, alpha) = (0f, 0f, 0f, 0f);
        for (var down = 0; down < size; down++)
        {
            var row = Math.Clamp(y + down - half, 0, height - 1) * width;
            for (var right = 0; right < size; right++)
            {
                var (weight, pixel) = (kernel[down, right], pixels[row + Math.Clamp(x + right - half, 0, width - 1)]);
                red += weight * pixel.Red;
                green += weight * pixel.Green;
                blue += weight * pixel.Blue;
                alpha += weight * pixel.Alpha;
            }
        }

        return new Colour(Channel(red), Channel(green), Channel(blue), Channel(alpha));

        // The weights add up to 1 only nearly: without the grain, an even picture would grow darker.
        static byte Channel(float sum) => (byte)(sum + 0.001f);
    }
}

/// <summary>The same blur for large pictures: all cores share the work.</summary>
public sealed class GaussianBlurJobSystem
{
    /// <summary>Pixels that one core takes at a time.</summary>
    private const int Batch = 64;

    /// <summary>Blurs the given pixels themselves.</summary>
    /// <inheritdoc cref="GaussianBlur.ApplyGaussianBlur"/>
    public void ApplyGaussianBlur(Colour[] pixels, int width, int height, int kernelSize, float sigma)
    {
        var (kernel, source) = (GaussianBlur.CreateGaussianKernel(kernelSize, sigma), (Colour[])pixels.Clone());
        Parallel.For(0, (pixels.Length + Batch - 1) / Batch, batch =>
        {
            var end = Math.Min((batch + 1) * Batch, pixels.Length);
            for (var index = batch * Batch; index < end; index++)
                pixels[index] = GaussianBlur.ApplyKernel(source, width, height, index % width, index / width, kernel);
        });
    }

    /// <inheritdoc cref="ApplyGaussianBlur"/>
    public Task ApplyGaussianBlurAsync(Colour[] pixels, int width, int height, int kernelSize, float sigma) =>
        Task.Run(() => ApplyGaussianBlur(pixels, width, height, kernelSize, sigma));
}
