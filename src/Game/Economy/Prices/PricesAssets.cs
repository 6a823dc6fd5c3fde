using Game.Configuration;
using Game.Configuration.Checks;

namespace Game.Economy.Prices;

/// <summary>How fast the game grows dearer.</summary>
public sealed class PricesSettings
{
    /// <summary>Factor on all prices of the poorest countries.</summary>
    public float MinModifier { get; set; }

    /// <summary>Factor on all prices of the richest countries.</summary>
    public float MaxModifier { get; set; }

    /// <summary>What each factory of the player adds to the price of the next one, as a share.</summary>
    public float MultiplierPerBuilding { get; set; }

    /// <summary>So many factories add nothing.</summary>
    public int MinBuildingCountForIncreasePrice { get; set; }

    /// <summary>From here on the price stays.</summary>
    public int MaxBuildingCountForIncreasePrice { get; set; }
}

/// <summary>Knows how fast the game grows dearer.</summary>
public sealed class PricesAssets : BaseShippedAssets<PricesSettings>
{
    public PricesSettings Settings => Data;

    protected override string FileName => "Prices.json";
}

/// <summary>Checks how fast the game grows dearer.</summary>
public sealed class PricesCheck : ContentCheck
{
    protected override string FileName => "Assets/Prices.json";

    protected override void Check()
    {
        var settings = Content.Read<PricesSettings>(FileName);
        Require(settings.MinModifier > 0, nameof(settings.MinModifier), "has to be above 0, or poor countries get everything for nothing");
        Require(
            settings.MaxModifier >= settings.MinModifier,
            nameof(settings.MaxModifier),
            "can't be below the factor of the poorest countries");
        Require(settings.MultiplierPerBuilding is >= 0 and <= 1, nameof(settings.MultiplierPerBuilding), "has to be a share from 0 to 1");
        Require(
            settings.MaxBuildingCountForIncreasePrice > settings.MinBuildingCountForIncreasePrice,
            nameof(settings.MaxBuildingCountForIncreasePrice),
            "leaves no factory that makes the next one dearer");
    }
}
