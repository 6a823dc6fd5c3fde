namespace Client;

public static partial class Terms
{
    public const string ArmyRank = "HUD/army_rank";
    public const string AllArmies = "HUD/all_armies";
    public const string AllArmiesAbout = "HUD/all_armies_about";
    public const string ArmyRankAbout = "HUD/army_rank_about";
    public const string ArmyRankIsNew = "HUD/army_rank_is_new";
    public const string ShareOfWorldAbout = "HUD/share_of_world_about";
    public const string ResourceStore = "HUD/resource_store";
    public const string ResourceStoreFull = "HUD/resource_store_full";
    public const string ResourceIncome = "HUD/resource_income";
    public const string ResourceNotMade = "HUD/resource_not_made";
    public const string StoreFull = "HUD/store_full";
    public const string IdleFleets = "HUD/idle_fleets";
    public const string Political = "HUD/political";
    public const string Religion = "HUD/religion";
    public const string GiftOfFollowers = "HUD/gift_of_followers";
    public const string Missions = "HUD/missions";
    public const string MissionDone = "MISSIONS/done";
    public const string MissionsCompleted = "MISSIONS/several_done";
    public const string MissionsMove = "MISSIONS/several_move";
    public const string MissionProgress = "MISSIONS/progress";
    public const string MoreNotices = "NOTICES/more";
    public const string Pause = "HUD/pause";
    public const string NormalSpeed = "HUD/speed_1";
    public const string FastSpeed = "HUD/speed_2";
    public const string FastestSpeed = "HUD/speed_3";
    public const string SpeedLocked = "HUD/speed_locked";
}
