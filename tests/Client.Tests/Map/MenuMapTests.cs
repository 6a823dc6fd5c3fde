using System.Numerics;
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

    [Fact]
    public void A_clicked_country_wins_over_the_world_which_then_falls_asleep_again()
    {
        using var player = new Player();
        player.StartGame();
        player.Until(() => player.Texts().Contains("New game"));

        var asleep = India();
        player.MoveTo(new Vector2(1030, 552));
        player.Click();
        player.Until(() => India() != asleep);
        player.Wait(0.5);
        var won = India();

        player.Wait(3);
        Assert.NotEqual(won, India());

        SKColor India()
        {
            using var picture = player.Look();
            return picture.GetPixel(picture.Width * 7 / 10, picture.Height * 48 / 100);
        }
    }
}
