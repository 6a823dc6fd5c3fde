namespace Client;

public static partial class Terms
{
    public const string OfArmyPower = "BATTLE/of_army_power";
    public const string SkipBattle = "BATTLE/skip";
}
