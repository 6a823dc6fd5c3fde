using Client.Map.Ground;
using Geography;

namespace Client.Map;

/// <summary>Prepares the map while the player is still in the menu. The ground of it serves every world that follows.</summary>
public sealed class NextMap
{
    private Lazy<WorldMap> _world = null!;
    private Task<GroundPlan>? _ground;

    public void Construct(Lazy<WorldMap> world) => _world = world;

    public void Prepare() => _ground ??= Task.Run(() => new GroundPlan(_world.Value));

    /// <summary>Each map serves one scene.</summary>
    public async Task<GameMap> Take()
    {
        Prepare();
        return new GameMap(await _ground!);
    }
}
