using Foundation.Time;
using Game.Economy.Money;
using Game.Military.War;
using Game.NewGame;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Some rulers attack whomever they envy, whatever may come of it. When the player's part of the world has been reasonable for too long, one of them
/// does it there: he loses his army, and whoever watches him gains a country.
/// </summary>
public sealed class Hotheads : IDisposable
{
    /// <summary>The part of his soldiers that he must lose.</summary>
    private const float LeastLosses = 0.9f;

    /// <summary>Great powers have fewer neighbours who could ruin them, and what is left of one still is an army.</summary>
    private const float LeastLossesOfGreat = 0.8f;

    /// <summary>Hospitals bring some of them back.</summary>
    private const float MostLeft = 0.3f;
    private const float MostLeftOfGreat = 0.2f;

    private readonly CancellationTokenSource _end = new();

    /// <summary>Once is enough for everybody, until all others have burnt themselves, too.</summary>
    private readonly HashSet<string> _burnt = [];

    private Bargains _bargains = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private GreatPowers _greatPowers = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IWorldMapManager _map = null!;
    private Earnings _earnings = null!;
    private string? _fighterKey;
    private Task _search = Task.CompletedTask;

    public void Construct(
        Bargains bargains,
        IAIAttackDelayProvider attacks,
        AttackRules rules,
        GreatPowers greatPowers,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldWarManager wars,
        IWorldMapManager map,
        Earnings earnings)
    {
        _bargains = bargains;
        _attacks = attacks;
        _rules = rules;
        _greatPowers = greatPowers;
        _countries = countries;
        _players = players;
        _wars = wars;
        _map = map;
        _earnings = earnings;
    }

    /// <summary>One at a time.</summary>
    /// <param name="isGreat">Whether a great power overreaches itself, wherever it lies.</param>
    public void PickFight(bool isGreat = false)
    {
        if (!_search.IsCompleted || (_fighterKey is { } fighter && (!_attacks.IsNeedNewTarget(fighter) || _wars.IsCountryInvolvedInBattle(fighter))))
            return;

        _search = FindFight(isGreat);
        _search.Forget();
    }

    /// <summary>Whether the country marches now, whatever may come of it.</summary>
    public bool IsBlind(string countryKey) => _fighterKey == countryKey && !_attacks.IsNeedNewTarget(countryKey);

    public void Dispose() => _end.Cancel();

    private async Task FindFight(bool isGreat)
    {
        var known = _players.GetMyPlayerData().ExploringCountries?.ExploredCountries ?? [];
        foreach (var countryKey in known.Where(key => IsRash(key, isGreat)).OrderByDescending(_earnings.OfConquest).ToList())
        {
            // Nobody is so mad that he would begin with the strongest.
            foreach (var neighbour in _map.WorldMap.FindByKey(countryKey)!.Neighbours.OrderBy(place => _countries.GetCountryGameData(place.Key)?.GetCurrentCountryBaseArmiesPower()))
                if (WouldRuin(countryKey, neighbour.Key, isGreat ? LeastLossesOfGreat : LeastLosses))
                {
                    _burnt.Add(_fighterKey = countryKey);
                    _attacks.SelectAndSetTarget(neighbour.Key, countryKey, reason: AttackReason.Envy);
                    _attacks.PrepareAttack(countryKey, neighbour.Key);
                    return;
                }

            // To weigh a war takes time that the picture needs.
            await Frames.Next(_end.Token);
        }

        _burnt.Clear();
    }

    private bool IsRash(string countryKey, bool isGreat) =>
        _countries.GetCountryData(countryKey) is { } country
        && _countries.IsCountryCapital(country)
        && (isGreat ? _greatPowers.IsFeared(countryKey) : !ArmyWealth.IsLarge(country.CurrentPopulation) && !_greatPowers.IsFeared(countryKey))
        && _attacks.IsNeedNewTarget(countryKey)
        && !_burnt.Contains(countryKey)
        && _bargains.IsWanted(countryKey)
        && (isGreat ? _bargains.CouldSaveFor(countryKey, MostLeftOfGreat) : _bargains.CouldBeat(countryKey, MostLeft));

    private bool WouldRuin(string countryKey, string targetKey, float leastLosses) =>
        !_players.GetMyPlayerData().IsPlayerCountry(targetKey) && !_attacks.IsPartner(targetKey)
        && _rules.CanBeTarget(targetKey, countryKey, isFinalCheck: false)
        && _wars.CalculateSimplifiedCountriesBattleResult(_countries.GetCountryOwner(countryKey)!.Key, targetKey)?.AttackCountryBattleResult is { IsWin: false } side
        && side.ArmiesBattlesResults.Sum(army => army.GetTotalLossPower()) >= leastLosses * side.ArmiesBattlesResults.Sum(army => army.GetTotalPower());
}
