using Foundation.Numbers;
using Foundation.Services;
using Game.Economy.Productions;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Raises events for changes in one part of all countries during a session.</summary>
public interface IGameCountryUpdateHandler : IDisposable
{
    void Init();
}

/// <summary>Begins and ends all news of what changes in countries.</summary>
public sealed partial class GameDataUpdateHandler : IGameCountryUpdateHandler
{
    [Service] private IGameArmyUpdateHandler _armies;
    [Service] private IGameProductionUpdateHandler _productions;

    public void Init()
    {
        _armies.Init();
        _productions.Init();
    }

    public void Dispose()
    {
        _armies.Dispose();
        _productions.Dispose();
    }
}

/// <summary>Finds the countries that have to hear of a modifier.</summary>
public static class ModifiedCountries
{
    /// <summary>
    /// A building only has an effect on its own country, and an empire has hundreds of armies and factories: so only that country is
    /// refreshed.
    /// </summary>
    public static IReadOnlyList<PlayerCountryData> GetCountriesOf(
        this IWorldCountriesManager countries, ITagsFloatModificator modificator, string ownerKey)
    {
        foreach (var tag in modificator.TagsSet)
            if (countries.GetCountryData(tag) is { } only)
                return [only];

        return countries.GetAllPlayerCountriesData(ownerKey);
    }
}
