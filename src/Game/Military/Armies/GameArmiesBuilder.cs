using Game.Economy.Upgrades;
using Game.Military.Medicine;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>Puts together how everyone sees an army, from the catalogue and what is saved of it.</summary>
public sealed class GameArmiesBuilder
{
    private IArmiesDataManager _armiesData = null!;
    private ICountriesDataManager _countriesData = null!;
    private IWorldArmyManager _armies = null!;
    private IWorldMedicineManager _medicine = null!;
    private IWorldConditionsManager _conditions = null!;

    public void Construct(
        IArmiesDataManager armiesData,
        ICountriesDataManager countriesData,
        IWorldArmyManager armies,
        IWorldMedicineManager medicine,
        IWorldConditionsManager conditions)
    {
        _armiesData = armiesData;
        _countriesData = countriesData;
        _armies = armies;
        _medicine = medicine;
        _conditions = conditions;
    }

    /// <returns>None for an army that the catalogue has lost.</returns>
    public GameArmyData? Create(PlayerCountryData country, PlayerArmyData army)
    {
        if (_armiesData.GetArmyInfo(army.Key) is not { } info)
            return null;

        GameArmyData view = info is IWorldMapArmyInfo onMap
            ? new GameWorldMapArmyData
            {
                CurrentCount = (army as PlayerWorldMapArmyData)?.CurrentCount ?? 0,
                Price = onMap.Price,
                MaxCount = onMap.MaxCount,
                TaggetParameters = onMap.TaggetParameters,
            }
            : new GameAbstractArmyData { MaxCount = info.MaxUnitsCount };

        view.Key = army.Key;
        view.Name = info.Name;
        view.Description = info.Description;
        view.ArmyType = info.ArmyType;
        view.Icon = info.Icon;
        view.OwnerCountryKey = army.OwnerCountryKey;
        view.OwnerPlayerKey = army.OwnerPlayerKey;
        view.SetUpgrades(TracksOf(army, info));

        var pictures = _countriesData.GetCountrySettingsDataByKey(country.Key)?.OverrideArmies?.Armies.Find(look => look.ArmyKey == army.Key);
        foreach (var unit in army.Units)
            if (_armiesData.GetArmyUnitInfo(unit.Key) is { } unitInfo)
                view.AddUnit(Create(view, country, army, unit, unitInfo, pictures));

        return view;
    }

    /// <summary>Brings what is seen of the units in step with what is saved of them.</summary>
    public void Refresh(GameArmyUnitData view, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info)
    {
        var wounded = _medicine.GetCountryArmyUnitsMedicineData(country.Key, army.Key, unit.Key)?.Count ?? 0;
        view.CurrentCount = unit.TotalCount;
        view.AvailableCount = Math.Max(unit.GetCountInOwnerCountry() - wounded, 0);
        view.UpgradeLevel = unit.UpgradeLevel;
        view.OwnerCountryKey = unit.OwnerCountryKey;
        view.OwnerPlayerKey = unit.OwnerPlayerKey;
        view.OwnerArmyKey = unit.OwnerArmyKey;
        view.FindLater(
            () => _armies.GetArmyUnitPowerPerUnit(country, army, unit, info),
            () => info.ConditionsForUnlocking is { Conditions.Count: > 0 } conditions
                ? _conditions.GetConditionsResults(_conditions.GenerateConditionsContainerGameData(conditions, playerKey: null, country.Key))
                : null);
    }

    private GameArmyUnitData Create(
        GameArmyData ownerArmy, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info, CountryOverrideArmyData? pictures)
    {
        var view = info is IWorldArmyMissileUnitInfo missile ? new MissileGameArmyUnitData { MaxCount = missile.MaxCount } : new GameArmyUnitData();
        view.Key = unit.Key;
        view.Name = info.Name;
        view.Description = info.Description;
        view.Icon = pictures?.Units.Find(look => look.ArmyUnitKey == unit.Key)?.ArmyUnitImage ?? info.Icon;
        view.PricePerUnit = info.PricePerUnit;
        view.OwnerArmy = ownerArmy;
        Refresh(view, country, army, unit, info);
        return view;
    }

    /// <summary>Tracks that the army has no record of are left out.</summary>
    private static List<GameUpgradeData> TracksOf(PlayerArmyData army, IArmyInfo info)
    {
        var tracks = new List<GameUpgradeData>(info.Upgrades.Count);
        foreach (var track in info.Upgrades)
            if (army.GetCountryArmyUpgrade(track.Key) is { } reached)
                tracks.Add(new GameUpgradeData(track, reached.CurrentUpgradeLevel));

        return tracks;
    }
}
