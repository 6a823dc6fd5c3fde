namespace Game.World.Effects;

/// <summary>What owning something does.</summary>
public interface IEffectData
{
    /// <summary>Tells the effects of one owner and source apart.</summary>
    string Key { get; set; }

    string Name { get; set; }
    string Description { get; set; }
}
