using Foundation.Services;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Session;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.Events.Story;

/// <summary>Knows the chapter of history in which the world is, and gives the player and the others what its years bring.</summary>
public interface IStorylineService : IDisposable
{
    /// <summary>Tells the key of the chapter before, which the first one of a session doesn't have, and of the new one.</summary>
    event Action<string?, string>? OnChapterChanged;

    /// <summary>Tells the next chapter some minutes before it begins, so that the player can prepare.</summary>
    event Action<StorylineChapterData>? OnChapterNears;

    Task Init();

    /// <returns>None until the calendar runs, and in years that no chapter tells of.</returns>
    StorylineChapterData? GetCurrentChapter();

    string? GetCurrentChapterKey();

    IEnumerable<BenefitWithIconData> GetCurrentChapterBenefits();

    /// <returns>The chapter that begins within the next months, if there is one.</returns>
    StorylineChapterData? GetNearChapter();

    /// <summary>
    /// What soldiers for a war cost whoever has read their price so many seconds ago, in times of what they cost now. At most 1: a new year makes nothing dearer for
    /// which somebody saves.
    /// </summary>
    double GetOldPriceOfWars(double secondsAgo);
}

/// <inheritdoc cref="IStorylineService"/>
/// <remarks>Nothing of it is saved: the year says it all.</remarks>
public sealed class StorylineService : IStorylineService
{
    /// <summary>From this month on, the next chapter can be seen coming: that is three minutes.</summary>
    private const int MonthOfNotice = 10;

    private IStorylineRemoteDataManager _catalogue = null!;
    private IGameDateService _date = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldEffectsManager _effects = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private WatchedCountries _watched = null!;
    private StorylineChapterData? _current;
    private StorylineChapterData? _announced;

    public event Action<string?, string>? OnChapterChanged;

    public event Action<StorylineChapterData>? OnChapterNears;

    public void Construct(
        IStorylineRemoteDataManager catalogue,
        IGameDateService date,
        IWorldPlayersManager players,
        IWorldEffectsManager effects,
        IAIAttackDelayProvider attacks,
        WatchedCountries watched) =>
        (_catalogue, _date, _players, _effects, _attacks, _watched) = (catalogue, date, players, effects, attacks, watched);

    public Task Init()
    {
        _date.OnYearChanged -= BeginYear;
        _date.OnYearChanged += BeginYear;
        _date.OnMonthChanged -= BeginMonth;
        _date.OnMonthChanged += BeginMonth;
        return Task.CompletedTask;
    }

    public StorylineChapterData? GetCurrentChapter() => _current;

    public string? GetCurrentChapterKey() => _current?.Key;

    public IEnumerable<BenefitWithIconData> GetCurrentChapterBenefits() => _current?.Benefit is { } benefit ? [benefit] : [];

    public StorylineChapterData? GetNearChapter()
    {
        var today = _date.GetCurrentDate();
        return _current != null && today.Month >= MonthOfNotice && today.Year + 1 == _current.EndTime.Year ? FindNext(today.Year + 1) : null;
    }

    public double GetOldPriceOfWars(double secondsAgo) =>
        _current is { } now && -_date.GetSecondsUntil(now.StartTime) < secondsAgo && _catalogue.GetAllChapters().FirstOrDefault(chapter => chapter.EndTime.Year == now.StartTime.Year) is { } before
            ? Math.Min(PriceOfWars(before) / PriceOfWars(now), 1)
            : 1;

    public void Dispose()
    {
        _date.OnYearChanged -= BeginYear;
        _date.OnMonthChanged -= BeginMonth;
    }

    /// <summary>In times of what they cost without a chapter.</summary>
    private static double PriceOfWars(StorylineChapterData chapter) =>
        (1 + SumOf(chapter, TagSets.ArmyBuyPrice)) * (1 + SumOf(chapter, TagSets.BuyPrice)) / (1 + SumOf(chapter, TagSets.ArmyAttack));

    private static float SumOf(StorylineChapterData chapter, IReadOnlyList<string> tags) =>
        (chapter.Benefit?.Effects ?? []).OfType<ModificatorsEffectData>().SelectMany(effect => effect.Modificators).Where(modificator => modificator.TagsSet.SetEquals(tags)).Sum(modificator => modificator.Value);

    private void BeginYear(int year)
    {
        if (FindNext(year) is { } next)
        {
            var before = _current?.Key;
            _current = next;
            OnChapterChanged.Tell(before, next.Key);
        }

        Give(_players.GetMyPlayerData(), _current?.Benefit?.Effects, year);
        GiveToOthers(year);
    }

    private void BeginMonth(int month)
    {
        GiveToOthers(_date.GetCurrentDate().Year);
        if (GetNearChapter() is not { } next || next == _announced)
            return;

        _announced = next;
        OnChapterNears.Tell(next);
    }

    /// <summary>
    /// Whoever is on his way to the player comes as strong as he was announced, and gets it when he is back. So does whoever is as strong as the player has read it,
    /// for as long as that holds.
    /// </summary>
    private void GiveToOthers(int year)
    {
        if (_current is not { EffectsOnOthers: [_, ..] effects })
            return;

        var me = _players.GetMyPlayerData();
        foreach (var player in _players.GetAllPlayersData())
            if (player != me && !_attacks.IsComingForPlayer(player.BaseCountryKey) && !_watched.IsKept(player.BaseCountryKey))
                Give(player, effects, year);
    }

    private void Give(PlayerData player, List<EffectData>? effects, int year)
    {
        foreach (var effect in effects?.OfType<TimedModificatorsEffectData>() ?? [])
        {
            // What lasts for years has been there since the first of them. Given again, it would count twice.
            var grant = new EffectSendData(player.Key, EffectKeys.StorylineSource, effect);
            if (IsWithin(year, effect.StartTime, effect.EndTime) && !_effects.ContainsEffect(grant))
                _effects.ActivateEffect(grant);
        }
    }

    private StorylineChapterData? FindNext(int year) =>
        _catalogue.GetAllChapters().FirstOrDefault(chapter => chapter != _current && IsWithin(year, chapter.StartTime, chapter.EndTime));

    private static bool IsWithin(int year, DateTime start, DateTime end) => start.Year <= year && year < end.Year;
}
