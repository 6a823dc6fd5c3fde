namespace Client;

public static partial class Terms
{
    public const string You = "WAR/you";
    public const string YouWin = "WAR/you_win";
    public const string YouLose = "WAR/you_lose";
    public const string YouLost = "WAR/you_lost";
    public const string YouWon = "WAR/you_won";
    public const string Even = "WAR/even";

    // Somebody prepares to attack the player
    public const string AttackAhead = "WAR/attack_ahead";
    public const string AttackAheadText = "WAR/attack_ahead_text";
    public const string AttackFromUnknownText = "WAR/attack_from_unknown_text";
    public const string AttackExpectedIn = "WAR/attack_expected_in";
    public const string Attacker = "WAR/attacker";
    public const string Target = "WAR/target";
    public const string Defend = "WAR/defend";
    public const string MoreWarnings = "WAR/more_warnings";
    public const string FewerWarnings = "WAR/fewer_warnings";

    // Before the war
    public const string ForecastWin = "WAR/forecast_win";
    public const string ForecastLose = "WAR/forecast_lose";
    public const string ForecastLosses = "WAR/forecast_losses";
    public const string ForecastNoLosses = "WAR/forecast_no_losses";
    public const string Loses = "WAR/loses";
    public const string PowerWithHelp = "WAR/power_with_help";
    public const string StrengthenArmy = "WAR/strengthen_army";
    public const string StrengthenThatArmy = "WAR/strengthen_that_army";
    public const string UnitByUnit = "WAR/unit_by_unit";
    public const string CostsRelation = "WAR/costs_relation";
    public const string CostsRelationEitherWay = "WAR/costs_relation_either_way";
    public const string Take = "WAR/take";
    public const string TakeNote = "WAR/take_note";
    public const string FreeCountry = "WAR/free";
    public const string FreeNoteWithRelation = "WAR/free_note_with_relation";
    public const string NoSoldiers = "NO_SOLDIERS_NOTIFICATION_TEXT";

    // After the battle
    public const string BattleFor = "WAR/battle_for";
    public const string Victory = "WAR/victory";
    public const string Defeat = "WAR/defeat";
    public const string Taken = "WAR/taken";
    public const string Freed = "WAR/freed";
    public const string HeldOut = "WAR/held_out";
    public const string Lost = "WAR/lost";
    public const string LostAndSaved = "WAR/lost_and_saved";
    public const string BroughtHome = "WAR/brought_home";
    public const string FoundOnRetreat = "WAR/found_on_retreat";

    // A country of the player was attacked
    public const string AttackRepelled = "WAR/attack_repelled";
    public const string LossesOfBoth = "WAR/losses_of_both";
    public const string ColonyFactories = "WAR/colony_factories";
    public const string ColonyIncome = "WAR/colony_income";
    public const string ColonyLost = "WAR/colony_lost";
    public const string ColonyLostText = "WAR/colony_lost_text";
    public const string ColonyResources = "WAR/colony_resources";
    public const string ShowColony = "WAR/show_colony";
}
