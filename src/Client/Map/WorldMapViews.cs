using Client.Map.Battles;
using Client.Map.Finds;
using Client.Map.Input;
using Client.Map.Layers;
using Client.Map.Marks;
using Client.Map.Names;
using Client.Map.Traffic;
using Client.Map.Travellers;
using Client.Map.Units;
using Engine.Objects;
using Foundation.Services;
using Game.Influence;

namespace Client.Map;

/// <summary>Names everything that a game shows on its map.</summary>
public static class WorldMapViews
{
    /// <summary>Registers the views as services. Add the returned object to the map once the container has started.</summary>
    public static SceneObject Compose(Container services, GameMap map)
    {
        BaseWorldMapLayerView[] layers =
        [
            new WorldMapDefaultLayerView(),
            new WorldMapSpheresOfInfluenceSpreadLayerView { TargerSpheresOfInfluenceType = SphereOfInfluenceType.Religion },
        ];

        // In the order in which they draw a new world.
        BaseWorldMapView[] views =
        [
            new WorldMapLayersManager { WorldMapLayersViews = layers },
            new WorldMapCountriesSurfacesView(),
            new WorldCountriesProvinciesView(),
            new WorldMapCountriesOutlineView(),
            new WorldMapLabelsView(),
            new FaithFlags(),
            new SeaNames(),
            new WorldMapCountriesCapitalsView(),
            new AttackSigns(),
            new WorldMapExploringCountriesView(),
            new WorldMapTradingView(),
            new PlaneMover { Frequency = 4 },
            new ShipsMover { Frequency = 3, Speed = 1, MaxMovables = 14 },
            new WorldMapWarView(),
            new UnitStrikeView(),
            new NuclearMapView(),
            new WorldMapSpheresOfInfluencesRewardsView(),
            new WorldUnitsSelectorManager(),
            new WorldUnitsAttackManager(),
            new SelectedUnitView(),
            new WorldMapUnitsView(),
            new TreasuresView(),
        ];
        var manager = new WorldMapViewManager { WorldMapViews = views };
        var attacks = new AnnouncedAttacks();

        services.Add(map);
        services.Add<MapAnimations>().AsAll();
        services.Add<BattleColours>();
        services.Add(attacks);
        services.Add(manager).AsAll();
        foreach (var view in views)
            services.Add(view).AsAll();

        return new SceneObject
        {
            Name = "Map views",
            Components = [manager, attacks, .. layers, .. views, .. MapInput.Compose(services, map), new UfoController()],
        };
    }
}
