using Client.Advertising;
using Client.Views;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Foundation.Time;
using Foundation.Values;
using Game.Exploration;

namespace Client.Widgets;

/// <summary>How far one mission has come, with the way to end it at once.</summary>
public sealed class ExploringCountryItemView : Component
{
    private const string Placement = "exploration_skip_ads";
    private const float BarSteps = 500;

    private ITimedMissionService _missions = null!;
    private Clock _clock = null!;
    private TimedMission? _mission;
    private MissionProgress? _progress;
    private int _shownSeconds;

    public ExploringCountryItemView()
    {
        var reward = new RewardButton { Button = FinishButton, Placement = Placement };
        reward.OnRewardWatched += Finish;
        FinishButton.Add(reward);
    }

    public Label TimeText { get; } = new() { Style = Text.Small with { EvenFigures = true } };

    public ProgressBar Bar { get; } = new() { Margin = new Edges(0, 5, 0, 0) };

    public Button FinishButton { get; } = new()
    {
        Icon = new Picture("icons/ticket"),
        Look = ButtonLook.Plain with { IconSize = 20, Height = 24 },
        Components = [new TextTooltip { Term = Terms.Finish }],
    };

    public void Construct(ITimedMissionService missions, Clock clock) => (_missions, _clock) = (missions, clock);

    public void Init(TimedMission? mission)
    {
        if (_mission == mission)
            return;

        (_mission, _progress, _shownSeconds) = (mission, mission is null ? null : new MissionProgress(mission), int.MinValue);
        UpdateView();
    }

    protected override void EachFrame()
    {
        _progress?.Move(_clock.DeltaTime);
        UpdateView();
    }

    private void UpdateView()
    {
        if (_progress is not { } progress)
            return;

        // Each step draws the panel again, so it takes none that nobody sees.
        Bar.Value = MathF.Round(progress.Share * BarSteps) / BarSteps;
        var seconds = (int)Math.Ceiling(progress.SecondsLeft ?? -1);
        if (seconds == _shownSeconds)
            return;

        _shownSeconds = seconds;
        TimeText.Text = seconds < 0 ? "" : Figures.Clock(seconds);
    }

    private void Finish(bool isEarned)
    {
        if (isEarned && _mission is { } mission)
            _missions.SkipMission(mission);
    }
}
