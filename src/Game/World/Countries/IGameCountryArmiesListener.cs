namespace Game.World.Countries;

/// <summary>Wants to know whenever an army has changed.</summary>
public interface IGameCountryArmiesListener
{
    void GameArmyUpdateHandler_OnGameCountryArmyUpdated(GameArmyUpdateArgs update);
}
