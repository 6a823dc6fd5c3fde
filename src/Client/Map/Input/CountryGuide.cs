using Client.Screens.Policies;
using Client.Screens.War;
using Client.Shell;
using Game.ComputerPlayers;
using Game.World.Countries;

namespace Client.Map.Input;

/// <summary>Leads the player to a country on the map, and to what he can do there.</summary>
public sealed class CountryGuide
{
    private GameMap _map = null!;
    private CountryMenus _menus = null!;
    private IGameplayScreensManager _screens = null!;
    private IGameplayPopUpsManager _popUps = null!;
    private IWorldCountriesManager _countries = null!;
    private IAIAttackDelayProvider _attacks = null!;

    public void Construct(
        GameMap map, CountryMenus menus, IGameplayScreensManager screens, IGameplayPopUpsManager popUps, IWorldCountriesManager countries, IAIAttackDelayProvider attacks) =>
        (_map, _menus, _screens, _popUps, _countries, _attacks) = (map, menus, screens, popUps, countries, attacks);

    public async Task LeadTo(IGameCountryData country)
    {
        _screens.CloseCountryVisitPanel();
        if (_map.World.FindByKey(country.Key) is { } target)
            await _map.Camera.FlyTo(target);

        // He may have opened something on the way, or left the world; or it is time to choose policies.
        if (_map.IsAlive && !_screens.IsOpenedCanClosedInputScreens() && !_screens.IsScreenOpened<PlayerChoosePoliciesScreen>())
            _menus.Visit(country);
    }

    /// <summary>Shows how a friend can be saved: by soldiers, by a war of the player's own, by a word or a gift.</summary>
    public async Task LeadToFriend(IGameCountryData attacker)
    {
        await _screens.CloseAllCountryScreens();
        if (_attacks.FindPlan(attacker.Key) is { } attack && _countries.GetCountryGameData(attack.TargetKey) is { } friend)
            _popUps.ShowMilitaryWarningPopUp(
                new MilitaryWarningArgs(attacker, friend, () => _screens.ShowCountryTab(attacker, CountryTab.Overview), () => _screens.ShowCountryTab(friend, CountryTab.Overview))
                {
                    SecondsLeft = attack.SecondsLeft, Reason = attack.Reason, Number = attack.Number,
                });
    }

    /// <summary>Whoever has lost his army is soon as strong as before.</summary>
    public async Task LeadToWar(IGameCountryData attacker)
    {
        await _screens.CloseAllCountryScreens();
        if (_countries.GetMyCountryGameData() is { } home)
            _screens.ShowCountryPreWarScreen(home, attacker);
    }
}
