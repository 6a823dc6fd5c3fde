using Foundation.Services;

namespace Game.Diplomacy;

/// <summary>How countries get on with each other.</summary>
/// <remarks>
/// <see cref="DiplomaticRelationsService"/> changes relations, and <see cref="DiplomaticRelationsBenefitsService"/> gives what good ones
/// bring.
/// </remarks>
public static class DiplomacyServices
{
    public static Container AddDiplomacy(this Container services)
    {
        services.Add<DiplomacyModifiersService>().AsAll();
        services.Add<DiplomaticRelationsService>().AsAll();
        services.Add<DiplomaticRelationsBenefitsService>().AsAll();
        services.Add<DiplomaticCommunicationService>().AsAll();
        services.Add<BusinessMissionService>().AsAll();
        services.Add<StealMissionService>().AsAll();
        services.Add<ForeignEconomicMissionProvider>().AsAll();
        return services;
    }
}
