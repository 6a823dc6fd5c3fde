namespace Game.Diplomacy;

/// <summary>Sends researchers to do business abroad.</summary>
public interface IBusinessMissionService
{
    event Action<BusinessMission>? OnMissionStarted;
}
