using Foundation.Services;
using Game.NewGame;
using Game.Progress.Tutorial;
using Game.Texts;
using Game.World;

namespace Game.Session;

/// <summary>The calendar of the world.</summary>
public interface IGameDateService
{
    /// <summary>Tells the date as the player reads it, in every tick of the calendar.</summary>
    event Action<string>? OnDateChanged;

    event Action<int>? OnYearChanged;

    event Action<int>? OnMonthChanged;

    void Init();

    /// <summary>Sends out the year in which the game begins.</summary>
    void StartYear();

    /// <param name="tickTime">Seconds of game time.</param>
    void Tick(float tickTime);

    DateTime GetCurrentDate();

    /// <summary>Game time until that day.</summary>
    double GetSecondsUntil(DateTime day);

    void DEBUG_AddMonths(int months);
}

/// <inheritdoc cref="IGameDateService"/>
public sealed partial class GameDateService : IGameDateService
{
    private const double MillisecondsPerDay = 24 * 60 * 60 * 1000;

    [Service] private IWorldDataManager _worldDataManager;
    [Service] private ITutorialService _tutorialService;
    [Service] private IGameplaySettingsDataManager _gameplaySettingsDataManager;
    [Service] private ILocalizationService _texts;
    private float _timeMultiplier = 1;
    private DateTime _writtenDay;
    private string _writtenDate = "";

    public event Action<string>? OnDateChanged;

    public event Action<int>? OnYearChanged;

    public event Action<int>? OnMonthChanged;

    public void Init()
    {
        var multiplier = _gameplaySettingsDataManager.GetGameplayTimeMultiplier();
        _timeMultiplier = multiplier == 0 ? 1 : multiplier;
    }

    public void StartYear() => OnYearChanged.Tell(GetCurrentDate().Year);

    public void Tick(float tickTime)
    {
        if (!_tutorialService.IsAnyTutorialActive)
            GoOnTo(GetCurrentDate().AddMilliseconds(Math.Round(_timeMultiplier * tickTime * MillisecondsPerDay)));
    }

    public DateTime GetCurrentDate() => _worldDataManager.GetCurrentWorldData()?.GameTime ?? default;

    public double GetSecondsUntil(DateTime day) => (day - GetCurrentDate()).TotalDays / _timeMultiplier;

    public void DEBUG_AddMonths(int months) => GoOnTo(GetCurrentDate().AddMonths(months));

    private void GoOnTo(DateTime date)
    {
        var before = GetCurrentDate();
        _worldDataManager.GetCurrentWorldData()?.GameTime = date;

        if (date.Year != before.Year)
            OnYearChanged.Tell(date.Year);

        if (date.Month != before.Month)
            OnMonthChanged.Tell(date.Month);

        OnDateChanged.Tell(Write(date.Date));
    }

    // A day lasts for many ticks.
    private string Write(DateTime day)
    {
        if (day != _writtenDay)
            (_writtenDay, _writtenDate) = (day, _texts.GetShortDate(day));

        return _writtenDate;
    }
}

/// <summary>Shows the date.</summary>
public interface IGameDateSubscriber
{
    void Invoke(string date);
}

/// <summary>Sends out the date.</summary>
public interface IGameDateObserver
{
    void RegisterListener(IGameDateSubscriber subscriber);

    void UnregisterListener(IGameDateSubscriber subscriber);
}

/// <inheritdoc cref="IGameDateObserver"/>
public sealed partial class GameDateObserver : IGameDateObserver
{
    [Service] private IGameDateService _date;
    [Service] private ILocalizationService _texts;

    public void RegisterListener(IGameDateSubscriber subscriber)
    {
        UnregisterListener(subscriber);
        _date.OnDateChanged += subscriber.Invoke;

        // Called at once, since in a pause the date doesn't change.
        subscriber.Invoke(_texts.GetShortDate(_date.GetCurrentDate()));
    }

    public void UnregisterListener(IGameDateSubscriber subscriber) => _date.OnDateChanged -= subscriber.Invoke;
}
