using Client.Screens.Policies;
using Client.Shell;
using Game.World.Countries;

namespace Client.Map.Input;

/// <summary>Leads the player to a country on the map, and to what he can do there.</summary>
public sealed class CountryGuide
{
    private GameMap _map = null!;
    private CountryMenus _menus = null!;
    private IGameplayScreensManager _screens = null!;
    private IWorldCountriesManager _countries = null!;

    public void Construct(GameMap map, CountryMenus menus, IGameplayScreensManager screens, IWorldCountriesManager countries) =>
        (_map, _menus, _screens, _countries) = (map, menus, screens, countries);

    public async Task LeadTo(IGameCountryData country)
    {
        _screens.CloseCountryVisitPanel();
        if (_map.World.FindByKey(country.Key) is { } target)
            await _map.Camera.FlyTo(target);

        // He may have opened something on the way, or left the world; or it is time to choose policies.
        if (_map.IsAlive && !_screens.IsOpenedCanClosedInputScreens() && !_screens.IsScreenOpened<PlayerChoosePoliciesScreen>())
            _menus.Visit(country);
    }
}
