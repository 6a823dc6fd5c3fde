using Foundation.Services;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Economy.Trading;
using Game.Rewards;
using Game.Session;
using Game.World;
using Game.World.Players;
using Game.World.Records;

namespace Game.Events.Story;

/// <summary>What happens on certain days of the calendar. Each day comes once; when all are over, they come again at even distances.</summary>
public interface ITimedEventsService
{
    /// <summary>The day has come. Nothing happens before somebody begins it, so it can wait until the player has time for it.</summary>
    event Action<TimedEvent>? OnTimedEventDue;

    void Init();

    /// <summary>What comes, or goes if it is negative, which is never more than the player has. From the beginning of the day on it stays the same.</summary>
    float GetMoney(TimedEvent happening);

    /// <summary>The same in units of its resource. What finds no room doesn't come.</summary>
    int GetResource(TimedEvent happening);

    /// <summary>Whether the player earns as much in half a minute, with his fleets, or in a minute what it brings: then it is no reason to stop his game.</summary>
    bool IsSmall(TimedEvent happening);

    /// <summary>Lets it happen, and takes what it costs.</summary>
    /// <returns>False, and nothing changes, when it has happened already.</returns>
    bool Begin(TimedEvent happening);

    /// <summary>The player has done something about it: he gets what a good day brings, or back what a bad one took.</summary>
    void Reward(TimedEvent happening);
}

/// <inheritdoc cref="ITimedEventsService"/>
public sealed class TimedEventsService : ITimedEventsService, IDisposable
{
    private const int UsualCycleDays = 180;

    /// <summary>What he loses is no reason to stop his game if he earns it in less.</summary>
    private const int SecondsToStopFor = 35;

    /// <summary>The same for what he gets, all but the best days: he has it either way, and nothing to decide.</summary>
    private const int SecondsToRejoiceFor = 55;

    // In the order of their days.
    private readonly Queue<TimedEvent> _upcoming = [];

    /// <summary>What the last one took from the stores, which may have held less than it wanted.</summary>
    private int _taken;

    private float _money;
    private TimedEvent? _last;
    private ITimedEventsDataService _catalogue = null!;
    private IGameDateService _date = null!;
    private IWorldDataManager _world = null!;
    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldStrategicResourcesManager _resources = null!;
    private IStrategicResourcesDataManager _goods = null!;
    private Voyages _voyages = null!;

    public event Action<TimedEvent>? OnTimedEventDue;

    public void Construct(
        ITimedEventsDataService catalogue,
        IGameDateService date,
        IWorldDataManager world,
        IWorldPlayersManager players,
        IGameplayEconomyManager economy,
        IWorldStrategicResourcesManager resources,
        IStrategicResourcesDataManager goods,
        Voyages voyages)
    {
        (_catalogue, _date, _world, _players) = (catalogue, date, world, players);
        (_economy, _resources, _goods, _voyages) = (economy, resources, goods, voyages);
    }

    private WorldData World => _world.GetCurrentWorldData()!;

    private PlayerData Me => _players.GetMyPlayerData();

    private bool HaveAllHappened => _catalogue.GetAllEvents().TrueForAll(happening => World.TrigeredTimedEvents.Contains(happening.Key));

    public void Init()
    {
        if (_catalogue.GetIsCycle() && (World.IsTimedEventsCycling || HaveAllHappened))
            PlanCycle();
        else
            Plan(_catalogue.GetAllEvents());

        _date.OnDateChanged -= TellWhatIsDue;
        _date.OnDateChanged += TellWhatIsDue;
    }

    public float GetMoney(TimedEvent happening) => happening == _last
        ? _money
        : (float)Math.Max(Math.Clamp(happening.Income.MoneyEffect, -EventIncome.MostMoney, EventIncome.MostMoney), -Math.Max(Me.Balance, 0));

    public int GetResource(TimedEvent happening)
    {
        var (key, change) = (happening.Income.ResourceKey, happening.Income.Resource);
        if (change == 0)
            return 0;

        if (change < 0 && happening == _last)
            return -_taken;

        var stored = _resources.GetResourceByKey(key)?.Count ?? 0;
        return Math.Clamp(change, -stored, Math.Max(_resources.GetResourcesStorageCapacity(key) - stored, 0));
    }

    public bool IsSmall(TimedEvent happening) =>
        Math.Abs(GetMoney(happening)) + Math.Abs(GetResource(happening)) * _goods.GetResourcePrice(happening.Income.ResourceKey)
            <= (happening.Income.MoneyEffect > 0 ? SecondsToRejoiceFor : SecondsToStopFor) * Math.Max(_economy.GetPlayerIncome(Me) + _voyages.Income, 0);

    public bool Begin(TimedEvent happening)
    {
        if (World.TrigeredTimedEvents.Contains(happening.Key))
            return false;

        World.TrigeredTimedEvents.Add(happening.Key);
        (_money, _taken, _last) = (GetMoney(happening), Math.Max(-GetResource(happening), 0), happening);
        if (_money < 0)
            _economy.AddMoneyToPlayer(Me, _money);

        if (_taken > 0)
            _resources.RemoveStrategicResourceFromCountry(Me.BaseCountryKey, happening.Income.ResourceKey, _taken);

        if (_catalogue.GetIsCycle() && HaveAllHappened)
            PlanCycle();

        return true;
    }

    public void Reward(TimedEvent happening)
    {
        // Each event can be rewarded only once.
        if (_last != happening)
            return;

        _last = null;
        _economy.AddMoneyToPlayer(Me, Math.Abs(_money));
        var resource = _money > 0 ? Math.Max(happening.Income.Resource, 0) : _taken;
        if (resource > 0)
            _resources.AddStrategicResourceToCountry(Me.BaseCountryKey, happening.Income.ResourceKey, resource);
    }

    public void Dispose() => _date.OnDateChanged -= TellWhatIsDue;

    private void PlanCycle()
    {
        World.IsTimedEventsCycling = true;
        World.TrigeredTimedEvents.Clear();
        var days = _catalogue.GetDefaultCycleDays() is > 0 and var set ? set : UsualCycleDays;
        var today = _date.GetCurrentDate();
        Plan(_catalogue.GetAllEvents().Select((happening, i) => new TimedEvent
        {
            Key = happening.Key,
            Icon = happening.Icon,
            Income = happening.Income,
            TriggerDate = today.AddDays((i + 1) * days),
        }));
    }

    private void Plan(IEnumerable<TimedEvent> happenings)
    {
        _upcoming.Clear();
        foreach (var happening in happenings.OrderBy(happening => happening.TriggerDate))
            _upcoming.Enqueue(happening);
    }

    private void TellWhatIsDue(string date)
    {
        while (_upcoming.TryPeek(out var next) && next.TriggerDate.Date <= _date.GetCurrentDate().Date)
        {
            _upcoming.Dequeue();
            if (!World.TrigeredTimedEvents.Contains(next.Key))
                OnTimedEventDue.Tell(next);
        }
    }
}
