using System.Numerics;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Military.War;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>Countries that fall together with another one.</summary>
/// <param name="Muster">The soldiers who are missing for all of them.</param>
public sealed record Sweep(IReadOnlyList<string> CountriesKeys, Muster Muster);

/// <summary>
/// The weak countries around one that the player at this computer is about to attack. A great empire takes them along: one price, one battle, one report.
/// </summary>
public sealed class WeakNeighbours
{
    /// <summary>Before, each conquest is a step of its own.</summary>
    private const int LeastCountries = 12;

    private const int Most = 4;

    /// <summary>3000 km: all of them are seen at once.</summary>
    private const float Region = 30;

    /// <summary>How many times as strong as the country itself others may be that fall with it.</summary>
    private const float MostStronger = 1.5f;

    private IWorldWarManager _wars = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldMapManager _map = null!;
    private IGameplayEconomyManager _economy = null!;
    private Bargains _bargains = null!;
    private RulerMemory _memory = null!;
    private AllyWishes _wishes = null!;
    private RulerLetters _letters = null!;

    private PlayerData Me => _players.GetMyPlayerData();

    public void Construct(
        IWorldWarManager wars,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldMapManager map,
        IGameplayEconomyManager economy,
        Bargains bargains,
        RulerMemory memory,
        AllyWishes wishes,
        RulerLetters letters)
    {
        _wars = wars;
        _players = players;
        _countries = countries;
        _map = map;
        _economy = economy;
        _bargains = bargains;
        _memory = memory;
        _wishes = wishes;
        _letters = letters;
    }

    /// <summary>The weakest first, as many as he can pay for together with the country itself.</summary>
    /// <returns>None where nobody falls with it.</returns>
    public Sweep? FindAround(CountriesBattleResultData battle)
    {
        var (target, purse) = (KeyOf(battle), _economy.GetPurse(Me));
        if (Me.GetAllCountriesKeys().Count() < LeastCountries || _wars.IsCountryInvolvedInBattle(target))
            return null;

        var centre = _map.WorldMap.FindByKey(target)!.Center;
        var near = _countries.GetAllWorldCountriesData()
            .Where(country => country.Key != target && Vector2.Distance(centre, _map.WorldMap.FindByKey(country.Key)!.Center) <= Region && IsFree(country))
            .Select(country => country.Key);
        List<CountriesBattleResultData> wars = [battle];
        Muster? all = null;
        foreach (var next in _wars.CalculateSimplifiedCountriesBattleResults(Me.Key, near).Where(war => PowerOf(war) <= MostStronger * PowerOf(battle)).OrderBy(PowerOf).Where(war => !ComesAnyway(war)).Take(Most))
        {
            if (_bargains.FindMuster([.. wars, next]) is not { } muster || muster.Price > purse)
                break;

            all = muster;
            wars.Add(next);
        }

        return all is null ? null : new Sweep([.. wars.Skip(1).Select(KeyOf)], all);

        // Colonies fall with the home of their ruler, and need no battle of their own.
        bool ComesAnyway(CountriesBattleResultData war) =>
            wars.Exists(other => _countries.GetColoniesTakenWith(KeyOf(other)).Contains(KeyOf(war)));

        static string KeyOf(CountriesBattleResultData war) => war.DefenceCountryBattleResult.MainCountry.Key;

        static float PowerOf(CountriesBattleResultData war) => war.DefenceCountryBattleResult.ArmiesBattlesResults.Sum(army => army.GetFightingPower());
    }

    /// <summary>The same countries, as it stands now.</summary>
    /// <returns>None where no money helps.</returns>
    public Sweep? LookAgain(CountriesBattleResultData battle, Sweep sweep) =>
        _bargains.FindMuster([battle, .. _wars.CalculateSimplifiedCountriesBattleResults(Me.Key, sweep.CountriesKeys)]) is { } muster ? sweep with { Muster = muster } : null;

    /// <summary>Goes to war against the country, and against all others that he would beat now.</summary>
    /// <returns>The battle for the country itself. Once it has ended, it tells of the others as it does of colonies that came with a home. None where there is an obstacle.</returns>
    public CountriesBattleResultData? Attack(string countryKey, IReadOnlyList<string> others)
    {
        var battles = others
            .Where(key => _wars.CalculateSimplifiedCountriesBattleResult(Me.Key, key) is { AttackCountryBattleResult.IsWin: true })
            .Select(key => _wars.AttackCountry(Me.Key, key, isLiberation: false))
            .OfType<CountriesBattleResultData>()
            .ToList();
        if (_wars.AttackCountry(Me.Key, countryKey, isLiberation: false) is not { } last)
            return battles.LastOrDefault();

        last.Ended = End(last, battles);
        return last;
    }

    private async Task End(CountriesBattleResultData last, List<CountriesBattleResultData> others)
    {
        await Task.WhenAll(others.Select(battle => battle.Ended).Append(last.Ended));
        var taken = others.Where(battle => Me.IsPlayerCountry(battle.DefenceCountryBattleResult.MainCountry.Key)).ToList();
        last.ColoniesTaken = [.. last.ColoniesTaken, .. taken.SelectMany(battle => battle.ColoniesTaken.Prepend(battle.DefenceCountryBattleResult.MainCountry.Key))];
        last.Loot =
        [
            .. taken.Append(last).SelectMany(battle => battle.Loot).GroupBy(found => found.Key)
                .Select(found => new GameStrategicResourceData(found.First().Info, found.Sum(resource => resource.Count))),
        ];
    }

    /// <summary>Whoever would lose friends by a war has to want it himself.</summary>
    private bool IsFree(PlayerCountryData country) =>
        _bargains.IsWanted(country.Key)
        && !_wars.IsCountryInvolvedInBattle(country.Key)
        && _wishes.FindPlea(country.Key) is null
        && _letters.PromiseOf(country.Key) is null
        && _countries.GetCountryOwner(country.Key) is { } ruler
        && _memory.FindDistrust(ruler) is null
        && !(ruler.BaseCountryKey == country.Key && _memory.FriendsOf(ruler).Any());
}
