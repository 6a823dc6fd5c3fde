namespace Client;

public static partial class Terms
{
    public const string FirstSteps = "LESSON/first_steps";
    public const string TradeLesson = "LESSON/trade";
    public const string ArmyLesson = "LESSON/navy";
    public const string LessonNext = "LESSON/next";
    public const string LessonSkip = "LESSON/skip";
    public const string KnowSuchGames = "LESSON/know_such_games";

    public const string LessonOnlyLight = "LESSON/only_light";
    public const string LessonJustWatch = "LESSON/just_watch";
    public const string ShowMe = "LESSON/show_me";
    public const string OfferTrade = "LESSON/offer_trade";
    public const string OfferTradeAbout = "LESSON/offer_trade_about";
    public const string OfferNavy = "LESSON/offer_navy";
    public const string OfferNavyAbout = "LESSON/offer_navy_about";

    public const string LessonHowToWin = "LESSON/how_to_win";
    public const string LessonClickNeighbour = "LESSON/click_neighbour";
    public const string LessonExplore = "LESSON/explore";
    public const string LessonExplorersGone = "LESSON/explorers_gone";
    public const string LessonExplored = "LESSON/explored";
    public const string LessonMet = "LESSON/met";
    public const string LessonForecast = "LESSON/forecast";
    public const string LessonColony = "LESSON/colony";
    public const string LessonCloseSheet = "LESSON/close_sheet";
    public const string LessonLetter = "LESSON/letter";
    public const string LessonReadLetter = "LESSON/read_letter";
    public const string LessonLetterTab = "LESSON/letter_tab";
    public const string LessonAnswer = "LESSON/answer";
    public const string LessonFriend = "LESSON/friend";
    public const string LessonOpenHome = "LESSON/open_home";
    public const string LessonBuild = "LESSON/build";
    public const string LessonBuildTab = "LESSON/build_tab";
    public const string LessonUpgrade = "LESSON/upgrade";
    public const string LessonTemple = "LESSON/temple";
    public const string LessonReligionMap = "LESSON/religion_map";
    public const string LessonCollect = "LESSON/collect";
    public const string LessonHire = "LESSON/hire";
    public const string LessonAttack = "LESSON/attack";
    public const string LessonRatherPeace = "LESSON/rather_peace";
    public const string LessonAttackByFaithful = "LESSON/attack_by_faithful";
    public const string LessonTake = "LESSON/take";
    public const string LessonOpenColony = "LESSON/open_colony";
    public const string LessonEnd = "LESSON/end";
    public const string LessonWon = "LESSON/won";

    public const string LessonSendFleet = "LESSON/send_fleet";
    public const string LessonFleetBack = "LESSON/fleet_back";
    public const string LessonLearn = "LESSON/learn";
    public const string LessonImproveFleets = "LESSON/improve_fleets";
    public const string LessonTicket = "LESSON/ticket";
    public const string TradeLearned = "LESSON/trade_learned";

    public const string LessonSubmarine = "LESSON/submarine";
    public const string LessonTreasure = "LESSON/treasure";
    public const string LessonOpenTreasure = "LESSON/open_treasure";
    public const string LessonTurnDrums = "LESSON/turn_drums";
    public const string LessonTakeTreasure = "LESSON/take_treasure";
    public const string NavyLearned = "LESSON/navy_learned";

    public const string HintSoldiers = "HINT/soldiers";
    public const string HintSoldiersAbout = "HINT/soldiers_about";
    public const string HintTrade = "HINT/trade";
    public const string HintTradeAbout = "HINT/trade_about";
    public const string HintScience = "HINT/science";
    public const string HintScienceAbout = "HINT/science_about";
    public const string HintManagers = "HINT/managers";
    public const string HintManagersAbout = "HINT/managers_about";
    public const string HintAllies = "HINT/allies";
    public const string HintAlliesAbout = "HINT/allies_about";
    public const string HintCountries = "HINT/countries";
    public const string HintCountriesAbout = "HINT/countries_about";
    public const string HintDecrees = "HINT/decrees";
    public const string HintDecreesAbout = "HINT/decrees_about";
}
