using Foundation.Services;
using Game.Economy.Trading;
using Game.World.Records;

namespace Driver;

public static partial class Examples
{
    public static TradingMissionData TradingMission(Container services) => new()
    {
        ClientCountryKey = Foreign,
        CurrentStatus = TradingMissionStatus.Completed,
        IncomeReward = 1234,
        RewardResources = [new PlayerGameStrategicResourceData { Key = "titanium", Count = 88 }],
    };
}
