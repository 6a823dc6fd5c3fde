using Foundation.Services;

namespace Game.Events.News;

/// <summary>The list of news. It is cleared at the end of a game.</summary>
public interface IWorldNewsManager
{
    event Action<BreakingNewsData>? OnAddedNewNews;

    void Init();

    /// <summary>
    /// Adds a piece of news. The same text is added only once a day. That a country spreads its faith in another is news only once, until
    /// it is forgotten: it happens so often that nothing else would be heard.
    /// </summary>
    void AddNews(BreakingNewsData news);

    /// <returns>The oldest first.</returns>
    List<BreakingNewsData> GetAllNews();

    /// <summary>The newest of those that concern the player.</summary>
    /// <returns>The oldest first.</returns>
    List<BreakingNewsData> GetLastNews(int count);

    /// <inheritdoc cref="GetLastNews(int)"/>
    List<BreakingNewsData> GetLastNews(int count, BreakingNewsType newsType);
}

/// <inheritdoc cref="IWorldNewsManager"/>
public sealed class WorldNewsManager : IWorldNewsManager
{
    /// <summary>Older news are dropped, or a long game would collect them without end.</summary>
    internal const int Most = 200;

    private readonly List<BreakingNewsData> _allWorldNews = [];

    public event Action<BreakingNewsData>? OnAddedNewNews;

    public void Init() => _allWorldNews.Clear();

    public void AddNews(BreakingNewsData news)
    {
        if (_allWorldNews.Exists(known => IsSame(known, news)))
            return;

        if (_allWorldNews.Count == Most)
            _allWorldNews.RemoveAt(0);

        _allWorldNews.Add(news);
        OnAddedNewNews.Tell(news);
    }

    public List<BreakingNewsData> GetAllNews() => [.. _allWorldNews];

    public List<BreakingNewsData> GetLastNews(int count) => Last(count, static _ => true);

    public List<BreakingNewsData> GetLastNews(int count, BreakingNewsType newsType) => Last(count, news => news.GetNewsType() == newsType);

    private static bool IsSame(BreakingNewsData one, BreakingNewsData other) =>
        one.GetType() == other.GetType()
        && one.GetNewsType() == other.GetNewsType()
        && one.OwnerNewsCountryKey == other.OwnerNewsCountryKey
        && one.TargetNewsCountryKey == other.TargetNewsCountryKey
        && (one is CountryUpgradeSpheresOfInfluenceBreakingNewsData || one.Date.Date == other.Date.Date);

    private List<BreakingNewsData> Last(int count, Func<BreakingNewsData, bool> isAsked) =>
        [.. _allWorldNews.AsEnumerable().Reverse().Where(news => news.IsPlayer && isAsked(news)).Take(count).OrderBy(news => news.Date)];
}
