using Foundation.Services;
using Game.World.Countries;

namespace Game.Economy.Resources;

/// <summary>Lets the factories of the player at this computer deliver resources to his home.</summary>
public interface IWorldStrategicResourcesProductionService
{
    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void Update(float seconds);

    /// <summary>Multiplies what the factories deliver.</summary>
    void ApplyResourceProductionModifier(float multiplier);

    /// <summary>Units in each round of production.</summary>
    int GetResourceIncomePerTickWithModifier(string resourceKey);
}

/// <inheritdoc cref="IWorldStrategicResourcesProductionService"/>
public sealed partial class WorldStrategicResourcesProductionService : IWorldStrategicResourcesProductionService
{
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IWorldCountriesManager _countries;
    private int _multiplier = 1;

    public void Init() { }

    public void Update(float seconds)
    {
        if (seconds <= 0 || _countries.GetMyCountryData() is not { } home)
            return;

        foreach (var stock in home.StrategicResources.StrategicResources)
        {
            var units = GetResourceIncomePerTickWithModifier(stock.Key);
            if (units < 1)
                continue;

            stock.CurrentProductionCooldown += seconds;
            if (stock.CurrentProductionCooldown < stock.ProductionCooldown)
                continue;

            stock.CurrentProductionCooldown = 0;
            _resources.AddStrategicResourceToCountry(home.Key, stock.Key, units);
        }
    }

    public void ApplyResourceProductionModifier(float multiplier) => _multiplier = (int)multiplier;

    public int GetResourceIncomePerTickWithModifier(string resourceKey) => _resources.GetResourceIncomePerTick(resourceKey) * _multiplier;
}
