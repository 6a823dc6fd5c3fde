namespace Client;

public static partial class Terms
{
    public const string You = "WAR/you";
    public const string YouWin = "WAR/you_win";
    public const string YouLose = "WAR/you_lose";
    public const string YouLost = "WAR/you_lost";
    public const string YouWon = "WAR/you_won";
    public const string Even = "WAR/even";

    // Nobody attacks a new player
    public const string Peace = "WAR/peace";
    public const string PeaceAbout = "WAR/peace_about";
    public const string PeaceIsOver = "WAR/peace_is_over";
    public const string ColoniesInReach = "WAR/colonies_in_reach";
    public const string FriendsInReach = "WAR/friends_in_reach";
    public const string StrongestBeside = "WAR/strongest_beside";
    public const string StrongerBeside = "WAR/stronger_beside";
    public const string HireWhileCalm = "WAR/hire_while_calm";
    public const string KeepMoneyReady = "WAR/keep_money_ready";
    public const string WinFirstColony = "WAR/win_first_colony";
    public const string DrillsBecause = "WAR/drills_because";
    public const string TrainsRecruits = "WAR/trains_recruits";
    public const string StrengthenCountry = "WAR/strengthen_country";

    // Somebody prepares to attack the player
    public const string AttackAhead = "WAR/attack_ahead";
    public const string Excuse = "WAR/excuse_";
    public const string WhyAttack = "WAR/why_";
    public const string WouldFall = "WAR/would_fall";
    public const string WouldHold = "WAR/would_hold";
    public const string WouldEndGame = "WAR/would_end_game";
    public const string AttackExpectedIn = "WAR/attack_expected_in";
    public const string FallsIn = "WAR/falls_in";
    public const string HoldsIn = "WAR/holds_in";
    public const string FriendInDanger = "WAR/friend_in_danger";
    public const string StrikeFirstWithin = "WAR/strike_first_within";
    public const string CalledOff = "WAR/called_off";
    public const string ArmyTurnsBack = "WAR/army_turns_back";
    public const string SendEnough = "WAR/send_enough";
    public const string MakeRoom = "WAR/make_room";
    public const string HireThere = "WAR/hire_there";
    public const string AttackFirst = "WAR/attack_first";
    public const string MakePeace = "WAR/make_peace";
    public const string PeaceForWord = "WAR/peace_for_word";
    public const string PeaceForExplorers = "WAR/peace_for_explorers";
    public const string PeaceCallsBack = "WAR/peace_calls_back";
    public const string PeaceForTicket = "WAR/peace_for_ticket";
    public const string PeaceByCourier = "WAR/peace_by_courier";
    public const string PeaceInHaste = "WAR/peace_in_haste";
    public const string PeaceHires = "WAR/peace_hires";
    public const string PeaceIsMade = "WAR/peace_is_made";
    public const string PeaceNeedsMore = "WAR/peace_needs_more";
    public const string PeaceTooLate = "WAR/peace_too_late";
    public const string PeaceIsComing = "WAR/peace_is_coming";
    public const string PeaceIn = "WAR/peace_in";
    public const string PeaceComesFirst = "WAR/peace_comes_first";
    public const string IfItFalls = "WAR/if_it_falls";
    public const string MissionsFall = "WAR/missions_fall";
    public const string EarnedBackIn = "WAR/earned_back_in";
    public const string EnoughMoneyIn = "WAR/enough_money_in";
    public const string NotEnoughInTime = "WAR/not_enough_in_time";
    public const string FightsWon = "WAR/fights_won";
    public const string HireEnough = "WAR/hire_enough";
    public const string HireAndWin = "WAR/hire_and_win";
    public const string NeedsMoreSoldiers = "WAR/needs_more_soldiers";
    public const string DecideLater = "WAR/decide_later";
    public const string YoursUntilFight = "WAR/yours_until_fight";
    public const string EnoughThere = "WAR/enough_there";
    public const string MoreWarnings = "WAR/more_warnings";
    public const string FewerWarnings = "WAR/fewer_warnings";

    // Before the war
    public const string ForecastWin = "WAR/forecast_win";
    public const string ForecastLose = "WAR/forecast_lose";
    public const string ForecastLosses = "WAR/forecast_losses";
    public const string ForecastNoLosses = "WAR/forecast_no_losses";
    public const string Loses = "WAR/loses";
    public const string PowerOfHelp = "WAR/power_of_help";
    public const string PowerWithHelp = "WAR/power_with_help";
    public const string StrengthenArmy = "WAR/strengthen_army";
    public const string StrengthenThatArmy = "WAR/strengthen_that_army";
    public const string UnitByUnit = "WAR/unit_by_unit";
    public const string CostsRelation = "WAR/costs_relation";
    public const string CostsRelationEitherWay = "WAR/costs_relation_either_way";
    public const string Take = "WAR/take";
    public const string TakeNote = "WAR/take_note";
    public const string TakeEmpireNote = "WAR/take_empire_note";
    public const string TakeFreesNote = "WAR/take_frees_note";
    public const string FreeCountry = "WAR/free";
    public const string FreeNoteWithRelation = "WAR/free_note_with_relation";
    public const string NewRuler = "WAR/new_ruler";
    public const string NoSoldiers = "NO_SOLDIERS_NOTIFICATION_TEXT";

    // After the battle
    public const string BattleFor = "WAR/battle_for";
    public const string Victory = "WAR/victory";
    public const string Defeat = "WAR/defeat";
    public const string Taken = "WAR/taken";
    public const string TakenWithColonies = "WAR/taken_with_colonies";
    public const string TakenFromColonies = "WAR/taken_from_colonies";
    public const string PowerLeft = "WAR/power_left";
    public const string EachMinute = "WAR/each_minute";
    public const string WorthOfGoods = "WAR/worth_of_goods";
    public const string NeighbourAfraid1 = "WAR/neighbour_afraid_1";
    public const string NeighbourAfraid2 = "WAR/neighbour_afraid_2";
    public const string NeighbourAfraid3 = "WAR/neighbour_afraid_3";
    public const string NeighbourAfraid4 = "WAR/neighbour_afraid_4";
    public const string NeighbourAfraid5 = "WAR/neighbour_afraid_5";
    public const string NeighbourAfraid6 = "WAR/neighbour_afraid_6";
    public const string NeighbourAfraid7 = "WAR/neighbour_afraid_7";
    public const string NeighbourAfraid8 = "WAR/neighbour_afraid_8";
    public const string NeighbourAfraid9 = "WAR/neighbour_afraid_9";
    public const string NeighbourCalm1 = "WAR/neighbour_calm_1";
    public const string NeighbourCalm2 = "WAR/neighbour_calm_2";
    public const string NeighbourCalm3 = "WAR/neighbour_calm_3";
    public const string NeighbourCalm4 = "WAR/neighbour_calm_4";
    public const string NeighbourCalm5 = "WAR/neighbour_calm_5";
    public const string NeighbourCalm6 = "WAR/neighbour_calm_6";
    public const string NeighbourCalm7 = "WAR/neighbour_calm_7";
    public const string NeighbourCalm8 = "WAR/neighbour_calm_8";
    public const string NeighbourCalm9 = "WAR/neighbour_calm_9";
    public const string Freed = "WAR/freed";
    public const string HeldOut = "WAR/held_out";
    public const string Lost = "WAR/lost";
    public const string CountOfUnits = "WAR/count_of_units";
    public const string UnitsAndSaved = "WAR/units_and_saved";
    public const string BroughtHome = "WAR/brought_home";
    public const string FoundOnRetreat = "WAR/found_on_retreat";

    // A country of the player was attacked
    public const string AttackRepelled = "WAR/attack_repelled";
    public const string LossesOfBoth = "WAR/losses_of_both";
    public const string ColonyFactories = "WAR/colony_factories";
    public const string ColonyIncome = "WAR/colony_income";
    public const string ColonyLost = "WAR/colony_lost";
    public const string ColonyLostText = "WAR/colony_lost_text";
    public const string ColonyLaunchers = "WAR/colony_launchers";
    public const string ColonyMissions = "WAR/colony_missions";
    public const string ColonySurvivors = "WAR/colony_survivors";
    public const string ColonyResources = "WAR/colony_resources";
    public const string ShowColony = "WAR/show_colony";
}
