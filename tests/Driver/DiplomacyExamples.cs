using Foundation.Services;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.World.Countries;
using Game.World.Players;

namespace Driver;

public static partial class Examples
{
    public static BusinessMission BusinessMission(Container services) => new()
    {
        OwnerKey = services.Get<IWorldPlayersManager>().GetMyPlayerData().Key,
        TargetCountryKey = Foreign,
        ExplorersCount = 3,
        Reward = 912,
        Resources = [new ResourceKeyCountPair { ResourceKey = ResourceKeys.All[0], ResourceCount = 12 }],
        RelationsImpact = 15,
    };

    public static StealMission StealMission(Container services) => new()
    {
        OwnerKey = services.Get<IWorldPlayersManager>().GetMyPlayerData().Key,
        TargetCountryKey = Foreign,
        RelationsImpact = -5,
        StealMissionOutcome = StealMissionOutcome.Spotted,
    };

    public static RelationGift RelationGift(Container services) =>
        new(services.Get<IWorldCountriesManager>().GetCountryData(Foreign)!.BaseOwnerPlayerKey!, ResourceKeys.All[0], 12);
}
