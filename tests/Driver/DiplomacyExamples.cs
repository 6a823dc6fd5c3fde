using Foundation.Services;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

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

    public static RulerWord RulerWord(Container services) => new(
        services.Get<IWorldCountriesManager>().GetCountryOwner(Foreign)!, "gloomy_fears_2", "democratic_republic_of_the_congo_country", -RulerMemory.PointsOfFriends);

    /// <summary>The one with the longest answers.</summary>
    public static RulerLetterData RulerLetter(Container services) => services.Get<IWorldDataManager>().GetCurrentWorldData()!.Rulers.Letter = new RulerLetterData
    {
        Topic = RulerTopic.Alliance, HomeKey = Foreign, CountryKey = "central_african_republic_country", Money = 123_456, Words = "courteous_asks_alliance_2",
    };

    /// <summary>One that waits for the longest answers.</summary>
    public static RivalLetterData RivalLetter(Container services)
    {
        var letter = new RivalLetterData
        {
            Topic = RivalTopic.Joins,
            HomeKey = Foreign,
            Temper = RivalTemper.Gloomy,
            CountryKey = "democratic_republic_of_the_congo_country",
            Memory = RivalDeed.Joined,
            MemoryKey = "federated_states_of_micronesia_country",
        };
        services.Get<IWorldDataManager>().GetCurrentWorldData()!.ArchRival = new ArchRivalData
        {
            PlayerKey = services.Get<IWorldCountriesManager>().GetCountryData(Foreign)!.BaseOwnerPlayerKey!,
            Letter = letter,
        };
        return letter;
    }
}
