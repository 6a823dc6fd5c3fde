using Foundation.Randoms;
using Foundation.Services;
using Game.ComputerPlayers;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Events.Countries;
using Game.Military.War;
using Game.Rewards;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>
/// Lets the player's allies wish for something small now and then: one of them at a time, and never soon after each other. Whoever gets it shows his thanks.
/// Whoever waits in vain forgives that once, and says so; the next time he is an ally no more.
/// </summary>
public sealed class AllyWishes : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time from one wish to the next, whoever has it.</summary>
    private static readonly (float Least, float Most) Pause = (280, 400);

    /// <summary>Nobody asks as soon as the player has come back to his world.</summary>
    private const double TimeToArrive = 60;

    /// <summary>When nobody would like anything.</summary>
    private const double PauseWithoutWish = 30;

    /// <summary>From one wish of an ally to his next one, and until the first one of somebody who has just become an ally.</summary>
    private const double TimeOfContent = 900;
    private const double TimeOfHoneymoon = 240;

    /// <summary>Of the player's own.</summary>
    private const double SecondsToWait = 150;

    /// <summary>For so long he expects that the player leaves his friend alone.</summary>
    private const double TimeOfPeace = 300;

    /// <summary>Of what the player has most of.</summary>
    private const int PartOfGoods = 5;

    public const float PointsOfThanks = 10;

    /// <summary>For the second wish in vain, or a friend attacked in spite of it: somebody who was just an ally is one no more.</summary>
    public const float PointsOfRefusal = 15;

    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldMapManager _map = null!;
    private IWorldWarManager _wars = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IDiplomacyDataService _settings = null!;
    private IDiplomaticCommunicationService _parcels = null!;
    private IBusinessMissionService _business = null!;
    private IWorldCountriesEventsManager _troubles = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldStrategicResourcesManager _resources = null!;
    private GiftMoney _gifts = null!;
    private Bargains _bargains = null!;
    private Peacemaker _explorers = null!;
    private RulerLetters _letters = null!;
    private RulerMemory _memory = null!;
    private RulerVoices _voices = null!;
    private IGameTimeManager _time = null!;

    /// <summary>Before it, nobody thinks about a wish again.</summary>
    private double _nextLook;

    public event Action<AllyWishData>? OnWish;

    public void Construct(
        IWorldDataManager world,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldMapManager map,
        IWorldWarManager wars,
        IDiplomaticRelationsService relations,
        IDiplomacyDataService settings,
        IDiplomaticCommunicationService parcels,
        IBusinessMissionService business,
        IWorldCountriesEventsManager troubles,
        IGameplayEconomyManager economy,
        IWorldStrategicResourcesManager resources,
        GiftMoney gifts,
        Bargains bargains,
        Peacemaker explorers,
        RulerLetters letters,
        RulerMemory memory,
        RulerVoices voices,
        IGameTimeManager time)
    {
        _world = world;
        _players = players;
        _countries = countries;
        _map = map;
        _wars = wars;
        _relations = relations;
        _settings = settings;
        _parcels = parcels;
        _business = business;
        _troubles = troubles;
        _economy = economy;
        _resources = resources;
        _gifts = gifts;
        _bargains = bargains;
        _explorers = explorers;
        _letters = letters;
        _memory = memory;
        _voices = voices;
        _time = time;
    }

    /// <summary>What somebody would like now.</summary>
    public AllyWishData? Wish => Data.Wish;

    private RulersData Data => _world.GetCurrentWorldData()!.Rulers;

    private PlayerData Me => _players.GetMyPlayerData();

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    public void Initialize() => EnsureSubscribed();

    /// <summary>Whether he would leave if he gets nothing this time, either.</summary>
    public bool IsLastChance(AllyWishData wish) => RulerOf(wish.HomeKey)?.PlayerRelationshipsData?.IsDisappointed == true;

    public bool CanGrant(AllyWishData wish) => wish == Wish && wish.Kind switch
    {
        AllyWishKind.Visit => _explorers.CountReady > 0,
        AllyWishKind.Goods => _resources.GetResourceByKey(wish.ResourceKey)?.Count >= wish.ResourceCount,
        AllyWishKind.Help => Me.Balance >= -wish.Money,
        _ => false,
    };

    /// <summary>Gives him what he would like. A visit counts as soon as somebody is on his way.</summary>
    public void Grant(AllyWishData wish)
    {
        if (!CanGrant(wish))
            return;

        if (wish.Kind == AllyWishKind.Visit)
        {
            _explorers.Visit(new WayToAlly(wish.HomeKey, Explorers: 1, IsEnough: false));
            return;
        }

        if (wish.Kind == AllyWishKind.Goods)
            _resources.RemoveStrategicResourceFromCountry(Me.BaseCountryKey, wish.ResourceKey, wish.ResourceCount);

        Thank(wish);
    }

    /// <summary>Whose friend it is that the player has been asked to leave alone.</summary>
    public AllyWishData? FindPlea(string countryKey) => Wish is { Kind: AllyWishKind.Peace } plea && plea.CountryKey == countryKey ? plea : null;

    /// <param name="seconds">Game time since the last call.</param>
    public void Update(double seconds)
    {
        if (Data.NextWish == 0)
            Data.NextWish = Now + TimeToArrive;

        if (Wish is { } wish)
        {
            if (!IsStillTrue(wish))
                Data.Wish = null;
            else if (Now < wish.EndsAt)
                wish.EndsAt += wish.Kind == AllyWishKind.Peace ? 0 : _time.GetLead(seconds);
            else if (wish.Kind == AllyWishKind.Peace)
                Thank(wish);
            else
                Refuse(wish);
        }
        else if (Now >= Math.Max(Data.NextWish, _nextLook) && _letters.Letter is null)
        {
            _nextLook = Now + PauseWithoutWish;
            if (FindWish() is { } next)
                Tell(next);
        }
    }

    protected override void SubscribeToEvents()
    {
        _business.OnMissionStarted += HearOfVisit;
        _wars.OnCompletedCountryBattleKey += HearOfWar;
        _relations.OnBecameAlly += HearOfAlly;
    }

    protected override void UnsubscribeFromEvents()
    {
        _business.OnMissionStarted -= HearOfVisit;
        _wars.OnCompletedCountryBattleKey -= HearOfWar;
        _relations.OnBecameAlly -= HearOfAlly;
    }

    private void Tell(AllyWishData wish)
    {
        Data.Wish = wish;
        Data.NextWish = Now + _voices.Chance.Float(Pause.Least, Pause.Most);
        RulerOf(wish.HomeKey)!.PlayerRelationshipsData!.WishedAt = Now;
        OnWish.Tell(wish);
    }

    private void HearOfVisit(BusinessMission mission)
    {
        if (Wish is { Kind: AllyWishKind.Visit } wish && mission.TargetCountryKey == wish.HomeKey)
            Thank(wish);
    }

    private void HearOfWar(CountriesBattleResultData battle, string defenderKey)
    {
        if (battle.AttackCountryBattleResult.OwnerPlayerKey == Me.Key && FindPlea(battle.DefenceCountryBattleResult.MainCountry.Key) is { } plea)
            Refuse(plea);
    }

    private void HearOfAlly(string allyKey, string playerKey)
    {
        if (playerKey == Me.Key && _relations.GetPlayersRelationsData(allyKey) is { } opinion)
            (opinion.WishedAt, opinion.IsDisappointed) = (Now + TimeOfHoneymoon - TimeOfContent, false);
    }

    private void Thank(AllyWishData wish)
    {
        // First, so that nobody who hears of it thanks again.
        Data.Wish = null;
        if (RulerOf(wish.HomeKey) is not { } ally)
            return;

        if (wish.Money < 0)
            _economy.RemoveMoneyFromPlayer(Me.Key, -wish.Money);
        else
            _economy.AddMoneyToMainPlayer(wish.Money);

        if (wish.Kind == AllyWishKind.Help && wish.ResourceCount > 0)
            _resources.AddStrategicResourceToCountry(Me.BaseCountryKey, wish.ResourceKey, wish.ResourceCount);

        ally.PlayerRelationshipsData!.IsDisappointed = false;
        _memory.Like(ally, PointsOfThanks, RelationCause.Wish);
        _memory.SayNow(ally, RulerOccasion.Rejoices, wish.HomeKey, PointsOfThanks, Math.Max(wish.Money, 0));
    }

    private void Refuse(AllyWishData wish)
    {
        Data.Wish = null;
        if (RulerOf(wish.HomeKey) is not { PlayerRelationshipsData: { } opinion } ally)
            return;

        var before = _relations.GetRelationValueFromTo(ally.Key, Me.Key);
        opinion.IsDisappointed = !opinion.IsDisappointed;
        if (opinion.IsDisappointed)
            _memory.Annoy(ally, PointsOfRefusal);
        else
            _memory.Like(ally, Math.Min(before, _settings.GetPointsToVassalize()) - PointsOfRefusal - before, RelationCause.Wish);

        _memory.SayNow(
            ally, opinion.IsDisappointed ? RulerOccasion.Sulks : RulerOccasion.Leaves, wish.HomeKey, _relations.GetRelationValueFromTo(ally.Key, Me.Key) - before);
    }

    /// <summary>Who has lost his home has other wishes, and so has who is no ally any more.</summary>
    private bool IsStillTrue(AllyWishData wish) => RulerOf(wish.HomeKey) is { } ally && IsAlly(ally)
        && (wish.Kind != AllyWishKind.Peace || (_countries.IsCountryCapital(wish.CountryKey) && !Me.IsPlayerCountry(wish.CountryKey)));

    private bool IsAlly(PlayerData ruler) => _memory.CanSpeak(ruler) && _relations.IsPlayerAlly(ruler.Key, Me.Key);

    /// <returns>Null where somebody else rules.</returns>
    private PlayerData? RulerOf(string homeKey) => _countries.IsCountryCapital(homeKey) && _countries.GetCountryOwner(homeKey) is { } ruler && ruler != Me ? ruler : null;

    private AllyWishData? FindWish()
    {
        var allies = _players.GetAllPlayersData().FindAll(player => IsAlly(player) && Now - player.PlayerRelationshipsData!.WishedAt >= TimeOfContent);
        if (allies.Count == 0)
            return null;

        // Whoever has been quiet for the longest time comes first.
        var ally = _voices.Chance.Shuffle(allies).MinBy(player => player.PlayerRelationshipsData!.WishedAt)!;
        foreach (var kind in _voices.Chance.Shuffle(Enum.GetValues<AllyWishKind>().AsEnumerable()))
            if (Find(kind, ally) is { } wish)
            {
                (wish.Kind, wish.HomeKey) = (kind, ally.BaseCountryKey);
                wish.Words = _voices.Speak(ally, RulerVoices.SubjectOf(kind));
                wish.EndsAt = Now + (kind == AllyWishKind.Peace ? TimeOfPeace : SecondsToWait);
                return wish;
            }

        return null;
    }

    /// <summary>As much as the player earns in a few seconds: a favour, and no business.</summary>
    private AllyWishData? Find(AllyWishKind kind, PlayerData ally) => kind switch
    {
        AllyWishKind.Visit when _explorers.CountReady > 0 => new AllyWishData { Money = _gifts.Reward(50, 5) },
        AllyWishKind.Goods when _letters.FindPlenty() is { } plenty =>
            new AllyWishData { ResourceKey = plenty.Key, ResourceCount = plenty.Count / PartOfGoods, Money = _gifts.Reward(80, 15) },
        AllyWishKind.Help when _gifts.Reward(80, 10) is var price && price <= Me.Balance && _parcels.GetParcel(ally.Key) is { } parcel
            && _troubles.TellTroubleOf(ally.BaseCountryKey) is { } trouble =>
            new AllyWishData { EventKey = trouble, Money = -price, ResourceKey = parcel.ResourceKey, ResourceCount = parcel.ResourceCount },

        // There is nothing in it for him where the player couldn't come.
        AllyWishKind.Peace when _memory.FriendsOf(ally).FirstOrDefault(friend =>
            _map.IsBeside(Me, friend.BaseCountryKey) && !_relations.IsPlayerAlly(friend.Key, Me.Key) && _bargains.CouldBeat(friend.BaseCountryKey, 1)) is { } friend =>
            new AllyWishData { CountryKey = friend.BaseCountryKey, Money = _gifts.Reward(150, 25) },
        _ => null,
    };
}
