using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Influence;
using Game.Military.Armies;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Everything that computer players get for nothing. In all else they follow the player's rules: purchases here go through the same
/// services, but cost no money.
/// </summary>
public sealed partial class ComputerPlayerGifts
{
    /// <summary>Units by which each of their armies is larger than a player's.</summary>
    public const int RoomInEachArmy = 600;

    [Service] private IWorldArmyManager _armies;

    public void AddUnits(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, int count) =>
        _armies.AddArmyUnitsToPlayerCountryArmy(country.CurrentOwnerPlayerKey!, country.Key, army.Key, unit.Key, count);

    /// <summary>Launchers on the map.</summary>
    public void AddWorldMapArmies(PlayerCountryData country, PlayerArmyData army, int count) =>
        _armies.AddWorldMapArmyToPlayerCountryArmy(country.CurrentOwnerPlayerKey!, country.Key, army.Key, count);

    public void UpgradeUnit(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit) =>
        _armies.UpgradePlayerCountryArmyUnit(country.CurrentOwnerPlayerKey!, country.Key, army.Key, unit.Key);

    public void FoundSphere(IWorldSphereOfInfluenceManager faith, string countryKey, string ownerKey) =>
        faith.AddSphereOfInfluenceToCountry(countryKey, ownerKey);

    public void BuildTemple(IWorldSphereOfInfluenceManager faith, string countryKey, string ownerKey) =>
        faith.UpgradeCountrySphereOfInfluence(countryKey, ownerKey, UpgradeKeys.CountReligionBuildings).Forget();
}
