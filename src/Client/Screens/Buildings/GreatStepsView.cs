using Client.Screens.Army;
using Client.Screens.Science;
using Client.Screens.War;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Input;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Economy.Shops;
using Game.Economy.Trading;
using Game.Military.Armies;
using Game.Progress;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Buildings;

/// <summary>
/// What a full purse is for, beside the player's countries: the greatest steps at home, stronger soldiers, the country that is the best bargain, and a great
/// one that he could save for. It recommends none of them: where he wants to go is his decision.
/// </summary>
public sealed class GreatStepsView : Column
{
    /// <summary>Real seconds for which a list that has changed takes no click: he may be on his way to what stood there.</summary>
    private const double SecondsToSeeChange = 1.2;

    /// <summary>Many small things at home are named where they pay back in so much of the time of the great ones.</summary>
    private const double SoonerThanSteps = 0.7;

    private const double SecondsToOpen = 0.3;
    private const double SecondsBetweenLooks = 2;

    private static readonly Fact<Wish, Wish?> Step = new("GreatStep", (_, step) => step);
    private static readonly Fact<Wish, string?> NameOfStep = new(
        "GreatStepName",
        (world, step) => world.Get<CartWords>().Name([step.Item]) is var name && step.Item is ArmyUnitUpgradeShopItemData ? world.Say(Terms.StrongerUnits, name) : name);
    private static readonly Fact<Wish, string?> GainOfStep = new(
        "GreatStepGain",
        (world, step) => step.Item is ArmyUnitUpgradeShopItemData
            ? BestUnitsButton.WriteGain(world, step.Gain)
            : BestIncomeButton.WriteOffer(world, world.Get<IWorldCountryShop>().Look(step.Item).Price, step.Gain));

    private static readonly Fact<WayToWin, IGameCountryData?> Country = new("GreatCountryItself", (_, way) => way.Country);

    /// <summary>By army: 9.5M$ · +4.8%, and that it would be cheaper after some training</summary>
    private static readonly Fact<WayToWin, string?> Way = new(
        "GreatCountryWay",
        (world, way) => SayHow(world, way)
            + $"{Text.Dot}{Figures.Signed(100 * ConquestAdvisor.GainOf(world, way) / world.Economy.GetPlayerIncome(world.Me), decimals: 1)}%"
            + (way is { Price: > 0, SavedByTraining: > 0 } ? "\n" + world.Say(Terms.TrainFirst, Money.Write(Math.Round(way.SavedByTraining))) : ""));

    private static readonly Fact<Hint, string?> NameOfHint = new("GreatHintName", (_, hint) => hint.Name);
    private static readonly Fact<Hint, string?> GainOfHint = new("GreatHintGain", (world, hint) => BestIncomeButton.WriteOffer(world, hint.Price, hint.Gain));

    private readonly PlayerView _me = new();
    private readonly Box _box;
    private readonly TimeToRead _timeToRead = new();
    private IReadOnlyList<Hint> _hints = [];
    private IReadOnlyList<Wish> _steps = [];
    private IReadOnlyList<WayToWin> _ways = [];

    /// <summary>What can be clicked, from top to bottom.</summary>
    private List<object> _shown = [];
    private WorldSources _world = null!;
    private CountryShopCounter _counter = null!;
    private Pointer _pointer = null!;

    public GreatStepsView()
    {
        var steps = new Fact<PlayerData, IReadOnlyList<Wish>?>("GreatSteps", (_, _) => _steps is { Count: > 0 } ? _steps : null);
        var countries = new Fact<PlayerData, IReadOnlyList<WayToWin>?>("GreatCountries", (_, _) => _ways is { Count: > 0 } ? _ways : null);
        var hints = new Fact<PlayerData, IReadOnlyList<Hint>?>("GreatHints", (_, _) => _hints is { Count: > 0 } ? _hints : null);
        Children =
        [
            _box = new Box
            {
                Active = false,
                Style = BoxStyles.Row,
                Padding = 18,
                Children =
                [
                    new Column
                    {
                        Gap = 14,
                        Children =
                        [
                            new Label { Term = Terms.GreatSteps, Style = Text.Section },
                            _me.ShowEach(hints, new Column { Gap = 14 }, ComposeHint),
                            _me.ShowEach(steps, new Column { Gap = 14 }, ComposeStep),
                            _me.ShowEach(countries, new Column { Gap = 14 }, ComposeCountry),
                        ],
                    },
                ],
            },
        ];
        _box.Add(_timeToRead);
        Add(_me);
        Add(new Looking(this));
    }

    /// <summary>He wants to see how the country can be won.</summary>
    public event Action<WayToWin>? OnVisit;

    /// <summary>He wants to learn or to build something at home.</summary>
    public event Action<CountryTab>? OnVisitHome;

    public void Construct(WorldSources world, CountryShopCounter counter, Pointer pointer) => (_world, _counter, _pointer) = (world, counter, pointer);

    /// <summary>Whoever has just bought a thing may want another one of it, so nothing changes its place below his mouse.</summary>
    private bool IsPointedAt => _box.Active && _pointer.IsNear(_box, 0);

    /// <summary>A frame in which a sheet opens has no time for it, and none has time to weigh all wars and faiths at once.</summary>
    private async Task LookAgainAndAgain()
    {
        for (var wait = SecondsToOpen; ; wait = SecondsBetweenLooks)
        {
            await Delay.Real(wait, WhileEnabled);
            Show(IsPointedAt ? ReckonAnew() : [.. _world.Get<FactoryAdvisor>().FindGreatSteps(), .. FindStrongerSoldiers()], [.. _ways.Select(PriceAnew).Where(way => double.IsFinite(way.Price))]);
            await Frames.Next(WhileEnabled);
            var hints = FindHints();
            if (await FindCountries() is var ways && !IsPointedAt)
            {
                _hints = hints;
                Show(_steps, ways);
            }
        }
    }

    private static string SayHow(WorldSources world, WayToWin way) =>
        way.Price > 0 ? world.Say(Terms.CountryByArmy, Money.Write(way.Price)) : world.Say(way.Road == Road.Faith ? Terms.CountryByRevolt : Terms.YouWouldWinNow);

    private void Show(IReadOnlyList<Wish> steps, IReadOnlyList<WayToWin> ways)
    {
        (steps, ways) = (KeepPlaces(_steps, steps, step => step.Item), KeepPlaces(_ways, ways, way => way.Country.Key));
        List<object> shown = [.. steps.Select(step => step.Item), .. _hints.Select(hint => hint.Tab), .. ways.Select(way => way.Country.Key)];
        if (_shown.Count > 0 && !_shown.SequenceEqual(shown))
            _timeToRead.Begin(SecondsToSeeChange);

        (_steps, _ways, _shown) = (steps, ways, shown);
        _box.Active = steps.Count > 0 || ways.Count > 0 || _hints.Count > 0;
        _me.UpdateView();
    }

    /// <summary>What is new stands below what was there.</summary>
    private static IReadOnlyList<T> KeepPlaces<T, TKey>(IReadOnlyList<T> before, IReadOnlyList<T> now, Func<T, TKey> keyOf)
    {
        var places = before.Select(keyOf).ToList();
        return [.. now.OrderBy(one => places.IndexOf(keyOf(one)) is >= 0 and var place ? place : int.MaxValue)];
    }

    /// <summary>Armies come and go: nobody shall read that he would win now, and lose a click later.</summary>
    private WayToWin PriceAnew(WayToWin way) => way.Road == Road.War && !_world.Get<ConquestAdvisor>().IsFighting(way.Country) ? way with { Price = _world.Get<Bargains>().GetPriceNow(way.Country.Key) } : way;

    /// <summary>The same steps, with what their next levels bring.</summary>
    private IReadOnlyList<Wish> ReckonAnew()
    {
        var home = _world.Countries.GetMyCountryGameData();
        var gains = (home is null ? [] : _world.Get<FactoryAdvisor>().WishesFor(home)).Concat(BestUnitsButton.NextLevels(_world)).ToLookup(wish => wish.Item);
        return [.. _steps.Select(step => gains[step.Item].FirstOrDefault(step))];
    }

    /// <summary>
    /// What pays back sooner than other steps do and is bought elsewhere: a lesson that only lacks goods from abroad, and many small things at home. Nobody would look
    /// for them.
    /// </summary>
    private IReadOnlyList<Hint> FindHints()
    {
        var usual = _steps.Where(step => step.Item is not ArmyUnitUpgradeShopItemData)
            .Select(step => _world.Get<IWorldCountryShop>().Look(step.Item).Price / step.Gain)
            .DefaultIfEmpty(FactoryAdvisor.Worthwhile).Average();
        var studies =
            from node in _world.SkillTree.Nodes
            let skill = _world.Science.GetSkill(node.Key)!
            let gain = _world.ScienceGains.GetIncome(skill)
            where gain > 0
            let price = ScienceFacts.Deals.Read(_world, skill)?.Sum(deal => deal.Price)
            where price <= _world.Purse && price < gain * Math.Min(usual, FactoryAdvisor.Worthwhile)
            orderby price / gain
            select new Hint(ScienceFacts.Name.Read(_world, skill) ?? "", CountryTab.Science, price.Value, gain);
        var small = _world.Get<CartChooser>().Choose(_world.Get<FactoryAdvisor>().RankAtHome(), FactoryAdvisor.Worthwhile, _world.Me.Income, isOneStep: true);
        return small is { IsAffordable: true, Items.Count: > 1 } && small.Gain >= FactoryAdvisor.NoticeableStep * _world.Me.Income && small.Payback < SoonerThanSteps * usual
            ? [new Hint(_world.Get<CartWords>().Name(small.Items), CountryTab.Production, small.Price, small.Gain), .. studies.Take(1)]
            : [.. studies.Take(1)];
    }

    /// <summary>The best of those that are felt in a war.</summary>
    private IEnumerable<Wish> FindStrongerSoldiers()
    {
        var least = BestUnitsButton.LeastFelt(_world);
        return _world.Get<CartChooser>().Rank(BestUnitsButton.NextLevels(_world).Where(wish => wish.Gain >= least)).Take(1);
    }

    /// <summary>Of those whom he could win the one that brings most for its price, and the one that brings most.</summary>
    private async Task<IReadOnlyList<WayToWin>> FindCountries()
    {
        await Frames.Next(WhileEnabled);
        var advisor = _world.Get<ConquestAdvisor>();
        var great = await advisor.FindGreatest(WhileEnabled);
        var bargain = await advisor.FindBargain(WhileEnabled);
        var best = new List<WayToWin>();
        foreach (var way in new[] { bargain, great }.OfType<WayToWin>().DistinctBy(way => way.Country.Key))
        {
            await Frames.Next(WhileEnabled);
            best.Add(way.Road == Road.War && way.Price > 0 ? way with { SavedByTraining = GetSavedByTraining(way) } : way);
        }

        return best;
    }

    private double GetSavedByTraining(WayToWin way) =>
        _world.Get<WarLessonsShopItemHandler>().Weigh(new WarLessonsShopItemData(_world.Me.BaseCountryKey, way.Country.Key)).Saved is var saved
        && saved >= WarLessonsShopItemHandler.LeastSaved * way.Price ? saved : 0;

    private Row ComposeStep(FactsView<Wish> step)
    {
        var buy = new PurchaseButton { IsSecond = true, Width = 108 };
        step.Follow(Step, shown => buy.Purchase = shown is null ? null : _counter.Sell(shown.Item));
        return ComposeRow(
            step.Show(NameOfStep, new Label { Style = Text.Strong, Smallest = 16 }),
            step.Show(GainOfStep, new Label { Style = Text.Small, Colour = Theme.Good, Smallest = 16 }),
            buy);
    }

    private Row ComposeHint(FactsView<Hint> hint)
    {
        var visit = new Button { Term = Terms.SeeHow, Width = 108 };
        visit.OnClick += () => OnVisitHome?.Invoke(hint.Data!.Tab);
        return ComposeRow(
            hint.Show(NameOfHint, new Label { Style = Text.Strong, Smallest = 16 }),
            hint.Show(GainOfHint, new Label { Style = Text.Small, Colour = Theme.Good, Smallest = 16 }),
            visit);
    }

    private Row ComposeCountry(FactsView<WayToWin> way)
    {
        var visit = new Button { Term = Terms.SeeHow, Width = 108 };
        visit.OnClick += () => OnVisit?.Invoke(way.Data!);
        return ComposeRow(
            way.Show(CountryFacts.Name.Of(Country), new Label { Style = Text.Strong, Smallest = 16 }),
            way.Show(Way, new Label { Style = Text.Small, Colour = Theme.Gold, Lines = 3 }),
            visit);
    }

    private static Row ComposeRow(Label name, Label about, Button button) => new() { Gap = 12, Children = [new Column { Grow = 1, Children = [name, about] }, button] };

    /// <summary>Something at home that another tab sells.</summary>
    /// <param name="Price">For a skill, that of the goods which are missing for it.</param>
    /// <param name="Gain">Money per second.</param>
    private sealed record Hint(string Name, CountryTab Tab, double Price, double Gain);

    private sealed class Looking(GreatStepsView view) : Component
    {
        protected override void WhenEnabled() => view.LookAgainAndAgain().Forget();
    }
}

/// <summary>Counts on the player's money the great steps that he could pay while it lies idle, so that nobody wonders what to do with a full purse.</summary>
public sealed class IdleMoneyMark : Component
{
    /// <summary>Of all that he earns. Until then he may be saving, or thinking.</summary>
    private const double IdleSeconds = 180;

    /// <summary>Seconds of the game. Until then all is new, and his money never lasts.</summary>
    private const double EndOfBeginning = 600;

    private const double SecondsBetweenLooks = 3;

    private readonly Badge _count = new() { Colour = Theme.Gold };
    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    /// <summary>Your purse is getting heavy. You could have: Ship Capacity, National Bank. While he has little: Best bought next: Trade Fleets for 180$.</summary>
    public static string? Tell(WorldSources world) =>
        FindPayable(world) is { Count: > 0 } steps ? world.Say(Terms.MoneyWaits, string.Join(", ", steps.Select(step => NameOf(world, step))))
        : world.Get<FactoryAdvisor>().RankAtHome() is [var next, ..] ? world.Say(Terms.BestBoughtNext, NameOf(world, next), world.SayPrice(world.Get<IWorldCountryShop>().Look(next.Item).Price))
        : null;

    protected override void WhenCreated()
    {
        Owner.Add(_count);
        Owner.Add(new Every(SecondsBetweenLooks, () => _count.Text = FindPayable(_world).Count is > 0 and var count ? Figures.Whole(count) : "") { LetsOthersComeFirst = true });
    }

    private static string NameOf(WorldSources world, Wish step) => world.Get<CartWords>().Name([step.Item]);

    private static IReadOnlyList<Wish> FindPayable(WorldSources world) =>
        world.World?.TotalTime < EndOfBeginning || world.Purse < IdleSeconds * (world.Economy.GetPlayerIncome(world.Me) + world.Get<Voyages>().Income)
            ? []
            : [.. world.Get<FactoryAdvisor>().FindGreatSteps().Where(step => world.Get<IWorldCountryShop>().Look(step.Item).Price <= world.Purse)];
}
