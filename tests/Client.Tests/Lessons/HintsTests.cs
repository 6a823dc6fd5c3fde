using Client.Lessons;
using Client.Screens.Country;
using Client.Screens.Science;
using Client.Shell;
using Client.Widgets;
using Driver;
using Engine.Widgets;
using Foundation.Storage;
using Game.Configuration.Keys;
using Game.Economy.Resources;
using Game.World.Countries;

namespace Client.Tests.Lessons;

public sealed class HintsTests
{
    private const string Science = "knows_science";
    private const string Idea = "Your scientists have an idea";

    /// <summary>Explorers have brought him what the first discoveries cost.</summary>
    [Fact]
    public void Whoever_has_found_out_nothing_about_science_is_told_once_and_led_there()
    {
        using var player = Begin();
        player.Pass(60);
        Assert.DoesNotContain(Idea, player.Texts());

        player.Until(() => player.Texts().Contains(Idea), atMostSeconds: 120);
        player.Wait(1);
        player.Click("Show me");
        player.Wait(1);
        Assert.NotNull(player.Find<CountryScienceScreen>());
        Assert.True(player.Program.Services.Get<IPreferences>().Has(Science));
    }

    [Fact]
    public void Whoever_has_looked_at_his_science_by_himself_is_told_nothing()
    {
        using var player = Begin();
        var world = player.Program.Scenes.Active!.Container;
        var screens = world.Get<IGameplayScreensManager>();
        screens.ShowCountryTab(world.Get<IWorldCountriesManager>().GetMyCountryGameData()!, CountryTab.Science);
        player.Wait(1);
        player.Click(player.Find<Button>(button => button.Icon == Icons.Close)!);
        player.Pass(150);
        Assert.DoesNotContain(Idea, player.Texts());
    }

    private static Player Begin()
    {
        var player = new Player();
        player.StartWorld();
        player.Program.Services.Get<IPreferences>().Delete(Science);
        var world = player.Program.Scenes.Active!.Container;
        var home = world.Get<IWorldCountriesManager>().GetMyCountryGameData()!.Key;
        foreach (var resource in ResourceKeys.All)
            world.Get<IWorldStrategicResourcesManager>().AddStrategicResourceToCountry(home, resource, 50);

        return player;
    }
}
