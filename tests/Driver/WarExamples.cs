using Client.Screens.War;
using Foundation.Services;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;

namespace Driver;

public static partial class Examples
{
    public static MilitaryWarningArgs Warning(Container services)
    {
        var countries = services.Get<IWorldCountriesManager>();
        return new MilitaryWarningArgs(countries.GetCountryGameData(Foreign)!, countries.GetMyCountryGameData()!, () => { }, () => { });
    }

    public static CountriesBattleResultData Battle(Container services) =>
        services.Get<IWorldWarManager>().CalculateCountriesBattleResult(services.Get<IWorldPlayersManager>().GetMyPlayerData().Key, Foreign)!;
}
