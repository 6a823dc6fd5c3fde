using Client.Screens.Managers;
using Game.Rewards.Managers;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>Lets the player choose who works for a country of his.</summary>
    void ShowCountryManagersScreen(string countryKey);

    /// <summary>Shows who came out of a chest. Without anybody, nothing opens.</summary>
    void ShowManagerReward(IReadOnlyList<CountryManagerConfig> managers);
}

public sealed partial class GameplayScreensManager
{
    public void ShowCountryManagersScreen(string countryKey) => Show<CountryManagersScreen>(screen => screen.Init(countryKey));

    public void ShowManagerReward(IReadOnlyList<CountryManagerConfig> managers)
    {
        if (managers.Count > 0)
            Show<ManagerRewardScreen>(screen => screen.Init(managers));
    }
}
