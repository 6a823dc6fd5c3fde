using System.Numerics;
using Client.Hud;
using Client.Map;
using Client.Widgets;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using Game.Analytics;
using Game.Session;

namespace Client.Lessons;

/// <summary>
/// Plays a lesson: it leads the player from step to step, and <see cref="LessonLight"/> shows him what he needs next. A step that can't be
/// done is skipped, so every lesson ends.
/// </summary>
public sealed partial class BaseTutorialScreen : BaseScreen
{
    /// <summary>Real seconds between two checks of the step.</summary>
    private const double SecondsBetweenLooks = 0.1;

    /// <summary>Real seconds until a screen over the next thing to touch is closed.</summary>
    private const double SecondsToClear = 1.5;

    /// <summary>Real seconds after which a step gets a button to skip it.</summary>
    private const double SecondsToSkip = 25;

    /// <summary>Real seconds that something must be lit before a click on it counts: earlier ones were meant for the step before.</summary>
    private const double SecondsToSee = 1;

    /// <summary>Units of the screen between the way out of the lesson and the news.</summary>
    private const float GapToNews = 16;

    /// <summary>
    /// Units of the screen: two lines of small letters, and how far they reach into the gaps around the line that usually stands there.
    /// </summary>
    private const float PlaceHeight = 46;
    private const float PlaceRoomAbove = 11;

    private static readonly Anchors Middle = new(new Vector2(0, 0.5f), new Vector2(1, 0.5f));

    private readonly GameMap _map;
    private readonly LessonLight _light;

    /// <summary>Why a click was ignored. It replaces the name and the progress of the lesson, so that the buttons don't move.</summary>
    private readonly Label _reason = new()
    {
        Term = Terms.LessonOnlyLight, Style = Text.Small with { Colour = Theme.Gold }, Lines = 2, Anchors = Middle, Active = false,
    };

    private readonly Label _name = new() { Style = Text.Small, Grow = 1 };
    private readonly Row _progress = new() { Gap = 5 };
    private readonly Row _whereabouts;

    [Service] private Container _services;
    [Service] private Clock _clock;
    [Service] private IGameTimeManager _time;
    [Service] private LessonTargets _signs;
    [Service] private AnalyticsManager _events;
    [Service] private NotificationManager _notifications;
    private IReadOnlyList<TutorialStage> _stages = [];
    private int _first;
    private int _current = -1;
    private double _nextLook;

    /// <summary>Real time when the step last had something to touch.</summary>
    private double _touchableAt;

    /// <summary>Real time at which a step without anything to touch is skipped. Opening and closing screens doesn't move it.</summary>
    private double _skipAt;
    private double _patience;

    public BaseTutorialScreen(GameMap map)
    {
        _map = map;
        _whereabouts = new Row { Anchors = Middle, Children = [_name, _progress] };
        var place = new Widget { Height = PlaceHeight, Margin = new Edges(0, -PlaceRoomAbove), Children = [_whereabouts, _reason] };
        _light = new LessonLight(map, [place, NextButton, SkipButton]);
    }

    /// <summary>Tells the number of a step that begins.</summary>
    public event Action<int>? OnStageBegun;

    /// <summary>The last step is over.</summary>
    public event Action? OnTutorialCompleted;

    /// <summary>Leads to the next step, where the lesson asks for nothing.</summary>
    public Button NextButton { get; } = new() { Term = Terms.LessonNext, Look = ButtonLook.Primary };

    /// <summary>Ends the lesson at any time. It stands in a corner that no card covers, so that quick clicks don't hit it.</summary>
    public Button LeaveButton { get; } = new()
    {
        Term = Terms.LeaveLesson,
        Look = ButtonLook.Secondary,
        Anchors = Anchors.BottomLeft,
        Pivot = Vector2.Zero,
        Offset = new Vector2(24, 20),
    };

    public Button SkipButton { get; } = new() { Term = Terms.LessonSkip, Look = ButtonLook.Plain };

    /// <summary>The step that the player is at, or none.</summary>
    public TutorialStage? Current => _current >= 0 && _current < _stages.Count ? _stages[_current] : null;

    /// <summary>Whether the player has done the whole lesson without leaving it early.</summary>
    public bool IsLearned { get; private set; }

    /// <summary>What is lit now.</summary>
    public Sight Sight => _light.Sight;

    /// <param name="name">The name of the text that says which lesson it is.</param>
    /// <param name="first">The number of the step at which the player has left it.</param>
    /// <param name="staysBright"><inheritdoc cref="LessonLight.StaysBright"/></param>
    public void Init(string name, IReadOnlyList<TutorialStage> stages, int first = 0, bool staysBright = false)
    {
        _light.StaysBright = staysBright;
        (_name.Term, _stages, _current, _first) = (name, stages, -1, Math.Clamp(first, 0, stages.Count - 1));
        while (_first > 0 && stages[_first].NeedsStepBefore)
            _first--;

        foreach (var stage in stages)
            _services.Inject(stage);

        foreach (var old in _progress.Children.ToArray())
            old.Destroy();

        foreach (var _ in stages)
            _progress.Add(new Box { Width = 10, Height = 5 });
    }

    public override void Open()
    {
        base.Open();
        _light.PutOut();
        GoTo(_first);
    }

    public override void Close()
    {
        if (!IsOpen)
            return;

        Leave();
        _current = -1;
        _signs.Frame?.TakenCorner = 0;
        base.Close();
    }

    /// <summary>Goes on, or ends the lesson.</summary>
    public void NextStage() => GoTo(_current + 1);

    /// <summary>Ends the lesson as if the player had learned all of it.</summary>
    public void Finish()
    {
        if (IsOpen)
            GoTo(_stages.Count);
    }

    protected override void WhenCreated()
    {
        Owner.Add(_light);
        Owner.Add(LeaveButton);
        NextButton.OnClick += NextStage;
        SkipButton.OnClick += NextStage;
        _light.OnRefused += Explain;
        _light.OnSeen += GoOn;
        LeaveButton.OnClick += Finish;
    }

    protected override void EachFrame()
    {
        if (Current is not { } stage)
            return;

        if (_clock.RealTime >= _nextLook)
        {
            _nextLook = _clock.RealTime + SecondsBetweenLooks;
            try
            {
                Look(stage);
            }
            catch (Exception failure)
            {
                // A step that fails teaches nothing.
                LoggingSystem.LogException(failure, LogChannel.Tutorial);
                NextStage();
            }
        }

        if (Current is null)
            return;

        LeaveButton.Active = !_signs.IsElsewhere;
        _signs.Frame?.TakenCorner = LeaveButton.Size.X + GapToNews;
        _light.Follow();
    }

    /// <summary>
    /// A click on what is only shown continues with the next step. Clicks in the first <see cref="SecondsToSee"/> seconds were meant for
    /// the step before.
    /// </summary>
    private void GoOn()
    {
        if (!NextButton.ActiveInHierarchy)
            Explain();
        else if (_clock.RealTime > _light.LitAt + SecondsToSee)
            NextStage();
    }

    private void Explain()
    {
        // A step that is only watched ignores clicks: a line says so.
        if (_signs.IsElsewhere || Current?.IsWatching == true)
            _notifications.ShowNotification(Terms.LessonJustWatch, isHiddenAfterwards: true);
        else
            Explain(true);
    }

    private void Explain(bool isWanted) => (_reason.Active, _whereabouts.Active) = (isWanted, !isWanted);

    private void GoTo(int index)
    {
        Leave();
        IsLearned = index == _current + 1;
        _current = index;
        if (Current is not { } stage)
        {
            Close();
            OnTutorialCompleted?.Invoke();
            return;
        }

        OnStageBegun?.Invoke(index);
        _light.Turn(stage);
        (_touchableAt, _nextLook, _patience) = (_clock.RealTime, 0, 0);
        NextButton.Active = !stage.HasSpecificSkipLogic;
        SkipButton.Active = false;
        Explain(false);
        var step = 0;
        foreach (var mark in _progress.Children.OfType<Box>())
        {
            mark.Style = BoxStyles.None with { Radius = 3, Fill = step < index ? Theme.Pale : step == index ? Theme.Gold : Theme.Edge };
            step++;
        }

        try
        {
            stage.Show();
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure, LogChannel.Tutorial);
        }
    }

    /// <summary>The step is done, or has had nothing to touch for too long.</summary>
    private void EndStage(TutorialStage stage)
    {
        _events.CustomEvent("TutorialStageCompleted", ("stage", stage.GetType().Name));
        NextStage();
    }

    private void Leave()
    {
        try
        {
            Current?.Hide();
        }
        catch (Exception failure)
        {
            LoggingSystem.LogException(failure, LogChannel.Tutorial);
        }
    }

    private void Look(TutorialStage stage)
    {
        var now = _clock.RealTime;
        if (_signs.IsElsewhere)
        {
            // A question or the menu is open. The lesson waits, since its next step might close it.
            _light.Wait();
            _touchableAt = now;
            _skipAt += SecondsBetweenLooks;
            return;
        }

        if (stage.IsDone)
        {
            EndStage(stage);
            return;
        }

        // In a pause, explorers and soldiers would never arrive, and their steps would never end.
        if (_time.GetCurrentGameTimeScale() == 0 && !_time.IsPaused())
            _time.SetGameTimeScale(_time.DefaultNormalTime, isSetCurrentNormalTime: true);

        if (_light.Seek(stage))
        {
            _touchableAt = now;
            Explain(false);
        }

        var canTouch = stage.IsWatching || Sight is { IsQuiet: false, IsNone: false };
        if (canTouch || stage.Patience != _patience)
            (_patience, _skipAt) = (stage.Patience, now + stage.Patience);

        SkipButton.Active = stage.HasSpecificSkipLogic && now - _light.LitAt > SecondsToSkip;
        if (canTouch)
            _touchableAt = now;
        else if (now > _skipAt && stage.HasSpecificSkipLogic)
            EndStage(stage);
        else if (now - _touchableAt > SecondsToClear && Sight.IsNone && !_map.Camera.IsFlying)
            _signs.ClearMap();
    }
}
