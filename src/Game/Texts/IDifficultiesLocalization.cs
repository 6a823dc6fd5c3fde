namespace Game.Texts;

/// <summary>The texts of difficulties.</summary>
public interface IDifficultiesLocalization
{
    string? GetDifficultyName(string difficultyKey);

    string? GetDifficultyDescription(string difficultyKey);
}
