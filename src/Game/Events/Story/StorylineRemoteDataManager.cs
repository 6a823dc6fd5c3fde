using Foundation.Values;
using Game.Configuration;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.Events.Story;

/// <summary>The chapters of the story.</summary>
public sealed class StorylineConfigData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<StorylineChapterData> Chapters { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => true;
}

/// <summary>Some years of the game's calendar that have a name and bring a benefit.</summary>
public sealed class StorylineChapterData
{
    public string Key { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public BenefitWithIconData? Benefit { get; set; }

    public DateTime StartTime { get; set; }

    /// <summary>The year of this date belongs to the next chapter.</summary>
    public DateTime EndTime { get; set; }
}

/// <summary>The chapters of the story.</summary>
public interface IStorylineRemoteDataManager : IRemoteDataManager
{
    IReadOnlyList<StorylineChapterData> GetAllChapters();

    /// <returns>Empty for an unknown chapter, or one without benefits.</returns>
    IEnumerable<BenefitWithIconData> GetChapterBenefits(string chapterKey);
}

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
