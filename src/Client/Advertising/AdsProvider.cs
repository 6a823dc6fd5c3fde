using Client.Audio;
using Foundation.Time;

namespace Client.Advertising;

/// <summary>Shows what the player watches for a reward.</summary>
public interface IAdsProvider
{
    /// <param name="placement">Where the player was asked.</param>
    /// <param name="onCompleted">Hears exactly once whether the reward is earned.</param>
    void ShowReward(string placement, Action<bool>? onCompleted);
}

/// <inheritdoc cref="IAdsProvider"/>
/// <remarks>Nobody advertises in this game. One panel of its own stands for all that would be watched.</remarks>
public sealed class AdsProvider : IAdsProvider
{
    private Engine.Objects.Scenes _scenes = null!;
    private IMusicManager _music = null!;

    public void Construct(Engine.Objects.Scenes scenes, IMusicManager music) => (_scenes, _music) = (scenes, music);

    public void ShowReward(string placement, Action<bool>? onCompleted) => Show(onCompleted).Forget();

    private async Task Show(Action<bool>? onCompleted)
    {
        _music.StopImmediately();
        try
        {
            var isEarned = _scenes.Active is { } scene && await HousePanel.Watch(scene);
            onCompleted?.Invoke(isEarned);
        }
        finally
        {
            _music.ContinueMusic();
        }
    }
}

/// <summary>The moments between two screens at which the house panel may show.</summary>
public static class AdvertisementPlacement
{
    public const string ScreenChangePlacement = "ScreenOpened";
    public const string PopupClosed = "PopupClosed";
}
