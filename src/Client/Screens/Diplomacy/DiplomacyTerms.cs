namespace Client;

public static partial class Terms
{
    // How relations are called, and what moves them
    public const string Devoted = "RELATION/devoted";
    public const string Cold = "RELATION/cold";
    public const string CheaperForFriends = "RELATION/cheaper";
    public const string DearerForOthers = "RELATION/dearer";
    public const string PrideOfRival = "RELATION/pride_";
    public const string FearOfPlayer = "RELATION/fear_";

    // The player's rival. The first four begin the names of several texts
    public const string Rival = "RIVAL/";
    public const string RivalComesBack = "RIVAL/comes_back";
    public const string ArchRival = "ARCH_RIVAL/";
    public const string ArchRivalLine = "ARCH_RIVAL/line_";
    public const string ArchRivalAnswer = "ARCH_RIVAL/answer_";
    public const string ArchRivalEffect = "ARCH_RIVAL/effect_";
    public const string ArchRivalSign = "ARCH_RIVAL/sign";
    public const string ArchRivalSignAbout = "ARCH_RIVAL/sign_about";
    public const string ArchRivalWish = "ARCH_RIVAL/wish";
    public const string ArchRivalWishAbout = "ARCH_RIVAL/wish_about";
    public const string ArchRivalBet = "ARCH_RIVAL/bet";
    public const string ArchRivalBetTask = "ARCH_RIVAL/bet_task";
    public const string ArchRivalBetUntil = "ARCH_RIVAL/bet_until";
    public const string ArchRivalBetEnds = "ARCH_RIVAL/bet_ends";
    public const string ArchRivalBetStake = "ARCH_RIVAL/bet_stake";
    public const string ArchRivalBetHere = "ARCH_RIVAL/bet_here";
    public const string ArchRivalRules = "ARCH_RIVAL/rules";
    public const string ArchRivalRulesOfNext = "ARCH_RIVAL/rules_of_next";
    public const string ArchRivalRulesOfLast = "ARCH_RIVAL/rules_of_last";
    public const string ReadRivalLetter = "ARCH_RIVAL/read";
    public const string ArchRivalReward = "ARCH_RIVAL/reward";
    public const string ArchRivalRewardOfFriend = "ARCH_RIVAL/reward_books";
    public const string ArchRivalTakenByOther = "ARCH_RIVAL/taken_by_other";
    public const string ArchRivalBetWon = "ARCH_RIVAL/won_bet";
    public const string ArchRivalBetLost = "ARCH_RIVAL/lost_bet";
    public const string ArchRivalStrength = "ARCH_RIVAL/strength";
    public const string ArchRivalTooStrong = "ARCH_RIVAL/too_strong";
    public const string ArchRivalShare = "ARCH_RIVAL/share";
    public const string ArchRivalBrokenWord = "ARCH_RIVAL/broken_word";

    // All other rulers. The first ones begin the names of several texts
    public const string Ruler = "RULER/";
    public const string RulerLine = "RULER/line_";
    public const string RulerAnswer = "RULER/answer_";
    public const string RulerEffect = "RULER/effect_";
    public const string RulerTaste = "RULER/taste_";
    public const string RulerWouldEnvy = "RULER/would_envy";
    public const string RulerWouldCheer = "RULER/would_cheer";
    public const string RulerPlea = "RULER/plea";
    public const string RulerPaysForIt = "RULER/pays_for_it";
    public const string RulerGrudge = "RULER/grudge";
    public const string RulerPromise = "RULER/promise_";
    public const string RulerAnswerWithin = "RULER/answer_within";
    public const string RulerMission = "RULER/for_mission";
    public const string RulerWouldBring = "RULER/would_bring";
    public const string RulerBrings = "RULER/brings";
    public const string RulerPrize = "RULER/prize";
    public const string RulerFriends = "RULER/friends";
    public const string RulerWouldLoseTrust = "RULER/would_lose_trust";
    public const string RulerLosesTrust = "RULER/loses_trust";

    // Who could be the next ally
    public const string NextAllies = "ALLIES/next";
    public const string MissionWouldWait = "ALLIES/mission_would_wait";
    public const string SendToAlly = "ALLIES/send";
    public const string WinAlliesAtOnce = "ALLIES/win_at_once";
    public const string SendSomeToAlly = "ALLIES/send_some";
    public const string SendMoreToAlly = "ALLIES/send_more";
    public const string ManyAlliesTakeTime = "ALLIES/take_time";
    public const string AllyIsComing = "ALLIES/is_coming";
    public const string AlliesSoon = "ALLIES/soon";
    public const string WouldReturn = "ALLIES/would_return";
    public const string WouldBringMoney = "ALLIES/would_bring";
    public const string WouldStayHome = "ALLIES/would_stay_home";
    public const string HardlyKnowsYou = "ALLIES/hardly_knows_you";

    // What an ally would like. The first two begin the names of several texts
    public const string AllyWishes = "ALLIES/wishes_";
    public const string GrantWish = "ALLIES/grant_";
    public const string WishEndsIn = "ALLIES/wish_ends_in";
    public const string LastWish = "ALLIES/last_wish";
    public const string WishPays = "ALLIES/wish_pays";
    public const string WishSends = "ALLIES/wish_sends";
    public const string WishInVain = "ALLIES/wish_in_vain";
    public const string LastWishInVain = "ALLIES/last_wish_in_vain";

    // Researchers abroad
    public const string ForEachResearcher = "MISSIONS/for_each";
    public const string Business = "MISSIONS/business";
    public const string Theft = "MISSIONS/theft";
    public const string Send = "MISSIONS/send";
    public const string About = "MISSIONS/about";
    public const string MoneyGain = "MISSIONS/money";
    public const string GoodsGain = "MISSIONS/goods";
    public const string RelationGain = "MISSIONS/relation";
    public const string TheftWorks = "MISSIONS/works";
    public const string TheftSeen = "MISSIONS/seen";
    public const string TheftCaught = "MISSIONS/are_caught";

    // The card that sends them
    public const string BusinessIn = "MISSIONS/business_in";
    public const string TheftIn = "MISSIONS/theft_in";
    public const string HowMany = "MISSIONS/how_many";
    public const string RulerHasChanged = "MISSIONS/ruler_has_changed";
    public const string Cancel = "MISSIONS/cancel";

    // What came of it
    public const string BusinessDone = "MISSIONS/business_done";
    public const string BusinessDoneWithoutFriends = "MISSIONS/business_done_without_friends";
    public const string TheftDone = "MISSIONS/theft_done";
    public const string TheftWasSeen = "MISSIONS/was_seen";
    public const string TheyWereCaught = "MISSIONS/caught";

    // Thanks
    public const string IsFree = "RELATION/is_free";
    public const string AreFree = "RELATION/are_free";
    public const string ThanksForFreedom = "RELATION/thanks_for_freedom";
    public const string ThanksOfSeveral = "RELATION/thanks_for_freedom_several";
    public const string IsAllyNow = "RELATION/is_ally_now";
    public const string RivalIsAllyNow = "RELATION/rival_is_ally_now";
    public const string IsAllyToo = "RELATION/is_ally_too";
    public const string HalfOfWorld = "RELATION/half_of_world";
    public const string NewAlly = "RELATION/new_ally";
    public const string NoAllyAnyMore = "RELATION/no_ally_any_more";
    public const string GiftFrom = "RELATION/gift";
    public const string GiftFromOwnPeople = "RELATION/gift_of_own_people";

    public const string BuyResources = "RESOURCE_TRADE/buy_resources";
}
