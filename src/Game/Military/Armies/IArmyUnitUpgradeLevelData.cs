namespace Game.Military.Armies;

/// <summary>A level of a kind of unit.</summary>
public interface IArmyUnitUpgradeLevelData
{
    int Level { get; }
    float Price { get; }

    /// <summary>Power that each unit gains by the level.</summary>
    float AddPower { get; }

    string Description { get; }
}
