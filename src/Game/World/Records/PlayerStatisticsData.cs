using Game.Influence;

namespace Game.World.Records;

/// <summary>All counts about the player. Those that are missing in an old save begin at 0.</summary>
public sealed class PlayerStatisticsData : ISavedRecord<PlayerStatisticsData>
{
    public PlayerTradingStatisticsData TradingStatisticsData { get => field ??= new(); set; }
    public PlayerSpheresOfInfluencesStatisticsData SpheresOfInfluencesStatistics { get => field ??= new(); set; }
    public PlayerWarStatisticsData WarsStatistics { get => field ??= new(); set; }
    public PlayerMilitaryStatisticsData MilitaryStatistics { get => field ??= new(); set; }
    public PlayerEconomyStatisticsData EconomyStatistics { get => field ??= new(); set; }
    public PlayerProductionStatisticsData ProductionStatistics { get => field ??= new(); set; }
    public PlayerDiplomacyStatisticsData DiplomacyStatisticsData { get => field ??= new(); set; }

    public PlayerStatisticsData Copy() => new()
    {
        TradingStatisticsData = TradingStatisticsData.Copy(),
        SpheresOfInfluencesStatistics = SpheresOfInfluencesStatistics.Copy(),
        WarsStatistics = WarsStatistics.Copy(),
        MilitaryStatistics = MilitaryStatistics.Copy(),
        EconomyStatistics = EconomyStatistics.Copy(),
        ProductionStatistics = ProductionStatistics.Copy(),
        DiplomacyStatisticsData = DiplomacyStatisticsData.Copy(),
    };
}

/// <summary>What trade has brought the player.</summary>
public sealed class PlayerTradingStatisticsData : ISavedRecord<PlayerTradingStatisticsData>
{
    public int TotalCountCompletedTradingMissions { get; set; }
    public double TotalTradingProfit { get; set; }
    public int TotalResourcesReceived { get; set; }
    public int TotalResourcesSpent { get; set; }

    public PlayerTradingStatisticsData Copy() => (PlayerTradingStatisticsData)MemberwiseClone();
}

/// <summary>What the player has done for influence.</summary>
public sealed class PlayerSpheresOfInfluencesStatisticsData : ISavedRecord<PlayerSpheresOfInfluencesStatisticsData>
{
    public List<PlayerSphereOfInfluenceStatisticsData> AllInfluencesStatistics { get; set; } = [];

    /// <summary>Saves hold it a second time. The game reads it from the list.</summary>
    public PlayerSphereOfInfluenceStatisticsData? ReligionStatistics => GetInfluenceStatistics(SphereOfInfluenceType.Religion);

    public PlayerSphereOfInfluenceStatisticsData? GetInfluenceStatistics(SphereOfInfluenceType type) =>
        AllInfluencesStatistics.Find(statistics => statistics.SphereOfInfluenceType == type);

    public PlayerSpheresOfInfluencesStatisticsData Copy() => new() { AllInfluencesStatistics = AllInfluencesStatistics.CopyAll() };
}

/// <summary>What the player has done for one kind of influence.</summary>
public sealed class PlayerSphereOfInfluenceStatisticsData : ISavedRecord<PlayerSphereOfInfluenceStatisticsData>
{
    public SphereOfInfluenceType SphereOfInfluenceType { get; set; }
    public int CountSuccessfulRevolts { get; set; }
    public int CountFailedRevolts { get; set; }
    public double TotalCountInfluenceInvestedMoney { get; set; }
    public int TotalBuiltChurches { get; set; }

    public PlayerSphereOfInfluenceStatisticsData Copy() => (PlayerSphereOfInfluenceStatisticsData)MemberwiseClone();
}

/// <summary>The player's battles.</summary>
public sealed class PlayerWarStatisticsData : ISavedRecord<PlayerWarStatisticsData>
{
    public int CountWinBattles { get; set; }
    public int CountLosedBattles { get; set; }
    public int TotalCountDestroyedEnemyUnits { get; set; }
    public int TotalCountColonizedCountriesByWar { get; set; }

    public int GetTotalCountBattles() => CountWinBattles + CountLosedBattles;

    /// <returns>From 0 to 1.</returns>
    public float GetWinRateNormalizedValue() => GetTotalCountBattles() < 1 ? 0 : (float)CountWinBattles / GetTotalCountBattles();

    public PlayerWarStatisticsData Copy() => (PlayerWarStatisticsData)MemberwiseClone();
}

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

/// <summary>The player's money over the whole game.</summary>
public sealed class PlayerEconomyStatisticsData : ISavedRecord<PlayerEconomyStatisticsData>
{
    public double TotalEarnedMoney { get; set; }
    public double TotalSpendMoney { get; set; }
    public double TotalLoanMoneyTaken { get; set; }
    public double TotalInterestPaid { get; set; }

    public PlayerEconomyStatisticsData Copy() => (PlayerEconomyStatisticsData)MemberwiseClone();
}

/// <summary>What the player's factories have made.</summary>
public sealed class PlayerProductionStatisticsData : ISavedRecord<PlayerProductionStatisticsData>
{
    public int TotalBuiltProductionBuildingsCount { get; set; }
    public int TotalProductionBuildingsUpgradesCount { get; set; }
    public int TotalResourcesEarned { get; set; }
    public int TotalResourcesSpent { get; set; }

    public PlayerProductionStatisticsData Copy() => (PlayerProductionStatisticsData)MemberwiseClone();
}

/// <summary>The player's allies and missions abroad.</summary>
public sealed class PlayerDiplomacyStatisticsData : ISavedRecord<PlayerDiplomacyStatisticsData>
{
    public int TotalAllies { get; set; }
    public int TotalBusinessMissionsCount { get; set; }
    public int TotalStealMissionsCount { get; set; }
    public int TotalScoutsDiedCount { get; set; }

    public PlayerDiplomacyStatisticsData Copy() => (PlayerDiplomacyStatisticsData)MemberwiseClone();
}
