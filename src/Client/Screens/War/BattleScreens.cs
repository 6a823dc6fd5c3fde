using Client.Screens.War;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>The player attacks, and watches.</summary>
    void ShowCountryBattleScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry, bool isLiberation);
}

public sealed partial class GameplayScreensManager
{
    public void ShowCountryBattleScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry, bool isLiberation) =>
        Show<CountryBattleScreen>(screen => screen.Init(attackCountry, defenceCountry, isLiberation));
}
