using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Trading;
using Game.Exploration;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Progress.SkillTree;

/// <summary>Works out what a skill would change in the player's own game, in the numbers of other screens.</summary>
public sealed partial class SkillTreeGains
{
    /// <summary>The speed of factories counts twice in their income.</summary>
    private const int SpeedCounts = 2;

    /// <summary>The journey by which skills for faster researchers are explained to the player.</summary>
    private const double SecondsOfJourney = 60;
    private const double KmPerUnit = 100;

    private readonly List<(IReadOnlyList<string> Tags, Func<float, double> Gain)> _gains;

    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IWorldProductionsManager _productions;
    [Service] private FactoryRules _factories;
    [Service] private Earnings _earnings;
    [Service] private TradingPay _trade;
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldExploringCountriesManager _explorations;

    // Gains that are shown as a percentage. All others are amounts.
    public SkillTreeGains() => _gains =
    [
        (TagSets.ProductionCapacity, share => EarnedMoreBy(_factories.GetCapacity, (factory, plain) => _factories.GetIncomePerSecond(
            factory.CurrentCapacity + share * plain(factory.CurrentCapacity), factory.CurrentSpeed))),
        (TagSets.ProductionSpeed, share => EarnedMoreBy(_factories.GetSpeed, (factory, plain) => _factories.GetIncomePerSecond(
            factory.CurrentCapacity, factory.CurrentSpeed + SpeedCounts * share * plain(factory.CurrentSpeed)))),
        (TagSets.Income, share => _earnings.GetTotalGain(Me.Key, Countries.Sum(country => share * IncomeOf(country).BaseCountryIncome))),
        (TagSets.TradeReward, share => share * _trade.BasicPay),
        (
            TagSets.ArmyPower,
            share => share * HomeArmies.Sum(army => army.Units.Sum(unit => unit.PowerPerUnit.InitialValue * unit.AvailableCount))),
        (TagSets.ArmyAttackRadius, units => units * KmPerUnit),
        (TagSets.RevoltChance, share => 100 * share),
        (TagSets.ReligionSpeed, share => 100 * share),
        (TagSets.RelationPoints, share => 100 * share),
        (TagSets.ExplorationSpeed, more => -SecondsOfJourney * more / (_explorations.GetCurrentResearchersExploringSpeed() + more)),
    ];

    private PlayerData Me => _players.GetMyPlayerData();

    private List<PlayerCountryData> Countries => _countries.GetAllPlayerCountriesData(Me.Key);

    private IEnumerable<IGameArmyData> HomeArmies =>
        _countries.GetMyCountryData()?.Armies.Armies
            .Select(army => _armies.GetGameArmyData(Me.BaseCountryKey, army.Key))
            .OfType<GameAbstractArmyData>()
            ?? [];

    /// <summary>
    /// The gain of more levels: money per second from factories, power of armies. Below 0 where less is better, as with the seconds of a
    /// journey.
    /// </summary>
    public double GetGain(ISkillTreeElement skill, int levels)
    {
        if (skill.ModificatorLevels is not [var level, ..])
            return 0;

        foreach (var (tags, gain) in _gains)
            if (level.TagsSet.SetEquals(tags))
                return gain(level.Value * levels);

        return level.Value * levels;
    }

    /// <summary>The same as a share, where the player has nothing yet that could become more.</summary>
    public double GetShare(ISkillTreeElement skill, int levels) =>
        skill.ModificatorLevels is [var level, ..]
            ? level.Value * levels * (level.TagsSet.SetEquals(TagSets.ProductionSpeed) ? SpeedCounts : 1)
            : 0;

    /// <returns>The number before its bonuses, which all add up.</returns>
    private static float Plain(float withBonuses, float ofNothing, float ofOne) =>
        (withBonuses - ofNothing) / (ofOne - ofNothing) is var plain && float.IsFinite(plain) ? plain : 0;

    /// <param name="earnedThen">Works out a factory's income from a changed number.</param>
    private double EarnedMoreBy(
        Func<PlayerCountryData, float, float> addBonuses, Func<IGameProductionBuildingData, Func<float, float>, float> earnedThen)
    {
        var sum = 0.0;
        foreach (var country in Countries)
        {
            // All factories of a country have the same bonuses, which take longest to look up: so they are read once.
            var (ofNothing, ofOne) = (addBonuses(country, 0), addBonuses(country, 1));
            var plain = (float withBonuses) => Plain(withBonuses, ofNothing, ofOne);
            var more = 0f;
            foreach (var factory in _productions.GetCountryProductionsGameData(country)?.Buildings ?? [])
                if (factory.IsBuilded)
                    more += earnedThen(factory, plain) - factory.CurrentIncomePerSecond;

            if (more != 0)
                sum += _earnings.GetGain(country.Key, more);
        }

        return sum;
    }

    private CountryIncomeData IncomeOf(PlayerCountryData country) =>
        country.Key == Me.BaseCountryKey ? _countries.GetCountryIncome(country.Key) : _countries.GetColonizedCountryIncome(country.Key);
}
