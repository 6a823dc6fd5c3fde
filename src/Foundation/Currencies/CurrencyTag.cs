namespace Foundation.Currencies;

/// <summary>The currencies of the kit; their numbers stand in data.</summary>
public enum CurrencyTag
{
    SpectralCoins = 0,
    NFT = 1,
}
