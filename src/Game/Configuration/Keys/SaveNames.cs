namespace Game.Configuration.Keys;

/// <summary>Names of the records and files that hold saved games.</summary>
public static class SaveNames
{
    public const string Index = "SavingsInfo";
    public const string World = "WorldDataSave";
    public const string Global = "GlobalSaveData";
    public const string Achievements = "achievement_progress.dat";
}
