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

/// <summary>How a battle between two countries ended.</summary>
/// <param name="IsLiberation">Whether the attacker fought to free the country.</param>
public sealed record CountriesBattleResultData(
    CountryBattleResultData AttackCountryBattleResult,
    CountryBattleResultData DefenceCountryBattleResult,
    bool IsLiberation);

/// <summary>How a battle ended for one side.</summary>
/// <param name="TotalArmiesLosses">Units that were lost.</param>
public sealed record CountryBattleResultData(IGameCountryData MainCountry, bool IsWin, int TotalArmiesLosses)
{
    public int GetTotalArmiesLosses() => TotalArmiesLosses;
}
