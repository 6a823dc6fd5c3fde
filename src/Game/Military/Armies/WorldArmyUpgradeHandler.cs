using Foundation.Services;
using Game.Economy.Upgrades;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>Gives the upgrades of armies their effect, as long as their country keeps its owner.</summary>
public sealed partial class WorldArmyUpgradeHandler : BaseDisposableEventSubscriber, IInitializable
{
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldEffectsManager _effects;
    [Service] private IWorldCountriesManager _countries;

    public void Initialize() => EnsureSubscribed();

    /// <summary>Also for computer players, or their armies would be weaker after each load.</summary>
    public void Init()
    {
        foreach (var country in _countries.GetAllWorldCountriesData())
            if (country.CurrentOwnerPlayerKey is { } owner)
                ForAllReached(owner, country, _effects.ActivateEffect);
    }

    protected override void SubscribeToEvents()
    {
        _armies.OnUpgradedLevelPlayerCountryArmy += ActivateNew;
        _countries.OnPlayerLostCountry += DeactivateLost;
    }

    protected override void UnsubscribeFromEvents()
    {
        _armies.OnUpgradedLevelPlayerCountryArmy -= ActivateNew;
        _countries.OnPlayerLostCountry -= DeactivateLost;
    }

    private void ActivateNew(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerUpgradeData upgrade)
    {
        if (_armies.GetArmyUpgradeLevelData(army.Key, upgrade.Key, upgrade.CurrentUpgradeLevel) is { } level)
            ForAll(player.Key, country, upgrade, level, _effects.ActivateEffect);
    }

    private void DeactivateLost(PlayerData loser, PlayerCountryData country) =>
        ForAllReached(loser.Key, country, _effects.DeactivateEffect);

    private void ForAllReached(string ownerKey, PlayerCountryData country, Action<EffectSendData> work)
    {
        foreach (var army in country.Armies.Armies)
            foreach (var upgrade in army.Upgrades)
                if (upgrade.CurrentUpgradeLevel > 0)
                    foreach (var level in _armies.GetArmyUpgradesLevelsData(army.Key, upgrade.Key, upgrade.CurrentUpgradeLevel))
                        ForAll(ownerKey, country, upgrade, level, work);
    }

    private static void ForAll(
        string ownerKey, PlayerCountryData country, PlayerUpgradeData upgrade, IUpgradeLeveData level, Action<EffectSendData> work)
    {
        foreach (var effect in level.Effects.OfType<EffectData>())
            work(new EffectSendData(
                ownerKey, $"{country.Key}_{upgrade.Key}", country.BaseOwnerPlayerKey == ownerKey ? effect : effect.For(country.Key)));
    }
}
