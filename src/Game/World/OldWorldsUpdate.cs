using Game.Economy.Productions;
using Game.World.Records;

namespace Game.World;

/// <summary>Gives the player of an old world the six places for factories that players of newer worlds have.</summary>
public sealed class OldWorldsUpdate
{
    private CountryResourcesGenerator _resources = null!;
    private ICountryProductionBuildingsService _factories = null!;

    public void Construct(CountryResourcesGenerator resources, ICountryProductionBuildingsService factories)
    {
        _resources = resources;
        _factories = factories;
    }

    /// <summary>What the player has gathered and built stays as it is.</summary>
    public void Update(PlayerCountryData home)
    {
        _resources.CompleteStartResources(home);
        if (home.Productions is { } productions)
            _factories.AddMissing(home, productions);
    }
}
