using Foundation.Services;
using Foundation.Time;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Trading;
using Game.Military.War;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Keeps great powers from falling in passing. Whatever becomes of their armies, enough men stay at home that a victory is worth minutes of what the player
/// earns, and fewer of them after a lost war. Only whoever has lost his army against the player himself has nobody left for a while. And once half of the world is
/// the player's, nobody stays out of his reach for hours.
/// </summary>
public sealed class Reservists : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Seconds of what the player earns, with his fleets, that enough soldiers against the greatest powers cost at least.</summary>
    private const double Worth = 240;

    /// <summary>
    /// The same for each country that he rules: an empire at one blow is the coup of an evening, and nobody should pay it in passing. Else none would be
    /// left in the second hour.
    /// </summary>
    public const double WorthOfColony = 30;

    /// <summary>The same for each colony of an empire: its ruler doesn't give it away.</summary>
    private const double WorthOfGarrison = 75;

    /// <summary>The same for the home of whoever was chosen as an opponent: nobody chooses somebody who falls in passing.</summary>
    private const double WorthOfOpponent = 180;

    /// <summary>Seconds of what the player earns. Who costs more than that late in an evening loses a part of his soldiers from one look to the next.</summary>
    private const double MostWorth = 1200;
    private const double HalfOfWorld = 0.5;
    private const float Leaving = 0.15f;

    private const double PartOfBeaten = 0.7;

    /// <summary>Seconds of what the player earns. Even a beaten empire costs him no more, or the great chance of an evening would be none.</summary>
    private const double MostOfBeaten = 420;

    /// <summary>From one great power to the next: each gets its turn every minute or two, so that a beaten army needs a quarter of an hour to recover.</summary>
    private const double SecondsBetweenLooks = 1.5;

    /// <summary>The part of an army that joins it before the price is looked at again.</summary>
    private const float Step = 0.2f;
    private const int MostSteps = 15;

    /// <summary>An empire has more people to call up: whoever has just learned to fight twice as well doesn't take all of them at once.</summary>
    private const int StepsOfEmpire = 6;

    private readonly CancellationTokenSource _end = new();

    /// <summary>Who has lost his army against the player, and until when it counts.</summary>
    private readonly Dictionary<string, double> _beatenByPlayer = [];

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private IGameplayEconomyManager _economy = null!;
    private Voyages _voyages = null!;
    private IGameDateService _date = null!;
    private GreatPowers _greatPowers = null!;
    private WatchedCountries _watched = null!;
    private Bargains _bargains = null!;
    private Levies _levies = null!;
    private List<string> _guarded = [];
    private double _nextLook;
    private int _next;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldWarManager wars,
        IAIAttackDelayProvider attacks,
        IGameplayEconomyManager economy,
        Voyages voyages,
        IGameDateService date,
        GreatPowers greatPowers,
        WatchedCountries watched,
        Bargains bargains,
        Levies levies)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _wars = wars;
        _attacks = attacks;
        _economy = economy;
        _voyages = voyages;
        _date = date;
        _greatPowers = greatPowers;
        _watched = watched;
        _bargains = bargains;
        _levies = levies;
    }

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    private PlayerData Me => _players.GetMyPlayerData();

    /// <summary>Money per second, with what fleets bring: whoever lives by trade would get great powers for half of their price.</summary>
    private double Income => _economy.GetPlayerIncome(Me) + _voyages.Income;

    public void Initialize() => EnsureSubscribed();

    /// <summary>Calls up more and more of them, until a victory over the country costs the player so much.</summary>
    /// <returns>What it costs then.</returns>
    public async Task<double> CallUp(string countryKey, double wanted, int mostSteps, CancellationToken end)
    {
        var (ruler, price) = (_countries.GetCountryOwner(countryKey), _bargains.GetPrice(countryKey));
        for (var step = 0; step < mostSteps && price < wanted; step++)
        {
            _levies.Grow(countryKey, Step);

            // To ask for the price of a war takes time that the picture needs.
            await Frames.Next(end);
            if (_countries.GetCountryOwner(countryKey) != ruler)
                break;

            price = _bargains.GetPrice(countryKey);
        }

        return price;
    }

    public override void Dispose()
    {
        _end.Cancel();
        base.Dispose();
    }

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattle += StandBy;
        _countries.OnPlayerColonizedCountry += LeaveGarrison;
        _date.OnDateChanged += Look;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= StandBy;
        _countries.OnPlayerColonizedCountry -= LeaveGarrison;
        _date.OnDateChanged -= Look;
    }

    /// <summary>Whoever has won a country brings a new garrison. All others have to do with what is left.</summary>
    private void StandBy(CountriesBattleResultData battle)
    {
        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);
        var isPlayerFighting = attack.OwnerPlayerKey == Me.Key || defence.OwnerPlayerKey == Me.Key;
        foreach (var side in (CountryBattleResultData[])[attack, defence])
            if (!IsTheirs(side.MainCountry.Key) || FindWorth(side.MainCountry.Key) <= 0)
                continue;
            else if (isPlayerFighting)
                _beatenByPlayer[side.MainCountry.Key] = Now + Routs.Duration;
            else
                CallUp(side.MainCountry.Key, Math.Min(PartOfBeaten * FindWorth(side.MainCountry.Key), MostOfBeaten * Income), MostSteps, _end.Token).Forget();
    }

    private void LeaveGarrison(PlayerCountryData country, PlayerData loser, PlayerData winner)
    {
        if (loser != Me && winner != Me && Me.IsCountryExplored(country.Key) && FindWorth(country.Key) is > 0 and var worth)
            CallUp(country.Key, worth, MostSteps, _end.Token).Forget();
    }

    /// <summary>Incomes grow faster than armies. Nobody arms whom the player has seen, or sees coming.</summary>
    private void Look(string date)
    {
        if (Now < _nextLook)
            return;

        _nextLook = Now + SecondsBetweenLooks;
        if (_next >= _guarded.Count)
            (_next, _guarded) = (0, [.. _countries.GetAllWorldCountriesData().Select(country => country.Key).Where(key => FindWorth(key) > 0)]);

        if (_guarded.Count == 0)
            return;

        var key = _guarded[_next++];
        if (IsTheirs(key) && Me.IsCountryExplored(key) && Now >= _beatenByPlayer.GetValueOrDefault(key)
            && !_watched.Contains(key) && !_attacks.IsComingForPlayer(_countries.GetCountryOwner(key)!.BaseCountryKey) && !_wars.IsCountryInvolvedInBattle(key))
            Muster(key).Forget();
    }

    private async Task Muster(string key)
    {
        var price = await CallUp(key, FindWorth(key), 1, _end.Token);
        if (_greatPowers.ShareOfPlayer >= HalfOfWorld && price > MostWorth * Income && _bargains.IsWanted(key) && !_wars.IsCountryInvolvedInBattle(key))
            _levies.Grow(key, -Leaving);
    }

    private bool IsTheirs(string countryKey) =>
        _countries.GetCountryOwner(countryKey) is { } owner && owner != Me;

    private double FindWorth(string countryKey)
    {
        var ruler = _countries.GetCountryOwner(countryKey)!;
        var land = ruler.BaseCountryKey == countryKey ? WorthOfColony * ruler.ColonizedCountriesKeys.Count : 0;
        return (Worth * _greatPowers.GreatnessOf(countryKey) + land) * Income;
    }
}
