using Client.Screens.Influence;
using Game.Influence;
using Game.World.Countries;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>For an unexplored country, only the overview opens.</summary>
    /// <param name="influenceType">Only faiths exist so far, so every kind opens them.</param>
    void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType influenceType);
}

public sealed partial class GameplayScreensManager
{
    public void ShowCountryInfluenceScreen(IGameCountryData country, SphereOfInfluenceType influenceType)
    {
        if (_players?.GetMyPlayerData() is { } me && me.Knows(country.Key))
            Show<CountryInfluenceScreen>(screen => screen.Init(country));
        else
            ShowCountryMenuScreen(country);
    }
}

public partial interface IGameplayPopUpsManager
{
    void ShowRevoltPopUp(CountryRevoltData revolt);

    void ShowRevoltSuccessPopUp(CountryRevoltResultData revolt);

    void ShowRevoltFailedPopUp(CountryRevoltResultData revolt);
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowRevoltPopUp(CountryRevoltData revolt) => Show<RevoltPopUp>(popUp => popUp.Init(revolt));

    public void ShowRevoltSuccessPopUp(CountryRevoltResultData revolt) => Show<RevoltSuccessPopUp>(popUp => popUp.Init(revolt));

    public void ShowRevoltFailedPopUp(CountryRevoltResultData revolt) => Show<RevoltFailedPopUp>(popUp => popUp.Init(revolt));
}
