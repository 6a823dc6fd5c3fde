namespace Game.World.Effects;

/// <summary>Switches effects on and off, and knows who has which.</summary>
public interface IWorldEffectsManager
{
    event Action<IEffectSendData>? OnActivatedEffect;

    event Action<IEffectSendData>? OnDeactivatedEffect;

    void ActivateEffect(EffectSendData sendEffect);

    void DeactivateEffect(EffectSendData sendEffect);

    bool ContainsEffect(string owner, IEffectData effect);

    bool ContainsEffect(IEffectSendData sendEffect);

    bool ContainsEffect(string owner, string source, IEffectData effect);

    bool ContainsEffect(string owner, string effectKey);

    List<T> GetOwnerAllEffectsT<T>(string ownerKey) where T : class, IEffectData;
}
