using Foundation.Numbers;
using Foundation.Services;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.World.Effects;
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
    [Service] private IGameStrategicResourcesUpdateHandler _resources;

    public void Init()
    {
        _armies.Init();
        _productions.Init();
        _resources.Init();
    }

    public void Dispose()
    {
        _armies.Dispose();
        _productions.Dispose();
        _resources.Dispose();
    }
}

/// <summary>Raises an event for each change of a country's stock, so that screens show it.</summary>
public interface IGameStrategicResourcesUpdateHandler : IGameCountryUpdateHandler;

/// <inheritdoc cref="IGameStrategicResourcesUpdateHandler"/>
public sealed partial class GameStrategicResourcesUpdateHandler : BaseDisposableEventSubscriber, IGameStrategicResourcesUpdateHandler
{
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IWorldCountriesManager _countries;

    public void Init() => EnsureSubscribed();

    protected override void SubscribeToEvents() => _resources.OnCountryResourceUpdated += TellWatchers;

    protected override void UnsubscribeFromEvents() => _resources.OnCountryResourceUpdated -= TellWatchers;

    private void TellWatchers(string countryKey, string resourceKey)
    {
        if (_countries.GetCountryGameData(countryKey)?.GetStrategicResource(resourceKey) is { } stock)
            stock.ChangeResourceCount(stock.Count);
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
