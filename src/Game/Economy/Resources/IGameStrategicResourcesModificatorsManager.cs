using Foundation.Numbers;

namespace Game.Economy.Resources;

/// <summary>How much more of each resource a player starts with.</summary>
public interface IGameStrategicResourcesModificatorsManager
{
    TaggedAdvencedFloat GetStartStrategicResourcesCountWithModificators(string playerKey, float baseValue);
}
