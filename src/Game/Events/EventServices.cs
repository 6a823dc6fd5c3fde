using Foundation.Services;
using Game.Events.Countries;
using Game.Events.News;
using Game.Events.Policies;
using Game.Events.Quests;
using Game.Events.Story;

namespace Game.Events;

/// <summary>What happens in the world without being asked for.</summary>
public static class EventServices
{
    public static Container AddEvents(this Container services)
    {
        services.AddPolicies();
        services.Add<WorldCountriesEventsManager>().AsAll();
        services.Add<WorldNewsManager>().AsAll();
        services.Add<ConquestNews>().AsAll();
        services.Add<WorldColonizedCountriesTasksHandler>().AsAll();
        services.Add<WorldQuestsManager>().AsAll();
        services.Add<WorldQuestsHandler>();
        services.Add<TimedEventsService>().AsAll();
        services.Add<StorylineService>().AsAll();
        return services;
    }

    private static void AddPolicies(this Container services)
    {
        services.Add<WorldPoliciesManager>().AsAll();
        services.Add<WorldPolicesReportsManager>().AsAll();
        services.Add<EconomicMiracleWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<FactoriesWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<ColoniesWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<TraidingWorldPoliceHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<SavingsWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<GeneralWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<SphereOfInfluenceWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<SouvenirsWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<ResearchersWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
        services.Add<FriendsWorldPoliceReportHandler>().As<BaseWorldPoliceReportHandler>();
    }
}
