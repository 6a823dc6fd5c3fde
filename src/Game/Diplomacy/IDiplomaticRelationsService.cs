namespace Game.Diplomacy;

/// <summary>What players think of each other.</summary>
public interface IDiplomaticRelationsService
{
    /// <summary>Tells who thinks differently now, and of whom.</summary>
    event Action<string, string>? OnRelationChanged;

    /// <summary>Tells the new vassal and the player who gained it.</summary>
    event Action<string, string>? OnPlayerGainedVassal;

    void Init();

    /// <returns>From -100 to 100.</returns>
    float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey);

    bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey);

    /// <summary>One player has freed the country of the other.</summary>
    void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays);

    /// <summary>What a player takes for his resources: above 1 from whom he dislikes, below 1 from friends.</summary>
    float GetPriceModifierForResources(string fromPlayerKey, string toPlayerKey);

    /// <summary>By how much a trade makes relations better.</summary>
    float GetDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey);

    /// <summary>Two players have traded.</summary>
    void AddDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey, bool isBothWays);

    /// <summary>Whether relations are so good that a player follows the other.</summary>
    bool CheckPointForAlly(float value);
}
