namespace Game.Progress.Achievements;

/// <summary>The achievements. Saves hold each by its number, so new ones come last.</summary>
public enum Achievement
{
    None,
    CONQUER_COUNTRY,
    START_TRADE_MISSION,
    EXPLORE_COUNTRY,
    BUILD_PRODUCTION_BUILDING,
    MAKE_BUILDING_UPGRADE,
    MAKE_REVOLT_IN_COUNTRY,

    /// <summary>Counts the money, not the loans.</summary>
    TAKE_A_LOAN,

    COMPLETE_MISSION,
    BUY_CHURCH,
    BUILD_BUSINESS_BUILDING,
    BUILD_CULTURE_BUILDING,
    MAKE_COUNTRY_UPGRADE,
    MAKE_ARMY_UPGRADE,

    /// <summary>Hired soldiers.</summary>
    GENERAL_1,

    /// <summary>Has every kind of unit in one army.</summary>
    GENERAL_2,

    /// <summary>Has trained a kind of unit to its highest level.</summary>
    GENERAL_3,

    SUBMARINE_1,
    ARTILLERY_1,
    AA_1,
    SOCIAL_1,
    SOCIAL_2,
    MILITARY_POWER_1,
    MILITARY_POWER_2,
    MILITARY_POWER_3,
    MILITARY_POWER_4,
    MILITARY_POWER_5,
    MILITARY_POWER_6,
    MILITARY_POWER_7,
    MILITARY_POWER_8,
    MILITARY_POWER_9,
}

/// <summary>The player's progress in all achievements, over all his games.</summary>
public sealed class AchievementSaveData
{
    public List<AchievementCompleteData> AchievementCompleteData { get; set; } = [];
    public List<AchievementProgressData> AchievementProgressDatas { get; set; } = [];

    public int GetAchievementProgressValue(Achievement achievement) => Find(achievement)?.ProgressionValue ?? 0;

    public bool IsAchievementCompleted(Achievement achievement, int step) =>
        AchievementCompleteData.Exists(known => known.IsCompleted && known.Key == KeyOf(achievement, step));

    /// <summary>Completes every step up to the new value.</summary>
    public void AddAchievementProgressValue(Achievement achievement, int value)
    {
        if (Find(achievement) is not { } progress)
            AchievementProgressDatas.Add(progress = new AchievementProgressData { Achievement = achievement });

        progress.ProgressionValue = (int)Math.Min((long)progress.ProgressionValue + value, int.MaxValue);
        foreach (var step in AchievementSteps.Of(achievement))
            if (step <= progress.ProgressionValue && !IsAchievementCompleted(achievement, step))
                AchievementCompleteData.Add(new AchievementCompleteData { Key = KeyOf(achievement, step), IsCompleted = true });
    }

    private static string KeyOf(Achievement achievement, int step) => $"{achievement}_{step}";

    private AchievementProgressData? Find(Achievement achievement) =>
        AchievementProgressDatas.Find(progress => progress.Achievement == achievement);
}

public sealed class AchievementProgressData
{
    public Achievement Achievement { get; set; }
    public int ProgressionValue { get; set; }
}

public sealed class AchievementCompleteData
{
    /// <summary>The achievement and its step, such as CONQUER_COUNTRY_10.</summary>
    public string Key { get; set; } = "";

    public bool IsCompleted { get; set; }
}

/// <summary>The counts at which an achievement is announced.</summary>
public static class AchievementSteps
{
    private static readonly int[] Once = [1];
    private static readonly int[] Rarely = [1, 5, 10, 25, 50];
    private static readonly int[] Often = [1, 10, 50, 100, 500];

    public static IReadOnlyList<int> Of(Achievement achievement) => achievement switch
    {
        Achievement.CONQUER_COUNTRY => [1, 10, 25, 50, 100, 200],
        Achievement.EXPLORE_COUNTRY => [1, 10, 25, 50, 100],
        Achievement.TAKE_A_LOAN => [1_000, 10_000, 100_000, 1_000_000],
        Achievement.MAKE_REVOLT_IN_COUNTRY or Achievement.COMPLETE_MISSION => Rarely,
        >= Achievement.START_TRADE_MISSION and <= Achievement.MAKE_ARMY_UPGRADE => Often,
        _ => Once,
    };
}
