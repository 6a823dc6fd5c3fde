using System.Numerics;
using Client.Screens.Trade;
using Client.Widgets;
using Engine.Widgets;
using Game.Economy.Trading;

namespace Client.Shell;

public partial interface IGameplayPopUpsManager
{
    void ShowTradingMissionCompletedPopUp(TradingMissionData mission);
}

public sealed partial class GameplayPopUpsManager
{
    /// <summary>Where fleets come home: low at the right, so that they cover neither the middle of the map nor what stands on a sheet.</summary>
    public CardFan Harbour { get; } = new() { Anchors = Anchors.BottomRight, Offset = new Vector2(-120, 84), Width = 400, Height = 72 };

    public void ShowTradingMissionCompletedPopUp(TradingMissionData mission) =>
        Show<PlayerTradingMissionCompletedPopup>(popUp => popUp.Init(mission), isSingle: false, Harbour);
}
