using Game.Session;

namespace Game.World.Effects;

/// <summary>Modifiers that grow every few months. What has grown until the end date stays while the effect is active.</summary>
public sealed class TimedModificatorsWithIntervalsWorldEffectHandler : BaseModificatorsEffectHandler<TimedModificatorsWithIntervalEffectData>
{
    private IGameDateService _date = null!;

    public void Construct(IGameDateService date) => _date = date;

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
