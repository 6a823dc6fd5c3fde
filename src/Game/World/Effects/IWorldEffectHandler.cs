namespace Game.World.Effects;

/// <summary>Turns one kind of effect into a change of the world.</summary>
public interface IWorldEffectHandler
{
    event Action<EffectSendData>? OnActivatedEffect;

    event Action<EffectSendData>? OnDeactivatedEffect;

    void ActivateEffect(EffectSendData effect);

    void DeactivateEffect(EffectSendData effect);

    bool IsEffectCanBeProcessed(IEffectData effect);

    void Init();
}
