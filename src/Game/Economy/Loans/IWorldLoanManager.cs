using Game.World.Records;

namespace Game.Economy.Loans;

/// <summary>Lends money to the player.</summary>
public interface IWorldLoanManager
{
    event Action<PlayerData, PlayerLoanData>? OnAddedLoanToPlayer;

    event Action<PlayerData, PlayerLoanData>? OnRemovedLoanFromPlayer;
}
