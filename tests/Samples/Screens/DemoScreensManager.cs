using Engine.Screens;
using Foundation.Time;

namespace Samples.Screens;

/// <inheritdoc cref="IDemoScreensManager"/>
public sealed class DemoScreensManager : BaseScreenManager, IDemoScreensManager
{
    public void OpenMainScreen() => GetScreen<DemoMainMenuScreen>()?.OpenAsync().Forget();

    public async Task OpenGameScreen(float delay, CancellationToken token = default)
    {
        if (GetScreen<DemoGameScreen>() is not { } screen)
            return;

        await screen.Init(delay, token);
        screen.OpenAsync(token).Forget();
    }
}
