using Foundation.Services;
using Game.Configuration.Keys;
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

/// <inheritdoc cref="IWorldDifficultiesManager"/>
public sealed partial class WorldDifficultiesManager : IWorldDifficultiesManager
{
    [Service] private IWorldDataManager _worldData;
    [Service] private IGameplaySettingsDataManager _gameplaySettings;

    public void Init()
    {
        if (_worldData.GetCurrentWorldData() is { } world && string.IsNullOrEmpty(world.Difficulty?.DifficultyKey))
            world.Difficulty = new GameWorldDifficultyData { DifficultyKey = DifficultyKeys.Normal };
    }

    public IGameplayDifficultySettingsData? GetCurrentDifficultySettingsData() =>
        GetCurrentWorldDifficulty() is { } difficulty ? _gameplaySettings.GetGameplayDifficultyData(difficulty.DifficultyKey) : null;

    public GameWorldDifficultyData? GetCurrentWorldDifficulty() => _worldData.GetCurrentWorldData()?.Difficulty;
}
