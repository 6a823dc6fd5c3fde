namespace Game.Events.Countries;

/// <summary>Countries that ask the player for money, one at a time. Help improves the relation.</summary>
public interface IWorldCountriesEventsManager
{
    /// <summary>A country asks, and waits for an answer.</summary>
    event Action<WorldCountryEventData>? OnStartedWorldCountryEvent;

    event Action<WorldCountryEventData>? OnCompletedWorldCountryEvent;

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateTimerToStartEvent(float seconds);

    /// <returns>The request that waits for an answer now, or null.</returns>
    WorldCountryEventData? GetCurrentStartedWorldCountryEvent();

    /// <summary>Whether the player has the money.</summary>
    bool IsWorldCountryEventCanResolve(WorldCountryEventData request);

    /// <summary>By how much the relation improves after the help, with all bonuses.</summary>
    float GetRelationReward(WorldCountryEventData request);

    /// <summary>Pays for the help. <see cref="CompleteWorldCountryEvent"/> then shows the thanks.</summary>
    /// <returns>False, and nothing is paid, when the request has ended or the money isn't there.</returns>
    bool TryResolveWorldCountryEvent(WorldCountryEventData request);

    /// <param name="isResolve">Whether the player has helped.</param>
    void CompleteWorldCountryEvent(bool isResolve);
}
