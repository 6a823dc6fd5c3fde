using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryPreWarScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry);
}

// Not built yet: nothing opens, and no button leads here.
public sealed partial class GameplayScreensManager
{
    public void ShowCountryPreWarScreen(IGameCountryData attackCountry, IGameCountryData defenceCountry) { }
}
