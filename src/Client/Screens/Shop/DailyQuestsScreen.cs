using Client.Screens.Managers;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Rewards.Daily;

namespace Client.Screens.Shop;

/// <summary>What the player wants to get done today: how far he is with each, and what he has earned when all is done.</summary>
public sealed partial class DailyQuestsScreen : ExtrasScreen
{
    private const float FaceWidth = 600;

    private readonly List<DailyQuestView> _rows = [];
    private readonly Label _done = new() { Style = Text.Section, Colour = Shades.PaperAbout };
    private readonly Label _left = new()
    {
        Style = Text.Strong,
        Colour = Shades.PaperAbout,
        Align = TextAlign.End,
        Anchors = Anchors.Right,
    };

    /// <summary>The player's leader, who is glad once all is done.</summary>
    private readonly ManagerFace _face = new() { Width = FaceWidth, Radius = 6 };
    [Service] private IDailyQuestsService _tasks;
    [Service] private DailyQuestsAssets _assets;

    /// <summary>Collects the rewards of finished tasks, and the one for all tasks.</summary>
    public Button MainRewardButton { get; } = new() { Term = Terms.Collect, Look = ButtonLook.Primary with { Height = 50 } };

    protected override bool HoldsTime => true;

    protected override Widget ComposeTab()
    {
        var rows = new Column { Grow = 1 };
        for (var i = 0; i < _assets.Config.MaxQuests; i++)
        {
            var row = new DailyQuestView { Grow = 1 };
            row.ClaimButton.OnClick += () =>
            {
                _tasks.ClaimQuestReward(row.Key);
                Refresh();
            };
            row.Add(new Divider { Colour = Shades.PaperLine, Anchors = Anchors.TopEdge, Floats = true });
            _rows.Add(row);
            rows.Add(row);
        }

        MainRewardButton.OnClick += () =>
        {
            foreach (var task in _tasks.GetCurrentQuests())
                _tasks.ClaimQuestReward(task.TaskKey);

            _tasks.ClaimMainReward().Forget();
        };
        var paper = new Box
        {
            Grow = 1,
            Style = BoxStyles.None with { Fill = Shades.Paper, Radius = 6, Shadow = Shadow.Card },
            Padding = new Edges(48, 26),
            Children =
            [
                new Column
                {
                    Children =
                    [
                        new Row
                        {
                            Height = 52,
                            Children =
                            [
                                new Label { Term = Terms.ToDo, Style = Text.BigHeading, Colour = Shades.PaperInk, Grow = 1 },
                                _done,
                            ],
                        },
                        rows,
                        ComposeMainReward(),
                    ],
                },
            ],
        };
        return new Row { Gap = 24, Across = Alignment.Fill, Children = [paper, _face] };
    }

    protected override void Refresh()
    {
        _tasks.AreQuestsNew = false;
        var tasks = _tasks.GetCurrentQuests();
        for (var i = 0; i < _rows.Count; i++)
        {
            _rows[i].Active = i < tasks.Count;
            if (i < tasks.Count)
                _rows[i].Show(tasks[i], _assets.Config.GetTaskConfig(tasks[i].TaskKey)!, World);
        }

        TellInPause(World.Say(Terms.NewTasksIn, Countdown(_tasks.GetTimeUntilQuestReset())));
        var (done, isTaken) = (_tasks.GetCompletedQuestsCount(), _tasks.IsMainRewardClaimedToday);
        _done.Text = $"{done} / {tasks.Count}";
        var face = done >= tasks.Count ? ContentFacts.GladLeader : ContentFacts.LeaderPortrait;
        _face.Picture = face.Of(PlayerFacts.Leader).Read(World, World.Me);
        MainRewardButton.Active = done >= tasks.Count && !isTaken;
        _left.Active = !MainRewardButton.Active;
        _left.Text = isTaken ? World.Say(Terms.AgendaDone)
            : tasks.Count - done == 1 ? World.Say(Terms.OneTaskToGo)
            : World.Say(Terms.TasksToGo, Figures.Whole(tasks.Count - done));
    }

    private Row ComposeMainReward() => new()
    {
        Height = 76,
        Gap = 26,
        Children =
        [
            new Divider { Colour = Shades.PaperAbout, Anchors = Anchors.TopEdge, Floats = true },
            new Label { Term = Terms.AllTasksDone, Style = Text.Section, Colour = Shades.PaperInk },
            ComposeGift(Icons.Money, Money.Signed(_assets.Config.MainRewardIncome)),
            ComposeGift(BooksPresenter.Sign, "+" + Figures.Whole(_assets.Config.MainRewardBooks)),
            new Widget { Grow = 1 },
            new Widget { Width = 240, Height = 50, Children = [MainRewardButton, _left] },
        ],
    };

    private static Row ComposeGift(Picture icon, string count) => new()
    {
        Gap = 9,
        Children =
        [
            new Image { Picture = icon, Width = 28, Height = 28, Tint = Shades.PaperInk },
            new Label { Text = count, Style = Text.Section, Colour = Shades.PaperInk },
        ],
    };
}

/// <summary>A line of the agenda.</summary>
public sealed class DailyQuestView : Widget
{
    private const float BoxSize = 18;

    private static readonly BoxStyle Open = BoxStyles.None with { Edge = Shades.PaperAbout, EdgeWidth = 2, Radius = 4 };
    private static readonly BoxStyle Ticked = Open with { Fill = Shades.PaperInk, Edge = Shades.PaperInk };

    private readonly Row _row;
    private readonly Image _icon = new() { Width = 40, Height = 40, Tint = Shades.PaperInk };
    private readonly Label _name = new() { Style = Text.Section with { Weight = FontWeight.SemiBold }, Colour = Shades.PaperInk, Grow = 1 };
    private readonly Row _steps = new() { Gap = 7 };
    private readonly Label _books = new() { Style = Text.Section, Colour = Shades.PaperInk };
    private readonly Label _doneText = new() { Term = Terms.TaskDone, Style = Text.Strong, Colour = Shades.PaperAbout };

    public DailyQuestView()
    {
        _row = new Row
        {
            Gap = 20,
            Children =
            [
                _icon,
                _name,
                ClaimButton,
                _doneText,
                _steps,
                new Row
                {
                    Width = 90,
                    Gap = 9,
                    Along = Alignment.End,
                    Children = [_books, new Image { Picture = BooksPresenter.Sign, Width = 26, Height = 26, Tint = Shades.PaperInk }],
                },
            ],
        };
        Add(_row);
    }

    public Button ClaimButton { get; } = new() { Term = Terms.TickOff, Look = ButtonLook.Primary with { Height = 50 }, Width = 150 };

    public DailyQuestTaskKey Key { get; private set; }

    public void Show(DailyQuestTaskData task, DailyQuestTaskConfig config, WorldSources world)
    {
        Key = task.TaskKey;
        _icon.Picture = config.Icon;
        _name.Text = world.Texts.GetDailyQuestName(task.TaskKey) ?? "";
        ShowSteps(task.CurrentProgress, task.TargetProgress);
        _books.Text = "+" + Figures.Whole(config.BookReward);
        ClaimButton.Active = task is { IsCompleted: true, IsClaimed: false };
        _doneText.Active = task.IsClaimed;
        _row.Alpha = task.IsClaimed ? Theme.Aside : 1;
    }

    /// <summary>A box to tick for each time.</summary>
    private void ShowSteps(int done, int all)
    {
        while (_steps.Children.Count < all)
            _steps.Add(new Box { Width = BoxSize, Height = BoxSize });

        for (var i = 0; i < _steps.Children.Count; i++)
        {
            var box = (Box)_steps.Children[i];
            (box.Active, box.Style) = (i < all, i < done ? Ticked : Open);
        }
    }
}
