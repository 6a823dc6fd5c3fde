namespace Game.World.Effects;

/// <summary>Modifiers that are given again every few months until the end date.</summary>
public sealed class TimedModificatorsWithIntervalEffectData : TimedModificatorsEffectData
{
    public int IntervalTimeMonths { get; set; }
}
