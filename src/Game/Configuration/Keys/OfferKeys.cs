namespace Game.Configuration.Keys;

/// <summary>Offers, premium plans and the currency of the books.</summary>
public static class OfferKeys
{
    public const string EpicManager = "epic_manager_offer";
    public const string LegendaryManager = "legendary_manager_offer";
    public const string SpecialManager = "special_manager_offer";

    /// <summary>The status that raises what trade and exploration bring.</summary>
    public const string Premium = "Vip";

    public const string StarterPack = "StarterPack";

    /// <summary>The last two supplies of each week.</summary>
    public const string Supplies = "WeeklySupplyDrop";

    public const string DoubleIncome = "IncomeBoost";
    public const string Tickets = "Tickets";
    public const string BookPile = "Books";
    public const string ManagerChest = "ManagerChest";

    /// <summary>There for some hours only.</summary>
    public const string Limited = "LimitedOffer";

    public const string IdlePlan = "IdleVip";
    public const string ResourcesPlan = "ResourcesVip";
    public const string TradeAndExplorePlan = "TradeAndExploreVip";
    public const string NoAdsPlan = "NoAdsVip";
    public const string ManagerPlan = "ManagerVip";

    public const string Books = "BooksCount";
}
