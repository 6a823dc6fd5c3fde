namespace Game.World.Effects;

/// <summary>Something that happens at a date, and may be undone at another.</summary>
public sealed class ActionTimedEffectData : TimedModificatorsEffectData
{
    public string ActionKey { get; set; } = "";

    /// <summary>The action is undone when the year of the end date begins.</summary>
    public bool HasDuration { get; set; }
}
