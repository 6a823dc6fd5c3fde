using Client.Hud;
using Client.Screens.Influence;
using Client.Shell;
using Client.Views;
using Client.Widgets;
using Driver;
using Foundation.Numbers;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Influence;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;
using Worlds;

namespace Client.Tests.Screens;

public sealed class InfluenceTests : IDisposable
{
    private const string Abroad = "poland_country";

    private readonly Player _player = new(1920, 1080);
    private readonly PlayerData _me;

    public InfluenceTests()
    {
        _player.StartWorld();
        _me = Get<IWorldPlayersManager>().GetMyPlayerData();
        Get<IGameplayEconomyManager>().AddMoneyToMainPlayer(100_000);
        Get<IWorldCountriesManager>().ExploreCountry(_me.Key, Abroad);
        Open(Abroad);
    }

    private PlayerCountrySphereOfInfluenceData Mine => Get<IWorldReligionsManager>().GetCountrySphereOfInfluenceByOwner(Abroad, _me.Key)!;

    public void Dispose() => _player.Dispose();

    [Fact]
    public void The_first_temple_is_what_a_newcomer_buys_and_it_stands_on_the_land()
    {
        Reads("Build a temple to win your first followers", "needs a temple", "A revolt needs 60% of the people.\nYou have 0%.");
        var (temple, preachers) = _player.Find<InfluenceUpgradesShop>()!.AllBelow<PurchaseButton>().ToList() switch { var buttons => (buttons[0], buttons[1]) };
        Assert.Equal((false, true), (temple.IsSecond, preachers.IsSecond));

        var (balance, price) = (_me.Balance, temple.Offer.Price);
        _player.Click(temple);
        Assert.Equal(price, balance - _me.Balance, tolerance: 1.0);
        _player.Wait(1.5);

        var place = Assert.Single(Mine.Buildings).Position;
        Assert.NotEqual(default, place);
        Assert.DoesNotContain("needs a temple", _player.Texts());
        Assert.Contains(_player.Texts(), text => text.StartsWith("+", StringComparison.Ordinal) && text.Contains("followers / s", StringComparison.Ordinal));

        // It never moves again.
        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        Open(Abroad);
        Assert.Equal(place, Mine.Buildings[0].Position);
    }

    [Fact]
    public void At_home_the_player_reads_what_followers_leave_him_and_what_they_would_bring_abroad()
    {
        Open(_me.BaseCountryKey);
        Assert.Contains(_player.Texts(), text => text.StartsWith("New followers leave you gifts", StringComparison.Ordinal));
        Reads("What followers abroad bring, by their share", "Donations");
        Assert.Contains(_player.Texts(), text => text.Contains(", a gift every ", StringComparison.Ordinal));
    }

    [Fact]
    public void Where_all_follow_at_home_the_overview_leads_to_who_doesn_t_yet()
    {
        var (religion, home) = (Get<IWorldReligionsManager>(), Get<IWorldCountriesManager>().GetMyCountryData()!);
        religion.SetCountrySphereOfInfluenceFollowers(home, religion.GetCountrySphereOfInfluenceByOwner(home, _me.Key)!, home.CurrentPopulation);
        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        Get<IGameplayScreensManager>().ShowCountryTab(Get<IWorldCountriesManager>().GetMyCountryGameData()!, CountryTab.Overview);
        _player.Wait(1);
        _player.Click("Spread your faith");
        _player.Wait(1);
        Reads("Poland", "Build a temple to win your first followers");
    }

    [Fact]
    public void Ten_temples_find_room_even_in_the_smallest_country()
    {
        const string small = "luxembourg_country";
        Get<IWorldCountriesManager>().ExploreCountry(_me.Key, small);
        var religion = Get<IWorldReligionsManager>();
        religion.UpgradeCountrySphereOfInfluence(small, _me.Key, UpgradeKeys.CountReligionBuildings, 10);
        Open(small);

        var places = religion.GetCountrySphereOfInfluenceByOwner(small, _me.Key)!.Buildings.ConvertAll(temple => temple.Position);
        Assert.Equal(10, places.Distinct().Count());
        Assert.DoesNotContain(default, places);
    }

    [Theory]
    [InlineData(1, "You have won over Poland")]
    [InlineData(-1, "The revolt in Poland has failed")]
    public void A_revolt_is_seen_on_the_map_and_told_once(float luck, string end)
    {
        var screen = _player.Find<CountryInfluenceScreen>()!;
        Assert.False(screen.RevoltButton.IsInteractable);
        Get<IWorldModificatorsManager>().AddModificator(
            _me.Key, new TagsFloatModificator(FloatModificatorOperation.Add, luck, 0, TagSets.RevoltChance), isCanDublicate: true);
        var country = Get<IWorldCountriesManager>().GetCountryData(Abroad)!;
        Get<IWorldReligionsManager>().SetCountrySphereOfInfluenceFollowers(country, Mine, (int)(country.CurrentPopulation * 0.61));
        if (luck > 0)
        {
            PaperGame.Disarm(country);
            LetFollow("ireland_country");
        }

        _player.Wait(1);

        _player.Click(screen.RevoltButton);
        _player.Wait(0.5);
        Reads("A revolt in Poland?", "Fear of their army");
        Assert.Equal(luck < 0, _player.Texts().Any(text => text.Contains("If it fails")));
        _player.Click(_player.Find<RevoltPopUp>()!.TrueAnswerbutton);
        _player.Wait(0.5);
        Assert.False(screen.IsOpen);
        Assert.Null(_player.Find<BaseRevoltResultPopUp>());

        // No offer may cover it.
        using (var waiting = new CancellationTokenSource())
        {
            var offer = Get<IUIElementsProvider>().WaitUntilMapSeen(waiting.Token);
            _player.Wait(0.5);
            Assert.False(offer.IsCompleted);
            waiting.Cancel();
        }

        _player.Until(() => _player.Find<BaseRevoltResultPopUp>() != null);
        _player.Wait(0.5);
        Reads(end);
        Assert.Equal(luck > 0, _me.IsPlayerCountry(Abroad));

        // Where another people is ready, he needn't look for it.
        _player.Click(luck > 0 ? _player.Find<BaseRevoltResultPopUp>()!.NextButton : _player.Find<BaseRevoltResultPopUp>()!.AnswerButton);
        _player.Wait(1);
        Assert.Null(_player.Find<BaseRevoltResultPopUp>());
        Assert.Equal(luck > 0, _player.Texts().Contains("A revolt in Ireland?"));
    }

    [Fact]
    public void One_click_buys_all_that_a_country_needs_and_no_preachers_without_a_temple()
    {
        var best = _player.Find<BestFaithButton>()!.AllBelow<PurchaseButton>().Single();
        Assert.True(best.ActiveInHierarchy);
        var (balance, price) = (_me.Balance, best.Offer.Price);

        _player.Click(best);
        _player.Wait(1);

        Assert.Equal(price, balance - _me.Balance, tolerance: price / 100);
        Assert.True(Mine.Buildings.Count > 1 && Mine.SpreadingSpeedSphereOfInfluenceUpgrade!.CurrentUpgradeLevel > 1);

        // Whoever can't pay the temple saves for it.
        Get<IWorldCountriesManager>().ExploreCountry(_me.Key, "ireland_country");
        Open("ireland_country");
        _me.Balance = _player.Find<InfluenceUpgradesShop>()!.AllBelow<PurchaseButton>().First().Offer.Price - 1;
        _player.Wait(1);
        Assert.Contains("temple", best.Caption, StringComparison.OrdinalIgnoreCase);
        Assert.DoesNotContain("preachers", best.Caption, StringComparison.OrdinalIgnoreCase);
        var followers = Get<IWorldReligionsManager>().GetNewFollowersPerSecond("ireland_country", _me.Key, moreTemples: 1);
        var people = Get<IWorldCountriesManager>().GetCountryData("ireland_country")!.CurrentPopulation;
        Assert.EndsWith($"revolt in {Figures.Countdown(0.6f * people / followers)}", best.Caption, StringComparison.Ordinal);
    }

    [Fact]
    public void Who_can_t_pay_for_all_is_offered_first_what_wins_most_for_its_price()
    {
        var best = _player.Find<BestFaithButton>()!.AllBelow<PurchaseButton>().Single();
        Get<IWorldReligionsManager>().UpgradeCountrySphereOfInfluence(Abroad, _me.Key, UpgradeKeys.CountReligionBuildings, 3).Forget();
        _player.Wait(0.5);
        var (temple, preachers) = _player.Find<InfluenceUpgradesShop>()!.AllBelow<PurchaseButton>().ToList() switch { var buttons => (buttons[0], buttons[1]) };
        Assert.True(preachers.Offer.Price < temple.Offer.Price);

        _me.Balance = 2.1f * temple.Offer.Price;
        _player.Wait(1);
        Assert.Contains("preacher", best.Caption, StringComparison.OrdinalIgnoreCase);
        Assert.DoesNotContain("temple", best.Caption, StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void Gold_advises_no_temple_that_makes_nearly_no_difference()
    {
        var religion = Get<IWorldReligionsManager>();
        religion.SetCountrySphereOfInfluenceFollowers(Get<IWorldCountriesManager>().GetCountryData(Abroad)!, Mine, 0);
        _me.Balance = 1_000_000;
        _player.Wait(1);
        Assert.Contains(Offers(), offer => !offer.IsSecond);

        religion.UpgradeCountrySphereOfInfluence(Abroad, _me.Key, UpgradeKeys.CountReligionBuildings, 9 - Mine.Buildings.Count).Forget();
        religion.UpgradeCountrySphereOfInfluence(Abroad, _me.Key, UpgradeKeys.SpreadingSpeedReligion, 99).Forget();
        _player.Wait(1);
        Assert.All(Offers(), offer => Assert.True(offer.IsSecond));
        Assert.DoesNotContain(_player.FindAll<BestFaithButton>(), button => button.AllBelow<PurchaseButton>().Any());

        IEnumerable<PurchaseButton> Offers() => _player.Find<InfluenceUpgradesShop>()!.AllBelow<PurchaseButton>();
    }

    [Fact]
    public void One_click_leaves_a_newcomer_half_of_his_money_and_his_home_to_himself()
    {
        var best = _player.Find<BestFaithButton>()!.AllBelow<PurchaseButton>().Single();
        _me.Balance = 40_000;
        _player.Wait(1);
        Assert.InRange(best.Offer.Price, 10_000, 20_000);

        Open(_me.BaseCountryKey);
        Assert.DoesNotContain(_player.FindAll<BestFaithButton>(), button => button.AllBelow<PurchaseButton>().Any());
    }

    [Fact]
    public void Before_an_ally_is_overthrown_the_player_reads_what_it_costs()
    {
        var country = Get<IWorldCountriesManager>().GetCountryData(Abroad)!;
        Get<IDiplomaticRelationsService>().SetRelationValueFromTo(country.CurrentOwnerPlayerKey!, _me.Key, 100, isBothWays: true);
        Get<IWorldReligionsManager>().SetCountrySphereOfInfluenceFollowers(country, Mine, (int)(country.CurrentPopulation * 0.61));
        _player.Wait(1);

        _player.Click(_player.Find<CountryInfluenceScreen>()!.RevoltButton);
        _player.Wait(0.5);
        Reads("If it fails: relation with Poland −40", "Poland is your ally and already counts for your victory. A revolt ends that friendship.");
    }

    [Fact]
    public void Beside_the_map_a_country_tells_that_it_would_rise_and_leads_there_as_long_as_it_would()
    {
        const string news = "Poland is with you";
        const string more = "Enough people follow you there to start a revolt.";
        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        _player.Wait(1);
        Follow(0.61);
        Reads(news, more);
        _player.Click(news);
        _player.Wait(1);
        Assert.True(_player.Find<CountryInfluenceScreen>()!.RevoltButton.IsInteractable);

        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        _player.Until(() => _player.Texts().Contains(news));
        Assert.DoesNotContain(more, _player.Texts());

        Follow(0.1);
        Assert.DoesNotContain(news, _player.Texts());
        Follow(0.61);
        Reads(news);
        Assert.DoesNotContain(more, _player.Texts());

        // However much else comes, he finds them there.
        for (var i = 0; i < 12; i++)
            _player.Find<GameplayScreen>()!.Notices.Add(new NoticeCard { IsAlarm = true, TitleText = { Text = "1\n2\n3", Lines = 0 } });

        _player.Wait(1);
        Reads(news);

        void Follow(double share)
        {
            var country = Get<IWorldCountriesManager>().GetCountryData(Abroad)!;
            Get<IWorldReligionsManager>().SetCountrySphereOfInfluenceFollowers(country, Mine, (int)(country.CurrentPopulation * share));
            _player.Wait(1);
        }
    }

    [Fact]
    public void Where_one_temple_is_too_weak_the_player_reads_how_many_arent()
    {
        var (country, religion) = (Get<IWorldCountriesManager>().GetCountryData(Abroad)!, Get<IWorldReligionsManager>());
        var rival = religion.GetCountrySphereOfInfluenceByOwner(Abroad, country.CurrentOwnerPlayerKey!)!;
        religion.UpgradeCountrySphereOfInfluence(Abroad, rival.OwnerKey, UpgradeKeys.CountReligionBuildings, 3 - rival.Buildings.Count);
        religion.SetCountrySphereOfInfluenceFollowers(country, rival, country.CurrentPopulation);
        _player.Wait(1);
        Reads("needs 4 temples");
    }

    [Fact]
    public void At_home_nobody_is_told_to_build_temples_that_win_nobody()
    {
        Open(_me.BaseCountryKey);
        Build();
        Reads("more temples first");

        Build();
        Reads("people need time");

        void Build()
        {
            Get<IWorldReligionsManager>().UpgradeCountrySphereOfInfluence(_me.BaseCountryKey, _me.Key, UpgradeKeys.CountReligionBuildings).Forget();
            _player.Wait(1);
            Assert.DoesNotContain(_player.Texts(), text => text.StartsWith("needs ", StringComparison.Ordinal));
        }
    }

    [Fact]
    public void The_dashboard_lists_every_country_with_the_players_faith_and_sells_there()
    {
        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        Get<IGameplayScreensManager>().ShowPlayerDashboardersScreen();
        _player.Click("Influence");
        _player.Wait(0.6);
        Reads("France", "Poland", "0/10", "1/10");

        _player.Click(_player.FindAll<PurchaseButton>().Last(button => button.Caption.StartsWith("Temple", StringComparison.Ordinal)));
        _player.Wait(0.5);
        Assert.Equal(2, Get<IWorldReligionsManager>().GetAllPlayerSpheresOfInfluenceInWorld(_me.Key).Sum(sphere => sphere.Buildings.Count));
    }

    [Fact]
    public void Temples_and_preachers_of_several_countries_are_bought_together()
    {
        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        Get<IGameplayScreensManager>().ShowPlayerDashboardersScreen();
        _player.Click("Influence");
        _player.Wait(0.6);
        var ticks = _player.FindAll<CartTick>().Where(tick => tick.ActiveInHierarchy).ToList();
        ticks.ForEach(tick => _player.Click(tick));
        Reads("4 ticked");

        // What is bought alone has left the cart.
        _player.Click(_player.FindAll<PurchaseButton>().First(button => button.Caption.StartsWith("Temple", StringComparison.Ordinal)));
        _player.Wait(0.3);
        Reads("3 ticked");
        Assert.False(ticks[0].IsOn);

        var (balance, price) = (_me.Balance, Get<IWorldCountryShop>().LookAtCart().Price);
        _player.Click(_player.Find<CartView>()!.BuyButton);
        _player.Wait(0.3);
        Assert.Equal(price, balance - _me.Balance, tolerance: 1.0);
        Assert.Equal([1, 1, 1, 2], Levels().Order());
        Assert.DoesNotContain(ticks, tick => tick.IsOn);

        IEnumerable<int> Levels() => Get<IWorldReligionsManager>().GetAllPlayerSpheresOfInfluenceInWorld(_me.Key)
            .SelectMany(sphere => new[] { sphere.Buildings.Count, sphere.SpreadingSpeedSphereOfInfluenceUpgrade?.CurrentUpgradeLevel ?? 0 });
    }

    [Fact]
    public void Where_nobody_has_been_there_is_nothing_to_spread()
    {
        Get<IGameplayScreensManager>().CloseAllCountryScreens();
        _player.Wait(0.5);
        Open("japan_country");
        Assert.Null(_player.Find<CountryInfluenceScreen>(screen => screen.IsOpen));
    }

    private void LetFollow(string countryKey)
    {
        var (countries, religion) = (Get<IWorldCountriesManager>(), Get<IWorldReligionsManager>());
        countries.ExploreCountry(_me.Key, countryKey);
        religion.UpgradeCountrySphereOfInfluence(countryKey, _me.Key, UpgradeKeys.CountReligionBuildings, 1).Forget();
        _player.Wait(0.5);
        var country = countries.GetCountryData(countryKey)!;
        religion.SetCountrySphereOfInfluenceFollowers(country, religion.GetCountrySphereOfInfluenceByOwner(country, _me.Key)!, (int)(country.CurrentPopulation * 0.7));
    }

    private void Open(string country)
    {
        Get<IGameplayScreensManager>().ShowCountryInfluenceScreen(Get<IWorldCountriesManager>().GetCountryGameData(country)!, SphereOfInfluenceType.Religion);
        _player.Wait(0.6);
    }

    private T Get<T>()
        where T : class => _player.Program.Scenes.Active!.Container.Get<T>();

    private void Reads(params string[] texts) => Assert.Superset(texts.ToHashSet(), _player.Texts().ToHashSet());
}
