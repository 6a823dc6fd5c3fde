using Client.Screens.Country;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Diplomacy;

/// <summary>
/// All whom the player's explorers could win as allies: what pleases them, what it takes, what they bring, and who would mind it. Whoever brings most for
/// each explorer stands first.
/// </summary>
public sealed class NextAlliesScreen : GameScreen, IInputCanClosedUI
{
    private const News Changes = News.Explorers | News.Explored | News.Owners | News.Relations;
    private const float RowHeight = 122;
    private const float RowGap = 10;

    private static readonly Fact<WayToAlly, IGameCountryData?> Country = new("NextAllyCountry", (world, way) => world.Countries.GetCountryGameData(way.CountryKey));

    /// <summary>+16.2 $/s as partners</summary>
    private static readonly Fact<WayToAlly, string?> Gain = new(
        "NextAllyGain", (world, way) => IncomeOf(world, way) is > 0 and var income ? world.Say(Terms.WouldBringMoney, Money.PerSecond(income)) : null, Changes);

    /// <summary>Only of dangerous neighbours.</summary>
    private static readonly Fact<WayToAlly, string?> Safety = new(
        "NextAllySafety", (world, way) => world.Get<Peacemaker>().FindNextStep(way.CountryKey)?.IsDangerous == true ? world.Say(Terms.WouldStayHome) : null, Changes);

    /// <summary>Send 3, or as many as there are</summary>
    private static readonly Fact<WayToAlly, string?> Journey = new(
        "NextAllyJourney",
        (world, way) => way.IsEnough
            ? world.Say(Terms.SendToAlly, Figures.Whole(way.Explorers))
            : world.Say(Terms.SendSomeToAlly, Figures.Whole(world.Get<Peacemaker>().CountReady), Figures.Whole(way.Explorers)),
        Changes);

    private static readonly Fact<WayToAlly, string?> Duration = new(
        "NextAllyDuration", (world, _) => Figures.Countdown(world.MissionsAbroad.GetTimeForMission() / world.Exploration.GetCurrentResearchersExploringSpeed()), Changes);

    private static readonly Fact<PlayerData, IReadOnlyList<WayToAlly>?> Ways = new("NextAllies", FindWays, Changes);

    private static readonly Fact<PlayerData, string?> Free = new(
        "NextAlliesFree", (world, me) => world.Say(Terms.FreeResearchers, PlayerFacts.FreeOfAllResearchers.Read(world, me)), Changes);

    private readonly PlayerView _me = new();

    /// <summary>Who says what. Of two with the same words, only one speaks: each has a voice of his own.</summary>
    private readonly Dictionary<string, string> _speakers = [];

    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    /// <summary>Who was in view when the player looked last may be an ally by now.</summary>
    public void Init() => _me.UpdateView();

    protected override Widget Compose()
    {
        var rows = _me.ShowEach(Ways, ComposeRow);
        (rows.RowHeight, rows.Grow, rows.Height) = (RowHeight, 1, 0);
        var sheet = new Sheet { Title = Terms.NextAllies, Icon = CountrySigns.Friendship, Body = new Column { Components = [new BestOffer()], Children = [rows] } };
        _me.Show(Free, sheet.AboutText);
        sheet.Add(_me);
        return sheet;
    }

    private Column ComposeRow(FactsView<WayToAlly> way)
    {
        var send = new Button { Look = ButtonLook.Second with { Height = 64 }, Width = 210 };
        var timeToRead = new TimeToRead();
        send.Add(timeToRead);
        send.Add(new Worth(() => way.Data is { IsEnough: true } data ? WorthOf(_world, data) : null));
        way.Follow(Journey, text => send.Caption = text ?? "");
        way.Follow(Duration, text => send.Note = text ?? "");
        send.OnClick += () =>
        {
            // The next one takes the place of this one.
            timeToRead.Begin();
            if (way.Data is { } chosen)
                Visit(chosen);
        };

        var leader = CountryFacts.PeoplesLeader.Of(Country);
        return new Column
        {
            Height = RowHeight,
            Children =
            [
                new Box
                {
                    Style = BoxStyles.Row,
                    Height = RowHeight - RowGap,
                    Padding = new Edges(14, 0, 16, 0),
                    Children =
                    [
                        new Row
                        {
                            Gap = 18,
                            Children =
                            [
                                way.Show(ContentFacts.LeaderPortrait.Of(leader), new Image { Width = 68, Height = 85, Radius = 6 }),
                                new Column
                                {
                                    Grow = 1,
                                    Gap = 3,
                                    Children =
                                    [
                                        new Row
                                        {
                                            Gap = 10,
                                            Children =
                                            [
                                                way.Show(CountryFacts.Flag.Of(Country), new Flag { Width = 32, Height = 24 }),
                                                way.Show(CountryFacts.Name.Of(Country), new Label { Style = Text.Name }),
                                                way.Show(ContentFacts.LeaderName.Of(leader), new Label { Style = Text.Small }),
                                                new Label { Term = Terms.Relation, Style = Text.Small },
                                                way.Tint(CountryFacts.PeoplesRelationColour.Of(Country), way.Show(CountryFacts.PeoplesRelation.Of(Country), new Label { Style = Text.SmallStrong, Grow = 1 })),
                                            ],
                                        },
                                        way.Show(new Fact<WayToAlly, string?>("NextAllyWords", WordsOf), new Label { Style = Text.Small with { Colour = Theme.Pale } }),
                                        way.Show(RulerFacts.Taste.Of(Country), new Label { Style = Text.SmallStrong with { Colour = Theme.Gold } }),
                                    ],
                                },
                                new Column
                                {
                                    Width = 400,
                                    Gap = 3,
                                    Children =
                                    [
                                        way.Show(Gain, new Label { Style = Text.Strong, Colour = Theme.Good }),
                                        way.Show(Safety, new Label { Style = Text.Small with { Colour = Theme.Good } }),
                                        way.Show(RulerFacts.Envy.Of(Country), new Label { Style = Text.SmallStrong with { Colour = Theme.Bad }, Lines = 2 }),
                                    ],
                                },
                                send,
                            ],
                        },
                    ],
                },
            ],
        };
    }

    /// <summary>Whoever has nobody left to send has nothing left to choose. Those who leave by themselves know where to go, unless somebody could be won at once.</summary>
    private void Visit(WayToAlly way)
    {
        var peace = _world.Get<Peacemaker>();
        peace.Visit(way with { Explorers = Math.Min(way.Explorers, peace.CountReady) });
        if (peace.CountReady == 0 || (_world.Explorers.GoOnByThemselves && !peace.FindNextAllies().Exists(next => next.IsEnough)))
            Close();
    }

    private string? WordsOf(WorldSources world, WayToAlly way)
    {
        if (Country.Read(world, way) is not { } country || RulerFacts.TasteWords.Read(world, country) is not { } words)
            return null;

        _speakers.TryAdd(words, way.CountryKey);
        return _speakers[words] == way.CountryKey ? words : null;
    }

    private static IReadOnlyList<WayToAlly> FindWays(WorldSources world, PlayerData me) =>
        [.. world.Get<Peacemaker>().FindNextAllies().OrderByDescending(way => way.IsEnough).ThenByDescending(way => WorthOf(world, way))];

    private static double WorthOf(WorldSources world, WayToAlly way) => (IncomeOf(world, way) + 1) / way.Explorers;

    private static double IncomeOf(WorldSources world, WayToAlly way) =>
        world.Countries.GetCountryData(way.CountryKey)?.BaseOwnerPlayerKey is { } people
        && world.RelationBenefits.GetInactiveBenefits(people, world.Me.Key).FirstOrDefault(tier => tier.TierName == nameof(RelationBenefitType.Income)) is { } partners
            ? world.RelationBenefits.GetIncome(partners, people)
            : 0;
}
