using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>
/// What players think of each other, from -100 to 100. Only what others think of the player at this computer ever changes, and he always
/// thinks the same of them.
/// </summary>
public interface IDiplomaticRelationsService
{
    /// <summary>Gives the player who thinks differently now, and the one he thinks of.</summary>
    event Action<string, string>? OnRelationChanged;

    /// <summary>Gives the freed country's player and its liberator; null where it wasn't fought for.</summary>
    event Action<string, string?>? OnCountryLiberation;

    /// <summary>Raised each time that relations reach an alliance: gives the ally and the player he follows.</summary>
    event Action<string, string>? OnPlayerGainedVassal;

    void Init();

    PlayerRelationshipsData? GetPlayersRelationsData(string playerKey);

    /// <returns>0 for unknown players, and between a player and himself.</returns>
    float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey);

    void SetRelationValueFromTo(string fromPlayerKey, string toPlayerKey, float value, bool isBothWays);

    /// <summary>Changes a relation. Bonuses of the first player raise the gain; a value below 0 makes it worse.</summary>
    void AddRelationValueFromTo(string fromPlayerKey, string? toPlayerKey, float addValue, bool isBothWays);

    /// <summary>Makes relations worse. No bonus softens that.</summary>
    void RemoveRelationValueFromTo(string fromPlayerKey, string? toPlayerKey, float removeValue, bool isBothWays);

    /// <summary>Two players have traded.</summary>
    void AddDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey, bool isBothWays);

    /// <summary>By how much a trade makes relations better.</summary>
    float GetDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey);

    /// <summary>Two players have fought a battle.</summary>
    void RemoveDiplomacyRelationsFromHostileWar(string fromPlayerKey, string toPlayerKey, bool isBothWays);

    /// <summary>By how much a battle makes relations worse, which never fall below the worst.</summary>
    float GetDiplomacyRelationsFromHostileWar(string fromPlayerKey, string toPlayerKey);

    /// <summary>One player has freed the country of the other.</summary>
    void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays);

    /// <summary>By how much freeing a country makes relations better.</summary>
    float GetDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string toPlayerKey);

    /// <summary>A letter was answered: no further answer is possible.</summary>
    void AddDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly, bool isBothWays);

    /// <summary>By how much a friendly answer makes relations better.</summary>
    float GetDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey);

    /// <summary>Whether relations are so good that a player follows the other.</summary>
    bool CheckPointForAlly(float points);

    bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey);

    /// <summary>The factor on the price of his resources: above 1 for players he dislikes, below 1 for friends.</summary>
    float GetPriceModifierForResources(string fromPlayerKey, string toPlayerKey);

    float GetMaxRelationValue();

    float GetMinRelationValue();
}

/// <inheritdoc cref="IDiplomaticRelationsService"/>
public sealed partial class DiplomaticRelationsService : IDiplomaticRelationsService
{
    [Service] private IWorldPlayersManager _players;
    [Service] private IDiplomacyDataService _settings;
    [Service] private IDiplomacyModifiersService _modifiers;

    public event Action<string, string>? OnRelationChanged;
    public event Action<string, string?>? OnCountryLiberation;
    public event Action<string, string>? OnPlayerGainedVassal;

    public void Init()
    {
        foreach (var player in _players.GetAllPlayersData())
            (player.PlayerRelationshipsData ??= new PlayerRelationshipsData()).BuildRuntimeCaches();
    }

    public PlayerRelationshipsData? GetPlayersRelationsData(string playerKey) =>
        _players.GetPlayerData(playerKey) is { } player ? player.PlayerRelationshipsData ??= new PlayerRelationshipsData() : null;

    public float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey) =>
        _players.GetPlayerData(fromPlayerKey)?.PlayerRelationshipsData?.GetRelationsToPlayer(toPlayerKey) ?? 0;

    public void SetRelationValueFromTo(string fromPlayerKey, string toPlayerKey, float value, bool isBothWays) =>
        Change(fromPlayerKey, toPlayerKey, value, isBothWays);

    public void AddRelationValueFromTo(string fromPlayerKey, string? toPlayerKey, float addValue, bool isBothWays)
    {
        if (IsWithMe(fromPlayerKey, toPlayerKey))
            Change(
                fromPlayerKey,
                toPlayerKey!,
                GetRelationValueFromTo(fromPlayerKey, toPlayerKey!) + WithBonuses(fromPlayerKey, toPlayerKey!, addValue),
                isBothWays);
    }

    public void RemoveRelationValueFromTo(string fromPlayerKey, string? toPlayerKey, float removeValue, bool isBothWays)
    {
        if (IsWithMe(fromPlayerKey, toPlayerKey))
            Change(fromPlayerKey, toPlayerKey!, GetRelationValueFromTo(fromPlayerKey, toPlayerKey!) - removeValue, isBothWays);
    }

    public void AddDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey, bool isBothWays) =>
        AddRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetTradeDiplomacyPoints(), isBothWays: true);

    public float GetDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey) =>
        GainFrom(_settings.GetTradeDiplomacyPoints(), fromPlayerKey, toPlayerKey);

    public void RemoveDiplomacyRelationsFromHostileWar(string fromPlayerKey, string toPlayerKey, bool isBothWays) =>
        RemoveRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetPointsFromWar(), isBothWays: true);

    public float GetDiplomacyRelationsFromHostileWar(string fromPlayerKey, string toPlayerKey) =>
        Math.Min(_settings.GetPointsFromWar(), GetRelationValueFromTo(fromPlayerKey, toPlayerKey) - GetMinRelationValue());

    public void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays)
    {
        OnCountryLiberation.Tell(fromPlayerKey, toPlayerKey);
        AddRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetPointsFromLiberation(), isBothWays: true);
    }

    public float GetDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string toPlayerKey) =>
        GainFrom(_settings.GetPointsFromLiberation(), fromPlayerKey, toPlayerKey);

    public void AddDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly, bool isBothWays)
    {
        // Before the relation changes: its listeners must no longer offer an answer.
        GetPlayersRelationsData(fromPlayerKey)?.IsRecievedMessageFromPlayer = true;
        if (isFriendly)
            AddRelationValueFromTo(fromPlayerKey, toPlayerKey, _settings.GetPointsFromFriendlyMessage(), isBothWays: true);
    }

    public float GetDiplomacyRelationsFromMessage(string fromPlayerKey, string toPlayerKey) =>
        WithBonuses(fromPlayerKey, toPlayerKey, _settings.GetPointsFromFriendlyMessage());

    public bool CheckPointForAlly(float points) => points >= _settings.GetPointsToVassalize();

    public bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey) =>
        !string.IsNullOrEmpty(fromPlayerKey) && !string.IsNullOrEmpty(toPlayerKey)
        && (fromPlayerKey == toPlayerKey || CheckPointForAlly(GetRelationValueFromTo(fromPlayerKey, toPlayerKey)));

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

    private float GainFrom(float points, string fromPlayerKey, string toPlayerKey) => Math.Min(
        WithBonuses(fromPlayerKey, toPlayerKey, points), GetMaxRelationValue() - GetRelationValueFromTo(fromPlayerKey, toPlayerKey));

    private float WithBonuses(string fromPlayerKey, string toPlayerKey, float points) => _modifiers.GetRelationPointsWithModificators(
        fromPlayerKey, points, _players.GetPlayerData(toPlayerKey)?.BaseCountryKey ?? "");

    private void Change(string fromPlayerKey, string toPlayerKey, float value, bool isBothWays)
    {
        if (fromPlayerKey == toPlayerKey
            || GetPlayersRelationsData(fromPlayerKey) is not { } from
            || GetPlayersRelationsData(toPlayerKey) is not { } to)
            return;

        // Listeners look at both sides, and at the whole world for a victory: nothing may be left to store by then.
        from.SetRelationsToPlayer(toPlayerKey, value);
        if (isBothWays)
            to.SetRelationsToPlayer(fromPlayerKey, value);

        TellOfChange(fromPlayerKey, toPlayerKey);
        if (isBothWays)
            TellOfChange(toPlayerKey, fromPlayerKey);
    }

    private void TellOfChange(string fromPlayerKey, string toPlayerKey)
    {
        OnRelationChanged.Tell(fromPlayerKey, toPlayerKey);
        if (IsPlayerAlly(fromPlayerKey, toPlayerKey))
            OnPlayerGainedVassal.Tell(fromPlayerKey, toPlayerKey);
    }
}

/// <summary>Bonuses on the player's gains in relations.</summary>
public interface IDiplomacyModifiersService
{
    /// <param name="targetCountryKey">The home of the other player.</param>
    float GetRelationPointsWithModificators(string ownerKey, float baseValue, string targetCountryKey);

    /// <summary>Adds a share to what the owner gains with the people of a country. A negative one takes back what was added.</summary>
    void AddRelationPointsModifier(string ownerKey, float value, string targetCountryKey);
}

/// <inheritdoc cref="IDiplomacyModifiersService"/>
public sealed partial class DiplomacyModifiersService : IDiplomacyModifiersService
{
    [Service] private IWorldModificatorsManager _store;

    public float GetRelationPointsWithModificators(string ownerKey, float baseValue, string targetCountryKey) =>
        _store.Modify(ownerKey, baseValue, TagSets.RelationPoints, targetCountryKey);

    public void AddRelationPointsModifier(string ownerKey, float value, string targetCountryKey) => _store.AddOrUpdateModifier(
        ownerKey,
        new TagsFloatModificator(FloatModificatorOperation.Multiply, value, 0, [.. TagSets.RelationPoints, targetCountryKey]),
        mergeModificatorValues: true);
}
