using Foundation.Numbers;
using Foundation.Services;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.World;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>
/// What players think of each other, from -100 to 100. Only what others think of the player at this computer ever changes, and he always thinks
/// the same of them.
/// </summary>
public interface IDiplomaticRelationsService
{
    /// <summary>Tells who thinks differently now, and of whom.</summary>
    event Action<string, string>? OnRelationChanged;

    /// <summary>Tells whose country was freed, and who freed it; nobody, when it wasn't fought for.</summary>
    event Action<string, string?>? OnCountryLiberation;

    /// <summary>Tells the ally and the player whom he follows, each time that relations are as good as that.</summary>
    event Action<string, string>? OnPlayerGainedVassal;

    /// <summary>Tells the same once, when relations have just become so good.</summary>
    event Action<string, string>? OnBecameAlly;

    /// <summary>Tells who follows a player no more, whom, and what was the last straw.</summary>
    event Action<string, string, RelationCause>? OnLeftAlly;

    void Init();

    PlayerRelationshipsData? GetPlayersRelationsData(string playerKey);

    /// <returns>0 for players who don't exist, and between a player and himself.</returns>
    float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey);

    void SetRelationValueFromTo(string fromPlayerKey, string toPlayerKey, float value, bool isBothWays, RelationCause cause = RelationCause.Event);

    /// <summary>Makes relations better, by more than that where the first player has bonuses for it. A value below 0 makes them worse.</summary>
    void AddRelationValueFromTo(string fromPlayerKey, string? toPlayerKey, float addValue, bool isBothWays, RelationCause cause = RelationCause.Event);

    /// <summary>Makes relations worse. No bonus softens that.</summary>
    void RemoveRelationValueFromTo(string fromPlayerKey, string? toPlayerKey, float removeValue, bool isBothWays, RelationCause cause = RelationCause.Event);

    /// <summary>Two players have traded.</summary>
    void AddDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey, bool isBothWays);

    /// <summary>By how much a trade makes relations better.</summary>
    float GetDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey);

    /// <summary>Two players have fought a battle.</summary>
    void RemoveDiplomacyRelationsFromHostileWar(string fromPlayerKey, string toPlayerKey, bool isBothWays);

    /// <summary>One player has freed the country of the other.</summary>
    void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays);

    /// <summary>A player has got an answer. From now on he waits for no other one.</summary>
    void AddDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly, bool isBothWays);

    /// <summary>By how much a friendly answer makes relations better.</summary>
    float GetDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey);

    /// <summary>Whether relations are so good that a player follows the other.</summary>
    bool CheckPointForAlly(float points);

    bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey);

    /// <summary>What a player takes for his resources: above 1 from whom he dislikes, below 1 from friends.</summary>
    float GetPriceModifierForResources(string fromPlayerKey, string toPlayerKey);

    float GetMaxRelationValue();

    float GetMinRelationValue();
}

/// <inheritdoc cref="IDiplomaticRelationsService"/>
public sealed class DiplomaticRelationsService : IDiplomaticRelationsService
{
    private IWorldPlayersManager _players = null!;
    private IDiplomacyDataService _settings = null!;
    private IDiplomacyModifiersService _modifiers = null!;

    public event Action<string, string>? OnRelationChanged;
    public event Action<string, string?>? OnCountryLiberation;
    public event Action<string, string>? OnPlayerGainedVassal;
    public event Action<string, string>? OnBecameAlly;
    public event Action<string, string, RelationCause>? OnLeftAlly;

    public void Construct(IWorldPlayersManager players, IDiplomacyDataService settings, IDiplomacyModifiersService modifiers) =>
        (_players, _settings, _modifiers) = (players, settings, modifiers);

    public void Init()
    {
        foreach (var player in _players.GetAllPlayersData())
            (player.PlayerRelationshipsData ??= new PlayerRelationshipsData()).BuildRuntimeCaches();
    }

    public PlayerRelationshipsData? GetPlayersRelationsData(string playerKey) =>
        _players.GetPlayerData(playerKey) is { } player ? player.PlayerRelationshipsData ??= new PlayerRelationshipsData() : null;

    public float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey) =>
        _players.GetPlayerData(fromPlayerKey)?.PlayerRelationshipsData?.GetRelationsToPlayer(toPlayerKey) ?? 0;

    public void SetRelationValueFromTo(string fromPlayerKey, string toPlayerKey, float value, bool isBothWays, RelationCause cause) =>
        Change(fromPlayerKey, toPlayerKey, value, isBothWays, cause);

    public void AddRelationValueFromTo(string fromPlayerKey, string? toPlayerKey, float addValue, bool isBothWays, RelationCause cause = RelationCause.Event)
    {
        if (IsWithMe(fromPlayerKey, toPlayerKey))
            Change(fromPlayerKey, toPlayerKey!, GetRelationValueFromTo(fromPlayerKey, toPlayerKey!) + WithBonuses(fromPlayerKey, toPlayerKey!, addValue, cause), isBothWays, cause);
    }

    public void RemoveRelationValueFromTo(
        string fromPlayerKey, string? toPlayerKey, float removeValue, bool isBothWays, RelationCause cause = RelationCause.Event)
    {
        if (IsWithMe(fromPlayerKey, toPlayerKey))
            Change(fromPlayerKey, toPlayerKey!, GetRelationValueFromTo(fromPlayerKey, toPlayerKey!) - removeValue, isBothWays, cause);
    }

    public void AddDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey, bool isBothWays) =>
        AddRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetTradeDiplomacyPoints(), isBothWays: true, RelationCause.Trade);

    public float GetDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey) =>
        WithBonuses(fromPlayerKey, toPlayerKey, _settings.GetTradeDiplomacyPoints(), RelationCause.Trade);

    public void RemoveDiplomacyRelationsFromHostileWar(string fromPlayerKey, string toPlayerKey, bool isBothWays) =>
        RemoveRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetPointsFromWar(), isBothWays: true, RelationCause.War);

    public void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays)
    {
        OnCountryLiberation.Tell(fromPlayerKey, toPlayerKey);
        AddRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetPointsFromLiberation(), isBothWays: true, RelationCause.Liberation);
    }

    public void AddDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly, bool isBothWays)
    {
        // First, so that whoever hears of the better relation no longer offers an answer.
        GetPlayersRelationsData(fromPlayerKey)?.IsRecievedMessageFromPlayer = true;
        if (isFriendly)
            AddRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetPointsFromFriendlyMessage(), isBothWays: true, RelationCause.Message);
    }

    public float GetDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey) =>
        WithBonuses(fromPlayerKey, toPlayerKey, _settings.GetPointsFromFriendlyMessage(), RelationCause.Message);

    public bool CheckPointForAlly(float points) => points >= _settings.GetPointsToVassalize();

    public bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey) =>
        !string.IsNullOrEmpty(fromPlayerKey) && !string.IsNullOrEmpty(toPlayerKey)
        && (fromPlayerKey == toPlayerKey
            || (CheckPointForAlly(GetRelationValueFromTo(fromPlayerKey, toPlayerKey)) && !RulesHomeOf(toPlayerKey, fromPlayerKey) && !RulesHomeOf(fromPlayerKey, toPlayerKey)));

    public float GetPriceModifierForResources(string fromPlayerKey, string toPlayerKey)
    {
        var relation = (float)Math.Round(GetRelationValueFromTo(fromPlayerKey, toPlayerKey));
        return relation > 0 ? 1 - relation / 200 : 1 - relation / 100;
    }

    public float GetMaxRelationValue() => PlayerRelationshipsData.BestRelation;

    public float GetMinRelationValue() => PlayerRelationshipsData.WorstRelation;

    private bool IsWithMe(string fromPlayerKey, string? toPlayerKey) =>
        _players.GetMyPlayerData().Key is var me && fromPlayerKey != toPlayerKey && !string.IsNullOrEmpty(toPlayerKey)
        && (fromPlayerKey == me || toPlayerKey == me);

    /// <summary>Whoever rules a people has won it already, whatever its old ruler thinks of him.</summary>
    private bool RulesHomeOf(string rulerKey, string peopleKey) =>
        _players.GetPlayerData(peopleKey) is { } people && _players.GetPlayerData(rulerKey)?.IsCountryColonized(people.BaseCountryKey) == true;

    private float WithBonuses(string fromPlayerKey, string toPlayerKey, float points, RelationCause cause) => _modifiers.GetRelationPointsWithModificators(
        fromPlayerKey, points, _players.GetPlayerData(toPlayerKey)?.BaseCountryKey ?? "", cause);

    private void Change(string fromPlayerKey, string toPlayerKey, float value, bool isBothWays, RelationCause cause)
    {
        if (fromPlayerKey == toPlayerKey || GetPlayersRelationsData(fromPlayerKey) is not { } from || GetPlayersRelationsData(toPlayerKey) is not { } to)
            return;

        var (wasAlly, wasFollowed) = (IsPlayerAlly(fromPlayerKey, toPlayerKey), IsPlayerAlly(toPlayerKey, fromPlayerKey));

        // Listeners look at both sides, and at the whole world for a victory: nothing may be left to store by then.
        from.SetRelationsToPlayer(toPlayerKey, value, cause);
        if (isBothWays)
            to.SetRelationsToPlayer(fromPlayerKey, value, cause);

        TellOfChange(fromPlayerKey, toPlayerKey, wasAlly, cause);
        if (isBothWays)
            TellOfChange(toPlayerKey, fromPlayerKey, wasFollowed, cause);
    }

    private void TellOfChange(string fromPlayerKey, string toPlayerKey, bool wasAlly, RelationCause cause)
    {
        OnRelationChanged.Tell(fromPlayerKey, toPlayerKey);
        if (!CheckPointForAlly(GetRelationValueFromTo(fromPlayerKey, toPlayerKey)))
        {
            if (wasAlly)
                OnLeftAlly.Tell(fromPlayerKey, toPlayerKey, cause);

            return;
        }

        OnPlayerGainedVassal.Tell(fromPlayerKey, toPlayerKey);
        if (!wasAlly && IsPlayerAlly(fromPlayerKey, toPlayerKey))
            OnBecameAlly.Tell(fromPlayerKey, toPlayerKey);
    }
}

/// <summary>Makes what a player does for his relations with others worth more.</summary>
public interface IDiplomacyModifiersService
{
    /// <param name="targetCountryKey">The home of the other player.</param>
    /// <param name="cause">What the points are for. Some rulers like it more than others.</param>
    float GetRelationPointsWithModificators(string ownerKey, float baseValue, string targetCountryKey, RelationCause cause = RelationCause.Message);

    /// <summary>How many times as much it takes to please anybody as it would without all the allies whom the player has to look after.</summary>
    float EffortForNewFriends { get; }

    /// <summary>How many times as long a people takes to trust the player at this computer because it has hardly heard of him.</summary>
    float GetReserve(string countryKey);

    /// <summary>Adds a share to what the owner gains with the people of a country. A negative one takes back what was added.</summary>
    void AddRelationPointsModifier(string ownerKey, float value, string targetCountryKey);
}

/// <inheritdoc cref="IDiplomacyModifiersService"/>
public sealed class DiplomacyModifiersService : IDiplomacyModifiersService
{
    /// <summary>So many times a kind word counts for a dwarf, who has few visitors.</summary>
    private const float WarmthOfDwarfs = 4;

    /// <summary>The same while the player is new to all of them: two explorers win his first ally.</summary>
    private const float WarmthForNewcomers = 8;

    /// <summary>Seconds of the world.</summary>
    private const double NewFor = 900;

    /// <summary>And for the mightiest, who have too many of them.</summary>
    private const float WarmthOfGiants = 0.5f;

    /// <summary>The wealth below which a country is a dwarf, and from which on it is a giant.</summary>
    private static readonly (float Dwarf, float Giant) Wealth = (1.1f, 4.4f);

    /// <summary>So many countries and allies the player has until the world begins to talk about him, and until all of it knows him.</summary>
    private static readonly (float Least, float Most) Fame = (20, 40);

    /// <summary>Until then a people that lives next to none of his takes as much time again, and so does one that is clearly richer than his home.</summary>
    private const float ReserveOfStrangers = 1;
    private const float ReserveOfRich = 1;

    /// <summary>So much richer nobody notices.</summary>
    private const float SameWealth = 0.5f;

    /// <summary>It takes so many times as many friendly words until those hear one whose army is on the march. Peace in the last minute costs more than a visit.</summary>
    private const float DeafnessOfAttackers = 1.5f;

    /// <summary>The same again, until the player's explorers bring them a gift.</summary>
    public const float DeafnessWithoutGift = 2;

    /// <summary>Whoever has more of them has less time for each new one. Else a rich player could befriend the rest of the world within an hour.</summary>
    private const float ManyAllies = 15;

    /// <summary>The same, of everybody, while they remember how the player has treated a friend.</summary>
    private const float DeafnessOfDistrust = 1.5f;

    /// <summary>The same, of the friend himself.</summary>
    private const float DeafnessOfBetrayed = 10;

    private IWorldModificatorsManager _store = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IRivals _rivals = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private BoughtPeace _gifts = null!;
    private GreatPowers _powers = null!;
    private RulerTastes _tastes = null!;
    private IWorldDataManager _world = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IWorldMapManager _map = null!;

    // Lists of countries ask for each of them.
    private (double Time, int Count) _allies = (double.NaN, 0);

    public void Construct(
        IWorldModificatorsManager store,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IRivals rivals,
        IAIAttackDelayProvider attacks,
        BoughtPeace gifts,
        GreatPowers powers,
        RulerTastes tastes,
        IWorldDataManager world,
        IDiplomaticRelationsService relations,
        IWorldMapManager map)
    {
        (_store, _players, _countries, _rivals, _attacks) = (store, players, countries, rivals, attacks);
        (_gifts, _powers, _tastes, _world, _relations, _map) = (gifts, powers, tastes, world, relations, map);
    }

    public float EffortForNewFriends => MathF.Sqrt(Math.Max(CountAllies() / ManyAllies, 1));

    private double Now => _world.GetCurrentWorldData()?.TotalTime ?? double.PositiveInfinity;

    private bool IsDistrusted => Now < _world.GetCurrentWorldData()?.Rulers.TrustReturnsAt;

    public float GetRelationPointsWithModificators(string ownerKey, float baseValue, string targetCountryKey, RelationCause cause = RelationCause.Message)
    {
        var points = _store.Modify(ownerKey, baseValue, TagSets.RelationPoints, targetCountryKey);

        // Whoever is too proud for gifts still minds a theft. And goods speak for themselves, wherever they come from.
        return points > 0 && ownerKey == _players.GetMyPlayerData().Key && _players.GetPlayerData(_countries.GetCountryData(targetCountryKey)?.BaseOwnerPlayerKey) is { } other
            ? points * _tastes.GetWeight(other, cause) * WarmthOf(other.BaseCountryKey) / Math.Max(_rivals.GetPride(other), cause == RelationCause.Trade ? 1 : GetReserve(other.BaseCountryKey)) / DeafnessOf(other) / EffortForNewFriends
            : points;
    }

    public float GetReserve(string countryKey)
    {
        var (me, wealth) = (_players.GetMyPlayerData(), _powers.WealthOf(countryKey));
        var fame = Math.Clamp((me.ColonizedCountriesKeys.Count + CountAllies() - Fame.Least) / (Fame.Most - Fame.Least), 0, 1);

        // Dwarfs are glad of anybody.
        return wealth < Wealth.Dwarf || fame == 1
            ? 1
            : 1 + (1 - fame) * ((_map.IsBeside(me, countryKey) ? 0 : ReserveOfStrangers) + Math.Clamp(wealth - _powers.WealthOf(me.BaseCountryKey) - SameWealth, 0, ReserveOfRich));
    }

    public void AddRelationPointsModifier(string ownerKey, float value, string targetCountryKey) => _store.AddOrUpdateModifier(
        ownerKey,
        new TagsFloatModificator(FloatModificatorOperation.Multiply, value, 0, [.. TagSets.RelationPoints, targetCountryKey]),
        mergeModificatorValues: true);

    private int CountAllies()
    {
        if (_allies.Time != Now)
            _allies = (Now, _players.GetMyPlayerData() is var me ? _players.GetAllPlayersData().Count(player => player != me && _relations.IsPlayerAlly(player.Key, me.Key)) : 0);

        return _allies.Count;
    }

    private float WarmthOf(string countryKey) => _powers.WealthOf(countryKey) is var wealth && wealth < Wealth.Dwarf ? (Now < NewFor ? WarmthForNewcomers : WarmthOfDwarfs) : wealth >= Wealth.Giant ? WarmthOfGiants : 1;

    private float DeafnessOf(PlayerData other) =>
        (_gifts.WantsGift(other.BaseCountryKey) ? DeafnessWithoutGift : 1)
        * (_attacks.IsComingForPlayer(other.BaseCountryKey) ? DeafnessOfAttackers : 1)
        * (Now < other.PlayerRelationshipsData?.ForgivesAt ? DeafnessOfBetrayed : IsDistrusted ? DeafnessOfDistrust : 1);
}
