using Foundation.Numbers;

namespace Game.Progress.Leaders;

/// <summary>Knows what the skills of countries and leaders do.</summary>
public interface IWorldSkillsManager
{
    /// <returns>Copies, for one player alone. None when the game no longer has the skill.</returns>
    List<TagsFloatModificator> GetTagFloatModificatorByKey(string? skillKey);
}

/// <inheritdoc cref="IWorldSkillsManager"/>
public sealed class WorldSkillsManager : IWorldSkillsManager
{
    private ISkillsDataAssetsCollection _skills = null!;

    public void Construct(ISkillsDataAssetsCollection skills) => _skills = skills;

    public List<TagsFloatModificator> GetTagFloatModificatorByKey(string? skillKey) =>
        skillKey != null && _skills.GetSkill(skillKey) is { } skill
            ? skill.Modificators.ConvertAll(modificator => new TagsFloatModificator(modificator) { Source = skillKey })
            : [];
}
