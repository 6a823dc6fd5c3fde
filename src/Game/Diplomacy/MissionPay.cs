using Game.Economy.Money;
using Game.Exploration;
using Game.Rewards;
using Game.World.Players;

namespace Game.Diplomacy;

/// <summary>
/// What researchers are expected to bring who do business or steal abroad. To an empire, too, it is worth the way, but nobody can live on it: the more
/// researchers a player has, the smaller is the part of each.
/// </summary>
public sealed class MissionPay
{
    /// <summary>
    /// Of the income meanwhile. No number of researchers brings more, however often they leave, unless the player is still poor. It's less than for a theft, for
    /// it never fails, makes friends besides, and goes on without a click.
    /// </summary>
    private const double MostOfBusiness = 0.08;

    /// <summary>The same. Every second time they bring nothing, or have to be bought free.</summary>
    private const double MostOfTheft = 0.8;

    /// <summary>So many researchers bring half of that.</summary>
    private const double Half = 3;

    private IForeignEconomicMissionsDataService _settings = null!;
    private IWorldExploringCountriesManager _explorations = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldPlayersManager _players = null!;
    private GiftMoney _gifts = null!;

    public void Construct(
        IForeignEconomicMissionsDataService settings,
        IWorldExploringCountriesManager explorations,
        IGameplayEconomyManager economy,
        IWorldPlayersManager players,
        GiftMoney gifts) =>
        (_settings, _explorations, _economy, _players, _gifts) = (settings, explorations, economy, players, gifts);

    /// <summary>Of a theft, it is also the ransom for those who are caught.</summary>
    public double Expect(bool isTheft, int researchers) =>
        GiftMoney.Round(researchers * OfEach(isTheft, _explorations.GetAllPlayerCountResearchers(), _explorations.GetCurrentResearchersExploringSpeed()));

    /// <summary>Money per second of so many researchers who do nothing but business.</summary>
    public double GetIncome(int researchers, float speed) => researchers * OfEach(isTheft: false, researchers, speed) * speed / _settings.GetTimeForMission();

    private double OfEach(bool isTheft, int all, float speed)
    {
        var (usual, most) = isTheft ? (_settings.GetStealRewardAmount(), MostOfTheft) : (_settings.GetBusinessRewardAmount(), MostOfBusiness);
        var earnedMeanwhile = speed > 0 ? _economy.GetPlayerIncome(_players.GetMyPlayerData()) * _settings.GetTimeForMission() / speed : 0;
        return Math.Max(_gifts.Grow(usual), most * earnedMeanwhile / (all + Half));
    }
}
