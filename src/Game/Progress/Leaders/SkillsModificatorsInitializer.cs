using Foundation.Services;
using Game.World.Countries;
using Game.World.Effects;

namespace Game.Progress.Leaders;

/// <summary>Applies the skills of all countries.</summary>
public interface ISkillsModificatorsInitializer
{
    Task Init();
}

/// <inheritdoc cref="ISkillsModificatorsInitializer"/>
public sealed partial class SkillsModificatorsInitializer : ISkillsModificatorsInitializer
{
    [Service] private IWorldCountriesManager _countries;
    [Service] private ICountriesSkillsDataManager _skillsOfCountries;
    [Service] private IWorldSkillsManager _skills;
    [Service] private IWorldModificatorsManager _modificators;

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
