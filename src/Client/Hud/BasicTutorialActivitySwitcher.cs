using Client.Scenes;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Game.Progress.Tutorial;

namespace Client.Hud;

/// <summary>
/// Keeps parts of the frame around the map away until a newcomer has had a lesson: before that he can't use them, and they only distract
/// him. Who has named his country on the command line gets no lesson, and all of the frame at once.
/// </summary>
public sealed partial class BasicTutorialActivitySwitcher : Component
{
    [Service] private ITutorialService _tutorial;
    [Service] private StartWish _wish;

    public required IReadOnlyList<Widget> Targets { get; init; }

    /// <summary>The lesson after which they come.</summary>
    public TutorialType Lesson { get; init; } = TutorialType.Basic;

    protected override void WhenCreated()
    {
        foreach (var target in Targets)
            target.Active = IsKnown(TutorialType.None);

        _tutorial.OnTutorialInvoked += Bring;
        _tutorial.OnTutorialCompleted += Bring;
    }

    protected override void WhenDestroyed()
    {
        _tutorial.OnTutorialInvoked -= Bring;
        _tutorial.OnTutorialCompleted -= Bring;
    }

    /// <summary>A step of the lesson itself may have brought some of them before. They stay.</summary>
    private void Bring(object? sender, TutorialType lesson)
    {
        if (!IsKnown(lesson))
            return;

        foreach (var target in Targets)
            target.Active = true;
    }

    /// <param name="lesson">The one that begins or ends. A later one needs what this one would bring.</param>
    private bool IsKnown(TutorialType lesson) => _wish.IsForWorld || lesson > Lesson || !_tutorial.IsNeedToShowTutorial(Lesson);
}
