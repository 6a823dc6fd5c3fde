using Game.Influence;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType influenceType);
}

public sealed partial class GameplayScreensManager
{
    [ToCome]
    public void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType influenceType) { }
}
