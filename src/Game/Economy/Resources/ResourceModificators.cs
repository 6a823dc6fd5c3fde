using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;

namespace Game.Economy.Resources;

/// <summary>What bonuses do to the stores and the production of a player's home.</summary>
public interface IWorldResourcesModificatorsProvider
{
    int GetStorageCapacityWithModificators(string playerKey, string resourceKey, float baseValue);

    /// <param name="added">Units that are added afterwards, without bonuses.</param>
    int GetResourceProductionSpeedPerTickWithModificators(string playerKey, string resourceKey, float baseValue, float added = 0);
}

/// <inheritdoc cref="IWorldResourcesModificatorsProvider"/>
public sealed partial class WorldStrategicResourcesModificatorsProvider : IWorldResourcesModificatorsProvider
{
    [Service] private IWorldModificatorsManager _store;

    public int GetStorageCapacityWithModificators(string playerKey, string resourceKey, float baseValue) =>
        Round(_store.Modify(playerKey, baseValue, TagSets.ResourceStorage, resourceKey));

    public int GetResourceProductionSpeedPerTickWithModificators(string playerKey, string resourceKey, float baseValue, float added = 0) =>
        // A bonus on all resources counts twice, once for all and once for each. The bonuses are balanced for it.
        Round(_store.Modify(playerKey, baseValue, TagSets.ResourceSpeed, resourceKey, alsoTags: TagSets.ResourceSpeed) + added);

    private static int Round(float value) => (int)Math.Round((double)value);
}
