namespace Game.Economy.Prices;

/// <summary>Works out the prices of factories.</summary>
public interface IBuildingModifierProvider : IBaseModifiersProvider;
