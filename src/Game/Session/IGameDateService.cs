namespace Game.Session;

/// <summary>The calendar of the world.</summary>
public interface IGameDateService
{
    /// <summary>Tells the date as the player reads it, in every tick of the calendar.</summary>
    event Action<string>? OnDateChanged;

    event Action<int>? OnYearChanged;

    event Action<int>? OnMonthChanged;

    void Init();

    /// <summary>Tells everyone the year in which the game begins.</summary>
    void StartYear();

    /// <param name="tickTime">Seconds of game time.</param>
    void Tick(float tickTime);

    DateTime GetCurrentDate();

    void DEBUG_AddMonths(int months);
}
