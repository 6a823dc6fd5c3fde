using System.Numerics;
using Client.Screens.MainMenu;
using Client.Shell;
using Driver;
using Foundation.Values;
using Game.World.Countries;
using SkiaSharp;

namespace Client.Tests.Map;

public sealed class MenuMapTests
{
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
    public void An_owl_watches_the_player_until_he_finds_the_red_button()
    {
        using var player = new Player();
        player.StartGame();
        player.Until(() => player.Find<MenuDecorations>() is { Alpha: 1 });
        var eye = player.Find<EyePupilFollowCursor>()!;
        var pupil = eye.Pupil;
        player.MoveTo(new Vector2(200, 600));
        player.Wait(1);
        Assert.True(pupil.Offset.X < -3 && pupil.Offset.Length() <= eye.MaxRadius + 0.1f);

        // The firework plays once, however often the button is pressed, and then all is as before.
        var decorations = player.Find<MenuDecorations>()!;
        var rocket = player.Find<MainScreenGifController>()!.Rocket;
        player.Click(decorations.RedButton);
        player.Wait(0.6);
        player.Click(decorations.RedButton);
        Assert.False(rocket.Active);
        Assert.True(pupil.Offset.Y > 3);
        player.Wait(1.2);
        Assert.True(rocket.Active);
    }

    [Fact]
    public void The_sight_of_a_country_is_not_stretched_in_a_window_of_another_shape()
    {
        using var player = new Player();
        player.StartGame();
        player.Until(() => player.Texts().Contains("New game"));
        var (sight, countries) = (player.Find<MenuScenery>()!, player.Program.Scenes.Active!.Container.Get<ICountriesDataManager>());
        Show("france_country");
        player.SeeAll();
        player.Resize(800, 800);
        var fitted = Middle();

        Show("chad_country");
        Show("france_country");
        Assert.Equal(Middle(), fitted);

        void Show(string country) => sight.Show(countries.GetCountrySettingsDataByKey(country));

        SKColor[] Middle()
        {
            using var picture = player.Look();
            return [.. Enumerable.Range(0, picture.Height).Select(y => picture.GetPixel(picture.Width * 3 / 5, y))];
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
