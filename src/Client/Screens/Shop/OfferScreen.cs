using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Rewards.Managers;
using Game.Rewards.Offers;
using Game.Saving;

namespace Client.Screens.Shop;

/// <summary>Something that only a shop could grant, by its <see cref="OfferKeys"/>.</summary>
public sealed record SpecialOffer(string Key, Picture Icon)
{
    /// <summary>In the order of the shop. This game grants none of them, so they are never shown.</summary>
    public static IReadOnlyList<SpecialOffer> All { get; } =
    [
        new(OfferKeys.Limited, new Picture("icons/cardboard-box")),
        new(OfferKeys.StarterPack, new Picture("icons/cardboard-box")),
        new(OfferKeys.Premium, new Picture("icons/medal")),
        new(OfferKeys.IdlePlan, new Picture("icons/strongbox")),
        new(OfferKeys.ResourcesPlan, new Picture("icons/cargo-ship")),
        new(OfferKeys.TradeAndExplorePlan, new Picture("icons/compass")),
        new(OfferKeys.NoAdsPlan, new Picture("icons/profit")),
        new(OfferKeys.ManagerPlan, new Picture("icons/character")),
        new(OfferKeys.DoubleIncome, new Picture("icons/profit")),
        new(OfferKeys.Tickets, new Picture("icons/diploma")),
        new(OfferKeys.BookPile, new Picture("icons/book-pile")),
        new(OfferKeys.ManagerChest, new Picture("icons/character")),
        new(OfferKeys.EpicManager, new Picture("icons/character")),
        new(OfferKeys.LegendaryManager, new Picture("icons/character")),
        new(OfferKeys.SpecialManager, new Picture("icons/character")),
    ];

    public string NameTerm => $"OFFERS/{Key}_name";

    public string AboutTerm => $"OFFERS/{Key}_about";
}

/// <summary>Shows one offer at a moment when it is useful.</summary>
public sealed partial class OfferScreen : CardScreen, IInputCanClosedUI
{
    private readonly Image _sign = new() { Tint = Theme.Gold };
    [Service] private IEntitlements _entitlements;
    [Service] private WorldSources _world;
    private SpecialOffer? _offer;

    public Button GetButton { get; } = new() { Term = Terms.GetIt, Look = ButtonLook.BestAnswer };

    public void Init(SpecialOffer offer)
    {
        _offer = offer;
        _sign.Picture = offer.Icon;
        (Card.TitleText.Term, Card.SentenceText.Term) = (offer.NameTerm, offer.AboutTerm);
    }

    protected override void ComposeCard()
    {
        LeaderHead.Compose(Card, _world, _sign);
        GetButton.OnClick += () => _entitlements.Ask(_offer!.Key);
        GetButton.Add(new CloseScreenButton());
        Card.Answers = [new Button { Term = Terms.NotNow, Look = ButtonLook.Answer, Components = [new CloseScreenButton()] }, GetButton];
    }
}

/// <summary>Shows the offers after the first conquests, and the managers that came with one.</summary>
public sealed partial class OffersHandler : Opener<string>
{
    /// <summary>Numbers of colonies at which an offer opens.</summary>
    private const int ColoniesForStarterPack = 1;
    private const int ColoniesForPremium = 3;
    private const int ColoniesBetweenOffers = 5;

    [Service] private IGlobalSaveService _saves;
    [Service] private IEntitlements _entitlements;
    [Service] private GrantedGoodsHandler _goods;
    [Service] private IGameplayScreensManager _screens;

    protected override void WhenCreated()
    {
        _saves.OnTotalColoniesCountChanged += Look;
        _goods.OnManagersGiven += ShowManagers;
    }

    protected override void WhenDestroyed()
    {
        _saves.OnTotalColoniesCountChanged -= Look;
        _goods.OnManagersGiven -= ShowManagers;
    }

    protected override void Open(IReadOnlyList<string> news)
    {
        _screens.ShowOfferScreen(SpecialOffer.All.First(offer => offer.Key == news[^1]));
        if (news[^1] == OfferKeys.StarterPack)
            NoteStarterPack().Forget();
    }

    private void ShowManagers(IReadOnlyList<CountryManagerConfig> managers) => _screens.ShowManagerReward(managers);

    private void Look(int colonies)
    {
        if (colonies == ColoniesForStarterPack)
            Offer(OfferKeys.StarterPack).Forget();
        else if (colonies == ColoniesForPremium || colonies % ColoniesBetweenOffers == 0)
            Offer(OfferKeys.Premium).Forget();
    }

    private async Task Offer(string key)
    {
        if (_entitlements.CanHave(key)
            && !_entitlements.Held.Contains(key)
            && !(key == OfferKeys.StarterPack && (await _saves.GetData()).IsStarterPackOfferShowed))
            Tell(key);
    }

    private async Task NoteStarterPack()
    {
        var save = await _saves.GetData();
        save.IsStarterPackOfferShowed = true;
        await _saves.SaveData(save);
    }
}
