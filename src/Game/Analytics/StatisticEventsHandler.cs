using Game.Economy.Money;
using Game.World.Players;

namespace Game.Analytics;

/// <summary>Tells the record of events how the player stands when he leaves his world.</summary>
public sealed class StatisticEventsHandler
{
    private AnalyticsManager _events = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldPlayersManager _players = null!;

    public void Construct(AnalyticsManager events, IGameplayEconomyManager economy, IWorldPlayersManager players) =>
        (_events, _economy, _players) = (events, economy, players);

    public void SendAllStatisticEvent()
    {
        var me = _players.GetMyPlayerData();
        _events.CustomEvent("Income", ("value", (int)Math.Floor(_economy.GetPlayerIncome(me))));
        _events.CustomEvent("ColonizedCountries", ("count", me.ColonizedCountriesKeys.Count));
        _events.CustomEvent("MoneySpend", ("value", (int)Math.Floor(me.Statistics?.EconomyStatistics.TotalSpendMoney ?? 0)));
    }
}
