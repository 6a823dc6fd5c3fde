using Foundation.Storage;

namespace Geography.Tests;

public sealed class MapFileTests : IDisposable
{
    private readonly string _file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName() + ".map");

    public void Dispose() => File.Delete(_file);

    [Fact]
    public void A_missing_map_is_named() => AssertNamed("is missing");

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 5)]
    [InlineData(0, 100_000)]
    [InlineData(100_000, 0)]
    [InlineData(3, 0)]
    public void A_damaged_map_is_named(int changedByte, int length)
    {
        var bytes = File.ReadAllBytes(ContentFolder.File(WorldMap.File));
        if (changedByte > 0)
            bytes[changedByte] ^= 1;
        File.WriteAllBytes(_file, changedByte > 0 ? bytes : bytes[..length]);

        AssertNamed("is damaged");
    }

    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.09f)]
    [InlineData(0.27f)]
    [InlineData(5)]
    public void Shapes_that_are_loaded_alone_are_those_of_the_whole_map(float unitsPerPixel)
    {
        var (whole, alone) = (World.Map.DetailFor(unitsPerPixel), WorldMap.LoadDetailFor(unitsPerPixel, ContentFolder.File(WorldMap.File)));

        Assert.Equal(whole.PixelSize, alone.PixelSize);
        Assert.Equal(whole.Land, alone.Land);
        Assert.Equal(whole.BordersOf(BorderKind.Country), alone.BordersOf(BorderKind.Country));
        Assert.Equal(whole.PointsOf(whole.Land[0]), alone.PointsOf(alone.Land[0]));
    }

    private void AssertNamed(string fault)
    {
        var message = Assert.Throws<MapFileException>(() => WorldMap.Load(_file)).Message;

        Assert.Contains($"{_file} {fault}", message);
        Assert.DoesNotContain('\n', message);
    }
}
