using Client.Screens.Buildings;
using Client.Screens.Finances;
using Client.Screens.Science;
using Client.Screens.Trade;
using Foundation.Services;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>Only the player's own countries have such tabs.</summary>
    void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType targetStartScreen);
}

public sealed partial class GameplayScreensManager
{
    [Service] private IWorldPlayersManager? _players;

    public void ShowCountryBuildingsScreen(IGameCountryData country, CountryBuildingScreenType targetStartScreen)
    {
        if (_players?.GetMyPlayerData().IsPlayerCountry(country.Key) != true)
            return;

        switch (targetStartScreen)
        {
            case CountryBuildingScreenType.Production: Show<CountryProductionsScreen>(screen => screen.Init(country)); break;
            case CountryBuildingScreenType.Finances: Show<CountryFinancesScreen>(screen => screen.Init(country)); break;
            case CountryBuildingScreenType.Transportation: Show<CountryTransportationScreen>(screen => screen.Init(country)); break;
            case CountryBuildingScreenType.Science: Show<CountryScienceScreen>(screen => screen.Init(country)); break;
        }
    }
}
