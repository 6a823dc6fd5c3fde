using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;

namespace Game.ComputerPlayers;

/// <summary>Whom a computer country may attack, and whether the player at this computer could do something about it.</summary>
public sealed class AttackRules
{
    /// <summary>
    /// Seconds of the player's income that it takes to withstand an attack, at first and late in the evening. One that costs him less is no danger, but a
    /// chore; and whoever is stronger has greater things to do than to fight him. In harder worlds, it is more.
    /// </summary>
    private static readonly (double First, double Last) LeastForDefence = (42, 75);
    private static readonly (double First, double Last) MostForDefence = (75, 120);

    /// <summary>
    /// Of what it takes at least to withstand an attack. To win a country back costs less than another one, since its people still like the player, but
    /// more than to have held it: else the best answer to each danger would be to let go.
    /// </summary>
    private const double ShareToReturn = 1.4;

    /// <summary>Game time after which defence costs no more seconds than before.</summary>
    private const double Evening = 7200;

    /// <summary>The part of what the player has, and of what comes in until the battle, that is enough.</summary>
    private const double MostOfMoney = 0.8;

    /// <summary>Friends bring less than countries of one's own, so it costs less to save them.</summary>
    private const double ShareForFriends = 0.3;

    private IGameTurnsDataManager _settings = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private GreatPowers _greatPowers = null!;
    private IRivals _rivals = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IDiplomaticRelationsBenefitsService _relations = null!;
    private IWorldCountryShop _shop = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldDifficultiesManager _difficulties = null!;
    private IWorldDataManager _world = null!;
    private WatchedCountries _watched = null!;

    public void Construct(
        IGameTurnsDataManager settings,
        IAIAttackDelayProvider attacks,
        GreatPowers greatPowers,
        IRivals rivals,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IDiplomaticRelationsBenefitsService relations,
        IWorldCountryShop shop,
        IGameplayEconomyManager economy,
        IWorldDifficultiesManager difficulties,
        IWorldDataManager world,
        WatchedCountries watched)
    {
        _settings = settings;
        _attacks = attacks;
        _greatPowers = greatPowers;
        _rivals = rivals;
        _countries = countries;
        _players = players;
        _relations = relations;
        _shop = shop;
        _economy = economy;
        _difficulties = difficulties;
        _world = world;
        _watched = watched;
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
        && (targetKey != target.BaseCountryKey || !(_greatPowers.Contains(target) || _rivals.IsArchRival(target)))
        && (target == _players.GetMyPlayerData() || !_settings.GetSettingsData().NonAttackCountries.Contains(targetKey))
        && !_relations.HasBenefit(attacker.Key, target.Key, RelationBenefitType.NonAggression)
        && !(_attacks.FindPlan(countryKey) is { IsPlayerWarned: true } && _relations.HasBenefit(attacker.Key, _players.GetMyPlayerData().Key, RelationBenefitType.NonAggression));

    /// <summary>Whether the player can save his country, or his friend's. So each stage of his empire has its own enemies.</summary>
    public bool CanPlayerAnswer(string targetKey, string attackerKey)
    {
        var me = _players.GetMyPlayerData();
        return _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is { State: OfferState.Open } soldiers
            && soldiers.Price <= InMoney(MostForDefence, targetKey)
            && soldiers.Price <= MostOfMoney * (me.Balance + _economy.GetPlayerIncome(me) * _attacks.GetAttackDelay(targetKey, attackerKey: attackerKey));
    }

    /// <summary>Whether it costs the player something to save the country.</summary>
    public bool IsWorthFear(string targetKey, string attackerKey) =>
        _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is not { State: OfferState.Open } soldiers || soldiers.Price >= InMoney(LeastForDefence, targetKey);

    /// <summary>What it costs the player to win a country back that he has lost.</summary>
    public double GetPriceOfReturn() => ShareToReturn * InMoney(LeastForDefence, _players.GetMyPlayerData().BaseCountryKey);

    private double InMoney((double First, double Last) seconds, string targetKey) =>
        (_players.GetMyPlayerData().IsPlayerCountry(targetKey) ? 1 : ShareForFriends) * double.Lerp(seconds.First, seconds.Last, Math.Min(_world.GetCurrentWorldData()!.TotalTime / Evening, 1))
        * _economy.GetPlayerIncome(_players.GetMyPlayerData()) * Math.Sqrt(_difficulties.GetPaceOfOthers());
}
