namespace Game.World.Records;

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
