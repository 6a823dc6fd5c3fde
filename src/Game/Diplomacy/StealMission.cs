namespace Game.Diplomacy;

/// <summary>Researchers who steal from another country.</summary>
public sealed class StealMission : ForeignEconomicMission
{
    /// <summary>Drawn when the mission starts.</summary>
    public StealMissionOutcome StealMissionOutcome { get; set; }
}
