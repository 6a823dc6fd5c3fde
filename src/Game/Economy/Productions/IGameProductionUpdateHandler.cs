using Game.World.Countries;

namespace Game.Economy.Productions;

/// <summary>Keeps the factories of countries in step with what is saved.</summary>
public interface IGameProductionUpdateHandler : IGameCountryUpdateHandler;
