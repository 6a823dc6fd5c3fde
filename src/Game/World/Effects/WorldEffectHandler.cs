using Foundation.Services;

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

/// <inheritdoc cref="IWorldEffectHandler"/>
public abstract class BaseWorldEffectHandler : BaseDisposableEventSubscriber, IWorldEffectHandler
{
    public event Action<EffectSendData>? OnActivatedEffect;

    public event Action<EffectSendData>? OnDeactivatedEffect;

    public void Init() => EnsureSubscribed();

    public abstract bool IsEffectCanBeProcessed(IEffectData effect);

    public abstract void ActivateEffect(EffectSendData effect);

    public abstract void DeactivateEffect(EffectSendData effect);

    protected void ReportActivated(EffectSendData effect) => OnActivatedEffect.Tell(effect);

    protected void ReportDeactivated(EffectSendData effect) => OnDeactivatedEffect.Tell(effect);
}

/// <summary>Handles effects that only have to be there, and all without a handler of their own.</summary>
public sealed class WorldEffectHandler : BaseWorldEffectHandler
{
    public override bool IsEffectCanBeProcessed(IEffectData effect) => true;

    public override void ActivateEffect(EffectSendData effect) => ReportActivated(effect);

    public override void DeactivateEffect(EffectSendData effect) => ReportDeactivated(effect);
}
