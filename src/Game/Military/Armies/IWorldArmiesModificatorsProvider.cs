using Game.Economy.Prices;

namespace Game.Military.Armies;

/// <summary>Works out the prices of armies.</summary>
public interface IWorldArmiesModificatorsProvider : IBaseModifiersProvider;
