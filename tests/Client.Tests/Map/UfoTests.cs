using System.Numerics;
using Client.Map;
using Client.Map.Finds;
using Client.Screens.Country;
using Driver;
using Engine.Input;

namespace Client.Tests.Map;

public sealed class UfoTests
{
    [Theory]
    [InlineData(-40, 0)]
    [InlineData(40, 0)]
    [InlineData(0, 25)]
    [InlineData(0, -25)]
    public void A_visitor_from_the_sky_is_hit_by_a_slow_click_anywhere_on_it(float right, float up)
    {
        using var player = new Player();
        player.StartWorld();
        var (map, home, ufo) = (player.Find<GameMap>()!, World.Country("France"), player.Find<UfoObject>()!);

        // From near, it sways most.
        map.Camera.FlyTo(home.CapitalPosition, 0, 0.055f);
        ufo.Fly(home.CapitalPosition + new Vector2(9, 9), home.CapitalPosition + new Vector2(1.6f, 1.6f));
        player.Wait(2);
        var isHit = false;
        ufo.OnShotDown += () => isHit = true;

        player.MoveTo(player.Find<UfoPicture>()!.ScreenMiddle() + new Vector2(right, up));
        player.Wait(0.2);
        player.Frame(listen: () => player.Stage.Pointer.Press(PointerButton.Left, player.Stage.Keyboard));
        player.Wait(0.2);
        player.Frame(listen: () => player.Stage.Pointer.Release(PointerButton.Left));

        // The second click of a double click doesn't meet the land below.
        player.Click();
        player.Wait(0.6);
        Assert.True(isHit);
        Assert.False(player.Find<CountryVisitPanel>() is { IsOpen: true });
    }
}
