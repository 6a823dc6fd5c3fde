namespace Game.Progress.Leaders;

/// <summary>The skill of each country.</summary>
public sealed class CountriesSkillsSettingsData : BaseSkillsSettingsData;
