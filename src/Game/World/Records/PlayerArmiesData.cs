namespace Game.World.Records;

/// <summary>All armies of a country.</summary>
public sealed class PlayerArmiesData : ISavedRecord<PlayerArmiesData>
{
    public PlayerArmiesData() { }

    /// <summary>A list of its own with the same armies, for those who must hear of armies that are about to go.</summary>
    public PlayerArmiesData(PlayerArmiesData? source) => Armies = [.. source?.Armies ?? []];

    public List<PlayerArmyData> Armies { get; set; } = [];

    public PlayerArmyData? GetCountryArmy(string armyKey)
    {
        foreach (var army in Armies)
            if (army.Key == armyKey)
                return army;

        return null;
    }

    public List<PlayerAbstractArmyData> GetAllAbstractArmies() => [.. Armies.OfType<PlayerAbstractArmyData>()];

    public PlayerArmiesData Copy() => new() { Armies = Armies.CopyAll() };
}
