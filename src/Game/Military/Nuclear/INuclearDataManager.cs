using Game.Configuration;
using Game.Economy.Resources;

namespace Game.Military.Nuclear;

/// <summary>The settings of the nuclear strike.</summary>
public interface INuclearDataManager : IRemoteDataManager
{
    float GetPrice();

    IReadOnlyList<ResourceKeyCountPair> GetRequiredResources();

    float GetNuclearPower();

    int GetCooldownSeconds();
}
