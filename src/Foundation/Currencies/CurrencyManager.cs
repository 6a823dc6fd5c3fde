/*
 * Passes Init on to each currency in list order and finds a currency by scanning that same list.
 */
namespace Foundation.Currencies;

/// <inheritdoc cref="ICurrencyManager"/>
public sealed class CurrencyManager(params IReadOnlyList<Currency> allCurrency) : ICurrencyManager
{
    public void Init()
    {
        foreach (var currency in allCurrency)
            currency.Init();
    }

    public Currency? GetCurrency(CurrencyTag tag) => allCurrency.FirstOrDefault(currency => currency.Tag == tag);
}
