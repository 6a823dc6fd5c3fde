namespace Game.Military.Armies;

/// <summary>An army that a country starts with.</summary>
public sealed class ArmyDataPreset
{
    public string Key { get; set; } = "";
    public List<ArmyUnitDataPreset> ArmyUnits { get; set; } = [];
    public int Count { get; set; }

    /// <summary>The count is drawn, from <see cref="MinCount"/> on.</summary>
    public bool IsRandomRangeCount { get; set; }

    public int MinCount { get; set; }
}

/// <summary>How many units of a kind a country starts with.</summary>
public sealed class ArmyUnitDataPreset
{
    public string Key { get; set; } = "";
    public int Count { get; set; }

    /// <summary>The count is drawn, from <see cref="MinCount"/> on.</summary>
    public bool IsRandomRangeCount { get; set; }

    public int MinCount { get; set; }
}
