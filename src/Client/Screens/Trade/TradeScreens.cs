using Client.Screens.Trade;
using Game.Economy.Trading;

namespace Client.Shell;

public partial interface IGameplayPopUpsManager
{
    void ShowTradingMissionCompletedPopUp(TradingMissionData mission);
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowTradingMissionCompletedPopUp(TradingMissionData mission) =>
        ShowInLine<PlayerTradingMissionCompletedPopup>(popUp => popUp.Init(mission));
}
