namespace Game.World.Effects;

/// <inheritdoc cref="IEffectSendData"/>
public sealed record EffectSendData(string Owner, string Source, EffectData Effect) : IEffectSendData
{
    IEffectData IEffectSendData.Effect => Effect;
}
