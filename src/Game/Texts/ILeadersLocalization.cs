namespace Game.Texts;

/// <summary>The texts of leaders.</summary>
public interface ILeadersLocalization
{
    string? GetLeaderNameLocalization(string leaderKey);

    string? GetLeaderNicknameLocalization(string leaderKey);

    string? GetLeaderStoryLocalization(string leaderKey);

    string? GetLeaderSloganLocalization(string leaderKey);

    string? GetLeaderDescriptionLocalization(string leaderKey);

    /// <summary>The leader in three words.</summary>
    string? GetLeaderCharacteristicLocalization(string leaderKey);
}
