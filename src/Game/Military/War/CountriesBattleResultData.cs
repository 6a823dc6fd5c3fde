namespace Game.Military.War;

/// <summary>How a battle between two countries ended.</summary>
/// <param name="IsLiberation">Whether the attacker fought to free the country.</param>
public sealed record CountriesBattleResultData(
    CountryBattleResultData AttackCountryBattleResult,
    CountryBattleResultData DefenceCountryBattleResult,
    bool IsLiberation);
