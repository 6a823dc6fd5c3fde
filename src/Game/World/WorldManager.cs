using Foundation.Services;
using Game.Influence;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World;

/// <summary>
/// Ends the old rule in a country that has changed hands: the loser's faith leaves, and rebels who win his capital free his colonies.
/// </summary>
public sealed partial class WorldManager : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;
    [Service] private IWorldRevoltManager _revolts;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _countries.OnPlayerLostCountry += RemoveInfluence;
        _revolts.OnRevoltedInCountry += Overthrow;
    }

    protected override void UnsubscribeFromEvents()
    {
        _countries.OnPlayerLostCountry -= RemoveInfluence;
        _revolts.OnRevoltedInCountry -= Overthrow;
    }

    private void RemoveInfluence(PlayerData loser, PlayerCountryData country)
    {
        foreach (var sphere in _spheres.GetAllWorldSphereOfInfluenceManagers())
            sphere.RemoveSphereOfInfluenceFromCountry(country, loser.Key);
    }

    private void Overthrow(CountryRevoltResultData revolt)
    {
        if (!revolt.IsSuccessfully)
            return;

        // With his capital, the owner loses all his colonies as well.
        if (_countries.IsCountryCapital(revolt.CountryKey) && _countries.GetCountryOwner(revolt.CountryKey) is { } owner)
        {
            foreach (var colony in owner.GetAllCountriesKeys().Where(key => key != owner.BaseCountryKey).ToList())
                _countries.FreeCountry(colony, revolt.RevoltOwnerKey);
        }

        _countries.ColonizeCountry(revolt.RevoltOwnerKey, revolt.CountryKey);
    }
}
