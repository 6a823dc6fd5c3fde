using Game.Configuration;

namespace Game.Military.Treasures;

/// <summary>The settings of the treasures. Both ends of a range can be drawn.</summary>
public interface ISubmarineLootDataService : IRemoteDataManager
{
    int GetMaxLootObjectsCount();

    float GetSpawnIntervalSeconds();

    (int Min, int Max) GetResourcesAmountRange();

    (int Min, int Max) GetMoneyAmountRange();

    (int Min, int Max) GetMoneyModifierRange();
}
