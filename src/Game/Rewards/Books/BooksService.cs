using Foundation.Services;
using Game.Rewards.Daily;
using Game.Saving;

namespace Game.Rewards.Books;

/// <summary>The player's daily books: some for nothing, some by the courier.</summary>
public interface IBooksService : IDisposable
{
    event Action? OnDailyRewardAvailable;

    event Action<TimeSpan>? OnDailyRewardTimeLeftUpdated;

    event Action? OnAdRewardAvailable;

    event Action<TimeSpan>? OnAdRewardTimeLeftUpdated;

    /// <summary>Tells how many.</summary>
    event Action<int>? OnBooksAdded;

    Task Init();

    bool IsDailyRewardAvailable();

    bool IsAdRewardAvailable();

    TimeSpan GetDailyRewardRemainingTime();

    TimeSpan GetAdRewardRemainingTime();

    /// <summary>Does nothing before its time.</summary>
    void ClaimDailyReward(int books);

    /// <inheritdoc cref="ClaimDailyReward"/>
    void ClaimAdReward(int books);

    void AddBooks(int books);

    int GetCurrentBooksCount();
}

/// <inheritdoc cref="IBooksService"/>
public sealed partial class BooksService : IBooksService
{
    [Service] private BooksCurrencyController _books;
    [Service] private IGlobalSaveService _saves;
    [Service] private TimeProvider _time;
    private DailyClaim? _daily;
    private DailyClaim? _ad;

    public event Action? OnDailyRewardAvailable;
    public event Action<TimeSpan>? OnDailyRewardTimeLeftUpdated;
    public event Action? OnAdRewardAvailable;
    public event Action<TimeSpan>? OnAdRewardTimeLeftUpdated;
    public event Action<int>? OnBooksAdded;

    public async Task Init()
    {
        Dispose();
        var data = await _saves.GetData();
        _daily = new DailyClaim(
            _time, data.LastFreeBooksRewardTime, time => data.LastFreeBooksRewardTime = time,
            () => OnDailyRewardAvailable.Tell(), left => OnDailyRewardTimeLeftUpdated.Tell(left));
        _ad = new DailyClaim(
            _time, data.LastAdBooksRewardTime, time => data.LastAdBooksRewardTime = time,
            () => OnAdRewardAvailable.Tell(), left => OnAdRewardTimeLeftUpdated.Tell(left));
    }

    public bool IsDailyRewardAvailable() => _daily?.IsAvailable == true;

    public bool IsAdRewardAvailable() => _ad?.IsAvailable == true;

    public TimeSpan GetDailyRewardRemainingTime() => _daily?.RemainingTime ?? TimeSpan.Zero;

    public TimeSpan GetAdRewardRemainingTime() => _ad?.RemainingTime ?? TimeSpan.Zero;

    public void ClaimDailyReward(int books) => Claim(_daily, books);

    public void ClaimAdReward(int books) => Claim(_ad, books);

    public void AddBooks(int books)
    {
        _books.Add(books);
        OnBooksAdded.Tell(books);
    }

    public int GetCurrentBooksCount() => _books.CurrentCount;

    public void Dispose()
    {
        _daily?.Dispose();
        _ad?.Dispose();
    }

    private void Claim(DailyClaim? claim, int books)
    {
        if (claim is not { IsAvailable: true })
            return;

        // Books and time are saved together: after a crash both are there, or neither.
        claim.Take();
        AddBooks(books);
    }
}
