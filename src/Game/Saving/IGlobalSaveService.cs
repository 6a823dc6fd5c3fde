using Game.Rewards.Managers;

namespace Game.Saving;

/// <summary>Keeps what the player has in all games.</summary>
public interface IGlobalSaveService : IDisposable
{
    event Action? OnFirstInterstitialShown;

    event Action<int>? OnTotalColoniesCountChanged;

    Task Init();

    /// <summary>The record itself: change it, then save it.</summary>
    Task<GlobalSaveData> GetData();

    Task SaveData(GlobalSaveData data);

    Task SaveData();

    void ResetColonizedCountries();

    int GetTotalColoniesCount();

    void AddColonyToTotal();

    void SetInterstitialShown();

    void SetCountryManagersSaveData(List<CountryManagerGlobalSaveData> managers);

    IReadOnlyList<CountryManagerGlobalSaveData> GetCountryManagers();

    bool IsRateUsRatedPermanently();

    DateTime GetLastRateUsClientPopupShownTime();

    void SetRateUsRatedPermanently();

    void SetLastRateUsClientPopupShownTime(DateTime time);
}
