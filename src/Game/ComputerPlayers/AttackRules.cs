using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Game.ComputerPlayers;

/// <summary>Whom a computer country may attack, and whether the player at this computer could do something about it.</summary>
public sealed class AttackRules
{
    /// <summary>
    /// The part of what the player earns from the announcement to the battle that is enough to withstand it. Whoever is stronger has greater
    /// things to do than to fight him. On higher difficulties, it is more.
    /// </summary>
    private const float MostForDefence = 0.5f;

    /// <summary>The part of what he has saved that is enough, too: a full treasury draws enemies, and is there to stop them.</summary>
    private const float MostOfSavings = 0.35f;

    /// <summary>Seconds of the player's income. An attack that costs him less is no danger, but a chore. In harder worlds, it is more.</summary>
    private const double LeastForDefence = 25;

    /// <summary>Whoever wants to save a friend can make up for so much power at home until the battle, and strike first.</summary>
    private const float MostSuperiority = 16;

    private const int FightsToWin = 2;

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
    private IWorldWarManager _wars = null!;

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
        IWorldWarManager wars)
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
        _wars = wars;
    }

    /// <param name="isFinalCheck">Whether the country itself has chosen the target before.</param>
    public bool CanBeTarget(string targetKey, string countryKey, bool isFinalCheck) =>
        _attacks.CanAttackCountry(countryKey, targetKey)
        && targetKey != _players.GetMyPlayerData().BaseCountryKey
        && (isFinalCheck || _attacks.IsCountryScheduledForAttack(targetKey))
        && !_countries.IsCountryColonized(countryKey)
        && _countries.GetCountryOwner(targetKey) is { } target
        && _countries.GetCountryOwner(countryKey) is { } attacker
        && target != attacker
        && (targetKey != target.BaseCountryKey || !(_greatPowers.Contains(target) || _rivals.IsArchRival(target)))
        && (target == _players.GetMyPlayerData() || !_settings.GetSettingsData().NonAttackCountries.Contains(targetKey))
        && !_relations.HasBenefit(attacker.Key, target.Key, RelationBenefitType.NonAggression);

    /// <summary>Whether the player can save his country, or his friend's. So each stage of his empire has its own enemies.</summary>
    public bool CanPlayerAnswer(string targetKey, string attackerKey) =>
        _players.GetMyPlayerData().IsPlayerCountry(targetKey) ? CanPayDefence(targetKey, attackerKey) : CanStrikeFirst(attackerKey);

    /// <summary>Whether it costs the player something to save his country. Friends are saved by a war, which always does.</summary>
    public bool IsWorthFear(string targetKey, string attackerKey) =>
        !_players.GetMyPlayerData().IsPlayerCountry(targetKey)
        || _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is not { State: OfferState.Open } soldiers
        || soldiers.Price >= LeastForDefence * _economy.GetPlayerIncome(_players.GetMyPlayerData()) * _difficulties.GetPaceOfOthers();

    private bool CanPayDefence(string targetKey, string attackerKey)
    {
        var me = _players.GetMyPlayerData();
        return _shop.Look(new DefenceShopItemData(targetKey, attackerKey)) is { State: OfferState.Open } soldiers
            && soldiers.Price <= Math.Max(
                MostForDefence * _economy.GetPlayerIncome(me) * _attacks.GetAttackDelay(targetKey, attackerKey: attackerKey) * _difficulties.GetPaceOfOthers(),
                MostOfSavings * me.Balance);
    }

    private bool CanStrikeFirst(string attackerKey)
    {
        var me = _players.GetMyPlayerData();
        return me.IsCountryExplored(attackerKey)
            && _wars.CalculateSimplifiedCountriesBattleResult(me.Key, attackerKey) is { } battle
            && battle.AttackCountryBattleResult.ArmiesBattlesResults.Zip(battle.DefenceCountryBattleResult.ArmiesBattlesResults)
                .Count(fight => fight.Second.GetFightingPower() <= MostSuperiority * fight.First.GetFightingPower()) >= FightsToWin;
    }
}
