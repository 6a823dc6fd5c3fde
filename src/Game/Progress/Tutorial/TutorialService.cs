using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;

namespace Game.Progress.Tutorial;

/// <summary>The lessons of the tutorial.</summary>
public enum TutorialType
{
    None = 0,
    Basic = 1,
    Trade = 2,
    Army = 3,
}

/// <summary>Knows which lessons are finished, and whether one is running.</summary>
public interface ITutorialService
{
    /// <summary>Begins a lesson, also one that the player knows.</summary>
    void InvokeTutorial(TutorialType type);

    /// <summary>Runs several lessons one after the other.</summary>
    void InvokeTutorialsSequence(IReadOnlyList<TutorialType> types);

    event EventHandler<TutorialType>? OnTutorialInvoked;

    event EventHandler<TutorialType>? OnTutorialCompleted;

    /// <summary>Begins a lesson unless the player knows it.</summary>
    void TryInvokeTutorial(TutorialType type);

    void CompleteTutorial(TutorialType type);

    bool IsNeedToShowTutorial(TutorialType type);

    /// <summary>The player knows all lessons, though his preferences don't tell.</summary>
    void SkipAll();

    /// <summary>No lesson is needed until the player leaves this world. The next one teaches him as usual.</summary>
    void SkipInThisWorld();

    bool IsAnyTutorialActive { get; }

    /// <summary>Whether a lesson is running or still to come.</summary>
    bool IsAnyTutorialPending { get; }

    ITutorialPopupRules PopupRules { get; }

    ITutorialScreenRules ScreenRules { get; }

    /// <summary>The player leaves the world during a lesson: its state must not reach the next world.</summary>
    void BreakOff();
}

/// <inheritdoc cref="ITutorialService"/>
public sealed partial class TutorialService : ITutorialService, IInitializable
{
    private static readonly TutorialType[] Lessons = [TutorialType.Basic, TutorialType.Trade, TutorialType.Army];

    /// <summary>The remaining lessons of a sequence. The first of them is running.</summary>
    private readonly Queue<TutorialType> _sequence = [];

    private bool _isSkipped;

    [Service] private IPreferences _preferences;

    public event EventHandler<TutorialType>? OnTutorialInvoked;
    public event EventHandler<TutorialType>? OnTutorialCompleted;

    public bool IsAnyTutorialActive { get; private set; }

    public bool IsAnyTutorialPending => IsAnyTutorialActive || Lessons.Any(IsNeedToShowTutorial);

    [Service] public ITutorialPopupRules PopupRules { get; private set; }

    [Service] public ITutorialScreenRules ScreenRules { get; private set; }

    public void Initialize()
    {
        // The first versions taught one lesson only.
        if (_preferences.GetInt(PreferenceKeys.OldTutorialShown) == 1)
            _preferences.SetInt(PreferenceKeys.BasicTutorialDone, 1);
    }

    public void InvokeTutorial(TutorialType type)
    {
        IsAnyTutorialActive = true;
        OnTutorialInvoked.Tell(this, type);
    }

    public void InvokeTutorialsSequence(IReadOnlyList<TutorialType> types)
    {
        var isFirst = _sequence.Count == 0;
        foreach (var type in types)
            _sequence.Enqueue(type);

        if (isFirst)
            GoOn();
    }

    public void TryInvokeTutorial(TutorialType type)
    {
        if (IsNeedToShowTutorial(type))
            InvokeTutorial(type);
    }

    public void CompleteTutorial(TutorialType type)
    {
        if (KeyOf(type) is { } key)
            _preferences.SetInt(key, 1);

        // Written at once, so that the lesson doesn't come again after a crash; on another thread, so that the game doesn't wait for the
        // disk.
        Task.Run(_preferences.Save).Forget();
        IsAnyTutorialActive = false;
        OnTutorialCompleted.Tell(this, type);
        if (!_sequence.TryPeek(out var taught) || taught != type)
            return;

        _sequence.Dequeue();
        GoOn();
    }

    public bool IsNeedToShowTutorial(TutorialType type) =>
        !_isSkipped && KeyOf(type) is { } key && _preferences.GetInt(key) == 0;

    public void SkipAll()
    {
        foreach (var lesson in Lessons)
            _preferences.SetInt(KeyOf(lesson)!, 1);
    }

    public void SkipInThisWorld() => _isSkipped = true;

    public void BreakOff()
    {
        (IsAnyTutorialActive, _isSkipped) = (false, false);
        _sequence.Clear();
        PopupRules.ResetAllowedPopups();
        ScreenRules.ResetAllowedScreens();
    }

    private void GoOn()
    {
        if (_sequence.TryPeek(out var next))
            InvokeTutorial(next);
    }

    private static string? KeyOf(TutorialType type) => type switch
    {
        TutorialType.Basic => PreferenceKeys.BasicTutorialDone,
        TutorialType.Trade => PreferenceKeys.TradeTutorialDone,
        TutorialType.Army => PreferenceKeys.ArmyTutorialDone,
        _ => null,
    };
}
