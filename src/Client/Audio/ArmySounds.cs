using Engine.Sound;
using Game.Configuration.Keys;

namespace Client.Audio;

/// <summary>What the player hears when he hires.</summary>
public static class ArmySounds
{
    /// <summary>For the <c>ClickSound</c> of the button that hires for an army.</summary>
    public static SoundId Hire(string armyKey) => armyKey switch
    {
        ArmyKeys.Soldiers => SoundId.ARMY_HIRE_SOLDIER_SFX,
        ArmyKeys.Drones => SoundId.ARMY_HIRE_DRONE_SFX,
        _ => SoundId.ARMY_HIRE_TANK_SFX,
    };
}
