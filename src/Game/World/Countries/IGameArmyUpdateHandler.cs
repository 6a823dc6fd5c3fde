using Game.Military.Armies;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Keeps the armies of countries in step with what is saved, and tells who has changed.</summary>
public interface IGameArmyUpdateHandler : IGameCountryUpdateHandler
{
    event Action<GameArmyUpdateArgs>? OnGameCountryArmyUpdated;

    event Action<GameArmyUpdateArgs>? OnGameCountryWorldArmyUpdated;

    event Action? OnMilitaryUpgraded;

    void UpdateArmyCapacity(PlayerCountryData country, PlayerArmyData army, IGameArmyData gameArmy, bool isRaiseEvent);

    Task UpdateAllCountryArmies(PlayerCountryData country);
}
