namespace Client;

public static partial class Terms
{
    // How relations are called, and what moves them
    public const string Devoted = "RELATION/devoted";
    public const string Cold = "RELATION/cold";
    public const string CheaperForFriends = "RELATION/cheaper";
    public const string DearerForOthers = "RELATION/dearer";

    // Researchers abroad
    public const string ForEachResearcher = "MISSIONS/for_each";
    public const string Business = "MISSIONS/business";
    public const string Theft = "MISSIONS/theft";
    public const string Send = "MISSIONS/send";
    public const string About = "MISSIONS/about";
    public const string MoneyGain = "MISSIONS/money";
    public const string GoodsGain = "MISSIONS/goods";
    public const string RelationGain = "MISSIONS/relation";
    public const string TimeAway = "MISSIONS/time_away";
    public const string TheftWorks = "MISSIONS/works";
    public const string TheftSeen = "MISSIONS/seen";
    public const string TheftSeenByEnemies = "MISSIONS/seen_by_enemies";
    public const string TheftCaught = "MISSIONS/are_caught";
    public const string TheftCaughtAndLetGo = "MISSIONS/are_caught_and_let_go";

    // The card that sends them
    public const string BusinessIn = "MISSIONS/business_in";
    public const string TheftIn = "MISSIONS/theft_in";
    public const string SendExplorer = "MISSIONS/send_explorer";
    public const string HowMany = "MISSIONS/how_many";
    public const string AllExplorers = "MISSIONS/all_explorers";
    public const string Cancel = "MISSIONS/cancel";

    // What came of it
    public const string GoodBusiness = "MISSIONS/good_business";
    public const string BusinessDone = "MISSIONS/business_done";
    public const string BusinessDoneWithoutFriends = "MISSIONS/business_done_without_friends";
    public const string GoodTheft = "MISSIONS/good_theft";
    public const string TheftDone = "MISSIONS/theft_done";
    public const string TheyWereSeen = "MISSIONS/they_were_seen";
    public const string TheftWasSeen = "MISSIONS/was_seen";
    public const string TheyWereCaught = "MISSIONS/they_were_caught";
    public const string AllAreLost = "MISSIONS/caught";
    public const string SomeAreLost = "MISSIONS/caught_some";
    public const string NobodyIsLost = "MISSIONS/caught_nobody";
    public const string BeforeItWasYours = "MISSIONS/before_it_was_yours";

    // Thanks
    public const string NewAlly = "RELATION/new_ally";
    public const string AllyCounts = "RELATION/ally_counts";
    public const string IsFree = "RELATION/is_free";
    public const string AreFree = "RELATION/are_free";
    public const string ThanksForFreedom = "RELATION/thanks_for_freedom";
    public const string ThanksOfSeveral = "RELATION/thanks_for_freedom_several";
    public const string ThanksOfFriends = "RELATION/thanks_for_freedom_friends";
    public const string GiftFrom = "RELATION/gift";
    public const string GiftFromOwnPeople = "RELATION/gift_of_own_people";

    public const string BuyResources = "RESOURCE_TRADE/buy_resources";
}
