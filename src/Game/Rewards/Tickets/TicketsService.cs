using Foundation.Services;
using Foundation.Time;
using Game.Rewards.Daily;
using Game.Saving;

namespace Game.Rewards.Tickets;

/// <summary>The tickets of the player, in all his games. One ticket replaces one wait for a reward.</summary>
public interface ITicketsService
{
    /// <summary>Tells how many there are now.</summary>
    event Action<int>? OnTicketsChanged;

    /// <summary>Tells how many were spent.</summary>
    event Action<int>? OnTicketsSpent;

    event Action? OnFreeTicketAvailable;

    event Action<TimeSpan>? OnFreeTicketTimeLeftUpdated;

    int CurrentTickets { get; }

    Task Init();

    bool HasTickets(int count);

    void AddTickets(int count);

    /// <returns>False, and nothing changes, when the player has fewer.</returns>
    bool SpendTicket(int count);

    bool IsFreeTicketAvailable();

    TimeSpan GetFreeTicketRemainingTime();

    /// <summary>Gives the free tickets of the day. The next ones come a day later.</summary>
    void AddFreeTickets(int count);

    /// <summary>Allows the next free tickets at once.</summary>
    void MakeFreeTicketAvailable();
}

/// <inheritdoc cref="ITicketsService"/>
public sealed partial class TicketsService : ITicketsService, IDisposable
{
    [Service] private IGlobalSaveService _saves;
    [Service] private TimeProvider _clock;
    private DailyClaim? _freeTickets;

    public event Action<int>? OnTicketsChanged;
    public event Action<int>? OnTicketsSpent;
    public event Action? OnFreeTicketAvailable;
    public event Action<TimeSpan>? OnFreeTicketTimeLeftUpdated;

    public int CurrentTickets { get; private set; }

    public async Task Init()
    {
        Dispose();
        var save = await _saves.GetData();
        CurrentTickets = Math.Max(save.Tickets, 0);
        _freeTickets = new DailyClaim(
            _clock, save.LastFreeTicketTime, time => save.LastFreeTicketTime = time,
            () => OnFreeTicketAvailable.Tell(), left => OnFreeTicketTimeLeftUpdated.Tell(left));
    }

    public bool HasTickets(int count) => CurrentTickets >= count;

    public void AddTickets(int count)
    {
        if (count < 1)
            return;

        CurrentTickets = (int)Math.Min((long)CurrentTickets + count, int.MaxValue);
        OnTicketsChanged.Tell(CurrentTickets);
    }

    public bool SpendTicket(int count)
    {
        if (count < 1 || !HasTickets(count))
            return false;

        CurrentTickets -= count;
        OnTicketsSpent.Tell(count);
        OnTicketsChanged.Tell(CurrentTickets);
        return true;
    }

    public bool IsFreeTicketAvailable() => _freeTickets?.IsAvailable == true;

    public TimeSpan GetFreeTicketRemainingTime() => _freeTickets?.RemainingTime ?? TimeSpan.Zero;

    public void AddFreeTickets(int count) => _saves.SaveTogether(() =>
    {
        _freeTickets?.Take();
        AddTickets(count);
    }).Forget();

    public void MakeFreeTicketAvailable() => _freeTickets?.AllowNow();

    public void Dispose() => _freeTickets?.Dispose();
}
