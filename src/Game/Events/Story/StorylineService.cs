using Foundation.Services;
using Game.Configuration.Keys;
using Game.Session;
using Game.World.Effects;
using Game.World.Players;

namespace Game.Events.Story;

/// <summary>Knows the current chapter of history, and gives the player its benefits.</summary>
public interface IStorylineService : IDisposable
{
    /// <summary>Gives the key of the last chapter, null at the start of a session, and that of the new one.</summary>
    event Action<string?, string>? OnChapterChanged;

    Task Init();

    /// <returns>Null until the calendar runs, and in years without a chapter.</returns>
    StorylineChapterData? GetCurrentChapter();

    string? GetCurrentChapterKey();

    IEnumerable<BenefitWithIconData> GetCurrentChapterBenefits();
}

/// <inheritdoc cref="IStorylineService"/>
/// <remarks>Nothing is saved, since the chapter follows from the year.</remarks>
public sealed partial class StorylineService : IStorylineService
{
    [Service] private IStorylineRemoteDataManager _catalogue;
    [Service] private IGameDateService _date;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldEffectsManager _effects;
    private StorylineChapterData? _current;

    public event Action<string?, string>? OnChapterChanged;

    public Task Init()
    {
        _date.OnYearChanged -= BeginYear;
        _date.OnYearChanged += BeginYear;

        // The calendar waits for the camera's first flight. What the player reads meanwhile has to be right.
        var year = _date.GetCurrentDate().Year;
        GiveBenefit(FindNext(year), year);
        return Task.CompletedTask;
    }

    public StorylineChapterData? GetCurrentChapter() => _current;

    public string? GetCurrentChapterKey() => _current?.Key;

    public IEnumerable<BenefitWithIconData> GetCurrentChapterBenefits() => _current?.Benefit is { } benefit ? [benefit] : [];

    public void Dispose() => _date.OnYearChanged -= BeginYear;

    private void BeginYear(int year)
    {
        if (FindNext(year) is { } next)
        {
            var before = _current?.Key;
            _current = next;
            OnChapterChanged.Tell(before, next.Key);
        }

        GiveBenefit(_current, year);
    }

    private void GiveBenefit(StorylineChapterData? chapter, int year)
    {
        foreach (var effect in chapter?.Benefit?.Effects.OfType<TimedModificatorsEffectData>() ?? [])
        {
            // Effects that last for years were given in their first year. Given again, they would count twice.
            var grant = new EffectSendData(_players.GetMyPlayerData().Key, EffectKeys.StorylineSource, effect);
            if (IsWithin(year, effect.StartTime, effect.EndTime) && !_effects.ContainsEffect(grant))
                _effects.ActivateEffect(grant);
        }
    }

    private StorylineChapterData? FindNext(int year) =>
        _catalogue.GetAllChapters().FirstOrDefault(chapter => chapter != _current && IsWithin(year, chapter.StartTime, chapter.EndTime));

    private static bool IsWithin(int year, DateTime start, DateTime end) => start.Year <= year && year < end.Year;
}
