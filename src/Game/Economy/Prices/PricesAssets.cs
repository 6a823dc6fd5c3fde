using Game.Configuration;

namespace Game.Economy.Prices;

/// <summary>Knows how fast the game grows dearer.</summary>
public sealed class PricesAssets : BaseShippedAssets<PricesSettings>
{
    public PricesSettings Settings => Data;

    protected override string FileName => "Prices.json";
}
