namespace Game.Progress.Leaders;

/// <inheritdoc cref="ILeadersSkillsDataManager"/>
public sealed class LeadersSkillsDataManager : BaseSkillsDataManager<LeadersSkillsSettingsData>, ILeadersSkillsDataManager
{
    protected override string Owner => "leader";

    public override string GetSaveFileName() => "LeadersSkills.json";
}
