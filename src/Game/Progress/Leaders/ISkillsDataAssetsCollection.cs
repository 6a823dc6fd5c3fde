namespace Game.Progress.Leaders;

/// <summary>Knows every skill of countries and leaders.</summary>
public interface ISkillsDataAssetsCollection
{
    IReadOnlyList<EntitySkillModificatorsDataAsset> GetAllSkills();

    EntitySkillModificatorsDataAsset? GetSkill(string key);
}
