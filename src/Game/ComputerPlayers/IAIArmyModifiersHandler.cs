namespace Game.ComputerPlayers;

/// <summary>Gives the computer players room for larger armies.</summary>
public interface IAIArmyModifiersHandler
{
    void Init();
}
