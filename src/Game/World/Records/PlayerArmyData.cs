namespace Game.World.Records;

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
