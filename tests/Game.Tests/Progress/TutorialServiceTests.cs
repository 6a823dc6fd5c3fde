using Foundation.Storage;
using Game.Configuration.Keys;
using Game.Progress.Tutorial;
using Microsoft.Extensions.Time.Testing;

namespace Game.Tests.Progress;

public sealed class TutorialServiceTests : IDisposable
{
    private readonly DirectoryInfo _directory = Directory.CreateTempSubdirectory("meridian-test-");
    private readonly Preferences _preferences;
    private readonly TutorialService _tutorial = new();
    private readonly List<string> _told = [];

    public TutorialServiceTests()
    {
        _preferences = new Preferences(new DataFolder(_directory.FullName), new FakeTimeProvider());
        _tutorial.Construct(_preferences, new TutorialPopupRules(), new TutorialScreenRules());
        _tutorial.OnTutorialInvoked += (_, type) => _told.Add($"begin {type}");
        _tutorial.OnTutorialCompleted += (_, type) => _told.Add($"end {type}");
    }

    public void Dispose()
    {
        _preferences.Dispose();
        _directory.Delete(recursive: true);
    }

    [Fact]
    public void Each_lesson_is_taught_once()
    {
        Assert.True(_tutorial.IsAnyTutorialPending);
        _tutorial.TryInvokeTutorial(TutorialType.Basic);
        Assert.True(_tutorial.IsAnyTutorialActive);

        _tutorial.CompleteTutorial(TutorialType.Basic);
        _tutorial.TryInvokeTutorial(TutorialType.Basic);
        Assert.False(_tutorial.IsAnyTutorialActive);
        Assert.Equal(["begin Basic", "end Basic"], _told);
        Assert.Equal(1, _preferences.GetInt("is_tutorial_1"));

        // Two more are to come.
        Assert.True(_tutorial.IsAnyTutorialPending);
        _tutorial.CompleteTutorial(TutorialType.Trade);
        _tutorial.CompleteTutorial(TutorialType.Army);
        Assert.False(_tutorial.IsAnyTutorialPending);
    }

    [Fact]
    public void No_lesson_is_never_taught_and_never_remembered()
    {
        _tutorial.TryInvokeTutorial(TutorialType.None);
        _tutorial.CompleteTutorial(TutorialType.None);

        Assert.Equal(["end None"], _told);
        Assert.False(_preferences.Has("is_tutorial_0"));
    }

    [Fact]
    public void A_row_of_lessons_waits_for_each_of_them()
    {
        _tutorial.InvokeTutorialsSequence([TutorialType.Trade, TutorialType.Army]);
        _tutorial.CompleteTutorial(TutorialType.Basic);
        Assert.Equal(["begin Trade", "end Basic"], _told);

        _tutorial.CompleteTutorial(TutorialType.Trade);
        Assert.Equal("begin Army", _told[^1]);
    }

    [Fact]
    public void Players_of_the_first_versions_have_finished_the_first_lesson()
    {
        _preferences.SetInt(PreferenceKeys.OldTutorialShown, 1);
        _tutorial.Initialize();

        Assert.False(_tutorial.IsNeedToShowTutorial(TutorialType.Basic));
        Assert.True(_tutorial.IsNeedToShowTutorial(TutorialType.Trade));
    }

    [Fact]
    public void Nothing_of_a_lesson_reaches_the_next_world()
    {
        _tutorial.InvokeTutorialsSequence([TutorialType.Army, TutorialType.Trade]);
        _tutorial.ScreenRules.AllowScreen<string>();
        _tutorial.PopupRules.AllowPopup<string>();
        Assert.True(_tutorial.ScreenRules.IsScreenAllowed(typeof(string)));
        Assert.False(_tutorial.ScreenRules.IsScreenAllowed(typeof(object)));

        _tutorial.BreakOff();

        Assert.False(_tutorial.IsAnyTutorialActive);
        Assert.False(_tutorial.ScreenRules.IsScreenAllowed<string>());
        Assert.False(_tutorial.PopupRules.IsPopupAllowed<string>());
        Assert.True(_tutorial.IsNeedToShowTutorial(TutorialType.Army));

        _tutorial.CompleteTutorial(TutorialType.Army);
        Assert.DoesNotContain("begin Trade", _told);
    }
}
