namespace Geography;

/// <summary>What a line of the map parts.</summary>
public enum BorderKind : byte
{
    /// <summary>Land and water.</summary>
    Coast,

    /// <summary>Two countries, or a country and land that nobody owns.</summary>
    Country,

    /// <summary>Two provinces of one country.</summary>
    Province,
}
