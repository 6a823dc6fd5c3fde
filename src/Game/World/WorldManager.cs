using Foundation.Services;
using Game.Influence;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.World;

/// <summary>Knows the world that is played, and what follows when countries fall.</summary>
public interface IWorldManager
{
    WorldData? GetCurrentWorldData();
}

/// <inheritdoc cref="IWorldManager"/>
public sealed class WorldManager : BaseDisposableEventSubscriber, IWorldManager, IInitializable
{
    private IWorldDataManager _worldData = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldSpheresOfInfluenceProviderManager _spheres = null!;
    private IWorldWarManager _wars = null!;
    private IWorldRevoltManager _revolts = null!;

    public void Construct(
        IWorldDataManager worldData,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldSpheresOfInfluenceProviderManager spheres,
        IWorldWarManager wars,
        IWorldRevoltManager revolts)
    {
        _worldData = worldData;
        _countries = countries;
        _players = players;
        _spheres = spheres;
        _wars = wars;
        _revolts = revolts;
    }

    public void Initialize() => EnsureSubscribed();

    public WorldData? GetCurrentWorldData() => _worldData.GetCurrentWorldData();

    protected override void SubscribeToEvents()
    {
        _countries.OnPlayerLostCountry += RemoveInfluence;
        _wars.OnCompletedCountryBattle += Conquer;
        _wars.OnCompletedLiberationBattle += Liberate;
        _revolts.OnRevoltedInCountry += Overthrow;
    }

    protected override void UnsubscribeFromEvents()
    {
        _countries.OnPlayerLostCountry -= RemoveInfluence;
        _wars.OnCompletedCountryBattle -= Conquer;
        _wars.OnCompletedLiberationBattle -= Liberate;
        _revolts.OnRevoltedInCountry -= Overthrow;
    }

    private void RemoveInfluence(PlayerData loser, PlayerCountryData country)
    {
        foreach (var sphere in _spheres.GetAllWorldSphereOfInfluenceManagers())
            sphere.RemoveSphereOfInfluenceFromCountry(country, loser.Key);
    }

    private void Conquer(CountriesBattleResultData battle)
    {
        if (battle.AttackCountryBattleResult.IsWin
            && _players.GetPlayerData(battle.AttackCountryBattleResult.OwnerPlayerKey) is { } winner
            && _countries.GetCountryData(battle.DefenceCountryBattleResult.MainCountry.Key) is { } country)
        {
            _countries.ColonizeCountry(winner, country, isInteractWithColonies: true);
        }
    }

    private void Liberate(CountriesBattleResultData battle)
    {
        if (battle.AttackCountryBattleResult.IsWin)
            _countries.FreeCountry(battle.DefenceCountryBattleResult.MainCountry.Key, battle.AttackCountryBattleResult.OwnerPlayerKey);
    }

    private void Overthrow(CountryRevoltResultData revolt)
    {
        if (!revolt.IsSuccessfully)
            return;

        // With the capital falls the whole realm.
        if (_countries.IsCountryCapital(revolt.CountryKey) && _countries.GetCountryOwner(revolt.CountryKey) is { } owner)
        {
            foreach (var colony in owner.GetAllCountriesKeys().Where(key => key != owner.BaseCountryKey).ToList())
                _countries.FreeCountry(colony, revolt.RevoltOwnerKey);
        }

        _countries.ColonizeCountry(revolt.RevoltOwnerKey, revolt.CountryKey);
    }
}
