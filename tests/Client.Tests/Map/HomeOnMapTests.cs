using Client.Hud;
using Client.Map;
using Client.Map.Marks;
using Client.Scenes;
using Driver;

namespace Client.Tests.Map;

/// <summary>The player's home is found at once, however far away the camera is.</summary>
public sealed class HomeOnMapTests : IDisposable
{
    private readonly Player _player = new();

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData("Croatia")]
    [InlineData("Luxembourg")]
    [InlineData("France")]
    [InlineData("United States of America")]
    public void From_afar_neither_its_mark_nor_its_name_hides_its_land(string country)
    {
        _player.StartGame(new StartWish(country));
        _player.Until(() => _player.Find<TimePanel>() != null);
        var (map, coast) = (_player.Find<GameMap>()!, World.Country(country).MainRegion.Ring.ToArray());
        for (var zoom = 0.5f; zoom <= 1; zoom += 0.1f)
        {
            map.Camera.FlyTo(World.Country(country), 0, zoom);
            _player.Wait(1);

            var marks = _player.FindAll<MapMark>().Where(mark => mark is CountryName or CountryCitylWorldMark).ToList();
            Assert.Equal(2, marks.Count);
            Assert.True(coast.Count(place => marks.Exists(mark => mark.Covers(place))) < coast.Length / 2, $"hidden at {zoom}");
        }
    }
}
