namespace Client.Map.Layers;

/// <summary>What the colours of the map tell.</summary>
public enum WorldMapLayer
{
    None = -1,

    /// <summary>Who owns each country.</summary>
    Default = 0,

    Religions = 1,
    Culture = 2,
    Bussines = 3,
}
