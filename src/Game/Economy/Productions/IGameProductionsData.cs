namespace Game.Economy.Productions;

/// <summary>The factories of a country as everyone sees them.</summary>
public interface IGameProductionsData
{
    IReadOnlyList<IGameProductionBuildingData> Buildings { get; }
}

/// <summary>A factory as everyone sees it.</summary>
public interface IGameProductionBuildingData
{
    string Key { get; }
    string Name { get; }

    /// <summary>The country it stands in.</summary>
    string CountryOwnerKey { get; }

    string ResourceKey { get; }
    bool IsBuilded { get; }
    float CurrentIncomePerSecond { get; }
}
