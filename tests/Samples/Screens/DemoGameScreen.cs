using Engine.Screens;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;

namespace Samples.Screens;

/// <summary>A screen that needs a moment before it can be shown.</summary>
public sealed partial class DemoGameScreen : BaseScreen
{
    [Service] private IDemoScreensManager _demoScreensManager;

    public required Button MainMenuButton { get; set; }

    public Task Init(float delay, CancellationToken token = default) => Delay.Real(delay, token).AsTask();

    protected override void WhenCreated() => MainMenuButton.OnClick += OnMainMenuButtonClick;

    private void OnMainMenuButtonClick()
    {
        _demoScreensManager.OpenMainScreen();
        CloseAsync().Forget();
    }
}
