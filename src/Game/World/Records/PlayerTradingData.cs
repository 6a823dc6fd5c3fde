using Game.Economy.Trading;

namespace Game.World.Records;

/// <summary>The trade of a player.</summary>
public sealed class PlayerTradingData : IUpgradedRecord, ISavedRecord<PlayerTradingData>
{
    public List<TradingMissionData> AllTradingMissions { get; set; } = [];

    /// <summary>In the order in which they were completed.</summary>
    public List<TradingMissionData> CompletedTradingMissions { get; set; } = [];

    public PlayerUpgradeData? CountShipsUpgrade { get; set; }
    public PlayerUpgradeData? ShipsCapacityUpgrade { get; set; }

    public void AddCompletedMission(TradingMissionData mission) => CompletedTradingMissions.Add(mission);

    public List<PlayerUpgradeData?> GetAllUpgrades() => [CountShipsUpgrade, ShipsCapacityUpgrade];

    public PlayerTradingData Copy() => new()
    {
        AllTradingMissions = AllTradingMissions.CopyAll(),
        CompletedTradingMissions = CompletedTradingMissions.CopyAll(),
        CountShipsUpgrade = CountShipsUpgrade?.Copy(),
        ShipsCapacityUpgrade = ShipsCapacityUpgrade?.Copy(),
    };
}
