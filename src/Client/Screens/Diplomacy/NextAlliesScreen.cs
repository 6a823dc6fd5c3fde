/*
 * Lists the countries that the player's explorers could win as allies, one row each with a button
 * to send explorers, and above them a button that visits several at once. Peacemaker finds the
 * ways to them; the static facts turn a way into the texts of its row, and the views hand these to
 * the widgets. Construct has to come first, because the callbacks read _world. FindWays sorts by
 * worth while _order is empty and then repeats the remembered places, until Init empties _order
 * for a new look. Clicks end in Peacemaker.Visit.
 */
using Client.Screens.Country;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Diplomacy;

/// <summary>
/// All whom the player's explorers could win as allies: what pleases them, what it takes, what they bring, and who would mind it. Whoever brings most for
/// each explorer stands first, and last those to whom enough are on their way. As long as it is open, everybody keeps his place.
/// </summary>
public sealed class NextAlliesScreen : GameScreen, IInputCanClosedUI
{
    /// <summary>
    /// The news given to the facts whose value hangs on explorers, exploration, owners or
    /// relations. A fact that begins to read something else needs the news for that as well, or it
    /// may keep an old value.
    /// </summary>
    private const News Changes = News.Explorers | News.Explored | News.Owners | News.Relations;
    /// <summary>
    /// The gap is part of the height: the box in a row is 122 - 10 = 112 high. FindWays' list gets
    /// the same number, so both have to change together.
    /// </summary>
    private const float RowHeight = 122;
    private const float RowGap = 10;
    /// <summary>
    /// Only an effort above this is told: 1.05 itself stays unsaid, 1.4 is told.
    /// </summary>
    private const float LeastEffortToTell = 1.05f;
    /// <summary>
    /// Here the limit itself counts: a reserve of 1.3 is told already.
    /// </summary>
    private const float LeastReserveToTell = 1.3f;

    /// <summary>
    /// The step from a way to its country. Through Of(Country), facts about countries can be shown
    /// in a row that knows only a way. It can be null, so whoever reads it directly has to check.
    /// </summary>
    private static readonly Fact<WayToAlly, IGameCountryData?> Country = new("NextAllyCountry", (world, way) => world.Countries.GetCountryGameData(way.CountryKey));

    /// <summary>+16.2 $/s as partners</summary>
    private static readonly Fact<WayToAlly, string?> Gain = new(
        "NextAllyGain", (world, way) => IncomeOf(world, way) is > 0 and var income ? world.Say(Terms.WouldBringMoney, Money.PerSecond(income)) : null, Changes);

    /// <summary>Only of dangerous neighbours.</summary>
    private static readonly Fact<WayToAlly, string?> Safety = new(
        "NextAllySafety", (world, way) => world.Get<Peacemaker>().FindNextStep(way.CountryKey)?.IsDangerous == true ? world.Say(Terms.WouldStayHome) : null, Changes);

    /// <summary>That it ends the game, which mission would stand still, or why it takes more explorers than somebody else.</summary>
    private static readonly Fact<WayToAlly, string?> Reserve = new(
        "NextAllyReserve",
        (world, way) => world.Get<LastStand>().LeaderKey == way.CountryKey ? world.Say(Terms.WinsTheWorld)
            : QuestFacts.FindBegunWith(world, way.CountryKey) is { } mission ? world.Say(Terms.MissionWouldWait, QuestFacts.Name.Read(world, mission))
            : world.Get<IDiplomacyModifiersService>().GetReserve(way.CountryKey) >= LeastReserveToTell ? world.Say(Terms.HardlyKnowsYou)
            : null,
        Changes);

    /// <summary>Send 3, or as many as there are</summary>
    private static readonly Fact<WayToAlly, string?> Journey = new(
        "NextAllyJourney",
        (world, way) => IsComing(way) ? world.Say(Terms.AllyIsComing)
            : world.Get<Peacemaker>().CountReadyFor(way.CountryKey) is var ready && ready == 0 ? world.Say(Terms.NoExplorer)
            : !way.IsEnough ? world.Say(Terms.SendSomeToAlly, Figures.Whole(ready), Figures.Whole(way.Explorers))
            : world.Say(world.Get<Peacemaker>().SecondsOfBusiness(way.CountryKey) is null ? Terms.SendToAlly : Terms.SendMoreToAlly, Figures.Whole(way.Explorers)),
        Changes);

    /// <summary>
    /// It doesn't ask for IsEnough: with 2 of 3 explorers ready the button still works, and Visit
    /// sends the 2. Duration reads this too, so that a row without a journey shows no time.
    /// </summary>
    private static readonly Fact<WayToAlly, bool> IsToSend = new("NextAllyIsToSend", (world, way) => !IsComing(way) && world.Get<Peacemaker>().CountReadyFor(way.CountryKey) > 0, Changes);

    /// <summary>None where nobody can leave: it would look like the time until somebody is back.</summary>
    private static readonly Fact<WayToAlly, string?> Duration = new(
        "NextAllyDuration",
        (world, way) => !IsComing(way) && !IsToSend.Read(world, way) ? null : Figures.Countdown(
            (IsComing(way) ? world.Get<Peacemaker>().SecondsOfBusiness(way.CountryKey) : null) ?? world.MissionsAbroad.GetTimeForMission() / world.Exploration.GetCurrentResearchersExploringSpeed()),
        Changes);

    /// <summary>0/6 explorers free · many allies to look after: a new one takes +40% explorers · 4 would come back from Chad and 2 more · Soon your ally: Norway</summary>
    private static readonly Fact<PlayerData, string?> Free = new(
        "NextAlliesFree",
        (world, me) =>
        {
            // The line begins with the free explorers, which are told whatever else holds. Each
            // further part is added behind a dot, and only if there is something to say.
            var (peace, free) = (world.Get<Peacemaker>(), world.Say(Terms.FreeResearchers, PlayerFacts.FreeOfAllResearchers.Read(world, me)));
            if (world.Get<IDiplomacyModifiersService>().EffortForNewFriends is > LeastEffortToTell and var effort)
                free += Text.Dot + world.Say(Terms.ManyAlliesTakeTime, Figures.Factor(effort));

            // Those who would come back are the ready ones less the free ones: 6 ready and 2 free
            // make 4. A free count below zero is taken as 0, or with -1 free the line would
            // promise 7 out of 6.
            if (peace.FindReturns() is { Count: > 0 } returns)
                free += Text.Dot + world.Say(Terms.WouldReturn, Figures.Whole(peace.CountReady - Math.Max(world.Explorers.GetFreeExplorersCount(), 0)), Sum(world, returns));

            return peace.FindComingAllies() is { Count: > 0 } coming ? free + Text.Dot + world.Say(Terms.AlliesSoon, Sum(world, coming)) : free;
        },
        Changes);

    /// <summary>All whom the explorers could win together, where that is more than one.</summary>
    private static readonly Fact<PlayerData, IReadOnlyList<WayToAlly>?> AtOnce = new(
        "NextAlliesAtOnce", (world, _) => world.Get<Peacemaker>().FindAlliesAtOnce() is { Count: > 1 } ways ? ways : null, Changes);

    private readonly PlayerView _me = new();

    /// <summary>In which order they stand since the player has opened the list. The second click shall meet whom he has read.</summary>
    private List<string> _order = [];

    /// <summary>Who says what. Of two with the same words, only one speaks: each has a voice of his own.</summary>
    private readonly Dictionary<string, string> _speakers = [];

    /// <summary>
    /// Null until Construct has run. The facts are handed a world of their own, but the click
    /// handlers and the captions read this one.
    /// </summary>
    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    /// <summary>Who was in view when the player looked last may be an ally by now.</summary>
    public void Init()
    {
        // Emptied before the update, so that ways read from here on are sorted by worth and not by
        // the places of the last look.
        _order = [];
        _me.UpdateView();
    }

    protected override Widget Compose()
    {
        // This fact can't be static like the others, because FindWays reads and writes the _order
        // of this screen.
        var rows = _me.ShowEach(new Fact<PlayerData, IReadOnlyList<WayToAlly>?>("NextAllies", (world, _) => FindWays(world), Changes), ComposeRow);
        (rows.RowHeight, rows.Grow, rows.Height) = (RowHeight, 1, 0);
        var sheet = new Sheet { Title = Terms.NextAllies, Icon = CountrySigns.Friendship, Body = new Column { Gap = 14, Components = [new BestOffer()], Children = [ComposeAtOnce(), rows] } };
        _me.Show(Free, sheet.AboutText);
        sheet.Add(_me);
        return sheet;
    }

    /// <summary>Late in a game, a hundred countries are one visit away.</summary>
    private Button ComposeAtOnce()
    {
        var (send, time) = (new Button { Look = ButtonLook.Second }, new TimeToRead());
        send.Add(time);
        _me.Follow(AtOnce, ways =>
        {
            // For three countries that need 3, 2 and 4 explorers, the caption is given 3 and 9.
            // Without ways it is empty, and the button is hidden below.
            var caption = ways is null ? "" : _world.Say(Terms.WinAlliesAtOnce, Figures.Whole(ways.Count), Figures.Whole(ways.Sum(way => way.Explorers)));
            // Compared with the caption still on the button, so this has to stand before the new
            // one is set. News that leaves the words as they are doesn't start the time to read
            // again.
            if (send.Caption != caption)
                time.Begin();

            (send.Active, send.Caption) = (ways is not null, caption);
        });
        send.OnClick += () =>
        {
            // The ways are looked up again at the click and not kept from the caption, so
            // explorers go where they can win somebody now.
            var peace = _world.Get<Peacemaker>();
            peace.Visit(peace.FindAlliesAtOnce());
        };
        return send;
    }

    /// <summary>
    /// Binds the widgets of a row to a view of a way. The callbacks ask for way.Data when they run,
    /// not when the row is composed, so they act on whomever the view holds at that moment and do
    /// nothing while it holds nobody.
    /// </summary>
    private Column ComposeRow(FactsView<WayToAlly> way)
    {
        var send = new Button { Look = ButtonLook.Second with { Height = 64 }, Width = 210 };
        var timeToRead = new TimeToRead();
        send.Add(timeToRead);
        // Worth is shown only where the explorers are enough. Coming allies are listed with
        // IsEnough false, which also keeps WorthOf from dividing by their 0 explorers.
        send.Add(new Worth(() => way.Data is { IsEnough: true } data ? WorthOf(_world, data) : null));
        way.Follow(Journey, text => send.Caption = text ?? "");
        way.Follow(Duration, text => send.Note = text ?? "");
        // Bound to the country's name, not to the caption or the note: the time to read belongs to
        // whom the row shows, and a running countdown mustn't start it over.
        way.Follow(CountryFacts.Name.Of(Country), _ => timeToRead.Begin());
        way.Follow(IsToSend, isToSend => send.Interactable = isToSend);
        // The time left of a journey under way shrinks without any news, so the note is read again
        // at intervals. Rows to which nobody is travelling are left to the facts above.
        send.Add(new Every(0.5, () =>
        {
            if (way.Data is { } coming && IsComing(coming))
                send.Note = Duration.Read(_world, coming) ?? "";
        }));
        send.OnClick += () =>
        {
            if (way.Data is { } chosen)
                Visit(chosen);
        };

        // Two steps in one, from the way to its country and on to the leader of its people, shared
        // by the portrait and the name.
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

                    // Beside it runs the bar of the list.
                    Margin = new Edges(0, 0, 14, 0),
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
                                        way.Show(Reserve, new Label { Style = Text.Small, Smallest = 14 }),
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

    /// <summary>The list stays open when the last one has left: it's the player who closes it, and his next click would meet the map.</summary>
    private void Visit(WayToAlly way)
    {
        var peace = _world.Get<Peacemaker>();
        // Never more than are ready: if 5 are needed and 3 are ready, 3 go. The change is made on
        // a copy, so the way in the list keeps its 5 and the row goes on telling what it takes.
        peace.Visit(way with { Explorers = Math.Min(way.Explorers, peace.CountReadyFor(way.CountryKey)) });
    }

    /// <summary>
    /// Null where the country or the words of its taste are missing, and also where another country
    /// has these words already.
    /// </summary>
    private string? WordsOf(WorldSources world, WayToAlly way)
    {
        if (Country.Read(world, way) is not { } country || RulerFacts.TasteWords.Read(world, country) is not { } words)
            return null;

        // TryAdd leaves an earlier entry alone, so the first country to read the words keeps them.
        // If Chad was first, Norway with the same words gets null, while Chad gets them at every
        // further reading.
        _speakers.TryAdd(words, way.CountryKey);
        return _speakers[words] == way.CountryKey ? words : null;
    }

    /// <summary>
    /// Reading the list also renews _order, so a reading is never without effect: the first after
    /// Init fixes the places for those that follow.
    /// </summary>
    private IReadOnlyList<WayToAlly> FindWays(WorldSources world)
    {
        var peace = world.Get<Peacemaker>();
        // Whoever can be won with the explorers at hand comes before those who need more, and
        // within each group the highest worth leads. Coming allies are put last, with 0 explorers
        // as the mark that IsComing looks for.
        List<WayToAlly> ways =
        [
            .. peace.FindNextAllies().OrderByDescending(way => way.IsEnough).ThenByDescending(way => WorthOf(world, way)),
            .. peace.FindComingAllies().Select(key => new WayToAlly(key, Explorers: 0, IsEnough: false)),
        ];
        // Known countries return to their places, and newcomers go to the end. With Chad and
        // Norway remembered, a new Mali comes third even if it is worth the most. OrderBy is
        // stable, so several newcomers keep their order by worth.
        if (_order.Count > 0)
            ways = [.. ways.OrderBy(way => _order.IndexOf(way.CountryKey) is >= 0 and var place ? place : int.MaxValue)];

        // Whoever has left the list loses his place and would come back as a newcomer. If the list
        // runs empty, the next reading sorts by worth again.
        _order = ways.ConvertAll(way => way.CountryKey);
        return ways;
    }

    /// <summary>Chad and 2 more</summary>
    private static string Sum(WorldSources world, List<string> countryKeys)
    {
        // Needs at least one key, or the index throws. Both callers in Free check the count first.
        var first = world.Texts.GetCountryNameInText(countryKeys[0]) ?? "";
        return countryKeys.Count == 1 ? first : world.Say(Terms.OneAndMore, first, Figures.Whole(countryKeys.Count - 1));
    }

    /// <summary>Whether enough explorers are there already.</summary>
    private static bool IsComing(WayToAlly way) => way.Explorers == 0;

    /// <summary>
    /// Worth for each explorer. The 1 lets those who bring no money still be ranked by effort: for
    /// 2 explorers they get 0.5, for 4 only 0.25, where without it both would be 0. An income of 16
    /// for 4 explorers gives 4.25.
    /// </summary>
    private static double WorthOf(WorldSources world, WayToAlly way) => (IncomeOf(world, way) + 1) / way.Explorers;

    /// <summary>
    /// Counts only an income tier that is still inactive between that people and the player, since
    /// an active one would bring nothing new. It is 0 where the country or its base owner is
    /// unknown, or no such tier is left.
    /// </summary>
    private static double IncomeOf(WorldSources world, WayToAlly way) =>
        world.Countries.GetCountryData(way.CountryKey)?.BaseOwnerPlayerKey is { } people
        && world.RelationBenefits.GetInactiveBenefits(people, world.Me.Key).FirstOrDefault(tier => tier.TierName == nameof(RelationBenefitType.Income)) is { } partners
            ? world.RelationBenefits.GetIncome(partners, people)
            : 0;
}
