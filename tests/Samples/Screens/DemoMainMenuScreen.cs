using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;

namespace Samples.Screens;

/// <summary>A menu that stays open, with a note to wait, until the game screen is ready.</summary>
public sealed partial class DemoMainMenuScreen : BaseScreen
{
    private const float PreparingSeconds = 2;

    [Service] private IDemoScreensManager _demoScreensManager;

    public required Button PlayButton { get; set; }
    public required SceneObject WaitPopUp { get; set; }

    public override Task OpenAsync(CancellationToken token = default)
    {
        WaitPopUp.Active = false;
        return base.OpenAsync(token);
    }

    protected override void WhenCreated() => PlayButton.OnClick += OnPlayButtonClick;

    private void OnPlayButtonClick() => Play().Forget();

    private async Task Play()
    {
        WaitPopUp.Active = true;
        await _demoScreensManager.OpenGameScreen(PreparingSeconds);
        WaitPopUp.Active = false;
        await CloseAsync();
    }
}
