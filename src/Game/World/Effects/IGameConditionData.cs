namespace Game.World.Effects;

/// <summary>A condition asked of one player and country.</summary>
public interface IGameConditionData
{
    IConditionInfo Info { get; }
    IReadOnlyDictionary<ConditionSource, string> Sources { get; }

    /// <returns>None when the condition isn't asked of such a source.</returns>
    string? GetSourceKey(ConditionSource source);
}
