/*
 * Joins a skill's modificators with its owner kind, type and icon.
 */
using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Progress.Leaders;

/// <summary>A skill and what it does.</summary>
public sealed class EntitySkillModificatorsDataAsset : ModificatorsInfo, ISkillData
{
    public SkillOwner Owner { get; set; }
    public SkillType SkillType { get; set; }
    public Picture? Icon { get; set; }

    /// <summary>
    /// Derived from the first modificator, so it isn't written to JSON and needs at least one
    /// modificator in the list.
    /// </summary>
    [JsonIgnore]
    public float Value => Modificators[0].Value;

    public bool IsLeaderSkill() => Owner == SkillOwner.Leader;

    public bool IsCountrySkill() => Owner == SkillOwner.Country;
}
