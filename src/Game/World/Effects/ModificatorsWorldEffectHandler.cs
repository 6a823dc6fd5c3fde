using Foundation.Numbers;
using Foundation.Services;
using Game.Session;

namespace Game.World.Effects;

/// <summary>Gives owners the modifiers of their effects, and removes exactly those.</summary>
/// <typeparam name="T">The one kind of effect that it takes. Kinds derived from it have handlers of their own.</typeparam>
public abstract partial class BaseModificatorsEffectHandler<T> : BaseWorldEffectHandler where T : ModificatorsEffectData
{
    private readonly List<EffectGrant<T>> _activeEffects = [];

    [Service] private IWorldModificatorsManager _store;

    /// <summary>In the order in which they were activated; one that was activated twice is there twice.</summary>
    protected IReadOnlyList<EffectGrant<T>> ActiveEffects => _activeEffects;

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

/// <summary>An effect with the modifiers that it has given so far.</summary>
public sealed class EffectGrant<T>(string owner, string source, T effect) where T : ModificatorsEffectData
{
    private readonly List<TagsFloatModificator> _given = [];

    public T Effect => effect;

    /// <summary>When effects that come again are due.</summary>
    public DateTime NextUpdateDate { get; set; }

    public bool Is(EffectSendData other) => owner == other.Owner && source == other.Source && effect.Key == other.Effect.Key;

    /// <summary>Gives copies: the records of the data sets are shared, and each owner must be able to lose his own.</summary>
    public void Give(IWorldModificatorsManager store)
    {
        foreach (var modificator in effect.Modificators)
        {
            var copy = new TagsFloatModificator(modificator);
            copy.SetSource(source);
            _given.Add(copy);
            store.AddOrUpdateModifier(owner, copy, effect.MergeSameModificators);
        }
    }

    public void TakeBack(IWorldModificatorsManager store)
    {
        store.RemoveModificators(owner, _given);
        _given.Clear();
    }
}

/// <summary>Modifiers that last as long as what brings them.</summary>
public sealed class ModificatorsWorldEffectHandler : BaseModificatorsEffectHandler<ModificatorsEffectData>;

/// <summary>Modifiers that end with a year of the calendar.</summary>
public sealed partial class TimedModificatorsWorldEffectHandler : BaseModificatorsEffectHandler<TimedModificatorsEffectData>
{
    [Service] private IGameDateService _date;

    protected override void SubscribeToEvents() => _date.OnYearChanged += EndExpired;

    protected override void UnsubscribeFromEvents() => _date.OnYearChanged -= EndExpired;

    private void EndExpired(int year)
    {
        var today = _date.GetCurrentDate();
        for (var i = 0; i < ActiveEffects.Count; i++)
        {
            if (ActiveEffects[i].Effect.EndTime <= today)
                End(ActiveEffects[i--]);
        }
    }
}

/// <summary>Modifiers that grow every few months until the end date. What has grown stays while the effect is active.</summary>
public sealed partial class TimedModificatorsWithIntervalsWorldEffectHandler
    : BaseModificatorsEffectHandler<TimedModificatorsWithIntervalEffectData>
{
    [Service] private IGameDateService _date;

    protected override void SubscribeToEvents() => _date.OnMonthChanged += GiveWhatIsDue;

    protected override void UnsubscribeFromEvents() => _date.OnMonthChanged -= GiveWhatIsDue;

    protected override void Begin(EffectGrant<TimedModificatorsWithIntervalEffectData> grant) => PlanNext(grant);

    private void GiveWhatIsDue(int month)
    {
        var now = _date.GetCurrentDate();
        for (var i = 0; i < ActiveEffects.Count; i++)
        {
            var grant = ActiveEffects[i];
            if (grant.Effect.EndTime < now || grant.NextUpdateDate > now)
                continue;

            PlanNext(grant);
            GiveAgain(grant);
        }
    }

    private void PlanNext(EffectGrant<TimedModificatorsWithIntervalEffectData> grant) =>
        grant.NextUpdateDate = _date.GetCurrentDate().Date.AddMonths(grant.Effect.IntervalTimeMonths);
}
