using Foundation.Services;
using Game.NewGame;
using Game.Saving;
using Game.World;
using Game.World.Records;

namespace Game.Session;

/// <summary>
/// The world as a session knows it: its own one, also when the player has left it for another. What ends only then, such as the picture of
/// a strike or a card that waits for an answer, can't reach the world that he has loaded.
/// </summary>
public sealed partial class SessionWorld : IWorldDataManager
{
    [Service] private WorldDataManager _worlds;
    private WorldData? _own;

    public event Action? OnBeforeSaving
    {
        add => _worlds.OnBeforeSaving += value;
        remove => _worlds.OnBeforeSaving -= value;
    }

    public bool IsNewWorldData => _worlds.IsNewWorldData;

    public WorldData? GetCurrentWorldData() => _own ??= _worlds.GetCurrentWorldData();

    public Task<Task> GenerateNewWorldData(WorldSettingsPresetData settings) => _worlds.GenerateNewWorldData(settings);

    public void PrepareNewWorldData(WorldSettingsPresetData settings) => _worlds.PrepareNewWorldData(settings);

    public Task<bool> TryLoadWorldData(SaveType saveType) => _worlds.TryLoadWorldData(saveType);

    public Task SaveGameState(SaveType saveType) => _worlds.SaveGameState(saveType);

    public void ResetWorldData() => _worlds.ResetWorldData();
}
