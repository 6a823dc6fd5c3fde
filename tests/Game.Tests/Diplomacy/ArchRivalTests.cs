/*
 * Follows the player's arch rival from his first letter to his fall: wishes for countries, bets,
 * demands for colonies, wars and successors. Most tests skip the wait by writing to the ArchRival
 * record, then play the world in small steps until a letter comes, answer it, and compare
 * relation, money and the next letter. The letters gather in one list that outlives a load, while
 * the world and its services are replaced. After a load, Listen must be called again wherever new
 * letters matter. Portugal is the rival's home wherever the test chooses him itself.
 */
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Military.Armies;
using Game.Military.War;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Diplomacy;

public sealed class ArchRivalTests : IDisposable
{
    private const string Portugal = "portugal_country";
    private const string Morocco = "morocco_country";

    private readonly PaperGame _game = new();
    private readonly List<RivalLetterData> _letters = [];
    private PlayedWorld _world;

    public ArchRivalTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        Listen();
    }

    private ArchRival Rival => _world.Get<ArchRival>();

    private PlayerData Me => _game.World.Player!;

    /// <summary>
    /// Needs a living rival, since there is nobody to ask once Rival.Player is null.
    /// </summary>
    private double Relation => _world.Get<IDiplomaticRelationsService>().GetRelationValueFromTo(Rival.Player!.Key, Me.Key);

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Somebody_near_introduces_himself_attacks_whom_he_says_and_remembers_the_answer_after_a_load()
    {
        PlayUntil(RivalTopic.Meets);
        // The upper bound is also where PlayUntil gives up, so only the lower one adds something:
        // he doesn't write in the first 480 seconds.
        Assert.InRange(_game.World.TotalTime, 480, 900);
        Assert.Equal("Europe", _world.Get<IWorldMapManager>().WorldMap.FindByKey(Rival.Player!.BaseCountryKey)!.Continent);
        Rival.Answer(RivalAnswer.Defy);
        // Defying his introduction costs 10 points and brings a reply at once, without any time
        // being played.
        Assert.Equal((-10, RivalTopic.Replies), (Relation, _letters[^1].Topic));

        _world = _world.LoadAgain();
        Listen();
        var wish = PlayUntil(RivalTopic.Wants, RivalTopic.Joins);
        // The boast was made before the load, so finding it in this letter shows that the answer
        // was saved.
        Assert.Equal((RivalDeed.Boasted, wish.CountryKey), (wish.Memory, Rival.Wish?.CountryKey));

        // The letter waits for whoever leaves the game with it.
        _world = _world.LoadAgain();
        Assert.Equal(wish.CountryKey, Rival.Letter?.CountryKey);
        // Left unanswered for 300 seconds, the letter goes away and he takes the country as
        // announced.
        _world.Play(300);
        Assert.Null(Rival.Letter);
        Assert.Equal(Rival.Player!.Key, _game.World.GetCountry(wish.CountryKey)!.CurrentOwnerPlayerKey);
    }

    [Fact]
    public void Who_leaves_a_country_to_him_has_peace_until_he_takes_it_himself()
    {
        var wish = Wish();
        Rival.Answer(RivalAnswer.Agree);
        Assert.Equal(10, Relation);
        Assert.True(_game.World.ArchRival.KeepsPeace(Rival.Player!.Key, _game.World.TotalTime));

        Take(wish.CountryKey);
        // Agreeing had brought 10 points. Taking the country after all costs PointsOfBrokenWord on
        // top and ends the peace.
        Assert.Equal(10 - ArchRival.PointsOfBrokenWord, Relation);
        Assert.False(_game.World.ArchRival.KeepsPeace(Rival.Player!.Key, _game.World.TotalTime));
        Assert.Equal((RivalTopic.Outrun, RivalDeed.BrokeWord), (_letters[^1].Topic, _letters[^1].Memory));
    }

    [Fact]
    public void Who_pays_for_a_country_can_take_it_alone_and_nobody_pays_what_he_hasn_t()
    {
        var wish = Wish();
        // One short of the price: the answer must change nothing, so the very same letter stays
        // open.
        Me.Balance = wish.Money - 1;
        Rival.Answer(RivalAnswer.Pay);
        Assert.Same(wish, Rival.Letter);

        Me.Balance = wish.Money + 5;
        Rival.Answer(RivalAnswer.Pay);
        // Just the price is taken, which leaves the 5 that were added to it.
        Assert.Equal(5, Me.Balance, 3);
        Assert.Null(Rival.Wish);
        // The payment keeps attackers away from the country, so the player can take it alone.
        Assert.False(_world.Get<IAIAttackDelayProvider>().CanBeAttacked(wish.CountryKey));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_bet_is_paid_by_who_comes_too_late_and_is_worth_the_war(bool isFirst)
    {
        var wish = WishToBetOn();
        var price = _world.Services.Get<Bargains>().GetPrice(wish.CountryKey);
        // The stakes follow the price of the war. At a price of 1000 the prize lies between 1000
        // and 2000, and the loss between 500 and 1000.
        Assert.InRange(wish.Prize, price, 2 * price);
        Assert.InRange(wish.Otherwise, price / 2, price);
        Rival.Answer(RivalAnswer.Defy);
        Assert.Equal((wish.CountryKey, wish.Prize, wish.Otherwise), (Rival.Bet?.CountryKey, Rival.Bet?.Prize, Rival.Bet?.Loss));
        Assert.InRange(Rival.Bet!.Value.SecondsToAttack, 200, 240);

        var before = Me.Balance;
        if (isFirst)
            Take(wish.CountryKey);
        else
            _world.Get<IWorldCountriesManager>().ColonizeCountry(Rival.Player!.Key, wish.CountryKey);

        // The bet is settled in a tick. Take has already run one, but the branch in which the
        // rival colonizes has not.
        _world.Tick();
        Assert.Null(Rival.Bet);
        Assert.Equal(isFirst ? RivalTopic.Outrun : RivalTopic.Took, _letters[^1].Topic);
        Assert.Equal(isFirst ? wish.Prize : -wish.Otherwise, _letters[^1].Money);
        // The balance may rise by up to 30 more than the bet explains, which leaves room for
        // income during the ticks.
        Assert.InRange(Me.Balance - before, _letters[^1].Money, _letters[^1].Money + 30);
    }

    [Fact]
    public void He_loses_the_bet_when_his_attack_fails()
    {
        var wish = WishToBetOn();
        Rival.Answer(RivalAnswer.Defy);
        // Without soldiers at home his attack can't succeed. The bet must be made first, because
        // it is the failed attack that decides it.
        Disarm(Portugal);
        var before = Me.Balance;
        Fight(Rival.Player!.Key, wish.CountryKey, isLiberation: false);

        Assert.Null(Rival.Bet);
        Assert.Equal((RivalTopic.Failed, wish.CountryKey, wish.Prize), (_letters[^1].Topic, _letters[^1].CountryKey, _letters[^1].Money));
        Assert.True(Me.Balance >= before + wish.Prize);
    }

    [Theory]
    [InlineData(true, RivalTopic.Took)]
    [InlineData(false, RivalTopic.Repelled)]
    public void He_writes_what_has_become_of_his_attack_on_the_player(bool isArmed, RivalTopic topic)
    {
        Become(Portugal);
        Take(Morocco);
        // Whichever side is disarmed loses: an empty Morocco falls to him, while an empty Portugal
        // sends nobody who could win.
        Disarm(isArmed ? Morocco : Portugal);
        Fight(Rival.Player!.Key, Morocco, isLiberation: false);

        Assert.Equal((topic, Morocco), (_letters[^1].Topic, _letters[^1].CountryKey));
    }

    [Fact]
    public void Who_frees_one_of_his_colonies_wins_when_he_has_lost_the_last_one()
    {
        var countries = _world.Get<IWorldCountriesManager>();
        Become(Portugal);
        foreach (var colony in (string[])[Morocco, "algeria_country"])
            countries.ColonizeCountry(Rival.Player!.Key, colony);

        // He has to be seen holding both colonies before he loses them, or there would be nothing
        // to win back from him.
        _world.Play(10);
        Disarm(Morocco);
        Fight(Me.Key, Morocco, isLiberation: true);
        // The second colony goes free without a liberator, so the player's credit comes only from
        // the war for Morocco.
        countries.FreeCountry("algeria_country", liberatorPlayerKey: null);
        _world.Play(10);
        Assert.Contains(_letters, letter => letter.Topic == RivalTopic.Freed);
    }

    [Fact]
    public void Nobody_bets_on_a_country_that_the_player_would_have_to_explore_first()
    {
        (_game.World.ArchRival.FormerKeys, _game.World.ArchRival.Temper, _game.World.ArchRival.Proposals) = (["a former rival"], RivalTemper.Gloomy, 1);
        // The same temper and number of proposals lead to Agree and Defy when the country is
        // explored. Here Pay takes the place of the bet.
        Assert.Equal([RivalAnswer.Agree, RivalAnswer.Pay], ArchRival.AnswersTo(WishToBetOn(isExplored: false)));
    }

    [Fact]
    public void Nobody_bets_on_a_country_that_falls_for_nothing_or_that_the_player_can_t_pay()
    {
        ExploreAll();
        // A letter without a prize offers no bet, and a new one has Prize 0.
        Assert.DoesNotContain(RivalAnswer.Defy, ArchRival.AnswersTo(new RivalLetterData { Topic = RivalTopic.Wants }));
        Me.Balance = 0;
        var wish = Wish();
        var (price, income) = (_world.Services.Get<Bargains>().GetPrice(wish.CountryKey), _world.Get<IGameplayEconomyManager>().GetPlayerIncome(Me));
        // A prize is set just when the war costs between 20 and 180 times the income. With an
        // income of 10, that means prices from 200 to 1800, even though the balance is 0.
        Assert.Equal(wish.Prize > 0, price >= 20 * income && price <= 180 * income);
    }

    /// <summary>
    /// The former rival in the record makes this one a later rival, whose answers depend on temper
    /// and on how many proposals came before. For Gloomy, going from 0 to 1 swaps Pay for Defy.
    /// </summary>
    [Theory]
    [InlineData(RivalTemper.Gloomy, 0, RivalAnswer.Agree, RivalAnswer.Pay)]
    [InlineData(RivalTemper.Gloomy, 1, RivalAnswer.Agree, RivalAnswer.Defy)]
    [InlineData(RivalTemper.Merry, 0, RivalAnswer.Silence, RivalAnswer.Defy, RivalAnswer.Agree)]
    [InlineData(RivalTemper.Vain, 3, RivalAnswer.Agree, RivalAnswer.Defy)]
    public void Later_rivals_propose_other_things_in_another_order(RivalTemper temper, int number, params RivalAnswer[] answers)
    {
        (_game.World.ArchRival.FormerKeys, _game.World.ArchRival.Temper, _game.World.ArchRival.Proposals) = (["a former rival"], temper, number);
        // Temper and number must be in the record before the wish is written, because the answers
        // are read from that letter.
        Assert.Equal(answers, ArchRival.AnswersTo(WishToBetOn()));
    }

    [Theory]
    [InlineData(RivalAnswer.Pay)]
    [InlineData(RivalAnswer.Defy)]
    [InlineData(RivalAnswer.Silence)]
    public void He_comes_for_a_colony_unless_he_is_paid(RivalAnswer answer)
    {
        Become(Portugal);
        Take(Morocco);
        // A colony just taken is under truce, which would stand in the way of the demand and of
        // the attack.
        _game.World.NewOwnerTruces.Clear();
        _game.World.TotalTime = 2000;
        Me.Balance = 1_000_000;
        Assert.True(Rival.Demand(Portugal, Morocco));
        Rival.Answer(answer);

        var attack = _game.World.PlannedAttacks.Find(attack => attack.AttackerKey == Portugal);
        // Without a planned attack the reason is null, which is what Pay must lead to. Silence
        // counts as a refusal, just like Defy.
        Assert.Equal(answer == RivalAnswer.Pay ? null : AttackReason.Grudge, attack?.Reason);
        Assert.Equal(answer != RivalAnswer.Pay, _world.Get<IAIAttackDelayProvider>().CanAttackCountry(Portugal, Morocco));
        Assert.Equal(answer != RivalAnswer.Pay, _world.Get<IAIAttackDelayProvider>().CanBeAttacked(Morocco));
        // Paying buys peace for this colony and not for the player as a whole.
        Assert.False(_world.Get<IAIAttackDelayProvider>().IsPlayerLeftAlone);
    }

    [Fact]
    public void His_blackmail_costs_less_than_to_hold_out_against_him()
    {
        Become(Portugal);
        Take(Morocco);
        _game.World.NewOwnerTruces.Clear();
        _game.World.TotalTime = 2000;
        // Eight rounds of growth make Portugal's army strong enough for the comparison of prices
        // to mean something.
        for (var i = 0; i < 8; i++)
            _world.Services.Get<Levies>().Grow(Portugal, 1);

        _world.Tick();
        Assert.True(Rival.Demand(Portugal, Morocco));
        // Kept before the answer, which closes the letter.
        var wanted = Rival.Letter!.Money;
        using (_game.Loop.Enter())
            Rival.Answer(RivalAnswer.Defy);

        _world.Play(10);
        // Paying him must never be dearer than the defence that the shop offers for Morocco
        // against Portugal.
        Assert.InRange(wanted, 1, _world.Get<IWorldCountryShop>().Look(new DefenceShopItemData(Morocco, Portugal)).Price);
    }

    [Theory]
    [InlineData(false, "_beaten_")]
    [InlineData(true, "_bombed_")]
    public void What_he_writes_at_the_end_fits_how_he_was_beaten(bool isBombed, string words)
    {
        Become(Portugal);
        // Set by hand in place of a real bombing, so that both cases differ in nothing else.
        _game.World.ArchRival.IsBombed = isBombed;
        Take(Portugal);
        _world.Play(10);
        Assert.Contains(words, _letters[^1].Words);
    }

    [Fact]
    public void He_says_goodbye_and_pays_nothing_when_somebody_else_takes_his_home()
    {
        Become(Portugal);
        // The ruler whose home is Morocco takes Portugal, so the player has no part in the fall
        // and gets no money for it.
        _world.Get<IWorldCountriesManager>().ColonizeCountry(_game.World.GetCountry(Morocco)!.BaseOwnerPlayerKey!, Portugal);
        _world.Play(10);
        // The letter still names his home, although Rival.Player is already gone.
        Assert.Equal((RivalTopic.Fallen, Portugal, 0), (_letters[^1].Topic, _letters[^1].HomeKey, _letters[^1].Money));
        Assert.Null(Rival.Player);
    }

    [Fact]
    public void Who_takes_his_home_is_rewarded_and_after_quiet_minutes_meets_another_one_nearby_who_writes_otherwise()
    {
        Become(Portugal);
        var (before, temper) = (Me.Balance, _game.World.ArchRival.Temper);
        Take(Portugal);
        _world.Play(10);
        Assert.Equal(RivalTopic.Beaten, _letters[^1].Topic);
        Assert.True(Me.Balance >= before + _letters[^1].Money);
        Assert.Null(Rival.Player);
        Assert.False(_world.Get<IAIAttackDelayProvider>().IsPlayerLeftAlone);

        // Become had put the next letter off for good, so the successor's letter shows that the
        // fall sets a new time for it, 400 to 500 seconds later.
        var since = _game.World.TotalTime;
        var next = PlayUntil(RivalTopic.Follows);
        Assert.Equal((Portugal, RivalDeed.BeatFormer, Portugal), (next.CountryKey, next.Memory, next.MemoryKey));
        Assert.InRange(_game.World.TotalTime - since, 400, 500);
        Assert.NotEqual(Portugal, Rival.Player!.BaseCountryKey);
        var map = _world.Get<IWorldMapManager>();
        var home = map.WorldMap.FindByKey(Rival.Player.BaseCountryKey)!.Center;
        // One country of the player within 25 on the map is enough for the new rival to count as
        // near.
        Assert.Contains(Me.GetAllCountriesKeys(), key => map.GetDistanceBetweenMap2DPoins(map.WorldMap.FindByKey(key)!.Center, home) < 25);
        Assert.NotEqual(temper, _game.World.ArchRival.Temper);
    }

    [Fact]
    public void Who_holds_half_of_the_world_meets_the_mightiest_who_is_left_and_nobody_after_him()
    {
        var (countries, powers) = (_world.Get<IWorldCountriesManager>(), _world.Services.Get<GreatPowers>());
        // Feared powers are left out so that a mighty one remains to be the last rival. The list
        // is copied first, because colonizing changes the owners that the filter asks about.
        foreach (var country in _game.World.AllCountries!.Where(country => !Me.IsPlayerCountry(country.Key) && !powers.IsFeared(country.Key)).Take(_game.World.AllCountries!.Count / 2).ToList())
            countries.ColonizeCountry(Me.Key, country.Key);

        // A time that has long passed makes the next letter due at once.
        _game.World.ArchRival.NextLetter = 1;
        PlayUntil(RivalTopic.IsLast);
        var home = Rival.Player!.BaseCountryKey;
        Assert.True(powers.IsFeared(home));

        // His home never becomes easier, and his letter still says so after a load.
        _world = _world.LoadAgain();
        Listen();
        Assert.True(_game.World.ArchRival.IsLast);
        Take(home);
        // Longer than the pause before any successor, so the farewell must still be the last
        // letter.
        _world.Play(900);
        Assert.Equal(RivalTopic.Beaten, _letters[^1].Topic);
        Assert.Null(Rival.Player);
    }

    [Fact]
    public void He_never_says_the_same_again()
    {
        Become(Portugal);
        Take(Morocco);
        Me.Balance = 1_000_000;
        for (var i = 0; i < 3; i++)
        {
            Assert.True(Rival.Demand(Portugal, Morocco));
            // Paying closes the demand, which clears the way for the next one about the same
            // colony.
            Rival.Answer(RivalAnswer.Pay);
        }

        Assert.Equal(3, _letters.Where(letter => letter.Topic == RivalTopic.Demands).Select(letter => letter.Words).Distinct().Count());
    }

    [Fact]
    public void His_home_is_no_easy_prey_when_he_comes_nor_after_his_wars_and_becomes_easier_with_the_years()
    {
        PlayUntil(RivalTopic.Meets);
        var (home, bargains) = (Rival.Player!.BaseCountryKey, _world.Services.Get<Bargains>());
        Assert.False(bargains.IsWanted(home));
        // Costs are compared in seconds of the player's income, so that the bounds don't depend on
        // how rich he is.
        Assert.True(CostInSeconds() > 400);

        // Whoever marches somewhere with all that he has is as strong as before a moment later.
        foreach (var unit in _game.World.GetCountry(home)!.Armies.GetAllAbstractArmies().SelectMany(army => army.Units))
            unit.TotalCount = 0;

        _world.Play(60);
        var early = CostInSeconds();
        Assert.InRange(early, 200, double.MaxValue);

        // But nobody joins him while the player saves for what he has read.
        _world.Get<WatchedCountries>().Plan(home);
        foreach (var unit in _game.World.GetCountry(home)!.Armies.GetAllAbstractArmies().SelectMany(army => army.Units))
            unit.TotalCount /= 2;

        var read = bargains.GetPrice(home);
        _world.Play(90);
        // The price was read after the army was halved, so growth back to full strength would push
        // the ratio above 1.1.
        Assert.InRange(bargains.GetPrice(home) / read, 0.9, 1.1);
        // Lets the time for preparing run out, so that the watch no longer holds the price in the
        // steps below.
        _world.Play(WatchedCountries.SecondsToPrepare);

        // Moves the first meeting 3000 seconds back instead of playing them, so the years pass
        // without other changes to the world.
        _game.World.ArchRival.MetAt -= 3000;
        foreach (var unit in _game.World.GetCountry(home)!.Armies.GetAllAbstractArmies().SelectMany(army => army.Units))
            unit.TotalCount = 0;

        _world.Play(60);
        var late = CostInSeconds();
        // With the army emptied as before, he now recovers to half the price at most: from 300
        // seconds to no more than 150. Below 20 he would be a gift.
        Assert.InRange(late, 20, early / 2);

        // All that he rules falls with it, so an empire costs more.
        var others = _game.World.AllCountries!.Where(country => country.Key != home && !Me.IsPlayerCountry(country.Key)).Take(15).ToList();
        others.ForEach(country => _world.Get<IWorldCountriesManager>().ColonizeCountry(Rival.Player!.Key, country.Key));
        _world.Play(60);
        Assert.True(CostInSeconds() > 2 * late);

        double CostInSeconds() => bargains.GetPrice(home) / _world.Get<IGameplayEconomyManager>().GetPlayerIncome(Me);
    }

    /// <summary>
    /// Hooks the list to the ArchRival of the current world. Calling it twice for one world would
    /// record each letter twice.
    /// </summary>
    private void Listen() => Rival.OnLetter += _letters.Add;

    /// <summary>
    /// Makes the ruler of that home the rival without an introduction and puts off his scheduled
    /// letters, so that only what the test does brings one.
    /// </summary>
    private void Become(string homeKey) =>
        (_game.World.ArchRival.PlayerKey, _game.World.ArchRival.NextLetter) = (_game.World.GetCountry(homeKey)!.BaseOwnerPlayerKey!, double.MaxValue);

    private void ExploreAll() =>
        _game.World.AllCountries!.ForEach(country => _world.Get<IWorldCountriesManager>().ExploreCountry(Me.Key, country.Key));

    /// <summary>
    /// Creates a wish that offers a bet, if the country is explored. Exploring, money and smaller
    /// armies must come before Wish, because the offer is fixed when the letter is written.
    /// Portugal keeps its army, or the rival himself would be too weak.
    /// </summary>
    private RivalLetterData WishToBetOn(bool isExplored = true)
    {
        if (isExplored)
            ExploreAll();

        // Whoever could pay for the war may bet, and some armies are small enough.
        Me.Balance = 1_000_000;
        foreach (var unit in _game.World.AllCountries!.Where(country => country.CurrentOwnerPlayerKey != Me.Key && country.Key != Portugal)
            .SelectMany(country => country.Armies.GetAllAbstractArmies()).SelectMany(army => army.Units))
            unit.TotalCount /= 6;

        return Wish();
    }

    /// <summary>
    /// The armies stay in place with empty units, so the country is still held but can't fight.
    /// </summary>
    private void Disarm(string countryKey)
    {
        foreach (var unit in _game.World.GetCountry(countryKey)!.Armies.GetAllAbstractArmies().SelectMany(army => army.Units))
            unit.TotalCount = 0;
    }

    /// <summary>
    /// Waits for the war to end and then runs one tick, in which its outcome reaches the rival. An
    /// attack that can't begin returns null and fails the test here.
    /// </summary>
    private void Fight(string attackerKey, string countryKey, bool isLiberation)
    {
        _game.Wait(() => _world.Get<IWorldWarManager>().AttackCountry(attackerKey, countryKey, isLiberation)!.Ended);
        _world.Tick();
    }

    private RivalLetterData Wish()
    {
        Become(Portugal);
        _game.World.ArchRival.NextLetter = 1;
        // NextLetter has to be set after Become, which puts it at the maximum.
        return PlayUntil(RivalTopic.Wants, RivalTopic.Joins);
    }

    /// <summary>
    /// Plays up to 900 seconds in steps of 5 and looks only at the newest letter after each step.
    /// An older letter counts too if it is still the last one and its topic fits, so callers ask
    /// for a topic that isn't there yet.
    /// </summary>
    private RivalLetterData PlayUntil(params RivalTopic[] topics)
    {
        for (var second = 0; second < 900; second += 5)
        {
            _world.Play(5);
            if (_letters is [.., var last] && topics.Contains(last.Topic))
                return last;
        }

        throw new InvalidOperationException("He hasn't written.");
    }

    /// <summary>
    /// The tick lets the rival notice the new owner before the test goes on.
    /// </summary>
    private void Take(string countryKey)
    {
        _world.Get<IWorldCountriesManager>().ColonizeCountry(Me.Key, countryKey);
        _world.Tick();
    }
}
