using Game.Configuration;

namespace Game.Military.War;

/// <summary>The settings of war loot.</summary>
public interface IWarLootDataService : IRemoteDataManager
{
    WarLootData GetWarLootData();
}
