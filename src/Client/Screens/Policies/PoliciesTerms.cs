namespace Client;

public static partial class Terms
{
    public const string ChoosePolicies = "POLICY/choose";
    public const string PoliciesHold = "POLICY/hold";
    public const string LastPolicies = "POLICY/last";
    public const string MoneyPolicies = "POLICY/money";
    public const string TradeAndArmyPolicies = "POLICY/trade_and_army";
    public const string FaithAndWorldPolicies = "POLICY/faith_and_world";
    public const string ChooseCard = "POLICY/choose_card";
    public const string PlaceIsFree = "POLICY/place_is_free";
    public const string LockedPlace = "POLICY/locked_place";
    public const string Confirm = "POLICY/confirm";
    public const string FillPlaces = "POLICY/fill_places";
    public const string Chosen = "POLICY/chosen";
    public const string ChosenTwice = "POLICY/chosen_twice";
    public const string ChosenThrice = "POLICY/chosen_thrice";
    public const string YourPolicies = "POLICY/yours";
    public const string NewPoliciesIn = "POLICY/new_in";
    public const string PoliciesHaveEnded = "POLICY/have_ended";
    public const string PoliciesHaveEndedAndCost = "POLICY/have_ended_and_cost";
}
