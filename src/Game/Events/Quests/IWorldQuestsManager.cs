namespace Game.Events.Quests;

/// <summary>The tasks that the player can fulfil.</summary>
public interface IWorldQuestsManager
{
    void Init();
}
