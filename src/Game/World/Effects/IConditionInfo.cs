namespace Game.World.Effects;

/// <summary>What has to be reached before something may be bought.</summary>
public interface IConditionInfo
{
    /// <summary>The term of the text that tells the player.</summary>
    string Description { get; }
}
