using Client.Map;
using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Events.News;

namespace Client.Screens.World;

/// <summary>All news of the world, and beside them those about the player.</summary>
public sealed partial class NewsScreen : GameScreen, IInputCanClosedUI
{
    /// <summary>News about the player that are shown as cards.</summary>
    private const int MostCards = 5;
    private const int MostAboveLand = 9;
    private const float LineHeight = 52;

    private static readonly (BreakingNewsType Type, string Term)[] Filters =
    [
        (BreakingNewsType.None, Terms.AllNews),
        (BreakingNewsType.Military, Terms.MilitaryNews),
        (BreakingNewsType.Religion, Terms.Religion),
    ];

    private readonly ToggleGroup _filters = new();
    private readonly VirtualList _table;

    /// <summary>Below the first few news lies the land that the newest of them is about.</summary>
    private readonly CountryScenery _land = new() { Grow = 1, IsShaded = false };
    private readonly FactsView<BreakingNewsData> _newest = new();
    private readonly Label _nothingText = new() { Term = Terms.NoNews, Style = Text.Muted, Anchors = Anchors.TopLeft, Margin = 18 };
    private readonly Box _toCome = new()
    {
        Style = BoxStyles.PlannedRow,
        Padding = new Edges(24, 20),
        Children = [new Label { Term = Terms.NewsToCome, Style = Text.Prose, Lines = 0 }],
    };
    private readonly NewsBlockViewItem[] _cards = [.. Enumerable.Range(0, MostCards).Select(_ => new NewsBlockViewItem())];
    [Service] private IWorldNewsManager _news;
    [Service] private IWorldMapViewsManager _map;
    [Service] private WorldSources _world;
    private IReadOnlyList<BreakingNewsData> _shown = [];
    private BreakingNewsType _type;

    public NewsScreen()
    {
        _table = new VirtualList(ComposeLine, (line, index) => ((NewsLine)line).Show(_shown[index])) { RowHeight = LineHeight };
        _land.Follow(_newest, CountryFacts.Info.Of(NewsFacts.Place));
        Tabs = [.. Filters.Select(filter => Filter(filter.Type, filter.Term))];
    }

    /// <summary>All, and then the kinds of news.</summary>
    public IReadOnlyList<Toggle> Tabs { get; }

    public void Init()
    {
        _type = BreakingNewsType.None;
        Tabs[0].IsOn = true;
        ShowAll();
    }

    public override void Open()
    {
        base.Open();
        _table.FitRows(LineHeight);

        // It begins at its end.
        _table.NormalizedPosition = default;
    }

    protected override void WhenEnabled() => _news.OnAddedNewNews += Add;

    protected override void WhenDisabled() => _news.OnAddedNewNews -= Add;

    protected override Widget Compose()
    {
        foreach (var card in _cards)
            card.OnClick += () => Visit(card.News.Data);

        return new Sheet
        {
            Title = Terms.News,
            About = Terms.AboutNews,
            Icon = new Picture("icons/newspaper"),
            Body = new Row
            {
                Gap = 24,
                Across = Alignment.Fill,
                Children =
                [
                    new Column
                    {
                        Width = 520,
                        Gap = 12,
                        Across = Alignment.Fill,
                        Children =
                        [
                            new Label { Term = Terms.NewsOfYou, Style = Text.Section, Height = 38 },
                            .. _cards,
                            _toCome,
                            CountryScenery.OfHome(),
                        ],
                    },
                    new Column
                    {
                        Grow = 1,
                        Gap = 12,
                        Across = Alignment.Fill,
                        Children =
                        [
                            new Row
                            {
                                Height = 38,
                                Children =
                                [
                                    new Label { Term = Terms.NewsOfAll, Style = Text.Section, Grow = 1 },
                                    new Filters(Tabs),
                                ],
                            },
                            new Box { Style = BoxStyles.Row, Padding = 1, Children = [_table, _nothingText], Components = [_newest] },
                            _land,
                        ],
                    },
                ],
            },
        };
    }

    private Toggle Filter(BreakingNewsType type, string term)
    {
        var tab = new Toggle { Term = term, Look = ButtonLook.Filter, Group = _filters };
        tab.OnValueChanged += isOn =>
        {
            if (!isOn || type == _type)
                return;

            _type = type;
            ShowAll();
            ShowNewest();
        };
        return tab;
    }

    private NewsLine ComposeLine()
    {
        var line = new NewsLine();
        line.OnClick += () => Visit(line.News);
        return line;
    }

    private void Add(BreakingNewsData news)
    {
        // The list only follows the newest entry if the player was at its end.
        var isAtEnd = _table.Scrolled.Y + _table.Size.Y >= _shown.Count * _table.RowHeight - 1;
        ShowAll();
        if (isAtEnd)
        {
            _table.FitRows(LineHeight);
            ShowNewest();
        }
    }

    private void ShowAll()
    {
        _shown = _type == BreakingNewsType.None ? _news.GetAllNews() : _news.GetAllNews().FindAll(news => news.GetNewsType() == _type);
        _table.Count = _shown.Count;
        _table.Refresh();
        (_table.Active, _nothingText.Active) = (_shown.Count > 0, _shown.Count == 0);
        _land.Active = _shown.Count is > 0 and <= MostAboveLand;
        if (_shown.Count > 0)
            _newest.Init(_shown[^1]);

        // Those of one day stand in the same order as beside them.
        var last = _type == BreakingNewsType.None ? _news.GetLastNews(MostCards) : _news.GetLastNews(MostCards, _type);
        var mine = _shown.Where(last.Contains).ToList();
        _toCome.Active = mine.Count == 0;
        for (var i = 0; i < MostCards; i++)
        {
            _cards[i].Active = i < mine.Count;
            if (i < mine.Count)
                _cards[i].News.Init(mine[i]);
        }
    }

    private void ShowNewest()
    {
        if (_shown.Count > 0)
            _table.ShowRow(_shown.Count - 1);
    }

    /// <summary>Leads to where it happened.</summary>
    private void Visit(BreakingNewsData? news)
    {
        if (news is null || NewsFacts.Place.Read(_world, news) is not { } country)
            return;

        Close();
        _map.FlyToCountry(country.Name);
    }

    /// <summary>One line of the table.</summary>
    private sealed class NewsLine : Button
    {
        private readonly BrakingNewsViewItem _item = new() { Grow = 1 };

        public NewsLine()
        {
            var date = _item.News.Show(NewsFacts.Date, new Label { Style = Text.Small, Width = 134 });
            Look = ButtonLook.Menu with { Height = LineHeight };
            Children = [new Row { Padding = new Edges(18, 0), Children = [date, _item] }, Divider.BelowRow()];
        }

        public BreakingNewsData? News => _item.News.Data;

        public void Show(BreakingNewsData news) => _item.News.Init(news);
    }
}

/// <summary>A card with something that concerns the player.</summary>
public sealed class NewsBlockViewItem : Button
{
    private static readonly Fact<BreakingNewsData, string?> Title = new(
        (world, news) => world.Say(news.GetNewsType() == BreakingNewsType.Religion ? Terms.Religion : Terms.MilitaryNews));

    private static readonly Fact<BreakingNewsData, Colour?> ColourOfKind = new(
        (_, news) => news.GetNewsType() == BreakingNewsType.Religion ? Theme.Growth : Theme.Warning);

    public NewsBlockViewItem()
    {
        (Look, Padding) = (ButtonLook.Card, new Edges(20, 14));
        var title = News.Show(Title, new Label { Style = Text.Caption, Grow = 1 });
        News.Tint(ColourOfKind, title);
        Add(new Row
        {
            Gap = 16,
            Children =
            [
                News.Show(CountryFacts.Flag.Of(NewsFacts.Owner), new Flag { Width = 52, Height = 39, Radius = 4 }),
                new Column
                {
                    Grow = 1,
                    Gap = 4,
                    Across = Alignment.Fill,
                    Children =
                    [
                        new Row { Children = [title, News.Show(NewsFacts.Date, new Label { Style = Text.Small })] },
                        News.Show(NewsFacts.Sentence, new Label { Style = Text.Strong, Lines = 2 }),
                    ],
                },
            ],
        });
        Add(News);
    }

    public FactsView<BreakingNewsData> News { get; } = new();
}
