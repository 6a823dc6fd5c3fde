using Foundation.Services;

namespace Game.Diplomacy;

/// <summary>How countries get on with each other.</summary>
public static class DiplomacyServices
{
    public static Container AddDiplomacy(this Container services)
    {
        services.Add<NoRelations>().AsAll();
        services.Add<NoBusinessMissions>().AsAll();
        services.Add<NoStealMissions>().AsAll();
        services.Add<NoBenefits>().AsAll();
        services.Add<NoMessages>().AsAll();
        return services;
    }

    private sealed class NoRelations : IDiplomaticRelationsService, IStandIn
    {
        public event Action<string, string>? OnRelationChanged { add { } remove { } }

        public event Action<string, string>? OnPlayerGainedVassal { add { } remove { } }

        public float GetRelationValueFromTo(string fromPlayerKey, string toPlayerKey) => 0;

        public bool IsPlayerAlly(string fromPlayerKey, string toPlayerKey) => fromPlayerKey == toPlayerKey;

        public void AddDiplomacyRelationsFromFriendlyWar(string fromPlayerKey, string? toPlayerKey, bool isBothWays) { }

        public float GetPriceModifierForResources(string fromPlayerKey, string toPlayerKey) => 1;

        public float GetDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey) => 0;

        public void AddDiplomacyRelationsFromTrade(string fromPlayerKey, string toPlayerKey, bool isBothWays) { }

        public void Init() { }

        public bool CheckPointForAlly(float value) => false;
    }

    private sealed class NoBusinessMissions : IBusinessMissionService, IStandIn
    {
        public event Action<BusinessMission>? OnMissionStarted { add { } remove { } }
    }

    private sealed class NoStealMissions : IStealMissionService, IStandIn
    {
        public event Action<StealMission>? OnMissionStarted { add { } remove { } }
    }

    private sealed class NoBenefits :
        IForeignEconomicMissionProvider,
        IDiplomaticRelationsBenefitsService,
        IStandIn
    {
        public IReadOnlyList<RelationTier> GetActiveBenefits(string fromPlayerKey, string toPlayerKey) => [];

        public IReadOnlyList<RelationTier> GetInactiveBenefits(string fromPlayerKey, string toPlayerKey) => [];

        public bool HasBenefit(string fromPlayerKey, string toPlayerKey, RelationBenefitType benefit) => false;

        public void Init() { }
    }
    private sealed class NoMessages : IDiplomaticCommunicationService, IStandIn
    {
        public bool IsShownMessage(string fromPlayerKey) => false;

        public string? GetRandomMessageForPlayer(string fromPlayerKey, string toPlayerKey) => null;

        public (string Friendly, string Neutral) GetRandomVariantsOfMessage() => ("", "");

        public void SendFriendlyMessage(string fromPlayerKey, string toPlayerKey, bool isFriendly) { }
    }
}
