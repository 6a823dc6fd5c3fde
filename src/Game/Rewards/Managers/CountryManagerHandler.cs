using Foundation.Services;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.Rewards.Managers;

/// <summary>Applies the bonuses of managers to their countries: those of all learned levels together.</summary>
public sealed partial class CountryManagerHandler : BaseDisposableEventSubscriber
{
    // The effects of each manager at work, by his country. There is at most one in each.
    private readonly Dictionary<string, List<EffectSendData>> _active = [];

    [Service] private ICountryManagersController _managers;
    [Service] private IWorldEffectsManager _effects;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;

    public Task Initialize()
    {
        EnsureSubscribed();
        foreach (var (key, manager) in _managers.ManagersWorldSaveDatas)
            foreach (var country in manager.TargetCountries)
                Activate(country, _managers.GetManagerConfig(key)!, _managers.GetManagerGlobalSaveData(key)!);

        return Task.CompletedTask;
    }

    protected override void SubscribeToEvents()
    {
        _managers.OnManagerInCountrySelected += Activate;
        _managers.OnManagerInCountrySuspend += Deactivate;
        _managers.OnManagerUpgraded += Upgrade;
        _countries.OnPlayerLostCountry += CallBack;
    }

    protected override void UnsubscribeFromEvents()
    {
        _managers.OnManagerInCountrySelected -= Activate;
        _managers.OnManagerInCountrySuspend -= Deactivate;
        _managers.OnManagerUpgraded -= Upgrade;
        _countries.OnPlayerLostCountry -= CallBack;
    }

    private void Activate(string countryKey, CountryManagerConfig manager, CountryManagerGlobalSaveData levels)
    {
        Deactivate(countryKey, manager, levels);
        var me = _players.GetMyPlayerData().Key;
        var effects = manager.UpgradeData.UpgradesLevels.Take(levels.CurrentUpgradeLevel)
            .SelectMany(level => level.Effects).OfType<EffectData>()
            .Select(effect => new EffectSendData(me, countryKey, effect.For(countryKey))).ToList();

        _active[countryKey] = effects;
        effects.ForEach(_effects.ActivateEffect);
    }

    private void Deactivate(string countryKey, CountryManagerConfig manager, CountryManagerGlobalSaveData levels)
    {
        if (_active.Remove(countryKey, out var effects))
            effects.ForEach(_effects.DeactivateEffect);
    }

    private void Upgrade(CountryManagerConfig manager, CountryManagerWorldSaveData copies, CountryManagerGlobalSaveData levels)
    {
        foreach (var country in copies.TargetCountries)
            Activate(country, manager, levels);
    }

    private void CallBack(PlayerData loser, PlayerCountryData country)
    {
        if (loser.Key == _players.GetMyPlayerData().Key)
            _managers.SuspendManagerFromCountry(country.Key);
    }
}
