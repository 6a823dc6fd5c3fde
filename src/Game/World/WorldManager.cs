using Foundation.Services;
using Game.Influence;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World;

/// <summary>Takes the loser's faith out of a country that has changed hands.</summary>
public sealed partial class WorldManager : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents() => _countries.OnPlayerLostCountry += RemoveInfluence;

    protected override void UnsubscribeFromEvents() => _countries.OnPlayerLostCountry -= RemoveInfluence;

    private void RemoveInfluence(PlayerData loser, PlayerCountryData country)
    {
        foreach (var sphere in _spheres.GetAllWorldSphereOfInfluenceManagers())
            sphere.RemoveSphereOfInfluenceFromCountry(country, loser.Key);
    }
}
