namespace Game.Rewards.Tickets;

/// <summary>The tickets that the player can spend.</summary>
public interface ITicketsService
{
    event Action<int>? OnTicketsChanged;

    Task Init();
}
