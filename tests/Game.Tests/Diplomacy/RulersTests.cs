using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Resources;
using Game.Events;
using Game.Influence;
using Game.Military.Treasures;
using Game.Military.War;
using Game.Texts;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Diplomacy;

/// <summary>Spain, which everybody around it knows.</summary>
public sealed class RulersTests : IDisposable
{
    private const string Portugal = "portugal_country";
    private const string France = "france_country";

    private readonly PaperGame _game = new();
    private readonly List<RulerWord> _words = [];
    private readonly List<RulerLetterData> _letters = [];
    private PlayedWorld _world;

    public RulersTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        foreach (var country in _game.World.AllCountries!)
            _world.Get<IWorldCountriesManager>().ExploreCountry(Me.Key, country.Key);

        Me.Balance = 1_000_000;
        Listen();
    }

    private PlayerData Me => _game.World.Player!;

    private RulerMemory Memory => _world.Get<RulerMemory>();

    private RulerLetters Letters => _world.Get<RulerLetters>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Every_ruler_has_words_for_every_occasion_and_no_two_say_the_same()
    {
        var subjects = Enum.GetValues<RulerOccasion>().Select(RulerVoices.SubjectOf)
            .Concat(Enum.GetValues<RulerDeed>().Select(RulerVoices.SubjectOf))
            .Concat(Enum.GetValues<RulerTopic>().Select(RulerVoices.SubjectOf))
            .Concat(Enum.GetValues<RulerTaste>().Select(RulerVoices.SubjectOf))
            .Concat(Enum.GetValues<AllyWishKind>().Select(RulerVoices.SubjectOf));
        var texts = (from subject in subjects
                     from temper in Enum.GetNames<RivalTemper>()
                     from line in _world.Services.Get<Repertoire>().WaysOf($"RULER/{temper.ToLowerInvariant()}_{subject}")
                     select _world.Services.Get<LocalizationService>().GetLocalization(line)).ToList();
        Assert.DoesNotContain(null, texts);
        Assert.Equal(texts.Count, texts.Distinct().Count());
    }

    [Fact]
    public void Nobody_writes_funny_letters_about_a_country_where_people_live_with_war()
    {
        Assert.False(RulerVoices.CanJokeAbout("italy_country", "ukraine_country"));
        Assert.True(RulerVoices.CanJokeAbout("ukraine_country", "ukraine_country"));
        Assert.True(RulerVoices.CanJokeAbout("ukraine_country", "italy_country"));
        Assert.All(RulerVoices.InSorrow, key => Assert.NotNull(_game.World.GetCountry(key)));
    }

    [Fact]
    public void Who_attacks_somebody_hears_from_his_friends_and_they_remember_it_after_a_load()
    {
        var victim = _game.World.AIPlayers!.First(player => player.BaseCountryKey is not France && Memory.FriendsOf(player).Any());
        var friend = Memory.FriendsOf(victim).First();
        Attack(victim.BaseCountryKey);
        _world.Play(10);

        // One speaks at a time, and who is angry before who is afraid.
        var word = Assert.Single(_words);
        Assert.Contains("_minds_", word.Line);
        Assert.Equal((-RulerMemory.PointsOfFriends, victim.BaseCountryKey), (RelationOf(friend), word.CountryKey));

        _world = _world.LoadAgain();
        Assert.Equal((RulerDeed.AttackedFriend, victim.BaseCountryKey), (DeedOf(friend.BaseCountryKey)?.Deed, DeedOf(friend.BaseCountryKey)?.CountryKey));
    }

    [Fact]
    public void Nobody_hears_the_same_again_while_there_is_something_new_whoever_speaks_and_after_a_load()
    {
        var speakers = _game.World.AIPlayers!.Where(player => Memory.CanSpeak(player) && _world.Services.Get<RulerVoices>().TemperOf(player) == RivalTemper.Merry).Take(30).ToList();
        var ways = _world.Services.Get<Repertoire>().WaysOf("RULER/merry_recalls_enriched").Count;
        foreach (var speaker in speakers)
            Memory.Remember(speaker, RulerDeed.Enriched);

        var said = speakers.Take(ways / 2).Select(speaker => Memory.Recall(speaker)?.Words).ToList();
        _world = _world.LoadAgain();
        speakers = speakers.ConvertAll(speaker => RulerOf(speaker.BaseCountryKey));
        said.AddRange(speakers.Skip(ways / 2).Select(speaker => Memory.Recall(speaker)?.Words).OfType<string>());

        Assert.Equal((ways, ways), (said.Count, said.Distinct().Count()));

        // The same ruler says it for as long as one looks at him, and then something else or nothing.
        Assert.Equal(said[0], Memory.Recall(speakers[0])?.Words);
        _world.Play(200);
        Assert.Null(Memory.Recall(speakers[0]));
    }

    [Theory]
    [InlineData(30, false, true)]
    [InlineData(10, false, false)]
    [InlineData(30, true, false)]
    public void Who_attacks_a_friend_loses_trust_and_partners_as_he_was_told_before(float relation, bool isComing, bool isBetrayal)
    {
        const string Partner = "japan_country";
        const string Stranger = "kenya_country";
        Like(France, relation);
        Like(Partner, 90);
        if (isComing)
            _game.World.PlannedAttacks.Add(new PlannedAttackData { AttackerKey = France, TargetKey = PaperGame.Home, SecondsLeft = 100 });

        var distrust = Memory.FindDistrust(RulerOf(France));
        var income = _world.Get<IDiplomaticRelationsBenefitsService>().GetIncome(RulerOf(Partner).Key);
        var battle = Attack(France);

        Assert.Equal((isBetrayal, isBetrayal), (distrust is not null, battle.Distrust is not null));
        Assert.Equal((isBetrayal ? 90 - RulerMemory.PointsOfTrust : 90, 0), (RelationOf(Partner), RelationOf(Stranger)));
        if (!isBetrayal)
            return;

        Assert.Equal((income, 0), (distrust!.Income, _world.Get<IDiplomaticRelationsBenefitsService>().GetIncome(RulerOf(Partner).Key)));

        // The richer the player has become meanwhile, the more they would have paid.
        Assert.Equal(income, battle.Distrust!.Income, tolerance: 0.03 * income);
        Assert.InRange(income, 0.1, double.MaxValue);

        // For a while, everybody is harder to please.
        var bonuses = _world.Get<IDiplomacyModifiersService>();
        var points = bonuses.GetRelationPointsWithModificators(Me.Key, 10, Stranger);
        _game.World.Rulers.TrustReturnsAt = 0;
        Assert.InRange(points, 1, bonuses.GetRelationPointsWithModificators(Me.Key, 10, Stranger) - 1);
    }

    [Theory]
    [InlineData(France, 0, false, 0, 0)]
    [InlineData(France, 30, false, 1, 0)]
    [InlineData(France, 100, false, 2, 0)]
    [InlineData(France, 0, true, 1, 0)]
    [InlineData("germany_country", 0, false, 0, 1)]
    [InlineData("poland_country", 0, false, 0, 1)]
    public void The_player_has_as_many_allies_after_a_war_as_he_was_told_before(string target, float relation, bool isPromised, int lost, int taken)
    {
        const string Neighbour = "belgium_country";
        const string Occupied = "poland_country";
        Like(France, relation);
        Like(Neighbour, 90);
        Like(Occupied, 100);
        Like("japan_country", 100);
        _world.Get<IWorldCountriesManager>().ColonizeCountry(RulerOf("germany_country").Key, Occupied);
        _game.World.GetCountry(Occupied)!.IsTakenFromPlayer = true;
        if (isPromised)
            _game.World.Rulers.Promises.Add(new RulerPromiseData { Topic = RulerTopic.Mercy, HomeKey = France, EndsAt = 1000 });

        var before = CountAllies();
        var told = _world.Get<AlliesAfterWar>().Find(target);
        Attack(target);

        Assert.Equal((lost, taken), (told.Lost, told.Taken));
        Assert.Equal(before - lost - taken, CountAllies());

        int CountAllies() => _game.World.AIPlayers!.Count(player => _world.Get<IDiplomaticRelationsService>().IsPlayerAlly(player.Key, Me.Key));
    }

    [Fact]
    public void Whoever_is_betrayed_hardly_listens_for_ten_minutes()
    {
        Like(France, 90);
        var before = Points();
        Attack(France);
        Assert.InRange(Memory.GrudgeOf(RulerOf(France)), RulerMemory.TimeOfBetrayal - 60, RulerMemory.TimeOfBetrayal);
        Assert.InRange(Points(), 0.1, before / 5);

        _world = _world.LoadAgain();
        Assert.InRange(Points(), 0.1, before / 5);
        RulerOf(France).PlayerRelationshipsData!.ForgivesAt = _game.World.Rulers.TrustReturnsAt = 0;
        Assert.InRange(Points(), before / 2, before);

        float Points() => _world.Get<IDiplomacyModifiersService>().GetRelationPointsWithModificators(Me.Key, 10, France);
    }

    [Theory]
    [InlineData(0, RelationCause.Trade, 2)]
    [InlineData(0, RelationCause.Business, 1)]
    [InlineData(2, RelationCause.Event, 1.5f)]
    [InlineData(2, RelationCause.Trade, 1)]
    public void What_pleases_a_ruler_depends_on_where_he_comes_from(int kind, RelationCause cause, float weight)
    {
        RulerOf(France).Leader!.Key = $"france_leader_{kind}_leader";
        var bonuses = _world.Get<IDiplomacyModifiersService>();
        Assert.Equal(weight * bonuses.GetRelationPointsWithModificators(Me.Key, 10, France), bonuses.GetRelationPointsWithModificators(Me.Key, 10, France, cause), 0.01f);
    }

    [Fact]
    public void A_soldier_loves_who_beats_the_neighbour_whom_he_cant_stand_and_minds_it_when_they_become_allies()
    {
        var tastes = _world.Get<RulerTastes>();
        var soldier = _game.World.AIPlayers!.First(player => tastes.TasteOf(player) == RulerTaste.Victories && tastes.EnemyOf(player) != RulerOf(France));
        var enemy = tastes.EnemyOf(soldier)!;
        Memory.Like(soldier, 85);
        Assert.Contains(soldier, Memory.EnviousOf(enemy));

        // An ally never leaves for that.
        Memory.Like(enemy, 85);
        Assert.Equal(80, RelationOf(soldier));

        Memory.Like(soldier, -60);
        Memory.Like(enemy, -90);
        Attack(enemy.BaseCountryKey);
        Assert.Equal(20 + RulerTastes.PointsOfVictory, RelationOf(soldier));

        // From now on, he has time for guests.
        Assert.Equal(RulerTaste.Visits, tastes.TasteOf(soldier));
    }

    [Fact]
    public void Who_saves_a_friend_is_thanked()
    {
        Like(Portugal, 30);
        _game.World.PlannedAttacks.Add(new PlannedAttackData { AttackerKey = France, TargetKey = Portugal, SecondsLeft = 100 });
        Attack(France);
        _world.Play(10);
        Assert.Equal((RulerDeed.Helped, France), (DeedOf(Portugal)?.Deed, DeedOf(Portugal)?.CountryKey));
        Assert.Contains("_saved_", Assert.Single(_words).Line);
    }

    [Theory]
    [InlineData(true, RulerDeed.Helped, 20)]
    [InlineData(false, RulerDeed.Abandoned, -10)]
    public void Whoever_asks_for_help_gets_it_or_remembers(bool isYes, RulerDeed deed, float relation)
    {
        _game.World.PlannedAttacks.Add(new PlannedAttackData { AttackerKey = France, TargetKey = Portugal, SecondsLeft = 100 });
        Receive(RulerTopic.Help, France);
        Letters.Answer(isYes);
        Assert.Equal((deed, relation), (DeedOf(Portugal)!.Deed, RelationOf(Portugal)));
        Assert.Equal(isYes, !_game.World.PlannedAttacks.Exists(attack => attack.TargetKey == Portugal));
        Assert.Equal(isYes ? 999_000 : 1_000_000, Me.Balance);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_loan_comes_back_with_interest_from_who_still_rules(bool isStanding)
    {
        Receive(RulerTopic.Loan);
        Letters.Answer(isYes: true);
        _world = _world.LoadAgain();
        Listen();
        if (!isStanding)
            _world.Get<IWorldCountriesManager>().ColonizeCountry(_game.World.GetPlayer("france_country_ai_player")!, Portugal);

        _world.Play(295);
        var before = Me.Balance;
        _game.World.Rulers.Promises[0].EndsAt = 0;
        _world.Play(1);
        Assert.Equal(isStanding ? 1500 : 0, _words.Where(word => word.Line.Contains("_repays_")).Sum(word => word.Money));
        Assert.Equal(isStanding, Me.Balance - before >= 1500);
        Assert.Null(Letters.PromiseOf(Portugal));
    }

    [Theory]
    [InlineData(true, RulerDeed.KeptWord)]
    [InlineData(false, RulerDeed.BrokeWord)]
    public void Whoever_is_paid_for_peace_is_known_by_how_he_keeps_it(bool isKept, RulerDeed deed)
    {
        Receive(RulerTopic.Mercy, PaperGame.Home);
        Letters.Answer(isYes: true);
        Assert.Equal(1_001_000, Me.Balance);
        if (isKept)
            _game.World.Rulers.Promises[0].EndsAt = 0;
        else
            Attack(Portugal, isWon: false);

        _world.Play(2);
        Assert.Equal(deed, DeedOf(Portugal)?.Deed);
        Assert.Equal(isKept ? 0 : 1, _words.Count(word => word.IsForWorld && word.Line.Contains("_accuses_")));
        Assert.Empty(_game.World.Rulers.Promises);
    }

    [Theory]
    [InlineData(RulerTopic.Mercy)]
    [InlineData(RulerTopic.Bribe)]
    [InlineData(RulerTopic.Borders)]
    [InlineData(RulerTopic.Peace)]
    public void Whoever_pays_for_peace_or_is_paid_for_it_turns_back_and_keeps_it_for_ten_minutes(RulerTopic topic)
    {
        var attacks = _world.Get<IAIAttackDelayProvider>();
        _world.Get<IWorldCountriesManager>().ColonizeCountry(Me, France);
        _world.Play(1);
        _game.World.TotalTime = 3000;
        _game.World.NewOwnerTruces.Clear();
        _game.World.PlannedAttacks.Add(new PlannedAttackData { AttackerKey = Portugal, TargetKey = France, SecondsLeft = 30 });
        Assert.True(MayCome());

        Receive(topic);
        Letters.Answer(isYes: true);
        Assert.Null(attacks.FindPlan(Portugal));

        // Somebody else's quarrel makes it no shorter.
        attacks.LetRest(Portugal, 60);
        Pass(590);
        Assert.False(MayCome());
        Pass(20);
        Assert.True(MayCome());

        bool MayCome() => _world.Get<AttackRules>().CanBeTarget(France, Portugal, isFinalCheck: true);

        void Pass(float seconds)
        {
            attacks.DelaysUpdate(seconds);
            _game.World.TotalTime += seconds;
        }
    }

    [Fact]
    public void The_world_speaks_up_once_for_each_large_part_of_it_that_the_player_holds()
    {
        var countries = _world.Get<IWorldCountriesManager>();
        countries.ExploreCountry(Me.Key, "china_country");
        Hold(0.15);
        Assert.DoesNotContain(_words, IsAlarm);
        Hold(0.21);
        Assert.Contains("_notices_", Assert.Single(_words, IsAlarm).Line);

        // Whoever has grown past the next part at once hears only of the last one, and nobody says it again after a load.
        Hold(0.51);
        _world = _world.LoadAgain();
        Listen();
        _world.Play(10);
        Assert.Equal(["notices", "unites"], _words.Where(IsAlarm).Select(word => word.Line.Split('_')[1]));

        static bool IsAlarm(RulerWord word) => word.Line.Contains("_notices_") || word.Line.Contains("_warns_") || word.Line.Contains("_unites_");

        void Hold(double part)
        {
            foreach (var country in _game.World.AllCountries!.Where(country => !Me.IsPlayerCountry(country.Key) && country.Key != "china_country")
                .Take((int)Math.Ceiling(part * _game.World.AllCountries!.Count) - Me.ColonizedCountriesKeys.Count - 1).ToList())
                countries.ColonizeCountry(Me.Key, country.Key);

            _world.Play(5);
        }
    }

    [Fact]
    public void What_a_yes_promises_happens_at_once()
    {
        var (countries, attacks) = (_world.Get<IWorldCountriesManager>(), _world.Get<IAIAttackDelayProvider>());
        Say(RulerTopic.Warning, France);
        Assert.True(attacks.IsResting(France));
        Say(RulerTopic.Peace);
        Assert.True(attacks.IsResting(Portugal));

        countries.UnexploreCountry(Me.Key, France);
        Say(RulerTopic.Thanks, France);
        Assert.True(Me.IsCountryExplored(France));

        // The same map again is worth nothing, but the money beside it is.
        Receive(RulerTopic.Thanks, France);
        _world.Play(2);
        Assert.Equal((false, true), (Letters.CanAnswer(isYes: true), Letters.CanAnswer(isYes: false)));
        Letters.Answer(isYes: false);

        var treasures = 0;
        _world.Get<ISubmarineLootService>().OnLootSpawnRequested += () => treasures++;
        Say(RulerTopic.Treasure);
        Assert.Equal(1, treasures);

        var faith = _world.Get<IWorldReligionsManager>();
        countries.ExploreCountry(Me.Key, Portugal);
        _world.Tick();
        Say(RulerTopic.Songs);
        Assert.Equal(0.1, faith.GetCountrySpheresOfInfluenceFollowersNormalizedValue(Portugal, Me.Key), 2);

        var stock = _world.Get<IWorldStrategicResourcesManager>();
        stock.AddStrategicResourceToCountry(PaperGame.Home, ResourceKeys.All[0], 20);
        var (before, money) = (stock.GetResourceByKey(ResourceKeys.All[0])!.Count, Me.Balance);
        Receive(RulerTopic.Goods);
        (Letters.Letter!.ResourceKey, Letters.Letter.ResourceCount) = (ResourceKeys.All[0], before + 1);
        Assert.False(Letters.CanAnswer(isYes: true));
        Letters.Letter.ResourceCount = before;
        Letters.Answer(isYes: true);
        Assert.Equal((0, money + 1000), (stock.GetResourceByKey(ResourceKeys.All[0])?.Count ?? 0, Me.Balance));

        void Say(RulerTopic topic, string countryKey = "")
        {
            Receive(topic, countryKey);
            Letters.Answer(isYes: true);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Soldiers_whom_the_player_lends_come_home_with_money_unless_the_borrower_falls(bool isStanding)
    {
        var soldiers = CountSoldiers();
        Receive(RulerTopic.Army);
        Letters.Answer(isYes: true);
        var left = CountSoldiers();
        Assert.InRange(left, 0.75 * soldiers, 0.85 * soldiers);

        _world = _world.LoadAgain();
        Listen();
        if (!isStanding)
            _world.Get<IWorldCountriesManager>().ColonizeCountry(_game.World.GetPlayer("france_country_ai_player")!, Portugal);

        _game.World.Rulers.Promises[0].EndsAt = 0;
        _world.Play(1);
        Assert.Equal(isStanding ? soldiers : left, CountSoldiers());
        Assert.Equal(isStanding ? 1000 : 0, _words.Where(word => word.Line.Contains("_returns_")).Sum(word => word.Money));

        int CountSoldiers() => _game.World.GetCountry(PaperGame.Home)!.Armies.CountSoldiers();
    }

    [Theory]
    [InlineData(true, "_shares_", 1000, 25)]
    [InlineData(false, "_waited_", 0, -5)]
    public void Whoever_promises_to_take_a_country_is_paid_for_it_or_has_fooled_his_ally(bool isTaken, string words, double money, float relation)
    {
        var before = _world.Get<IWorldCountriesManager>().GetCountryGameData(France)!.GetCurrentCountryBaseArmiesPower();
        Receive(RulerTopic.Alliance, France);
        Letters.Answer(isYes: true);
        Assert.InRange(_world.Get<IWorldCountriesManager>().GetCountryGameData(France)!.GetCurrentCountryBaseArmiesPower(), 0.3f * before, 0.7f * before);
        Assert.Equal((RulerDeed.Plotted, Portugal), (DeedOf(France)?.Deed, DeedOf(France)?.CountryKey));

        if (isTaken)
            _world.Get<IWorldCountriesManager>().ColonizeCountry(Me, France);
        else
            _game.World.Rulers.Promises[0].EndsAt = 0;

        _world.Play(2);
        var word = Assert.Single(_words, word => word.Line.Contains(words));
        Assert.Equal((money, relation), (word.Money, RelationOf(Portugal)));
        Assert.Empty(_game.World.Rulers.Promises);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_wants_the_player_to_take_what_he_has_taken_himself(bool isPromised)
    {
        var countries = _world.Get<IWorldCountriesManager>();
        Receive(RulerTopic.Alliance, France);
        if (isPromised)
            Letters.Answer(isYes: true);

        countries.ColonizeCountry(RulerOf(Portugal), France);
        _world.Play(2);
        Assert.Null(Letters.Letter);
        Assert.Equal(isPromised, _words.Exists(word => word.Line.Contains("_settled_")));
        countries.ColonizeCountry(Me, France);
        _world.Play(2);
        Assert.DoesNotContain(_words, word => word.Money > 0);
        Assert.Empty(_game.World.Rulers.Promises);
    }

    [Theory]
    [InlineData(RulerTopic.Home, Portugal, true)]
    [InlineData(RulerTopic.Home, Portugal, false)]
    [InlineData(RulerTopic.Sale, France, true)]
    [InlineData(RulerTopic.Sale, France, false)]
    public void A_country_changes_hands_as_the_letter_said(RulerTopic topic, string countryKey, bool isYes)
    {
        var countries = _world.Get<IWorldCountriesManager>();
        countries.ColonizeCountry(topic == RulerTopic.Home ? Me : RulerOf(Portugal), countryKey);
        _world.Play(1);
        Receive(topic, countryKey);
        _world.Play(1);
        Letters.Answer(isYes);
        _world.Play(1);

        Assert.Equal(isYes == (topic == RulerTopic.Home) ? RulerOf(countryKey) : Me, countries.GetCountryOwner(countryKey));
        Assert.Equal((topic, isYes) == (RulerTopic.Home, true), _world.Get<IDiplomaticRelationsService>().IsPlayerAlly(RulerOf(Portugal).Key, Me.Key));
    }

    [Theory]
    [InlineData(true, RulerLetters.PointsOfKindness)]
    [InlineData(false, -RulerLetters.PointsOfInsult)]
    public void All_around_see_how_a_beaten_ruler_is_treated(bool isYes, float points)
    {
        const string Neighbour = "italy_country";
        _world.Get<IWorldCountriesManager>().ColonizeCountry(Me, France);
        _world.Play(1);
        var before = RelationOf(Neighbour);
        Receive(RulerTopic.Exile, France);
        Letters.Answer(isYes);
        Assert.Equal(before + points, RelationOf(Neighbour));
        Assert.Equal(isYes ? RulerDeed.WasKind : null, DeedOf(Neighbour)?.Deed);
    }

    [Theory]
    [InlineData(RulerTopic.Goods, false)]
    [InlineData(RulerTopic.Peace, true)]
    public void Whoever_marches_against_the_player_writes_of_nothing_but_peace(RulerTopic topic, bool isStillTrue)
    {
        _world.Get<IWorldCountriesManager>().ColonizeCountry(Me, France);
        Receive(topic);
        _world.Play(1);
        Assert.NotNull(Letters.Letter);

        _game.World.PlannedAttacks.Add(new PlannedAttackData { AttackerKey = Portugal, TargetKey = France, SecondsLeft = 100 });
        _world.Play(1);
        Assert.Equal(isStillTrue, Letters.Letter is not null);
    }

    [Fact]
    public void Silence_is_a_no_and_who_lacks_the_money_can_t_say_yes()
    {
        Receive(RulerTopic.Peace);
        _game.World.Rulers.Letter!.EndsAt = _game.World.TotalTime + 1;
        _world = _world.LoadAgain();
        _world.Play(RulerLetters.LeastSecondsToAnswer / 2);

        // It has waited for the player to come back.
        Me.Balance = 999;
        Letters.Answer(isYes: true);
        Assert.NotNull(Letters.Letter);
        _game.World.Rulers.Letter!.EndsAt = 0;
        _world.Play(2);
        Assert.Equal((null, -5), (Letters.Letter, RelationOf(Portugal)));
    }

    [Fact]
    public void In_two_hours_nobody_writes_or_says_the_same_as_somebody_before()
    {
        _letters.Clear();
        var pointless = new List<RulerLetterData>();
        Letters.OnLetter += letter =>
        {
            var levies = _world.Get<Levies>();
            if (letter.Topic == RulerTopic.Dream ? levies.WouldWin(PaperGame.Home, letter.CountryKey) : letter.Topic == RulerTopic.Help && !levies.WouldWin(letter.CountryKey, letter.HomeKey))
                pointless.Add(letter);
        };
        _world.Play(7000);
        Assert.Empty(pointless);
        Assert.InRange(_letters.Count, 10, 30);
        Assert.Equal(_letters.Count, _letters.Select(letter => letter.Words).Distinct().Count());
        Assert.True(_letters.Select(letter => letter.Topic).Distinct().Count() >= 4, string.Join(", ", _letters.Select(letter => letter.Topic)));
        Assert.Equal(_words.Count, _words.Select(word => word.Line).Distinct().Count());
    }

    private void Listen()
    {
        Memory.OnWord += _words.Add;
        Letters.OnLetter += _letters.Add;
    }

    /// <summary>From Portugal.</summary>
    private void Receive(RulerTopic topic, string countryKey = "") =>
        _game.World.Rulers.Letter = new RulerLetterData { Topic = topic, HomeKey = Portugal, CountryKey = countryKey, Money = 1000, EndsAt = double.MaxValue };

    private CountriesBattleResultData Attack(string countryKey, bool isWon = true)
    {
        foreach (var unit in _game.World.GetCountry(isWon ? countryKey : Me.BaseCountryKey)!.Armies.GetAllAbstractArmies().SelectMany(army => army.Units))
            unit.TotalCount = Math.Min(unit.TotalCount, 1);

        CountriesBattleResultData battle = null!;
        _game.Wait(() => (battle = _world.Get<IWorldWarManager>().AttackCountry(Me.Key, countryKey)!).Ended);
        _world.Tick();
        return battle;
    }

    private PlayerData RulerOf(string homeKey) => _game.World.AIPlayers!.Find(player => player.BaseCountryKey == homeKey)!;

    private RulerDeedData? DeedOf(string homeKey) => Memory.Recall(RulerOf(homeKey));

    private float RelationOf(string homeKey) => RelationOf(RulerOf(homeKey));

    private float RelationOf(PlayerData ruler) => _world.Get<IDiplomaticRelationsService>().GetRelationValueFromTo(ruler.Key, Me.Key);

    private void Like(string homeKey, float points) => Memory.Like(RulerOf(homeKey), points);
}
