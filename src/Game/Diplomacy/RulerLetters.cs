using Foundation.Randoms;
using Foundation.Services;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Events;
using Game.Events.Quests;
using Game.Influence;
using Game.Military.Armies;
using Game.Military.Treasures;
using Game.Military.War;
using Game.Rewards;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Geography;

namespace Game.Diplomacy;

/// <summary>
/// Lets other rulers write when they have a reason: one letter after the other, each with a yes and a no. Both change something at once, and some of it
/// comes back later. No answer is a no. The first letters of an evening are about what the player has begun with, and what is at stake grows from then on.
/// </summary>
public sealed class RulerLetters : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time before anybody writes, and from one letter to the next.</summary>
    private const double FirstMinutes = 360;
    private const double TimeToArrive = 60;
    private static readonly (float Least, float Most) Pause = (300, 420);

    /// <summary>Whoever has nothing else to do gets the next letter so much sooner, most of all when he saves for large things.</summary>
    private const double SoonerInLull = 160;
    private const double MuchSoonerInLull = 240;

    /// <summary>The same for a letter that lay there when the player left.</summary>
    public const double LeastSecondsToAnswer = 90;

    /// <summary>When nobody has a reason.</summary>
    private const double PauseWithoutReason = 30;

    /// <summary>Of the player's own.</summary>
    private const double SecondsToAnswer = 180;

    /// <summary>From then on it is about armies and countries. Before, nobody asks for what anybody could have asked for.</summary>
    private const double TimeOfLargeStakes = 2100;
    private const double TimeOfSmallTalk = 600;

    /// <summary>What fits the hour comes round so many letters earlier.</summary>
    private const int TurnsAhead = 5;

    private static readonly RulerTopic[] Beginnings = [RulerTopic.Exile, RulerTopic.Dream, RulerTopic.Bribe, RulerTopic.Mercy, RulerTopic.Songs];

    /// <summary>Of the people, who follow the player when he sends a choir.</summary>
    private const float PartOfSingers = 0.1f;

    private static readonly RulerTopic[] LargeStakes = [RulerTopic.Alliance, RulerTopic.Army, RulerTopic.Home, RulerTopic.Sale, RulerTopic.Borders];
    private static readonly RulerTopic[] SmallTalk = [RulerTopic.Goods, RulerTopic.Loan];

    /// <summary>After somebody has written, so many others come first.</summary>
    private const int MostWriters = 6;

    /// <summary>So many think about whether they have a reason.</summary>
    private const int MostAsked = 40;

    /// <summary>Whoever is about to be attacked can't wait as long, but long enough for a letter to be read.</summary>
    private const double LeastSecondsToHelp = 100;

    /// <summary>For so long a country is safe, or its army busy. The answers name these times, too.</summary>
    private const float TimeOfRest = 300;
    private const float TimeOfPeace = 600;

    /// <summary>After so long a loan is paid back, with interest, and a promise has been kept.</summary>
    private const double TimeOfLoan = 300;
    private const double Interest = 1.5;
    private const double TimeOfMercy = 600;
    private const double TimeOfArmy = 600;
    private const double TimeOfAlliance = 600;

    /// <summary>
    /// Parts of an army: who can't come to the battle, and what that costs of the price of the war; whom the player lends, and what they are to somebody
    /// smaller.
    /// </summary>
    private const float PartBribed = 0.33f;
    private const double PriceOfBribe = 0.15;
    private const float PartKeptBusy = 0.5f;
    private const float PartLent = 0.2f;
    private const float HelpOfLent = 0.4f;

    /// <summary>From so many pieces on, the player can sell a part.</summary>
    private const int LeastGoods = 12;
    private const int PartOfGoods = 3;

    private const float PointsOfTrust = 15;

    /// <summary>What all neighbours think of how a beaten ruler is treated. Who makes money of him is never forgiven for so little.</summary>
    public const float PointsOfKindness = 5;
    public const float PointsOfInsult = 10;

    /// <summary>Of what a country is worth to its old ruler: a visit.</summary>
    private const double PriceOfTicket = 0.25;

    /// <summary>From here on somebody is a friend whom others envy the player.</summary>
    private const float FriendlyRelation = 10;

    /// <summary>Whoever gets his home back, and didn't have to fight for it, is an ally for life.</summary>
    private const float PointsOfHome = 200;

    public const float PointsOfBrokenWord = 15;

    /// <summary>Below it somebody is an enemy who would pay for peace, or be paid.</summary>
    private const float HostileRelation = -20;

    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldMapManager _map = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IDiplomaticRelationsBenefitsService _benefits = null!;
    private IGameplayEconomyManager _economy = null!;
    private GiftMoney _gifts = null!;
    private IWorldStrategicResourcesManager _resources = null!;
    private ISubmarineLootService _treasures = null!;
    private IWorldArmyManager _armies = null!;
    private IWorldQuestsManager _quests = null!;
    private IWorldReligionsManager _religion = null!;
    private Levies _levies = null!;
    private Bargains _bargains = null!;
    private Earnings _earnings = null!;
    private ArchRival _archRival = null!;
    private RulerMemory _memory = null!;
    private RulerVoices _voices = null!;
    private Lulls _lulls = null!;
    private IGameTimeManager _time = null!;

    /// <summary>Before it, nobody thinks about a letter again.</summary>
    private double _nextLook;
    private bool _hasBegun;

    public event Action<RulerLetterData>? OnLetter;

    /// <summary>Another letter waits for an answer than before, or none.</summary>
    public event Action? OnChanged;

    public void Construct(
        IWorldDataManager world,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldMapManager map,
        IWorldWarManager wars,
        IAIAttackDelayProvider attacks,
        IDiplomaticRelationsService relations,
        IDiplomaticRelationsBenefitsService benefits,
        IGameplayEconomyManager economy,
        GiftMoney gifts,
        IWorldStrategicResourcesManager resources,
        ISubmarineLootService treasures,
        IWorldArmyManager armies,
        IWorldQuestsManager quests,
        IWorldReligionsManager religion,
        Levies levies,
        Bargains bargains,
        Earnings earnings,
        ArchRival archRival,
        RulerMemory memory,
        RulerVoices voices,
        Lulls lulls,
        IGameTimeManager time)
    {
        _world = world;
        _players = players;
        _countries = countries;
        _map = map;
        _wars = wars;
        _attacks = attacks;
        _relations = relations;
        _benefits = benefits;
        _economy = economy;
        _gifts = gifts;
        _resources = resources;
        _treasures = treasures;
        _armies = armies;
        _quests = quests;
        _religion = religion;
        _levies = levies;
        _bargains = bargains;
        _earnings = earnings;
        _archRival = archRival;
        _memory = memory;
        _voices = voices;
        _lulls = lulls;
        _time = time;
    }

    /// <summary>The letter that waits for an answer.</summary>
    public RulerLetterData? Letter => Data.Letter;

    private RulersData Data => _world.GetCurrentWorldData()!.Rulers;

    private PlayerData Me => _players.GetMyPlayerData();

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    public void Initialize() => EnsureSubscribed();

    /// <summary>What an answer changes at once. Where the price is below 0, the player gets money.</summary>
    public static RivalEffect EffectOf(RulerLetterData letter, bool isYes) => (letter.Topic, isYes) switch
    {
        (RulerTopic.Help, true) => new(20, -10, letter.Money),
        (RulerTopic.Help, false) => new(-10),
        (RulerTopic.Loan, true) => new(5, Price: letter.Money),
        (RulerTopic.Loan, false) => new(-5),
        (RulerTopic.Mercy, true) => new(5, Price: -letter.Money),
        (RulerTopic.Mercy, false) => new(-10),
        (RulerTopic.Pact, true) => new(15, -15),
        (RulerTopic.Pact, false) => new(-10, 10),
        (RulerTopic.Warning, true) => new(5, Price: letter.Money),
        (RulerTopic.Thanks, false) => new(0, Price: -letter.Money),
        (RulerTopic.Peace, true) => new(25, Price: letter.Money),
        (RulerTopic.Peace, false) => new(-5),
        (RulerTopic.Goods, true) => new(5, Price: -letter.Money),
        (RulerTopic.Goods, false) => new(-5),
        (RulerTopic.Treasure, true) => new(0, Price: letter.Money),
        (RulerTopic.Songs, true) => new(-5, Price: letter.Money),
        (RulerTopic.Songs, false) => new(5),
        (RulerTopic.Exile, true) => new(10, Price: letter.Money),
        (RulerTopic.Exile, false) => new(-5, Price: -letter.Money),
        (RulerTopic.Dream, true) => new(5, -10, letter.Money),
        (RulerTopic.Dream, false) => new(-10, 15),
        (RulerTopic.Bribe, true) => new(5, -20, -letter.Money),
        (RulerTopic.Bribe, false) => new(-10, 10),
        (RulerTopic.Alliance, true) => new(10, -15),
        (RulerTopic.Alliance, false) => new(-10, 15),
        (RulerTopic.Army, true) => new(20),
        (RulerTopic.Army, false) => new(-5),
        (RulerTopic.Home, false) => new(-20, Price: -GiftMoney.Round(PriceOfTicket * letter.Money)),
        (RulerTopic.Sale, true) => new(5, Price: letter.Money),
        (RulerTopic.Sale, false) => new(-5, 20),
        (RulerTopic.Borders, true) => new(10, Price: letter.Money),
        (RulerTopic.Borders, false) => new(-5),
        _ => default,
    };

    /// <summary>What all around the country of the letter think of an answer.</summary>
    public static float EffectOnNeighbours(RulerLetterData letter, bool isYes) => (letter.Topic, isYes) switch
    {
        (RulerTopic.Exile, true) => PointsOfKindness,
        (RulerTopic.Exile or RulerTopic.Home, false) => -PointsOfInsult,
        _ => 0,
    };

    /// <summary>What a loan brings back, or whatever else the player gets later.</summary>
    public static double PaybackOf(RulerLetterData letter) => letter.Topic == RulerTopic.Loan ? GiftMoney.Round(Interest * letter.Money) : letter.Money;

    /// <summary>What lies between the player and a ruler, until when, and how much it is worth.</summary>
    public RulerPromiseData? PromiseOf(string homeKey) => Data.Promises.Find(promise => promise.HomeKey == homeKey);

    /// <summary>Those who would see the player break his word, if he has promised the defender peace. The defender is one of them.</summary>
    public IReadOnlyList<PlayerData> FindWitnesses(PlayerData defender) =>
        PromiseOfPeace(defender) is null ? [] : [.. _memory.NeighboursOf(defender.BaseCountryKey).Append(defender).Distinct()];

    /// <summary>Who pays the player for taking the country, and how much.</summary>
    public RulerPromiseData? PrizeFor(string countryKey) => Data.Promises.Find(promise => promise.Topic == RulerTopic.Alliance && promise.CountryKey == countryKey);

    public bool CanAnswer(bool isYes) =>
        Letter is { } letter && Me.Balance >= EffectOf(letter, isYes).Price
        && (!isYes || (letter.ResourceCount <= (_resources.GetResourceByKey(letter.ResourceKey)?.Count ?? 0) && !IsOldMap(letter)));

    public void Answer(bool isYes)
    {
        if (Data.Letter is not { } letter || !CanAnswer(isYes))
            return;

        // First, so that nobody who hears of the money or the relation answers again.
        Data.Letter = null;
        if (PeopleOf(letter.HomeKey) is not { } writer)
            return;

        var effect = EffectOf(letter, isYes);
        if (effect.Price > 0)
            _economy.RemoveMoneyFromPlayer(Me.Key, effect.Price);
        else if (effect.Price < 0)
            _economy.AddMoneyToMainPlayer(-effect.Price);

        Do(letter, isYes, writer);
        _memory.Like(writer, effect.Relation);
        if (_countries.GetCountryOwner(letter.CountryKey) is { } other && other != Me)
            _memory.Like(other, effect.RelationOfOther);

        OnChanged.Tell();
    }

    /// <param name="seconds">Game time since the last call.</param>
    public void Update(double seconds)
    {
        // Whoever comes back to his game has to find the letter first, and to read it.
        if (!_hasBegun && Data.Letter is { Topic: not RulerTopic.Help } waiting)
            waiting.EndsAt = Math.Max(waiting.EndsAt, Now + LeastSecondsToAnswer);

        _hasBegun = true;
        foreach (var promise in Data.Promises.FindAll(IsPointless))
            GiveBack(promise);

        foreach (var promise in Data.Promises.FindAll(promise => Now >= promise.EndsAt || HasTaken(promise)))
            Keep(promise);

        if (Data.Letter is { } letter)
        {
            if (!IsStillTrue(letter))
            {
                Data.Letter = null;
                OnChanged.Tell();
            }
            else if (Now >= letter.EndsAt)
                Answer(isYes: false);
            else if (letter.Topic != RulerTopic.Help)
                letter.EndsAt += _time.GetLead(seconds);
        }

        if (Data.NextLetter == 0)
            Data.NextLetter = Math.Max(FirstMinutes, Now + TimeToArrive);

        // The player's rival comes first.
        if (Now < _nextLook || !IsTimeToWrite() || Data.Letter != null || _archRival.Letter != null)
            return;

        _nextLook = Now + PauseWithoutReason;
        foreach (var topic in _voices.Chance.Shuffle(Enum.GetValues<RulerTopic>().Where(IsTime)).OrderBy(TurnOf))
            if (Find(topic) is { } next)
            {
                Write(next);
                return;
            }
    }

    protected override void SubscribeToEvents() => _wars.OnCompletedCountryBattleKey += HearOfWar;

    protected override void UnsubscribeFromEvents() => _wars.OnCompletedCountryBattleKey -= HearOfWar;

    private bool IsTimeToWrite() => Now >= Data.NextLetter || (Now >= Math.Max(FirstMinutes, Data.NextLetter - (Now < TimeOfLargeStakes ? SoonerInLull : MuchSoonerInLull)) && _lulls.IsNow);

    /// <summary>Later on, a few crates would be paid as if they were full of gold.</summary>
    private bool IsTime(RulerTopic topic) =>
        !(topic == RulerTopic.Goods && Now >= TimeOfLargeStakes)
        && Now >= (LargeStakes.Contains(topic) ? TimeOfLargeStakes : SmallTalk.Contains(topic) ? TimeOfSmallTalk : 0);

    /// <summary>What nobody has written about yet comes first, and then what is the longest ago.</summary>
    private int TurnOf(RulerTopic topic)
    {
        var (turn, isForNow) = (Data.Topics.IndexOf(topic), (Now < TimeOfLargeStakes ? Beginnings : LargeStakes).Contains(topic));
        return turn < 0 ? (isForNow ? -2 : -1) : Math.Max(turn - (isForNow ? TurnsAhead : 0), 0);
    }

    private void Write(RulerLetterData letter)
    {
        Data.Letter = letter;
        Data.Topics.Remove(letter.Topic);
        Data.Topics.Add(letter.Topic);
        Data.Writers.Add(letter.HomeKey);
        if (Data.Writers.Count > MostWriters)
            Data.Writers.RemoveAt(0);

        Data.NextLetter = Now + _voices.Chance.Float(Pause.Least, Pause.Most);
        OnLetter.Tell(letter);
        OnChanged.Tell();
    }

    private void Do(RulerLetterData letter, bool isYes, PlayerData writer)
    {
        switch (letter.Topic, isYes)
        {
            case (RulerTopic.Help, true):
                _attacks.LetRest(letter.HomeKey, TimeOfRest);
                _memory.Remember(writer, RulerDeed.Helped, letter.CountryKey);
                break;
            case (RulerTopic.Help, false):
                _memory.Remember(writer, RulerDeed.Abandoned, letter.CountryKey);
                break;
            case (RulerTopic.Loan, true):
                Promise(PaybackOf(letter), TimeOfLoan);
                break;
            case (RulerTopic.Mercy, true):
                Promise(letter.Money, TimeOfMercy);
                break;
            case (RulerTopic.Warning, true):
                _attacks.LetRest(letter.CountryKey, TimeOfRest);
                break;
            case (RulerTopic.Thanks, true):
                _countries.ExploreCountry(Me.Key, letter.CountryKey);
                break;
            case (RulerTopic.Peace, true):
                _attacks.LetRest(letter.HomeKey, TimeOfPeace);
                break;
            case (RulerTopic.Goods, true):
                _resources.RemoveStrategicResourceFromCountry(Me.BaseCountryKey, letter.ResourceKey, letter.ResourceCount);
                break;
            case (RulerTopic.Songs, true):
                if (_countries.GetCountryData(letter.HomeKey) is { } audience && _religion.GetCountrySphereOfInfluenceByOwner(audience, Me.Key) is { } followers)
                    _religion.SetCountrySphereOfInfluenceFollowers(audience, followers, followers.CountFollowers + (int)(PartOfSingers * audience.CurrentPopulation));
                break;
            case (RulerTopic.Treasure, true):
                _treasures.Reveal();
                break;
            case (RulerTopic.Exile, _):
            case (RulerTopic.Home, false):
                foreach (var neighbour in _memory.NeighboursOf(letter.CountryKey).Where(neighbour => neighbour != writer).ToList())
                {
                    _memory.Like(neighbour, EffectOnNeighbours(letter, isYes));
                    if (isYes)
                        _memory.Remember(neighbour, RulerDeed.WasKind, letter.CountryKey);
                }

                break;
            case (RulerTopic.Dream, true):
                SendAway(letter.CountryKey, PartBribed);
                Plot();
                break;
            case (RulerTopic.Bribe, true):
                Promise(0, TimeOfMercy).Topic = RulerTopic.Mercy;
                Plot();
                break;
            case (RulerTopic.Alliance, true):
                SendAway(letter.CountryKey, PartKeptBusy);
                Promise(letter.Money, TimeOfAlliance).CountryKey = letter.CountryKey;
                Plot();
                break;
            case (RulerTopic.Dream or RulerTopic.Alliance, false):
                if (_countries.GetCountryOwner(letter.CountryKey) is { } warned)
                    _memory.Remember(warned, RulerDeed.Helped, letter.HomeKey);

                break;
            case (RulerTopic.Army, true):
                Promise(letter.Money, TimeOfArmy).Soldiers = SendAway(Me.BaseCountryKey, PartLent);
                _levies.Grow(letter.HomeKey, HelpOfLent);
                break;
            case (RulerTopic.Home, true):
                _countries.FreeCountry(letter.HomeKey, Me.Key);
                _memory.Like(writer, PointsOfHome);
                break;
            case (RulerTopic.Sale, true):
                _countries.ExploreCountry(Me.Key, letter.CountryKey);
                _countries.ColonizeCountry(Me, letter.CountryKey);
                break;
            case (RulerTopic.Sale, false):
                _countries.FreeCountry(letter.CountryKey, liberatorPlayerKey: null);
                break;
            case (RulerTopic.Borders, true):
                foreach (var neighbour in _memory.NeighboursOf(letter.HomeKey).Append(writer).Where(ruler => _map.IsBeside(Me, ruler.BaseCountryKey)).ToList())
                    _attacks.LetRest(neighbour.BaseCountryKey, TimeOfPeace);

                Promise(0, TimeOfMercy).Topic = RulerTopic.Mercy;
                break;
        }

        RulerPromiseData Promise(double money, double seconds)
        {
            var promise = new RulerPromiseData { Topic = letter.Topic, HomeKey = letter.HomeKey, Money = money, EndsAt = Now + seconds };
            Data.Promises.Add(promise);
            _attacks.CallOff(letter.HomeKey);
            return promise;
        }

        // Such things are never secret for long.
        void Plot()
        {
            if (_countries.GetCountryOwner(letter.CountryKey) is { } victim)
                _memory.Remember(victim, RulerDeed.Plotted, letter.HomeKey);
        }
    }

    /// <returns>Who has left the armies of the country, by their kind.</returns>
    private Dictionary<string, int> SendAway(string countryKey, float part)
    {
        var soldiers = _countries.GetCountryData(countryKey)!.Armies.GetAllAbstractArmies()
            .SelectMany(army => army.Units).ToDictionary(unit => unit.Key, unit => (int)(part * unit.TotalCount));
        Move(countryKey, soldiers, -1);
        return soldiers;
    }

    private void Move(string countryKey, Dictionary<string, int> soldiers, int direction)
    {
        var country = _countries.GetCountryData(countryKey)!;
        foreach (var army in country.Armies.GetAllAbstractArmies())
            foreach (var unit in army.Units)
                if (soldiers.GetValueOrDefault(unit.Key) is > 0 and var count)
                    _armies.AddArmyUnitsToPlayerCountryArmy(country.CurrentOwnerPlayerKey!, countryKey, army.Key, unit.Key, direction * count);
    }

    private bool HasTaken(RulerPromiseData promise) => promise.Topic == RulerTopic.Alliance && Me.IsPlayerCountry(promise.CountryKey);

    /// <summary>Whoever has taken the country himself expects nobody there, and pays for nothing. And nobody has to attack who is his friend by now.</summary>
    private bool IsPointless(RulerPromiseData promise) =>
        promise.Topic == RulerTopic.Alliance && !HasTaken(promise) && _countries.GetCountryOwner(promise.CountryKey) is { } holder
        && (holder.IsPlayerCountry(promise.HomeKey) || !IsFoe(holder));

    private void GiveBack(RulerPromiseData promise)
    {
        Data.Promises.Remove(promise);
        if (_countries.IsCountryCapital(promise.HomeKey) && _countries.GetCountryOwner(promise.HomeKey) is { } ruler && ruler != Me)
            _memory.SayNow(ruler, RulerOccasion.Settled, promise.CountryKey);
    }

    /// <summary>Whoever has lost his home owes nobody anything.</summary>
    private void Keep(RulerPromiseData promise)
    {
        Data.Promises.Remove(promise);
        if (!_countries.IsCountryCapital(promise.HomeKey) || _countries.GetCountryOwner(promise.HomeKey) is not { } ruler || ruler == Me)
            return;

        switch (promise.Topic)
        {
            case RulerTopic.Loan:
                _economy.AddMoneyToMainPlayer(promise.Money);
                _memory.SayNow(ruler, RulerOccasion.Repays, promise.HomeKey, money: promise.Money);
                break;
            case RulerTopic.Army:
                Move(Me.BaseCountryKey, promise.Soldiers, 1);
                _economy.AddMoneyToMainPlayer(promise.Money);
                _memory.SayNow(ruler, RulerOccasion.Returns, promise.HomeKey, money: promise.Money);
                break;
            case RulerTopic.Alliance when HasTaken(promise):
                _economy.AddMoneyToMainPlayer(promise.Money);
                Please(RulerDeed.KeptWord, RulerOccasion.Shares, promise.CountryKey, PointsOfTrust, promise.Money);
                break;
            case RulerTopic.Alliance:
                Please(RulerDeed.Abandoned, RulerOccasion.Waited, promise.CountryKey, -PointsOfTrust);
                break;
            default:
                Please(RulerDeed.KeptWord, RulerOccasion.Trusts, promise.HomeKey, PointsOfTrust);
                break;
        }

        void Please(RulerDeed deed, RulerOccasion occasion, string countryKey, float points, double money = 0)
        {
            _memory.Like(ruler, points, RelationCause.Promise);
            _memory.Remember(ruler, deed, countryKey);
            _memory.SayNow(ruler, occasion, countryKey, points, money);
        }
    }

    /// <summary>Who takes money for peace and comes all the same is soon known for it.</summary>
    private void HearOfWar(CountriesBattleResultData battle, string defenderKey)
    {
        if (battle.AttackCountryBattleResult.OwnerPlayerKey != Me.Key || _players.GetPlayerData(defenderKey) is not { } defender
            || PromiseOfPeace(defender) is not { } promise)
            return;

        var witnesses = FindWitnesses(defender);
        Data.Promises.Remove(promise);
        foreach (var witness in witnesses)
        {
            _memory.Like(witness, -PointsOfBrokenWord, RelationCause.Promise);
            _memory.Remember(witness, RulerDeed.BrokeWord, promise.HomeKey);
        }

        // Most gladly somebody next door.
        if (_players.GetAllPlayersData().Where(ruler => ruler != defender && _memory.CanSpeak(ruler) && _memory.CanJoke(ruler, promise.HomeKey)).MaxBy(witnesses.Contains) is { } accuser)
            _memory.SayNow(accuser, RulerOccasion.Accuses, promise.HomeKey, -PointsOfBrokenWord, isForWorld: true);
    }

    private RulerPromiseData? PromiseOfPeace(PlayerData defender) =>
        Data.Promises.Find(promise => promise.Topic == RulerTopic.Mercy && promise.HomeKey == defender.BaseCountryKey);

    /// <summary>Whoever marches against the player or a friend of his writes of peace, and of nothing else.</summary>
    private bool IsInMoodFor(RulerTopic topic, string homeKey) =>
        topic is RulerTopic.Peace or RulerTopic.Borders or RulerTopic.Mercy or RulerTopic.Bribe
        || (!_attacks.IsComingForPlayer(homeKey) && !(_wars.FindBattle(homeKey) is { } battle && Me.IsPlayerCountry(battle.DefenceCountryBattleResult.MainCountry.Key)));

    /// <summary>What he writes about may have been taken by somebody else, or by the player himself.</summary>
    private bool IsStillTrue(RulerLetterData letter) => letter.Topic == RulerTopic.Home
        ? Me.IsPlayerCountry(letter.HomeKey)
        : _countries.IsCountryCapital(letter.HomeKey) && _countries.GetCountryOwner(letter.HomeKey) is { } writer && writer != Me && IsInMoodFor(letter.Topic, letter.HomeKey) && letter.Topic switch
        {
            RulerTopic.Help => ThreatTo(letter.HomeKey) is not null,
            RulerTopic.Sale => writer.IsPlayerCountry(letter.CountryKey),
            RulerTopic.Exile => Me.IsPlayerCountry(letter.CountryKey),
            RulerTopic.Songs => HasListeners(letter.HomeKey),
            RulerTopic.Peace => IsFoe(writer) && !LeadsTheLast(writer),

            // Whoever is to be beaten or left alone still has to rule there, and not the writer himself.
            RulerTopic.Dream or RulerTopic.Bribe or RulerTopic.Alliance or RulerTopic.Pact or RulerTopic.Warning =>
                _countries.IsCountryCapital(letter.CountryKey) && !Me.IsPlayerCountry(letter.CountryKey),
            _ => true,
        };

    /// <summary>Explorers have been there since he wrote. The money that he offers instead is still worth taking.</summary>
    private bool IsOldMap(RulerLetterData letter) => letter.Topic == RulerTopic.Thanks && Me.IsCountryExplored(letter.CountryKey);

    /// <summary>Whose home it is, whoever rules there now.</summary>
    private PlayerData? PeopleOf(string homeKey) => _players.GetPlayerData(_countries.GetCountryData(homeKey)?.BaseOwnerPlayerKey);

    private PlannedAttackData? ThreatTo(string homeKey) => _world.GetCurrentWorldData()!.PlannedAttacks.Find(attack => attack.TargetKey == homeKey);

    /// <returns>Null where nobody has a reason, or words that are new.</returns>
    private RulerLetterData? Find(RulerTopic topic)
    {
        var subject = RulerVoices.SubjectOf(topic);
        var home = _map.WorldMap.FindByKey(Me.BaseCountryKey)!;
        foreach (var writer in _players.GetAllPlayersData().Where(CanWrite).OrderBy(WayFrom).Take(MostAsked).ToList())
        {
            if (!_voices.HasNews(writer, subject) || FindReason(topic, writer) is not { } countryKey || !_memory.CanJoke(writer, countryKey)
                || (countryKey != Me.BaseCountryKey && !RulerVoices.CanJokeAbout(writer.BaseCountryKey, countryKey)))
                continue;

            var letter = new RulerLetterData
            {
                Topic = topic,
                HomeKey = writer.BaseCountryKey,
                CountryKey = countryKey,
                Money = PriceOf(topic, countryKey),
                EndsAt = Now + SecondsToAnswer,
            };
            if (EffectOf(letter, isYes: true).Price > Me.Balance)
                continue;

            letter.Words = _voices.Speak(writer, subject);
            if (topic == RulerTopic.Goods && FindPlenty() is { } plenty)
                (letter.ResourceKey, letter.ResourceCount) = (plenty.Key, plenty.Count / PartOfGoods);

            if (topic == RulerTopic.Help && ThreatTo(writer.BaseCountryKey) is { } attack)
            {
                attack.SecondsLeft = Math.Max(attack.SecondsLeft, (float)_time.GetTimeFor(LeastSecondsToHelp));
                letter.EndsAt = Now + attack.SecondsLeft;
            }

            return letter;
        }

        return null;

        bool CanWrite(PlayerData player) => !Data.Writers.Contains(player.BaseCountryKey) && !LeadsTheLast(player)
            && IsInMoodFor(topic, player.BaseCountryKey)
            && (topic == RulerTopic.Home ? Me.IsCountryColonized(player.BaseCountryKey) && player != _archRival.Player : _memory.CanSpeak(player));

        // Those who live near have more to do with the player, but not always the same ones.
        float WayFrom(PlayerData player) =>
            _voices.Chance.Float(0.5f, 2) * _map.GetDistanceBetweenMap2DPoins(home.Center, _map.WorldMap.FindByKey(player.BaseCountryKey)!.Center);
    }

    /// <summary>As much as a player earns in a minute or two: worth a thought, and never his savings. A country has to pay itself back.</summary>
    private double PriceOf(RulerTopic topic, string countryKey) => topic switch
    {
        RulerTopic.Help or RulerTopic.Peace or RulerTopic.Borders => _gifts.Reward(150, 45),
        RulerTopic.Loan or RulerTopic.Bribe => _gifts.Reward(150, 60),
        RulerTopic.Mercy => _gifts.Reward(200, 45),
        RulerTopic.Warning or RulerTopic.Exile => _gifts.Reward(100, 30),
        RulerTopic.Dream => Math.Max(_gifts.Reward(100, 30), _bargains.GetPrice(countryKey) is var war && double.IsFinite(war) ? GiftMoney.Round(PriceOfBribe * war) : 0),
        RulerTopic.Army => _gifts.Reward(200, 60),
        RulerTopic.Alliance or RulerTopic.Home => _gifts.Reward(200, 90),
        RulerTopic.Sale => Math.Max(GiftMoney.Round(_bargains.LongestPayback * _earnings.OfConquest(countryKey)), _gifts.Reward(200, 60)),
        RulerTopic.Thanks or RulerTopic.Goods or RulerTopic.Songs => _gifts.Reward(100, 25),

        // Less than what lies in it, on average: somebody still has to fetch it.
        RulerTopic.Treasure => _gifts.Reward(60, 10),
        _ => 0,
    };

    /// <returns>The country that the letter is about, empty if none is; null where he has no reason to write.</returns>
    private string? FindReason(RulerTopic topic, PlayerData writer)
    {
        var (relation, homeKey) = (_relations.GetRelationValueFromTo(writer.Key, Me.Key), writer.BaseCountryKey);
        return topic switch
        {
            RulerTopic.Help => relation >= 0 && ThreatTo(homeKey) is { SecondsLeft: > 0 } attack && !Me.IsPlayerCountry(attack.AttackerKey)
                && _levies.WouldWin(attack.AttackerKey, homeKey) ? attack.AttackerKey : null,
            RulerTopic.Loan => relation >= 0 && PromiseOf(homeKey) is null ? "" : null,
            RulerTopic.Mercy => Me.ColonizedCountriesKeys is [.., var newest] && !_attacks.CanBeAttacked(newest) && IsFoe(writer) && _memory.NeighboursOf(newest).Contains(writer)
                && _bargains.CouldBeat(homeKey, 1) && !IsDangerous(homeKey) ? newest : null,
            RulerTopic.Pact => relation >= 0 ? Neighbours().FirstOrDefault()?.BaseCountryKey : null,
            RulerTopic.Warning => relation >= 0 ? Neighbours().FirstOrDefault(other => _map.IsBeside(Me, other.BaseCountryKey) && !_attacks.IsResting(other.BaseCountryKey) && IsDangerous(other.BaseCountryKey))?.BaseCountryKey : null,
            RulerTopic.Thanks => writer.PlayerRelationshipsData?.Deeds.Exists(known => known.Deed is RulerDeed.Helped or RulerDeed.Freed or RulerDeed.KeptWord or RulerDeed.Enriched) == true
                ? FindUnknown(homeKey) : null,
            RulerTopic.Peace => relation <= HostileRelation && _map.IsBeside(Me, homeKey) ? "" : null,
            RulerTopic.Goods => relation >= 0 && FindPlenty() is not null ? "" : null,
            RulerTopic.Treasure => relation >= 0 && Me.WorldUnits.GetAllPlayerArmiesWorldUnits().Exists(unit => unit.ArmyKey == ArmyKeys.Submarine) ? "" : null,
            RulerTopic.Songs => _religion.GetCurrentCountBuildedSphereOfInfluenceBuildings(homeKey, Me.Key) > 0 && HasListeners(homeKey) ? "" : null,
            RulerTopic.Exile => Me.ColonizedCountriesKeys is [.., var newest] && _memory.NeighboursOf(newest).Contains(writer) ? newest : null,
            RulerTopic.Dream => relation > HostileRelation && _quests.GetMissingCountries().ToHashSet() is var missing
                ? Neighbours().FirstOrDefault(other => missing.Contains(other.BaseCountryKey) && _bargains.CouldBeat(other.BaseCountryKey, 1 - PartBribed)
                    && !_levies.WouldWin(Me.BaseCountryKey, other.BaseCountryKey)
                    && PriceOf(topic, other.BaseCountryKey) <= PartBribed * _bargains.GetPrice(other.BaseCountryKey))?.BaseCountryKey : null,
            RulerTopic.Bribe => FindBestFriend() is { } friend && friend != writer && relation > HostileRelation && relation < FriendlyRelation ? friend.BaseCountryKey : null,
            RulerTopic.Alliance => relation >= 0 && PromiseOf(homeKey) is null
                ? Neighbours().FirstOrDefault(other => _map.IsBeside(Me, other.BaseCountryKey) && _bargains.CouldBeat(other.BaseCountryKey, 1 - PartKeptBusy))?.BaseCountryKey : null,
            RulerTopic.Army => relation >= 0 && PromiseOf(homeKey) is null && !IsThreatened() ? "" : null,
            RulerTopic.Home => _attacks.CanBeAttacked(homeKey) && !_quests.GetQuestsRestingOn(homeKey).Any() ? homeKey : null,
            RulerTopic.Sale => relation > HostileRelation ? writer.ColonizedCountriesKeys.Find(key => _map.IsBeside(Me, key) && _attacks.CanBeAttacked(key)) : null,
            RulerTopic.Borders => IsFoe(writer) && _map.IsBeside(Me, homeKey) && PromiseOf(homeKey) is null && !_attacks.IsResting(homeKey) ? "" : null,
            _ => null,
        };

        // Nobody plots against his friends: he would mind it when the player listens to him.
        IEnumerable<PlayerData> Neighbours() =>
            _memory.NeighboursOf(homeKey).Where(other => _memory.CanSpeak(other) && IsFoe(other) && _voices.TemperOf(other) != _voices.TemperOf(writer));
    }

    /// <summary>Whether enough people follow nobody yet.</summary>
    private bool HasListeners(string homeKey) => _religion.GetCountrySpheresOfInfluenceFreeFollowersNormalizedValue(homeKey) > PartOfSingers;

    /// <summary>Nobody asks for soldiers whom the player needs himself.</summary>
    private bool IsThreatened() => _world.GetCurrentWorldData()!.PlannedAttacks.Exists(attack => Me.IsPlayerCountry(attack.TargetKey));

    /// <returns>Whom the player could lose. Allies have other things to talk about.</returns>
    private PlayerData? FindBestFriend() => _players.GetAllPlayersData()
        .Where(player => _memory.CanSpeak(player) && !_relations.IsPlayerAlly(player.Key, Me.Key) && _relations.GetRelationValueFromTo(player.Key, Me.Key) >= FriendlyRelation)
        .MaxBy(player => _relations.GetRelationValueFromTo(player.Key, Me.Key));

    /// <returns>What the player has most of, if he can do without a part of it.</returns>
    public PlayerGameStrategicResourceData? FindPlenty() =>
        _resources.GetPlayerAllStrategicResourcesData(Me.Key).MaxBy(stock => stock.Count) is { Count: >= LeastGoods } plenty ? plenty : null;

    /// <summary>Whoever leads the last free countries against the player has nothing to ask of him.</summary>
    private bool LeadsTheLast(PlayerData ruler) => ruler.BaseCountryKey == _world.GetCurrentWorldData()!.LeaderOfLastKey;

    /// <summary>Whether he hasn't promised the player peace.</summary>
    private bool IsFoe(PlayerData ruler) => !_benefits.HasBenefit(ruler.Key, Me.Key, RelationBenefitType.NonAggression);

    /// <summary>Whether its army could take a country of the player that lies beside it.</summary>
    private bool IsDangerous(string countryKey) =>
        _map.WorldMap.FindByKey(countryKey)!.Neighbours.Any(place => Me.IsPlayerCountry(place.Key) && _levies.WouldWin(countryKey, place.Key));

    /// <summary>The nearest country of which the player knows nothing.</summary>
    private string? FindUnknown(string homeKey)
    {
        var home = _map.WorldMap.FindByKey(homeKey)!;
        return _map.WorldMap.Countries.Where(place => !Me.IsCountryExplored(place.Key) && !Me.IsPlayerCountry(place.Key))
            .MinBy(place => _map.GetDistanceBetweenMap2DPoins(home.Center, place.Center))?.Key;
    }
}
