using System.Globalization;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Engine.Widgets.Texts;
using Foundation.Values;
using Game.Economy.Resources;
using Game.World.Countries;

namespace Client.Screens.Country;

/// <summary>A resource of the player that he can also buy from another country.</summary>
public sealed record ResourceOffer(IGameStrategicResourceData Mine, IGameCountryData Seller);

/// <summary>Sells the player what a country has, piece by piece: the better the relation, the cheaper.</summary>
public sealed class ResourceTradingView : Card
{
    private const float CountWidth = 70;
    private const float ButtonWidth = 140;

    private static readonly Fact<IGameCountryData, IReadOnlyList<ResourceOffer>?> Offers = new(
        "ResourceTradingView", OffersOf, News.Owners);
    private static readonly Fact<ResourceOffer, IGameStrategicResourceData?> Mine = new("ResourceTradingMine", (_, offer) => offer.Mine);
    private static readonly Fact<ResourceOffer, string?> Bought = new(
        "ResourceTradingBought", BoughtOf, News.ResourceTrade | News.Resources);
    private static readonly Fact<ResourceOffer, Purchase?> ForSale = new(
        "ResourceTradingItemView", (world, offer) => IsSold(offer) ? new Purchase(world, offer) : null);
    private static readonly Fact<ResourceOffer, Colour?> NameColour = new(
        "ResourceTradingNameColor", (_, offer) => IsSold(offer) ? null : Theme.Faint);
    private static readonly Fact<ResourceOffer, Colour?> SignColour = new(
        "ResourceTradingSignColor", (_, offer) => IsSold(offer) ? Theme.Bright : Theme.Faint);

    /// <summary>Nothing more finds room in a full store.</summary>
    private static readonly Fact<ResourceOffer, Colour?> CountColour = new(
        "ResourceTradingCountColor",
        (world, offer) => world.Stores?.IsCountryStrategicResourcesStorageFull(world.Me.BaseCountryKey, offer.Mine.Key) == true ? Theme.Bad : null,
        News.Resources);

    /// <param name="country">The seller.</param>
    public ResourceTradingView(CountryView country)
    {
        Padding = 0;
        Children =
        [
            new Column
            {
                Children =
                [
                    Line(
                        42,
                        new Label { Term = Terms.ClickBuysOne, Style = Text.Small, Grow = 1 },
                        new Label { Term = Terms.Have, Style = Text.Small, Width = CountWidth, Align = TextAlign.End },
                        new Label { Term = Terms.Bought, Style = Text.Small, Width = CountWidth, Align = TextAlign.End },
                        new Widget { Width = ButtonWidth }),
                    new ScrollArea { Grow = 1, Content = country.ShowEach(Offers, new Column(), ComposeOffer) },
                ],
            },
        ];
    }

    private static Column ComposeOffer(FactsView<ResourceOffer> offer)
    {
        var button = new PurchaseButton { Width = ButtonWidth };
        offer.Follow(ForSale, purchase => (button.Purchase, button.Active) = (purchase, purchase is not null));
        var line = Line(
            66,
            new Row
            {
                Grow = 1,
                Gap = 14,
                Children =
                [
                    offer.Tint(SignColour, offer.Show(ResourceFacts.Icon.Of(Mine), new Image { Width = 28, Height = 28 })),
                    offer.Tint(NameColour, offer.Show(ResourceFacts.Name.Of(Mine), new Label { Style = Text.Strong })),
                ],
            },
            offer.Tint(CountColour, offer.Show(ResourceFacts.Count.Of(Mine), new Label { Style = Text.Strong, Width = CountWidth, Align = TextAlign.End })),
            offer.Show(Bought, new Label { Style = Text.Muted, Width = CountWidth, Align = TextAlign.End }),
            button);
        return new Column { Children = [new Divider(), line] };
    }

    private static Row Line(float height, params Widget[] cells) =>
        new() { Height = height, Gap = 14, Padding = new Edges(16, 0), Children = [.. cells] };

    private static IReadOnlyList<ResourceOffer>? OffersOf(WorldSources world, IGameCountryData country) =>
        world.ResourceTrade == null || country.CurrentOwnerKey == world.Me.Key || world.Countries.GetMyCountryGameData() is not { } home
            ? null
            :
            [
                .. home.StrategicResources.Select(resource => new ResourceOffer(resource, country)).OrderByDescending(IsSold),
            ];

    /// <summary>What the country doesn't have stands below all else, so that nobody looks for it.</summary>
    private static bool IsSold(ResourceOffer offer) => offer.Seller.GetStrategicResource(offer.Mine.Key) != null;

    private static string? BoughtOf(WorldSources world, ResourceOffer offer)
    {
        if (!IsSold(offer))
            return "–";

        var (bought, most) = world.ResourceTrade?.GetBoughtResourceCountToMyPlayer(offer.Mine.Key, offer.Seller.CurrentOwnerKey ?? "") ?? default;
        return $"{bought} / {most}";
    }

    private sealed class Purchase(WorldSources world, ResourceOffer offer) : IPurchase
    {
        private readonly string _resource = offer.Mine.Key;
        private readonly string _seller = offer.Seller.CurrentOwnerKey ?? "";

        public PurchaseState Look(int count)
        {
            var trade = world.ResourceTrade!;
            var (bought, most) = trade.GetBoughtResourceCountToMyPlayer(_resource, _seller);
            if (bought >= most)
                return PurchaseState.Running(0, world.Say(Terms.NewIn, Time(trade.GetResourcesTimerToMyPlayer(_seller))));

            // With enough money, only a full store can be in the way.
            var state = PurchaseState.For(trade.GetPriceForResourceToMyPlayer(_resource, _seller), world.Me.Balance);
            return state.Kind == PurchaseKind.Open && !trade.CanBuyToMyPlayer(_resource, _seller) ? PurchaseState.Highest : state;
        }

        public void Buy(int count) => world.ResourceTrade!.TryBuyResourcesFromCountryToMyPlayer(_resource, _seller);

        private static string Time(float seconds) => string.Format(CultureInfo.InvariantCulture, "{0}:{1:D2}", (int)seconds / 60, (int)seconds % 60);
    }
}
