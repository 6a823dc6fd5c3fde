namespace Game.Configuration.Keys;

/// <summary>Offers, premium plans and the currency of the books.</summary>
public static class OfferKeys
{
    public const string EpicManager = "epic_manager_offer";
    public const string LegendaryManager = "legendary_manager_offer";
    public const string SpecialManager = "special_manager_offer";

    public const string IdlePlan = "IdleVip";
    public const string ResourcesPlan = "ResourcesVip";
    public const string TradeAndExplorePlan = "TradeAndExploreVip";
    public const string NoAdsPlan = "NoAdsVip";
    public const string ManagerPlan = "ManagerVip";

    public const string PremiumScreen = "premium_offer";
    public const string NoAdsScreen = "no_ads_offer";
    public const string StarterPackScreen = "starter_pack_offer";

    public const string Books = "BooksCount";
}
