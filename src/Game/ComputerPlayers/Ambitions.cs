using Foundation.Randoms;
using Game.World;
using Game.World.Countries;
using Game.World.Players;

namespace Game.ComputerPlayers;

/// <summary>
/// Who wants to conquer his neighbours in this world. In each new one others do, some on every continent, so that no evening finds the same empires
/// as the last one.
/// </summary>
public sealed class Ambitions
{
    /// <summary>
    /// Of the countries strong enough to become an empire. Europe and Asia have more of them than all others together, and their ambitious ones
    /// would only hold each other up.
    /// </summary>
    private const int MostOnContinent = 4;

    /// <summary>The least points for each turn that the strong countries have.</summary>
    private const float Strong = 1.6f;

    /// <summary>How often whoever lives by conquest uses his turn for it.</summary>
    private const float LeastOfBold = 0.2f;

    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IGameTurnsDataManager _data = null!;
    private IWorldMapManager _map = null!;
    private IRandomSource _random = null!;

    public void Construct(IWorldDataManager world, IWorldPlayersManager players, IGameTurnsDataManager data, IWorldMapManager map, IRandomSource random) =>
        (_world, _players, _data, _map, _random) = (world, players, data, map, random);

    /// <summary>A world that is older than the ambitions of its rulers keeps them as the data set says.</summary>
    public void Init()
    {
        if (_world.GetCurrentWorldData() is { Conquerors: null, TotalTime: 0 } world)
            world.Conquerors = Draw();
    }

    /// <returns>The temper that the country has in this world.</returns>
    public List<AIBehaviorData> TemperOf(CountryAIData country)
    {
        if (_world.GetCurrentWorldData()?.Conquerors is not { } conquerors || conquerors.Contains(country.CountryKey) == IsBold(country))
            return country.AIBehaviorData;

        // Whoever stays at home arms like a soldier.
        var all = _data.GetSettingsData().CountryAIData;
        return (IsBold(country) ? all.Find(other => !IsBold(other)) : all.Find(IsBold))?.AIBehaviorData ?? country.AIBehaviorData;
    }

    private List<string> Draw() =>
    [
        .. _random.Shuffle(_data.GetSettingsData().CountryAIData.Where(country => country.ActionPointsPerTurn >= Strong))
            .Select(country => country.CountryKey)
            .Where(key => key != _players.GetMyPlayerData().BaseCountryKey && _map.WorldMap.FindByKey(key) != null)
            .GroupBy(key => _map.WorldMap.FindByKey(key)!.Continent)
            .SelectMany(continent => continent.Take(Math.Min(MostOnContinent, (continent.Count() + 1) / 2))),
    ];

    private static bool IsBold(CountryAIData country) =>
        country.AIBehaviorData.Find(choice => choice.AIBehaviorTemplate == AIBehaviourTemplate.Aggressive) is { AIBehaviorTemplateChance: >= LeastOfBold };
}
