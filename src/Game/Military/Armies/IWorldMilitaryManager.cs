/*
 * Declares how callers fetch a country's military record or a game view of it, and hear of raised
 * tracks.
 */
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>Raises the military of countries.</summary>
public interface IWorldMilitaryManager
{
    event Action<PlayerCountryData, PlayerMilitaryData, PlayerUpgradeData>? OnUpgradedCountryMilitary;

    PlayerMilitaryData? GetCountryMilitaryData(string countryKey);

    IGameMilitaryData? GetCountryMilitaryGameData(PlayerCountryData country);

    void Init();
}
