namespace Game.World.Records;

/// <summary>What the player's armies have cost, won and lost.</summary>
public sealed class PlayerMilitaryStatisticsData : ISavedRecord<PlayerMilitaryStatisticsData>
{
    public double TotalMilitaryInvestment { get; set; }
    public float MaxMilitaryPower { get; set; }
    public int MaxColoniesCount { get; set; }
    public int TotalColoniesCount { get; set; }
    public int TotalWins { get; set; }
    public int TotalLosses { get; set; }
    public int TotalLiberatedColonies { get; set; }

    /// <summary>In percent.</summary>
    public float Winrate { get; set; }

    public int TotalArmyUnitsLosses { get; set; }
    public int TotalEnemiesArmyUnitsLosses { get; set; }
    public int TotalSubmarineAttacks { get; set; }
    public int TotalNuclearAttacks { get; set; }

    public PlayerMilitaryStatisticsData Copy() => (PlayerMilitaryStatisticsData)MemberwiseClone();
}
