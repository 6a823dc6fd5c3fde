using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Resources;
using Game.Progress.Leaders;
using Game.Texts;
using Newtonsoft.Json;

namespace Game.Progress.SkillTree;

public sealed class SkillTreeRemoteConfigData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<SkillTreeElement> Skills { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate =>
        Skills is { Count: > 0 }
            && Skills.SelectMany(skill => skill.ResourcesLevels).All(price => price.RequiredResourceCount.TrueForAll(count => count >= 0));
}

public interface ISkillTreeDataManager : IRemoteDataManager
{
    ISkillTreeElement? GetSkill(string key);

    IReadOnlyList<ISkillTreeElement> GetAllSkills();
}

/// <inheritdoc cref="ISkillTreeDataManager"/>
public sealed class SkillTreeDataManager : BaseRemoteDataManager<SkillTreeRemoteConfigData>, ISkillTreeDataManager
{
    public override string GetSaveFileName() => "SkillTreeData.json";

    public ISkillTreeElement? GetSkill(string key) => CurrentSettingsData.Skills.Find(skill => skill.Key == key);

    public IReadOnlyList<ISkillTreeElement> GetAllSkills() => CurrentSettingsData.Skills;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var skill in CurrentSettingsData.Skills)
            skill.Icon = Pictures.Get(skill.Key, "skill");
    }
}

/// <summary>Checks the skill tree and its shape.</summary>
public sealed class SkillTreeCheck : ContentCheck
{
    protected override string FileName => "JSON/SkillTreeData.json";

    protected override void Check()
    {
        var skills = Content.Read<SkillTreeRemoteConfigData>(FileName).Skills;
        var nodes = Content.Read<SkillTreeLayout>("Assets/SkillTreeLayout.json").Nodes;
        var others = Content.Read<SkillsAssets>("Assets/Skills.json").Skills.Select(skill => skill.Key);
        RequireUnique(skills.Select(skill => skill.Key).Concat(others));
        RequireUnique(nodes.Select(node => node.Key));

        // The highest levels need more than a store can hold at first, and only skills enlarge the stores of all.
        var room = skills.Where(skill => skill.ModificatorLevels[0].TagsSet.SetEquals(TagSets.ResourceStorage))
            .Sum(skill => skill.ModificatorLevels[0].Value * skill.LevelsCount);
        var stores = Content.Read<GameStrategicResourcesData>("JSON/StrategicResourcesData.json").GameStrategicResourceInfos
            .ToDictionary(resource => resource.Key, resource => resource.StorageCapacity + room);

        foreach (var skill in skills)
        {
            Require(skill.ModificatorLevels.Count > 0 && skill.ResourcesLevels.Count > 0, skill.Key, "needs a modifier and a price");
            Require(
                skill.ResourcesLevels.TrueForAll(price => price.RequiredResourceCount.Count == skill.LevelsCount),
                skill.Key,
                "needs a price for each level");
            RequireKnown(skill.Key, skill.Key, nodes.Select(node => node.Key), "Assets/SkillTreeLayout.json");
            RequireTexts(LocCategory.SKILLS, skill.Key);
            RequirePicture(skill.Key);
            foreach (var price in skill.ResourcesLevels)
            {
                RequireResource(skill.Key, price.ResourceKey);
                Require(
                    price.RequiredResourceCount.Max() <= stores.GetValueOrDefault(price.ResourceKey),
                    skill.Key,
                    $"costs more {price.ResourceKey} than fits into the largest stores");
            }
        }

        foreach (var key in nodes.SelectMany(node => node.Parents.Append(node.Key)))
            RequireKnown(key, key, skills.Select(skill => skill.Key), FileName);
        Require(nodes.Exists(node => node.Parents.Count == 0), "SkillTreeLayout", "needs a skill that can be bought first");
    }
}
