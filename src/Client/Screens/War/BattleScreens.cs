using Client.Screens.War;
using Game.Military.War;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>The player attacks, and watches.</summary>
    void ShowCountryBattleScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry, bool isLiberation);

    /// <summary>A unit on the map has struck, and the player has seen it.</summary>
    void ShowSubmarineAttackReportScreen(WorldUnitAttackToCountryBattleResultData strike);
}

public sealed partial class GameplayScreensManager
{
    public void ShowCountryBattleScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry, bool isLiberation) =>
        Show<CountryBattleScreen>(screen => screen.Init(attackCountry, defenceCountry, isLiberation));

    public void ShowSubmarineAttackReportScreen(WorldUnitAttackToCountryBattleResultData strike) =>
        Show<SubmarineReportScreen>(screen => screen.Init(strike));
}
