using Game.Military.War;
using Game.Session;

namespace Client.Map;

/// <summary>Shows on the map what the rules let the player watch.</summary>
public sealed class MapAnimations : IMapAnimations
{
    private GameMap _map = null!;

    public void Construct(GameMap map) => _map = map;

    public async Task FlyIn(string countryKey)
    {
        if (_map.World.FindByKey(countryKey) is { } country)
            await _map.Camera.FlyTo(country);
    }

    /// <summary>Battles can't be seen yet.</summary>
    public Task PlayBattle(CountriesBattleResultData battle, bool flyThere, CancellationToken stop) => Task.CompletedTask;
}
