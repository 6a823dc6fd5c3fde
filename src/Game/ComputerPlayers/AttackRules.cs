using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Military.Armies;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>Whom a computer country may attack, and whether the player at this computer could do something about it.</summary>
public sealed class AttackRules
{
    /// <summary>
    /// Seconds in which a country earns what it takes to withstand an attack, at least and at most: whoever defends what he has must not be poorer than
    /// somebody who lets it go. In harder worlds, it is more.
    /// </summary>
    private const double LeastToPayBack = 250;
    private const double MostToPayBack = 600;

    /// <summary>The same in seconds of the player's income: the first attacks are lessons.</summary>
    private static readonly (double Least, double Most) LeastForDefence = (75, 120);
    private static readonly (double Least, double Most) MostForDefence = (130, 210);

    /// <summary>From the end of the first half hour on, one that costs him less is no danger, but a chore.</summary>
    private static readonly (double Least, double Most) LeastInEarnest = (95, 170);
    private static readonly (double Least, double Most) MostInEarnest = (160, 290);

    /// <summary>Then a country has to earn for longer what it takes to keep it. For a poor one, that is too long.</summary>
    private const double Seriousness = 3;

    /// <summary>Harder worlds send more soldiers. But they come more often, too, and whoever answers each of them must still be able to grow.</summary>
    private const double PowerOfDifficulty = 0.45;

    /// <summary>The part of that which also holds for a friend, who brings less than a colony.</summary>
    private const float EarnestForFriend = 0.4f;

    /// <summary>And the part of the price.</summary>
    private const double PriceForFriend = 0.6;

    /// <summary>How many times as much it takes against a great power.</summary>
    private const double Greatness = 1.3;

    /// <summary>With each country that the attacker has taken without an answer, and with each army that he has lost.</summary>
    private const double Boldness = 0.15;
    private const int MostBoldness = 3;

    /// <summary>Whoever holds a large part of the world is attacked seldom, but in earnest.</summary>
    private static readonly (double Least, double Most) LeastForEmpire = (80, 170);
    private static readonly (double Least, double Most) MostForEmpire = (140, 290);

    /// <summary>
    /// Of what it takes at least to withstand an attack. To win a country back costs less than another one, since its people still like the player, but
    /// more than to have held it: else the best answer to each danger would be to let go.
    /// </summary>
    private const double ShareToReturn = 1;

    /// <summary>The part of the player's income that he misses all evening, but can live without.</summary>
    private static readonly (double Least, double Most) PartToMiss = (0.05, 0.15);

    /// <summary>The part of what the player has, and of what comes in until the battle, that is enough.</summary>
    private const double MostOfMoney = 0.8;

    /// <summary>The part of it that is worth a thought, whatever the country brings.</summary>
    private const double EnoughOfMoney = 0.6;

    private IWorldDataManager _world = null!;
    private IGameTurnsDataManager _settings = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private GreatPowers _greatPowers = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IDiplomaticRelationsBenefitsService _relations = null!;
    private IDiplomaticRelationsService _opinions = null!;
    private IWorldCountryShop _shop = null!;
    private IGameplayEconomyManager _economy = null!;
    private Earnings _earnings = null!;
    private Voyages _voyages = null!;
    private IWorldDifficultiesManager _difficulties = null!;
    private WatchedCountries _watched = null!;
    private Courage _courage = null!;
    private LostCountries _lost = null!;
    private Avengers _avengers = null!;

    public void Construct(
        IWorldDataManager world,
        IGameTurnsDataManager settings,
        IAIAttackDelayProvider attacks,
        GreatPowers greatPowers,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IDiplomaticRelationsBenefitsService relations,
        IDiplomaticRelationsService opinions,
        IWorldCountryShop shop,
        IGameplayEconomyManager economy,
        Earnings earnings,
        Voyages voyages,
        IWorldDifficultiesManager difficulties,
        WatchedCountries watched,
        Courage courage,
        LostCountries lost,
        Avengers avengers)
    {
        _world = world;
        _settings = settings;
        _attacks = attacks;
        _greatPowers = greatPowers;
        _countries = countries;
        _players = players;
        _relations = relations;
        _opinions = opinions;
        _shop = shop;
        _economy = economy;
        _earnings = earnings;
        _voyages = voyages;
        _difficulties = difficulties;
        _watched = watched;
        _courage = courage;
        _lost = lost;
        _avengers = avengers;
    }

    /// <param name="isFinalCheck">Whether the country itself has chosen the target before.</param>
    public bool CanBeTarget(string targetKey, string countryKey, bool isFinalCheck) =>
        _attacks.CanAttackCountry(countryKey, targetKey)
        && targetKey != _players.GetMyPlayerData().BaseCountryKey
        && (isFinalCheck || (_attacks.IsCountryScheduledForAttack(targetKey) && !_watched.IsPromised(countryKey)))
        && !_countries.IsCountryColonized(countryKey)
        && _countries.GetCountryOwner(targetKey) is { } target
        && _countries.GetCountryOwner(countryKey) is { } attacker
        && target != attacker
        && (targetKey != target.BaseCountryKey || !_greatPowers.Contains(target))
        && (target == _players.GetMyPlayerData() || !_settings.GetSettingsData().NonAttackCountries.Contains(targetKey) || _attacks.IsPartner(targetKey))
        && (target == _players.GetMyPlayerData() ? isFinalCheck || !_attacks.IsDeterred(countryKey) : !MournedWars.LieBetween(countryKey, targetKey))
        && !KeepsPeace(attacker, target);

    /// <summary>
    /// Whether the attacker stays at home for the player's sake, also when he has announced that he will come. Friends leave his countries and his allies
    /// alone, and never hurt him through anybody else.
    /// </summary>
    public bool KeepsPeace(string attackerKey, string targetKey) =>
        _countries.GetCountryOwner(attackerKey) is { } attacker && _countries.GetCountryOwner(targetKey) is { } target && KeepsPeace(attacker, target);

    /// <summary>Whether the player can save his country, or his friend's. So each stage of his empire has its own enemies.</summary>
    public bool CanPlayerAnswer(string targetKey, string attackerKey) =>
        _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is { State: OfferState.Open } soldiers
            && soldiers.Price <= GetMostForDefence(targetKey, attackerKey)
            && soldiers.Price <= MostOfMoney * GetMoneyUntilAttack(targetKey, attackerKey);

    /// <summary>Whether it costs the player something to save the country.</summary>
    public bool IsWorthFear(string targetKey, string attackerKey) =>
        _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is not { State: OfferState.Open } soldiers || soldiers.Price >= GetLeastForDefence(targetKey, attackerKey);

    /// <summary>What it costs the player at least to save the country, once the attacker has decided how many come.</summary>
    public double GetLeastForDefence(string targetKey, string attackerKey) =>
        Math.Min(InMoney(LeastForDefence, LeastInEarnest, LeastForEmpire, LeastToPayBack, targetKey, attackerKey), EnoughOfMoney * GetMoneyUntilAttack(targetKey, attackerKey));

    /// <summary>What it will cost him. Whoever is too strong for him sends only a part of his army.</summary>
    public double ForecastDefence(string targetKey, string attackerKey) =>
        CanPlayerAnswer(targetKey, attackerKey) && _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is { Price: > 0 } soldiers ? soldiers.Price : GetLeastForDefence(targetKey, attackerKey);

    /// <summary>Whether the player would feel the loss of this part of his income, and get over it.</summary>
    public static bool WouldBeMissed(double partOfIncome) => partOfIncome >= PartToMiss.Least && partOfIncome <= PartToMiss.Most;

    /// <summary>What the player would lose with the country, be it his or a friend's: 0.1 is a tenth of his income.</summary>
    public double PartOfIncome(string targetKey)
    {
        var me = _players.GetMyPlayerData();
        var brings = me.IsPlayerCountry(targetKey) ? _earnings.Of(targetKey) : _relations.GetIncome(_countries.GetCountryOwner(targetKey)!.Key);
        return brings / Math.Max(_economy.GetPlayerIncome(me), 1);
    }

    /// <summary>What was taken from him lately, and what he hasn't won back.</summary>
    public double PartJustLost => _lost.Income / Math.Max(_economy.GetPlayerIncome(_players.GetMyPlayerData()), 1);

    /// <summary>What it costs the player at least to win a country back that he has lost.</summary>
    public double GetPriceOfReturn() => ShareToReturn * LeastForDefence.Least * SecondInMoney;

    private double GetMoneyUntilAttack(string targetKey, string attackerKey)
    {
        var me = _players.GetMyPlayerData();
        return Math.Max(me.Balance, 0) + _economy.GetPlayerIncome(me) * _attacks.GetAttackDelay(targetKey, attackerKey: attackerKey);
    }

    /// <inheritdoc cref="KeepsPeace(string, string)"/>
    public bool KeepsPeace(PlayerData attacker, PlayerData target) =>
        _players.GetMyPlayerData() is var me
        && (target == me || _opinions.IsPlayerAlly(target.Key, me.Key) || _attacks.FindPlan(attacker.BaseCountryKey) is { IsPlayerWarned: true })
        && _relations.HasBenefit(attacker.Key, me.Key, RelationBenefitType.NonAggression);

    /// <summary>Whoever lives by his fleets shrugs at what a minute at home brings. But his countries aren't worth a minute of all that he earns.</summary>
    private double SecondInMoney =>
        _economy.GetPlayerIncome(_players.GetMyPlayerData()) is var income && income > 0 ? Math.Sqrt(income * (income + _voyages.Income)) * Math.Pow(_difficulties.GetPaceOfOthers(), PowerOfDifficulty) : 0;

    private double GetMostForDefence(string targetKey, string attackerKey) => InMoney(MostForDefence, MostInEarnest, MostForEmpire, MostToPayBack, targetKey, attackerKey);

    private double InMoney((double Least, double Most) first, (double Least, double Most) later, (double Least, double Most) empire, double timeToPayBack, string targetKey, string attackerKey)
    {
        // A friend pays the other half, and brings less than a colony.
        var isMine = _players.GetMyPlayerData().IsPlayerCountry(targetKey);
        var earnest = (isMine ? 1 : EarnestForFriend) * _attacks.Earnest;
        var (least, most) = _greatPowers.FearPlayer ? empire : (double.Lerp(first.Least, later.Least, earnest), double.Lerp(first.Most, later.Most, earnest));
        var courage = isMine ? 1 + Boldness * Math.Clamp(_courage.Of(attackerKey), -1, MostBoldness) : PriceForFriend;
        var greatness = isMine && !_greatPowers.FearPlayer && _attacks.IsGreatPower(attackerKey) ? Greatness : 1;
        var anger = isMine ? _avengers.GetAnger(attackerKey) : 1;
        return Math.Clamp(double.Lerp(1, Seriousness, earnest) * timeToPayBack * PartOfIncome(targetKey), least, most) * courage * greatness * anger * SecondInMoney;
    }
}
