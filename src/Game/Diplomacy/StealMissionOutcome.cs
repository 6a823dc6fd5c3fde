namespace Game.Diplomacy;

/// <summary>How a theft ends.</summary>
public enum StealMissionOutcome
{
    Success = 0,
    Spotted = 1,
    Killed = 2,
}
