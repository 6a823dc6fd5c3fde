namespace Game.Rewards.Tickets;

/// <summary>The tickets that the player can spend.</summary>
public interface ITicketsService
{
    event Action<int>? OnTicketsChanged;

    Task Init();

    bool HasTickets(int count);

    /// <returns>False, and nothing changes, when the player has none.</returns>
    bool SpendTicket(int count);
}
