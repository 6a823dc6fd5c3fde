using Driver;
using Foundation.Randoms;
using Foundation.Values;
using Samples.Widgets;
using Toolbox.Influence;

namespace Toolbox.Tests.Influence;

public sealed class InfluenceTextureTests
{
    private static readonly Colour Gold = new(200, 150, 0);
    private static readonly Colour Blue = new(0, 0, 200);
    private readonly RandomSource _random = new(7);

    [Fact]
    public void Every_way_to_paint_a_faith_shows_it()
    {
        using var player = new Player();
        var page = new InfluencePage();
        player.Show(page.Compose());
        player.Until(() => page.Patches.Texture?.Image != null && page.Clouds.Texture?.Image != null);

        using var picture = player.Look();
        Assert.True(picture.Pixels.Distinct().Count() > 50);
    }

    [Fact]
    public async Task Cells_grow_from_each_other_and_go_back_the_same_way()
    {
        var texture = new CountrySpheresOfInfluenceTexture("spain", 20, 10, Colour.Clear, _random);
        texture.UpdateTexture("gold", 0.3f, Gold);
        var before = texture.Texture.Pixels.ToArray();
        Assert.Equal(60, before.Count(Gold.Equals));

        await texture.UpdateTextureAsync("gold", 0.8f, Gold);
        Assert.Equal(160, texture.Texture.Pixels.Count(Gold.Equals));
        texture.UpdateTexture("gold", 0.3f, Gold);
        Assert.Equal(before, texture.Texture.Pixels);

        texture.UpdateTexture("blue", 1, Blue);
        Assert.All(texture.Texture.Pixels, pixel => Assert.Equal(Blue, pixel));
    }

    [Fact]
    public async Task A_smooth_change_goes_step_by_step_in_both_directions()
    {
        var texture = new CountrySpheresOfInfluenceTexture("spain", 20, 10, Colour.Clear, _random);
        Assert.True(await texture.UpdateSmoothTextureAsync("gold", 0.5f, 0.2f, Gold));
        Assert.False(await texture.UpdateSmoothTextureAsync("gold", 0, 0.3f, Gold));
        Assert.Equal(0.2f, texture.SpreadValue, 0.001f);
        Assert.True(await texture.UpdateSmoothTextureAsync("gold", 0, 0.3f, Gold));
    }

    [Theory]
    [InlineData(0.95f, 399)]
    [InlineData(-1, 0)]
    public void Clouds_cover_all_or_nothing_at_the_ends(float share, int covered)
    {
        var texture = new CountrySpheresOfInfluencePerlinTexture("spain", 20, 20, Colour.Clear, _random);
        texture.UpdateTexture("gold", share, Gold);
        Assert.Equal(covered, texture.Texture.Pixels.Count(Gold.Equals));
    }

    [Theory]
    [InlineData(10, 10, 10)]
    [InlineData(20, 20, 40)]
    [InlineData(200, 200, 3000)]
    public void Each_faith_has_its_share_of_the_cells(int width, int height, int cells)
    {
        var texture = new CountrySpheresOfInfluencePerlinTextureJobSystem2("spain", width, height, Colour.Clear, _random);
        Assert.Equal(cells, texture.Percents.Count);
        var bands = texture.GradationMap.CountBy(band => band).Where(band => band.Key > 0);
        Assert.All(bands, band => Assert.Equal(width * height / cells, band.Value));

        texture.UpdateTexture([Source(1, 0.5f), Source(2, 0.2f)]);
        Assert.Equal((cells / 2 + 1, cells / 5 + 1), (CellsOf(1), CellsOf(2)));

        // The first one makes room, the second one leaves, a third one comes and finds an id.
        texture.UpdateTexture([Source(1, 0.2f), Source(3, 0.6f)]);
        Assert.Equal((cells / 5 + 1, cells * 3 / 5 + 1), (CellsOf(1), CellsOf(3)));
        Assert.Equal(cells, CellsOf(1) + CellsOf(3) + texture.Percents.Count(id => id == 0));

        texture.UpdateTexture([Source(1, 0), Source(3, 0)]);
        Assert.All(texture.Percents, id => Assert.Equal(0, id));
        Assert.All(texture.Texture.Pixels, pixel => Assert.Equal(Colour.Clear, pixel));
        Assert.Equal(2, texture.SpreadSources.Count);

        int CellsOf(int player)
        {
            var placed = texture.SpreadSources.Single(source => source.Source.PlayerKeyId == player);
            return texture.Percents.Count(id => id == placed.Id);
        }
    }

    [Fact]
    public void Both_blurs_mix_neighbours_and_keep_even_colours()
    {
        var pixels = Enumerable.Repeat(Gold, 1000).ToArray();
        Assert.Equal(pixels, new GaussianBlur().ApplyGaussianBlur(pixels, 50, 20, 5, 3));

        pixels[510] = Blue;
        var blurred = new GaussianBlur().ApplyGaussianBlur(pixels, 50, 20, 5, 3);
        Assert.Equal(25, blurred.Count(pixel => pixel != Gold));
        new GaussianBlurJobSystem().ApplyGaussianBlur(pixels, 50, 20, 5, 3);
        Assert.Equal(blurred, pixels);
    }

    private static TextureSpreadSourceData Source(int player, float share) => new(player, player, player == 1 ? Gold : Blue, share);
}
