/*
 * Offers the skill of a given country, or null if it has none, and random draws from the same
 * table.
 */
using Foundation.Randoms;
using Game.Configuration;

namespace Game.Progress.Leaders;

/// <summary>The skill of each country.</summary>
public interface ICountriesSkillsDataManager : IRemoteDataManager
{
    string? GetSkillKey(string countryKey);

    List<IEntitySkillData> GetRandomSkillsData(int count, IRandomSource? chance = null);
}
