namespace Client;

public static partial class Terms
{
    public const string FirstSteps = "LESSON/first_steps";
    public const string TradeLesson = "LESSON/trade";
    public const string ArmyLesson = "LESSON/navy";
    public const string LessonNext = "LESSON/next";
    public const string LessonSkip = "LESSON/skip";
    public const string LeaveLesson = "LESSON/leave";

    public const string LessonBegins = "LESSON/begins";
    public const string LessonOnlyLight = "LESSON/only_light";
    public const string LessonJustWatch = "LESSON/just_watch";

    public const string LessonHowToWin = "LESSON/how_to_win";
    public const string LessonClickNeighbour = "LESSON/click_neighbour";
    public const string LessonExplore = "LESSON/explore";
    public const string LessonExplorersGone = "LESSON/explorers_gone";
    public const string LessonExplored = "LESSON/explored";
    public const string LessonMet = "LESSON/met";
    public const string LessonForecast = "LESSON/forecast";
    public const string LessonColony = "LESSON/colony";
    public const string LessonCloseSheet = "LESSON/close_sheet";
    public const string LessonOpenHome = "LESSON/open_home";
    public const string LessonBuild = "LESSON/build";
    public const string LessonBuildTab = "LESSON/build_tab";
    public const string LessonUpgrade = "LESSON/upgrade";
    public const string LessonTemple = "LESSON/temple";
    public const string LessonReligionMap = "LESSON/religion_map";
    public const string LessonCollect = "LESSON/collect";
    public const string LessonHire = "LESSON/hire";
    public const string LessonAttack = "LESSON/attack";
    public const string LessonTake = "LESSON/take";
    public const string LessonOpenColony = "LESSON/open_colony";
    public const string LessonEnd = "LESSON/end";
    public const string LessonWon = "LESSON/won";

    public const string LessonSendFleet = "LESSON/send_fleet";
    public const string LessonFleetBack = "LESSON/fleet_back";
    public const string LessonLearn = "LESSON/learn";
    public const string LessonMoreExplorers = "LESSON/more_explorers";
    public const string LessonOffice = "LESSON/office";
    public const string LessonTicket = "LESSON/ticket";
    public const string TradeLearned = "LESSON/trade_learned";

    public const string LessonSubmarine = "LESSON/submarine";
    public const string LessonTreasure = "LESSON/treasure";
    public const string LessonOpenTreasure = "LESSON/open_treasure";
    public const string LessonTurnDrums = "LESSON/turn_drums";
    public const string LessonTakeTreasure = "LESSON/take_treasure";
    public const string NavyLearned = "LESSON/navy_learned";
}
