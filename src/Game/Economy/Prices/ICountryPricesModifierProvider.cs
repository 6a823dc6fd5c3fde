namespace Game.Economy.Prices;

/// <summary>How much dearer everything is in a rich country.</summary>
public interface ICountryPricesModifierProvider
{
    float GetPriceModifierBasedOnBaseIncome(string countryKey);

    float GetCountryUpgradePriceModifierBasedOnBaseIncome(string countryKey);

    float GetArmyUpgradePriceModifierBasedOnBaseIncome(string countryKey);
}
