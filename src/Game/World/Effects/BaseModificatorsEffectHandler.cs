namespace Game.World.Effects;

/// <summary>Gives owners the modifiers of their effects, and takes exactly those back.</summary>
/// <typeparam name="T">The one kind of effect that it takes. Kinds derived from it have handlers of their own.</typeparam>
public abstract class BaseModificatorsEffectHandler<T> : BaseWorldEffectHandler where T : ModificatorsEffectData
{
    private readonly List<EffectGrant<T>> _activeEffects = [];

    private IWorldModificatorsManager _store = null!;

    /// <summary>In the order in which they were activated; one that was activated twice is there twice.</summary>
    protected IReadOnlyList<EffectGrant<T>> ActiveEffects => _activeEffects;

    public void Construct(IWorldModificatorsManager store) => _store = store;

    public override bool IsEffectCanBeProcessed(IEffectData effect) => effect.GetType() == typeof(T);

    public override void ActivateEffect(EffectSendData effect)
    {
        var grant = new EffectGrant<T>(effect.Owner, effect.Source, (T)effect.Effect);
        _activeEffects.Add(grant);
        Begin(grant);
        grant.Give(_store);
        ReportActivated(effect);
    }

    public override void DeactivateEffect(EffectSendData effect)
    {
        if (_activeEffects.Find(grant => grant.Is(effect)) is { } grant)
            End(grant);

        ReportDeactivated(effect);
    }

    protected virtual void Begin(EffectGrant<T> grant) { }

    protected void GiveAgain(EffectGrant<T> grant) => grant.Give(_store);

    protected void End(EffectGrant<T> grant)
    {
        _activeEffects.Remove(grant);
        grant.TakeBack(_store);
    }
}
