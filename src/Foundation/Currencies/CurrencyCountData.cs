namespace Foundation.Currencies;

/// <summary>An amount in one currency, such as a price.</summary>
public sealed record CurrencyCountData(CurrencyTag Currency, int Value);
