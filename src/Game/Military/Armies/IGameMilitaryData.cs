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
