using Game.World.Countries;
using Game.World.Effects;

namespace Game.Progress.Leaders;

/// <summary>Brings the skills of all countries to bear.</summary>
public interface ISkillsModificatorsInitializer
{
    Task Init();
}

/// <inheritdoc cref="ISkillsModificatorsInitializer"/>
public sealed class SkillsModificatorsInitializer : ISkillsModificatorsInitializer
{
    private IWorldCountriesManager _countries = null!;
    private ICountriesSkillsDataManager _skillsOfCountries = null!;
    private IWorldSkillsManager _skills = null!;
    private IWorldModificatorsManager _modificators = null!;

    public void Construct(
        IWorldCountriesManager countries,
        ICountriesSkillsDataManager skillsOfCountries,
        IWorldSkillsManager skills,
        IWorldModificatorsManager modificators) =>
        (_countries, _skillsOfCountries, _skills, _modificators) = (countries, skillsOfCountries, skills, modificators);

    /// <summary>Skills belong to the people whose home it is, also under a foreign ruler.</summary>
    public Task Init()
    {
        var skillsOfPlayers = _countries.GetAllWorldCountriesData()
            .Select(country => (PlayerKey: country.BaseOwnerPlayerKey ?? "", SkillKey: _skillsOfCountries.GetSkillKey(country.Key)))
            .Distinct();
        foreach (var (playerKey, skillKey) in skillsOfPlayers)
            _modificators.AddModificators(playerKey, _skills.GetTagFloatModificatorByKey(skillKey), isCanDublicate: false);

        return Task.CompletedTask;
    }
}
