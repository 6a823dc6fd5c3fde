namespace Client.Advertising;

/// <summary>Shows what the player watches for a reward.</summary>
public interface IAdsProvider
{
    /// <param name="placement">Where the player was asked.</param>
    /// <param name="onCompleted">Hears exactly once whether the reward is earned.</param>
    void ShowReward(string placement, Action<bool>? onCompleted);
}
