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
        for (var i = 0; i < ActiveEffects.Count; i++)
        {
            if (ActiveEffects[i].Effect.EndTime < today)
                End(ActiveEffects[i--]);
        }
    }
}
