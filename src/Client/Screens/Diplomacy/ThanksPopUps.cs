using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Game.Diplomacy;

namespace Client.Screens.Diplomacy;

/// <summary>A friend has sent something.</summary>
public sealed class GiftPopUp : ArrivalsPopUp
{
    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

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
