using Game.World.Records;

namespace Game.Economy.Money;

/// <summary>Lets the players earn money.</summary>
public interface IGameplayIncomeManager
{
    /// <param name="seconds">Game time since the last call.</param>
    void IncomeTick(float seconds);

    /// <summary>Only who has nothing at all gets it: a game that goes on keeps its money.</summary>
    void AddStartMoneyToPlayer(PlayerData player, int money);
}
