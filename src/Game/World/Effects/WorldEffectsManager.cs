using Foundation.Services;

namespace Game.World.Effects;

/// <summary>Switches effects on and off, and knows the effects of each owner.</summary>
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

/// <inheritdoc cref="IWorldEffectsManager"/>
public sealed partial class WorldEffectsManager : BaseDisposableEventSubscriber, IWorldEffectsManager, IInitializable
{
    // Owner, then source. Those registered first come first.
    private readonly Dictionary<string, OrderedDictionary<string, List<EffectData>>> _activeEffects = [];

    [Service] private IReadOnlyList<IWorldEffectHandler> _effectsHandlers;
    [Service] private WorldEffectHandler _defaultEffectHandler;

    public event Action<IEffectSendData>? OnActivatedEffect;

    public event Action<IEffectSendData>? OnDeactivatedEffect;

    public void Initialize()
    {
        foreach (var handler in _effectsHandlers)
            handler.Init();

        EnsureSubscribed();
    }

    public void ActivateEffect(EffectSendData sendEffect) => GetTargetEffectHandler(sendEffect.Effect).ActivateEffect(sendEffect);

    public void DeactivateEffect(EffectSendData sendEffect) => GetTargetEffectHandler(sendEffect.Effect).DeactivateEffect(sendEffect);

    public bool ContainsEffect(string owner, IEffectData effect) => ContainsEffect(owner, effect.Key);

    public bool ContainsEffect(IEffectSendData sendEffect) => ContainsEffect(sendEffect.Owner, sendEffect.Source, sendEffect.Effect);

    public bool ContainsEffect(string owner, string source, IEffectData effect) =>
        EffectsFrom(owner, source)?.Exists(active => active.Key == effect.Key) == true;

    public bool ContainsEffect(string owner, string effectKey) =>
        _activeEffects.TryGetValue(owner, out var sources)
            && sources.Values.Any(effects => effects.Exists(active => active.Key == effectKey));

    public List<T> GetOwnerAllEffectsT<T>(string ownerKey) where T : class, IEffectData =>
        _activeEffects.TryGetValue(ownerKey, out var sources) ? [.. sources.Values.SelectMany(effects => effects).OfType<T>()] : [];

    protected override void SubscribeToEvents()
    {
        foreach (var handler in _effectsHandlers.Append(_defaultEffectHandler))
        {
            handler.OnActivatedEffect += Register;
            handler.OnDeactivatedEffect += Unregister;
        }
    }

    protected override void UnsubscribeFromEvents()
    {
        foreach (var handler in _effectsHandlers.Append(_defaultEffectHandler))
        {
            handler.OnActivatedEffect -= Register;
            handler.OnDeactivatedEffect -= Unregister;
        }
    }

    private IWorldEffectHandler GetTargetEffectHandler(IEffectData effect) =>
        _effectsHandlers.FirstOrDefault(handler => handler.IsEffectCanBeProcessed(effect)) ?? _defaultEffectHandler;

    private List<EffectData>? EffectsFrom(string owner, string source) =>
        _activeEffects.TryGetValue(owner, out var sources) ? sources.GetValueOrDefault(source) : null;

    private void Register(EffectSendData sendEffect)
    {
        if (!ContainsEffect(sendEffect))
        {
            if (!_activeEffects.TryGetValue(sendEffect.Owner, out var sources))
                _activeEffects[sendEffect.Owner] = sources = [];

            if (!sources.TryGetValue(sendEffect.Source, out var effects))
                sources[sendEffect.Source] = effects = [];

            effects.Add(sendEffect.Effect);
        }

        OnActivatedEffect.Tell(sendEffect);
    }

    private void Unregister(EffectSendData sendEffect)
    {
        var effects = EffectsFrom(sendEffect.Owner, sendEffect.Source);
        var index = effects?.FindIndex(active => active.Key == sendEffect.Effect.Key) ?? -1;
        if (index >= 0)
            effects!.RemoveAt(index);

        OnDeactivatedEffect.Tell(sendEffect);
    }
}
