using Foundation.Time;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// What becomes of whoever has lost his army at the gates of the player: at home, most of the others run away, too, and come back one by one. Meanwhile his land
/// costs hardly more than it cost to hold out. So who defends himself wins countries, and not only time.
/// </summary>
public sealed class Routs : IDisposable
{
    /// <summary>In times of what it took at least to hold out, for his home and for each country that falls with it.</summary>
    private const double PriceOfHome = 0.8;
    private const double PriceOfColony = 0.4;

    /// <summary>The same for the home of a great power, which is worth more, and for that of the player's rival, whose people stay with him for longest.</summary>
    private const double PriceOfGreatHome = 2;
    private const double PriceOfRivalHome = 4;

    /// <summary>Seconds in which it has to bring that at least. Usually it takes half an hour and more.</summary>
    private const double TimeToPayBack = 600;

    /// <summary>In harder worlds, where more come, fewer run.</summary>
    private const double PowerOfDifficulty = 1.2;

    /// <summary>The part of those who are left that runs at once, from armies that are far too large and from others.</summary>
    private const float Panic = 0.6f;
    private const float Flight = 0.2f;
    private const int MostFlights = 16;

    private readonly CancellationTokenSource _end = new();

    private AttackRules _rules = null!;
    private Bargains _bargains = null!;
    private Levies _levies = null!;
    private Barracks _barracks = null!;
    private GreatPowers _greatPowers = null!;
    private IRivals _rivals = null!;
    private Earnings _earnings = null!;
    private IWorldDifficultiesManager _difficulties = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;

    public void Construct(
        AttackRules rules,
        Bargains bargains,
        Levies levies,
        Barracks barracks,
        GreatPowers greatPowers,
        IRivals rivals,
        Earnings earnings,
        IWorldDifficultiesManager difficulties,
        IWorldCountriesManager countries,
        IWorldPlayersManager players)
    {
        _rules = rules;
        _bargains = bargains;
        _levies = levies;
        _barracks = barracks;
        _greatPowers = greatPowers;
        _rivals = rivals;
        _earnings = earnings;
        _difficulties = difficulties;
        _countries = countries;
        _players = players;
    }

    /// <summary>What it will cost the player to take the attacker's home, once he has held out.</summary>
    /// <returns>None where he doesn't know the way.</returns>
    public double? GetPrice(string homeKey, string targetKey)
    {
        if (_countries.GetCountryOwner(homeKey) is not { } attacker || !_players.GetMyPlayerData().IsCountryExplored(homeKey))
            return null;

        var home = _rivals.IsArchRival(attacker) ? PriceOfRivalHome : _greatPowers.IsGreatNeighbour(homeKey) ? PriceOfGreatHome : PriceOfHome;
        return Math.Pow(_difficulties.GetPaceOfOthers(), PowerOfDifficulty)
            * Math.Max((home + PriceOfColony * _countries.GetColoniesTakenWith(homeKey).Count) * _rules.GetLeastForDefence(targetKey, homeKey), TimeToPayBack * _earnings.OfConquest(homeKey));
    }

    /// <summary>The attack has failed.</summary>
    public async Task Begin(string homeKey, string targetKey)
    {
        if (GetPrice(homeKey, targetKey) is not { } price || _countries.GetCountryData(homeKey) is not { } home)
            return;

        var before = home.Armies.GetAllAbstractArmies().SelectMany(army => army.Units.Select(unit => (Army: army, Unit: unit, Count: unit.TotalCount))).ToList();
        for (var i = 0; i < MostFlights && _bargains.GetPrice(homeKey) is var now && now > price; i++)
        {
            _levies.Grow(homeKey, now > 3 * price ? -Panic : -Flight);

            // To weigh a war takes time that the picture needs.
            await Frames.Next(_end.Token);
        }

        foreach (var (army, unit, count) in before)
            if (count > unit.TotalCount)
                _barracks.Train(home, army, unit, count - unit.TotalCount);
    }

    public void Dispose() => _end.Cancel();
}
