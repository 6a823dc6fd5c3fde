using Foundation.Time;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Trading;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// What becomes of whoever has lost a battle at the gates of the player. Those whom he has kept at home are still there, but for a while only some of them dare to
/// fight: so his land costs a quarter of what it cost before, and who defends himself wins countries, and not only time. With each home that falls like that, the
/// next attackers keep more soldiers there: it is a great chance, but no way to win the world.
/// </summary>
public sealed class Routs : IDisposable
{
    /// <summary>Game time until they have their courage back.</summary>
    public const double Duration = 600;

    private const double Share = 0.25;

    /// <summary>For each country that comes with it: whoever rules an empire has more faithful soldiers left.</summary>
    private const double ShareForColony = 0.025;
    private const double MostShare = 0.8;

    /// <summary>With each home that the player has lately taken in this way, it is more, in parts of the first price.</summary>
    private const double Caution = 0.6;
    private const double MostCautious = 3;

    /// <summary>The player's rival keeps more of them together: one lost battle doesn't end the story of an evening.</summary>
    private const double CautionOfRival = 2;

    /// <summary>Seconds of what the player earns, with his fleets. Against the greatest, he can just save so much: nobody waits at his gates for a prize that he can't have.</summary>
    private const double Most = 150;

    /// <summary>The same for each country that comes with it: one lost battle is not the end of an empire.</summary>
    private const double MostForColony = 25;

    /// <summary>
    /// The same for the greatest powers, once the whole world were his: the more of it he rules, the better they know that they are next. Else he would wait for
    /// their attacks, and the strongest armies would be the cheapest.
    /// </summary>
    private const double MostForGreat = 350;

    /// <summary>But a great power never becomes small change.</summary>
    private const double LeastShare = 0.1;

    /// <summary>Whoever has sent everybody still has some old men with rifles: so much of the price. Else a great power that lost its army would be a gift.</summary>
    private const double LeastOfPrice = 0.5;

    private const float LeastPart = 0.0001f;
    private const int Guesses = 10;
    private const int MostSteps = 20;

    private readonly CancellationTokenSource _end = new();

    private IWorldDataManager _world = null!;
    private Bargains _bargains = null!;
    private Reservists _reservists = null!;
    private IGameplayEconomyManager _economy = null!;
    private Voyages _voyages = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private Courage _courage = null!;
    private GreatPowers _greatPowers = null!;

    public void Construct(
        IWorldDataManager world,
        Bargains bargains,
        Reservists reservists,
        IGameplayEconomyManager economy,
        Voyages voyages,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        Courage courage,
        GreatPowers greatPowers)
    {
        (_world, _bargains, _reservists, _economy, _voyages) = (world, bargains, reservists, economy, voyages);
        (_countries, _players, _courage, _greatPowers) = (countries, players, courage, greatPowers);
    }

    /// <summary>What it will cost the player to take the attacker's home, once he has held out.</summary>
    /// <returns>None where he doesn't know the way.</returns>
    public double? GetPrice(PlannedAttackData attack)
    {
        var me = _players.GetMyPlayerData();
        if (!me.IsCountryExplored(attack.AttackerKey))
            return null;

        // Whoever has read it counts on it, however much his fleets bring by then.
        var attacker = _countries.GetCountryOwner(attack.AttackerKey)!;
        var caution = Math.Min(1 + Caution * _courage.CountHomesOfBeaten(), MostCautious);
        var colonies = attacker.ColonizedCountriesKeys.Count;
        var seconds = caution * (Most + MostForColony * colonies)
            + MostForGreat * _greatPowers.GreatnessOf(attack.AttackerKey) * _greatPowers.ShareOfPlayer;
        var most = seconds * (_economy.GetPlayerIncome(me) + _voyages.Income);
        return attack.PriceOfRout ??= attack.PriceOfHome > 0 ? Math.Clamp(most, LeastShare * attack.PriceOfHome, Math.Min(caution * (Share + ShareForColony * colonies), MostShare) * attack.PriceOfHome) : most;
    }

    /// <summary>The attack has failed.</summary>
    public async Task Begin(PlannedAttackData attack)
    {
        if (GetPrice(attack) is not { } price || !_countries.IsCountryCapital(attack.AttackerKey))
            return;

        var homeKey = attack.AttackerKey;
        await _reservists.CallUp(homeKey, LeastOfPrice * price, MostSteps, _end.Token);
        if (_bargains.GetPrice(homeKey) <= price)
            return;

        // Some armies are a thousand times as strong as others.
        var (least, most) = (LeastPart, 1f);
        for (var guess = 0; guess < Guesses; guess++)
        {
            var part = MathF.Sqrt(least * most);
            if (GetPriceIfShaken(homeKey, part) > price)
                most = part;
            else
                least = part;

            // To weigh a war takes time that the picture needs.
            await Frames.Next(_end.Token);
        }

        Shake(homeKey, least);
    }

    /// <summary>For a while, only a part of them dares to fight.</summary>
    public void Shake(string countryKey, float part)
    {
        var world = _world.GetCurrentWorldData()!;
        world.ShakenArmies.RemoveAll(known => known.CountryKey == countryKey || world.TotalTime >= known.EndsAt);
        world.ShakenArmies.Add(new ShakenArmyData { CountryKey = countryKey, Part = part, EndsAt = world.TotalTime + Duration });
    }

    /// <summary>What a victory over the country would cost the player then.</summary>
    /// <returns>Endless where no money helps.</returns>
    public double GetPriceIfShaken(string countryKey, float part)
    {
        var world = _world.GetCurrentWorldData()!;
        var before = world.ShakenArmies.ToList();
        Shake(countryKey, part);
        var price = _bargains.GetPrice(countryKey);
        world.ShakenArmies = before;
        return price;
    }

    public void Dispose() => _end.Cancel();
}
