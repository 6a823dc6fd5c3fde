namespace Toolbox.Currencies;

/// <summary>Finds the currencies of the game.</summary>
public interface ICurrencyManager
{
    void Init();

    /// <summary>The first currency with the tag, or none.</summary>
    Currency? GetCurrency(CurrencyTag tag);
}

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
