using System.Globalization;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Military.Armies;
using Game.Saving;
using Game.World.Countries;

namespace Worlds;

/// <summary>
/// Reads what wars cost in an old game, on cards and on attack sheets, and tells which prices ran away before he could have saved for them, though they were promised, and why. Nobody
/// plays meanwhile: whatever changes, the others have done.
/// </summary>
internal sealed class PaperQuotes
{
    private const int Minutes = 60;
    private const int Pause = 5;
    private const int SecondsBetweenReadings = 60;

    /// <summary>Power of some soldiers whose price is compared.</summary>
    private const int Regiment = 10_000;

    /// <summary>Whoever finds it so many times as dear feels cheated.</summary>
    private const double RunsAway = 1.1;

    /// <summary>Seconds of income: less needs no saving, and nobody saves for more.</summary>
    private static readonly (double Least, double Most) Worthwhile = (40, 600);

    private readonly List<Quote> _open = [];
    private readonly PaperGame _game;
    private readonly PlayedWorld _world;

    private PaperQuotes(PaperGame game, PlayedWorld world) => (_game, _world) = (game, world);

    private double Income => _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_game.World.Player!);

    /// <param name="folder">Of a player's data.</param>
    public static void Print(string folder, TextWriter output)
    {
        using var game = PaperGame.Of(folder);
        if (!game.Wait(game.Program.Get<IGameLoader>().TryLoadLastSave))
            throw new InvalidOperationException("The save can't be loaded. The log says why.");

        using var world = new PlayedWorld(game);
        new PaperQuotes(game, world).Follow(output);
    }

    private void Follow(TextWriter output)
    {
        var (watched, bargains, me, read, gone) = (_world.Get<WatchedCountries>(), _world.Get<Bargains>(), _game.World.Player!, new int[2], new int[2]);
        for (var second = 0; second < Minutes * 60; second += Pause)
        {
            if (second % SecondsBetweenReadings == 0)
            {
                var isSheet = second / SecondsBetweenReadings % 2 == 1;
                var known = me.ExploringCountries!.ExploredCountries.Where(key => !me.IsPlayerCountry(key) && !_open.Exists(quote => quote.Key == key)).ToList();
                for (var i = 0; i < known.Count; i++)
                {
                    // Another one each time.
                    var key = known[(i + 37 * second / SecondsBetweenReadings) % known.Count];
                    if (bargains.GetPriceNow(key) is var price && (price < Worthwhile.Least * Income || price > Worthwhile.Most * Income))
                        continue;

                    if (isSheet)
                        watched.Plan(key);
                    else
                        watched.Watch(key);

                    read[isSheet ? 1 : 0]++;
                    _open.Add(new Quote(key, isSheet, second, second + Math.Min(price / Income, watched.GetSecondsToPrepare(key)), Look(key)));
                    break;
                }
            }

            _world.Play(Pause);
            foreach (var quote in _open.ToList())
            {
                var now = Look(quote.Key);
                if (second + Pause > quote.Until || me.IsPlayerCountry(quote.Key))
                {
                    _open.Remove(quote);
                }
                else if (now.Price > RunsAway * quote.Then.Price)
                {
                    gone[quote.IsSheet ? 1 : 0]++;
                    _open.Remove(quote);
                    output.WriteLine(string.Create(
                        CultureInfo.InvariantCulture,
                        $"  {quote.Key.Replace("_country", "")}{(quote.IsSheet ? " on its sheet" : "")}: {quote.Then.Price:0} $ after {quote.Second} s, {now.Price:0} $ after {second - quote.Second} s more ({quote.Until - quote.Second:0} to save): {now.Soldiers / quote.Then.Soldiers:0.00} times as many soldiers, {now.Power / now.Soldiers / (quote.Then.Power / quote.Then.Soldiers):0.00} times as well drilled, income {now.Income / quote.Then.Income:0.00}, his own army {now.Mine / quote.Then.Mine:0.00}, soldiers for {now.Wage / quote.Then.Wage:0.00}{(quote.Then.Owner == now.Owner ? "" : ", of somebody else")}{(now.IsMarching ? ", marches" : "")}"));
                }
            }
        }

        output.WriteLine($"of {read[0]} prices read on cards, {gone[0]} ran away; of {read[1]} on attack sheets, {gone[1]}");
    }

    private float PowerOf(string countryKey) => UnitsOf(countryKey).Sum(unit => unit.CurrentCount * unit.PowerPerUnit.Value);

    private List<IGameArmyUnitData> UnitsOf(string countryKey) =>
        [.. _game.World.GetCountry(countryKey)!.Armies.GetAllAbstractArmies().SelectMany(army => _world.Get<IWorldArmyManager>().GetGameArmyData(countryKey, army.Key)!.Units)];

    private State Look(string countryKey)
    {
        var owner = _world.Get<IWorldCountriesManager>().GetCountryOwner(countryKey)!;
        return new State(
            owner.Key,
            _world.Get<Bargains>().GetPrice(countryKey),
            UnitsOf(countryKey).Sum(unit => unit.CurrentCount * unit.UntrainedPower),
            PowerOf(countryKey),
            Income,
            PowerOf(_game.World.Player!.BaseCountryKey),
            _world.Get<IPriceCalculatorService>().GetPriceOf(_game.World.Player!.BaseCountryKey, Regiment, PriceRule.Units),
            !_world.Get<IAIAttackDelayProvider>().IsNeedNewTarget(countryKey));
    }

    private sealed record Quote(string Key, bool IsSheet, int Second, double Until, State Then);

    private sealed record State(string Owner, double Price, float Soldiers, float Power, double Income, float Mine, double Wage, bool IsMarching);
}
