using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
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

    /// <summary>For a friend, it may be nearly all. He loses nothing of his own if he lets him go.</summary>
    private const float MostForFriend = 0.9f;

    /// <summary>The part of what he has saved that is enough, too: a full treasury draws enemies, and is there to stop them.</summary>
    private const float MostOfSavings = 0.35f;

    private IGameTurnsDataManager _settings = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private GreatPowers _greatPowers = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IDiplomaticRelationsBenefitsService _relations = null!;
    private IWorldCountryShop _shop = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldDifficultiesManager _difficulties = null!;

    public void Construct(
        IGameTurnsDataManager settings,
        IAIAttackDelayProvider attacks,
        GreatPowers greatPowers,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IDiplomaticRelationsBenefitsService relations,
        IWorldCountryShop shop,
        IGameplayEconomyManager economy,
        IWorldDifficultiesManager difficulties)
    {
        _settings = settings;
        _attacks = attacks;
        _greatPowers = greatPowers;
        _countries = countries;
        _players = players;
        _relations = relations;
        _shop = shop;
        _economy = economy;
        _difficulties = difficulties;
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
        && (targetKey != target.BaseCountryKey || !_greatPowers.Contains(target))
        && (target == _players.GetMyPlayerData() || !_settings.GetSettingsData().NonAttackCountries.Contains(targetKey))
        && !_relations.HasBenefit(attacker.Key, target.Key, RelationBenefitType.NonAggression);

    /// <summary>
    /// Whether the player can pay for the soldiers who would save his country. So each stage of his empire has its own enemies. For a friend, he has
    /// to be stronger at home than the attacker, and strike first.
    /// </summary>
    public bool CanPlayerAnswer(string targetKey, string attackerKey)
    {
        var me = _players.GetMyPlayerData();
        var isMine = me.IsPlayerCountry(targetKey);
        var (placeKey, most) = isMine ? (targetKey, MostForDefence) : (me.BaseCountryKey, MostForFriend);
        return (isMine || me.IsCountryExplored(attackerKey))
            && _shop.Look(new DefenceShopItemData(placeKey, attackerKey)) is { State: OfferState.Open } soldiers
            && soldiers.Price <= Math.Max(
                most * _economy.GetPlayerIncome(me) * _attacks.GetAttackDelay(targetKey, isAimedAtPlayer: true) * _difficulties.GetPaceOfOthers(),
                MostOfSavings * me.Balance);
    }
}
