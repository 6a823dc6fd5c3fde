using Foundation.Services;
using Game.Economy.Productions;
using Game.Economy.Upgrades;
using Game.Military.Armies;
using Game.World.Buildings;
using Game.World.Records;

namespace Game.World;

/// <summary>Converts worlds that were saved under older rules.</summary>
public sealed partial class OldWorldsUpdate
{
    [Service] private CountryResourcesGenerator _resources;
    [Service] private ICountryProductionBuildingsService _factories;
    [Service] private IProductionBuildingsDataManager _industries;
    [Service] private IBuildingsDataManager _buildings;
    [Service] private IArmiesDataManager _armies;
    [Service] private IMilitaryDataManager _military;

    /// <summary>Changes nothing in a world of today.</summary>
    public void Update(WorldData world)
    {
        // Homes had fewer than six places for factories once.
        if (world.GetCountry(world.Player!.BaseCountryKey) is { } home)
        {
            _resources.CompleteStartResources(home);
            if (home.Productions is { } productions)
                _factories.AddMissing(home, productions);
        }

        foreach (var country in world.AllCountries ?? [])
            LowerLevels(country);

        // This day had another name, and would come a second time.
        if (world.TrigeredTimedEvents.Remove("quiet_spring_day"))
            world.TrigeredTimedEvents.Add("quiet_streets_day");
    }

    /// <summary>A level that no longer exists becomes the highest one: a factory at a level without a value would earn nothing.</summary>
    private void LowerLevels(PlayerCountryData country)
    {
        foreach (var factory in country.Productions?.Buildings ?? [])
            foreach (var track in factory.GetAllUpgrades().OfType<PlayerUpgradeData>())
                Lower(track, _industries.GetProductionBuildingInfo(factory.Key)?.GetUpgrade(track.Key));

        foreach (var army in country.Armies.Armies)
            foreach (var track in army.Upgrades)
                Lower(track, _armies.GetArmyInfo(army.Key)?.GetCountryArmyUpgrade(track.Key));

        foreach (var track in country.Military?.GetAllUpgrades().OfType<PlayerUpgradeData>() ?? [])
            Lower(track, _military.GetMilitaryInfo().GetUpgrade(track.Key));

        foreach (var building in country.Buildings)
            if (_buildings.GetBuildingInfo(building.Key) is { UpgradeLevels.Count: > 0 } info)
                building.CurrentUpgradeLevel = Math.Min(building.CurrentUpgradeLevel, info.UpgradeLevels.Max(level => level.Level));
    }

    private static void Lower(PlayerUpgradeData saved, IUpgradeData? track)
    {
        if (track is { UpgradesLevels.Count: > 0 })
            saved.CurrentUpgradeLevel = Math.Min(saved.CurrentUpgradeLevel, track.UpgradesLevels.Max(level => level.Level));
    }
}
