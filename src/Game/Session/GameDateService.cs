using Game.NewGame;
using Game.Progress.Tutorial;
using Game.Texts;
using Game.World;

namespace Game.Session;

/// <inheritdoc cref="IGameDateService"/>
public sealed class GameDateService : IGameDateService
{
    private IWorldDataManager _worldDataManager = null!;
    private ITutorialService _tutorialService = null!;
    private IGameplaySettingsDataManager _gameplaySettingsDataManager = null!;
    private ILocalizationService _texts = null!;
    private float _timeMultiplier = 1;
    private DateTime _writtenDay;
    private string _writtenDate = "";

    public event Action<string>? OnDateChanged;

    public event Action<int>? OnYearChanged;

    public event Action<int>? OnMonthChanged;

    public void Construct(
        IWorldDataManager worldDataManager, ITutorialService tutorialService, IGameplaySettingsDataManager gameplaySettingsDataManager, ILocalizationService texts)
    {
        _worldDataManager = worldDataManager;
        _tutorialService = tutorialService;
        _gameplaySettingsDataManager = gameplaySettingsDataManager;
        _texts = texts;
    }

    public void Init()
    {
        var multiplier = _gameplaySettingsDataManager.GetGameplayTimeMultiplier();
        _timeMultiplier = multiplier == 0 ? 1 : multiplier;
    }

    public void StartYear() => OnYearChanged?.Invoke(GetCurrentDate().Year);

    public void Tick(float tickTime)
    {
        if (_tutorialService.IsAnyTutorialActive)
            return;

        var before = GetCurrentDate();
        var date = before.AddDays(_timeMultiplier * tickTime);
        _worldDataManager.UpdateGameTime(date);

        if (date.Year != before.Year)
            OnYearChanged?.Invoke(date.Year);

        if (date.Month != before.Month)
            OnMonthChanged?.Invoke(date.Month);

        OnDateChanged?.Invoke(Write(date.Date));
    }

    public DateTime GetCurrentDate() => _worldDataManager.GetCurrentWorldData()?.GameTime ?? default;

    public void DEBUG_AddMonths(int months)
    {
        _worldDataManager.UpdateGameTime(GetCurrentDate().AddMonths(months));
        Tick(0);
    }

    // A day lasts for many ticks.
    private string Write(DateTime day)
    {
        if (day != _writtenDay)
            (_writtenDay, _writtenDate) = (day, _texts.GetShortDate(day));

        return _writtenDate;
    }
}
