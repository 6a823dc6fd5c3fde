using Client.Map;
using Client.Map.Input;
using Client.Map.Marks;
using Client.Shell;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Events.Quests;
using Game.Influence;
using Game.Progress;
using Game.World.Records;

namespace Client.Hud;

/// <summary>The missions that the player can do next. Their countries are marked on the map; a click leads to the next one.</summary>
public sealed class CurrentPlayerGameQuestsPanelView : Panel, IFoldingNotice
{
    private const double SecondsBetweenCounts = 1;

    /// <summary>Letters beside which the price has room, but not the time until then.</summary>
    private const int LongName = 12;

    /// <summary>Missions change their places while the player is on his way to one of them.</summary>
    private const double SecondsToNotice = 1;

    private static readonly ControlLook RowLook = ButtonLook.Menu with { Height = 0, Padding = 0 };

    private static readonly Fact<PlayerData, IReadOnlyList<IWorldQuestData>?> First = new(
        "FirstMissionInSight", (world, me) => [.. (QuestFacts.InSight.Read(world, me) ?? []).Take(1)], QuestFacts.InSight.OldAfter);
    private static readonly Fact<PlayerData, IReadOnlyList<IWorldQuestData>?> Others = new(
        "OtherMissionsInSight", (world, me) => [.. (QuestFacts.InSight.Read(world, me) ?? []).Skip(1)], QuestFacts.InSight.OldAfter);

    private readonly PlayerView _me = new();
    private readonly Column _first = new();
    private readonly Column _missions = new();
    private readonly Column _others;

    /// <summary>What a mission says takes a line more or less every few seconds, and all notices below would jump with it.</summary>
    private readonly KeptRoom _room = new();
    private IGameplayScreensManager _screens = null!;
    private CountryGuide _guide = null!;
    private IWorldMapViewsManager _map = null!;
    private IWorldMapCountriesCapitalsView _capitals = null!;
    private WatchedCountries _watched = null!;
    private WorldSources _world = null!;

    public CurrentPlayerGameQuestsPanelView()
    {
        Padding = new Edges(10, 10, 10, 8);
        HeadingButton.OnClick += () => _screens.ShowMissionsScreen();
        MoreButton.OnClick += () => _screens.ShowMissionsScreen();
        _me.Follow(QuestFacts.OutOfSight, text => MoreButton.Caption = text ?? "");
        _me.ShowIf(QuestFacts.OutOfSight, MoreButton);
        _others = new Column { Children = [_me.ShowEach(Others, _missions, ComposeRow), ComposeWayOn()] };
        Rows = new Column { Anchors = Anchors.TopEdge, Children = [_me.ShowEach(First, _first, ComposeRow), _others] };
        _room.Add(Rows);
        Add(new Column
        {
            Gap = 2,
            Children = [new Row { Padding = new Edges(10, 0), Children = [HeadingButton, new Widget { Grow = 1 }, MoreButton] }, _room],
        });
        _me.Follow(QuestFacts.InSight, missions => _capitals.MarkMissions((missions ?? []).SelectMany(Missing)));
        Add(_me);
    }

    /// <summary>Leads to all missions.</summary>
    public Button HeadingButton { get; } = new() { Term = Terms.Missions, Look = ButtonLook.Plain with { Text = Text.Caption, Padding = 0 } };

    /// <summary>Leads there, too, and says how many there are.</summary>
    public Button MoreButton { get; } = new() { Look = ButtonLook.Plain with { Text = Text.Small, Ink = Theme.Pale, Padding = 0 } };

    public Widget Rows { get; }

    public void Construct(
        IGameplayScreensManager screens,
        CountryGuide guide,
        IWorldMapViewsManager map,
        IWorldMapCountriesCapitalsView capitals,
        WatchedCountries watched,
        WorldSources world) =>
        (_screens, _guide, _map, _capitals, _watched, _world) = (screens, guide, map, capitals, watched, world);

    /// <summary>What the player is about stays in any case.</summary>
    public bool IsOpen => _others.Active;

    public void SetShowState(bool isShown)
    {
        _others.Active = isShown;
        _room.GiveBack();
    }

    public void GiveRoomBack()
    {
        if (_room.HasMore)
            _room.GiveBack();
    }

    /// <summary>What each mission says goes on changing. Only which ones stand there stays, once there are any, and none makes room that others would move into.</summary>
    public void KeepRows(bool isKept)
    {
        var isFollowing = !(isKept && _first.Children.Any(static row => row.Active));
        if (_me.Enabled == isFollowing)
            return;

        _me.Enabled = isFollowing;
        foreach (var row in _first.Children.Concat(_missions.Children).Cast<Widget>())
            row.MinSize = isFollowing ? default : row.Size with { X = 0 };
    }

    /// <summary>The golden mark of a mission whose next country the player would win now.</summary>
    public static Image ComposeReach(FactsView<IWorldQuestData> mission) =>
        mission.ShowIf(QuestFacts.IsInReach, mission.Show(QuestFacts.SignOfReach, new Image { Width = 20, Height = 20, Tint = Theme.Gold }));

    private Button ComposeRow(FactsView<IWorldQuestData> mission)
    {
        var (tooltip, time) = (new TextTooltip { Ask = () => mission.Data is { } quest ? Explain(quest) : "" }, new TimeToRead { Seconds = SecondsToNotice });

        // Another mission has moved up.
        mission.Follow(QuestFacts.Name, _ => time.Begin());
        var row = new Button
        {
            Look = RowLook,
            Padding = new Edges(10, 5),
            Components = [tooltip, time, new PointedAt(this, mission)],
            Children =
            [
                new Column
                {
                    Children =
                    [
                        new Row
                        {
                            Gap = 8,
                            Children =
                            [
                                mission.Show(QuestFacts.Name, new Label { Style = Text.Strong, Grow = 1 }),
                                ComposeReach(mission),
                                mission.Show(QuestFacts.DoneOfAll, new Label { Style = Text.Small }),
                            ],
                        },
                        mission.Tint(QuestFacts.ProspectColour, mission.Show(QuestFacts.Prospect, new Label { Style = Text.Small, Lines = 2 })),
                        mission.ShowIf(QuestFacts.Step, mission.Show(QuestFacts.Step, new Label { Style = Text.Small, Colour = Theme.Gold, Lines = 2 })),
                        ComposeSavings(mission),
                    ],
                },
            ],
        };
        row.OnClick += () =>
        {
            if (mission.Data is { } quest && QuestFacts.Place.Read(_world, quest) is { } country)
                _guide.LeadTo(country).Forget();
            else
                _screens.ShowMissionsScreen();
        };
        return row;
    }

    /// <summary>What it is about, and what the next country asks for, in the words of its attack sheet.</summary>
    private string Explain(IWorldQuestData mission)
    {
        var hint = QuestFacts.Hint.Read(_world, mission) ?? "";
        return QuestFacts.Way.Read(_world, mission) is { Road: Road.War } way ? $"{hint}\n{ChanceFacts.SayHowToSave(_world, way.Country, way.Price)}" : hint;
    }

    /// <summary>How far the purse is on the way to the next country.</summary>
    private Column ComposeSavings(FactsView<IWorldQuestData> mission)
    {
        // Always one line: whatever stands below must not slide away under the mouse.
        var (text, bar) = (new Label { Style = Text.Small, Smallest = 13 }, new ProgressBar { Height = 4, Margin = new Edges(0, 6, 0, 2) });
        var savings = new Column { Active = false, Children = [text, bar] };
        WayToWin? way = null;
        mission.Follow(QuestFacts.Way, found =>
        {
            (way, savings.Active) = (found, found is not null);
            Count();
        });
        savings.Add(new Every(SecondsBetweenCounts, Count));
        return savings;

        void Count()
        {
            if (way is not var (country, road, price))
                return;

            if (road == Road.War)
                _watched.Propose(country.Key);

            // All its people are under arms by now, and a warning about it names the price of that.
            if (road == Road.War && _world.Get<IAIAttackDelayProvider>().FindPlan(country.Key) is not null)
                price = _world.Get<Bargains>().GetPriceNow(country.Key);

            var purse = Math.Max(_world.Me.Balance, 0);
            var name = CountryFacts.NameInText.Read(_world, country);

            // Whoever can pay the soldiers who win there now needn't wait until the country is weaker.
            var unrest = road == Road.War && purse >= price ? null : QuestFacts.Unrest.Read(_world, country);

            // Its people only wait for the player's word.
            var isReady = road == Road.Faith;
            (bar.Value, bar.Active) = (isReady ? 1 : (float)Math.Min(purse / price, 1), unrest is null);
            text.Text = unrest ?? (isReady
                ? QuestFacts.DescribeFaith(_world, country)
                : _world.Say(Terms.MissionArmy, name, name?.Length > LongName ? Money.Write(price) : _world.SayPrice(price)));
            text.Colour = unrest is null && (isReady || purse >= price) ? Theme.Gold : null;
        }
    }

    /// <summary>What to do while no mission can go on.</summary>
    private Button ComposeWayOn()
    {
        // Armies change all the time. What they are is read anew each time, how they would fight is weighed every few seconds.
        var country = new CountryView();
        var (style, next) = (Text.Small with { Colour = Theme.Gold }, new Column());
        next.Add(country.Show(QuestFacts.CouldBeNext, new Label { Style = style, Lines = 0 }));
        country.Follow(QuestFacts.Chance, text => next.Active = text is null);
        var row = new Button
        {
            Look = RowLook,
            Padding = new Edges(10, 5),
            Children = [new Column { Children = [country.Show(QuestFacts.Chance, new Label { Style = style, Lines = 0 }), next] }],
            Components = [country],
        };
        _me.Follow(QuestFacts.WayOn, wayOn =>
        {
            if (wayOn is not null)
                country.Init(wayOn);
        });
        row.OnClick += () =>
        {
            if (country.Data is { } wayOn)
                _guide.LeadTo(wayOn).Forget();
        };
        return _me.ShowIf(QuestFacts.WayOn, row);
    }

    private IEnumerable<string> Missing(IWorldQuestData mission) => (QuestFacts.MissingCountries.Read(_world, mission) ?? []).Select(country => country.Key);

    /// <summary>While the player points at a mission, all countries that it still needs glow.</summary>
    private sealed class PointedAt(CurrentPlayerGameQuestsPanelView panel, FactsView<IWorldQuestData> mission) : Component, IHoverTarget
    {
        public void PointerEntered(Pointer pointer) => LightUp(mission.Data is { } pointedAt ? panel.Missing(pointedAt) : []);

        public void PointerLeft(Pointer pointer) => LightUp([]);

        protected override void WhenDisabled() => LightUp([]);

        private void LightUp(IEnumerable<string> countryKeys) => panel._map.WorldMapCountriesOutlineView?.LightUp(countryKeys);
    }
}
