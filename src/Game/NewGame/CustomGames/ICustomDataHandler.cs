namespace Game.NewGame.CustomGames;

/// <summary>A rule that a custom game can change.</summary>
public interface ICustomDataHandler
{
    void CustomInit(CustomData customData);
}
