namespace Game.Texts;

/// <summary>The texts of the chapters.</summary>
public interface IStorylineLocalization
{
    string? GetPhaseName(string chapterKey);

    string? GetPhaseDescription(string chapterKey);
}
