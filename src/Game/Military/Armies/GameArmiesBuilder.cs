/*
 * Turns a saved army and its catalogue entry into the view that the game reads. Create picks the
 * type of view and passes it to Show, which fills in upgrades and units. Show also works alone, to
 * point an existing view at another saved record.
 */
using Foundation.Services;
using Game.Economy.Upgrades;
using Game.World.Countries;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>Builds what is read of an army, from the catalogue and its saved record.</summary>
public sealed partial class GameArmiesBuilder
{
    [Service] private IArmiesDataManager _armiesData;
    [Service] private ICountriesDataManager _countriesData;
    [Service] private ArmyRules _rules;

    /// <returns>None for an army that the catalogue has lost.</returns>
    public GameArmyData? Create(PlayerCountryData country, PlayerArmyData army)
    {
        if (_armiesData.GetArmyInfo(army.Key) is not { } info)
            return null;

        // Record and catalogue entry must both be of the map kind; otherwise the army becomes an
        // abstract one.
        GameArmyData view = army is PlayerWorldMapArmyData onMap && info is IWorldMapArmyInfo onMapInfo
            ? new GameWorldMapArmyData(country, onMap, onMapInfo, _rules)
            : new GameAbstractArmyData(country, army, info, _rules);
        Show(view, country, army);
        return view;
    }

    /// <summary>Replaces the army that is read by the one that the country has now.</summary>
    public void Show(GameArmyData view, PlayerCountryData country, PlayerArmyData army)
    {
        view.Follow(army);
        // Only catalogue tracks that the saved army also has are listed. The list is built anew,
        // so upgrade objects taken from the view earlier are no longer part of it.
        view.SetUpgrades(
        [
            .. from track in _armiesData.GetArmyInfo(army.Key)?.Upgrades ?? []
               where army.GetCountryArmyUpgrade(track.Key) != null
               select new GameUpgradeData(track, currentLevel: 0),
        ]);

        var pictures =
            _countriesData.GetCountrySettingsDataByKey(country.Key)?.OverrideArmies?.Armies.Find(look => look.ArmyKey == army.Key);
        foreach (var unit in army.Units)
        {
            // A known unit keeps its object and only changes its record, so references to it stay
            // valid. A new one is added only if the catalogue knows its kind.
            if (view.GetUnit(unit.Key) is { } known)
                known.Follow(unit);
            else if (_armiesData.GetArmyUnitInfo(unit.Key) is { } info)
                view.AddUnit(Create(view, unit, info, pictures));
        }
    }

    private static GameArmyUnitData Create(
        GameArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info, CountryOverrideArmyData? pictures)
    {
        var view = info is IWorldArmyMissileUnitInfo missile
            ? new MissileGameArmyUnitData(army, unit, missile)
            : new GameArmyUnitData(army, unit, info);
        // The country's own picture wins over the catalogue's.
        view.Icon = pictures?.Units.Find(look => look.ArmyUnitKey == unit.Key)?.ArmyUnitImage ?? info.Icon;
        return view;
    }
}
