using Engine.Objects;
using Engine.Widgets;
using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Toolbox.Influence;

namespace Samples.Widgets;

/// <summary>Four ways to paint how far a faith has spread, and a slider to try them.</summary>
public sealed partial class InfluencePage : Component
{
    private const int Pixels = 120;

    private static readonly Colour Empty = Theme.BareLand;
    private static readonly Colour[] Faiths = [Theme.Gold, Theme.Info, Theme.Good];

    [Service] private IRandomSource _random;
    private CountrySpheresOfInfluenceTexture? _cells;
    private CountrySpheresOfInfluencePerlinTexture? _clouds;
    private CountrySpheresOfInfluencePerlinTextureJobSystem2? _patches;

    public Slider Share { get; } = new() { Width = 400, Value = 0.4f };
    public TextureImage Cells { get; } = new() { Width = 240, Height = 240 };
    public TextureImage Clouds { get; } = new() { Width = 240, Height = 240 };
    public TextureImage Patches { get; } = new() { Width = 240, Height = 240 };

    private TextureImage Regions { get; } = new()
    {
        Width = 240,
        Height = 240,
        Components =
        [
            new ProceduralPerlin
            {
                PixWidth = Pixels,
                PixHeight = Pixels,
                Sources = [.. Faiths.Select(static colour => new FillSource { Color = colour })],
            },
        ],
    };

    public Canvas Compose() => new()
    {
        Children =
        [
            new Column
            {
                Padding = 40,
                Gap = 30,
                Across = Alignment.Start,
                Children = [Share, new Row { Gap = 30, Children = [Cells, Clouds, Patches, Regions] }],
            },
        ],
        Components = [this],
    };

    protected override void WhenStarted()
    {
        _cells = new CountrySpheresOfInfluenceTexture("France", Pixels, Pixels, Empty, _random);
        _clouds = new CountrySpheresOfInfluencePerlinTexture("France", Pixels, Pixels, Empty, _random);
        _patches = new CountrySpheresOfInfluencePerlinTextureJobSystem2("France", Pixels, Pixels, Empty, _random);
        (Cells.Texture, Clouds.Texture, Patches.Texture) = (_cells.Texture, _clouds.Texture, _patches.Texture);
        Share.OnValueChanged += share => Show(share).Forget();
        Show(Share.Value).Forget();
    }

    protected override void WhenDestroyed()
    {
        foreach (var image in (TextureImage[])[Cells, Clouds, Patches])
            image.Texture?.Dispose();
    }

    private Task Show(float share) => Task.WhenAll(
        _cells!.UpdateTextureAsync("France", share, Faiths[0]),
        _clouds!.UpdateTextureAsync("France", share, Faiths[0]),
        _patches!.UpdateTextureAsync(
        [
            new TextureSpreadSourceData(1, 1, Faiths[0], share),
            new TextureSpreadSourceData(2, 2, Faiths[1], (1 - share) / 2),
        ]));
}
