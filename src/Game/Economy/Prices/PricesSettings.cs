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
