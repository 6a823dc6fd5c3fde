namespace Game.World.Effects;

/// <summary>An effect that only has to be there, such as the one that opens the bank.</summary>
public class EffectData : IEffectData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>An effect of its own with the same content, so that changes don't reach the data sets.</summary>
    public virtual EffectData Copy() => (EffectData)MemberwiseClone();
}
