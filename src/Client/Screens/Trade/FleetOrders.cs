using Client.Views;
using Client.Views.Facts;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Game.World.Records;

namespace Client.Screens.Trade;

/// <summary>What fleets are to look for: money or friends. The list, the button for all fleets and the manager who sends them keep to it.</summary>
public sealed class FleetOrders : Box
{
    private static readonly Fact<PlayerData, bool> SeeksFriends = new("FleetsSeekFriends", (world, _) => world.Trade.SeeksFriends, News.Trade);

    private readonly PlayerView _me = new();
    private readonly ToggleGroup _orders = new();
    private WorldSources _world = null!;

    public FleetOrders()
    {
        (Style, Padding) = (BoxStyles.Well with { Radius = 10 }, 3);
        var money = Choice(Terms.SeekMoney, Terms.SeekMoneyAbout, seeksFriends: false);
        var friends = Choice(Terms.SeekFriends, Terms.SeekFriendsAbout, seeksFriends: true);
        _me.Follow(SeeksFriends, isSo => (isSo ? friends : money).IsOn = true);
        Add(new Row { Gap = 4, Children = [money, friends] });
        Add(_me);
    }

    public void Construct(WorldSources world) => _world = world;

    private Toggle Choice(string term, string about, bool seeksFriends)
    {
        var button = new Toggle { Term = term, Look = ButtonLook.Filter, Group = _orders, Components = [new TextTooltip { Term = about }] };
        button.OnClick += () => _world.Trade.SeeksFriends = seeksFriends;
        return button;
    }
}
