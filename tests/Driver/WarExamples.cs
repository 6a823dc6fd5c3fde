using Foundation.Services;
using Game.Military.War;
using Game.World.Players;

namespace Driver;

public static partial class Examples
{
    public static CountriesBattleResultData Battle(Container services) =>
        services.Get<IWorldWarManager>().CalculateCountriesBattleResult(services.Get<IWorldPlayersManager>().GetMyPlayerData().Key, Foreign)!;
}
