namespace Game.World.Countries;

/// <summary>Keeps the resources of countries in step with what is saved.</summary>
public interface IGameStrategicResourcesUpdateHandler : IGameCountryUpdateHandler;
