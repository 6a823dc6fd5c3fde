using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <inheritdoc cref="IGameMilitaryData"/>
public sealed record GameMilitaryData(string Key, string CountryOwner, Picture? Icon, GameUpgradeData MilitaryUpgrade, GameUpgradeData LogisticUpgrade)
    : IGameMilitaryData
{
    public IReadOnlyList<GameUpgradeData> GetAllUpgrades() => [MilitaryUpgrade, LogisticUpgrade];

    public GameUpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}
