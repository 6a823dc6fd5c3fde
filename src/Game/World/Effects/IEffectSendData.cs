namespace Game.World.Effects;

/// <summary>An effect, who has it, and what grants it.</summary>
public interface IEffectSendData
{
    /// <summary>The key of a player.</summary>
    string Owner { get; }

    string Source { get; }
    IEffectData Effect { get; }
}
