namespace Game.World.Records;

/// <summary>All armies of a country.</summary>
public sealed class PlayerArmiesData : ISavedRecord<PlayerArmiesData>
{
    // Armies, hospitals and upgrades ask for the same few again and again. Also holds missing ones, as null.
    private readonly Dictionary<string, PlayerArmyData?> _armiesByKey = [];

    public PlayerArmiesData() { }

    /// <summary>A list of its own with the same armies, for events about armies that are about to be removed.</summary>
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

/// <summary>One army of a country.</summary>
public abstract class PlayerArmyData : ISavedRecord<PlayerArmyData>
{
    public string Key { get; set; } = "";
    public List<PlayerArmyUnitData> Units { get; set; } = [];
    public List<PlayerUpgradeData> Upgrades { get; set; } = [];
    public string OwnerCountryKey { get; set; } = "";
    public string OwnerPlayerKey { get; set; } = "";

    /// <summary>How many units the army may hold; on the map, how many objects.</summary>
    public int MaxCount { get; set; }

    public void SetMaxCount(int count) => MaxCount = count;

    public PlayerArmyUnitData? GetCountryArmyUnit(string unitKey)
    {
        foreach (var unit in Units)
            if (unit.Key == unitKey)
                return unit;

        return null;
    }

    public PlayerUpgradeData? GetCountryArmyUpgrade(string upgradeKey)
    {
        foreach (var upgrade in Upgrades)
            if (upgrade.Key == upgradeKey)
                return upgrade;

        return null;
    }

    public PlayerArmyData Copy()
    {
        var copy = (PlayerArmyData)MemberwiseClone();
        copy.Units = Units.CopyAll();
        copy.Upgrades = Upgrades.CopyAll();
        return copy;
    }
}

/// <summary>An army that exists in numbers only.</summary>
public sealed class PlayerAbstractArmyData : PlayerArmyData;

/// <summary>An army whose units stand on the map.</summary>
public sealed class PlayerWorldMapArmyData : PlayerArmyData
{
    public int CurrentCount { get; set; }
}

/// <summary>The units of one kind in a country's army.</summary>
public sealed class PlayerArmyUnitData : ISavedRecord<PlayerArmyUnitData>
{
    public string Key { get; set; } = "";
    public int TotalCount { get; set; }
    public int UpgradeLevel { get; set; }
    public string OwnerCountryKey { get; set; } = "";
    public string OwnerPlayerKey { get; set; } = "";
    public string OwnerArmyKey { get; set; } = "";

    /// <summary>Units that are away from their country.</summary>
    public int BussyCount { get; set; }

    public int GetCountInOwnerCountry() => TotalCount - BussyCount;

    public PlayerArmyUnitData Copy() => (PlayerArmyUnitData)MemberwiseClone();
}
