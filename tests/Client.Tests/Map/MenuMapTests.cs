using Client.Shell;
using Driver;
using Foundation.Values;
using SkiaSharp;

namespace Client.Tests.Map;

public sealed class MenuMapTests
{
    [Fact]
    public void Countries_behind_the_menu_sleep_until_they_are_woken()
    {
        using var player = new Player();
        player.StartGame();
        player.Until(() => player.Find<MainMenuWorldMapController>() is not null);
        var map = player.Find<MainMenuWorldMapController>()!;

        map.ZoomToCountry("Brazil");
        Assert.NotEqual(SKColors.Red, Middle());

        map.ShowCountry("Brazil", Colour.Parse("#FF0000"));
        map.ShowCountryOutline("Peru", Colour.Parse("#00FF00"));
        Assert.Equal(SKColors.Red, Middle());

        map.HideAllCountries();
        Assert.NotEqual(SKColors.Red, Middle());

        SKColor Middle()
        {
            using var picture = player.Look();
            return picture.GetPixel(picture.Width * 3 / 5, picture.Height / 2);
        }
    }
}
