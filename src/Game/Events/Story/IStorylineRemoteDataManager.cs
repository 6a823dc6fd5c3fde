using Game.Configuration;
using Game.World.Effects;

namespace Game.Events.Story;

/// <summary>The chapters of the story.</summary>
public interface IStorylineRemoteDataManager : IRemoteDataManager
{
    IReadOnlyList<StorylineChapterData> GetAllChapters();

    /// <returns>Nothing for a chapter that doesn't exist or brings nothing.</returns>
    IEnumerable<BenefitWithIconData> GetChapterBenefits(string chapterKey);
}
