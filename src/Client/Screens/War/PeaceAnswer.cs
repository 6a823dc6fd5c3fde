using Client.Advertising;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Engine.Widgets.Tooltips;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Rewards.Tickets;
using Game.World.Countries;

namespace Client.Screens.War;

/// <summary>
/// Answers an announced attack with peace. The button says what that takes: explorers, and a gift for those who are on the march already. Explorers who
/// would be too late can be hurried, as on all their journeys. Where there are too few of them, and where the attackers are much stronger, they take only
/// money, and stay at home for a while.
/// </summary>
public sealed class PeaceAnswer : Component
{
    /// <summary>The rules take explorers a step further only now and then.</summary>
    private const double Reserve = 3;

    /// <summary>Friendship lasts, so the player pays more for the explorers who are missing than for some quiet minutes.</summary>
    private const double WorthOfFriendship = 2;

    private readonly RewardButton _hurry;
    private Peacemaker _peace = null!;
    private BoughtPeace _time = null!;
    private ITicketsService _tickets = null!;
    private IAdsProvider _ads = null!;
    private WorldSources _world = null!;
    private IWorldCountryShop _shop = null!;
    private CountryShopCounter _counter = null!;
    private string _attackerKey = "";
    private string _homeKey = "";

    /// <summary>Whom the player lacks, and pays with the same click.</summary>
    private int _recruits;

    public PeaceAnswer() => _hurry = new RewardButton { Button = Button, Placement = "exploration_skip_ads" };

    /// <summary>All that can be done for it has been done.</summary>
    public event Action? OnMade;

    public Button Button { get; } = new() { Term = Terms.MakePeace, Look = ButtonLook.Answer };

    /// <summary>How the explorers would do it, or why they can't. On the button itself stands how many it takes.</summary>
    public string About { get; private set; } = "";

    /// <summary>What the explorers bring along.</summary>
    private double _gift;

    /// <summary>What the attackers want for staying at home. None where explorers make peace.</summary>
    public double? PriceOfTime { get; private set; }

    /// <summary>Whether it costs neither money nor tickets.</summary>
    public bool IsFree => Button.Interactable && _recruits == 0 && _gift == 0 && !_hurry.IsOffered && PriceOfTime is null;

    private PlayerUpgradeShopItemData NextExplorer => new(_world.Me.BaseCountryKey, UpgradeKeys.CountResearchers);

    public void Construct(
        Peacemaker peace, BoughtPeace time, ITicketsService tickets, IAdsProvider ads, WorldSources world, IWorldCountryShop shop, CountryShopCounter counter) =>
        (_peace, _time, _tickets, _ads, _world, _shop, _counter) = (peace, time, tickets, ads, world, shop, counter);

    /// <summary>Whether explorers who are on their way will have made friends there before the battle.</summary>
    public static bool IsComing(WorldSources world, IGameCountryData attacker, double secondsLeft) =>
        world.Get<Peacemaker>().FindWay(attacker.CurrentOwnerKey ?? "") is { IsTaken: true } way && way.Seconds + Reserve < secondsLeft;

    /// <param name="target">The country that they want.</param>
    public void Show(IGameCountryData attacker, IGameCountryData target, double secondsLeft)
    {
        (_attackerKey, _homeKey) = (attacker.CurrentOwnerKey ?? "", attacker.Key);
        (_hurry.IsOffered, _recruits, _gift, PriceOfTime, Button.Term) = (false, 0, 0, null, Terms.MakePeace);
        if (_peace.FindWay(_attackerKey) is not { } way)
        {
            (Button.Interactable, Button.Note, About) = (false, _world.Say(Terms.PeaceIsMade), _world.Say(Terms.PeaceIsNoHelp));
            return;
        }

        var (isKnown, isInTime, price) = (CountryFacts.IsKnown.Read(_world, attacker), way.Seconds + Reserve < secondsLeft, _time.GetPrice(_homeKey, target.Key));
        var onlyWaits = !way.IsTaken && way.Explorers > 0 && _time.OnlyWaits(_homeKey);
        _gift = way.IsTaken ? 0 : _peace.GetTribute(_attackerKey);
        if (!isKnown || onlyWaits || _gift > _counter.Purse || Describe(way, isInTime, WorthOfFriendship * price) is not { } friendship)
        {
            OfferTime(way, price, isKnown && !onlyWaits);
            if (onlyWaits)
                About += "\n" + _world.Say(Terms.OnlyWaits);

            return;
        }

        var explorers = _world.Say(Terms.PeaceTakes, Figures.Whole(way.Explorers));

        // On the button there is room for one of them, and money is what he parts with.
        (Button.Interactable, About) = (!(way.IsTaken && isInTime), _gift > 0 ? explorers + "\n" + friendship : friendship);
        Button.Note = _gift > 0 ? Money.Write(_gift + (PriceOf(_recruits) ?? 0)) : way.Explorers > 0 ? explorers : About;
    }

    /// <summary>Those who can't be won over in time at least wait for their money.</summary>
    private void OfferTime(WayToPeace way, double price, bool isKnown)
    {
        PriceOfTime = price;
        (Button.Term, Button.Note, Button.Interactable) = (Terms.BuyTime, Money.Write(price), price <= _counter.Purse);
        About = _world.Say(_time.CountOthersPaid(_homeKey) > 0 ? Terms.TimeBringsAgain : Terms.TimeBrings, Figures.Whole(BoughtPeace.Duration / 60));

        // More explorers than he could ever have would only send him looking for them.
        if (isKnown && way.Explorers > 0 && (way.HasEnough || PriceOf(way.Missing) is not null))
        {
            var explorers = _world.Say(Terms.PeaceTakes, Figures.Whole(way.Explorers));
            About += "\n" + _world.Say(Terms.FriendshipTakes, _gift > 0 ? _world.Say(Terms.PeaceWithGift, explorers, Money.Write(_gift)) : explorers);
        }

        _gift = 0;
    }

    /// <param name="mostForRecruits">What the explorers who are missing may cost.</param>
    /// <returns>How the explorers do it. None where they can't.</returns>
    private string? Describe(WayToPeace way, bool isInTime, double mostForRecruits)
    {
        var (explorers, time) = (Figures.Whole(way.Explorers), Figures.Countdown(way.Seconds));
        if (!way.HasEnough)
        {
            if (!isInTime || PriceOf(way.Missing) is not { } price || price > Math.Min(_counter.Purse - _gift, mostForRecruits))
                return null;

            _recruits = way.Missing;
            return _world.Say(Terms.PeaceHires, Figures.Whole(way.Missing), Money.Write(price));
        }

        if (isInTime)
            return way.IsTaken ? _world.Say(Terms.PeaceIsComing, time)
                : way.Explorers == 0 ? _world.Say(Terms.PeaceForWord)
                : way.Explorers > way.Free ? _world.Say(Terms.PeaceCallsBack, explorers, Figures.Whole(way.Explorers - way.Free))
                : _world.Say(Terms.PeaceForExplorers, explorers, time);

        _hurry.IsOffered = RewardButton.CanBeEarned(_tickets, _ads);
        return !_hurry.IsOffered ? null
            : way.Explorers == 0 ? _world.Say(Terms.PeaceInHaste)
            : _world.Say(_tickets.HasTickets(1) ? Terms.PeaceForTicket : Terms.PeaceByCourier, explorers);
    }

    protected override void WhenCreated()
    {
        Owner.Add(_hurry);
        Button.Add(new TextTooltip { Term = Terms.AttackersAreDeaf });
        _hurry.OnRewardWatched += isEarned =>
        {
            if (isEarned)
                Make(isHurried: true);
        };
        Button.OnClick += () =>
        {
            if (!_hurry.IsOffered)
                Make(isHurried: false);
        };
    }

    /// <returns>Null where there aren't as many.</returns>
    private double? PriceOf(int explorers)
    {
        var hired = new List<CountryShopItemData>();
        var price = 0.0;
        while (hired.Count < explorers)
        {
            if (_shop.Look(NextExplorer, hired) is not { State: OfferState.Open } offer)
                return null;

            price += offer.Price;
            hired.Add(NextExplorer);
        }

        return price;
    }

    private void Make(bool isHurried)
    {
        if (PriceOfTime is not null)
        {
            _time.Buy(_homeKey);
            OnMade?.Invoke();
            return;
        }

        for (; _recruits > 0; _recruits--)
            _shop.Buy(NextExplorer);

        _peace.MakePeace(_attackerKey);
        if (isHurried)
            _peace.Hurry(_attackerKey);

        OnMade?.Invoke();
    }
}
