using Foundation.Services;
using Game.Influence;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Lets a player win followers in every country that he explores, also after it was forgotten.</summary>
public sealed partial class WorldCountriesExploredHandler : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;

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
