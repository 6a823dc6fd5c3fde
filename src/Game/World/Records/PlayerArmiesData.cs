namespace Game.World.Records;

/// <summary>All armies of a country.</summary>
public sealed class PlayerArmiesData : ISavedRecord<PlayerArmiesData>
{
    // Armies, hospitals and upgrades ask for the same few again and again. Also holds what isn't there.
    private readonly Dictionary<string, PlayerArmyData?> _armiesByKey = [];

    public PlayerArmiesData() { }

    /// <summary>A list of its own with the same armies, for those who must hear of armies that are about to go.</summary>
    public PlayerArmiesData(PlayerArmiesData? source) => Armies = [.. source?.Armies ?? []];

    public List<PlayerArmyData> Armies { get; set; } = [];

    public PlayerArmyData? GetCountryArmy(string armyKey)
    {
        if (!_armiesByKey.TryGetValue(armyKey, out var army))
            _armiesByKey[armyKey] = army = Find(armyKey);

        return army;
    }

    /// <summary>Has to be called whenever armies come or go.</summary>
    public void InvalidateArmyCache() => _armiesByKey.Clear();

    public List<PlayerAbstractArmyData> GetAllAbstractArmies() => [.. Armies.OfType<PlayerAbstractArmyData>()];

    public PlayerArmiesData Copy() => new() { Armies = Armies.CopyAll() };

    private PlayerArmyData? Find(string armyKey) => Armies.Find(army => army.Key == armyKey);
}
