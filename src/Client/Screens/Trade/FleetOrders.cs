using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Game.Economy.Trading;
using Game.World.Records;

namespace Client.Screens.Trade;

/// <summary>What fleets are to look for: money, goods or friends. The list, the button for all fleets and the manager who sends them keep to it.</summary>
public sealed class FleetOrders : Box
{
    private static readonly Fact<PlayerData, FleetAim> Aim = new("FleetsAim", (world, _) => world.Trade.Aim, News.Trade);

    private readonly PlayerView _me = new();
    private readonly ToggleGroup _orders = new();
    private WorldSources _world = null!;

    public FleetOrders()
    {
        (Style, Padding) = (BoxStyles.Well with { Radius = 10 }, 3);
        var money = Choice(Terms.SeekMoney, Terms.SeekMoneyAbout, FleetAim.Money);
        var goods = Choice(Terms.SeekGoods, Terms.SeekGoodsAbout, FleetAim.Goods);
        var friends = Choice(Terms.SeekFriends, Terms.SeekFriendsAbout, FleetAim.Friends);
        _me.Follow(Aim, aim => (aim switch { FleetAim.Friends => friends, FleetAim.Goods => goods, _ => money }).IsOn = true);
        Add(new Row { Gap = 4, Children = [money, goods, friends] });
        Add(_me);
    }

    public void Construct(WorldSources world) => _world = world;

    private Toggle Choice(string term, string about, FleetAim aim)
    {
        var button = new Toggle { Term = term, Look = ButtonLook.Filter, Group = _orders, Components = [new TextTooltip { Term = about }] };
        button.OnClick += () => _world.Trade.Aim = aim;
        return button;
    }
}
