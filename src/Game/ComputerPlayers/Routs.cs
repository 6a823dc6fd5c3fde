using Foundation.Time;
using Game.Economy.Money;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// What becomes of whoever has lost his army at the gates of the player: at home, many of the others run away, too, and come back one by one. Meanwhile his land
/// costs a third of what it cost before. So who defends himself wins countries, and not only time.
/// </summary>
public sealed class Routs : IDisposable
{
    /// <summary>Game time until they are back.</summary>
    public const double Duration = 600;

    private const double Share = 1 / 3.0;

    /// <summary>Seconds of the player's income. Of the greatest, so many run that he can just save for it: nobody waits at his gates for a prize that he can't have.</summary>
    private const double Most = 300;

    private const double LeastOfPrice = 0.7;

    /// <summary>The part of those who are left that runs at once, from armies that are far too large and from others.</summary>
    private const float Panic = 0.6f;
    private const float Flight = 0.15f;
    private const int MostFlights = 20;

    private readonly CancellationTokenSource _end = new();

    private Bargains _bargains = null!;
    private Levies _levies = null!;
    private Barracks _barracks = null!;
    private Reservists _reservists = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;

    public void Construct(
        Bargains bargains,
        Levies levies,
        Barracks barracks,
        Reservists reservists,
        IGameplayEconomyManager economy,
        IWorldCountriesManager countries,
        IWorldPlayersManager players) =>
        (_bargains, _levies, _barracks, _reservists, _economy, _countries, _players) = (bargains, levies, barracks, reservists, economy, countries, players);

    /// <summary>What it will cost the player to take the attacker's home, once he has held out.</summary>
    /// <returns>None where he doesn't know the way.</returns>
    public double? GetPrice(PlannedAttackData attack)
    {
        var me = _players.GetMyPlayerData();
        if (!me.IsCountryExplored(attack.AttackerKey))
            return null;

        var most = Most * _economy.GetPlayerIncome(me);
        return attack.PriceOfHome > 0 ? Math.Min(Share * attack.PriceOfHome, most) : most;
    }

    /// <summary>The attack has failed.</summary>
    public async Task Begin(PlannedAttackData attack)
    {
        if (GetPrice(attack) is not { } price || _countries.GetCountryData(attack.AttackerKey) is not { } home)
            return;

        var before = home.Armies.GetAllAbstractArmies().SelectMany(army => army.Units.Select(unit => (Army: army, Unit: unit, Count: unit.TotalCount))).ToList();
        for (var i = 0; i < MostFlights && _bargains.GetPrice(home.Key) is var now && now > price; i++)
        {
            _levies.Grow(home.Key, now > 3 * price ? -Panic : -Flight);

            // To weigh a war takes time that the picture needs.
            await Frames.Next(_end.Token);
        }

        // Whoever has sent everybody still has some old men with rifles. Else a great power that lost its army would be a gift.
        await _reservists.CallUp(home.Key, LeastOfPrice * price, MostFlights, _end.Token);
        foreach (var (army, unit, count) in before)
            if (count > unit.TotalCount)
                _barracks.Train(home, army, unit, count - unit.TotalCount);
    }

    public void Dispose() => _end.Cancel();
}
