using Foundation.Randoms;
using Foundation.Services;
using Game.ComputerPlayers;
using Game.Influence;
using Game.Military.War;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>Something that a ruler says in passing.</summary>
/// <param name="Line">Its name, as <see cref="RulerVoices"/> know it.</param>
/// <param name="CountryKey">The country that it is about.</param>
/// <param name="Relation">What has changed between him and the player.</param>
/// <param name="Money">What he sends with it.</param>
/// <param name="IsForWorld">Whether he speaks for all others.</param>
public sealed record RulerWord(PlayerData Ruler, string Line, string CountryKey, float Relation = 0, double Money = 0, bool IsForWorld = false);

/// <summary>What it costs the player to attack one of his friends: the others wonder who is next.</summary>
/// <param name="Income">Money per second from those who are no partners any more.</param>
public sealed record Distrust(IReadOnlyList<PlayerData> Friends, double Income);

/// <summary>
/// What other rulers remember of the player, and what they say at once when he helps them, frightens them or attacks their friends. Only those speak
/// whom he knows. His rival has letters of his own.
/// </summary>
public sealed class RulerMemory : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of game time from one word in passing to the next, whoever speaks.</summary>
    private const double PauseBetweenWords = 150;

    /// <summary>Others may have something more interesting to say. After so long, it is no news any more.</summary>
    private const double TimeToGather = 3;
    private const double TimeToSpeak = 60;

    /// <summary>What the friends of an attacked ruler mind, and what one thanks for who was saved.</summary>
    public const float PointsOfFriends = 10;
    private const float PointsOfThanks = 10;

    /// <summary>What all friends of the player mind who see him attack one of them, and for how many seconds of game time it takes more to please anybody.</summary>
    public const float PointsOfTrust = 15;
    private const double TimeOfDistrust = 300;

    /// <summary>What a friend minds whose enemy next door becomes an ally of the player.</summary>
    public const float PointsOfEnvy = 10;

    /// <summary>For so long the one whom he has attacked, or whose people he has called to the streets, thinks of little else.</summary>
    public const double TimeOfBetrayal = 600;

    /// <summary>From here on somebody is a friend, and below the other he is an enemy.</summary>
    private const float FriendlyRelation = 20;
    private const float HostileRelation = -20;

    /// <summary>Whoever owes the player so much of his good opinion to trade and business has become rich by him.</summary>
    private const float PointsOfRiches = 30;

    /// <summary>After so many seconds of game time, what was one step more telling no longer is.</summary>
    private const double TimeToFade = 900;

    /// <summary>What an ally misses whose country has fallen under the player's rule, until he is one again.</summary>
    private const float PointsOfLetDown = 10;

    /// <summary>For so many seconds of game time he says the same about a deed, and after so many he comes back to it, in other words.</summary>
    private const double TimeOfWords = 180;
    private const double TimeOfSilence = 1500;

    /// <summary>The first one is what he speaks of most gladly.</summary>
    private static readonly RulerDeed[] MostTelling =
    [
        RulerDeed.BrokeWord, RulerDeed.Freed, RulerDeed.Plotted, RulerDeed.Helped, RulerDeed.TookLand, RulerDeed.Abandoned,
        RulerDeed.AttackedFriend, RulerDeed.WasKind, RulerDeed.KeptWord, RulerDeed.Beat, RulerDeed.Attacked, RulerDeed.Enriched,
    ];

    /// <summary>From so much of the world in the player's hands on, the mightiest ruler whom he knows speaks for all others.</summary>
    private static readonly (double Share, RulerOccasion Occasion)[] Alarms = [(0.2, RulerOccasion.Notices), (1 / 3.0, RulerOccasion.Warns), (0.5, RulerOccasion.Unites)];

    private readonly List<(PlayerData Ruler, RulerOccasion Occasion, string CountryKey, float Relation, double Time)> _waiting = [];

    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldMapManager _map = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private IRivals _rivals = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IDiplomaticRelationsBenefitsService _benefits = null!;
    private IDiplomacyDataService _settings = null!;
    private RulerVoices _voices = null!;
    private RulerTastes _tastes = null!;
    private GreatPowers _greatPowers = null!;

    public event Action<RulerWord>? OnWord;

    public void Construct(
        IWorldDataManager world,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldMapManager map,
        IWorldWarManager wars,
        IAIAttackDelayProvider attacks,
        IRivals rivals,
        IDiplomaticRelationsService relations,
        IDiplomaticRelationsBenefitsService benefits,
        IDiplomacyDataService settings,
        RulerVoices voices,
        RulerTastes tastes,
        GreatPowers greatPowers)
    {
        _world = world;
        _players = players;
        _countries = countries;
        _map = map;
        _wars = wars;
        _attacks = attacks;
        _rivals = rivals;
        _relations = relations;
        _benefits = benefits;
        _settings = settings;
        _voices = voices;
        _tastes = tastes;
        _greatPowers = greatPowers;
    }

    private WorldData World => _world.GetCurrentWorldData()!;

    private PlayerData Me => _players.GetMyPlayerData();

    public void Initialize() => EnsureSubscribed();

    /// <summary>Whether the player knows him, and he rules his own home.</summary>
    public bool CanSpeak(PlayerData? ruler) =>
        ruler is not null && ruler != Me && Me.IsCountryExplored(ruler.BaseCountryKey) && !_rivals.IsArchRival(ruler) && _countries.IsCountryCapital(ruler.BaseCountryKey);

    /// <summary>Whether he may make fun of what happens between him, the country and the player.</summary>
    public bool CanJoke(PlayerData ruler, string countryKey) =>
        RulerVoices.AreAtEase(ruler.BaseCountryKey, countryKey) && RulerVoices.AreAtEase(ruler.BaseCountryKey, Me.BaseCountryKey);

    /// <summary>Neighbours of the same temper get on well with each other, and mind it when the player attacks one of them.</summary>
    public IEnumerable<PlayerData> FriendsOf(PlayerData ruler) =>
        NeighboursOf(ruler.BaseCountryKey).Where(neighbour => neighbour != ruler && _voices.TemperOf(neighbour) == _voices.TemperOf(ruler));

    /// <summary>Friends of the player who can't stand their neighbour, and would mind it if he became an ally.</summary>
    public IEnumerable<PlayerData> EnviousOf(PlayerData ruler) => _tastes.EnemiesOf(ruler).Where(neighbour => CanSpeak(neighbour) && RelationOf(neighbour) >= FriendlyRelation);

    /// <summary>Soldiers who would love to see him beaten.</summary>
    public IEnumerable<PlayerData> AdmirersOfVictoryOver(PlayerData ruler) => _tastes.AdmirersOfVictoryOver(ruler).Where(CanSpeak);

    /// <summary>What an attack on him would cost. Nothing, unless he is a friend with whom there is peace, and others are, too.</summary>
    public Distrust? FindDistrust(PlayerData ruler) => FindDistrust(ruler, RelationOf(ruler));

    /// <summary>All others who rule their homes beside the country.</summary>
    public IEnumerable<PlayerData> NeighboursOf(string countryKey) =>
        from place in _map.WorldMap.FindByKey(countryKey)?.Neighbours ?? []
        where _countries.IsCountryCapital(place.Key)
        let ruler = _countries.GetCountryOwner(place.Key)
        where ruler is not null && ruler != Me
        select ruler;

    /// <summary>Seconds until he listens to the player again, who has betrayed him. 0 or less where there is nothing to forgive.</summary>
    public double GrudgeOf(PlayerData ruler) => (ruler.PlayerRelationshipsData?.ForgivesAt ?? 0) - World.TotalTime;

    public void Remember(PlayerData ruler, RulerDeed deed, string countryKey = "")
    {
        if (_relations.GetPlayersRelationsData(ruler.Key)?.Deeds is not { } deeds || _rivals.IsArchRival(ruler))
            return;

        deeds.RemoveAll(known => known.Deed == deed);
        deeds.Add(new RulerDeedData { Deed = deed, CountryKey = countryKey, Time = World.TotalTime });
    }

    /// <summary>
    /// What he speaks of now, if there is anything between him and the player. In a while it will be something else: nobody comes to hear the same again,
    /// and whoever has nothing new to say is silent.
    /// </summary>
    public RulerDeedData? Recall(PlayerData ruler)
    {
        if (_rivals.IsArchRival(ruler) || ruler.PlayerRelationshipsData?.Deeds is not { Count: > 0 } deeds)
            return null;

        var now = World.TotalTime;
        if (deeds.Where(deed => IsOnHisMind(deed) && (IsSpokenOf(deed) || CanSpeakOf(deed))).MinBy(RankOf) is not { } next)
            return null;

        if (!IsSpokenOf(next))
            (next.Words, next.SaidAt) = (_voices.Speak(ruler, RulerVoices.SubjectOf(next.Deed)), now);

        return next;

        // Friends have forgiven, and enemies don't like to remember what they owe.
        bool IsOnHisMind(RulerDeedData known) => CanJoke(ruler, known.CountryKey)
            && (known.Deed is RulerDeed.Helped or RulerDeed.Freed or RulerDeed.Enriched or RulerDeed.KeptWord or RulerDeed.WasKind
                ? RelationOf(ruler) > HostileRelation
                : RelationOf(ruler) < FriendlyRelation);

        bool IsSpokenOf(RulerDeedData known) => known.Words.Length > 0 && now - known.SaidAt < TimeOfWords;

        bool CanSpeakOf(RulerDeedData known) =>
            (known.Words.Length == 0 || now - known.SaidAt >= TimeOfSilence) && _voices.HasNews(ruler, RulerVoices.SubjectOf(known.Deed));

        double RankOf(RulerDeedData known) => Array.IndexOf(MostTelling, known.Deed) + (now - known.Time) / TimeToFade;
    }

    /// <summary>Makes relations better by exactly so much, or worse.</summary>
    public void Like(PlayerData ruler, float points, RelationCause cause = RelationCause.Event)
    {
        if (points != 0)
            _relations.SetRelationValueFromTo(ruler.Key, Me.Key, _relations.GetRelationValueFromTo(ruler.Key, Me.Key) + points, isBothWays: true, cause);
    }

    /// <summary>Makes relations worse. But no ally leaves for such a thing: he says first what he minds.</summary>
    public void Annoy(PlayerData ruler, float points) =>
        Like(ruler, -(_relations.IsPlayerAlly(ruler.Key, Me.Key) ? Math.Min(points, RelationOf(ruler) - _settings.GetPointsToVassalize()) : points));

    /// <summary>For what can't wait until others have spoken.</summary>
    public void SayNow(PlayerData ruler, RulerOccasion occasion, string countryKey, float relation = 0, double money = 0, bool isForWorld = false)
    {
        World.Rulers.NextWord = World.TotalTime + PauseBetweenWords;
        OnWord.Tell(new RulerWord(ruler, _voices.Speak(ruler, RulerVoices.SubjectOf(occasion)), countryKey, relation, money, isForWorld));
    }

    public void Update()
    {
        var now = World.TotalTime;
        SpeakForWorld();
        _waiting.RemoveAll(word => now - word.Time > TimeToSpeak);
        if (_waiting.Count == 0 || now < World.Rulers.NextWord || now - _waiting[0].Time < TimeToGather)
            return;

        if (_waiting.Where(IsWorthSaying).OrderBy(word => word.Occasion).FirstOrDefault() is { Ruler: not null } first)
            SayNow(first.Ruler, first.Occasion, first.CountryKey, first.Relation);

        _waiting.Clear();
    }

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattleKey += HearOfWar;
        _relations.OnCountryLiberation += HearOfFreedom;
        _relations.OnRelationChanged += HearOfFriendship;
        _relations.OnBecameAlly += HearOfAlly;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattleKey -= HearOfWar;
        _relations.OnCountryLiberation -= HearOfFreedom;
        _relations.OnRelationChanged -= HearOfFriendship;
        _relations.OnBecameAlly -= HearOfAlly;
    }

    private void HearOfWar(CountriesBattleResultData battle, string defenderKey)
    {
        if (_players.GetPlayerData(battle.AttackCountryBattleResult.OwnerPlayerKey) is not { } attacker || _players.GetPlayerData(defenderKey) is not { } defender)
            return;

        var (countryKey, isWon) = (battle.DefenceCountryBattleResult.MainCountry.Key, battle.AttackCountryBattleResult.IsWin);
        if (attacker == Me)
        {
            // By now he thinks of the player as of an enemy. The others look at what the two were before.
            var before = RelationOf(defender) + _settings.GetPointsFromWar();
            RememberBetrayal(defender, before);
            battle.Distrust = FindDistrust(defender, before);
            if (battle.Distrust is not null)
                LoseTrust(battle.Distrust, countryKey);

            HearOfAttack(defender, countryKey, isWon);
        }
        else if (defender == Me)
            HearOfDefence(attacker, countryKey, !isWon);
        else if (isWon && countryKey == defender.BaseCountryKey && RelationOf(defender) >= FriendlyRelation)
            Say(defender, RulerOccasion.Falls, attacker.BaseCountryKey);
    }

    /// <summary>It costs as much of his friendship as a war. But his own friends see people in the streets, and not who has called them.</summary>
    private void RememberBetrayal(PlayerData ruler, float relationBefore)
    {
        if (IsBetrayal(ruler, relationBefore))
            ruler.PlayerRelationshipsData?.ForgivesAt = World.TotalTime + TimeOfBetrayal;
    }

    /// <summary>Once for each part of the world. Whoever comes back to an old one hears only of what he holds now.</summary>
    private void SpeakForWorld()
    {
        if (World.Rulers.Alarms == Alarms.Length || _greatPowers.ShareOfPlayer < Alarms[World.Rulers.Alarms].Share
            || _players.GetAllPlayersData().Where(player => CanSpeak(player) && CanJoke(player, Me.BaseCountryKey))
                .MaxBy(player => (_benefits.HasBenefit(player.Key, Me.Key) ? 0 : 1, _greatPowers.WealthOf(player.BaseCountryKey))) is not { } speaker)
            return;

        World.Rulers.Alarms = Alarms.Count(alarm => _greatPowers.ShareOfPlayer >= alarm.Share);
        SayNow(speaker, Alarms[World.Rulers.Alarms - 1].Occasion, speaker.BaseCountryKey, isForWorld: true);
    }

    private Distrust? FindDistrust(PlayerData ruler, float relation)
    {
        if (!IsBetrayal(ruler, relation))
            return null;

        var friends = _players.GetAllPlayersData()
            .Where(player => player != ruler && CanSpeak(player) && RelationOf(player) >= FriendlyRelation)
            .OrderByDescending(RelationOf).ToList();
        return friends.Count > 0 ? new Distrust(friends, friends.Sum(LossOf)) : null;

        double LossOf(PlayerData friend) => _benefits.GetActiveBenefits(friend.Key, Me.Key)
            .Where(tier => tier.TierName == nameof(RelationBenefitType.Income) && tier.Threshold > RelationOf(friend) - PointsOfTrust)
            .Sum(tier => _benefits.GetIncome(tier, friend.Key));
    }

    /// <summary>Nobody minds it when the player strikes first at somebody who is on his way to him.</summary>
    private bool IsBetrayal(PlayerData ruler, float relation) =>
        relation >= FriendlyRelation && ruler != Me && !_rivals.IsArchRival(ruler) && !_attacks.IsComingForPlayer(ruler.BaseCountryKey);

    private void LoseTrust(Distrust distrust, string countryKey)
    {
        World.Rulers.TrustReturnsAt = World.TotalTime + TimeOfDistrust;
        foreach (var friend in distrust.Friends)
        {
            Like(friend, -PointsOfTrust, RelationCause.Friends);
            Remember(friend, RulerDeed.AttackedFriend, countryKey);
        }
    }

    private void HearOfAttack(PlayerData defender, string countryKey, bool isWon)
    {
        Remember(defender, isWon ? RulerDeed.TookLand : RulerDeed.Attacked, countryKey);
        if (countryKey == defender.BaseCountryKey)
        {
            Say(defender, isWon ? RulerOccasion.Beaten : RulerOccasion.Withstood, countryKey);
            foreach (var friend in FriendsOf(defender).ToList())
            {
                Annoy(friend, PointsOfFriends);
                Remember(friend, RulerDeed.AttackedFriend, countryKey);
                Say(friend, RulerOccasion.Minds, countryKey, -PointsOfFriends);
            }
        }

        if (isWon && countryKey == defender.BaseCountryKey)
            foreach (var soldier in AdmirersOfVictoryOver(defender).ToList())
            {
                Like(soldier, RulerTastes.PointsOfVictory);
                Say(soldier, RulerOccasion.Cheers, countryKey, RulerTastes.PointsOfVictory);
            }

        if (isWon && NeighboursOf(countryKey).Where(neighbour => RelationOf(neighbour) < FriendlyRelation).ToList() is { Count: > 0 } neighbours)
            Say(_voices.Chance.RandomItem(neighbours), RulerOccasion.Fears, countryKey);

        // Whoever was on his way to somebody else has other worries now.
        if (World.PlannedAttacks.Find(attack => attack.AttackerKey == countryKey) is { } attack
            && _countries.GetCountryOwner(attack.TargetKey) is { } saved && saved != Me && RelationOf(saved) >= FriendlyRelation)
        {
            Like(saved, PointsOfThanks);
            Remember(saved, RulerDeed.Helped, countryKey);
            Say(saved, RulerOccasion.Saved, countryKey, PointsOfThanks);
        }
    }

    private void HearOfDefence(PlayerData attacker, string countryKey, bool isHeld)
    {
        if (isHeld)
        {
            Remember(attacker, RulerDeed.Beat, countryKey);
            Say(attacker, RulerOccasion.Repelled, countryKey);
            return;
        }

        LetDown(countryKey);

        // An old enemy enjoys it even more than the winner.
        var enemies = _players.GetAllPlayersData().Where(player => player != attacker && CanSpeak(player) && RelationOf(player) <= HostileRelation);
        Say(enemies.MinBy(RelationOf) ?? attacker, RulerOccasion.Gloats, countryKey);
    }

    /// <summary>People whom the player hasn't protected are his allies no more, and don't help him to win the world from there. A few kind deeds make up for it.</summary>
    private void LetDown(string countryKey)
    {
        if (_players.GetPlayerData(_countries.GetCountryData(countryKey)?.BaseOwnerPlayerKey) is { } people && people != Me && _relations.IsPlayerAlly(people.Key, Me.Key))
            Like(people, _settings.GetPointsToVassalize() - PointsOfLetDown - RelationOf(people));
    }

    private void HearOfFreedom(string peopleKey, string? liberatorKey)
    {
        if (liberatorKey != Me.Key || _players.GetPlayerData(peopleKey) is not { } people)
            return;

        Remember(people, RulerDeed.Freed, people.BaseCountryKey);
        Say(people, RulerOccasion.Freed, people.BaseCountryKey);
    }

    private void HearOfFriendship(string rulerKey, string playerKey)
    {
        if (playerKey != Me.Key || _players.GetPlayerData(rulerKey) is not { PlayerRelationshipsData: { } opinion } ruler)
            return;

        if (!opinion.Deeds.Exists(known => known.Deed == RulerDeed.Enriched)
            && opinion.GetReasons(playerKey).Where(reason => reason.Cause is RelationCause.Trade or RelationCause.Business).Sum(reason => reason.Points) >= PointsOfRiches)
            Remember(ruler, RulerDeed.Enriched);

        if (_attacks.IsComingForPlayer(ruler.BaseCountryKey))
            Say(ruler, RulerOccasion.TurnsBack, ruler.BaseCountryKey);
    }

    private void HearOfAlly(string allyKey, string playerKey)
    {
        if (playerKey != Me.Key || _players.GetPlayerData(allyKey) is not { } ally)
            return;

        foreach (var envious in EnviousOf(ally).ToList())
        {
            Annoy(envious, PointsOfEnvy);
            Say(envious, RulerOccasion.Envies, ally.BaseCountryKey, -PointsOfEnvy);
        }
    }

    private bool IsWorthSaying((PlayerData Ruler, RulerOccasion Occasion, string CountryKey, float Relation, double Time) word) =>
        _voices.HasNews(word.Ruler, RulerVoices.SubjectOf(word.Occasion))
        && (word.Occasion != RulerOccasion.TurnsBack || _benefits.HasBenefit(word.Ruler.Key, Me.Key, RelationBenefitType.NonAggression));

    private void Say(PlayerData ruler, RulerOccasion occasion, string countryKey, float relation = 0)
    {
        // Whoever has just lost his home still has his last words.
        if (Me.IsCountryExplored(ruler.BaseCountryKey) && !_rivals.IsArchRival(ruler) && CanJoke(ruler, countryKey))
            _waiting.Add((ruler, occasion, countryKey, relation, World.TotalTime));
    }

    private float RelationOf(PlayerData ruler) => _relations.GetRelationValueFromTo(ruler.Key, Me.Key);
}
