using Engine.Objects;
using Foundation.Services;
using Foundation.Time;
using Game.Session;

namespace Client.Shell;

/// <summary>
/// Opens a screen or a card by itself about something that has happened, as soon as the player has time for it. What happens meanwhile
/// shares the card.
/// </summary>
public abstract partial class Opener<T> : Component
{
    /// <summary>Days of the calendar after which something is no news any more: three minutes at the usual speed.</summary>
    protected const double LongestNews = 90;

    /// <summary>Game time for which news wait for others at most, and between two looks at them.</summary>
    private const float LongestGathering = 45, SecondsBetweenLooks = 0.5f;

    private readonly List<(T News, DateTime Day, IDisposable? Note)> _waiting = [];
    [Service] private OpeningQueue _queue;
    [Service] private IGameDateService _date;

    [Service] protected UntoldNews Untold { get; private set; }

    /// <summary>Whether it also waits until nobody fights for the player's home.</summary>
    protected virtual bool WaitsForPeace => true;

    /// <summary>Whether it comes before all others, as soon as the map is seen.</summary>
    protected virtual bool IsUrgent => false;

    /// <summary>Whether it comes before the others that have time, since it belongs to a day of the calendar.</summary>
    protected virtual bool HasDate => false;

    /// <summary>Whether a card has room for several. Otherwise they open one after the other.</summary>
    protected virtual bool SharesCard => true;

    /// <summary>Whether more of it comes so soon that the card waits for it. Else the next one would follow on its heels.</summary>
    protected virtual bool IsMoreToCome => false;

    protected void Tell(T news)
    {
        _waiting.Add((news, _date.GetCurrentDate(), Note(news)));
        if (!SharesCard || _waiting.Count == 1)
            OpenInTurn().Forget();
    }

    /// <summary>What he reads when he comes back, if he leaves his world before he has closed the card. Nothing for most.</summary>
    protected virtual IDisposable? Note(T news) => null;

    /// <summary>Whether it can still be told, after so many days of the calendar.</summary>
    protected virtual bool IsNews(T news, double days) => true;

    /// <param name="news">One at least, the oldest first.</param>
    protected abstract void Open(IReadOnlyList<T> news);

    private async Task OpenInTurn()
    {
        // More may happen in this frame, such as a lesson, which has to come first.
        await Frames.Next(Owner.WhileAlive);
        for (var waited = 0f; IsMoreToCome && waited < LongestGathering; waited += SecondsBetweenLooks)
            await Delay.Game(SecondsBetweenLooks, Owner.WhileAlive);

        await (IsUrgent ? _queue.WaitUntilMapSeen(Owner.WhileAlive, patience: 0, isUrgent: true)
            : WaitsForPeace ? _queue.WaitForPeace(Owner.WhileAlive, HasDate)
            : _queue.WaitUntilMapSeen(Owner.WhileAlive));
        var (told, today) = (_waiting.Take(SharesCard ? _waiting.Count : 1).ToList(), _date.GetCurrentDate());
        _waiting.RemoveRange(0, told.Count);
        var news = told.Where(one => IsNews(one.News, (today - one.Day).TotalDays)).Select(one => one.News).ToList();
        if (news.Count > 0)
        {
            Open(news);
            await _queue.WaitUntilClosed(Owner.WhileAlive);
        }

        foreach (var one in told)
            one.Note?.Dispose();
    }
}

/// <summary>The same where there is nothing to say but that it is time.</summary>
public abstract class Opener : Opener<ValueTuple>
{
    protected void Tell() => Tell(default);

    protected abstract void Open();

    protected sealed override void Open(IReadOnlyList<ValueTuple> news) => Open();
}
