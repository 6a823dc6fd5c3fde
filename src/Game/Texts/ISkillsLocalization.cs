namespace Game.Texts;

/// <summary>The texts of skills.</summary>
public interface ISkillsLocalization
{
    string? GetSkillName(string skillKey);

    string? GetSkillDescription(string skillKey);
}
