namespace Game.Diplomacy;

/// <summary>Sends researchers to steal abroad.</summary>
public interface IStealMissionService
{
    event Action<StealMission>? OnMissionStarted;
}
