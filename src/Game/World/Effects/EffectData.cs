namespace Game.World.Effects;

/// <summary>What owning something does.</summary>
public interface IEffectData
{
    /// <summary>Tells the effects of one owner and source apart.</summary>
    string Key { get; set; }

    string Name { get; set; }
    string Description { get; set; }
}

/// <summary>An effect that only has to exist, such as the one that opens the bank.</summary>
public class EffectData : IEffectData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    /// <summary>An effect of its own with the same content, so that changes don't reach the data sets.</summary>
    public virtual EffectData Copy() => (EffectData)MemberwiseClone();

    /// <summary>The effect as something in this country brings it.</summary>
    public virtual EffectData For(string countryKey) => this;
}

/// <summary>An effect, who has it, and what grants it.</summary>
public interface IEffectSendData
{
    /// <summary>The key of a player.</summary>
    string Owner { get; }

    string Source { get; }
    IEffectData Effect { get; }
}

/// <inheritdoc cref="IEffectSendData"/>
public sealed record EffectSendData(string Owner, string Source, EffectData Effect) : IEffectSendData
{
    IEffectData IEffectSendData.Effect => Effect;
}
