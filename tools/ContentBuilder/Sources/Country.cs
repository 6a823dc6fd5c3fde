namespace ContentBuilder.Sources;

/// <summary>A country as the public tables and the hand-written sheets describe it.</summary>
public sealed record Country
{
    public required string Key { get; init; }

    /// <summary>As the map spells it.</summary>
    public required string Name { get; init; }

    /// <summary>As people say it.</summary>
    public required string ShortName { get; init; }

    /// <summary>The name with its article, if it needs one in a sentence: the Netherlands.</summary>
    public required string? NameInText { get; init; }

    public required string Flag { get; init; }
    public required string Continent { get; init; }
    public required string Subregion { get; init; }
    public required int Population { get; init; }
    public required double GdpMillions { get; init; }
    public required double Area { get; init; }
    public required double BaseIncome { get; init; }
    public required Character Character { get; init; }
    public required string Welcome { get; init; }
    public required string Description { get; init; }
    public required IReadOnlyList<Good> Goods { get; init; }
    public required IReadOnlyList<string> Labels { get; init; }
    public required IReadOnlyList<Leader> Leaders { get; init; }

    /// <summary>What stands in the country's picture.</summary>
    public required SceneSheet Scene { get; init; }

    /// <summary>A request for help that only this country makes.</summary>
    public required (string Name, string Description, string Icon)? Event { get; init; }
}
