using Foundation.Services;
using Game.Analytics;
using Game.Progress.Achievements;
using Game.Progress.Leaders;
using Game.Progress.SkillTree;
using Game.Progress.Tutorial;

namespace Game.Progress;

/// <summary>What the player and his leaders learn.</summary>
/// <remarks>The skill tree, bonuses of leaders, and finished lessons. The lessons themselves stand in Client/Lessons.</remarks>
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
        services.Add<AchievementProgressListenersDispatcher>().AsAll();
        services.Add<PlayerDeeds>();
        services.Add<StatisticEventsHandler>();
        services.Add<SkillTreeService>().AsAll();
        services.Add<SkillTreeModificatorsHandler>().AsAll();
        services.Add<SkillTreeGains>().AsAll();
        services.Add<WorldSkillsManager>().AsAll();
        services.Add<SkillsModificatorsInitializer>().AsAll();
        services.Add<SelectTutorialAttackTargetTool>().AsAll();
        services.Add<TutorialArmyHelper>().AsAll();
        return services;
    }
}
