using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Economy.Money;
using Game.Events;
using Game.Events.Quests;
using Game.Military.War;
using Game.Progress.Leaders;
using Game.Rewards;
using Game.Rewards.Books;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Game.Diplomacy;

/// <summary>What an answer changes at once, with the rival and with the third player whom the letter is about.</summary>
public readonly record struct RivalEffect(float Relation, float RelationOfOther = 0, double Price = 0);

/// <param name="Prize">For the player, if he takes the country first.</param>
/// <param name="Loss">What he pays if he comes too late.</param>
/// <param name="SecondsToAttack">Until the rival attacks; 0 when he has done it.</param>
public readonly record struct RivalBet(string CountryKey, double Prize, double Loss, double SecondsToAttack, double SecondsLeft);

/// <summary>
/// One neighbour with a will of his own. Some minutes into an evening he introduces himself, and from then on he goes for countries that the player
/// might want, asks, threatens and remembers. What he writes is what he does. Who beats him, frees his colonies or wins his friendship is rid of him,
/// and after some quiet minutes another one writes, who is greater than the one before. Who holds half of the world meets the strongest who is left: the last one.
/// </summary>
public sealed class ArchRival : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time in which the player gets to know his own country, and after which somebody comes, even if nobody stands out.</summary>
    private const double FirstMinutes = 480;
    private const double LongestWait = 660;

    /// <summary>Whoever comes back to an old world has some minutes, too.</summary>
    private const double TimeToArrive = 60;

    /// <summary>After the first letter, the rival soon does something.</summary>
    private const double FirstPause = 200;

    private const double PauseWithoutWish = 30;

    /// <summary>Whoever has just won wants to enjoy it, and then somebody new to play with.</summary>
    private const double PauseAfterRival = 420;

    private const double PauseBetweenWords = 240;
    private const double SecondsBetweenLooks = 5;

    /// <summary>From the letter to the war: enough to be there before him.</summary>
    private const float SecondsToRace = 240;

    /// <summary>In which anybody has seen and read his letter. These, and how long he waits for answers, are the player's own seconds.</summary>
    private const double LeastSecondsToRead = 90;

    /// <summary>How long he waits for his money before he comes.</summary>
    private const double SecondsToPay = 90;

    private const double SecondsToMeet = 180;

    /// <summary>For how long he keeps the peace that was bought, or that he owes somebody who gave way. His letters name these times, too.</summary>
    private const double Peace = 600;
    private const double PeaceOfThanks = 300;

    /// <summary>For how long nobody else attacks a country that he has sold, or that was warned of him.</summary>
    private const double TimeForSparedCountry = 300;

    /// <summary>From the end of the time to answer until the war must be over. Later, nobody is bound by what was agreed.</summary>
    private const double TimeForWar = 120;

    /// <summary>Of the player's income.</summary>
    private const double SecondsOfPrice = 60;
    private const double SecondsOfPrize = 90;

    /// <summary>Whoever holds a large part of the world pays more for his peace: there, his soldiers cost as much.</summary>
    private const double SecondsOfEmpire = 150;

    /// <summary>What he wants for staying at home, in parts of what it costs to hold out against all his soldiers. Not all of them come at first.</summary>
    private const double PartOfDefence = 0.6;

    /// <summary>What a bet brings, in parts of what the war for the country costs, and in seconds of the player's income. Who loses it pays half of that.</summary>
    private const double Prizes = 1.5;
    private static readonly (double Least, double Most) SecondsOfBet = (60, 200);

    /// <summary>Nobody bets on a country that costs less of the player's income, or more than he has and earns in so many seconds.</summary>
    private static readonly (double Least, double Most) SecondsOfRace = (20, 180);

    private const double SecondsOfReward = 100;
    private const double SecondsOfFriendship = 300;
    private const double UsualPrize = 300;
    private const double UsualReward = 1500;
    private const double TimesChallenged = 2;

    public const int BooksOfReward = 3;

    /// <summary>From peace to an alliance.</summary>
    private const float PointsOfFriendship = 30;

    /// <summary>What it costs to take what one has left to him.</summary>
    public const float PointsOfBrokenWord = 25;

    /// <summary>Whoever lives farther away is nobody's neighbour: 1500 km.</summary>
    private const float Region = 15;

    /// <summary>Whoever is greater than the one before him but lives beyond it would be nobody's danger.</summary>
    private const float Neighbourhood = 25;

    /// <summary>Around an island, or where all others are friends, somebody from the same side of the world is near enough.</summary>
    private const float FarRegion = 45;

    /// <summary>Seconds of game time after which a first rival from anywhere is better than none.</summary>
    private const double LastResort = 1500;

    /// <summary>Nobody becomes the rival of a friend.</summary>
    private const float MostRelationOfRivals = 25;

    /// <summary>From so much of the world on, it is the strongest who is left, wherever he lives, and nobody comes after him.</summary>
    private const double PartForLast = 0.5;

    /// <summary>So many are asked whether they could grow.</summary>
    private const int MostRivals = 8;

    /// <summary>So many countries he looks at before he chooses one.</summary>
    private const int MostWishes = 24;

    /// <summary>Whoever had so many colonies and has none left gives up.</summary>
    private const int ColoniesToLose = 2;

    /// <summary>So often the first rival lets the player choose among all that can be agreed.</summary>
    private const int FreeProposals = 3;

    /// <summary>From then on he has his own way, as each later one has from the start, and begins it anew when he is through.</summary>
    private static readonly Dictionary<RivalTemper, Proposal[]> Ways = new()
    {
        [RivalTemper.Vain] = [Proposal.Bet, Proposal.Sale, Proposal.Company],
        [RivalTemper.Courteous] = [Proposal.Company, Proposal.Sale, Proposal.Bet],
        [RivalTemper.Gloomy] = [Proposal.Sale, Proposal.Bet, Proposal.Company],
        [RivalTemper.Merry] = [Proposal.Company, Proposal.Bet, Proposal.Sale],
    };

    private readonly CancellationTokenSource _end = new();

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldMapManager _map = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private Avengers _avengers = null!;
    private GreatPowers _greatPowers = null!;
    private Levies _levies = null!;
    private Marches _marches = null!;
    private HomeGuard _guard = null!;
    private Bargains _bargains = null!;
    private IRivals _rivals = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IDiplomaticRelationsBenefitsService _benefits = null!;
    private IWorldQuestsManager _quests = null!;
    private IWorldWarManager _wars = null!;
    private IGameplayEconomyManager _economy = null!;
    private ILeadersDataManager _leaders = null!;
    private GiftMoney _gifts = null!;
    private IBooksService _books = null!;
    private Repertoire _repertoire = null!;
    private IRandomSource _random = null!;
    private IGameTimeManager _time = null!;
    private WatchedCountries _watched = null!;
    private Task _search = Task.CompletedTask;
    private double _nextLook;
    private bool _hasBegun;

    /// <summary>He has written. A letter that wants an answer is also <see cref="Letter"/>.</summary>
    public event Action<RivalLetterData>? OnLetter;

    /// <summary>Somebody has become the rival or has ceased to be one, has another wish or none, or has got his answer.</summary>
    public event Action? OnChanged;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldMapManager map,
        IAIAttackDelayProvider attacks,
        AttackRules rules,
        Avengers avengers,
        GreatPowers greatPowers,
        Levies levies,
        Marches marches,
        HomeGuard guard,
        Bargains bargains,
        IRivals rivals,
        IDiplomaticRelationsService relations,
        IDiplomaticRelationsBenefitsService benefits,
        IWorldQuestsManager quests,
        IWorldWarManager wars,
        IGameplayEconomyManager economy,
        ILeadersDataManager leaders,
        GiftMoney gifts,
        IBooksService books,
        Repertoire repertoire,
        IRandomSource random,
        IGameTimeManager time,
        WatchedCountries watched)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _map = map;
        _attacks = attacks;
        _rules = rules;
        _avengers = avengers;
        _greatPowers = greatPowers;
        _levies = levies;
        _marches = marches;
        _guard = guard;
        _bargains = bargains;
        _rivals = rivals;
        _relations = relations;
        _benefits = benefits;
        _quests = quests;
        _wars = wars;
        _economy = economy;
        _leaders = leaders;
        _gifts = gifts;
        _books = books;
        _repertoire = repertoire;
        _random = random;
        _time = time;
        _watched = watched;
    }

    public void Initialize() => EnsureSubscribed();

    /// <summary>The rival, while there is one.</summary>
    public PlayerData? Player => _players.GetPlayerData(Data.PlayerKey);

    /// <summary>The letter that waits for an answer.</summary>
    public RivalLetterData? Letter => Data.Letter;

    /// <summary>Whether he waits for money before he attacks the player. Nobody else comes meanwhile.</summary>
    public bool IsDemanding => Data.Letter?.Topic == RivalTopic.Demands;

    /// <summary>The country that he is about to attack, unless it is one of the player's, and in how many seconds.</summary>
    public (string CountryKey, float Seconds)? Wish =>
        Player is { } rival && World.PlannedAttacks.Find(attack => attack.AttackerKey == rival.BaseCountryKey) is { } attack && !Me.IsPlayerCountry(attack.TargetKey)
            ? (attack.TargetKey, Math.Max(attack.SecondsLeft, 0))
            : null;

    /// <summary>The bet that runs: who is first there. Even after his attack there is some time left, unless it has won him the country.</summary>
    public RivalBet? Bet => Player is not null && Data.Deal == RivalDeed.Bet && Now < Data.DealUntil
        ? new(Data.WishKey, Data.Stake, Data.Loss, Math.Max(Data.DealUntil - TimeForWar - Now, 0), Data.DealUntil - Now)
        : null;

    /// <summary>The home of the rival, if he is the next to come for the player: whenever he has nobody else to attack.</summary>
    public string? ComesNext => Player is { } rival && (Data.IsOffended || Data.Letter is null) ? rival.BaseCountryKey : null;

    private WorldData World => _world.GetCurrentWorldData()!;

    private ArchRivalData Data => World.ArchRival;

    private PlayerData Me => _players.GetMyPlayerData();

    private double Now => World.TotalTime;

    public static IReadOnlyList<RivalAnswer> AnswersTo(RivalLetterData letter) => letter.Topic switch
    {
        RivalTopic.Meets or RivalTopic.Follows or RivalTopic.IsLast => [RivalAnswer.Defy, RivalAnswer.Agree],
        RivalTopic.Wants when letter.Prize == 0 => [RivalAnswer.Agree, RivalAnswer.Pay],
        RivalTopic.Wants when letter.Money == 0 => [RivalAnswer.Agree, RivalAnswer.Defy],
        RivalTopic.Wants => [RivalAnswer.Agree, RivalAnswer.Pay, RivalAnswer.Defy],
        RivalTopic.Joins => [RivalAnswer.Silence, RivalAnswer.Defy, RivalAnswer.Agree],
        RivalTopic.Demands or RivalTopic.Offers => [RivalAnswer.Defy, RivalAnswer.Pay],
        _ => [],
    };

    public static RivalEffect EffectOf(RivalLetterData letter, RivalAnswer answer) => (letter.Topic, answer) switch
    {
        (RivalTopic.Meets or RivalTopic.Follows or RivalTopic.IsLast, RivalAnswer.Agree) => new(5),
        (RivalTopic.Meets or RivalTopic.Follows or RivalTopic.IsLast, RivalAnswer.Defy) => new(-10),
        (RivalTopic.Wants, RivalAnswer.Agree) => new(10),
        (RivalTopic.Wants, RivalAnswer.Pay) => new(0, Price: letter.Money),
        (RivalTopic.Wants, RivalAnswer.Defy) => new(-10),
        (RivalTopic.Joins, RivalAnswer.Agree) => new(15, -20),
        (RivalTopic.Joins, RivalAnswer.Defy) => new(-15, 15),
        (RivalTopic.Demands, RivalAnswer.Pay) => new(5, Price: letter.Money),
        (RivalTopic.Offers, RivalAnswer.Pay) => new(PointsOfFriendship, Price: letter.Money),
        (RivalTopic.Offers, RivalAnswer.Defy) => new(-PointsOfFriendship),
        _ => default,
    };

    /// <summary>The player's share when the two go together.</summary>
    public double Prize => _gifts.Reward(UsualPrize, SecondsOfPrize);

    /// <param name="tick">Game time since the last call.</param>
    public void Update(double tick)
    {
        // An attack comes when he has said. All else waits for whoever has just come back to his game, too.
        if (Data.Letter is { Topic: not (RivalTopic.Wants or RivalTopic.Joins) } patient)
            patient.EndsAt = Math.Max(patient.EndsAt + _time.GetLead(tick), _hasBegun ? 0 : Now + RulerLetters.LeastSecondsToAnswer);

        _hasBegun = true;

        if (Now < _nextLook)
            return;

        _nextLook = Now + SecondsBetweenLooks;
        if (Data.Letter is { } letter && (Now >= letter.EndsAt || !IsStillTrue(letter)))
            Answer(RivalAnswer.Silence);

        if (Player is { } rival)
        {
            Data.MostColonies = Math.Max(Data.MostColonies, rival.ColonizedCountriesKeys.Count);
            if (FindEnd(rival) is { } end)
            {
                End(rival, end);
                return;
            }

            // Somebody else was faster, and nobody has won.
            if (!_countries.IsCountryCapital(rival.BaseCountryKey))
            {
                Write(RivalTopic.Fallen);
                Forget(rival);
                return;
            }

            _guard.Update(rival);
        }

        // Whom he goes for may have armed since. But the player has read how many come for his friend.
        if (Wish is var (wishKey, seconds) && seconds <= SecondsBetweenLooks && !_attacks.IsComingForPlayer(Player!.BaseCountryKey) && !_levies.WouldWin(Player.BaseCountryKey, wishKey))
            Hire(Player, wishKey);

        if (Data.NextLetter == 0)
            Data.NextLetter = Math.Max(FirstMinutes, Now + TimeToArrive);

        if (Now < Data.NextLetter || Data.Letter != null || !_search.IsCompleted)
            return;

        if (Player is { } busy && (!_attacks.IsNeedNewTarget(busy.BaseCountryKey) || _avengers.IsWaiting(busy.BaseCountryKey)))
            return;

        _search = Player is null ? Appear() : GoOn();
        _search.Forget();
    }

    /// <summary>He is about to attack a country of the player, and lets him pay first.</summary>
    /// <returns>False when somebody else attacks, or when all has been said.</returns>
    public bool Demand(string attackerKey, string targetKey)
    {
        if (Player?.BaseCountryKey != attackerKey || !Me.IsPlayerCountry(targetKey))
            return false;

        if (Data.IsOffended || Data.Letter != null)
        {
            Data.IsOffended = false;
            return false;
        }

        // Nobody pays more than his soldiers would cost him.
        var money = Math.Min(_gifts.Reward(UsualPrize / 2, _greatPowers.FearPlayer ? SecondsOfEmpire : SecondsOfPrice), GiftMoney.Round(PartOfDefence * _rules.ForecastDefence(targetKey, attackerKey)));
        Write(RivalTopic.Demands, targetKey, money, SecondsToPay);
        return true;
    }

    public bool CanAnswer(RivalAnswer answer) => Letter is { } letter && Me.Balance >= EffectOf(letter, answer).Price;

    /// <summary>Answers the letter that waits.</summary>
    public void Answer(RivalAnswer answer)
    {
        if (Data.Letter is not { } letter || !CanAnswer(answer))
            return;

        // First, so that nobody who hears of the money or the relation answers again.
        Data.Letter = null;
        if (Player is not { } rival)
            return;

        var effect = EffectOf(letter, answer);
        if (effect.Price > 0)
            _economy.RemoveMoneyFromPlayer(Me.Key, effect.Price);

        Like(rival, effect.Relation);
        if (_countries.GetCountryOwner(letter.CountryKey) is { } other)
            Like(other, effect.RelationOfOther);

        Do(letter, answer, rival);
        OnChanged.Tell();
    }

    public override void Dispose()
    {
        _end.Cancel();
        base.Dispose();
    }

    protected override void SubscribeToEvents()
    {
        _countries.OnPlayerColonizedCountry += Comment;
        _wars.OnCompletedCountryBattle += AdmitFailure;
        _wars.OnCompletedLiberationBattle += NoteFreedom;
    }

    protected override void UnsubscribeFromEvents()
    {
        _countries.OnPlayerColonizedCountry -= Comment;
        _wars.OnCompletedCountryBattle -= AdmitFailure;
        _wars.OnCompletedLiberationBattle -= NoteFreedom;
    }

    private void Do(RivalLetterData letter, RivalAnswer answer, PlayerData rival)
    {
        switch (letter.Topic, answer)
        {
            case (RivalTopic.Meets or RivalTopic.Follows or RivalTopic.IsLast, RivalAnswer.Agree):
                Remember(RivalDeed.WasKind);
                break;
            case (RivalTopic.Meets or RivalTopic.Follows or RivalTopic.IsLast, RivalAnswer.Defy):
                (Data.IsChallenged, Data.LeastReward) = (true, letter.Prize);
                Write(RivalTopic.Replies);
                Remember(RivalDeed.Boasted);
                break;
            case (RivalTopic.Wants, RivalAnswer.Agree):
                KeepPeace(PeaceOfThanks);
                Agree(RivalDeed.GaveWay, letter);
                break;
            case (RivalTopic.Wants, RivalAnswer.Pay):
                Spare(letter.CountryKey, TimeForSparedCountry);
                Agree(RivalDeed.PaidForCountry, letter);
                break;
            case (RivalTopic.Wants, RivalAnswer.Defy):
                (Data.Stake, Data.Loss) = (letter.Prize, letter.Otherwise);
                Agree(RivalDeed.Bet, letter);
                break;
            case (RivalTopic.Joins, RivalAnswer.Agree):
                Data.Stake = Prize;
                Agree(RivalDeed.Joined, letter);
                break;
            case (RivalTopic.Joins, RivalAnswer.Defy):
                Spare(letter.CountryKey, TimeForSparedCountry);
                Agree(RivalDeed.Warned, letter);
                break;
            case (RivalTopic.Offers, RivalAnswer.Defy):
                Remember(RivalDeed.Refused);
                break;
            case (RivalTopic.Demands, RivalAnswer.Pay):
                KeepPeace(Peace);
                Spare(letter.CountryKey, Peace);
                _attacks.LeavePlayerAlone();
                if (Data.Fame == RivalDeed.None)
                    Data.Fame = RivalDeed.PaidFormer;

                Remember(RivalDeed.PaidForPeace, letter.CountryKey);
                break;
            case (RivalTopic.Demands, _):
                if (answer == RivalAnswer.Defy)
                    Remember(RivalDeed.Refused, letter.CountryKey);

                Come(rival, letter.CountryKey);
                break;
        }
    }

    /// <summary>He does what he has threatened to do: now, or as soon as he can.</summary>
    private void Come(PlayerData rival, string targetKey)
    {
        Data.IsOffended = !_rules.CanBeTarget(targetKey, rival.BaseCountryKey, isFinalCheck: false);
        if (Data.IsOffended)
            return;

        _attacks.SelectAndSetTarget(targetKey, rival.BaseCountryKey, isAimedAtPlayer: true, AttackReason.Grudge);
        _marches.Announce(rival.BaseCountryKey, targetKey).Forget();
    }

    /// <summary>Nobody else attacks it meanwhile, nor those who rule it: colonies fall with them.</summary>
    private void Spare(string countryKey, double seconds)
    {
        _attacks.LetRest(countryKey, (float)seconds);
        if (_countries.GetCountryOwner(countryKey) is { } owner && owner != Me)
            _attacks.LetRest(owner.BaseCountryKey, (float)seconds);
    }

    private void KeepPeace(double seconds) => Data.PeaceUntil = Math.Max(Data.PeaceUntil, Now + seconds);

    private void Agree(RivalDeed deal, RivalLetterData letter)
    {
        (Data.Deal, Data.DealUntil) = (deal, letter.EndsAt + TimeForWar);
        Remember(deal, letter.CountryKey);
    }

    private void Remember(RivalDeed deed, string countryKey = "") => (Data.Memory, Data.MemoryKey) = (deed, countryKey);

    private void Like(PlayerData other, float points)
    {
        if (points != 0)
            _relations.SetRelationValueFromTo(other.Key, Me.Key, _relations.GetRelationValueFromTo(other.Key, Me.Key) + points, isBothWays: true);
    }

    /// <summary>What he asks for may have been taken by somebody else.</summary>
    private bool IsStillTrue(RivalLetterData letter) => letter.Topic switch
    {
        RivalTopic.Wants or RivalTopic.Joins => Wish?.CountryKey == letter.CountryKey,
        RivalTopic.Demands => Me.IsPlayerCountry(letter.CountryKey),
        _ => true,
    };

    private void Write(RivalTopic topic, string countryKey = "", double money = 0, double secondsToAnswer = 0, (double Prize, double Otherwise) promise = default)
    {
        var letter = new RivalLetterData
        {
            Topic = topic,
            HomeKey = Player!.BaseCountryKey,
            Temper = Data.Temper,
            CountryKey = countryKey,
            Money = money,
            Prize = promise.Prize,
            Otherwise = promise.Otherwise,
            EndsAt = Now + secondsToAnswer,
            Words = _repertoire.Draw($"ARCH_RIVAL/{Data.Temper.ToString().ToLowerInvariant()}_{(topic == RivalTopic.Beaten && Data.IsBombed ? "bombed" : SubjectOf(topic, money, promise.Prize))}"),
            Memory = Data.Memory,
            MemoryKey = Data.MemoryKey,
        };
        Remember(RivalDeed.None);
        if (secondsToAnswer > 0)
        {
            Data.Letter = letter;
            Data.NextLetter = Now + _random.Float(360, 560);
        }

        Data.NextWord = Now + PauseBetweenWords;
        OnLetter.Tell(letter);
        OnChanged.Tell();
    }

    /// <summary>Who leaves the player only one way out of it says so.</summary>
    private static string SubjectOf(RivalTopic topic, double money, double prize) => (topic, money, prize) switch
    {
        (RivalTopic.Wants, 0, _) => "races",
        (RivalTopic.Wants, _, 0) => "sells",
        _ => topic.ToString().ToLowerInvariant(),
    };

    private async Task Appear()
    {
        var isLast = _greatPowers.ShareOfPlayer >= PartForLast;
        foreach (var rival in FindRivals())
        {
            // Who can't win anything near the player never becomes great.
            if (await FindWish(rival) is null || !_countries.IsCountryCapital(rival.BaseCountryKey))
                continue;

            (Data.PlayerKey, Data.Temper) = (rival.Key, ChooseTemper(rival));
            (Data.Greatness, Data.IsLast, Data.IsBombed) = (PromiseOf(rival), isLast, false);
            (Data.MostColonies, Data.IsRobbed, Data.IsOffended, Data.IsChallenged, Data.LeastReward, Data.PeaceUntil) = (rival.ColonizedCountriesKeys.Count, false, false, false, 0, 0);
            _guard.Meet(rival);

            // Each knows who came before him, and how the player has treated him. Who has paid once is asked for money first.
            var formerKey = Data.FormerKeys is [.., var former] ? _players.GetPlayerData(former)?.BaseCountryKey ?? "" : "";
            Data.Proposals = Data.Fame == RivalDeed.PaidFormer ? Array.IndexOf(Ways[Data.Temper], Proposal.Sale) : 0;
            Remember(Data.Fame, formerKey);
            Data.Fame = RivalDeed.None;
            Write(
                isLast ? RivalTopic.IsLast : formerKey.Length > 0 ? RivalTopic.Follows : RivalTopic.Meets,
                isLast ? "" : formerKey,
                secondsToAnswer: SecondsToMeet,
                promise: (TimesChallenged * Reward, Reward));
            Data.NextLetter = Now + FirstPause;
            return;
        }

        Data.NextLetter = Now + PauseWithoutWish;
    }

    /// <summary>
    /// Whom the player has chosen as an opponent comes first, then whoever is greater than the one before, and then whoever is near. Of those it is the
    /// one who has conquered the most and has the most to do it with, but nobody whom the player couldn't beat in an evening.
    /// </summary>
    private List<PlayerData> FindRivals()
    {
        var mine = Me.GetAllCountriesKeys().Select(key => _map.WorldMap.FindByKey(key)).OfType<MapCountry>().ToList();

        // At first, most have conquered nobody. Some minutes later it is plain who grows. Nobody waits for that who has won already.
        var isFirst = Data.FormerKeys.Count == 0;
        var isEarly = isFirst && Now < LongestWait;
        var isLast = _greatPowers.ShareOfPlayer >= PartForLast;
        var reach = isEarly ? Region : isFirst && Now < LastResort ? FarRegion : float.PositiveInfinity;
        return
        [
            .. _players.GetAllPlayersData()
                .Where(player => player != Me && !Data.FormerKeys.Contains(player.Key) && _countries.IsCountryCapital(player.BaseCountryKey)
                    && (_rivals.IsOpponent(player) || ((!isEarly || player.ColonizedCountriesKeys.Count > 0)
                        && (_greatPowers.FearPlayer || _greatPowers.WealthOf(player.BaseCountryKey) < GreatPowers.WealthOfFeared || PowerOf(player) <= PowerOf(Me))
                        && _relations.GetRelationValueFromTo(player.Key, Me.Key) <= MostRelationOfRivals)))
                .Select(player => (Player: player, Way: mine.Min(place => _map.GetDistanceBetweenMap2DPoins(place.Center, PlaceOf(player)!.Center))))
                .Where(rival => rival.Way <= reach || _rivals.IsOpponent(rival.Player))
                .OrderByDescending(rival => _rivals.IsOpponent(rival.Player))
                .ThenByDescending(rival => isLast ? PromiseOf(rival.Player) : 0)
                .ThenByDescending(rival => rival.Way <= Neighbourhood && PromiseOf(rival.Player) > Data.Greatness)
                .ThenBy(rival => (int)(rival.Way / Region))
                .ThenByDescending(rival => PromiseOf(rival.Player))
                .Take(MostRivals)
                .Select(rival => rival.Player),
        ];
    }

    private float PromiseOf(PlayerData player) => (1 + player.ColonizedCountriesKeys.Count) * MathF.Pow(_greatPowers.WealthOf(player.BaseCountryKey), 2);

    private float PowerOf(PlayerData player) => _countries.GetCountryGameData(player.BaseCountryKey)?.GetCurrentCountryBaseArmiesPower() ?? 0;

    private MapCountry? PlaceOf(PlayerData player) => _map.WorldMap.FindByKey(player.BaseCountryKey);

    /// <summary>None writes like the one before him.</summary>
    private RivalTemper ChooseTemper(PlayerData rival) =>
        RivalTempers.Of(_leaders.GetLeaderInfo(rival.Leader?.Key ?? "")?.Characteristic ?? "", Data.FormerKeys.Count > 0 ? Data.Temper : null, _random);

    private async Task GoOn()
    {
        var rival = Player!;
        if (!Data.HasOffered && _benefits.HasBenefit(rival.Key, Me.Key, RelationBenefitType.NonAggression))
        {
            Data.HasOffered = true;
            Write(RivalTopic.Offers, money: _gifts.Reward(UsualReward, SecondsOfFriendship), secondsToAnswer: SecondsToRace);
            return;
        }

        // The first who threatens the player shall be somebody whom he knows. So he has to be at home then.
        if (_attacks.StartTruceLeft is > 0 and < SecondsToRace && Me.ColonizedCountriesKeys.Count > 0)
        {
            Data.NextLetter = Now + _attacks.StartTruceLeft + SecondsToRace;
            return;
        }

        var wishKey = await FindWish(rival);
        if (wishKey is null || rival != Player || Data.Letter != null || !_attacks.IsNeedNewTarget(rival.BaseCountryKey)
            || !_rules.CanBeTarget(wishKey, rival.BaseCountryKey, isFinalCheck: false))
        {
            Data.NextLetter = Now + PauseWithoutWish;
            return;
        }

        var seconds = Math.Max(SecondsToRace, (float)_time.GetTimeFor(LeastSecondsToRead));
        _attacks.SelectAndSetTarget(wishKey, rival.BaseCountryKey, reason: AttackReason.Envy, seconds: seconds);
        _attacks.PrepareAttack(rival.BaseCountryKey, wishKey);
        (Data.WishKey, Data.Deal, Data.HasOffered) = (wishKey, RivalDeed.None, false);

        var (price, bet) = (_gifts.Reward(UsualPrize / 2, SecondsOfPrice), FindBet(wishKey));
        switch (ChooseProposal(wishKey))
        {
            case Proposal.Company:
                Write(RivalTopic.Joins, wishKey, secondsToAnswer: seconds);
                break;
            case Proposal.Bet when bet.Prize > 0:
                Write(RivalTopic.Wants, wishKey, secondsToAnswer: seconds, promise: bet);
                break;
            case Proposal.Any:
                Write(RivalTopic.Wants, wishKey, price, seconds, bet);
                break;
            default:
                Write(RivalTopic.Wants, wishKey, price, seconds);
                break;
        }
    }

    private Proposal ChooseProposal(string wishKey)
    {
        var (number, way) = (Data.Proposals++, Ways[Data.Temper]);
        if (Data.FormerKeys.Count > 0 || number >= FreeProposals)
            return way[number % way.Length];

        // Who holds others has friends and enemies of his own.
        return _countries.GetCountryOwner(wishKey)!.ColonizedCountriesKeys.Count > 0 ? Proposal.Company : Proposal.Any;
    }

    /// <summary>While the player saves for his home, he makes do with the soldiers whom the player has seen there.</summary>
    private bool Hire(PlayerData rival, string wishKey) => !_watched.IsKept(rival.BaseCountryKey) && _levies.Hire(rival.BaseCountryKey, wishKey);

    /// <summary>What both can win and lose has to be worth the war, and the war within the player's reach.</summary>
    private (double Prize, double Loss) FindBet(string countryKey) =>
        IsRace(countryKey, out var price) && Math.Clamp(Prizes * price, SecondsOfBet.Least * Income, SecondsOfBet.Most * Income) is var prize
            ? (GiftMoney.Round(prize), GiftMoney.Round(prize / 2)) : default;

    private double Income => _economy.GetPlayerIncome(Me);

    /// <summary>Whoever had to explore the country first would have lost already.</summary>
    private bool IsRace(string countryKey, out double price)
    {
        price = _bargains.GetPrice(countryKey);
        return Me.IsCountryExplored(countryKey)
            && price >= SecondsOfRace.Least * Income
            && price <= Math.Min(Math.Max(Me.Balance, 0) + SecondsOfRace.Most * Income, SecondsOfBet.Most * Income);
    }

    /// <summary>Best of all what the player could take in the same time, what his missions need, and what lies beside him. He shall want it, too.</summary>
    private async Task<string?> FindWish(PlayerData rival)
    {
        var missing = _quests.GetMissingCountries().ToHashSet();
        var (home, myHome) = (PlaceOf(rival)!, PlaceOf(Me)!);
        var wishes = _map.WorldMap.Countries
            .Where(place => IsInReach(place) && place.Key != Data.WishKey && IsFree(place.Key))
            .OrderByDescending(place => missing.Contains(place.Key))
            .ThenByDescending(place => place.Neighbours.Any(neighbour => Me.IsPlayerCountry(neighbour.Key)))
            .ThenByDescending(place => Me.IsCountryExplored(place.Key))
            .ThenBy(place => _map.GetDistanceBetweenMap2DPoins(place.Center, myHome.Center))
            .Take(MostWishes)
            .OrderBy(TasteFor)
            .ToList();
        var races = new List<MapCountry>();
        foreach (var wish in wishes)
        {
            // To weigh a war takes time that the picture needs.
            await Frames.Next(_end.Token);
            if (IsRace(wish.Key, out _))
                races.Add(wish);
        }

        foreach (var wish in races.Concat(wishes.Except(races)))
        {
            await Frames.Next(_end.Token);

            // Meanwhile it may have made friends.
            if (IsFree(wish.Key) && (_levies.WouldWin(rival.BaseCountryKey, wish.Key) || Hire(rival, wish.Key)))
                return wish.Key;
        }

        return null;

        // The first rival goes for what the player wants most. Of all that might concern him, later ones choose what suits themselves.
        float TasteFor(MapCountry place) => Data.FormerKeys.Count == 0 ? 0 : Data.Temper switch
        {
            RivalTemper.Vain => -_greatPowers.WealthOf(place.Key),
            RivalTemper.Gloomy => _greatPowers.WealthOf(place.Key),
            RivalTemper.Courteous => _map.GetDistanceBetweenMap2DPoins(place.Center, home.Center),
            _ => _random.Float(0, 1),
        };

        bool IsInReach(MapCountry place) =>
            _map.GetDistanceBetweenMap2DPoins(home.Center, place.Center) <= Region || place.Neighbours.Any(neighbour => rival.IsPlayerCountry(neighbour.Key));

        bool IsFree(string countryKey) =>
            _countries.GetCountryOwner(countryKey) is { } owner && owner != Me && (owner.BaseCountryKey != countryKey || !_greatPowers.IsFeared(countryKey))
            && !_benefits.HasBenefit(owner.Key, Me.Key, RelationBenefitType.Income)
            && RulerVoices.CanJokeAbout(rival.BaseCountryKey, countryKey)
            && _rules.CanBeTarget(countryKey, rival.BaseCountryKey, isFinalCheck: false);
    }

    /// <summary>He sees who takes what, and has something to say about it.</summary>
    private void Comment(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        if (Player is not { } rival || country.Key == rival.BaseCountryKey)
            return;

        var isWish = country.Key == Data.WishKey;
        var deal = isWish && Now < Data.DealUntil ? Data.Deal : RivalDeed.None;
        if (isWish)
            (Data.WishKey, Data.Deal) = ("", RivalDeed.None);

        if (winner == rival && (isWish || loser == Me))
        {
            var share = deal switch
            {
                RivalDeed.Joined => Data.Stake,
                RivalDeed.Bet => -Math.Min(Data.Loss, Math.Max(Me.Balance, 0)),
                _ => 0,
            };
            Pay(share);
            Write(RivalTopic.Took, country.Key, share);
        }
        else if (winner == Me)
        {
            if (deal == RivalDeed.GaveWay)
            {
                Like(rival, -PointsOfBrokenWord);
                Data.PeaceUntil = 0;
                Remember(RivalDeed.BrokeWord, country.Key);
                Data.Fame = RivalDeed.LiedToFormer;
            }

            var prize = deal == RivalDeed.Bet ? Data.Stake : 0;
            Pay(prize);
            Data.IsRobbed |= loser == rival;
            if (isWish || loser == rival || (Now >= Data.NextWord && IsNear(rival, country.Key)))
                Write(loser == rival ? RivalTopic.Robbed : RivalTopic.Outrun, country.Key, prize);
        }
    }

    /// <summary>Whoever has bet that he takes a country, and is thrown out there, has lost, whoever helped its people.</summary>
    private void AdmitFailure(CountriesBattleResultData battle)
    {
        if (Player is null || battle.AttackCountryBattleResult is not { IsWin: false } attack || attack.OwnerPlayerKey != Data.PlayerKey)
            return;

        var defence = battle.DefenceCountryBattleResult;
        if (defence.OwnerPlayerKey == Me.Key)
            Write(RivalTopic.Repelled, defence.MainCountry.Key);

        if (Bet is not { } bet || defence.MainCountry.Key != bet.CountryKey)
            return;

        (Data.WishKey, Data.Deal) = ("", RivalDeed.None);
        Pay(bet.Prize);
        Write(RivalTopic.Failed, bet.CountryKey, bet.Prize);
    }

    /// <summary>A colony that the player has freed is as lost to him as one that he has taken.</summary>
    private void NoteFreedom(CountriesBattleResultData battle) => Data.IsRobbed |=
        battle.AttackCountryBattleResult is { IsWin: true } attack && attack.OwnerPlayerKey == Me.Key && battle.DefenceCountryBattleResult.OwnerPlayerKey == Data.PlayerKey;

    private bool IsNear(PlayerData rival, string countryKey) =>
        _map.GetDistanceBetweenMap2DPoins(PlaceOf(rival)!.Center, _map.WorldMap.FindByKey(countryKey)!.Center) <= Region;

    /// <param name="money">Below 0 the player pays.</param>
    private void Pay(double money)
    {
        if (money > 0)
            _economy.AddMoneyToMainPlayer(money);
        else if (money < 0)
            _economy.RemoveMoneyFromPlayer(Me.Key, -money);
    }

    /// <summary>Of a victory over him, for whoever hasn't boasted.</summary>
    private double Reward => _gifts.Reward(UsualReward, SecondsOfReward);

    private RivalTopic? FindEnd(PlayerData rival) =>
        Me.IsPlayerCountry(rival.BaseCountryKey) ? RivalTopic.Beaten
        : _relations.IsPlayerAlly(rival.Key, Me.Key) ? RivalTopic.Befriended
        : Data is { IsRobbed: true, MostColonies: >= ColoniesToLose } && rival.ColonizedCountriesKeys.Count == 0 ? RivalTopic.Freed
        : null;

    private void End(PlayerData rival, RivalTopic end)
    {
        // A friend is worth more than his money.
        var money = end == RivalTopic.Befriended ? 0 : Math.Max(Reward * (Data.IsChallenged ? TimesChallenged : 1), Data.LeastReward);
        Pay(money);
        _books.AddBooks(BooksOfReward);
        _attacks.LeavePlayerAlone();
        if (Data.Fame == RivalDeed.None)
            Data.Fame = end switch { RivalTopic.Befriended => RivalDeed.BefriendedFormer, RivalTopic.Freed => RivalDeed.FreedFromFormer, _ => RivalDeed.BeatFormer };

        Write(end, money: money);
        if (Wish is var (wishKey, _))
            _attacks.CompleteAttack(rival.BaseCountryKey, wishKey);

        Forget(rival);
    }

    /// <summary>What he lets the player choose from when he goes for a country.</summary>
    private enum Proposal
    {
        Any,

        /// <summary>Who is there first? Or else the player leaves it to him.</summary>
        Bet,

        /// <summary>For money he stays at home. Or else the player leaves it to him.</summary>
        Sale,

        /// <summary>The two go together, or the player warns the others.</summary>
        Company,
    }

    private void Forget(PlayerData rival)
    {
        Data.FormerKeys.Add(rival.Key);
        (Data.PlayerKey, Data.Letter, Data.WishKey, Data.Deal, Data.NextLetter) = ("", null, "", RivalDeed.None, Data.IsLast ? double.MaxValue : Now + PauseAfterRival);
        OnChanged.Tell();
    }
}

/// <summary>Finds the temper in what is said about a leader, so that he writes as he is known.</summary>
public static class RivalTempers
{
    private static readonly (RivalTemper Temper, string[] Words)[] Known =
    [
        (RivalTemper.Vain, ["vain", "proud", "elegant", "stylish", "dazzling", "splendid", "theatrical", "magnificent", "regal", "refined", "glittering", "golden", "poised"]),
        (RivalTemper.Courteous, ["courteous", "polite", "kind", "gentle", "tender", "gracious", "graceful", "charming", "ceremonious", "warm", "modest", "patient", "generous"]),
        (RivalTemper.Gloomy, ["dry", "silent", "heavy", "dark", "stubborn", "quiet", "ironic", "sober", "deep", "shy", "dreamy", "nocturnal", "laconic"]),
        (RivalTemper.Merry, ["merry", "cheerful", "laugh", "funny", "playful", "witty", "humorous", "loud", "lucky", "festive", "hearty", "joyful", "sparkling"]),
    ];

    /// <param name="last">None writes like the one before him.</param>
    public static RivalTemper Of(string characteristic, RivalTemper? last, IRandomSource random)
    {
        var others = Known.Where(known => known.Temper != last).ToList();
        return (others.Find(known => known.Words.Any(word => characteristic.Contains(word, StringComparison.OrdinalIgnoreCase))) is { Words: not null } fitting
            ? fitting
            : random.RandomItem(others)).Temper;
    }
}
