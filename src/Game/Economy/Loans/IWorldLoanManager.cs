using Game.World.Records;

namespace Game.Economy.Loans;

/// <summary>Lends money to the player.</summary>
public interface IWorldLoanManager
{
    event Action<PlayerData, PlayerLoanData>? OnAddedLoanToPlayer;

    event Action<PlayerData, PlayerLoanData>? OnRemovedLoanFromPlayer;

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateLoansTime(float seconds);
}
