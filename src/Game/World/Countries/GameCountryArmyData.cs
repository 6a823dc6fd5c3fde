using Game.Military.Armies;

namespace Game.World.Countries;

/// <summary>An army of a country, and those of other countries that fight beside it.</summary>
public sealed class GameCountryArmyData(GameArmyData baseArmy)
{
    public GameArmyData BaseArmy { get; } = baseArmy;
    public List<GameArmyData> ReinforcementsArmy { get; set; } = [];

    public MergetGameArmyData GetMergeArmyGameData()
    {
        var merged = new MergetGameArmyData(BaseArmy);
        foreach (var army in ReinforcementsArmy)
            merged.Merge(army);

        return merged;
    }

    /// <summary>The country's own army first.</summary>
    public List<GameArmyData> GetAllArmies() => [BaseArmy, .. ReinforcementsArmy];

    public List<T> GetAllArmiesT<T>() where T : class, IGameArmyData => [.. GetAllArmies().OfType<T>()];
}
