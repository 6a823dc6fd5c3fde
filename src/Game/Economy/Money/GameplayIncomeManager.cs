using Foundation.Services;
using Game.World.Records;

namespace Game.Economy.Money;

/// <summary>Lets the player earn money.</summary>
public interface IGameplayIncomeManager
{
    /// <summary>Game time in seconds for which money was earned.</summary>
    event Action<float>? OnUpdatedIncome;

    /// <param name="seconds">Game time since the last call.</param>
    void IncomeTick(float seconds);

    /// <summary>Only for players without any money: a loaded game keeps its balance.</summary>
    void AddStartMoneyToPlayer(PlayerData player, int money);
}

/// <inheritdoc cref="IGameplayIncomeManager"/>
public sealed partial class GameplayIncomeManager : IGameplayIncomeManager
{
    [Service] private IGameplayEconomyManager _economy;

    public event Action<float>? OnUpdatedIncome;

    public void IncomeTick(float seconds)
    {
        _economy.UpdateMainPlayerIncome(seconds);
        OnUpdatedIncome.Tell(seconds);
    }

    public void AddStartMoneyToPlayer(PlayerData player, int money)
    {
        if (player.Balance == 0)
            _economy.AddMoneyToPlayer(player, money);
    }
}
