using Foundation.Services;
using Foundation.Time;
using Game.ComputerPlayers;
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Military.Armies;
using Game.Military.War;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>
/// Keeps the home of the player's rival so strong that nobody takes it in passing. To beat it is a project: what it takes grows with the player's
/// income, and shrinks the longer the two know each other. All soldiers whom he hires meanwhile count.
/// </summary>
public sealed class HomeGuard : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of the player's income that enough soldiers cost, when the two meet and after the longest rivalry.</summary>
    private static readonly (double First, double Last) Worth = (600, 60);

    /// <summary>The same for each rival whom the player has had before. The last one never becomes easier.</summary>
    private const double WorthOfFormer = 60;

    /// <summary>Seconds of game time after which nothing becomes easier any more.</summary>
    private const double LongestRivalry = 1500;

    /// <summary>For so long his wars against others make him no easier prey.</summary>
    private const double SecondsOfReserves = 900;

    private const double SecondsBetweenLooks = 30;

    /// <summary>Game time from the last soldiers whom the player hired to the war that they are for.</summary>
    private const double SecondsToMarch = 120;

    /// <summary>So often soldiers join his armies at most before the next look.</summary>
    private const int MostSteps = 15;

    /// <summary>Whoever is still so many times stronger than he has to be lets this part of his soldiers go home at each look.</summary>
    private const double TooMuch = 2;
    private const float Leaving = 0.08f;

    private readonly CancellationTokenSource _end = new();

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IRivals _rivals = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private Levies _levies = null!;
    private Reservists _reservists = null!;
    private Barracks _barracks = null!;
    private WatchedCountries _watched = null!;
    private IPriceCalculatorService _prices = null!;
    private IGameplayEconomyManager _economy = null!;
    private Task _arming = Task.CompletedTask;
    private double _nextLook;
    private double _truceEnd;

    /// <summary>How many the player had at the last look.</summary>
    private int _soldiers = int.MaxValue;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IRivals rivals,
        IWorldWarManager wars,
        IAIAttackDelayProvider attacks,
        Levies levies,
        Reservists reservists,
        Barracks barracks,
        WatchedCountries watched,
        IPriceCalculatorService prices,
        IGameplayEconomyManager economy)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _rivals = rivals;
        _wars = wars;
        _attacks = attacks;
        _levies = levies;
        _reservists = reservists;
        _barracks = barracks;
        _watched = watched;
        _prices = prices;
        _economy = economy;
    }

    private ArchRivalData Data => _world.GetCurrentWorldData()!.ArchRival;

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    private PlayerData Me => _players.GetMyPlayerData();

    public void Initialize() => EnsureSubscribed();

    /// <summary>From now on, what the player has doesn't help him: neither his money nor his soldiers.</summary>
    public void Meet(PlayerData rival)
    {
        (Data.MetAt, Data.SavingsAtFirst) = (Now, Math.Max(Me.Balance, 0));
        Data.PowersAtFirst = _countries.GetCountryGameData(Me.BaseCountryKey)!.Armies.GetAllAbstractArmies().ToDictionary(army => army.Key, army => army.GetCurrentTotalPower());
        ArmSoon(rival);
    }

    /// <summary>While the player hires soldiers, nobody arms against him: the war may be near.</summary>
    public void Update(PlayerData rival)
    {
        if (Now < _nextLook)
            return;

        _nextLook = Now + SecondsBetweenLooks;
        var soldiers = _countries.GetCountryData(Me.BaseCountryKey)!.Armies.CountSoldiers();
        if (soldiers > _soldiers)
            _truceEnd = Now + SecondsToMarch;

        if (Now >= _truceEnd && !_wars.IsPlayerFighting)
            ArmSoon(rival);

        _soldiers = soldiers;
    }

    public override void Dispose()
    {
        _end.Cancel();
        base.Dispose();
    }

    protected override void SubscribeToEvents() => _wars.OnCompletedCountryBattle += ReplaceFallen;

    protected override void UnsubscribeFromEvents() => _wars.OnCompletedCountryBattle -= ReplaceFallen;

    private void ReplaceFallen(CountriesBattleResultData battle)
    {
        if (_players.GetPlayerData(Data.PlayerKey) is not { } rival || _rivals.IsOpponent(rival)
            || battle.GetCountryBattleResult(rival.BaseCountryKey) is not { } side
            || battle.AttackCountryBattleResult.OwnerPlayerKey == Me.Key || battle.DefenceCountryBattleResult.OwnerPlayerKey == Me.Key)
            return;

        if (Now < Data.MetAt + SecondsOfReserves)
            _barracks.ReplaceFallen(side, isAtOnce: true);

        (_nextLook, _soldiers) = (0, int.MaxValue);
    }

    private void ArmSoon(PlayerData rival)
    {
        if (!_arming.IsCompleted)
            return;

        _arming = Arm(rival);
        _arming.Forget();
    }

    private async Task Arm(PlayerData rival)
    {
        // Whoever has just lost his army at the player's gates needs some minutes until anybody follows him again. And what the player saves for stays as he has read it,
        // but for the day on which the two meet: of that he reads.
        if (_rivals.IsOpponent(rival) || (Now > Data.MetAt ? _watched.IsKept(rival.BaseCountryKey) : _watched.IsPromised(rival.BaseCountryKey)) || _countries.GetCountryData(rival.BaseCountryKey) is not { } home)
            return;

        var wanted = FindPrice(rival);
        var price = await _reservists.CallUp(home.Key, wanted, MostSteps, _end.Token);
        if (!_countries.IsCountryCapital(home.Key))
            return;

        // Else he would be out of reach for hours.
        if (price >= wanted)
            _watched.LetRest(home.Key, SecondsBetweenLooks + 1);

        // Nobody sends soldiers home whom the player already sees coming.
        if (price > TooMuch * wanted && Now >= Data.MetAt + SecondsOfReserves && !_attacks.IsComingForPlayer(home.Key))
            _levies.Grow(home.Key, -Leaving);
    }

    /// <summary>What a victory over him has to cost now.</summary>
    private double FindPrice(PlayerData rival)
    {
        var ease = Math.Min((Now - Data.MetAt) / LongestRivalry, 1);
        var least = Data.IsLast ? Worth.First : Math.Min(Worth.Last + WorthOfFormer * Data.FormerKeys.Count, Worth.First);
        var colonies = Reservists.WorthOfColony * rival.ColonizedCountriesKeys.Count;
        var price = (double.Lerp(Worth.First, least, ease) + colonies) * _economy.GetPlayerIncome(Me) + (1 - ease) * Data.SavingsAtFirst;
        return Math.Max(price - FindWorthOfSoldiers(), price / 2);
    }

    /// <summary>What the player has put into his armies since the two have met.</summary>
    private double FindWorthOfSoldiers() => _countries.GetCountryGameData(Me.BaseCountryKey)!.Armies.GetAllAbstractArmies().Sum(army =>
        army.GetCurrentTotalPower() - Data.PowersAtFirst.GetValueOrDefault(army.Key) is > 0 and var more
            ? _prices.GetPriceOf(Me.BaseCountryKey, more, PriceRule.Units) : 0);
}
