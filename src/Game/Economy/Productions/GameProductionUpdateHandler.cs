using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Science;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>Lets factories be worked out anew when something from outside makes them better or lets them be built.</summary>
public interface IGameProductionUpdateHandler : IGameCountryUpdateHandler;

/// <inheritdoc cref="IGameProductionUpdateHandler"/>
public sealed class GameProductionUpdateHandler : BaseDisposableEventSubscriber, IGameProductionUpdateHandler, IInitializable
{
    private IWorldProductionsManager _productions = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldScienceManager _science = null!;
    private IWorldModificatorsManager _modificators = null!;

    public void Construct(
        IWorldProductionsManager productions, IWorldCountriesManager countries, IWorldScienceManager science, IWorldModificatorsManager modificators)
    {
        _productions = productions;
        _countries = countries;
        _science = science;
        _modificators = modificators;
    }

    // Most modifiers come while the world still comes up.
    public void Initialize() => EnsureSubscribed();

    public void Init() { }

    protected override void SubscribeToEvents()
    {
        _science.OnUpdatedCountryScience += UpdateCountry;
        _modificators.OnAddedModificator += UpdateModified;
        _modificators.OnRemovedModificator += UpdateModified;
    }

    protected override void UnsubscribeFromEvents()
    {
        _science.OnUpdatedCountryScience -= UpdateCountry;
        _modificators.OnAddedModificator -= UpdateModified;
        _modificators.OnRemovedModificator -= UpdateModified;
    }

    private void UpdateCountry(PlayerCountryData country, PlayerScienceData science) => _productions.UpdateAllGameCountryProduction(country);

    private void UpdateModified(string playerKey, ITagsFloatModificator modificator)
    {
        if (!modificator.TagsSet.Contains(Tags.Production))
            return;

        // What a laboratory does for the factories of its country is felt nowhere else.
        foreach (var tag in modificator.TagsSet)
        {
            if (_countries.GetCountryData(tag) is not { } only)
                continue;

            _productions.UpdateAllGameCountryProduction(only);
            return;
        }

        foreach (var country in _countries.GetAllPlayerCountriesData(playerKey))
            _productions.UpdateAllGameCountryProduction(country);
    }
}
