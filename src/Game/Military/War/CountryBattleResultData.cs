using Game.World.Countries;

namespace Game.Military.War;

/// <summary>How a battle ended for one side.</summary>
/// <param name="TotalArmiesLosses">Units that were lost.</param>
public sealed record CountryBattleResultData(IGameCountryData MainCountry, bool IsWin, int TotalArmiesLosses)
{
    public int GetTotalArmiesLosses() => TotalArmiesLosses;
}
