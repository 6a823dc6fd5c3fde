namespace Client.Advertising;

/// <inheritdoc cref="IAdsProvider"/>
/// <remarks>There is nothing to watch in this game, so every reward is earned at once.</remarks>
public sealed class AdsProvider : IAdsProvider
{
    public void ShowReward(string placement, Action<bool>? onCompleted) => onCompleted?.Invoke(true);
}
