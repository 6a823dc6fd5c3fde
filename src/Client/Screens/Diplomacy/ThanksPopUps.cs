using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Foundation.Services;
using Game.Diplomacy;

namespace Client.Screens.Diplomacy;

/// <summary>A friend has sent something.</summary>
public sealed partial class GiftPopUp : ArrivalsPopUp
{
    [Service] private WorldSources _world;

    public void Init(RelationGift gift)
    {
        var giver = _world.Players.GetPlayerData(gift.GiverKey)?.BaseCountryKey ?? "";
        var about = _world.Say(_world.Me.IsPlayerCountry(giver) ? Terms.GiftFromOwnPeople : Terms.GiftFrom);
        if (gift.ResourceKey is { } resource)
            Tell(about, giver, goods: (resource, gift.Count));
        else
            Tell(about, giver, gift.Count);
    }
}
