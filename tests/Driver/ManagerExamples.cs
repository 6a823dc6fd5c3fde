using Client.Screens.Shop;
using Foundation.Services;
using Game.Rewards.Managers;

namespace Driver;

public static partial class Examples
{
    public static Offer Offer(Container services) => Client.Screens.Shop.Offer.All[0];

    public static IReadOnlyList<CountryManagerConfig> Managers(Container services) =>
        [.. services.Get<ICountryManagersDataManager>().GetAllManagersSettings().Where((_, index) => index % 3 == 0)];
}
