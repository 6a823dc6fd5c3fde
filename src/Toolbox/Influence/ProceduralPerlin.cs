using Engine.Objects;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Values;

namespace Toolbox.Influence;

/// <summary>A region of the picture.</summary>
public sealed record FillSource
{
    public Colour Color { get; set; } = new(255, 0, 0);
}

/// <summary>Divides the picture of its object into ragged regions of the same size, one for each source.</summary>
public sealed partial class ProceduralPerlin : Component
{
    private const int Bands = 1000;

    [Service] private IRandomSource _random;
    private PixelTexture? _texture;
    private int[] _gradationMap = [];
    private Colour[] _painted = [];

    public required int PixWidth { get; init; }
    public required int PixHeight { get; init; }

    /// <summary>At least one. Their colours may change at any time.</summary>
    public required IReadOnlyList<FillSource> Sources { get; init; }

    protected override void WhenStarted()
    {
        _gradationMap = Gradations.Create(PixWidth, PixHeight, Bands, _random);
        ((TextureImage)Owner).Texture = _texture = new PixelTexture("Regions", PixWidth, PixHeight);
    }

    protected override void WhenDestroyed() => _texture?.Dispose();

    protected override void EachFrame()
    {
        if (_texture is not { } texture || IsPainted())
            return;

        _painted = [.. Sources.Select(static source => source.Color)];
        for (var index = 0; index < texture.Pixels.Length; index++)
            texture.Pixels[index] = _painted[_gradationMap[index] * _painted.Length / Bands];

        texture.Apply();
    }

    private bool IsPainted()
    {
        for (var index = 0; index < Sources.Count; index++)
            if (index >= _painted.Length || _painted[index] != Sources[index].Color)
                return false;

        return true;
    }
}
