using Game.Configuration;
using Game.World.Effects;

namespace Game.Events.Story;

/// <inheritdoc cref="IStorylineRemoteDataManager"/>
public sealed class StorylineRemoteDataManager : BaseRemoteDataManager<StorylineConfigData>, IStorylineRemoteDataManager
{
    public override string GetSaveFileName() => "StorylineConfig.json";

    public IReadOnlyList<StorylineChapterData> GetAllChapters() => CurrentSettingsData.Chapters;

    public IEnumerable<BenefitWithIconData> GetChapterBenefits(string chapterKey) =>
        CurrentSettingsData.Chapters.Find(chapter => chapter.Key == chapterKey)?.Benefit is { } benefit ? [benefit] : [];

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var chapter in CurrentSettingsData.Chapters)
        {
            chapter.Icon = Pictures.Get(chapter.Key, "chapter");
            chapter.Benefit?.SetIcon(Pictures.Get(chapter.Benefit.Key, "benefit"));
        }
    }

    protected override StorylineConfigData GenerateDefaultSettings() => new();
}
