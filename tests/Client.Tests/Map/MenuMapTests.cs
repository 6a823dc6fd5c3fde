using System.Numerics;
using Client.Screens.MainMenu;
using Client.Shell;
using Driver;
using Foundation.Values;
using SkiaSharp;

namespace Client.Tests.Map;

public sealed class MenuMapTests
{
    /// <summary>The land behind the menu, once another thread has painted it and it has faded in.</summary>
    private static readonly SKColor Asleep = new(0x2A, 0x38, 0x4D);

    [Fact]
    public void Countries_behind_the_menu_sleep_until_they_are_woken()
    {
        using var player = ComeToMenu();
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
        using var player = ComeToMenu();
        player.Until(() => India() == Asleep);
        player.MoveTo(new Vector2(1030, 552));
        player.Click();

        player.Until(() => India() != Asleep);
        player.Until(() => India() == Asleep);

        SKColor India()
        {
            using var picture = player.Look();
            return picture.GetPixel(picture.Width * 7 / 10, picture.Height * 48 / 100);
        }
    }

    /// <summary>Without the sights of countries, which come over the map whenever they are painted.</summary>
    private static Player ComeToMenu()
    {
        var player = new Player();
        player.StartGame();
        player.Until(() => player.Texts().Contains("New game"));
        player.Find<MenuScenery>()!.Active = false;
        player.Wait(0.5);
        return player;
    }
}
