using Game.Economy.Productions;
using Game.World.Records;

namespace Game.World;

/// <summary>
/// Gives the player of an old world the six places for factories that players of newer worlds have, and lets all factories earn what they did.
/// </summary>
public sealed class OldWorldsUpdate
{
    /// <summary>Worlds before this version know more and smaller levels of factories.</summary>
    private const int FewerLevels = 3;

    // By the level of then: the one of now that brings as much.
    private static readonly int[] Capacities =
        [0, 1, 2, 3, 4, 5, 6, 6, 7, 8, 8, 9, 9, 10, 11, 11, 12, 12, 13, 13, 13, 14, 14, 14, 15, 15, 16, 16, 16, 17, 17, 17, 18, 18];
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
    }

    private static void Fit(PlayerUpgradeData? track, int[] levels) =>
        track?.CurrentUpgradeLevel = levels[Math.Clamp(track.CurrentUpgradeLevel, 0, levels.Length - 1)];
}
