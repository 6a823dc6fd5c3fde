using Client.Views.Economy;
using Game.World.Records;
using Figure = Client.Views.Facts.Figure<Game.World.Records.PlayerData>;

namespace Client.Views.Facts;

/// <summary>What the player has done since the game began. It is read when it is shown.</summary>
public static class StatisticsFacts
{
    /// <summary>2 hours and 40 minutes</summary>
    public static readonly Fact<PlayerData, string?> PlayedTime = new(
        "GameStatisticsTotalGameplayTimeTextView",
        (world, _) => world.World is { TotalTimeUnscaled: var time } ? world.SaySpan(time) : null);

    // Economy
    public static readonly Figure EarnedMoney = Sum(
        "GameStatisticsTotalEarnedMoneyTextView", done => done.EconomyStatistics.TotalEarnedMoney);
    public static readonly Figure SpentMoney = Sum("GameStatisticsTotalSpentMoneyTextView", done => done.EconomyStatistics.TotalSpendMoney);
    public static readonly Figure BorrowedMoney = Sum(
        "GameStatisticsTotalLoanTakenMoneyTextView", done => done.EconomyStatistics.TotalLoanMoneyTaken);
    public static readonly Figure PaidInterest = Sum(
        "GameStatisticsTotalInterestPaidTextView", done => done.EconomyStatistics.TotalInterestPaid);

    // Military
    /// <summary>With his home, as everywhere else where the player reads how many he has.</summary>
    public static readonly Figure Colonies = new(
        "GameStatisticsCurrentColoniesCountTextView", (_, player) => player.ColonizedCountriesKeys.Count + 1, Figures.Whole, News.Owners);
    public static readonly Figure MostColonies = Count(
        "GameStatisticsMaxColoniesCountTextView", done => done.MilitaryStatistics.MaxColoniesCount + 1);
    public static readonly Figure MostPower = Exact(
        "GameStatisticsMaxMilitaryPowerTextView", done => done.MilitaryStatistics.MaxMilitaryPower);
    public static readonly Figure MoneyForArmies = Sum(
        "GameStatisticsTotalMilitaryInvestmentsMoneyTextView", done => done.MilitaryStatistics.TotalMilitaryInvestment);
    public static readonly Figure Wins = Count("GameStatisticsTotalWinsCountTextView", done => done.MilitaryStatistics.TotalWins);
    public static readonly Figure Losses = Count("GameStatisticsTotalLossesCountTextView", done => done.MilitaryStatistics.TotalLosses);
    public static readonly Figure ShareOfWins = Share("GameStatisticsWinrateTextView", done => done.MilitaryStatistics.Winrate / 100);
    public static readonly Figure FreedColonies = Count(
        "GameStatisticsTotalLiberatedColoniesTextView", done => done.MilitaryStatistics.TotalLiberatedColonies);
    public static readonly Figure LostUnits = Count(
        "GameStatisticsTotalArmyLossesTextView", done => done.MilitaryStatistics.TotalArmyUnitsLosses);
    public static readonly Figure LostUnitsOfEnemies = Count(
        "GameStatisticsTotalEnemiesArmyLossesTextView", done => done.MilitaryStatistics.TotalEnemiesArmyUnitsLosses);
    public static readonly Figure SubmarineAttacks = Count(
        "GameStatisticsTotalSubmarineAttacksTextView", done => done.MilitaryStatistics.TotalSubmarineAttacks);
    public static readonly Figure NuclearAttacks = Count(
        "GameStatisticsTotalNuclearAttacksTextView", done => done.MilitaryStatistics.TotalNuclearAttacks);

    // War
    public static readonly Figure Battles = Count(
        "GameStatisticsTotalCountWarBattlesTextView", done => done.WarsStatistics.GetTotalCountBattles());
    public static readonly Figure ShareOfWonBattles = Share(
        "GameStatisticsWarBattlesWinRateTextView", done => done.WarsStatistics.GetWinRateNormalizedValue());
    public static readonly Figure ConqueredCountries = Count(
        "GameStatisticColonizedCountriesByWarTextView", done => done.WarsStatistics.TotalCountColonizedCountriesByWar);
    public static readonly Figure DestroyedUnits = Count(
        "GameStatisticsTotalCountDestroyetEnemyUnitsByWarTextView", done => done.WarsStatistics.TotalCountDestroyedEnemyUnits);

    // Influence
    public static readonly Figure MoneyForInfluence = Sum(
        "GameStatisticsTotalAllInfluencesInvestmentsTextView",
        done => done.SpheresOfInfluencesStatistics.AllInfluencesStatistics.Sum(sphere => sphere.TotalCountInfluenceInvestedMoney));
    public static readonly Figure Revolts = Count(
        "GameStatisticsSphereOfInfluenceCountColonizedCountriesView",
        done => done.SpheresOfInfluencesStatistics.ReligionStatistics?.CountSuccessfulRevolts ?? 0);
    public static readonly Figure FailedRevolts = Count(
        "GameStatisticsSphereOfInfluenceTotalFailedRevoltsView",
        done => done.SpheresOfInfluencesStatistics.ReligionStatistics?.CountFailedRevolts ?? 0);
    public static readonly Figure Temples = Count(
        "GameStatisticsSphereOfInfluenceTotalChurchesBuiltCountView",
        done => done.SpheresOfInfluencesStatistics.ReligionStatistics?.TotalBuiltChurches ?? 0);
    public static readonly Figure MoneyForFaith = Sum(
        "GameStatisticsSphereOfInfluenceTotalInvestedMoneyView",
        done => done.SpheresOfInfluencesStatistics.ReligionStatistics?.TotalCountInfluenceInvestedMoney ?? 0);

    // Trade
    public static readonly Figure TradeMissions = Count(
        "GameStatisticsTradingCountCompletedTradingMissionsTextView",
        done => done.TradingStatisticsData.TotalCountCompletedTradingMissions);
    public static readonly Figure TradeProfit = Sum(
        "GameStatisticsTradingTotalProfitTextView", done => done.TradingStatisticsData.TotalTradingProfit);
    public static readonly Figure TradedIn = Count(
        "GameStatisticsTradingTotaResourcesEarnedTextView", done => done.TradingStatisticsData.TotalResourcesReceived);
    public static readonly Figure TradedOut = Count(
        "GameStatisticsTradingTotalResourcesSpentTextView", done => done.TradingStatisticsData.TotalResourcesSpent);

    // Production
    public static readonly Figure Factories = Count(
        "GameStatisticsProductionTotalBuildingsBuiltCountTextView", done => done.ProductionStatistics.TotalBuiltProductionBuildingsCount);
    public static readonly Figure FactoryUpgrades = Count(
        "GameStatisticsProductionTotalBuildingsUpgradedCountTextView",
        done => done.ProductionStatistics.TotalProductionBuildingsUpgradesCount);
    public static readonly Figure MadeResources = Count(
        "GameStatisticsProductionTotalResourcesEarnedTextView", done => done.ProductionStatistics.TotalResourcesEarned);
    public static readonly Figure SpentResources = Count(
        "GameStatisticsProductionTotalResourcesSpentTextView", done => done.ProductionStatistics.TotalResourcesSpent);

    // Diplomacy
    public static readonly Figure Allies = Count(
        "GameStatisticsDiplomacyCurrentAlliesCountView", done => done.DiplomacyStatisticsData.TotalAllies);
    public static readonly Figure BusinessMissions = Count(
        "GameStatisticsDiplomacyTotalBusinessMissionsCountView", done => done.DiplomacyStatisticsData.TotalBusinessMissionsCount);
    public static readonly Figure StealMissions = Count(
        "GameStatisticsDiplomacyTotalStealMissionsCountView", done => done.DiplomacyStatisticsData.TotalStealMissionsCount);
    public static readonly Figure LostScouts = Count(
        "GameStatisticsDiplomacyTotalScoutsDiedCountView", done => done.DiplomacyStatisticsData.TotalScoutsDiedCount);

    private static Figure Count(string name, Func<PlayerStatisticsData, double> number) => Of(name, number, Figures.Whole);

    private static Figure Exact(string name, Func<PlayerStatisticsData, double> number) => Of(name, number, Figures.Exact);

    private static Figure Share(string name, Func<PlayerStatisticsData, double> number) => Of(name, number, Figures.Percent);

    private static Figure Sum(string name, Func<PlayerStatisticsData, double> number) => Of(name, number, Money.Write);

    private static Figure Of(string name, Func<PlayerStatisticsData, double> number, Func<double, string> write) =>
        new(name, (_, player) => player.Statistics is { } done ? number(done) : 0, write);
}
