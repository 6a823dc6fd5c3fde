/*
 * Holds the two upgrade tracks of a country's military, with lookup by key. The tracks are fixed
 * members, so GetUpgrade searches the list that GetAllUpgrades puts together.
 */
using Foundation.Values;
using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <summary>How far the military of a country has come.</summary>
public interface IGameMilitaryData
{
    string Key { get; }
    string CountryOwner { get; }
    Picture? Icon { get; }
    GameUpgradeData MilitaryUpgrade { get; }
    GameUpgradeData LogisticUpgrade { get; }
}

/// <inheritdoc cref="IGameMilitaryData"/>
public sealed record GameMilitaryData(string Key, string CountryOwner, Picture? Icon, GameUpgradeData MilitaryUpgrade, GameUpgradeData LogisticUpgrade)
    : IGameMilitaryData
{
    /// <summary>
    /// Builds a new list on each call, holding the same upgrade objects.
    /// </summary>
    public IReadOnlyList<GameUpgradeData> GetAllUpgrades() => [MilitaryUpgrade, LogisticUpgrade];

    /// <summary>
    /// An unknown key gives null.
    /// </summary>
    public GameUpgradeData? GetUpgrade(string upgradeKey) => GetAllUpgrades().FirstOrDefault(upgrade => upgrade.Key == upgradeKey);
}
