/*
 * Pairs an owner's key with a skill's key, as one row of a skill table.
 */
namespace Game.Progress.Leaders;

/// <inheritdoc cref="IEntitySkillData"/>
public sealed class EntitySkillData : IEntitySkillData
{
    public string OwnerKey { get; set; } = "";
    public string SkillKey { get; set; } = "";
}
