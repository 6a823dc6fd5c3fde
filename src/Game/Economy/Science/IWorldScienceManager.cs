using Game.World.Records;

namespace Game.Economy.Science;

/// <summary>The science of all countries.</summary>
public interface IWorldScienceManager
{
    void Init();

    PlayerScienceData? GetCountryScienceData(string countryKey);

    IGameScienceData? GetCountryScienceGameData(PlayerCountryData country);

    void ResetCountryScience(string countryKey);
}
