using Game.World.Countries;

namespace Game.Military.War;

/// <summary>Fights the battles of the world.</summary>
public interface IWorldWarManager
{
    event Action<CountriesBattleResultData>? OnCompletedCountryBattle;

    /// <summary>Whether the country fights in a battle that is still under way.</summary>
    bool IsCountryInvolvedInBattle(string countryKey);

    /// <summary>A country was fought for, to be free again.</summary>
    event Action<CountriesBattleResultData>? OnCompletedLiberationBattle;
}
