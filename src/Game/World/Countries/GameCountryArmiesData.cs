using Game.Military.Armies;

namespace Game.World.Countries;

/// <summary>The armies of a country while a world is played.</summary>
public sealed class GameCountryArmiesData
{
    public GameCountryArmiesData() { }

    /// <summary>Armies of their own, for records of a country as it was.</summary>
    public GameCountryArmiesData(GameCountryArmiesData source) => BaseArmies = source.BaseArmies.ConvertAll(GameArmyData.Clone);

    /// <summary>The ones that the army manager keeps up to date.</summary>
    public List<GameArmyData> BaseArmies { get; set; } = [];

    public GameArmyData? GetArmy(string armyKey)
    {
        foreach (var army in BaseArmies)
            if (army.Key == armyKey)
                return army;

        return null;
    }

    public GameArmyData? GetArmy(ArmyType type) => BaseArmies.Find(army => army.ArmyType == type);

    public MergetGameArmyData? GetMergedTargetBaseArmyAndReinforcementsArmyGameData(string armyKey) =>
        GetArmy(armyKey) is { } army ? new MergetGameArmyData(army) : null;

    public GameCountryArmyData? GetTotalCountryArmyWithReinforcements(string armyKey) =>
        GetArmy(armyKey) is { } army ? new GameCountryArmyData(army) : null;

    /// <summary>Every army as it would fight now, without help from other countries.</summary>
    public List<GameCountryArmyData> GetAllCountryArmies() => BaseArmies.ConvertAll(army => new GameCountryArmyData(army));

    public List<IGameAbstractArmyData> GetAllAbstractArmies() => [.. BaseArmies.OfType<IGameAbstractArmyData>()];

    public List<IGameWorldMapArmyData> GetAllWorldMapArmies() => [.. BaseArmies.OfType<IGameWorldMapArmyData>()];

    public float GetTotalAvailableArmiesPower()
    {
        var power = 0f;
        foreach (var army in BaseArmies)
            power += army.GetCurrentAvailablePower();

        return power;
    }
}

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
