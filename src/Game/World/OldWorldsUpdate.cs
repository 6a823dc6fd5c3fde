using Game.Configuration.Keys;
using Game.Economy.Productions;
using Game.World.Records;

namespace Game.World;

/// <summary>
/// Gives the player of an old world the six places for factories that players of newer worlds have, and lets all that he has built bring what it did.
/// </summary>
public sealed class OldWorldsUpdate
{
    /// <summary>Worlds before this version know more and smaller levels of factories.</summary>
    private const int FewerLevels = 3;

    /// <summary>Worlds before this version know fewer and larger levels of ships, banks and science centres.</summary>
    private const int SmallerSteps = 4;

    /// <summary>Worlds before this version sell two fleets at a time, and larger holds.</summary>
    private const int SingleFleets = 5;

    // By the level of then: the one of now that brings as much.
    private static readonly int[] Capacities =
        [0, 1, 2, 3, 4, 5, 6, 6, 7, 8, 8, 9, 9, 10, 11, 11, 12, 12, 13, 13, 13, 14, 14, 14, 15, 15, 16, 16, 16, 17, 17, 17, 18, 18];
    private static readonly int[] Ships = [0, 1, 2, 3, 4, 5, 6, 8, 10, 14, 18, 22, 26, 30, 34, 38];
    private static readonly int[] Banks = [0, 1, 2, 3, 4, 5, 6, 7, 9, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30, 32];
    private static readonly int[] ScienceCentres = [0, 1, 2, 3, 4, 5, 6, 8, 9, 11, 13, 15, 17, 19, 21];
    private static readonly int[] Fleets = [0, 1, 2, 3, 4, 5, 7, 9, 11, 13, 15, 17, 19];
    private static readonly int[] Holds = [.. Enumerable.Range(0, 8), 9, 11, 13, 15, 17, 19, 21, 23, 25, .. Enumerable.Range(26, 22)];
    private static readonly int[] Speeds = [0, 1, 2, 3, 4, 5, 5, 6, 7, 7, 8, 8, 9, 9, 10, 11, 11, 12, 13, 13, 14];

    private CountryResourcesGenerator _resources = null!;
    private ICountryProductionBuildingsService _factories = null!;

    public void Construct(CountryResourcesGenerator resources, ICountryProductionBuildingsService factories)
    {
        _resources = resources;
        _factories = factories;
    }

    /// <summary>What the player has gathered and built stays as it is.</summary>
    public void Update(WorldData world)
    {
        if (world.GetCountry(world.Player!.BaseCountryKey) is { } home)
        {
            _resources.CompleteStartResources(home);
            if (home.Productions is { } productions)
                _factories.AddMissing(home, productions);
        }

        if (world.Version < FewerLevels)
            foreach (var factory in (world.AllCountries ?? []).SelectMany(country => country.Productions?.Buildings ?? []))
            {
                Fit(factory.CapacityIncomeUpgrade, Capacities);
                Fit(factory.SpeedIncomeUpgrade, Speeds);
            }

        if (world.Version < SmallerSteps)
        {
            Fit(world.Player.Trading?.ShipsCapacityUpgrade, Ships);
            foreach (var building in (world.AllCountries ?? []).SelectMany(country => country.Buildings))
                if (building.Key is BuildingKeys.Bank or BuildingKeys.ScienceCenter)
                    building.CurrentUpgradeLevel = LevelNow(building.CurrentUpgradeLevel, building.Key == BuildingKeys.Bank ? Banks : ScienceCentres);
        }

        if (world.Version >= SingleFleets)
            return;

        Fit(world.Player.Trading?.CountShipsUpgrade, Fleets);
        Fit(world.Player.Trading?.ShipsCapacityUpgrade, Holds);
    }

    private static void Fit(PlayerUpgradeData? track, int[] levels) => track?.CurrentUpgradeLevel = LevelNow(track.CurrentUpgradeLevel, levels);

    private static int LevelNow(int level, int[] levels) => levels[Math.Clamp(level, 0, levels.Length - 1)];
}
