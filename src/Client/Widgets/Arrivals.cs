using System.Numerics;
using Client.Screens.Trade;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Engine.Widgets;
using Foundation.Values;
using Game.Economy.Resources;
using Game.World.Countries;

namespace Client.Widgets;

/// <summary>What explorers, fleets or friends have brought. Arrivals at the same time share one line.</summary>
public sealed class Arrivals
{
    /// <summary>The one that came first.</summary>
    public static readonly Fact<Arrivals, IGameCountryData?> Country = new(
        (world, arrivals) => world.Countries.GetCountryGameData(arrivals._countries[0]));

    /// <summary>Italy; 2 × Italy; Italy and Spain; Italy and 5 more</summary>
    public static readonly Fact<Arrivals, string?> Names = new((world, arrivals) => arrivals._countries.Distinct().ToList() switch
    {
        [var only] => arrivals.Count == 1 ? NameOf(world, only) : $"{Figures.Whole(arrivals.Count)} × {NameOf(world, only)}",
        [var first, var second] => world.Say(Terms.OneAndOther, NameOf(world, first), NameOf(world, second)),
        var all => world.Say(Terms.OneAndMore, NameOf(world, all[0]), Figures.Whole(all.Count - 1)),
    });

    public static readonly Figure<Arrivals> Reward =
        new((_, arrivals) => arrivals._money > 0 ? Math.Ceiling(arrivals._money) : null, Money.Signed);

    /// <summary>The most of what came stands first.</summary>
    public static readonly Fact<Arrivals, IReadOnlyList<IGameStrategicResourceData>?> Goods = new((world, arrivals) =>
    [
        .. from resource in arrivals._goods
           orderby resource.Value descending
           let info = world.Goods.GetGameStrategicResourceInfo(resource.Key)
           where info is not null
           select new GameStrategicResourceData(info, resource.Value),
    ]);

    private readonly List<string> _countries = [];
    private readonly Dictionary<string, int> _goods = [];
    private double _money;

    public int Count => _countries.Count;

    /// <param name="goods">Resources, and how much of each has found room.</param>
    public void Add(string countryKey, double money, IEnumerable<(string Key, int Count)> goods)
    {
        _countries.Add(countryKey);
        _money += money;
        foreach (var (key, count) in goods)
            _goods[key] = _goods.GetValueOrDefault(key) + count;
    }

    private static string? NameOf(WorldSources world, string country) => world.Texts.GetCountryNameLocalization(country);
}

/// <summary>Arrivals in one line at the edge of the map: from where, what has happened, and what they bring.</summary>
public sealed class ArrivalsLine
{
    /// <summary>Kinds of goods that have room beside the words, without money and with it. More of them get a row of their own.</summary>
    private const int MostBesideWords = 3, MostBesideMoney = 2;

    /// <summary>Kinds of goods in that row. The others are counted.</summary>
    private const int MostInRow = 5;

    private const float Margin = 16;
    private const float MarginAbove = 9;

    /// <summary>Units of the screen beside the map, where cards of countries need room too.</summary>
    public const float Width = 460;

    private static readonly Fact<Arrivals, Picture?> Giver = ContentFacts.GladLeader.Of(CountryFacts.PeoplesLeader.Of(Arrivals.Country));
    private static readonly Fact<Arrivals, IReadOnlyList<IGameStrategicResourceData>?> FewGoods = new(
        (world, arrivals) => Arrivals.Goods.Read(world, arrivals) is { } all && all.Count <= MostBeside(world, arrivals) ? all : null);
    private static readonly Fact<Arrivals, IReadOnlyList<IGameStrategicResourceData>?> OnlyGoods = new(
        (world, arrivals) => Arrivals.Reward.Read(world, arrivals) is null ? FewGoods.Read(world, arrivals) : null);
    private static readonly Fact<Arrivals, IReadOnlyList<IGameStrategicResourceData>?> GoodsBesideMoney = new(
        (world, arrivals) => Arrivals.Reward.Read(world, arrivals) is null ? null : FewGoods.Read(world, arrivals));
    private static readonly Fact<Arrivals, IReadOnlyList<IGameStrategicResourceData>?> ManyGoods = new(
        (world, arrivals) => Arrivals.Goods.Read(world, arrivals) is { } all && all.Count > MostBeside(world, arrivals)
            ? [.. all.Take(CountInRow(all.Count))]
            : null);
    private static readonly Fact<Arrivals, string?> OtherGoods = new(
        (world, arrivals) => Arrivals.Goods.Read(world, arrivals) is { Count: > MostInRow } all
            ? world.Say(Terms.AndMore, Figures.Whole(all.Count - CountInRow(all.Count)))
            : null);

    private readonly FactsView<Arrivals> _view = new();

    /// <summary>Whether the country itself is what there is to see.</summary>
    public bool HasSight { get; init; }

    /// <summary>Whether the leader of its people is seen, who is glad about it.</summary>
    public bool HasFace { get; init; }

    /// <summary>What the player can do about it at once.</summary>
    public Widget? Answer { get; init; }

    /// <summary>Where there is nothing else to do. It stands in the upper corner, so that the goods leave room for the words.</summary>
    public Button? CloseButton { get; init; }

    public Label AboutText { get; } = new() { Style = Text.Small, Lines = 3, Grow = 1 };

    public void Show(Arrivals arrivals) => _view.Init(arrivals);

    /// <summary>The whole line can be pressed.</summary>
    public Button Compose(Button line)
    {
        // Long names make it a little higher, upwards.
        (line.Look, line.Padding, line.Width, line.MinSize, line.Anchors) =
            (ButtonLook.Card, new Edges(Margin, MarginAbove), Width, new Vector2(0, 72), Anchors.Bottom);
        var rows = new Column();
        if (HasSight)
            rows.Add(ComposeSight());

        rows.Add(ComposeWords());
        rows.Add(_view.ShowIf(ManyGoods, new Row
        {
            Gap = 12,
            Margin = new Edges(0, 10, 0, 0),
            Children =
            [
                _view.ShowEach(ManyGoods, new Row { Gap = 12 }, TradeLook.ComposeGain),
                _view.Show(OtherGoods, new Label { Style = Text.Small }),
            ],
        }));
        if (Answer is not null)
            rows.Add(Answer);

        line.Add(rows);
        if (HasSight)
            line.Add(new Box { Style = line.Look.Normal.EdgeAlone(), Margin = new Edges(-Margin, -MarginAbove) });

        line.Add(_view);
        return line;
    }

    /// <summary>It fills the upper part up to the edge.</summary>
    private CardPicture ComposeSight()
    {
        var sight = new CardPicture
        {
            Height = 140, Corner = Theme.PanelRadius - 1, Margin = new Edges(1 - Margin, 1 - MarginAbove, 1 - Margin, 6),
        };
        _view.Follow(CountryInfoFacts.Title.Of(CountryFacts.Info.Of(Arrivals.Country)), picture => sight.Picture = picture);
        return sight;
    }

    private static int MostBeside(WorldSources world, Arrivals arrivals) =>
        Arrivals.Reward.Read(world, arrivals) is null ? MostBesideWords : MostBesideMoney;

    /// <summary>Of too many kinds, the last two leave their place to the count of the others.</summary>
    private static int CountInRow(int kinds) => kinds > MostInRow ? MostInRow - 2 : kinds;

    private Row ComposeWords() => new()
    {
        Gap = 14,
        Children =
        [
            .. HasFace ? [_view.Show(Giver, new Image { Width = 58, Height = 72, Radius = 8 })] : (Widget[])[],
            _view.Show(
                CountryFacts.Flag.Of(Arrivals.Country), new Flag { Width = HasFace ? 36 : 48, Height = HasFace ? 27 : 36, Radius = 4 }),
            new Column
            {
                Grow = 1,
                Children =
                [
                    new Row
                    {
                        Gap = 12,
                        Children =
                        [
                            _view.Show(Arrivals.Names, new Label { Style = TradeLook.Name, Lines = 3, Smallest = 16, Grow = 1 }),
                            _view.Show(Arrivals.Reward, new Label { Style = Text.Section, Colour = Theme.Good }),
                            _view.ShowEach(OnlyGoods, new Row { Gap = 10 }, TradeLook.ComposeGain),
                            .. CloseButton is null ? (Widget[])[] : [CloseButton],
                        ],
                    },
                    new Row
                    {
                        Gap = 12,
                        Children = [AboutText, _view.ShowEach(GoodsBesideMoney, new Row { Gap = 10 }, TradeLook.ComposeGain)],
                    },
                ],
            },
        ],
    };
}

/// <summary>News from abroad that need no answer. The line goes at a click, or after some time.</summary>
public abstract class ArrivalsPopUp : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly ArrivalsLine _line = new() { HasFace = true };
    private readonly Arrivals _arrivals = new();

    protected override bool IsInFront => false;

    protected override Widget Compose() => _line.Compose(AnswerButton);

    /// <inheritdoc cref="Arrivals.Add"/>
    protected void Tell(string about, string countryKey, double money = 0, params IEnumerable<(string Key, int Count)> goods)
    {
        _arrivals.Add(countryKey, money, goods);
        _line.AboutText.Text = about;
        _line.Show(_arrivals);
    }
}
