using Game.NewGame;
using Game.World.Records;

namespace Game.World.Players;

/// <summary>Knows how hard the world is.</summary>
public interface IWorldDifficultiesManager
{
    void Init();

    IGameplayDifficultySettingsData? GetCurrentDifficultySettingsData();

    GameWorldDifficultyData? GetCurrentWorldDifficulty();
}
