using Foundation.Randoms;
using Foundation.Services;
using Foundation.Time;
using Game.Military.War;
using Game.Session;
using Game.World;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.ComputerPlayers;

/// <summary>A country whose army lies beaten, so that the player could take it for little money.</summary>
/// <param name="EnemyKey">The country that has beaten it, be it one of the player's.</param>
/// <param name="HasAttacked">Whether it began that war, and lost. Else it has held out, and paid for it.</param>
/// <param name="RulerKey">Who holds it. Once somebody else does, the chance has gone.</param>
/// <param name="PowerBefore">How strong its army was before that war.</param>
/// <param name="Ends">When it arms again, in the time of the world.</param>
public sealed record Chance(string CountryKey, string EnemyKey, bool HasAttacked, string RulerKey, float PowerBefore, double Ends);

/// <summary>Finds those wars of others from which the player could gain something, and tells of one at a time, so that each is worth a look.</summary>
public interface IChances
{
    event Action<Chance>? OnCame;

    /// <summary>The country was taken, by whomever, or arms again.</summary>
    event Action<Chance>? OnWent;

    Chance? Current { get; }

    /// <summary>Until the country arms again, or until the battle of somebody who comes to take it.</summary>
    double SecondsLeft { get; }
}

/// <inheritdoc cref="IChances"/>
public sealed class Chances : BaseDisposableEventSubscriber, IChances, IInitializable
{
    /// <summary>Seconds of game time in which nobody has an army for such things yet.</summary>
    private const double FirstAfter = 600;

    /// <summary>From one to the next.</summary>
    private static readonly (float Least, float Most) SecondsBetween = (210, 360);

    /// <summary>Now and then even a great power wears itself out. Who wants it first has to know some of them, and to have an income.</summary>
    private const double FirstGreatAfter = 1500;

    private static readonly (float Least, float Most) SecondsBetweenGreat = (1200, 1800);

    /// <summary>So long after it was time for the next chance, the world sees to it that there is one.</summary>
    private const double Patience = 20;

    private const double SecondsBetweenLooks = 2;

    /// <summary>Whoever finds nobody to fight now needs some time to change his mind.</summary>
    private const double SecondsBetweenFights = 20;

    /// <summary>For so long nobody replaces the fallen of a country of which the player was told.</summary>
    private const double SecondsToMourn = 180;

    /// <summary>Nobody has the money for a great power at hand.</summary>
    private const double SecondsToMournGreat = 480;

    /// <summary>After a war, the others arm again. Nobody hears of one that has been over for longer.</summary>
    private const double SecondsFresh = 120;

    private const float MostLeft = 0.5f;

    /// <summary>Whom the player could beat at any time needs no telling: in part of his power.</summary>
    private const float LeastBefore = 0.5f;

    private readonly Dictionary<string, (Chance Chance, CountryBattleResultData Side)> _beaten = [];

    private IWorldDataManager _world = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IGameDateService _date = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private AttackRules _rules = null!;
    private WatchedCountries _watched = null!;
    private Barracks _barracks = null!;
    private Bargains _bargains = null!;
    private Hotheads _hotheads = null!;
    private GreatPowers _greatPowers = null!;
    private Routs _routs = null!;
    private IRandomSource _random = null!;
    private double _next = FirstAfter;
    private double _nextGreat = FirstGreatAfter;
    private double _lastLook;
    private double _lastFight;
    private double _lastGreatFight;

    public event Action<Chance>? OnCame;
    public event Action<Chance>? OnWent;

    public void Construct(
        IWorldDataManager world,
        IWorldCountriesManager countries,
        IWorldPlayersManager players,
        IWorldWarManager wars,
        IGameDateService date,
        IAIAttackDelayProvider attacks,
        AttackRules rules,
        WatchedCountries watched,
        Barracks barracks,
        Bargains bargains,
        Hotheads hotheads,
        GreatPowers greatPowers,
        Routs routs,
        IRandomSource random)
    {
        _world = world;
        _countries = countries;
        _players = players;
        _wars = wars;
        _date = date;
        _attacks = attacks;
        _rules = rules;
        _watched = watched;
        _barracks = barracks;
        _bargains = bargains;
        _hotheads = hotheads;
        _greatPowers = greatPowers;
        _routs = routs;
        _random = random;
    }

    public Chance? Current { get; private set; }

    public double SecondsLeft => Math.Max(FindRival()?.SecondsLeft ?? Current?.Ends - Now ?? 0, 0);

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    public void Initialize() => EnsureSubscribed();

    protected override void SubscribeToEvents()
    {
        _wars.OnCompletedCountryBattle += Note;
        _countries.OnCountryOwnerChanged += EndWith;
        _date.OnDateChanged += Look;
    }

    protected override void UnsubscribeFromEvents()
    {
        _wars.OnCompletedCountryBattle -= Note;
        _countries.OnCountryOwnerChanged -= EndWith;
        _date.OnDateChanged -= Look;
    }

    private static float PowerOf(CountryBattleResultData side) => side.ArmiesBattlesResults.Sum(army => army.GetTotalPower());

    private void Note(CountriesBattleResultData battle)
    {
        var (attack, defence) = (battle.AttackCountryBattleResult, battle.DefenceCountryBattleResult);

        // Whoever takes a country brings a new garrison.
        if (attack.IsWin)
            return;

        Note(attack, defence, hasAttacked: true);
        Note(defence, attack, hasAttacked: false);

        // Whoever has just held out hears at once that he can strike back, and everybody that a great power lies beaten. Nothing else is as good.
        var (homeKey, targetKey) = (attack.MainCountry.Key, defence.MainCountry.Key);
        if (IsMine(targetKey))
            FollowRout(attack, battle.Plan).Forget();
        else if (Now >= _nextGreat && _greatPowers.IsFeared(homeKey))
            Hurry(homeKey);
    }

    private async Task FollowRout(CountryBattleResultData attack, PlannedAttackData? plan)
    {
        // He may have sent only a few of them. Now most of the others run, too.
        var homeKey = attack.MainCountry.Key;
        if (!_beaten.Remove(homeKey, out var beaten))
            return;

        var before = PowerIn(homeKey) + attack.ArmiesBattlesResults.Sum(army => army.GetTotalLossPower());
        _watched.KeepWord(homeKey, GetMourning(beaten.Chance));
        if (plan is not null)
            await _routs.Begin(plan);

        _beaten[homeKey] = (beaten.Chance with { PowerBefore = before }, attack);
        Hurry(homeKey);
    }

    /// <summary>All others would be there before the player could save for it.</summary>
    private void Hurry(string homeKey)
    {
        if (!_beaten.TryGetValue(homeKey, out var beaten) || !IsChance(beaten.Chance))
            return;

        _attacks.LetRest(homeKey, (float)GetMourning(beaten.Chance));
        _next = Now;
        if (Current is { } other)
            End(other);
    }

    private double GetMourning(Chance chance) =>
        IsMine(chance.EnemyKey) ? Routs.Duration : _greatPowers.IsFeared(chance.CountryKey) ? SecondsToMournGreat : SecondsToMourn;

    private float PowerIn(string countryKey) => _countries.GetCountryGameData(countryKey)?.GetCurrentCountryBaseArmiesPower() ?? 0;

    private bool IsMine(string countryKey) => _players.GetMyPlayerData().IsPlayerCountry(countryKey);

    private void Note(CountryBattleResultData side, CountryBattleResultData enemy, bool hasAttacked) => _beaten[side.MainCountry.Key] =
        (new Chance(side.MainCountry.Key, enemy.MainCountry.Key, hasAttacked, side.OwnerPlayerKey ?? "", PowerOf(side), Now + SecondsFresh), side);

    private void Look(string date)
    {
        if (Now < _lastLook + SecondsBetweenLooks)
            return;

        _lastLook = Now;
        if (Now >= _nextGreat && Now >= _lastGreatFight + SecondsBetweenFights)
        {
            _lastGreatFight = Now;
            _hotheads.PickFight(isGreat: true);
        }

        if (Current is not null)
            Follow(Current);
        else if (Now >= _next && !_wars.IsPlayerFighting && !TellBest() && Now >= Math.Max(_next + Patience, _lastFight + SecondsBetweenFights))
        {
            _lastFight = Now;
            _hotheads.PickFight();
        }
    }

    private void Follow(Chance chance)
    {
        // Whoever has beaten an army comes to take the country, too, but not again and again. The player decides for himself.
        var timeToCome = _attacks.GetAttackDelay(chance.CountryKey);
        if (!IsMine(chance.EnemyKey)
            && chance.Ends - Now is > 0 and var left && left <= timeToCome
            && _attacks.IsNeedNewTarget(chance.EnemyKey)
            && _rules.CanBeTarget(chance.CountryKey, chance.EnemyKey, isFinalCheck: false))
            _attacks.SelectAndSetTarget(chance.CountryKey, chance.EnemyKey, reason: AttackReason.Weakness);

        // Whoever fights for the country decides what becomes of it. Who sets out later than that finds an army that is none any more to pity.
        var end = chance.Ends + (FindRival() is null ? 0 : timeToCome);
        if (_countries.GetCountryOwner(chance.CountryKey)?.Key == chance.RulerKey
            && (_wars.IsCountryInvolvedInBattle(chance.CountryKey) || ((_bargains.IsWanted(chance.CountryKey) || IsMine(chance.EnemyKey)) && Now < end)))
            return;

        End(chance);
    }

    /// <summary>At once: whoever stops the clock after his victory must not read that he could still win.</summary>
    private void EndWith(PlayerCountryData country, PlayerData before, PlayerData now)
    {
        if (Current is { } chance && chance.CountryKey == country.Key)
            End(chance);
    }

    private void End(Chance chance)
    {
        Current = null;
        OnWent.Tell(chance);
    }

    private PlannedAttackData? FindRival() => Current is { } chance ? _attacks.FindPlanAgainst(chance.CountryKey) : null;

    /// <summary>Of all beaten ones, the country that costs least for what it brings.</summary>
    private bool TellBest()
    {
        foreach (var (countryKey, (chance, _)) in _beaten)
            if (Now >= chance.Ends)
                _beaten.Remove(countryKey);

        var (best, side, payback) = _beaten.Values.Where(war => IsChance(war.Chance))
            .Select(war => (war.Chance, war.Side, Payback: _bargains.GetPayback(war.Chance.CountryKey, IsMine(war.Chance.EnemyKey) ? Routs.Duration : null)))
            .OrderByDescending(war => IsMine(war.Chance.EnemyKey) && double.IsFinite(war.Payback))
            .ThenByDescending(war => _greatPowers.IsFeared(war.Chance.CountryKey) && double.IsFinite(war.Payback))
            .ThenBy(war => war.Payback)
            .FirstOrDefault();
        var isGreat = best is not null && _greatPowers.IsFeared(best.CountryKey);
        if (best is null || double.IsInfinity(payback) || (payback > _bargains.LongestPayback && !IsMine(best.EnemyKey) && !isGreat))
            return false;

        _beaten.Remove(best.CountryKey);
        var mourning = GetMourning(best);
        _watched.KeepWord(best.CountryKey, mourning);
        _barracks.ReplaceFallen(side);
        _next = Now + _random.Float(SecondsBetween.Least, SecondsBetween.Most);
        if (isGreat)
            _nextGreat = Now + _random.Float(SecondsBetweenGreat.Least, SecondsBetweenGreat.Most);

        Current = best with { Ends = Now + mourning };
        OnCame.Tell(Current);
        return true;
    }

    /// <summary>Where somebody else is on his way already, the player would come too late. Only his own enemy he may still want to punish.</summary>
    private bool IsChance(Chance chance) =>
        ((_bargains.IsWanted(chance.CountryKey) && _attacks.IsCountryScheduledForAttack(chance.CountryKey))
            || (IsMine(chance.EnemyKey) && _players.GetMyPlayerData().IsCountryExplored(chance.CountryKey)))
        && _countries.GetCountryOwner(chance.CountryKey)!.Key == chance.RulerKey
        && !_wars.IsCountryInvolvedInBattle(chance.CountryKey)
        && _wars.CalculateSimplifiedCountriesBattleResult(_players.GetMyPlayerData().Key, chance.CountryKey) is { } battle
        && (IsMine(chance.EnemyKey)
            || (PowerOf(battle.DefenceCountryBattleResult) <= MostLeft * chance.PowerBefore && chance.PowerBefore >= LeastBefore * PowerOf(battle.AttackCountryBattleResult)));
}
