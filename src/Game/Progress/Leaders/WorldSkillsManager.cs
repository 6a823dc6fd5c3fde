using Foundation.Numbers;
using Foundation.Services;

namespace Game.Progress.Leaders;

/// <summary>Knows what the skills of countries and leaders do.</summary>
public interface IWorldSkillsManager
{
    /// <returns>Copies, for one player alone. Null when the skill no longer exists.</returns>
    List<TagsFloatModificator> GetTagFloatModificatorByKey(string? skillKey);
}

/// <inheritdoc cref="IWorldSkillsManager"/>
public sealed partial class WorldSkillsManager : IWorldSkillsManager
{
    [Service] private SkillsDataAssetsCollection _skills;

    public List<TagsFloatModificator> GetTagFloatModificatorByKey(string? skillKey) =>
        skillKey != null && _skills.GetSkill(skillKey) is { } skill
            ? skill.Modificators.ConvertAll(modificator => new TagsFloatModificator(modificator) { Source = skillKey })
            : [];
}
