namespace Client;

public static partial class Terms
{
    public const string CustomGame = "CUSTOM/custom_game";
    public const string NameOfSetUp = "CUSTOM/name";
    public const string NewSetUp = "CUSTOM/new_set_up";
    public const string ChooseSetUp = "CUSTOM/choose_set_up";
    public const string SetUpNotRead = "CUSTOM/not_read";
    public const string SetUpNotSaved = "CUSTOM/not_saved";
    public const string SetUpNeedsName = "CUSTOM/needs_name";
    public const string SetUpNameTaken = "CUSTOM/name_taken";
    public const string NextDifficulty = "CUSTOM/next_difficulty";
    public const string OpponentNeedsCountry = "CUSTOM/opponent_needs_country";

    public const string ChooseHomeLater = "CUSTOM/choose_home_later";
    public const string ChooseHome = "CUSTOM/choose_home";
    public const string Opponents = "CUSTOM/opponents";
    public const string ClickOpponents = "CUSTOM/click_opponents";
    public const string ClickYourHome = "CUSTOM/click_your_home";
    public const string ClickToOppose = "CUSTOM/click_to_oppose";
    public const string ClickToLead = "CUSTOM/click_to_lead";
    public const string ClickToLeaveOut = "CUSTOM/click_to_leave_out";
    public const string ColoniesOf = "CUSTOM/colonies";
    public const string ChosenColonies = "CUSTOM/chosen";
    public const string DrawnColonies = "CUSTOM/random";
    public const string AddColony = "CUSTOM/add";

    public const string RulesOfGame = "CUSTOM/rules";
    public const string AllExplored = "CUSTOM/all_explored";
    public const string RulesOfMoney = "CUSTOM/rules_money";
    public const string RulesOfWorld = "CUSTOM/rules_world";
    public const string RulesOfJourneys = "CUSTOM/rules_journeys";
    public const string RulesOfColonies = "CUSTOM/rules_colonies";
    public const string AllRulesAsUsual = "CUSTOM/all_as_usual";
    public const string OtherRulesAsUsual = "CUSTOM/others_as_usual";

    /// <summary>After the name of a rule: what it does.</summary>
    public const string RuleAbout = "{0} about";

    public const string RuleStartMoney = "Start Money";
    public const string RuleIncome = "Base Income Multiplier";
    public const string RuleHomeIncome = "Base Player Income";
    public const string RuleColonyIncome = "Base Colonized Income";
    public const string RulePace = "AI Turns";
    public const string RuleFaith = "Influence Multiplier";
    public const string RuleArmyPower = "Army Power Multiplier";
    public const string RuleExploringSpeed = "Exploration Speed";
    public const string RuleExploringReward = "Exploration Income";
    public const string RuleTradeSpeed = "Trade Speed";
    public const string RuleTradePay = "Trade Income";
    public const string RuleFactoryPay = "Production Income";
    public const string RuleFactoryPrice = "Colonized Building Buy Price";
    public const string RuleFactoryUpgradePrice = "Colonized Building Upgrade Price";
    public const string RuleArmyPrice = "Colonized Army Buy Price";
    public const string RuleArmyUpgradePrice = "Colonized Army Upgrade Price";

    public const string HowHard = "CUSTOM/how_hard";
    public const string OthersActMore = "CUSTOM/others_act_more";
    public const string OthersActAsUsual = "CUSTOM/others_act_as_usual";
    public const string OthersActLess = "CUSTOM/others_act_less";
    public const string OthersActHalf = "CUSTOM/others_act_half";
    public const string OthersActThird = "CUSTOM/others_act_third";
    public const string OthersActQuarter = "CUSTOM/others_act_quarter";
    public const string OthersActHardly = "CUSTOM/others_act_hardly";
}
