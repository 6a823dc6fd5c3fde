using Client.Map.Marks;
using Client.Map.Units;
using Client.Screens.Buildings;
using Client.Screens.Country;
using Client.Shell;
using Foundation.Services;
using Game.Influence;
using Game.World.Countries;

namespace Client;

/// <summary>Parts of the game on the screen that aren't built yet. Whoever builds one takes it off this list.</summary>
public static class ServicesToCome
{
    public static Container AddScreensToCome(this Container services)
    {
        services.Add<NoScreens>().AsAll();
        services.Add<NoCapitals>().AsAll();
        services.Add<NoUnits>().AsAll();
        return services;
    }

    private sealed class NoScreens : IGameplayScreensManager
    {
        public void CloseCountryVisitPanel() { }

        public void ShowCountryVisitPanel(IGameCountryData country, CountryVisitType type) { }

        public void ShowCountryMenuScreen(IGameCountryData country) { }

        public void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType startSphere) { }

        public void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType startTab) { }

        public void ShowCountryUpgradeArmyScreen(IGameCountryData country) { }

        public void ShowCountryPreWarScreen(IGameCountryData attacker, IGameCountryData defender) { }
    }

    private sealed class NoCapitals : IWorldMapCountriesCapitalsView
    {
        public event Action<ICapitalMark>? OnClickedCapitalMark { add { } remove { } }

        public event Action<CircleMenuClickData>? OnCapitalOptionSelected { add { } remove { } }
    }

    private sealed class NoUnits : IWorldUnitsAttackManager
    {
        public bool IsWorldUnitStartAttack => false;
    }
}
