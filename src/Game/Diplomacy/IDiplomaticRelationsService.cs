namespace Game.Diplomacy;

/// <summary>What players think of each other.</summary>
public interface IDiplomaticRelationsService
{
    float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey);

    bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey);

    /// <summary>One player has freed the country of the other.</summary>
    void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays);
}
