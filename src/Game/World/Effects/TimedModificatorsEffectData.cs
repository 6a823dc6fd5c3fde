namespace Game.World.Effects;

/// <summary>Modifiers that last from one date of the game's calendar to another.</summary>
public class TimedModificatorsEffectData : ModificatorsEffectData
{
    public DateTime StartTime { get; set; }
    public DateTime EndTime { get; set; }
}
