namespace Game.NewGame.CustomGames;

/// <summary>Changes a new world as a custom game asks: colonies, explored countries.</summary>
public interface ICustomDebug
{
    void InjectCustomData(CustomData customData);
}
