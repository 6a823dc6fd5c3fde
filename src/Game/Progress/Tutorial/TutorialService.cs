using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;

namespace Game.Progress.Tutorial;

/// <inheritdoc cref="ITutorialService"/>
public sealed class TutorialService : ITutorialService, IInitializable
{
    private static readonly TutorialType[] Lessons = [TutorialType.Basic, TutorialType.Trade, TutorialType.Army];

    private IPreferences _preferences = null!;

    public event EventHandler<TutorialType>? OnTutorialInvoked;
    public event EventHandler<TutorialType>? OnTutorialCompleted;

    public bool IsAnyTutorialActive { get; private set; }

    public bool IsAnyTutorialPending => IsAnyTutorialActive || Lessons.Any(IsNeedToShowTutorial);

    public ITutorialPopupRules PopupRules { get; private set; } = null!;

    public ITutorialScreenRules ScreenRules { get; private set; } = null!;

    public void Construct(IPreferences preferences, ITutorialPopupRules popupRules, ITutorialScreenRules screenRules)
    {
        _preferences = preferences;
        PopupRules = popupRules;
        ScreenRules = screenRules;
    }

    public void Initialize()
    {
        // The first versions taught one lesson only.
        if (_preferences.GetInt(PreferenceKeys.OldTutorialShown) == 1)
            _preferences.SetInt(KeyOf(TutorialType.Basic), 1);
    }

    public void InvokeTutorial(TutorialType type)
    {
        IsAnyTutorialActive = true;
        OnTutorialInvoked?.Invoke(this, type);
    }

    public void InvokeTutorialsSequence(IReadOnlyList<TutorialType> types) => Teach(types).Forget();

    public void TryInvokeTutorial(TutorialType type)
    {
        if (IsNeedToShowTutorial(type))
            InvokeTutorial(type);
    }

    public void CompleteTutorial(TutorialType type)
    {
        _preferences.SetInt(KeyOf(type), 1);

        // Nobody likes to be taught the same lesson again after a crash.
        _preferences.Save();
        IsAnyTutorialActive = false;
        OnTutorialCompleted?.Invoke(this, type);
    }

    public bool IsNeedToShowTutorial(TutorialType type) => _preferences.GetInt(KeyOf(type)) == 0;

    public void BreakOff()
    {
        IsAnyTutorialActive = false;
        PopupRules.ResetAllowedPopups();
        ScreenRules.ResetAllowedScreens();
    }

    private async Task Teach(IReadOnlyList<TutorialType> types)
    {
        foreach (var type in types)
        {
            var done = new TaskCompletionSource();
            OnTutorialCompleted += Hear;
            InvokeTutorial(type);
            await done.Task;

            void Hear(object? sender, TutorialType completed)
            {
                if (completed != type)
                    return;

                OnTutorialCompleted -= Hear;
                done.SetResult();
            }
        }
    }

    private static string KeyOf(TutorialType type) => type switch
    {
        TutorialType.Basic => PreferenceKeys.BasicTutorialDone,
        TutorialType.Trade => PreferenceKeys.TradeTutorialDone,
        TutorialType.Army => PreferenceKeys.ArmyTutorialDone,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "There is no such lesson."),
    };
}
