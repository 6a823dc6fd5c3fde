using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.World.Effects;

namespace Game.Economy.Productions;

/// <summary>Applies to factories what skills, buildings and managers do for them.</summary>
public interface IWorldProductionModificatorsProvider
{
    float GetProductionBuldingCapacityWithModificators(string playerKey, string countryKey, float baseValue);

    float GetProductionBuldingSpeedWithModificators(string playerKey, string countryKey, float baseValue);
}

/// <inheritdoc cref="IWorldProductionModificatorsProvider"/>
public sealed class WorldProductionModificatorsProvider : IWorldProductionModificatorsProvider
{
    private IWorldModificatorsManager _store = null!;

    public void Construct(IWorldModificatorsManager store) => _store = store;

    public float GetProductionBuldingCapacityWithModificators(string playerKey, string countryKey, float baseValue) =>
        AdvancedFloatTool.CalculateWithModificators(baseValue, _store.GetModificators(playerKey, TagSets.ProductionCapacity, countryKey));

    /// <summary>What speeds up all factories of a player counts twice; prices and skills are made for it.</summary>
    public float GetProductionBuldingSpeedWithModificators(string playerKey, string countryKey, float baseValue)
    {
        var modificators = _store.GetModificators(playerKey, TagSets.ProductionSpeed, countryKey);
        modificators.AddRange(_store.GetModificators(playerKey, TagSets.ProductionSpeed));
        return AdvancedFloatTool.CalculateWithModificators(baseValue, modificators);
    }
}
