using Foundation.Services;
using Game.Events;

namespace Game.Diplomacy;

/// <summary>Lets other countries write to the player, who may answer once.</summary>
public interface IDiplomaticCommunicationService
{
    /// <summary>Answers. A friendly answer makes relations better, a neutral one changes nothing.</summary>
    /// <param name="fromPlayerKey">The sender.</param>
    void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly);

    /// <summary>Whether a friendly message can be sent, which is only meant for bad relations.</summary>
    bool CanSendFriendlyMessage(string fromPlayerKey, string toPlayerKey);

    /// <summary>Whether the player has answered already.</summary>
    bool IsShownMessage(string fromPlayerKey);

    /// <summary>Something that fits the relation, by its key.</summary>
    string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey);

    /// <summary>Two answers, by their keys.</summary>
    (string Friendly, string Neutral) GetRandomVariantsOfMessage();
}

/// <inheritdoc cref="IDiplomaticCommunicationService"/>
public sealed partial class DiplomaticCommunicationService : IDiplomaticCommunicationService
{
    /// <summary>Points of relation below which a player can send a friendly message.</summary>
    private const float FRIENDLY_POINTS_LOWER_BOUND = -20;

    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IDiplomacyDataService _settings;
    [Service] private TextVariants _textVariants;

    public void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly)
    {
        if (fromPlayerKey != toPlayerKey)
            _relations.AddDiplomacyRelationsFromMessage(fromPlayerKey, toPlayerKey, isFriendly, isBothWays: true);
    }

    public bool CanSendFriendlyMessage(string fromPlayerKey, string toPlayerKey) =>
        fromPlayerKey != toPlayerKey && _relations.GetRelationValueFromTo(fromPlayerKey, toPlayerKey) < FRIENDLY_POINTS_LOWER_BOUND;

    public bool IsShownMessage(string fromPlayerKey) =>
        _relations.GetPlayersRelationsData(fromPlayerKey)?.IsRecievedMessageFromPlayer == true;

    public string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey)
    {
        var relation = Math.Round(_relations.GetRelationValueFromTo(fromPlayerKey, toPlayerKey));
        var fitting = _settings.GetDiplomacyMessages()
            .Where(message => message.FriendlyPointsLowerBound <= relation && relation <= message.FriendlyPointsUpperBound)
            .SelectMany(message => message.MessageKey)
            .ToList();
        return fitting.Count > 0 ? _textVariants.Draw(fitting) : null;
    }

    public (string Friendly, string Neutral) GetRandomVariantsOfMessage() =>
        (_settings.GetPlayerFriendlyMessages(), _settings.GetPlayerNeutralMessages()) is ({ Count: > 0 } friendly, { Count: > 0 } neutral)
            ? (_textVariants.Draw(friendly), _textVariants.Draw(neutral))
            : ("", "");
}
