using Engine.Screens;
using Engine.Widgets;
using Foundation.Time;

namespace Samples.Screens;

/// <summary>A screen that needs a moment before it can be shown.</summary>
public sealed class DemoGameScreen : BaseScreen
{
    private IDemoScreensManager _demoScreensManager = null!;

    public required Button MainMenuButton { get; set; }

    public void Construct(IDemoScreensManager demoScreensManager) => _demoScreensManager = demoScreensManager;

    public Task Init(float delay, CancellationToken token = default) => Delay.Real(delay, token).AsTask();

    protected override void WhenCreated() => MainMenuButton.OnClick += OnMainMenuButtonClick;

    private void OnMainMenuButtonClick()
    {
        _demoScreensManager.OpenMainScreen();
        CloseAsync().Forget();
    }
}
