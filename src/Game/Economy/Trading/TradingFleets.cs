using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.World.Players;
using Game.World.Records;

namespace Game.Economy.Trading;

/// <summary>How many trading fleets the player at this computer has, how much they carry, and the two tracks that raise both.</summary>
public sealed partial class TradingFleets
{
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldTradingModificatorManager _modificators;
    [Service] private ITradingsDataManager _data;

    /// <summary>All that is saved of his trade.</summary>
    public PlayerTradingData Trade => _players.GetMyPlayerData().Trading ??= new PlayerTradingData();

    public int Count => (int)Modify(UpgradeKeys.CountShips, (int)ValueOf(UpgradeKeys.CountShips, LevelOf(UpgradeKeys.CountShips)));

    /// <summary>Those on a mission.</summary>
    public int Used
    {
        get
        {
            var used = 0;
            foreach (var mission in Trade.AllTradingMissions)
                if (mission.CurrentStatus == TradingMissionStatus.Processing)
                    used += mission.CountNeedFleets;

            return used;
        }
    }

    /// <summary>The money that a mission pays for what a fleet carries.</summary>
    public float Capacity => CapacityAt(LevelOf(UpgradeKeys.ShipsCapacity));

    /// <summary>What the next level adds to <see cref="Capacity"/>; 0 at the last one.</summary>
    public float GainOfNextCapacity =>
        CanRaise(UpgradeKeys.ShipsCapacity) ? CapacityAt(LevelOf(UpgradeKeys.ShipsCapacity) + 1) - Capacity : 0;

    private ITradingMissionSettingsData Settings => _data.GetCurrentTradingMissionSettingsData();

    /// <summary>Gives a new player his tracks, and lowers saved levels that no longer exist.</summary>
    public void Init()
    {
        var trade = Trade;
        trade.CountShipsUpgrade = Settings.CountShipsUpgrade.MakeSound(trade.CountShipsUpgrade);
        trade.ShipsCapacityUpgrade = Settings.ShipsCapacityUpgrade.MakeSound(trade.ShipsCapacityUpgrade);
    }

    /// <returns>None when trade has no such track.</returns>
    public IGameUpgradeData? FindTrack(PlayerUpgradeData upgrade) =>
        Settings.GetUpgrade(upgrade.Key) is not { } track ? null : new GameUpgradeData(track, upgrade.CurrentUpgradeLevel)
        {
            // Copies, since the data set is shared and the values hold this player's bonuses.
            UpgradesLevels =
            [
                .. track.UpgradesLevels.Select(level => new UpgradeLeveData(level) { Value = Modify(upgrade.Key, level.Value) }),
            ],
        };

    public bool CanRaise(string upgradeKey) => Settings.GetUpgrade(upgradeKey)?.GetUpgradeLevel(LevelOf(upgradeKey) + 1) != null;

    /// <returns>The raised track. Null, and nothing has happened, at the last level.</returns>
    public PlayerUpgradeData? Raise(string upgradeKey)
    {
        if (!CanRaise(upgradeKey) || Trade.GetUpgrade(upgradeKey) is not { } upgrade)
            return null;

        upgrade.CurrentUpgradeLevel++;
        return upgrade;
    }

    private int LevelOf(string upgradeKey) => Trade.GetUpgrade(upgradeKey)?.CurrentUpgradeLevel ?? 0;

    private float ValueOf(string upgradeKey, int level) => Settings.GetUpgrade(upgradeKey)?.GetUpgradeLevel(level)?.Value ?? 0;

    private float CapacityAt(int level) => Modify(UpgradeKeys.ShipsCapacity, ValueOf(UpgradeKeys.ShipsCapacity, level));

    private float Modify(string upgradeKey, float value) => upgradeKey == UpgradeKeys.ShipsCapacity
        ? _modificators.GetShipsCapacityWithModificators(_players.GetMyPlayerData().Key, value)
        : _modificators.GetCountryFleetsAmountWithModificators(_players.GetMyPlayerData().Key, value);
}
