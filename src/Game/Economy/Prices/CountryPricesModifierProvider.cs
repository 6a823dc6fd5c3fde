using Foundation.Services;
using Game.Configuration.Keys;
using Game.NewGame;
using Game.World.Players;

namespace Game.Economy.Prices;

/// <summary>How much dearer everything is in a rich country.</summary>
public interface ICountryPricesModifierProvider
{
    float GetPriceModifierBasedOnBaseIncome(string countryKey);

    /// <summary>Together with the surcharge on factory levels in colonies.</summary>
    float GetCountryUpgradePriceModifierBasedOnBaseIncome(string countryKey);

    /// <summary>Together with the surcharge on army levels in colonies. No price uses it.</summary>
    float GetArmyUpgradePriceModifierBasedOnBaseIncome(string countryKey);
}

/// <inheritdoc cref="ICountryPricesModifierProvider"/>
public sealed partial class CountryPricesModifierProvider : ICountryPricesModifierProvider
{
    /// <summary>The base incomes of the poorest and the richest countries: prices rise between them.</summary>
    private const float MinBaseIncome = 1;
    private const float MaxBaseIncome = 5;

    private readonly Dictionary<string, float> _priceModifiers = [];

    [Service] private PricesAssets _prices;
    [Service] private IGameplaySettingsDataManager _settings;
    [Service] private IWorldPlayersManager _players;

    public float GetPriceModifierBasedOnBaseIncome(string countryKey)
    {
        if (_priceModifiers.TryGetValue(countryKey, out var known))
            return known;

        var wealth = Math.Clamp((_settings.GetBaseIncomePerCountry(countryKey) - MinBaseIncome) / (MaxBaseIncome - MinBaseIncome), 0, 1);
        var factor = float.Lerp(_prices.Settings.MinModifier, _prices.Settings.MaxModifier, wealth);
        return _priceModifiers[countryKey] = (float)Math.Round((double)factor, 1);
    }

    public float GetCountryUpgradePriceModifierBasedOnBaseIncome(string countryKey) =>
        GetPriceWithSurcharge(countryKey, _settings.GetColonizedBuildingBuyPrice(DifficultyKeys.Normal));

    public float GetArmyUpgradePriceModifierBasedOnBaseIncome(string countryKey) =>
        GetPriceWithSurcharge(countryKey, _settings.GetColonizedArmyUpgradePrice(DifficultyKeys.Normal));

    private float GetPriceWithSurcharge(string countryKey, float surchargeOfColonies)
    {
        var factor = GetPriceModifierBasedOnBaseIncome(countryKey);
        return _players.GetMyPlayerData().IsCountryColonized(countryKey) ? factor * (1 + surchargeOfColonies) : factor;
    }
}
