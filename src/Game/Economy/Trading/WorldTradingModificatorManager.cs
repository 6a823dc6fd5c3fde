using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;

namespace Game.Economy.Trading;

/// <summary>What bonuses do to trade.</summary>
public interface IWorldTradingModificatorManager
{
    /// <summary>The money for a mission, with bonuses for all of them and for those to one country.</summary>
    float GetMissionRewardWithModificators(string ownerKey, float baseValue, string targetCountryKey);

    int GetCountryFleetsAmountWithModificators(string ownerKey, float baseValue);

    float GetShipsCapacityWithModificators(string ownerKey, float baseValue);

    /// <summary>Seconds that a mission takes.</summary>
    float GetMissionDurationWithModificators(string ownerKey, float baseValue);
}

/// <inheritdoc cref="IWorldTradingModificatorManager"/>
public sealed partial class WorldTradingModificatorManager : IWorldTradingModificatorManager
{
    [Service] private IWorldModificatorsManager _store;

    public float GetMissionRewardWithModificators(string ownerKey, float baseValue, string targetCountryKey) =>
        _store.Modify(ownerKey, baseValue, TagSets.TradeReward, targetCountryKey);

    // Math.Round takes 2.5 to 2 and 3.5 to 4, as in all rules.
    public int GetCountryFleetsAmountWithModificators(string ownerKey, float baseValue) =>
        (int)Math.Round((double)_store.Modify(ownerKey, baseValue, TagSets.TradeFleets));

    public float GetShipsCapacityWithModificators(string ownerKey, float baseValue) =>
        _store.Modify(ownerKey, baseValue, TagSets.TradeShipCapacity);

    public float GetMissionDurationWithModificators(string ownerKey, float baseValue) =>
        _store.Modify(ownerKey, baseValue, TagSets.TradeDuration);
}
