using Foundation.Services;
using Game.Economy.Prices;
using Game.Economy.Shops;
using Game.Economy.Upgrades;

namespace Game.Economy.Money;

/// <summary>The next level of something that the player raises once for all his countries: fleets, credit, resources.</summary>
/// <param name="CountryKey">His home.</param>
public sealed record PlayerUpgradeShopItemData(string CountryKey, string UpgradeKey) : CountryShopItemData(CountryKey);

/// <summary>A service with tracks that the player raises once for all his countries.</summary>
public interface IPlayerUpgradeTracks
{
    /// <returns>The track with the player's level; null when it belongs to another service.</returns>
    IGameUpgradeData? FindTrack(string upgradeKey);

    /// <summary>Raises it by one level. It is paid.</summary>
    void RaiseTrack(string upgradeKey);
}

/// <summary>Sells levels of what the player raises once for all his countries.</summary>
public sealed partial class PlayerUpgradeShopItemHandler : BaseCountryShopItemHandler<PlayerUpgradeShopItemData>
{
    [Service] private IReadOnlyList<IPlayerUpgradeTracks> _owners;
    [Service] private IPriceCalculatorService _prices;

    protected override Offer Look(PlayerUpgradeShopItemData item) => Look(item, []);

    /// <summary>Several levels of one track cost as much as one after the other.</summary>
    protected override Offer Look(PlayerUpgradeShopItemData item, IReadOnlyList<CountryShopItemData> before)
    {
        var track = Find(item.UpgradeKey).Track;
        return track.GetUpgradeLevel(track.CurrentUpgradeLevel + 1 + before.Count(item.Equals)) is { } next
            ? Offer.For(_prices.GetPriceOf(item.CountryKey, next.Price, PriceRule.Usual))
            : Offer.Highest;
    }

    protected override void ApplyShopItem(PlayerUpgradeShopItemData item) => Find(item.UpgradeKey).Owner.RaiseTrack(item.UpgradeKey);

    private (IPlayerUpgradeTracks Owner, IGameUpgradeData Track) Find(string upgradeKey)
    {
        foreach (var owner in _owners)
            if (owner.FindTrack(upgradeKey) is { } track)
                return (owner, track);

        throw new KeyNotFoundException($"No {nameof(IPlayerUpgradeTracks)} has the track '{upgradeKey}'.");
    }
}
