namespace Foundation.Currencies;

/// <summary>A price in one currency that may be a fraction, before it is rounded for a button.</summary>
public sealed record CurrencyPriceData(CurrencyTag CurrencyTag, float Price);
