using Game.Configuration.Keys;
using Game.Progress.Achievements;
using Game.Rewards.Daily;
using Game.Rewards.Managers;

namespace Game.Saving;

/// <summary>What the player keeps from game to game.</summary>
public sealed class GlobalSaveData
{
    public int Tickets { get; set; }
    public DateTime LastFreeTicketTime { get; set; }
    public DateTime LastFreeIncomeBoostTime { get; set; }

    /// <summary>
    /// The time left of a boost in saves of older versions. It is moved to <see cref="IncomeBoostsSecondsDurationLeft"/>.
    /// </summary>
    public int IncomeBoostSecondsDurationLeft { get; set; }

    /// <inheritdoc cref="IncomeBoostSecondsDurationLeft"/>
    public int IncomeBoostX5SecondsDurationLeft { get; set; }

    /// <summary>Seconds left for each boost, which is known by its percentage.</summary>
    public Dictionary<int, int> IncomeBoostsSecondsDurationLeft { get; set; } = [];

    /// <summary>Seconds of each boost in all, to show how much of it is gone. None in old saves.</summary>
    public Dictionary<int, int> IncomeBoostsSecondsDuration { get; set; } = [];

    /// <summary>How long the fast speeds stay unlocked.</summary>
    public int FastSpeedsSecondsLeft { get; set; }

    public int TotalCountriesColonized { get; set; }
    public bool IsFirstInterstitialShown { get; set; }
    public bool IsStarterPackOfferShowed { get; set; }
    public int LimitedOfferStageIndex { get; set; }
    public DateTime LastLimitedOfferStageTime { get; set; }
    public bool IsOfferWindowActive { get; set; }
    public DateTime WeeklySupplyDropWeekStartTime { get; set; }
    public int WeeklySupplyDropPurchasesThisWeek { get; set; }
    public List<CurrencySaveData> CurrenciesSaveData { get; set; } = [];
    public List<CountryManagerGlobalSaveData> ManagerGlobalSaveDatas { get; set; } = [];
    public DateTime LastFreeBooksRewardTime { get; set; }
    public DateTime LastAdBooksRewardTime { get; set; }
    public DateTime LastFreeManagerChestTime { get; set; }
    public DateTime LastEpicManagerPurchaseTime { get; set; }
    public DateTime LastLegendaryManagerPurchaseTime { get; set; }
    public DateTime LastSpecialManagerPurchaseTime { get; set; }
    public DateTime LastDailyRewardClaimDate { get; set; }
    public int ConsecutiveDailyRewardsClaimed { get; set; }

    public DailyQuestsData? DailyQuestsData { get; set; }
    public AchievementSaveData Achievements { get; set; } = new();

    /// <summary>The premium plans whose gift was given.</summary>
    public HashSet<string> RewardedPlans { get; set; } = [];

    /// <summary>The last day on which a plan has brought books.</summary>
    public DateTime LastPlanBooksDate { get; set; }

    public bool IsRateUsRatedPermanently { get; set; }
    public DateTime LastRateUsClientPopupShownTime { get; set; }

    public void SetIncomeBoostSecondsDurationLeft(int percentage, int seconds)
    {
        if (seconds > 0)
            IncomeBoostsSecondsDurationLeft[percentage] = seconds;
        else
            IncomeBoostsSecondsDurationLeft.Remove(percentage);
    }

    /// <summary>Adds the currency when the player never had any of it.</summary>
    public CurrencySaveData GetCurrency(string key)
    {
        var currency = CurrenciesSaveData.Find(known => known.Key == key);
        if (currency == null)
            CurrenciesSaveData.Add(currency = new CurrencySaveData { Key = key });

        return currency;
    }

    /// <returns>The earliest of all dates when the player never took this offer.</returns>
    public DateTime GetLastManagerPurchaseTime(string offerKey) => offerKey switch
    {
        OfferKeys.EpicManager => LastEpicManagerPurchaseTime,
        OfferKeys.LegendaryManager => LastLegendaryManagerPurchaseTime,
        OfferKeys.SpecialManager => LastSpecialManagerPurchaseTime,
        _ => default,
    };

    public void SetLastManagerPurchaseTime(string offerKey, DateTime time)
    {
        switch (offerKey)
        {
            case OfferKeys.EpicManager:
                LastEpicManagerPurchaseTime = time;
                break;
            case OfferKeys.LegendaryManager:
                LastLegendaryManagerPurchaseTime = time;
                break;
            case OfferKeys.SpecialManager:
                LastSpecialManagerPurchaseTime = time;
                break;
        }
    }
}

/// <summary>The amount of a currency that outlives a game.</summary>
public sealed class CurrencySaveData
{
    public string Key { get; set; } = "";
    public int CurrencyCount { get; set; }
}
