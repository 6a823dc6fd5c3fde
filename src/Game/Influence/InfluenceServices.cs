using Foundation.Services;

namespace Game.Influence;

/// <summary>What people believe in, and what comes of it.</summary>
public static class InfluenceServices
{
    public static Container AddInfluence(this Container services)
    {
        services.Add<WorldSphereOfInfluenceModificatorsProvider>().AsAll();
        services.Add<WorldReligionsManager>().As<IWorldReligionsManager>();
        services.Add<WorldSpheresOfInfluenceProviderManager>().AsAll();
        services.Add<SphereOfInfluenceBenefitService>().AsAll();
        services.Add<FaithPrices>().AsAll();
        services.Add<WorldRevoltManager>().AsAll();
        services.Add<CountrySphereOfInfluenceUpgradeShopItemHandler>().AsAll();
        services.Add<WorldShereOfInfluenceCountriesProvincesHandler>().AsAll();
        services.Add<SphereOfInfluenceRewards>().AsAll();
        return services;
    }
}
