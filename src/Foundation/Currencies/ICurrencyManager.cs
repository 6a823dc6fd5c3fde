namespace Foundation.Currencies;

/// <summary>Finds the currencies of the game.</summary>
public interface ICurrencyManager
{
    void Init();

    /// <summary>The first currency with the tag, or none.</summary>
    Currency? GetCurrency(CurrencyTag tag);
}
