using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.Economy.Shops;
using Game.Military.Armies;

namespace Client.Screens.Army;

/// <summary>Builds rocket systems, air defences and submarines. Hidden for all other armies.</summary>
public sealed partial class SelectedArmyWorldMapArmyShop : Widget
{
    private readonly FactsView<IGameArmyData> _army = new();
    private readonly PurchaseRow _row = new();
    [Service] private IWorldCountryShop _shop;

    public SelectedArmyWorldMapArmyShop()
    {
        _army.Show(ArmyFacts.Icon, _row.IconImage);
        _army.Show(ArmyFacts.Name, _row.NameText);
        _army.Show(ArmyFacts.Description, _row.AboutText);
        _army.Show(ArmyFacts.OnMap, _row.GainText);
        _row.AboutText.Lines = 2;
        _row.Button.Verb = Terms.Build;
        Add(_row);
        Add(_army);
    }

    public void Show(IGameArmyData army)
    {
        Active = army is IGameWorldMapArmyData;
        if (!Active)
            return;

        _army.Init(army);
        _row.Button.Purchase = _shop.Sell(new WorldMapArmyShopItemData(army.OwnerCountryKey, army.Key));
    }
}
