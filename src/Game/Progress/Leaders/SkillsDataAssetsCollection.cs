using Game.Configuration;

namespace Game.Progress.Leaders;

/// <inheritdoc cref="ISkillsDataAssetsCollection"/>
public sealed class SkillsDataAssetsCollection : BaseShippedAssets<SkillsAssets>, ISkillsDataAssetsCollection
{
    protected override string FileName => "Skills.json";

    public IReadOnlyList<EntitySkillModificatorsDataAsset> GetAllSkills() => Data.Skills;

    public EntitySkillModificatorsDataAsset? GetSkill(string key) => Data.Skills.Find(skill => skill.Key == key);
}
