using Client.Hud;
using Engine.Screens;
using Foundation.Time;
using Game.Progress.Tutorial;

namespace Client.Shell;

/// <summary>Tells whether the view of the map is free, for all that waits for it.</summary>
public interface IUIElementsProvider
{
    IReadOnlyList<IScreen> GetAllOpenedScreens();

    IReadOnlyList<BasePopUp> GetAllActivePopups();

    /// <summary>Whether nothing but the frame around the map is open.</summary>
    bool IsAllScreensExceptMainAndPopupsClosed { get; }

    /// <summary>
    /// For news that must not disturb: ends when nothing else is open and no lesson runs. Of several who wait, one finds the view free, and the
    /// next waits until he has closed again.
    /// </summary>
    Task WaitUntilFree(CancellationToken token = default);
}

/// <inheritdoc cref="IUIElementsProvider"/>
public sealed class UIElementsProvider : IUIElementsProvider
{
    private IGameplayScreensManager _screens = null!;
    private IGameplayPopUpsManager _popUps = null!;
    private ITutorialService _tutorial = null!;

    public bool IsAllScreensExceptMainAndPopupsClosed =>
        _popUps.AllOpenedPopUps.Count == 0 && _screens.AllOpenedScreens.All(static screen => screen is GameplayScreen);

    private bool IsFree => IsAllScreensExceptMainAndPopupsClosed && !_tutorial.IsAnyTutorialActive;

    public void Construct(IGameplayScreensManager screens, IGameplayPopUpsManager popUps, ITutorialService tutorial) =>
        (_screens, _popUps, _tutorial) = (screens, popUps, tutorial);

    public async Task WaitUntilFree(CancellationToken token = default)
    {
        // Whoever was first may have opened something in the meantime.
        do
            await Frames.Until(() => IsFree, token);
        while (!IsFree);
    }

    public IReadOnlyList<IScreen> GetAllOpenedScreens() => _screens.AllOpenedScreens;

    public IReadOnlyList<BasePopUp> GetAllActivePopups() => _popUps.AllOpenedPopUps;
}
