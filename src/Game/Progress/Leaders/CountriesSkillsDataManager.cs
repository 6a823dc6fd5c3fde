/*
 * Applies the shared skill lookup to countries, adding only the file name and the word for log
 * messages.
 */
namespace Game.Progress.Leaders;

/// <inheritdoc cref="ICountriesSkillsDataManager"/>
public sealed class CountriesSkillsDataManager : BaseSkillsDataManager<CountriesSkillsSettingsData>, ICountriesSkillsDataManager
{
    protected override string Owner => "country";

    public override string GetSaveFileName() => "CountriesSkills.json";
}
