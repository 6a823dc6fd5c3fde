using Game.Influence;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType influenceType);
}

// Not built yet: nothing opens, and no button leads here.
public sealed partial class GameplayScreensManager
{
    public void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType influenceType) { }
}
