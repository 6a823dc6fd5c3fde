using Game.Economy.Money;
using Game.Economy.Prices;
using Game.World.Countries;
using Game.World.Players;

namespace Game.Military.Armies;

/// <summary>
/// How strong an army the player could pay with what he earns in a minute, if he had none: what his wealth is worth in a war. It grows with his income, with
/// better kinds of soldiers, and with all that they learn.
/// </summary>
public sealed class NewArmy
{
    private const int Minute = 60;

    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameplayEconomyManager _economy = null!;
    private IPriceCalculatorService _prices = null!;
    private ICountryPricesModifierProvider _wealth = null!;

    public void Construct(
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IGameplayEconomyManager economy,
        IPriceCalculatorService prices,
        ICountryPricesModifierProvider wealth) =>
        (_players, _countries, _economy, _prices, _wealth) = (players, countries, economy, prices, wealth);

    private string Home => _players.GetMyPlayerData().BaseCountryKey;

    private IEnumerable<IGameArmyUnitData> Units => _countries.GetCountryGameData(Home)!.Armies.GetAllAbstractArmies().SelectMany(army => army.Units);

    public double Power => Minute * _economy.GetPlayerIncome(_players.GetMyPlayerData()) * Units.Where(unit => unit.IsUnlocked).Max(PowerForMoney);

    /// <summary>The same when the game began, before he had built or taken anything.</summary>
    public double FirstPower =>
        Minute * _countries.GetCountryIncome(Home).BaseCountryIncome * Units.Where(unit => unit.ConditionsForUnlockingResult is null).Max(unit => unit.UntrainedPower / unit.PricePerUnit)
        / Math.Pow(_wealth.GetPriceModifierBasedOnBaseIncome(Home), PriceTable.Of(PriceRule.Units).Wealth);

    private double PowerForMoney(IGameArmyUnitData unit) =>
        unit.PowerPerUnit.Value / _prices.GetPriceOf(Home, unit.PricePerUnit, PriceRule.Units);
}
