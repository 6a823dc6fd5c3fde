namespace Game.World.Effects;

/// <summary>Knows which parts of the game the effects of a building have opened for the player.</summary>
public interface IPlayerEffectsObserver
{
    void Init();
}
