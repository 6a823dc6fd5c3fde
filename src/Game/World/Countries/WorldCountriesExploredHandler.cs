using Foundation.Services;
using Game.Influence;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Lets a player win followers in every country that he explores, also after it was forgotten.</summary>
public sealed class WorldCountriesExploredHandler : BaseDisposableEventSubscriber, IInitializable
{
    private IWorldCountriesManager _countries = null!;
    private IWorldSpheresOfInfluenceProviderManager _spheres = null!;

    public void Construct(IWorldCountriesManager countries, IWorldSpheresOfInfluenceProviderManager spheres)
    {
        _countries = countries;
        _spheres = spheres;
    }

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _countries.OnPlayerExploredCountry += AddSphere;
        _countries.OnPlayerUnexploredCountry += AddSphere;
    }

    protected override void UnsubscribeFromEvents()
    {
        _countries.OnPlayerExploredCountry -= AddSphere;
        _countries.OnPlayerUnexploredCountry -= AddSphere;
    }

    private void AddSphere(PlayerData player, PlayerCountryData country) => _spheres.AddSphereOfInfluenceToCountry(country.Key, player.Key);
}
