using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryPreWarScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry);
}

public sealed partial class GameplayScreensManager
{
    [ToCome]
    public void ShowCountryPreWarScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry) { }
}
