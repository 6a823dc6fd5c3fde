using Foundation.Services;
using Game.Progress.Leaders;
using Game.Progress.SkillTree;
using Game.Progress.Tutorial;

namespace Game.Progress;

/// <summary>What the player and his leaders learn.</summary>
public static class ProgressServices
{
    public static Container AddTutorial(this Container services)
    {
        services.Add<TutorialScreenRules>().AsAll();
        services.Add<TutorialPopupRules>().AsAll();
        services.Add<TutorialService>().AsAll();
        return services;
    }

    public static Container AddProgress(this Container services)
    {
        services.Add<NoSkills>().AsAll();
        services.Add<NoLeaderSkills>().AsAll();
        return services;
    }

    private sealed class NoSkills : ISkillTreeService
    {
        public void Init() { }
    }

    private sealed class NoLeaderSkills : ISkillsModificatorsInitializer
    {
        public Task Init() => Task.CompletedTask;
    }
}
