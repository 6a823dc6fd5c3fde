using Foundation.Services;
using Game.Economy.Money;
using Game.World.Players;

namespace Game.Analytics;

/// <summary>Records the player's state when he leaves his world.</summary>
public sealed partial class StatisticEventsHandler
{
    [Service] private AnalyticsManager _events;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldPlayersManager _players;

    public void SendAllStatisticEvent()
    {
        var me = _players.GetMyPlayerData();
        _events.CustomEvent("Income", ("value", (int)Math.Floor(_economy.GetPlayerIncome(me))));
        _events.CustomEvent("ColonizedCountries", ("count", me.ColonizedCountriesKeys.Count));
        _events.CustomEvent("MoneySpend", ("value", (int)Math.Floor(me.Statistics?.EconomyStatistics.TotalSpendMoney ?? 0)));
    }
}
