using Geography;

namespace Client.Map;

/// <summary>Draws up the map of the next world ahead, while the player is still in the menu.</summary>
public sealed class NextMap
{
    private Lazy<WorldMap> _world = null!;
    private Task<GameMap>? _making;

    public void Construct(Lazy<WorldMap> world) => _world = world;

    public void Prepare() => _making ??= Task.Run(() => new GameMap(_world.Value));

    /// <summary>Each map serves one scene.</summary>
    public async Task<GameMap> Take()
    {
        Prepare();
        var making = _making!;
        _making = null;
        return await making;
    }
}
