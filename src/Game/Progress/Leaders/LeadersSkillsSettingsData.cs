namespace Game.Progress.Leaders;

/// <summary>The skill of each leader.</summary>
public sealed class LeadersSkillsSettingsData : BaseSkillsSettingsData;
