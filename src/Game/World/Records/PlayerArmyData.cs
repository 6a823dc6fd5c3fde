namespace Game.World.Records;

/// <summary>One army of a country.</summary>
public abstract class PlayerArmyData
{
    public string Key { get; set; } = "";
    public List<PlayerArmyUnitData> Units { get; set; } = [];
    public List<PlayerUpgradeData> Upgrades { get; set; } = [];
    public string OwnerCountryKey { get; set; } = "";
    public string OwnerPlayerKey { get; set; } = "";

    /// <summary>How many units the army may hold; on the map, how many objects.</summary>
    public int MaxCount { get; set; }

    public void SetMaxCount(int count) => MaxCount = count;

    public PlayerArmyUnitData? GetCountryArmyUnit(string unitKey) => Units.Find(unit => unit.Key == unitKey);

    public PlayerUpgradeData? GetCountryArmyUpgrade(string upgradeKey) => Upgrades.Find(upgrade => upgrade.Key == upgradeKey);
}
