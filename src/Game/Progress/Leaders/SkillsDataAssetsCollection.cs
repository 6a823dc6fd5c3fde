using Foundation.Values;
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Progress.Leaders;

/// <summary>All skills of countries and leaders.</summary>
public sealed class SkillsAssets
{
    public List<EntitySkillModificatorsDataAsset> Skills { get; set; } = [];
}

/// <summary>A skill of a country or a leader, as it is shown.</summary>
public interface ISkillData
{
    string Key { get; }
    SkillType SkillType { get; }
    Picture? Icon { get; }
    string Description { get; }
    string Name { get; }

    /// <summary>The number in the skill's text.</summary>
    float Value { get; }
}

/// <summary>A skill and what it does.</summary>
public sealed class EntitySkillModificatorsDataAsset : ModificatorsInfo, ISkillData
{
    public SkillOwner Owner { get; set; }
    public SkillType SkillType { get; set; }
    public Picture? Icon { get; set; }

    [JsonIgnore]
    public float Value => Modificators[0].Value;

    public bool IsLeaderSkill() => Owner == SkillOwner.Leader;

    public bool IsCountrySkill() => Owner == SkillOwner.Country;
}

/// <summary>Which people can have a skill.</summary>
public enum SkillOwner
{
    Country,
    Leader,
}

/// <summary>What a skill is good for.</summary>
public enum SkillType
{
    None = 0,
    Military = 1,
    Influence = 2,
    Production = 3,
}

/// <summary>Knows every skill of countries and leaders.</summary>
public sealed class SkillsDataAssetsCollection : BaseShippedAssets<SkillsAssets>
{
    protected override string FileName => "Skills.json";

    public EntitySkillModificatorsDataAsset? GetSkill(string key) => Data.Skills.Find(skill => skill.Key == key);
}
