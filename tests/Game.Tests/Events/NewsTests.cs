using Game.Events.News;
using Game.Influence;

namespace Game.Tests.Events;

public sealed class NewsTests
{
    private static readonly DateTime Today = new(2031, 3, 14, 8, 0, 0);

    private readonly WorldNewsManager _news = new();
    private readonly List<BreakingNewsData> _heard = [];

    public NewsTests() => _news.OnAddedNewNews += _heard.Add;

    [Fact]
    public void The_same_is_told_once_a_day_and_again_when_it_happens_again()
    {
        Tell<WarningBreakingNewsData>(Today);
        Tell<WarningBreakingNewsData>(Today.AddHours(5));
        Tell<ColonizedCountryBreakingNewsData>(Today);
        Tell<WarningBreakingNewsData>(Today.AddDays(1));

        Assert.Equal(
            [typeof(WarningBreakingNewsData), typeof(ColonizedCountryBreakingNewsData), typeof(WarningBreakingNewsData)],
            _heard.Select(news => news.GetType()));
        Assert.Equal(_heard, _news.GetAllNews());
    }

    [Fact]
    public void A_faith_that_grows_again_in_the_same_country_is_no_news()
    {
        Tell<CountryUpgradeSpheresOfInfluenceBreakingNewsData>(Today);
        Tell<CountryUpgradeSpheresOfInfluenceBreakingNewsData>(Today.AddDays(40));

        Assert.Single(_heard);
    }

    [Fact]
    public void The_last_news_are_those_of_the_player_and_the_oldest_stands_first()
    {
        for (var day = 0; day < 5; day++)
        {
            Tell<WarningBreakingNewsData>(Today.AddDays(day), isPlayer: true);
            Tell<ColonizedCountryBreakingNewsData>(Today.AddDays(day));
        }

        Tell(
            new CountryUpgradeSpheresOfInfluenceBreakingNewsData { SpheresOfInfluenceType = SphereOfInfluenceType.Religion },
            Today.AddDays(9),
            isPlayer: true);

        Assert.Equal([3, 4, 9], _news.GetLastNews(3).Select(news => (news.Date - Today).Days));
        Assert.Equal([2, 3, 4], _news.GetLastNews(3, BreakingNewsType.Military).Select(news => (news.Date - Today).Days));
        Assert.Empty(_news.GetLastNews(3, BreakingNewsType.Economy));
    }

    [Fact]
    public void The_oldest_are_forgotten_in_a_long_game_and_all_in_a_new_one()
    {
        for (var day = 0; day <= 200; day++)
            Tell<WarningBreakingNewsData>(Today.AddDays(day));

        Assert.Equal((200, Today.AddDays(1)), (_news.GetAllNews().Count, _news.GetAllNews()[0].Date));

        _news.Init();
        Assert.Empty(_news.GetAllNews());
    }

    private void Tell<T>(DateTime date, bool isPlayer = false) where T : BreakingNewsData, new() => Tell(new T(), date, isPlayer);

    private void Tell(BreakingNewsData news, DateTime date, bool isPlayer)
    {
        (news.OwnerNewsCountryKey, news.TargetNewsCountryKey, news.Date, news.IsPlayer) =
            ("spain_country", "portugal_country", date, isPlayer);
        _news.AddNews(news);
    }
}
