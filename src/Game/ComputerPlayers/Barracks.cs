using Foundation.Services;
using Game.Military.Armies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>
/// Trains the recruits of the computer players, who join their armies little by little: whoever looks at a country again a few seconds later
/// still finds the same army. A load sends home whoever is in training.
/// </summary>
public sealed class Barracks : BaseDisposableEventSubscriber, IInitializable
{
    /// <summary>Days from one parade to the next: ten seconds.</summary>
    private const double DaysOfTraining = 5;

    /// <summary>The part of the army's power that joins it at a parade: it takes a minute to become half as strong again.</summary>
    private const float MostAtOnce = 0.07f;

    /// <summary>Colonies get a garrison from their ruler's home, and it may be as large as this part of the army there.</summary>
    private const float MostFromHome = 0.03f;

    /// <summary>Where nobody is left to teach.</summary>
    private const float LeastAtOnce = 20;

    private readonly Dictionary<string, List<Recruits>> _recruits = [];

    private ComputerPlayerGifts _gifts = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private WatchedCountries _watched = null!;
    private IWorldArmyManager _armies = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameDateService _date = null!;
    private DateTime _lastParade;

    public void Construct(
        ComputerPlayerGifts gifts,
        IAIAttackDelayProvider attacks,
        WatchedCountries watched,
        IWorldArmyManager armies,
        IWorldCountriesManager countries,
        IGameDateService date) =>
        (_gifts, _attacks, _watched, _armies, _countries, _date) = (gifts, attacks, watched, armies, countries, date);

    public void Initialize() => EnsureSubscribed();

    public bool IsTraining(string countryKey) => _recruits.ContainsKey(countryKey);

    public void Train(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, int count)
    {
        if (!_recruits.TryGetValue(country.Key, out var recruits))
            _recruits[country.Key] = recruits = [];

        recruits.Add(new Recruits(country.CurrentOwnerPlayerKey, army, unit) { Count = count });
    }

    /// <summary>Recruits for all who have fallen in a battle. They come as soon as the country no longer mourns.</summary>
    /// <param name="isAtOnce">Whether they have been trained already.</param>
    public void ReplaceFallen(CountryBattleResultData side, bool isAtOnce = false)
    {
        if (_countries.GetCountryData(side.MainCountry.Key) is not { } country)
            return;

        Action<PlayerCountryData, PlayerArmyData, PlayerArmyUnitData, int> join = isAtOnce ? _gifts.AddUnits : Train;
        foreach (var fallen in side.ArmiesBattlesResults.SelectMany(army => army.GetAllBaseUnitsBattleResults()))
            if (fallen.FinalLosses > 0 && country.Armies.GetCountryArmy(fallen.Unit.OwnerArmyKey) is { } army && army.GetCountryArmyUnit(fallen.Unit.Key) is { } unit)
                join(country, army, unit, fallen.FinalLosses);
    }

    protected override void SubscribeToEvents() => _date.OnDateChanged += HoldParade;

    protected override void UnsubscribeFromEvents() => _date.OnDateChanged -= HoldParade;

    private void HoldParade(string date)
    {
        if (Math.Abs((_date.GetCurrentDate() - _lastParade).TotalDays) < DaysOfTraining)
            return;

        _lastParade = _date.GetCurrentDate();

        // A dictionary allows to remove what is there while it is walked through.
        foreach (var (countryKey, recruits) in _recruits)
            if (_countries.GetCountryData(countryKey) is not { } country || !LetJoin(country, recruits))
                _recruits.Remove(countryKey);
    }

    /// <returns>False when nobody is left.</returns>
    private bool LetJoin(PlayerCountryData country, List<Recruits> recruits)
    {
        // With its ruler, a country changes its whole army.
        recruits.RemoveAll(group => group.OwnerKey != country.CurrentOwnerPlayerKey || country.Armies.GetCountryArmy(group.Army.Key) != group.Army);
        var home = _countries.GetCountryOwner(country.Key)?.BaseCountryKey ?? country.Key;
        if (_watched.Contains(country.Key) || _attacks.IsComingForPlayer(home))
            return recruits.Count > 0;

        var power = Math.Max(LeastAtOnce, Math.Max(MostAtOnce * PowerOf(country.Key), home == country.Key ? 0 : MostFromHome * PowerOf(home)));
        while (recruits is [var next, ..] && power > 0)
        {
            var army = _armies.GetGameArmyData(country, next.Army);
            var each = Math.Max(army?.GetUnit(next.Unit.Key)?.PowerPerUnit.Value ?? 1, 1);
            var count = Math.Min(Math.Min(next.Count, army?.GetFreePlaces() ?? 0), (int)MathF.Ceiling(power / each));
            if (count > 0)
                _gifts.AddUnits(country, next.Army, next.Unit, count);

            power -= count * each;
            next.Count -= count;
            if (next.Count <= 0 || count <= 0)
                recruits.RemoveAt(0);
        }

        return recruits.Count > 0;
    }

    private float PowerOf(string countryKey) => _countries.GetCountryData(countryKey) is { } country
        ? country.Armies.GetAllAbstractArmies().Sum(army => _armies.GetGameArmyData(country, army)?.GetCurrentTotalPower() ?? 0)
        : 0;

    private sealed record Recruits(string? OwnerKey, PlayerArmyData Army, PlayerArmyUnitData Unit)
    {
        public int Count { get; set; }
    }
}
