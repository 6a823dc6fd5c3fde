using Game.World.Records;

namespace Game.Economy.Money;

/// <summary>The money of all players.</summary>
public interface IGameplayEconomyManager
{
    event Action<PlayerData>? OnUpdatedPlayerBalance;

    /// <summary>Every change of a balance; what is taken is negative.</summary>
    event Action<PlayerData, double>? OnAddedToPlayerBalance;

    event Action<PlayerData, double>? OnSpentMoney;
}
