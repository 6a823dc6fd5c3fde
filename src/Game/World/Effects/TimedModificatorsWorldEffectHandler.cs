using Game.Session;

namespace Game.World.Effects;

/// <summary>Modifiers that end with a year of the calendar.</summary>
public sealed class TimedModificatorsWorldEffectHandler : BaseModificatorsEffectHandler<TimedModificatorsEffectData>
{
    private IGameDateService _date = null!;

    public void Construct(IGameDateService date) => _date = date;

    protected override void SubscribeToEvents() => _date.OnYearChanged += EndExpired;

    protected override void UnsubscribeFromEvents() => _date.OnYearChanged -= EndExpired;

    private void EndExpired(int year)
    {
        var today = _date.GetCurrentDate();
        foreach (var grant in ActiveEffects.Where(grant => grant.Effect.EndTime < today).ToList())
            End(grant);
    }
}
