namespace Game.World.Players;

/// <summary>Brings the bonuses of all leaders into the world.</summary>
public interface IWorldLeadersManager
{
    void Init();
}
