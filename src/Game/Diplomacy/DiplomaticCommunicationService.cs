using Foundation.Randoms;
using Game.Events;
using Game.World.Players;

namespace Game.Diplomacy;

/// <summary>Lets other countries write to the player, and him answer once.</summary>
public interface IDiplomaticCommunicationService
{
    /// <summary>Answers. A friendly answer makes relations better, a neutral one changes nothing.</summary>
    /// <param name="fromPlayerKey">Who has written.</param>
    void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly);

    /// <summary>Whether relations are so bad that a friendly word would be a surprise.</summary>
    bool CanSendFriendlyMessage(string fromPlayerKey, string toPlayerKey);

    /// <summary>Whether the player has answered already.</summary>
    bool IsShownMessage(string fromPlayerKey);

    /// <summary>A letter that fits the relation, by its key. No two players write the same one while others are left.</summary>
    string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey);

    /// <summary>Two answers, by their keys.</summary>
    (string Friendly, string Neutral) GetRandomVariantsOfMessage();
}

/// <inheritdoc cref="IDiplomaticCommunicationService"/>
public sealed class DiplomaticCommunicationService : IDiplomaticCommunicationService
{
    private const float FRIENDLY_POINTS_LOWER_BOUND = -20;

    private IDiplomaticRelationsService _relations = null!;
    private IDiplomacyDataService _settings = null!;
    private IWorldPlayersManager _players = null!;
    private Repertoire _repertoire = null!;
    private IRandomSource _random = null!;

    public void Construct(
        IDiplomaticRelationsService relations,
        IDiplomacyDataService settings,
        IWorldPlayersManager players,
        Repertoire repertoire,
        IRandomSource random) =>
        (_relations, _settings, _players, _repertoire, _random) = (relations, settings, players, repertoire, random);

    public void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly)
    {
        if (fromPlayerKey != toPlayerKey)
            _relations.AddDiplomacyRelationsFromMessage(fromPlayerKey, toPlayerKey, isFriendly, isBothWays: true);
    }

    public bool CanSendFriendlyMessage(string fromPlayerKey, string toPlayerKey) =>
        fromPlayerKey != toPlayerKey && _relations.GetRelationValueFromTo(fromPlayerKey, toPlayerKey) < FRIENDLY_POINTS_LOWER_BOUND;

    public bool IsShownMessage(string fromPlayerKey) => _relations.GetPlayersRelationsData(fromPlayerKey)?.IsRecievedMessageFromPlayer == true;

    public string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey)
    {
        var relation = Math.Round(_relations.GetRelationValueFromTo(fromPlayerKey, toPlayerKey));
        var fitting = _settings.GetDiplomacyMessages()
            .Where(message => message.FriendlyPointsLowerBound <= relation && relation <= message.FriendlyPointsUpperBound)
            .SelectMany(message => message.MessageKey)
            .ToList();
        if (fitting.Count == 0 || _relations.GetPlayersRelationsData(fromPlayerKey) is not { } writer)
            return null;

        if (writer.Letters.Find(fitting.Contains) is { } written)
            return written;

        var known = _players.GetAllPlayersData().SelectMany(player => player.PlayerRelationshipsData?.Letters ?? []).CountBy(letter => letter).ToDictionary();
        var letter = _random.Shuffle(fitting).MinBy(known.GetValueOrDefault)!;
        writer.Letters.Add(letter);
        return letter;
    }

    public (string Friendly, string Neutral) GetRandomVariantsOfMessage() =>
        (_settings.GetPlayerFriendlyMessages(), _settings.GetPlayerNeutralMessages()) is ({ Count: > 0 } friendly, { Count: > 0 } neutral)
            ? (_repertoire.Draw(friendly), _repertoire.Draw(neutral))
            : ("", "");
}
