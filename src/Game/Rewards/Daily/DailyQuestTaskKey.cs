namespace Game.Rewards.Daily;

/// <summary>What a daily quest can ask for.</summary>
public enum DailyQuestTaskKey
{
    CaptureCountry = 0,
    BuyChurch = 1,
    SpendAdTicket = 2,
    MakeBuildingUpgrade = 3,
    MakeArmyUpgrade = 4,
    StartTradeMission = 5,
}
