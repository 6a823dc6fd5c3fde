namespace Game.Diplomacy;

/// <summary>Lets other countries write to the player, and him answer once.</summary>
public interface IDiplomaticCommunicationService
{
    /// <summary>Whether the player has answered already.</summary>
    bool IsShownMessage(string fromPlayerKey);

    /// <summary>A text that fits the relation, by its key; another one each time.</summary>
    string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey);

    /// <summary>Two answers, by their keys.</summary>
    (string Friendly, string Neutral) GetRandomVariantsOfMessage();

    /// <summary>Answers. A friendly answer makes relations better.</summary>
    /// <param name="fromPlayerKey">Who has written.</param>
    void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly);
}
