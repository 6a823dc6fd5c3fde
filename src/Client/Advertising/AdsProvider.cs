using Foundation.Time;

namespace Client.Advertising;

/// <inheritdoc cref="IAdsProvider"/>
/// <remarks>Nobody advertises in this game. One panel of its own stands for all that would be watched.</remarks>
public sealed class AdsProvider : IAdsProvider
{
    private Engine.Objects.Scenes _scenes = null!;

    public void Construct(Engine.Objects.Scenes scenes) => _scenes = scenes;

    public void ShowReward(string placement, Action<bool>? onCompleted) => Show(onCompleted).Forget();

    private async Task Show(Action<bool>? onCompleted)
    {
        var isEarned = _scenes.Active is { } scene && await HousePanel.Watch(scene);
        onCompleted?.Invoke(isEarned);
    }
}
