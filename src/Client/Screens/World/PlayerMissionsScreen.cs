using System.Numerics;
using Client.Map.Input;
using Client.Screens.Country;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Events.Quests;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.World;

/// <summary>All missions. One that is unfolded shows its countries, and each leads to its place on the map.</summary>
public sealed partial class PlayerMissionsScreen : GameScreen, IInputCanClosedUI
{
    /// <summary>Nine rows fill the sheet: the two nearest, and the first seven.</summary>
    private const float RowHeight = 77.6f;

    /// <summary>For the seven countries of the largest missions.</summary>
    private const float FlagsWidth = 368;
    private const float RewardWidth = 276;

    private static readonly ControlLook RowLook = ButtonLook.Menu with
    {
        Selected = BoxStyles.None with { Fill = Theme.Hover, Radius = Theme.PanelRadius }, Height = 0, Padding = 0,
    };

    /// <summary>The landscape of a mission is that of its first country.</summary>
    private static readonly Fact<IWorldQuestData, IGameCountryData?> Land = new(
        (world, mission) => mission.Tasks is [var first, ..] ? QuestTaskFacts.Country.Read(world, first) : null);

    /// <summary>2/3, and a tick in its place when all are held.</summary>
    private static readonly Fact<IWorldQuestData, string?> CountOfOpen = new(
        (world, mission) => mission.IsCompleted ? null : QuestFacts.DoneOfAll.Read(world, mission), News.Owners);

    private static readonly Fact<PlayerData, bool> HasDone = new(
        (world, me) => QuestFacts.CompletedCount.Read(world, me) > 0, News.Owners);

    private readonly PlayerView _me = new();
    private readonly FactsView<IWorldQuestData> _unfolded = new();
    private readonly List<(Button Row, FactsView<IWorldQuestData> Mission)> _rows = [];
    private readonly ToggleGroup _filters = new();
    [Service] private CountryGuide _guide;
    [Service] private WorldSources _world;
    private VirtualList? _list;
    private IWorldQuestData? _open;
    private bool _isNew;

    public PlayerMissionsScreen() => (AllTab, OpenTab) = (Filter(Terms.EveryMission), Filter(Terms.OpenMissions));

    public Toggle AllTab { get; }

    /// <summary>Hides those that are done.</summary>
    public Toggle OpenTab { get; }

    /// <summary>The countries of the mission that is unfolded.</summary>
    public Column Tasks { get; } = new() { Gap = 20, Anchors = Anchors.Fill };

    private Column Rules { get; } = new() { Gap = 28, Anchors = Anchors.Fill, Along = Alignment.Centre, Across = Alignment.Centre };

    /// <param name="unfolded">The mission whose countries are shown first. Without one it is the nearest.</param>
    public void Init(IWorldQuestData? unfolded)
    {
        unfolded ??= QuestFacts.InSight.Read(_world, _world.Me)?.FirstOrDefault();
        Unfold(unfolded);
        AllTab.IsOn = true;
        _isNew = true;
        ShowUnfolded();
    }

    protected override Widget Compose()
    {
        ComposeRules();
        ComposeTasks();
        var listed = new Fact<PlayerData, IReadOnlyList<IWorldQuestData>?>((_, _) => Listed);
        _list = _me.ShowEach(listed, ComposeRow);
        (_list.RowHeight, _list.Anchors) = (RowHeight, Anchors.Fill);
        var head = new SectionHead();
        _me.Follow(QuestFacts.InSight, missions => head.Term =
            missions?.Any(mission => mission.Tasks.Any(task => task.IsCompleted)) == true ? Terms.NearestMissions : Terms.FirstMissions);
        var nearest = _me.ShowIf(QuestFacts.InSight, new Column
        {
            Margin = new Edges(0, 0, 0, 20),
            Children =
            [
                head,
                new Box { Style = BoxStyles.Row, Clips = true, Children = [_me.ShowEach(QuestFacts.InSight, new Column(), ComposeRow)] },
            ],
        });

        // The first time, the list gets its rows only now.
        _me.Follow(listed, _ => ShowUnfolded());
        var sheet = new Sheet
        {
            Title = Terms.Missions,
            Icon = new Picture("icons/scroll-unfurled"),
            Components = [_me, _unfolded],
            Body = new Row
            {
                Gap = 24,
                Across = Alignment.Fill,
                Children =
                [
                    new Column
                    {
                        Grow = 1,
                        Children =
                        [
                            nearest,
                            new Row
                            {
                                Height = 38,
                                Margin = new Edges(2, 0, 0, 10),
                                Children =
                                [
                                    new Label { Term = Terms.AllMissions, Style = Text.Section, Grow = 1 },
                                    _me.ShowIf(HasDone, new Filters(AllTab, OpenTab)),
                                ],
                            },
                            new Box { Style = BoxStyles.Row, Grow = 1, Height = 0, Clips = true, Children = [_list] },
                        ],
                    },
                    new Box { Style = BoxStyles.Row, Width = 470, Padding = 30, Children = [Rules, Tasks] },
                ],
            },
        };
        _me.Show(QuestFacts.CompletedOfAll, sheet.AboutText);
        return sheet;
    }

    /// <summary>Those that the list has now, in their order.</summary>
    private List<IWorldQuestData> Listed => _world.Quests.GetAllQuests().FindAll(mission => !mission.IsCompleted || AllTab.IsOn);

    private static Image ComposeFlag(FactsView<IWorldQuestTaskData> task, FactsView<IWorldQuestData> mission)
    {
        var flag = task.Show(CountryFacts.Flag.Of(QuestTaskFacts.Country), new Flag { Width = 44, Height = 33 });

        // In a completed mission all have it, and one tick says it.
        var isAhead = new Fact<IWorldQuestTaskData, bool>(
            (_, done) => done.IsCompleted && mission.Data is { IsCompleted: false }, News.Owners);
        flag.Add(task.ShowIf(isAhead, ComposeMark(Icons.Check, Theme.Good)));
        flag.Add(task.ShowIf(CountryFacts.IsAlly.Of(QuestTaskFacts.Country), ComposeMark(CountrySigns.Friendship, Theme.Bright)));
        return flag;

        static Box ComposeMark(Picture picture, Colour tint) => new()
        {
            Style = new BoxStyle { Fill = Theme.Ground, Edge = Theme.Edge, Radius = 999 },
            Width = 24,
            Height = 24,
            Anchors = Anchors.BottomRight,
            Offset = new Vector2(9, -11),
            Children = [new Image { Picture = picture, Width = 14, Height = 14, Tint = tint, Anchors = Anchors.Centre }],
        };
    }

    private Button ComposeRow(FactsView<IWorldQuestData> mission)
    {
        var bar = new ProgressBar { Colour = Theme.Gold };
        var reward =
            mission.Show(QuestFacts.Reward, new Label { Style = Text.Strong, Colour = Theme.Good, Lines = 2, Width = RewardWidth });
        mission.Follow(QuestFacts.Progress, share => (bar.Value, bar.Active) = ((float)(share ?? 0), share is > 0 and < 1));
        var row = new Button
        {
            Look = RowLook,
            Height = RowHeight,
            Children =
            [
                new Row
                {
                    Anchors = Anchors.Fill,
                    Padding = new Edges(24, 0),
                    Gap = 28,
                    Children =
                    [
                        new Column
                        {
                            Grow = 1,
                            Gap = 10,
                            Children =
                            [
                                new Row
                                {
                                    Gap = 10,
                                    Children =
                                    [
                                        mission.Show(QuestFacts.Name, new Label { Style = Text.Section, Grow = 1 }),
                                        mission.ShowIf(QuestFacts.IsCompleted, new Image
                                        {
                                            Picture = Icons.Check,
                                            Width = 20,
                                            Height = 20,
                                            Tint = Theme.Good,
                                        }),
                                        mission.Show(CountOfOpen, new Label { Style = Text.Small }),
                                    ],
                                },
                                bar,
                            ],
                        },
                        mission.ShowEach(QuestFacts.EachTask, new Row { Gap = 10, Width = FlagsWidth }, task => ComposeFlag(task, mission)),
                        reward,
                    ],
                },
                Divider.BelowRow(),
            ],
        };
        row.OnClick += () => Unfold(row.IsSelected ? null : mission.Data);

        // A row shows other missions as the list scrolls.
        mission.Follow(QuestFacts.Itself, shown => row.IsSelected = _open != null && shown == _open);
        _rows.Add((row, mission));
        return row;
    }

    private void ComposeRules()
    {
        var ring = new RoundProgress { Width = 210, Height = 210, Thickness = 9, Colour = Theme.Good };
        var count = _me.Show(QuestFacts.CompletedCount, new Label { Style = Text.BigFigure, Align = TextAlign.Middle });
        _me.Follow(QuestFacts.CompletedShare, share => ring.Value = (float)(share ?? 0));
        ring.Add(new Column
        {
            Anchors = Anchors.Centre,
            Across = Alignment.Centre,
            Children = [count, new Label { Term = Terms.MissionsDone, Style = Text.Small }],
        });
        Rules.Add(ring);
        Rules.Add(new Label
        {
            Term = Terms.MissionsRule,
            Style = Text.Muted with { LineHeight = 1.45f },
            Lines = 0,
            Align = TextAlign.Middle,
        });
    }

    private void ComposeTasks()
    {
        var sight = new CountryScenery { Grow = 1, LeastHeight = 110, IsShaded = false };
        sight.Follow(_unfolded, CountryFacts.Info.Of(Land));
        Tasks.Add(_unfolded.Show(QuestFacts.Name, new Label { Style = Text.Heading, Lines = 2 }));
        Tasks.Add(_unfolded.Show(QuestFacts.Description, new Label { Style = Text.Muted with { LineHeight = 1.4f }, Lines = 0 }));
        Tasks.Add(_unfolded.Show(QuestFacts.Reward, new Label { Style = Text.Section, Colour = Theme.Good, Lines = 2 }));
        Tasks.Add(_unfolded.ShowEach(QuestFacts.EachTask, new Column { Gap = 2, Margin = new Edges(-12, 0) }, ComposeTask));
        Tasks.Add(sight);
    }

    /// <summary>A country, and what the player can do next to get it. A click leads there.</summary>
    private Button ComposeTask(FactsView<IWorldQuestTaskData> task)
    {
        var step = task.Show(QuestTaskFacts.State, new Label { Style = Text.Small, Lines = 2 });
        var arrow = new Image { Picture = Icons.Right, Width = 16, Height = 16, Tint = Theme.Gold };
        task.Follow(QuestTaskFacts.IsCompleted, isCompleted =>
        {
            step.Colour = isCompleted ? Theme.Good : Theme.Bright;
            arrow.Active = !isCompleted;
        });
        var way = new Button
        {
            Look = RowLook,
            Padding = new Edges(12, 7),
            Children =
            [
                new Row
                {
                    Gap = 14,
                    Children =
                    [
                        task.Show(CountryFacts.Flag.Of(QuestTaskFacts.Country), new Flag { Width = 44, Height = 33 }),
                        new Column { Grow = 1, Children = [task.Show(QuestTaskFacts.Name, new Label { Style = Text.Strong }), step] },
                        arrow,
                    ],
                },
            ],
        };
        way.OnClick += () => Go(QuestTaskFacts.Country.Read(_world, task.Data!));
        return way;
    }

    private void Unfold(IWorldQuestData? mission)
    {
        _open = mission;
        (Rules.Active, Tasks.Active) = (mission == null, mission != null);
        if (mission != null)
            _unfolded.Init(mission);

        foreach (var (row, shown) in _rows)
            row.IsSelected = mission != null && shown.Data == mission;
    }

    private Toggle Filter(string term)
    {
        var tab = new Toggle { Term = term, Look = ButtonLook.Filter, Group = _filters };
        tab.OnValueChanged += isOn =>
        {
            if (!isOn || _list is null)
                return;

            _me.UpdateView();
            _list.Scrolled = default;
        };
        return tab;
    }

    private void ShowUnfolded()
    {
        if (!_isNew || _open is null || _list is not { Count: > 0 })
            return;

        // The nearest ones stand above the list, which then begins at its beginning.
        _isNew = false;
        var isNearest = QuestFacts.InSight.Read(_world, _world.Me)?.Contains(_open) == true;
        _list.ShowRow(isNearest ? 0 : Listed.IndexOf(_open));
    }

    private void Go(IGameCountryData? country)
    {
        if (country is null)
            return;

        Close();
        _guide.LeadTo(country).Forget();
    }
}
