using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Foundation.Services;
using Game.Diplomacy;

namespace Client.Screens.Diplomacy;

/// <summary>A friend has sent something, or the people of a country that the player has won.</summary>
public sealed partial class GiftPopUp : ArrivalsPopUp
{
    [Service] private WorldSources _world;
    private bool _isFromOwnPeople;

    public void Init(RelationGift gift)
    {
        var giver = HomeOf(gift);
        _isFromOwnPeople = _world.Me.IsPlayerCountry(giver);
        var about = _world.Say(_isFromOwnPeople ? Terms.GiftFromOwnPeople : Terms.GiftFrom);
        if (gift.ResourceKey is { } resource)
            Tell(about, giver, goods: (resource, gift.Count));
        else
            Tell(about, giver, gift.Count);
    }

    /// <summary>Whether the card has words for this one, too: its own people are no friends from abroad.</summary>
    public bool IsFor(RelationGift gift) => _isFromOwnPeople == _world.Me.IsPlayerCountry(HomeOf(gift));

    private string HomeOf(RelationGift gift) => _world.Players.GetPlayerData(gift.GiverKey)?.BaseCountryKey ?? "";
}

/// <summary>Shows the gifts of friends.</summary>
public sealed partial class GiftOpener : Opener<RelationGift>
{
    [Service] private IDiplomaticRelationsBenefitsService _benefits;
    [Service] private IGameplayPopUpsManager _popUps;

    protected override bool WaitsForPeace => false;

    protected override void WhenCreated() => _benefits.OnGift += Tell;

    protected override void WhenDestroyed() => _benefits.OnGift -= Tell;

    protected override void Open(IReadOnlyList<RelationGift> news)
    {
        foreach (var gift in news)
            _popUps.ShowGiftPopUp(gift);
    }
}
