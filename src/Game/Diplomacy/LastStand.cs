using Foundation.Services;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Economy.Money;
using Game.Economy.Trading;
using Game.Influence;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>
/// The end of a game is one great last move, and not the same small one ten times: the last free countries stand together. They send their soldiers to the
/// strongest of them, who comes for the player again and again. Whoever wins him, by war, by faith or as a friend, has won them all.
/// </summary>
public sealed class LastStand : IDisposable
{
    /// <summary>So many countries are left then. Two are won as soon one by one.</summary>
    public const int Most = 10;
    private const int Least = 3;

    private const double SecondsBetweenLooks = 3;

    /// <summary>From one who follows the fallen leader to the next: each is seen on the map.</summary>
    private const double SecondsBetweenOaths = 1;

    /// <summary>Seconds of what the player earns, with his fleets, that a victory over all of their soldiers costs at least.</summary>
    private const double Worth = 600;

    private const int MostSteps = 25;

    /// <summary>What costs so many times as much is out of reach: nobody can save for it before they arm again. Then a part of them leaves, from one look to the next.</summary>
    private const double TooMuch = 1.3;
    private const float Leaving = 0.08f;
    private const double SecondsBetweenMusters = 30;

    /// <summary>Game time in which the player can think of something better than to wait for him.</summary>
    private const double SecondsToFirstAttack = 45;
    private const double SecondsBetweenAttacks = 420;

    /// <summary>So many of the nearest countries of the player are in his reach.</summary>
    private const int Reach = 12;

    private readonly CancellationTokenSource _end = new();

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldMapManager _map = null!;
    private IDiplomaticRelationsService _relations = null!;
    private IDiplomaticRelationsBenefitsService _benefits = null!;
    private IGameplayEconomyManager _economy = null!;
    private Voyages _voyages = null!;
    private Bargains _bargains = null!;
    private Reservists _reservists = null!;
    private Levies _levies = null!;
    private WatchedCountries _watched = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private Marches _marches = null!;
    private double _nextLook;
    private double _nextAttack;
    private double _nextMuster;
    private bool _isWon;

    /// <summary>They have a leader, or another one, or none any more.</summary>
    public event Action? OnChanged;

    /// <summary>Their leader has been won, and they are about to follow him.</summary>
    public event Action? OnWon;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldMapManager map,
        IDiplomaticRelationsService relations,
        IDiplomaticRelationsBenefitsService benefits,
        IGameplayEconomyManager economy,
        Voyages voyages,
        Bargains bargains,
        Reservists reservists,
        Levies levies,
        WatchedCountries watched,
        IAIAttackDelayProvider attacks,
        AttackRules rules,
        Marches marches)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _map = map;
        _relations = relations;
        _benefits = benefits;
        _economy = economy;
        _voyages = voyages;
        _bargains = bargains;
        _reservists = reservists;
        _levies = levies;
        _watched = watched;
        _attacks = attacks;
        _rules = rules;
        _marches = marches;
    }

    /// <summary>The home of whoever leads them. None before they stand together.</summary>
    public string? LeaderKey
    {
        get => World.LeaderOfLastKey;
        private set
        {
            World.LeaderOfLastKey = value;
            OnChanged.Tell();
        }
    }

    private WorldData World => _world.GetCurrentWorldData()!;

    private PlayerData Me => _players.GetMyPlayerData();

    private double Wanted => Worth * (_economy.GetPlayerIncome(Me) + _voyages.Income);

    public void Update()
    {
        if (World.TotalTime < _nextLook)
            return;

        _nextLook = World.TotalTime + SecondsBetweenLooks;

        // Whoever comes back to an old world has that time, too.
        if (_nextAttack == 0)
            _nextAttack = World.TotalTime + SecondsToFirstAttack;

        var free = _countries.GetAllWorldCountriesData().FindAll(country => !IsWon(country));
        if (LeaderKey is not { } leaderKey)
        {
            if (free.Count is >= Least and <= Most)
                StandTogether(free);
        }
        else if (IsWon(_countries.GetCountryData(leaderKey)!))
            Follow(leaderKey, free);
        else if (!_countries.IsCountryCapital(leaderKey) || free.Count > 2 * Most)
            LeaderKey = null;
        else if (World.TotalTime >= _nextAttack)
            Attack(leaderKey).Forget();
        else if (World.TotalTime >= _nextMuster)
            Muster(leaderKey);
    }

    public void Dispose() => _end.Cancel();

    private bool IsWon(PlayerCountryData country) => Me.IsPlayerCountry(country.Key) || _relations.IsPlayerAlly(country.BaseOwnerPlayerKey ?? "", Me.Key);

    /// <summary>
    /// They follow whoever is dearest to win, be it by war or by faith, but nobody against whom no money helps. Friends of the player lead nobody against him: where only
    /// they are left, he wins one after the other.
    /// </summary>
    private void StandTogether(List<PlayerCountryData> free)
    {
        if (free.Where(country => _countries.IsCountryCapital(country.Key) && !_benefits.HasBenefit(country.BaseOwnerPlayerKey!, Me.Key, RelationBenefitType.NonAggression))
            .OrderByDescending(country => PriceOf(country.Key) is < double.PositiveInfinity and var price ? price : 0)
            .FirstOrDefault() is not { Key: var leaderKey })
            return;

        _nextAttack = World.TotalTime + SecondsToFirstAttack;
        LeaderKey = leaderKey;

        // What the player has been promised a moment ago stays true.
        if (!_watched.IsPromised(leaderKey))
            _reservists.CallUp(leaderKey, Wanted, MostSteps, _end.Token).Forget();
    }

    /// <summary>They were the dearest before, and have gone on arming. But the last war of a game has to be fought.</summary>
    private void Muster(string leaderKey)
    {
        _nextMuster = World.TotalTime + SecondsBetweenMusters;
        var price = _bargains.GetPrice(leaderKey);
        if (price >= Wanted)
            _watched.LetRest(leaderKey, SecondsBetweenMusters + SecondsBetweenLooks);

        // Nobody sends soldiers home whom the player already sees coming.
        if (price > TooMuch * Wanted && !_attacks.IsComingForPlayer(leaderKey))
            _levies.Grow(leaderKey, -Leaving);
    }

    /// <summary>One after the other, the nearest first.</summary>
    private void Follow(string leaderKey, List<PlayerCountryData> free)
    {
        _nextLook = World.TotalTime + SecondsBetweenOaths;
        if (!_isWon)
        {
            _isWon = true;
            OnWon.Tell();
        }

        if (free.MinBy(country => WayBetween(leaderKey, country.Key)) is { BaseOwnerPlayerKey: { } next })
            _relations.SetRelationValueFromTo(next, Me.Key, _relations.GetMaxRelationValue(), isBothWays: true);
    }

    /// <summary>For the dearest that he can reach.</summary>
    private async Task Attack(string leaderKey)
    {
        // While somebody else comes, he waits for his turn.
        if (_attacks.IsNeedNewTarget(leaderKey)
            && !World.PlannedAttacks.Exists(attack => Me.IsPlayerCountry(attack.TargetKey))
            && Me.ColonizedCountriesKeys.Where(key => _rules.CanBeTarget(key, leaderKey, isFinalCheck: false))
                .OrderBy(key => WayBetween(leaderKey, key)).Take(Reach).MaxBy(_rules.PartOfIncome) is { } targetKey)
        {
            _nextAttack = World.TotalTime + SecondsBetweenAttacks;
            _attacks.SelectAndSetTarget(targetKey, leaderKey, isAimedAtPlayer: true, AttackReason.Greatness);
            await _marches.Announce(leaderKey, targetKey);
        }
    }

    private double PriceOf(string countryKey) => _bargains.GetPrice(countryKey);

    private float WayBetween(string countryKey, string otherKey) =>
        _map.GetDistanceBetweenMap2DPoins(_map.WorldMap.FindByKey(countryKey)!.Center, _map.WorldMap.FindByKey(otherKey)!.Center);
}
