namespace Game.Progress.Leaders;

/// <summary>The three kinds of leaders, told apart by the first number in their keys.</summary>
public static class LeadersSettings
{
    /// <summary>Each country offers one of each kind.</summary>
    public const int LeadersCount = 3;

    /// <summary>The name of the kind, by the number.</summary>
    public static IReadOnlyDictionary<string, string> LeadersLocalizationKeysByIntKey { get; } = new Dictionary<string, string>
    {
        ["0"] = "business_leader",
        ["1"] = "military_leader",
        ["2"] = "religion_leader",
    };

    /// <summary>The kind of skill that a leader has.</summary>
    public static SkillType SkillTypeOf(string leaderKey) => leaderKey.FirstOrDefault(char.IsAsciiDigit) switch
    {
        '0' => SkillType.Production,
        '1' => SkillType.Military,
        '2' => SkillType.Influence,
        _ => SkillType.None,
    };
}
