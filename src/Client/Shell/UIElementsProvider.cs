using Client.Hud;
using Client.Screens.Trade;
using Client.Screens.World;
using Client.Widgets;
using Engine.Screens;
using Foundation.Services;

namespace Client.Shell;

/// <summary>Knows what is open over the map.</summary>
public interface IUIElementsProvider
{
    IReadOnlyList<IScreen> GetAllOpenedScreens();

    IReadOnlyList<BasePopUp> GetAllActivePopups();

    /// <summary>
    /// Whether nothing but the frame around the map is open. Cards about what has come home don't count: in a busy game there is always
    /// one.
    /// </summary>
    bool IsAllScreensExceptMainAndPopupsClosed { get; }
}

/// <inheritdoc cref="IUIElementsProvider"/>
public sealed partial class UIElementsProvider : IUIElementsProvider
{
    [Service] private IGameplayScreensManager _screens;
    [Service] private IGameplayPopUpsManager _popUps;

    public bool IsAllScreensExceptMainAndPopupsClosed =>
        _popUps.AllOpenedPopUps.All(static popUp =>
            popUp is PlayerTradingMissionCompletedPopup or ExploringCountryCompletedPopUp or ArrivalsPopUp)
        && _screens.AllOpenedScreens.All(static screen => screen is GameplayScreen);

    public IReadOnlyList<IScreen> GetAllOpenedScreens() => _screens.AllOpenedScreens;

    public IReadOnlyList<BasePopUp> GetAllActivePopups() => _popUps.AllOpenedPopUps;
}
