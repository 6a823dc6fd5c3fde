using Foundation.Services;

namespace Game.World.Effects;

/// <inheritdoc cref="IWorldEffectHandler"/>
public abstract class BaseWorldEffectHandler : BaseDisposableEventSubscriber, IWorldEffectHandler
{
    public event Action<EffectSendData>? OnActivatedEffect;

    public event Action<EffectSendData>? OnDeactivatedEffect;

    public void Init() => EnsureSubscribed();

    public abstract bool IsEffectCanBeProcessed(IEffectData effect);

    public abstract void ActivateEffect(EffectSendData effect);

    public abstract void DeactivateEffect(EffectSendData effect);

    protected void ReportActivated(EffectSendData effect) => OnActivatedEffect?.Invoke(effect);

    protected void ReportDeactivated(EffectSendData effect) => OnDeactivatedEffect?.Invoke(effect);
}
